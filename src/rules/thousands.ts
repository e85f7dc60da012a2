import { PropId } from '#consts/PropId';

/** Packs of a thousand: what is in them. */
export const thousands: Record<string, PropId> = {
  [PropId.WOOD_1000]: PropId.WOOD,
  [PropId.FOOD_1000]: PropId.FOOD,
  [PropId.MITHRIL_1000]: PropId.MITHRIL,
};

/** What is in such packs; anything else as it is. */
export function unpackThousands(itemId: string, val: number): { itemId: string; val: number } {
  return thousands[itemId] ? { itemId: thousands[itemId], val: 1000 * val } : { itemId, val };
}
