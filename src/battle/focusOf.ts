import { DESIGN_WIDTH } from '#engine/Stage';

/** Somebody with his weapon, thrown back by a blow, needs so much room beside him. */
const ROOM = 120;

/**
 * Which point across the field must stay where it is when all gets so much larger: the middle between two figures, unless
 * whoever is struck would come too near to the edge.
 */
export function focusOf(striker: number, struck: number, scale: number): number {
  const middle = (striker + struck) / 2;
  if (scale <= 1) return middle;
  const focusFor = (seen: number) => (struck * scale - seen) / (scale - 1);
  const rightmost = focusFor(Math.min(struck, ROOM));
  const leftmost = focusFor(Math.max(struck, DESIGN_WIDTH - ROOM));
  return Math.min(rightmost, Math.max(leftmost, middle));
}
