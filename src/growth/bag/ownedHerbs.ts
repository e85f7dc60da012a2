/*
 * Reduces the player's entries to the herbs a recipe asks for and adds up those of the same kind
 * and quality. The result is built from new objects, so the entries stay unchanged.
 */
import type { HerbNeed } from '#common/HerbTrip';
import { EntityType } from '#consts/EntityType';
import type { BagEntry } from '#growth/bag/BagRow';
import { readText } from '#model/readRecord';
import { toNumber } from '#rules/toNumber';

export interface OwnedHerb {
  itemId: string;
  quality: number;
  val: number;
}

const BEST = 4;

/** The player's herbs of the needed kinds, counted by quality: in the order of the recipe, and of each the best first. */
export function ownedHerbs(needed: HerbNeed[], entries: BagEntry[]): OwnedHerb[] {
  // Doubles and empty ids are dropped, and the position in this list later serves as the sort key.
  const order = [...new Set(needed.map(({ itemId }) => readText(itemId)).filter(Boolean))];
  const groups = new Map<string, OwnedHerb>();
  for (const entry of entries) {
    const itemId = readText(entry.itemId);
    const val = Math.floor(toNumber(entry.val));
    if (entry.type !== EntityType.HERB || !order.includes(itemId) || val <= 0) continue;
    // Qualities above 4 count as 4: two of quality 5 and three of quality 4 become one group of
    // five. A quality of 0 counts as 1.
    const quality = Math.min(BEST, Math.max(1, Math.floor(toNumber(entry.quality, 1))));
    const key = `${itemId} ${quality}`;
    const group = groups.get(key);
    if (group) group.val += val;
    else groups.set(key, { itemId, quality, val });
  }
  // Equal positions give 0, which lets the quality decide.
  return [...groups.values()].sort(
    (one, other) => order.indexOf(one.itemId) - order.indexOf(other.itemId) || other.quality - one.quality,
  );
}
