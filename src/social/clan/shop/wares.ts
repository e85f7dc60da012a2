import type { Id } from '#model/readRecord';
import type { NumberLike } from '#rules/toNumber';
import type { Ware } from '#social/clan/goods/TradeWin';

export interface ShopItem extends Ware {
  productKey?: Id;
  /** "special" for an offer, of which there is a bundle. */
  channel?: string;
  version?: Id;
  totalPrice?: NumberLike;
  order?: NumberLike;
  source?: string;
}

/** Dates are texts. */
export interface ShopData {
  contributionBalance?: NumberLike;
  serverNow?: string;
  nextRefreshAt?: string;
  joinedEligibleAt?: string;
  nextEligibleAt?: string;
  specialStatus?: string;
  materialItems?: ShopItem[];
  pillItems?: ShopItem[];
  specialItems?: ShopItem[];
}

/** Whether the player may buy a special offer now. */
export type OfferStatus = 'TENURE_NOT_MET' | 'COOLDOWN' | 'UNAVAILABLE' | 'ELIGIBLE';

export const isSpecial = ({ channel }: ShopItem): boolean => channel === 'special';
