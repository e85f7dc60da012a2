/*
 * Manages a player's skills: which ones the leader wears and which rise in level. A worn skill
 * lies in the leader's own list with `isFight` 1, a spare one in `player.spare.skill` with 0, and
 * equipping or unequipping moves the same object across and flips the flag with it. Lookups search
 * both lists joined, while copies and levels are left to the treasures code. What can't be done is
 * thrown as a `Refusal` before anything changes.
 */
import type { SkillInfo } from '#model/SkillInfo';
import { JoinerInfoUtils } from '#rules/JoinerInfoUtils';
import { SkillUtils } from '#rules/SkillUtils';
import { toNumber } from '#rules/toNumber';
import { UserinfoUtils } from '#rules/UserinfoUtils';
import { leaderOf } from '#standin/server/game/experience';
import { canRise, isHighest, rise, riseAll, treasuresOf } from '#standin/server/game/treasures';
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';

const NOT_FOUND = 9010;
const NOTHING_TO_RISE = 9012;
const FULL = 9013;
const DEFAULT_SKILL = 9015;
const HIGHEST = 9017;
const TOO_FEW = 9018;

export const skillsOf = (player: Player): SkillInfo[] => treasuresOf(player, 'skill');

export function findSkill(player: Player, id: string): SkillInfo {
  const skill = skillsOf(player).find((one) => one.id === id);
  if (!skill) throw new Refusal(NOT_FOUND);
  return skill;
}

function hasFreeSlot(player: Player): boolean {
  const leader = leaderOf(player);
  return UserinfoUtils.chkUnFight(toNumber(leader?.lv, 1), leader?.skills ?? [], skillsOf(player).length);
}

export function skillNews(player: Player): { fight: number; lvUp: number } {
  return {
    fight: Number(hasFreeSlot(player)),
    lvUp: Number(skillsOf(player).some((skill) => canRise('skill', skill))),
  };
}

export function equip(player: Player, id: string): void {
  const skill = findSkill(player, id);
  // Asked before the slots, so a skill already worn passes quietly even when all slots are full.
  if (toNumber(skill.isFight)) return;
  if (!hasFreeSlot(player)) throw new Refusal(FULL);
  player.spare.skill = player.spare.skill.filter((one) => one !== skill);
  leaderOf(player)!.skills!.push(Object.assign(skill, { isFight: 1 }));
}

export function unequip(player: Player, id: string): void {
  const leader = leaderOf(player)!;
  const skill = findSkill(player, id);
  // Comes before the `isFight` check, so the default skill is refused even when it isn't worn.
  if (skill.itemId === SkillUtils.getDefaultUtils(String(leader.type))) throw new Refusal(DEFAULT_SKILL);
  if (!toNumber(skill.isFight)) return;
  leader.skills = leader.skills!.filter((one) => one !== skill);
  player.spare.skill.push(Object.assign(skill, { isFight: 0 }));
}

/** The strongest skills take the free slots. */
export function equipBest(player: Player): void {
  const atk = toNumber(leaderOf(player)?.atk);
  const powers = new Map(player.spare.skill.map((skill) => [skill, JoinerInfoUtils.getSkillTotal(skill, atk)]));
  const best = [...powers].sort(([, a], [, b]) => b - a).map(([{ id }]) => String(id));
  // Each equip fills a slot, so the room is asked for again every time. `equip` also replaces the
  // spare list, which is why the ids were gathered beforehand.
  for (const id of best) if (hasFreeSlot(player)) equip(player, id);
}

export function levelUpSkill(player: Player, id: string): SkillInfo {
  const skill = findSkill(player, id);
  // `canRise` is false at the top level too, so without this check first the answer would be
  // `TOO_FEW`.
  if (isHighest(skill)) throw new Refusal(HIGHEST);
  if (!canRise('skill', skill)) throw new Refusal(TOO_FEW);
  rise('skill', skill);
  return skill;
}

export function levelUpSkills(player: Player): object[] {
  const upgrade = riseAll(player, 'skill');
  if (!upgrade.length) throw new Refusal(NOTHING_TO_RISE);
  return upgrade;
}
