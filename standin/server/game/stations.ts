/*
 * Stations partners in the player's cities, withdraws them and works out what they gain there. The
 * whole state is on the partner's own record: `status` says that he is stationed and `city` where,
 * so both are set and cleared together. Lists of free and stationed partners are filtered from the
 * reserve each time and never stored. Choosing the wisest goes through the same `station` as a
 * single request, so the same checks hold for both.
 */
import { EntityStatus } from '#consts/EntityStatus';
import { FacilityType } from '#consts/FacilityType';
import type { CharRecord } from '#model/CharRecord';
import { roundUp } from '#rules/roundUp';
import { toNumber } from '#rules/toNumber';
import { ownCities, ownCity } from '#standin/server/game/cities';
import { yieldAt } from '#standin/server/game/cityTable';
import { powerOf } from '#standin/server/game/fighters';
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';

const NOT_FREE = 29007;
const NOT_FOUND = 29008;
const FULL = 28005;
const PLACES = 4;

export function findPartner({ formation, reserve }: Player, id: string): CharRecord {
  // Fighters of the formation are found too, so callers that need somebody from the reserve must
  // check that themselves.
  const char = [...formation.fighter, ...reserve].find((one) => one.id === id);
  if (!char) throw new Refusal(NOT_FOUND);
  return char;
}

const isFree = ({ status }: CharRecord) => toNumber(status) !== EntityStatus.STATION;

/** The partners who could be stationed, the wisest first. */
export function candidates({ reserve }: Player): CharRecord[] {
  // `filter` makes a new array, so sorting it leaves the order of the reserve alone.
  return reserve.filter(isFree).sort((a, b) => toNumber(b.wisdom) - toNumber(a.wisdom));
}

export function stationedIn({ reserve }: Player, city: string): CharRecord[] {
  return reserve.filter((char) => !isFree(char) && char.city === city);
}

/** 1 while a place is free and somebody could take it. */
export function hasFreePlace(player: Player, city: string): 0 | 1 {
  return stationedIn(player, city).length < PLACES && candidates(player).length ? 1 : 0;
}

export function station(player: Player, city: string, id: string): void {
  ownCity(player, city);
  const char = findPartner(player, id);
  // A fighter of the formation exists but can't be stationed, so he gets `NOT_FREE` and not
  // `NOT_FOUND`.
  if (!player.reserve.includes(char) || !isFree(char)) throw new Refusal(NOT_FREE);
  if (stationedIn(player, city).length >= PLACES) throw new Refusal(FULL);
  Object.assign(char, { status: EntityStatus.STATION, city });
}

export function withdraw(player: Player, city: string, id: string): void {
  const char = stationedIn(player, city).find((one) => one.id === id);
  if (!char) throw new Refusal(NOT_FOUND);
  Object.assign(char, { status: EntityStatus.FREE, city: '' });
}

export function stationWisest(player: Player, city: string): void {
  ownCity(player, city);
  const free = PLACES - stationedIn(player, city).length;
  // With three stationed, `free` is 1 and just the first candidate goes. With four it is 0 and
  // nobody does.
  for (const { id } of candidates(player).slice(0, free)) station(player, city, String(id));
}

/** Somebody stationed gets what the defences of his city add; `stationProp` tells how much that is. */
export function describeStationed(player: Player, char: CharRecord): { char: CharRecord; stationProp?: object } {
  const city = ownCities(player).find(({ cityId }) => !isFree(char) && cityId === char.city);
  if (!city) return { char };
  // The yield is a percentage: 200 hp at a yield of 5 add 10.
  const add = (stat: 'hp' | 'def' | 'atk', type: keyof typeof city.facilities) =>
    roundUp((toNumber(char[stat]) * yieldAt(type, city.facilities[type])) / 100);
  const addHp = add('hp', 'abatis');
  const addDef = add('def', FacilityType.BARRIER);
  const addAtk = add('atk', FacilityType.ARROW);
  const hp = toNumber(char.hp) + addHp;
  // A copy takes the bonus. Written into the record, it would be added again with each
  // description.
  const stronger = { ...char, hp, def: toNumber(char.def) + addDef, atk: toNumber(char.atk) + addAtk };
  return {
    char: { ...stronger, total: powerOf(stronger) },
    stationProp: { addHp, addDef, addAtk, addTotal: powerOf(stronger) - powerOf(char) },
  };
}
