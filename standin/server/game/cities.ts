import { FacilityType } from '#consts/FacilityType';
import { GlobalCfg } from '#consts/GlobalCfg';
import { PropId } from '#consts/PropId';
import { TaxType } from '#consts/TaxType';
import { clock } from '#standin/server/clock';
import { pickSome } from '#standin/server/game/chance';
import { give, pay } from '#standin/server/game/stock';
import { cityIds, neighboursOf } from '#standin/server/game/worldMap';
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';
import { stateOf } from '#standin/server/stateOf';
import { levels } from '#tools/tables/levels';

const NO_CITY = 33001;
const NOT_OWNED = 33002;
const NOT_PROSPEROUS = 33004;
const TOP_FACILITY = 33014;
const RATE_FIXED = 33016;
const NO_WEALTH = 33020;
const NO_OFFERS = 33031;
const NO_GOLD = 4035;

const HOUR_MS = 3_600_000;
const RATE_REST_HOURS = 24;
const MAX_LV = 100;
const MAX_FACILITY_LV = 20;
const LONGEST_HARVEST = 24;
const OFFERS = 3;
const OFFERS_PRICE = 500;

/** What a facility of the first level yields in an hour, or adds in percent to those who are stationed. */
const YIELDS = {
  [FacilityType.OFFICE]: 1,
  [FacilityType.MARKET]: 30,
  [FacilityType.HOUSE]: 300,
  [FacilityType.FARM]: 60,
  [FacilityType.TIMBER]: 45,
  [FacilityType.QUARRY]: 15,
  [FacilityType.ARROW]: 3,
  [FacilityType.BARRIER]: 3,
  abatis: 3,
};
export type Facility = keyof typeof YIELDS;
const FACILITIES = Object.keys(YIELDS) as Facility[];
/** These grow evenly, the others by half of the first level's yield more with every level. */
const EVEN: Facility[] = [FacilityType.OFFICE, FacilityType.ARROW, FacilityType.BARRIER, 'abatis'];

const HARVEST: [type: Facility, itemId: string, name: string][] = [
  [FacilityType.FARM, PropId.FOOD, 'food'],
  [FacilityType.QUARRY, PropId.MITHRIL, 'mithril'],
  [FacilityType.TIMBER, PropId.WOOD, 'wood'],
];

/** How each tax rate moves the people's support in an hour, and the share of the wealth that it leaves the city. */
const RATES: Record<TaxType, { support: number; kept: number }> = {
  [TaxType.LOW]: { support: 1, kept: 1 },
  [TaxType.MIDDLE]: { support: 0, kept: 0.5 },
  [TaxType.HIGH]: { support: -3, kept: 0 },
};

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

const bands = levels();
const UNIONS = 8;
const unionAt = (index: number) => String(Number(GlobalCfg.PLAYER_UNION_ID) + index);
export const unionIds = Array.from({ length: UNIONS }, (_, index) => unionAt(index));

const worldOf = stateOf(
  ({ ownCities }): World => ({
    cities: new Map(ownCities.map((city) => [city, foundCity(city)])),
    owners: Object.fromEntries(cityIds.map((city, index) => [city, unionAt(1 + (index % (UNIONS - 1)))])),
    harvestedAt: clock.now(),
  }),
);

/** Its first tax brings in what its first level takes. */
function foundCity(cityId: string): City {
  return {
    cityId,
    lv: 1,
    taxRate: TaxType.MIDDLE,
    supportRate: 90,
    prosperity: 40,
    wealth: 300,
    facilities: Object.fromEntries(FACILITIES.map((type) => [type, 1])) as Record<Facility, number>,
    offers: [],
    rateChangedAt: 0,
    producedAt: clock.now(),
    toldWealth: 300,
  };
}

// ---- Owners

export function ownCities(player: Player): City[] {
  return [...worldOf(player).cities.values()].map((city) => produce(city));
}

export function owns(player: Player, city: string): boolean {
  return worldOf(player).cities.has(city);
}

export function unionOf(player: Player, city: string): string {
  return owns(player, city) ? GlobalCfg.PLAYER_UNION_ID : worldOf(player).owners[city];
}

/** Whether the player may attack the city from one of his own. */
export function isReachable(player: Player, city: string): boolean {
  return !owns(player, city) && neighboursOf(city).some((one) => owns(player, one));
}

export function cityMap(player: Player): { cityId: string; unionId: string; neighbor: boolean }[] {
  return cityIds.map((cityId) => ({
    cityId,
    unionId: unionOf(player, cityId),
    neighbor: isReachable(player, cityId),
  }));
}

export function capture(player: Player, city: string): void {
  worldOf(player).cities.set(city, foundCity(city));
}

export function ownCity(player: Player, id: string): City {
  const city = worldOf(player).cities.get(id);
  if (!city) throw new Refusal(cityIds.includes(id) ? NOT_OWNED : NO_CITY, { city: id });
  return produce(city);
}

