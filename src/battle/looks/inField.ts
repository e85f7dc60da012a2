import { DESIGN_WIDTH } from '#engine/Stage';

/** The nearest place across the field that is so far from both edges. */
export const inField = (x: number, margin: number): number => Math.max(margin, Math.min(DESIGN_WIDTH - margin, x));
