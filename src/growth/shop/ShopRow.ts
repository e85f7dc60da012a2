import type { HerbNeed } from '#common/HerbTrip';
import { CoinType } from '#consts/CoinType';
import type { BonusItem } from '#model/BonusItem';
import { readList, readText, readWhole } from '#model/readRecord';
import { ItemUtils } from '#rules/ItemUtils';
import { type NumberLike, toNumber } from '#rules/toNumber';

export type ShopTab = 'unseal' | 'item' | 'pill' | 'recipe' | 'gift' | 'gold' | 'diamond';

/** One of the goods, or a pack. */
export interface ShopRow {
  itemId: string;
  /** Its section of the object table. */
  type: string;
  coin: CoinType;
  price: number;
  /** How often it can be bought; -1 for any number. */
  limit: number;
  purchase: number;
  /** Whether several can be bought at once. */
  overlap: boolean;
  /** Whether the player owns the recipe. */
  isOwned: boolean;
  /** What the recipe needs. */
  herbs: HerbNeed[];
  /** What is in the pack. */
  gift: BonusItem[];
}

const coins: number[] = Object.values(CoinType);
const priced: number[] = [CoinType.GOLD, CoinType.DIAMOND, CoinType.CURRENCY];
const UNLIMITED = -1;

/** What the server sells. Something without one clear price isn't for sale. */
export function readRows(records: unknown, type = ''): ShopRow[] {
  return readList(records as Record<string, unknown>[]).flatMap((record) => {
    const coin = toNumber(record.coin as NumberLike, Number.NaN);
    const price = Array.isArray(record.price) ? Number.NaN : toNumber(record.price as NumberLike, Number.NaN);
    const itemId = readText(record.itemId);
    if (!itemId || !coins.includes(coin) || (priced.includes(coin) && !(price > 0))) return [];
    return {
      itemId,
      type: readText(record.type) || type,
      coin: coin as CoinType,
      price: price || 0,
      limit: readWhole(record.limit, UNLIMITED),
      purchase: readWhole(record.purchase),
      overlap: record.overlap === true || record.overlap === 1,
      isOwned: toNumber(record.has as NumberLike) === 1,
      herbs: readList(record.items as HerbNeed[]),
      gift: readList(record.gift as BonusItem[]),
    };
  });
}

/** How many more the player may buy. */
export const leftOf = ({ limit, purchase }: ShopRow): number =>
  limit === UNLIMITED ? Number.POSITIVE_INFINITY : Math.max(0, limit - purchase);

export const isSoldOut = (row: ShopRow): boolean => !leftOf(row);

export const qualityOf = ({ type, itemId }: Pick<ShopRow, 'type' | 'itemId'>): number =>
  readWhole(ItemUtils.getVal(type, itemId, 'quality'), 1, 10);
