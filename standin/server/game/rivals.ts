import type { CharRecord } from '#model/CharRecord';
import { toNumber } from '#rules/toNumber';
import { pickSome, spread } from '#standin/server/game/chance';
import { leaderOf, someExperience } from '#standin/server/game/experience';
import { powerOf } from '#standin/server/game/fighters';
import { createMatch } from '#standin/server/game/opponents';
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';
import { stateOf } from '#standin/server/stateOf';

const NOT_FOUND = 14001;

/** Other players, the strongest first: name and leader. */
const PERSONS: [name: string, head: string][] = [
  ['陆沉舟', '102904'],
  ['白鹿', '102803'],
  ['江晚', '102802'],
  ['沈十三', '102901'],
  ['顾长歌', '102903'],
  ['闻笛', '102801'],
  ['谢无衣', '102902'],
  ['南宫雪', '102800'],
  ['柳七', '102904'],
  ['阿九', '102804'],
  ['燕小乙', '102903'],
  ['温酒', '102902'],
  ['苏木', '102901'],
  ['楚江南', '102904'],
  ['拾月', '102801'],
  ['云深', '102903'],
  ['莫愁前路', '102803'],
  ['一剑霜寒', '102800'],
  ['桃花坞主', '102802'],
  ['打铁匠老王', '102904'],
];
/** Their power as shares of the player's. */
const POWERS = { strongest: 1.5, weakest: 0.6 };
const PARTNERS = ['102002', '102005', '102018', '102021', '102034', '102037', '102050', '102053'];

export interface Rival {
  id: string;
  name: string;
  lv: number;
  total: number;
  medal: number;
  /** The leader first. */
  chars: CharRecord[];
}

export const teamPower = (chars: CharRecord[]) => chars.reduce((sum, char) => sum + powerOf(char), 0);

/** What opponents are worth, by their records. */
export const totalOf = (chars: CharRecord[]) => chars.reduce((sum, char) => sum + toNumber(char.total), 0);

/** The power that the client has reported counts what the fighters alone don't show, such as horse and amulet. */
export function ownPower({ formation }: Player): number {
  return Math.round(Math.max(toNumber(formation.total), teamPower(formation.fighter)));
}

/** Opponents who are worth the power in a fight against this player. The first one leads. */
export function createOpponents(player: Player, itemIds: string[], lv: number, power: number): CharRecord[] {
  const chars = createMatch(player.formation.fighter, itemIds, lv, power / ownPower(player));
  const total = Math.round(power / chars.length);
  return chars.map((char, place) => ({ ...char, total, leader: place ? 0 : 1 }));
}

/** They grow with the player, whenever he looks. */
const rivalsOf = stateOf((player): Map<string, Rival> => new Map(PERSONS.map((_, index) => meet(player, index))));

function meet(player: Player, index: number): [id: string, rival: Rival] {
  const [name, head] = PERSONS[index];
  const { strongest, weakest } = POWERS;
  const rank = index / (PERSONS.length - 1);
  const power = (strongest - (strongest - weakest) * rank) * ownPower(player);
  const lv = Math.max(1, Math.round(toNumber(leaderOf(player)?.lv, 1) * spread(0.1)));
  const team = [head, ...pickSome(PARTNERS, PARTNERS.length)];
  const chars = createOpponents(player, team.slice(0, player.formation.fighter.length), lv, power);
  const id = `rival-${index + 1}`;
  return [id, { id, name, lv, total: Math.round(power), medal: 40 * (PERSONS.length - index), chars }];
}

/** All other players as they are now, the strongest first. */
export function meetRivals(player: Player): Rival[] {
  const rivals = rivalsOf(player);
  for (const index of PERSONS.keys()) rivals.set(...meet(player, index));
  return [...rivals.values()];
}

export function findRival(player: Player, id: string): Rival {
  const rival = rivalsOf(player).get(id);
  if (!rival) throw new Refusal(NOT_FOUND);
  return rival;
}

/** What lists and cards show of somebody. */
export function summarise({ id, name, lv, total, medal, chars }: Rival) {
  const [leader, ...joiners] = chars;
  const { itemId, quality, type } = leader;
  return { id, name, lv, exp: someExperience(lv), total, medal, itemId, quality, type, leader, joiners };
}
