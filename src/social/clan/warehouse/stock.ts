import type { Id } from '#model/readRecord';
import { readWhole } from '#model/readRecord';
import { type NumberLike, toNumber } from '#rules/toNumber';
import type { Ware } from '#social/clan/goods/TradeWin';

const USUAL_CAPACITY = 20;

/** How many places of the warehouse are taken. */
interface Slots {
  slotsUsed?: NumberLike;
  slotCapacity?: NumberLike;
}

/** What members have put up of a kind. */
export interface StockItem extends Ware {
  /** Without it the player may have all. */
  redeemableQuantity?: NumberLike;
}

export interface Stock extends Slots {
  contributionBalance?: NumberLike;
  items?: StockItem[];
}

export interface RedeemResult extends Slots {
  contributionBalance?: NumberLike;
  itemId?: Id;
  quality?: NumberLike;
  quantity?: NumberLike;
  remainingStockQuantity?: NumberLike;
  playerItemQuantity?: NumberLike;
}

/** "寄售 12/20" */
export function slotsText({ slotsUsed, slotCapacity }: Slots): string {
  const capacity = Math.max(1, Math.floor(toNumber(slotCapacity) || USUAL_CAPACITY));
  return `寄售 ${readWhole(slotsUsed)}/${capacity}`;
}

/** How many of it the player may redeem. */
export function redeemableOf({ redeemableQuantity, quantity }: StockItem): number {
  return readWhole(isGiven(redeemableQuantity) ? redeemableQuantity : quantity);
}

export function isGiven(value: NumberLike | undefined): value is number | string {
  return value !== undefined && value !== null && value !== '';
}
