import { type Id, readText } from '#model/readRecord';
import type { NumberLike } from '#rules/toNumber';

/** Sorts by the order that the server gives, and what has none or the same by its key. */
export function inOrder<Item extends { order?: NumberLike }>(
  items: Item[],
  keyOf: (item: Item) => Id | undefined,
): Item[] {
  const byKey = (one: Item, other: Item) => readText(keyOf(one)).localeCompare(readText(keyOf(other)));
  return [...items].sort((one, other) => Number(one.order) - Number(other.order) || byKey(one, other));
}
