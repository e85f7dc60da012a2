import type { Player } from '#standin/server/Player';
import { stateOf } from '#standin/server/stateOf';

export interface BagItem {
  id: string;
  itemId: string;
  val: number;
  /** Its tab in the bag, which is also its kind. */
  bag: string;
  quality: number;
  items?: object[];
}

/** Tabs by the first three digits of an item's id. */
const TABS: Record<string, string> = { 705: 'material', 706: 'recipe', 708: 'pill' };

export const HERBS = [
  { itemId: '705101', val: 3 },
  { itemId: '705102', val: 2 },
];

export const bagOf = stateOf((): BagItem[] => [
  { id: 'bag-1', itemId: '703008', val: 5, bag: 'item', quality: 1 },
  { id: 'bag-2', itemId: '705101', val: 12, bag: 'material', quality: 1 },
  { id: 'bag-3', itemId: '705102', val: 8, bag: 'material', quality: 2 },
  { id: 'bag-4', itemId: '708045', val: 3, bag: 'pill', quality: 4 },
  { id: 'bag-5', itemId: '708049', val: 1, bag: 'pill', quality: 5 },
  { id: 'bag-6', itemId: '706001', val: 1, bag: 'recipe', quality: 2, items: HERBS },
]);

export function putIntoBag(player: Player, itemId: string, val: number, quality = 1): void {
  const bag = TABS[itemId.slice(0, 3)] ?? 'item';
  // Herbs of different quality lie apart.
  const isSame = (one: BagItem) => one.itemId === itemId && (bag !== 'material' || one.quality === quality);
  const item = bagOf(player).find(isSame);
  if (item) item.val += val;
  else bagOf(player).push({ id: `bag-${itemId}-${quality}`, itemId, val, bag, quality });
}

export function takeFromBag(player: Player, item: BagItem, val: number): void {
  item.val -= val;
  if (item.val <= 0) bagOf(player).splice(bagOf(player).indexOf(item), 1);
}
