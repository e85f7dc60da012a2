import type { Id } from '#model/readRecord';
import type { NumberLike } from '#rules/toNumber';

/** What the player gained while away, and the totals after it. */
export interface OfflineBonus {
  cultivationExp?: NumberLike;
  exp?: NumberLike;
  nowExp?: NumberLike;
  nowLv?: NumberLike;
  gold?: NumberLike;
  nowGold?: NumberLike;
  lottery?: NumberLike;
  nowLottery?: NumberLike;
  items?: ({ itemId?: Id; val?: NumberLike; quality?: NumberLike } | null)[] | null;
}
