/** Directions of the tile world, clockwise. */
export const Dir = {
  Top: 0,
  TopRight: 1,
  Right: 2,
  BottomRight: 3,
  Bottom: 4,
  BottomLeft: 5,
  Left: 6,
  TopLeft: 7,
} as const;
export type Dir = (typeof Dir)[keyof typeof Dir];
