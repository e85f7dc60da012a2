/*
 * Keeps a player's partners: lists them, moves them between the fighting team and the reserve, and
 * turns their pieces into levels. A partner's place is held twice, by the list he stands in
 * (formation.fighter or reserve) and by his isFight flag; the checks read the flag, and move
 * changes both together. A request that can't be met throws a Refusal before anything changes. The
 * badge, the single level-up and the mass level-up share canRise, so they agree on who can rise.
 */
import { EntityStatus } from '#consts/EntityStatus';
import { EntityType } from '#consts/EntityType';
import { GlobalCfg } from '#consts/GlobalCfg';
import type { CharRecord } from '#model/CharRecord';
import { AccessoryUtils } from '#rules/AccessoryUtils';
import { toNumber } from '#rules/toNumber';
import { learnSkills, powerOf, raise } from '#standin/server/game/fighters';
import { findPartner } from '#standin/server/game/stations';
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';

const TEAM_FULL = 29002;
const STATIONED = 29006;
const NOT_FOUND = 29008;
const CHANGED = 29009;
const HIGHEST = 29010;
const TOO_FEW_PIECES = 29011;
const TEAM = 3;

/** A page of the list, as the client asks for it. */
export interface Page {
  page?: number;
  pageSize?: number;
  sortBy?: string;
  order?: string;
}

/**
 * Gives a new array with the same records in it: callers may sort it, or move people while they
 * loop over it, but a change to a record is a change to the player's own.
 */
export function partnersOf({ formation, reserve }: Player): CharRecord[] {
  return [...formation.fighter, ...reserve].filter(({ leader }) => !leader);
}

export const isStationed = ({ status }: CharRecord) => toNumber(status) === EntityStatus.STATION;
const isFighting = ({ isFight }: CharRecord) => toNumber(isFight) === 1;
const canFight = (char: CharRecord) => !isStationed(char) && !char.clanShared;

/**
 * Clan-shared partners never rise. The cap is tested before the cost, so needOf isn't asked for
 * somebody at MAX_LV.
 */
function canRise(char: CharRecord): boolean {
  const lv = toNumber(char.lv, 1);
  return !char.clanShared && lv < GlobalCfg.MAX_LV && toNumber(char.val) >= needOf(char);
}

/** The pieces that his next level costs. */
function needOf({ quality, lv }: CharRecord): number {
  return AccessoryUtils.calLvUpNeedVal(toNumber(quality, 1), toNumber(lv, 1));
}

/** What there is to do, as badges tell it. */
export function partnerNews(player: Player): { hasFight: 0 | 1; hasLvUp: 0 | 1 } {
  const all = partnersOf(player);
  const hasPlace = all.filter(isFighting).length < TEAM;
  const canJoin = all.some((char) => !isFighting(char) && canFight(char));
  return { hasFight: hasPlace && canJoin ? 1 : 0, hasLvUp: all.some(canRise) ? 1 : 0 };
}

export function describeRoster(player: Player, { page = 0, pageSize = 20, sortBy = 'total', order = 'DESC' }: Page) {
  // The key is worked out once for each character and kept beside him, so that sorting doesn't
  // call powerOf again at each comparison.
  const rank = new Map(
    partnersOf(player).map((char) => [
      char,
      sortBy === 'total' ? powerOf(char) : toNumber(char[sortBy as keyof CharRecord]),
    ]),
  );
  const direction = order === 'ASC' ? 1 : -1;
  const sorted = [...rank].sort(([, a], [, b]) => direction * (a - b)).map(([char]) => char);
  // Pages count from 0: with 20 to a page, page 1 takes places 20 to 39. A page past the end comes
  // out empty.
  return {
    chars: sorted.slice(page * pageSize, (page + 1) * pageSize),
    fighters: player.formation.fighter,
    ...partnerNews(player),
  };
}

// ---- The team

export function fight(player: Player, id: string): void {
  const char = findPartner(player, id);
  if (char.leader || isFighting(char)) throw new Refusal(NOT_FOUND);
  if (isStationed(char)) throw new Refusal(STATIONED);
  if (char.clanShared) throw new Refusal(CHANGED);
  // The length counts the leader too when he stands in this list, so the fourth place is still
  // open at a length of 3, and a list of four is full.
  if (player.formation.fighter.length > TEAM) throw new Refusal(TEAM_FULL);
  move(player, char, 1);
}

export function rest(player: Player, id: string): void {
  const char = findPartner(player, id);
  if (char.leader || !isFighting(char)) throw new Refusal(NOT_FOUND);
  move(player, char, 0);
}

/** The strongest three fight. */
export function fightBest(player: Player): void {
  const best = partnersOf(player)
    .filter(canFight)
    .sort((a, b) => powerOf(b) - powerOf(a))
    .slice(0, TEAM);
  // Those who aren't among the best leave first, stationed and clan-shared fighters included,
  // since canFight keeps them out of best. Only then do the new ones join, so the team doesn't
  // outgrow its size in between.
  for (const char of partnersOf(player)) if (isFighting(char) && !best.includes(char)) move(player, char, 0);
  for (const char of best) if (!isFighting(char)) move(player, char, 1);
}

/**
 * Needs a character whose flag matches his list. If he weren't in the list he is taken from,
 * indexOf would give -1 and splice would remove the last one there instead.
 */
function move({ formation, reserve }: Player, char: CharRecord, isFight: 0 | 1): void {
  const [from, to] = isFight ? [reserve, formation.fighter] : [formation.fighter, reserve];
  from.splice(from.indexOf(char), 1);
  to.push(char);
  char.isFight = isFight;
}

/** Takes somebody out of the player's service, wherever he is. */
export function dismiss({ formation, reserve }: Player, char: CharRecord): void {
  // The test with includes makes this harmless for somebody who is in neither list.
  for (const list of [formation.fighter, reserve]) if (list.includes(char)) list.splice(list.indexOf(char), 1);
}

// ---- Levels

export function levelUp(player: Player, id: string): CharRecord {
  const char = findPartner(player, id);
  if (char.leader) throw new Refusal(NOT_FOUND);
  if (char.clanShared) throw new Refusal(CHANGED);
  // The cap gets its own refusal first; whatever canRise still turns down after these checks can
  // only lack pieces.
  if (toNumber(char.lv, 1) >= GlobalCfg.MAX_LV) throw new Refusal(HIGHEST);
  if (!canRise(char)) throw new Refusal(TOO_FEW_PIECES);
  rise(char);
  return char;
}

/** Everybody rises as far as his pieces go. Gives who did, as the result window lists them. */
export function levelUpAll(player: Player): object[] {
  return partnersOf(player).flatMap((char) => {
    const { itemId, quality, lv: oldLv } = char;
    // Each round pays for one level at that level's own price, until the pieces run short or the
    // cap is reached.
    while (canRise(char)) rise(char);
    return char.lv === oldLv ? [] : [{ type: EntityType.PARTNER, itemId, quality, oldLv, lv: char.lv }];
  });
}

function rise(char: CharRecord): void {
  // Paid before raise, because needOf reads the current level; the other way round he would pay
  // the price of the level after.
  char.val = toNumber(char.val) - needOf(char);
  raise(char, toNumber(char.lv, 1) + 1);
  learnSkills(char);
}
