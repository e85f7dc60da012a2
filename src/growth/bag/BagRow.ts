import type { HerbNeed } from '#common/HerbTrip';
import { EntityType } from '#consts/EntityType';
import { type Id, readText, readWhole } from '#model/readRecord';
import { ItemUtils } from '#rules/ItemUtils';
import { type NumberLike, toNumber } from '#rules/toNumber';

/** What lies in the bag, as the server lists it. */
export interface BagEntry {
  /** Of the owned entry. */
  id?: Id;
  /** Of its kind. */
  itemId?: Id;
  val?: NumberLike;
  /** Its tab. */
  bag?: string;
  type?: string;
  quality?: NumberLike;
  /** Whether it is a stack. */
  overlap?: boolean;
  /** What a recipe needs. */
  items?: HerbNeed[];
  pillIds?: Id[];
}

/** An entry with all that the windows show and the server wants back. */
export interface BagRow {
  id: Id;
  itemId: string;
  val: number;
  name: string;
  desp: string;
  bag: string;
  type: string;
  quality: number;
  overlap: boolean;
  items: HerbNeed[];
  pillIds: Id[];
}

const kinds: string[] = [EntityType.PILL, EntityType.HERB, EntityType.RECIPE];

export function readRow(entry: BagEntry): BagRow {
  const itemId = readText(entry.itemId);
  const type = readText(entry.type);
  const kind = kinds.includes(type) ? type : EntityType.ITEM;
  return {
    id: entry.id ?? null,
    itemId,
    val: toNumber(entry.val),
    name: ItemUtils.getVal<string>(kind, itemId, 'name') ?? '',
    desp: ItemUtils.getVal<string>(kind, itemId, 'desp') ?? '',
    bag: readText(entry.bag),
    type,
    quality: readWhole(entry.quality, 1, 10),
    overlap: entry.overlap === true,
    items: Array.isArray(entry.items) ? entry.items : [],
    pillIds: Array.isArray(entry.pillIds) ? entry.pillIds : [],
  };
}
