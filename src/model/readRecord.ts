import type { Affixed } from '#rules/affixes';
import { toNumber } from '#rules/toNumber';

export type Id = string | number | null;

/** The value rounded down; the least one when it is missing, damaged or out of bounds. */
export function readWhole(value: unknown, min = 0, max = Number.MAX_SAFE_INTEGER): number {
  const whole = Math.floor(toNumber(value, min));
  return whole >= min && whole <= max ? whole : min;
}

export function readText(value: unknown): string {
  return typeof value === 'string' || typeof value === 'number' ? String(value) : '';
}

/** The records of a list; of anything else none. */
export function readList<T extends object>(list: (T | null)[] | null | undefined): T[] {
  return Array.isArray(list) ? list.filter((record): record is T => !!record && typeof record === 'object') : [];
}

const PLACES = [1, 2, 3, 4] as const;

/** Copies the first affixes, each to its place. Those without an id or a value come along only if asked for. */
export function copyAffixes(to: Affixed, from: Affixed, count: number, withEmpty = false): void {
  for (const place of PLACES.slice(0, count)) {
    const id = readText(from[`buff${place}`]);
    const value = toNumber(from[`buff${place}Val`]);
    if (!withEmpty && !(id && value)) continue;
    to[`buff${place}`] = id;
    to[`buff${place}Val`] = value;
  }
}
