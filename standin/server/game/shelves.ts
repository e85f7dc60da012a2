import { CoinType } from '#consts/CoinType';
import { EntityType } from '#consts/EntityType';
import { PropId } from '#consts/PropId';
import type { Amount } from '#standin/server/game/stock';
import { pills, recipes } from '#tools/tables/alchemy';

/** What the shop sells, and for how much. */
export interface Good {
  itemId: string;
  /** Its section of the object table. */
  type: string;
  coin: CoinType;
  price: number;
  /** Purchases a day; -1 for any number. */
  limit: number;
  /** Whether several can be bought at once. */
  overlap: boolean;
}

export interface Pack extends Good {
  gift: Amount[];
  /** Can be bought once and never again. */
  once?: true;
}

const { GOLD, DIAMOND, CURRENCY } = CoinType;
const UNLIMITED = -1;
/** What a diamond is worth in gold. */
const DIAMOND_IN_GOLD = 100;
/** Of its price, when the player sells it. */
const RESALE = 0.25;
/** For what the shop doesn't sell. */
const FOUND = 160;

type Row = [itemId: string, coin: CoinType, price: number, limit?: number];
const shelf = (type: string, overlap: boolean, rows: Row[]): Good[] =>
  rows.map(([itemId, coin, price, limit = UNLIMITED]) => ({ itemId, type, coin, price, limit, overlap }));

const items: Row[] = [
  [PropId.SPEEDUP, DIAMOND, 20, 10],
  [PropId.LOTTERY, DIAMOND, 20],
  [PropId.CREW, DIAMOND, 30, 5],
  [PropId.TRUMPET, GOLD, 2000],
  [PropId.WOOD_1000, GOLD, 5000, 5],
  [PropId.FOOD_1000, GOLD, 5000, 5],
  [PropId.MITHRIL_1000, DIAMOND, 60, 5],
  [PropId.SHIELD, DIAMOND, 100, 1],
  ['703008', DIAMOND, 40, 3],
  ['703015', DIAMOND, 80, 2],
  ['703017', GOLD, 800],
  ['703011', GOLD, 3000, 10],
  ['703019', DIAMOND, 300, 1],
];

/** The best grade has to be brewed. */
const BREWED = 3;
const pillRows = Object.entries(pills())
  .filter((_, index) => index % 4 !== BREWED)
  .map(
    ([itemId, { quality }]): Row =>
      quality < 5 ? [itemId, GOLD, 2000 * 2 ** quality] : [itemId, DIAMOND, 60 * quality],
  );
const recipeRows = Object.entries(recipes()).map(
  ([itemId, { quality }]): Row => (quality < 4 ? [itemId, GOLD, 15_000 * quality] : [itemId, DIAMOND, 120 * quality]),
);

/** Larger packs are a little cheaper. */
const goldRows: Row[] = [
  ['701008', DIAMOND, 10],
  ['701011', DIAMOND, 98],
  ['701012', DIAMOND, 195],
  ['701013', DIAMOND, 480],
  ['701014', DIAMOND, 950],
  ['701017', DIAMOND, 9200],
];
const diamondRows: Row[] = [
  ['702005', CURRENCY, 6],
  ['702006', CURRENCY, 12],
  ['702007', CURRENCY, 30],
  ['702008', CURRENCY, 60],
  ['702009', CURRENCY, 118],
  ['702010', CURRENCY, 288],
];

/** By the tabs that show them. */
export const shelves: Record<string, Good[]> = {
  [EntityType.ITEM]: shelf(EntityType.ITEM, true, items),
  [EntityType.PILL]: shelf(EntityType.PILL, true, pillRows),
  [EntityType.RECIPE]: shelf(EntityType.RECIPE, false, recipeRows),
  [EntityType.GOLD]: shelf(EntityType.GOLD, true, goldRows),
  [EntityType.DIAMOND]: shelf(EntityType.DIAMOND, false, diamondRows),
};

const pack = (
  itemId: string,
  coin: CoinType,
  price: number,
  limit: number,
  gift: [string, number, number][],
): Pack => ({
  ...shelf(EntityType.GIFT, false, [[itemId, coin, price, limit]])[0],
  gift: gift.map(([id, val, quality]) => ({ itemId: id, val, quality })),
});

export const packs: Pack[] = [
  {
    ...pack('500001', DIAMOND, 30, 1, [
      [PropId.GOLD, 10_000, 2],
      [PropId.LOTTERY, 30, 4],
      [PropId.SPEEDUP, 5, 3],
      [PropId.WOOD_1000, 1, 3],
      [PropId.FOOD_1000, 1, 3],
      ['708045', 1, 4],
    ]),
    once: true,
  },
  pack('500002', GOLD, 5000, 1, [
    [PropId.LOTTERY, 5, 4],
    [PropId.SPEEDUP, 2, 3],
    [PropId.DIAMOND, 10, 4],
  ]),
  pack('500003', DIAMOND, 180, 3, [
    [PropId.WOOD_1000, 3, 3],
    [PropId.FOOD_1000, 3, 3],
    [PropId.MITHRIL_1000, 2, 5],
    [PropId.CREW, 3, 3],
  ]),
  pack('500004', DIAMOND, 450, 5, [[PropId.LOTTERY, 30, 4]]),
  pack('500005', CURRENCY, 6, 5, [
    ['708045', 3, 4],
    ['708049', 3, 5],
    [PropId.DIAMOND, 60, 4],
  ]),
  pack('500006', CURRENCY, 30, 1, [
    [PropId.DIAMOND, 300, 5],
    [PropId.GOLD, 100_000, 5],
    [PropId.LOTTERY, 60, 4],
    [PropId.SPEEDUP, 20, 3],
    [PropId.MITHRIL_1000, 5, 5],
    [PropId.SHIELD, 3, 6],
    ['708046', 2, 5],
  ]),
];

const priced = new Map(Object.values(shelves).flatMap((goods) => goods.map((good) => [good.itemId, good])));

/** The gold that a player gets for one of them: always less than it costs. */
export function resaleOf(itemId: string): number {
  const good = priced.get(itemId);
  if (!good) return FOUND;
  return Math.floor(good.price * (good.coin === DIAMOND ? DIAMOND_IN_GOLD : 1) * RESALE);
}
