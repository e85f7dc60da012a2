/*
 * Turns the record of an attempt into the two sides of a fight: a fresh profile that holds only
 * the leader, and the beast's record with its hp and some stats replaced. Both throw a RangeError
 * when their side is absent; the leader's stats and ids are checked too, before any profile is
 * made.
 */
import { CharType } from '#consts/CharType';
import type { AccessoryInfo } from '#model/AccessoryInfo';
import type { CharRecord } from '#model/CharRecord';
import { JoinerInfo } from '#model/JoinerInfo';
import { type Id, readList, readText } from '#model/readRecord';
import { UserInfo } from '#model/UserInfo';
import { AccessoryUtils } from '#rules/AccessoryUtils';
import { BuffUtils } from '#rules/BuffUtils';
import { type NumberLike, toNumber } from '#rules/toNumber';
import { type FightRules, requireWhole } from '#social/clan/trial/fightRules';
import type { AttemptRecord } from '#social/clan/trial/records';

/** A profile with nobody but the leader, as he was when the trial was prepared. Throws when he can't fight. */
export function createFighter(player: UserInfo, { leader }: AttemptRecord, { highestStat }: FightRules): UserInfo {
  if (!leader || typeof leader !== 'object') throw new RangeError('there is no leader');
  // Without hp or attack there is no fight, so these start at 1; the other stats may be 0.
  for (const stat of ['hp', 'atk'] as const) requireWhole(leader[stat], 1, highestStat);
  for (const stat of ['def', 'agility', 'fortune', 'wisdom'] as const) requireWhole(leader[stat], 0, highestStat);
  const skills = readList(leader.skills).map((skill) => ({ ...skill }));
  const id = readText(leader.id);
  if (!skills.length || isNone(id) || isNone(readText(leader.itemId))) throw new RangeError('the leader is incomplete');

  const fighter = new UserInfo();
  fighter.id = readText(player.id);
  fighter.playerName = readText(player.playerName);
  fighter.lv = toNumber(leader.lv) || 1;
  for (const { itemId, val } of readList(leader.combatBuffs as { itemId?: Id; val?: NumberLike }[])) {
    // A buff without an id, or with a value of 0 or less, is left out.
    if (readText(itemId) && toNumber(val) > 0) BuffUtils.setBuff(fighter, readText(itemId), toNumber(val));
  }
  fighter.amulet = leader.amulet ? ({ ...leader.amulet } as AccessoryInfo) : null;
  const total = toNumber(leader.total) || null;
  // The spread comes first so that the fields after it win over the leader's own.
  const record: CharRecord = { ...leader, id, skills, total, leader: 1, isFight: 1, equipment: null };
  fighter.leader = JoinerInfo.createData(fighter, CharType.CHAR, record);
  fighter.leader.debuffV2s = { ...fighter.debuffV2s };
  // A recorded total of 0 has become null above, so it is reckoned anew like an absent one.
  fighter.total = total ?? AccessoryUtils.calTotal(fighter.leader);
  return fighter;
}

/** The beast alone: it neither dodges nor leads anybody. Blows weigh as much on it as they bring points. */
export function createBeast({ boss }: AttemptRecord, { fullDamage }: FightRules): CharRecord {
  if (!boss) throw new RangeError('there is no beast');
  // A beast with any hp gets exactly the damage that brings all points: with a `fullDamage` of
  // 1250 it has 1250, whatever its record says. An hp of 0 stays 0.
  return {
    ...boss,
    hp: toNumber(boss.hp) && fullDamage,
    leader: 0,
    agility: 0,
    fortune: 0,
    wisdom: 0,
    equipment: null,
  };
}

const isNone = (id: string): boolean => id === '' || id === '0';
