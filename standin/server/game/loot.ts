import { PropId } from '#consts/PropId';
import { toNumber } from '#rules/toNumber';
import { chance, pickSome, spread } from '#standin/server/game/chance';
import { cityMap } from '#standin/server/game/cities';
import { leaderOf } from '#standin/server/game/experience';
import { growth } from '#standin/server/game/fighters';
import { findRival } from '#standin/server/game/rivals';
import { give } from '#standin/server/game/stock';
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';
import { stateOf } from '#standin/server/stateOf';

const NOT_READY = 19002;
const SHIELDED = 34001;
const SHIELD_CHANCE = 0.2;
const GOLD = 800;

/** Cities from which the player may take gold, by their owner. */
const openCities = stateOf((): Map<string, string[]> => new Map());

/** Gold for a fight, which grows with the player. */
export function winGold(player: Player, amount: number): number {
  const val = Math.round(amount * growth(toNumber(leaderOf(player)?.lv, 1)) * spread(0.2));
  give(player, { itemId: PropId.GOLD, val });
  return val;
}

/** Opens some cities of a beaten player. */
export function openLoot(player: Player, id: string): string[] {
  const others = cityMap(player).filter(({ neighbor }) => neighbor);
  const cities = pickSome(others, 3).map(({ cityId }) => cityId);
  openCities(player).set(id, cities);
  return cities;
}

export function lootOf(player: Player, id: string): string[] {
  const cities = openCities(player).get(id);
  if (!cities) throw new Refusal(NOT_READY);
  return cities;
}

/** Takes gold from one of the open cities, unless it has a shield. Each victory is good for one. */
export function takeLoot(player: Player, id: string, city: string, isShielded = chance(SHIELD_CHANCE)): number {
  if (!lootOf(player, id).includes(city)) throw new Refusal(NOT_READY);
  openCities(player).delete(id);
  if (isShielded) throw new Refusal(SHIELDED, { name: findRival(player, id).name, city });
  return winGold(player, GOLD);
}
