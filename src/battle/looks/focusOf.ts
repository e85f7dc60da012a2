import { DESIGN_WIDTH } from '#engine/Stage';

/** Somebody with his weapon, thrown back by a blow, needs so much room beside him. Whoever is broader hardly moves. */
const ROOM = 180;

/**
 * Which point across the field must stay where it is when all gets so much larger: the middle between two figures, unless
 * whoever is struck, half of whose breadth is given, would come too near to the edge.
 */
export function focusOf(striker: number, struck: number, half: number, scale: number): number {
  const middle = (striker + struck) / 2;
  if (scale <= 1) return middle;
  const focusFor = (seen: number) => (struck * scale - seen) / (scale - 1);
  const room = Math.max(ROOM, half * scale);
  const rightmost = focusFor(Math.min(struck, room));
  const leftmost = focusFor(Math.max(struck, DESIGN_WIDTH - room));
  return Math.min(rightmost, Math.max(leftmost, middle));
}
