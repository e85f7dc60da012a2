/*
 * Shows the herbs and pills of the player's bag as goods of the clan and sets their worth in
 * contribution. Goods are compared by item and quality, while taking them needs the id of the bag
 * entry.
 */
import { EntityType } from '#consts/EntityType';
import { type BagItem, bagOf, putIntoBag, takeFromBag } from '#standin/server/game/bag';
import type { Player } from '#standin/server/Player';
import { gradeOf, pillOf } from '#tools/tables/alchemy';

/** A kind of herb or pill. The quality of a pill is part of what it is, herbs have any. */
export interface Good {
  type: string;
  itemId: string;
  quality: number;
}

const KINDS: Record<string, string> = { material: EntityType.HERB, pill: EntityType.PILL };
const FIRST_PILL = 708001;
const GRADES = 4;

export { pillOf };

/** What a unit is worth in contribution. */
export function priceOf({ type, itemId, quality }: Good): number {
  const kind =
    type === EntityType.PILL
      ? 20 + Math.floor((Number(itemId) - FIRST_PILL) / GRADES) * 4
      : 4 + (Number(itemId) % 100) / 10;
  // Each step of quality multiplies by 1.8. Herb 705101 of quality 4 is worth 4.1 * 5.832, rounded
  // 24; pill 708009 of quality 3 gets 28 * 3.24, rounded 91.
  return Math.round(kind * 1.8 ** (quality - 1));
}

/** The player's herbs and pills. */
export function goodsOf(player: Player): (Good & { playerItemId: string; quantity: number })[] {
  // Bags without an entry in KINDS drop out here, so the type below is always known.
  return bagOf(player)
    .filter(({ bag }) => KINDS[bag])
    .map(({ id, itemId, val, bag, quality }) => ({
      playerItemId: id,
      type: KINDS[bag],
      itemId,
      quality: bag === 'pill' ? gradeOf(itemId) : quality,
      quantity: val,
    }));
}

export const isSame = (one: Good, other: Omit<Good, 'type'>): boolean =>
  one.itemId === other.itemId && one.quality === other.quality;

export function ownedOf(player: Player, good: Omit<Good, 'type'>): number {
  return goodsOf(player).find((one) => isSame(one, good))?.quantity ?? 0;
}

export function giveGood(player: Player, { itemId, quality }: Omit<Good, 'type'>, quantity: number): void {
  putIntoBag(player, itemId, quantity, quality);
}

export function takeGood(player: Player, playerItemId: string, quantity: number): void {
  // The id has to be one that goodsOf has just given, as the cast checks nothing.
  takeFromBag(player, bagOf(player).find(({ id }) => id === playerItemId) as BagItem, quantity);
}
