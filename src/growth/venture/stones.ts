import { EntityType } from '#consts/EntityType';
import { nameOf } from '#display/texts';
import { parseRecord } from '#framework/parseRecord';
import { type Id, readList, readText } from '#model/readRecord';
import type { NumberLike } from '#rules/toNumber';

/** What a socket holds. An empty one has only its place. */
export interface Stone {
  id?: Id;
  itemId?: Id;
  pos?: number;
  lv?: NumberLike;
  /** The properties, as JSON. */
  params?: string;
}

interface Property {
  type?: string;
  val?: NumberLike;
  unit?: string;
}

/** A line for each property. The window says in which table their names stand. */
export function describeStone({ params }: Stone, names: typeof EntityType.STONE | typeof EntityType.STONETYPE): string {
  return readList(parseRecord(params ?? '') as unknown as Property[])
    .map(({ type, val, unit }) => `${nameOf(names, readText(type))}提升${val}${unit === 'percent' ? '%' : '点'}\n`)
    .join('');
}

export const stoneName = ({ itemId }: Stone): string => nameOf(EntityType.STONE, readText(itemId));
