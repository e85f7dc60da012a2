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
