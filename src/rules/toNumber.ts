/** A number as a server record may hold it. */
export type NumberLike = number | string | null;

/** The value as a number; the fallback for nothing, an empty text, or what is no finite number. */
export function toNumber(value: unknown, fallback = 0): number {
  if (value === null || value === '') return fallback;
  const number = Number(value);
  return Number.isFinite(number) ? number : fallback;
}
