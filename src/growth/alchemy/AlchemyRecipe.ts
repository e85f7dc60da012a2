import type { MaterialPlan } from '#growth/alchemy/materialPlan';
import type { Id } from '#model/readRecord';
import type { NumberLike } from '#rules/toNumber';

/** A herb of the recipe: how many it needs, how many there are, and of which quality those are that would be used. */
interface Herb {
  itemId?: Id;
  val?: NumberLike;
  has?: NumberLike;
  quality?: NumberLike;
}

/** What the server says of the next craft. */
export interface Preview {
  materialPlan?: MaterialPlan;
  herbs?: Herb[];
  senseCost?: NumberLike;
}

/** The recipe before the furnace. */
export interface AlchemyRecipe {
  itemId?: Id;
  items?: Herb[];
  preview?: Preview;
}
