/*
 * Turns the prosperity of a city into levels, and each new level into the choice of one facility
 * to raise. The offers of the city carry that choice from call to call: a rise draws them, gold
 * draws them anew, and raising a facility uses them up. Cities come from ownCity, so they have
 * produced up to now before anything is checked or changed.
 */
import { PropId } from '#consts/PropId';
import { pickSome } from '#standin/server/game/chance';
import { type City, canRise, ownCity } from '#standin/server/game/cities';
import { type Facility, facilityTypes, yieldAt } from '#standin/server/game/cityTable';
import { pay } from '#standin/server/game/stock';
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';

const NOT_PROSPEROUS = 33004;
const NOT_OFFERED = 33031;
const NO_GOLD = 4035;

const MAX_FACILITY_LV = 20;
const OFFERS = 3;
const OFFERS_PRICE = 500;

/** Each level lets the player raise one of three facilities. */
export function raiseCity(player: Player, id: string): City {
  const city = ownCity(player, id);
  if (!canRise(city)) throw new Refusal(NOT_PROSPEROUS);
  city.lv++;
  offer(city);
  return city;
}

function offer(city: City): void {
  // With every facility at level 20 nothing is open, and the offers stay empty.
  const open = facilityTypes.filter((type) => city.facilities[type] < MAX_FACILITY_LV);
  city.offers = pickSome(open, OFFERS);
}

export function describeFacility({ facilities }: City, type: Facility): object {
  const lv = facilities[type];
  return { type, lv, oldVal: yieldAt(type, lv), newVal: yieldAt(type, lv + 1) };
}

export function describeOffers(city: City): object[] {
  return city.offers.map((type) => describeFacility(city, type));
}

export function renewOffers(player: Player, id: string): City {
  const city = ownCity(player, id);
  if (!city.offers.length) throw new Refusal(NOT_OFFERED);
  // The price grows with the city: 1500 gold at level 3.
  pay(player, [{ itemId: PropId.GOLD, val: OFFERS_PRICE * city.lv }], NO_GOLD);
  offer(city);
  return city;
}

export function raiseFacility(player: Player, id: string, type: Facility): City {
  const city = ownCity(player, id);
  if (!city.offers.includes(type)) throw new Refusal(NOT_OFFERED);
  city.facilities[type]++;
  city.offers = [];
  return city;
}
