import { readText } from '#model/readRecord';
import { type NumberLike, toNumber } from '#rules/toNumber';

/** What items, buildings and characters have in common: up to four buff ids, each with a value. */
export interface Affixed {
  buff1?: string | null;
  buff1Val?: NumberLike;
  buff2?: string | null;
  buff2Val?: NumberLike;
  buff3?: string | null;
  buff3Val?: NumberLike;
  buff4?: string | null;
  buff4Val?: NumberLike;
}

export type Affix = [id: string, value: number];

const FIELDS = [
  ['buff1', 'buff1Val'],
  ['buff2', 'buff2Val'],
  ['buff3', 'buff3Val'],
  ['buff4', 'buff4Val'],
] as const;

/** The first affixes of the record, without those that lack an id or a value. */
export function affixesOf(record: Affixed | null | undefined, count = 4): Affix[] {
  const affixes: Affix[] = [];
  if (!record) return affixes;
  for (const [idField, valueField] of FIELDS.slice(0, count)) {
    const id = record[idField];
    const value = toNumber(record[valueField]);
    if (id && value) affixes.push([String(id), value]);
  }
  return affixes;
}

/** Copies the first affixes, each to its place. Those without an id or a value come along only if asked for. */
export function copyAffixes(to: Affixed, from: Affixed, count: number, withEmpty = false): void {
  for (const [idField, valueField] of FIELDS.slice(0, count)) {
    const id = readText(from[idField]);
    const value = toNumber(from[valueField]);
    if (!withEmpty && !(id && value)) continue;
    to[idField] = id;
    to[valueField] = value;
  }
}
