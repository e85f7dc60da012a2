import type { Hour } from '#tools/pictures/scenery/landscape';

export interface Battlefield {
  hour: Hour;
  /** How high the far and the near hills are, and how wide. */
  far: [height: number, width: number];
  near: [height: number, width: number];
  /** Water before the near hills. */
  water?: string;
  /** Stands alone in the middle distance. */
  landmark?: string;
  /** Grow beside it; `place` counts from 0. */
  growth?: (place: number) => string;
  /** The ground from its far edge to the front. */
  ground: [string, string, string];
  path: [string, string];
  /** Lie scattered on the ground; `place` counts from 0. */
  litter: (place: number) => string;
}
