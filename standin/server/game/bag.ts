import type { Player } from '#standin/server/Player';
import { stateOf } from '#standin/server/stateOf';
import { pills, recipes } from '#tools/tables/alchemy';
import { items } from '#tools/tables/items';

export interface BagItem {
  id: string;
  itemId: string;
  val: number;
  /** Its tab in the bag, which is also its kind. */
  bag: string;
  quality: number;
}

/** Tabs by the first three digits of an item's id. */
const TABS: Record<string, string> = { 705: 'material', 706: 'recipe', 708: 'pill' };
/** Of these every piece lies apart. */
const UNIQUE = ['703018'];
/** Of all but herbs, which have any. */
const qualities: Record<string, { quality: number }> = { ...items(), ...pills(), ...recipes() };

export const isStackable = ({ itemId, bag }: BagItem): boolean => bag !== 'recipe' && !UNIQUE.includes(itemId);

export const bagOf = stateOf(({ bag }: Player) => {
  const content: BagItem[] = [];
  for (const [itemId, val, quality] of bag) put(content, itemId, val, quality);
  return content;
});

export function putIntoBag(player: Player, itemId: string, val: number, quality = 1): void {
  put(bagOf(player), itemId, val, quality);
}

function put(content: BagItem[], itemId: string, val: number, given = 1): void {
  const quality = qualities[itemId]?.quality ?? given;
  const item = { id: `bag-${itemId}-${quality}`, itemId, val, bag: TABS[itemId.slice(0, 3)] ?? 'item', quality };
  // Herbs of different quality lie apart.
  const held = content.find(({ id }) => id === item.id);
  if (UNIQUE.includes(itemId)) {
    const number = content.length;
    for (let piece = 0; piece < val; piece++) content.push({ ...item, id: `${item.id}-${number + piece}`, val: 1 });
  } else if (held) held.val += val;
  else content.push(item);
}

export function takeFromBag(player: Player, item: BagItem, val: number): void {
  item.val -= val;
  if (item.val <= 0) bagOf(player).splice(bagOf(player).indexOf(item), 1);
}
