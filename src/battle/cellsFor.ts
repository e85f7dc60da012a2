import type { Cell } from '#rules/formation';

/** The cells for so many combatants; when the table has none for them, those of the nearest number. */
export function cellsFor(formation: Record<number, Cell[]>, count: number): Cell[] {
  const sizes = Object.keys(formation)
    .map(Number)
    .filter((size) => size > 0);
  const nearest = sizes.sort((a, b) => Math.abs(a - count) - Math.abs(b - count))[0];
  return formation[nearest] ?? [];
}
