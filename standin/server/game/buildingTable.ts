import '#standin/server/headless';

import { BuildingType } from '#consts/BuildingType';
import { PropId } from '#consts/PropId';
import { BuildingUtils } from '#rules/BuildingUtils';
import type { Amount } from '#standin/server/game/stock';

// What the buildings of the homeland cost, take, do and produce.

export type HomeBuilding = Exclude<BuildingType, 'steel' | 'arena'>;

const { TOWNHALL, HOUSE, TOWER, FOODFACTORY, TIMBER, BANK, ACADEMY, CAMP, HOSPITAL, SLOT } = BuildingType;

const MINUTE = 60;
const LONGEST_UPGRADE = 36 * 60 * MINUTE;

const share = (growth: number) => (lv: number) => Math.max(1, Math.round(growth * lv));

/** What the level alone brings about; the producers' yields depend on the workers. */
const EFFECTS: Record<HomeBuilding, [id: string, value: (lv: number) => number][]> = {
  [TOWNHALL]: [['deRob', (lv) => Math.min(4, 1 + Math.floor(lv / 25))]],
  [HOUSE]: [['jobless', peopleAt]],
  [TOWER]: [['detheft', share(0.25)]],
  [FOODFACTORY]: [],
  [TIMBER]: [],
  [BANK]: [],
  [ACADEMY]: [
    ['atk', share(0.5)],
    ['wisdom', share(0.25)],
  ],
  [CAMP]: [['hp', share(0.5)]],
  [HOSPITAL]: [['def', share(0.5)]],
  [SLOT]: [],
};

/** What a worker produces in a minute at the first level, and the effect that tells of it. */
const PRODUCTION: Partial<Record<HomeBuilding, [itemId: string, amount: number, effect: string]>> = {
  [FOODFACTORY]: [PropId.FOOD, 5, 'food'],
  [TIMBER]: [PropId.WOOD, 4, 'wood'],
  [TOWER]: [PropId.MITHRIL, 2, 'mithril'],
  [BANK]: [PropId.GOLD, 10, 'interest'],
};

export const homeBuildings = Object.keys(EFFECTS) as HomeBuilding[];
export const producers = Object.keys(PRODUCTION) as HomeBuilding[];

/** The effects in the fields of a record, for a producer with so many workers. */
export function effectsOf(type: HomeBuilding, lv: number, workers = 0): Record<string, string | number> {
  const effects = EFFECTS[type].map(([id, value]): [string, number] => [id, value(lv)]);
  const effect = PRODUCTION[type]?.[2];
  if (effect) effects.unshift([effect, productionOf(type, lv, workers).val]);
  const fields = effects.flatMap(([id, value], index) => [
    [`buff${index + 1}`, id],
    [`buff${index + 1}Val`, value],
  ]);
  return Object.fromEntries(fields);
}

/** The costs of the level above this one. */
export function costsAt(lv: number): Amount[] {
  const costs = [
    { itemId: PropId.GOLD, val: Math.round(500 * lv ** 1.7) },
    { itemId: PropId.WOOD, val: Math.round(75 * lv ** 1.5) },
    { itemId: PropId.FOOD, val: Math.round(75 * lv ** 1.5) },
    { itemId: PropId.MITHRIL, val: lv < 5 ? 0 : Math.round(15 * lv ** 1.5) },
    { itemId: PropId.CREW, val: BuildingUtils.calLvNeedVal4Building(lv) },
  ];
  return costs.filter(({ val }) => val);
}

/** Seconds that the next level takes: one minute at first, a day and a half at most. */
export function durationAt(lv: number): number {
  return Math.min(LONGEST_UPGRADE, Math.round(MINUTE * lv ** 1.9));
}

/** What so many workers produce in a minute. */
export function productionOf(type: HomeBuilding, lv: number, workers: number): Amount {
  const [itemId, amount] = PRODUCTION[type]!;
  return { itemId, val: Math.round(workers * amount * (1 + lv / 10)) };
}

/** Everybody who lives in the homeland. */
export function peopleAt(houseLv: number): number {
  return 3 + 2 * houseLv;
}
