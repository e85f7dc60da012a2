import { EntityStatus } from '#consts/EntityStatus';
import { FacilityType } from '#consts/FacilityType';
import { GlobalCfg } from '#consts/GlobalCfg';
import { PropId } from '#consts/PropId';
import { TaxType } from '#consts/TaxType';
import { clock } from '#standin/server/clock';
import { type Facility, facilityTypes, prosperityFor, taxRates, yieldAt } from '#standin/server/game/cityTable';
import { give } from '#standin/server/game/stock';
import { cityIds, neighboursOf } from '#standin/server/game/worldMap';
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';
import { stateOf } from '#standin/server/stateOf';

const NO_CITY = 33001;
const NOT_OWNED = 33002;

export const HOUR_MS = 3_600_000;
const LONGEST_HARVEST = 24;
const UNIONS = 8;
const START = GlobalCfg.PLAYER_CITY_ID;

const HARVEST: [type: Facility, itemId: string, name: string][] = [
  [FacilityType.FARM, PropId.FOOD, 'food'],
  [FacilityType.QUARRY, PropId.MITHRIL, 'mithril'],
  [FacilityType.TIMBER, PropId.WOOD, 'wood'],
];

/** Support, prosperity and wealth may be fractions, which only show when they are whole. */
export interface City {
  cityId: string;
  lv: number;
  taxRate: TaxType;
  supportRate: number;
  prosperity: number;
  wealth: number;
  facilities: Record<Facility, number>;
  /** Facilities of which the player may raise one. */
  offers: Facility[];
  rateChangedAt: number;
  /** Up to when it has produced, and what of its wealth the player has been told of. */
  producedAt: number;
  toldWealth: number;
}

interface World {
  /** The player's cities. */
  cities: Map<string, City>;
  /** The unions of the others. */
  owners: Record<string, string>;
  harvestedAt: number;
}

const unionAt = (index: number) => String(Number(GlobalCfg.PLAYER_UNION_ID) + index);
export const unionIds = Array.from({ length: UNIONS }, (_, index) => unionAt(index));

const worldOf = stateOf(
  ({ ownCities, worldLv }): World => ({
    // The longer somebody has held a city, the further it has come.
    cities: new Map(ownCities.map((city, index) => [city, foundCity(city, Math.ceil(worldLv / (4 + index)))])),
    owners: Object.fromEntries(cityIds.map((city, index) => [city, unionAt(1 + (index % (UNIONS - 1)))])),
    harvestedAt: clock.now(),
  }),
);

/** The first tax of a new one brings in what its first level takes. */
function foundCity(cityId: string, lv = 1): City {
  const facilityLv = (index: number) => 1 + Math.floor((lv + facilityTypes.length - 2 - index) / facilityTypes.length);
  const wealth = 300 * lv;
  return {
    cityId,
    lv,
    taxRate: TaxType.MIDDLE,
    supportRate: 90,
    prosperity: Math.round(0.6 * prosperityFor(lv)),
    wealth,
    facilities: Object.fromEntries(facilityTypes.map((type, i) => [type, facilityLv(i)])) as Record<Facility, number>,
    offers: [],
    rateChangedAt: 0,
    producedAt: clock.now(),
    toldWealth: wealth,
  };
}

// ---- Owners

export function ownCities(player: Player): City[] {
  return [...worldOf(player).cities.values()].map(produce);
}

export function owns(player: Player, city: string): boolean {
  return worldOf(player).cities.has(city);
}

export function ownCity(player: Player, id: string): City {
  const city = worldOf(player).cities.get(id);
  if (!city) throw new Refusal(cityIds.includes(id) ? NOT_OWNED : NO_CITY, { city: id });
  return produce(city);
}

/** Whether the player may attack the city from one of his own. */
export function isReachable(player: Player, city: string): boolean {
  return !owns(player, city) && neighboursOf(city).some((one) => owns(player, one));
}

export function cityMap(player: Player): { cityId: string; unionId: string; neighbor: boolean }[] {
  const { owners } = worldOf(player);
  return cityIds.map((cityId) => ({
    cityId,
    unionId: owns(player, cityId) ? GlobalCfg.PLAYER_UNION_ID : owners[cityId],
    neighbor: isReachable(player, cityId),
  }));
}

export function capture(player: Player, city: string): void {
  worldOf(player).cities.set(city, foundCity(city));
}

/** Cities whose people have had enough leave the player, but never the start city. */
export function loseRebels(player: Player): { city: string; union: string }[] {
  const { cities, owners } = worldOf(player);
  const rebels = ownCities(player).filter(({ cityId, supportRate }) => cityId !== START && !supportRate);
  for (const { cityId } of rebels) {
    cities.delete(cityId);
    const stationed = player.reserve.filter(({ city }) => city === cityId);
    for (const char of stationed) Object.assign(char, { status: EntityStatus.FREE, city: '' });
  }
  return rebels.map(({ cityId }) => ({ city: cityId, union: owners[cityId] }));
}

// ---- What time brings

const yieldOf = ({ facilities }: City, type: Facility) => yieldAt(type, facilities[type]);

function produce(city: City): City {
  const hours = (clock.now() - city.producedAt) / HOUR_MS;
  city.producedAt = clock.now();
  city.wealth += yieldOf(city, FacilityType.HOUSE) * hours;
  city.prosperity += yieldOf(city, FacilityType.MARKET) * hours;
  const support = (yieldOf(city, FacilityType.OFFICE) + taxRates[city.taxRate].support) * hours;
  city.supportRate = Math.min(100, Math.max(0, city.supportRate + support));
  return city;
}

/** What all cities have brought in since the last time, and how each of them has changed. */
export function harvest(player: Player): {
  total: [type: string, val: number][];
  res: [city: string, changes: object[]][];
} {
  const world = worldOf(player);
  const hours = Math.min(LONGEST_HARVEST, (clock.now() - world.harvestedAt) / HOUR_MS);
  world.harvestedAt = clock.now();
  const cities = ownCities(player);
  const total = HARVEST.map(([type, itemId, name]): [string, number] => {
    const val = Math.round(hours * cities.reduce((sum, city) => sum + yieldOf(city, type), 0));
    give(player, { itemId, val });
    return [name, val];
  });
  const res = cities.map((city): [string, object[]] => {
    const { toldWealth } = city;
    const { wealth, supportRate } = describeCity(city);
    return [city.cityId, [{ wealth: wealth - toldWealth }, { support: supportRate }]];
  });
  return { total, res };
}

// ---- Records as the client shows them

export function canRise({ lv, prosperity }: City): boolean {
  return prosperity >= prosperityFor(lv);
}

export function describeCity(city: City) {
  const { cityId, lv, taxRate, supportRate, prosperity, wealth, facilities } = city;
  city.toldWealth = Math.floor(wealth);
  return {
    cityId,
    lv,
    taxRate,
    supportRate: Math.round(supportRate),
    prosperity: Math.floor(prosperity),
    wealth: city.toldWealth,
    isLvUp: canRise(city) ? 1 : 0,
    facilities: facilityTypes.map((type) => ({ type, lv: facilities[type], val: yieldOf(city, type) })),
  };
}
