import type { Piece } from '#tools/figures/rig/Rig';
import { boxed } from '#tools/pictures/figures/parts';

/** A drawing of a figure's own, where it stands in the whole. */
export const piece = (name: string, holder: string, svg: string, isHidden = false): Piece => ({
  ...boxed({ name, svg, joint: [0, 0] }),
  holder,
  isHidden,
});
