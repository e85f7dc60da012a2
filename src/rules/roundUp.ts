const NOISE = 8 * Number.EPSILON;

/** Rounds up, but not for the last digits that binary fractions get wrong: 225 × 1.08 gives 243, not 244. */
export function roundUp(value: number): number {
  return Math.ceil(value - Math.abs(value) * NOISE);
}
