/** What a story line waits for. */
export const DramaType = {
  NORMAL: 1, // a tap
  DOUBLE: 2, // a choice of two
  THREE: 3, // a choice of three
} as const;
export type DramaType = (typeof DramaType)[keyof typeof DramaType];
