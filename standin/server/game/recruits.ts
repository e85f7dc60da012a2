/*
 * Offers the player a few partners and lets him win them over with diamonds. The offer is made
 * from his leader's level and kept with the count of tries. A try pays first and then rolls the
 * dice; whoever agrees moves from the offer to the reserve.
 */
import { GlobalCfg } from '#consts/GlobalCfg';
import { PropId } from '#consts/PropId';
import type { CharRecord } from '#model/CharRecord';
import { toNumber } from '#rules/toNumber';
import { chance, pick, pickSome, spread } from '#standin/server/game/chance';
import { leaderOf } from '#standin/server/game/experience';
import { createCharacter } from '#standin/server/game/fighters';
import { pay } from '#standin/server/game/stock';
import { cityIds } from '#standin/server/game/worldMap';
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';
import { stateOf } from '#standin/server/stateOf';
import { partners } from '#tools/tables/partners';

const NO_DIAMONDS = 8004;
const NOT_FOUND = 29008;
const TOO_OFTEN = 22001;
const REFUSED = 22002;
const JOINED = 22003;
const OFFER = 6;

/** The chance in percent without diamonds and with all of them, and how many there can be. */
export const ODDS = { min: 20, max: 90, diamond: 50 };

interface Recruits {
  tried: number;
  chars: (CharRecord & { cityId: string })[];
}

/** Partners who might join the player. */
export const recruitsOf = stateOf((player): Recruits => {
  const people = pickSome(Object.keys(partners()).slice(0, 60), OFFER);
  const lv = toNumber(leaderOf(player)?.lv, 1);
  // The talents come after the created character, so they replace the values of the same name that
  // he brings along.
  const chars = people.map((itemId) => ({ ...createCharacter(itemId, lv), ...talentsAt(lv), cityId: pick(cityIds) }));
  return { tried: 0, chars };
});

function talentsAt(lv: number) {
  // Called anew for each talent, so they differ. At level 20 each starts from 30 before spread,
  // and mp from 300.
  const talent = () => Math.round((10 + lv) * spread(0.3));
  return { mp: 10 * talent(), strength: talent(), physical: talent(), intell: talent(), spirit: talent() };
}

export function findRecruit(player: Player, id: string): CharRecord {
  const char = recruitsOf(player).chars.find((one) => one.id === id);
  if (!char) throw new Refusal(NOT_FOUND);
  return char;
}

export function recruit(player: Player, id: string, diamonds: number): { val: number; rst: number } {
  const recruits = recruitsOf(player);
  // Too many tries, a no and a yes come back as rst codes, together with the tries so far; an
  // unknown id throws instead.
  if (recruits.tried >= GlobalCfg.MAX_RECRUIT_VAL) return { val: recruits.tried, rst: TOO_OFTEN };
  // Looked up before paying, so an id that isn't on offer costs neither diamonds nor a try.
  const char = findRecruit(player, id);
  pay(player, [{ itemId: PropId.DIAMOND, val: diamonds }], NO_DIAMONDS);
  recruits.tried++;
  // Rises in a straight line: no diamonds give 20 percent, 25 give 55, and 50 give 90. More than
  // 50 don't raise it further.
  const percent = ODDS.min + ((ODDS.max - ODDS.min) / ODDS.diamond) * Math.min(diamonds, ODDS.diamond);
  // After a no, the diamonds and the try are gone, but he stays on offer and can be asked again.
  if (!chance(percent / 100)) return { val: recruits.tried, rst: REFUSED };
  recruits.chars = recruits.chars.filter((one) => one !== char);
  player.reserve.push(char);
  return { val: recruits.tried, rst: JOINED };
}