// ---- What time brings

export function valueAt(type: Facility, lv: number): number {
  return EVEN.includes(type) ? YIELDS[type] * lv : Math.round(YIELDS[type] * lv * (1 + 0.5 * (lv - 1)));
}

const yieldOf = ({ facilities }: City, type: Facility) => valueAt(type, facilities[type]);

/** Books whole steps of production, so that nothing gets lost when the player looks often. */
function produce(city: City): City {
  const hours = (clock.now() - city.producedAt) / HOUR_MS;
  const wealth = Math.floor(yieldOf(city, FacilityType.HOUSE) * hours);
  if (!wealth) return city;
  city.producedAt = clock.now();
  city.wealth += wealth;
  city.prosperity += Math.round(yieldOf(city, FacilityType.MARKET) * hours);
  const support = (yieldOf(city, FacilityType.OFFICE) + RATES[city.taxRate].support) * hours;
  city.supportRate = Math.min(100, Math.max(1, city.supportRate + support));
  return city;
}

// ---- Records as the client shows them

export function describeCity(city: City) {
  city.toldWealth = city.wealth;
  const { cityId, lv, taxRate, supportRate, prosperity, wealth, facilities } = city;
  return {
    cityId,
    lv,
    taxRate,
    supportRate: Math.round(supportRate),
    prosperity,
    wealth,
    isLvUp: canRise(city) ? 1 : 0,
    facilities: FACILITIES.map((type) => ({ type, lv: facilities[type], val: yieldOf(city, type) })),
  };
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
    const wealth = city.wealth - city.toldWealth;
    city.toldWealth = city.wealth;
    return [city.cityId, [{ wealth }, { support: Math.round(city.supportRate) }]];
  });
  return { total, res };
}

// ---- Taxes

function collect(player: Player, city: City): object {
  const kept = Math.round(city.wealth * RATES[city.taxRate].kept);
  const tax = city.wealth - kept;
  city.wealth = city.toldWealth = 0;
  city.prosperity += kept;
  give(player, { itemId: PropId.GOLD, val: tax });
  return { city: city.cityId, lv: city.lv, prosperity: city.prosperity, isLvUp: canRise(city) ? 1 : 0, tax };
}

export function taxCity(player: Player, id: string): object {
  const city = ownCity(player, id);
  if (!city.wealth) throw new Refusal(NO_WEALTH, { city: id });
  return collect(player, city);
}

export function taxAll(player: Player): object[] {
  return ownCities(player)
    .filter(({ wealth }) => wealth)
    .map((city) => collect(player, city));
}

/** A rate stays for a day; `last` tells the minutes that are left. */
export function checkRate(player: Player, id: string): City {
  const city = ownCity(player, id);
  const last = Math.ceil((city.rateChangedAt + RATE_REST_HOURS * HOUR_MS - clock.now()) / 60_000);
  if (last > 0) throw new Refusal(RATE_FIXED, { last });
  return city;
}

export function changeRate(player: Player, id: string, rate: TaxType): void {
  Object.assign(checkRate(player, id), { taxRate: rate, rateChangedAt: clock.now() });
}

// ---- Levels and facilities

const canRise = ({ lv, prosperity }: City) => lv < MAX_LV && prosperity >= bands[lv + 1].min;

export function raiseCity(player: Player, id: string): City {
  const city = ownCity(player, id);
  if (!canRise(city)) throw new Refusal(NOT_PROSPEROUS);
  city.lv++;
  offer(city);
  return city;
}

function offer(city: City): void {
  city.offers = pickSome(
    FACILITIES.filter((type) => city.facilities[type] < MAX_FACILITY_LV),
    OFFERS,
  );
}

export function describeFacility({ facilities }: City, type: Facility): object {
  const lv = facilities[type];
  return { type, lv, oldVal: valueAt(type, lv), newVal: valueAt(type, lv + 1) };
}

export function describeOffers(city: City): object[] {
  return city.offers.map((type) => describeFacility(city, type));
}

export function renewOffers(player: Player, id: string): City {
  const city = ownCity(player, id);
  if (!city.offers.length) throw new Refusal(NO_OFFERS);
  pay(player, [{ itemId: PropId.GOLD, val: OFFERS_PRICE * city.lv }], NO_GOLD);
  offer(city);
  return city;
}

export function raiseFacility(player: Player, id: string, type: Facility): City {
  const city = ownCity(player, id);
  if (!city.offers.includes(type)) throw new Refusal(city.offers.length ? TOP_FACILITY : NO_OFFERS);
  city.facilities[type]++;
  city.offers = [];
  return city;
}

export function isFacility(type: unknown): type is Facility {
  return FACILITIES.includes(type as Facility);
}
