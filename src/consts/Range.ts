/** Reach of a skill: one target or all. */
export const Range = {
  POINT: 'point',
  ALL: 'all',
} as const;
export type Range = (typeof Range)[keyof typeof Range];
