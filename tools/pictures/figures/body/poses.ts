import type { Point } from '#tools/pictures/figures/parts';

/** Where the free hand is, on the middle build. */
export const poses = {
  hanging: [-46, -76],
  akimbo: [-24, -100],
  chin: [4, -146],
  belt: [10, -106],
  raised: [-56, -178],
  open: [-84, -116],
} satisfies Record<string, Point>;
export type Pose = keyof typeof poses;
