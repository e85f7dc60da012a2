import type { Id } from '#model/readRecord';
import type { NumberLike } from '#rules/toNumber';

/** Something that the player has received. */
export interface BonusItem {
  itemId?: Id;
  val?: NumberLike;
  quality?: NumberLike;
}
