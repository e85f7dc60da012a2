/*
 * Turns the battle's level-up mark into still pictures, each drawn on demand at its share of the
 * whole run.
 */
import { marks } from '#tools/figures/clips/marks';
import { place } from '#tools/pictures/drawing/svg';
import type { Drawings } from '#tools/pictures/Picture';

/**
 * Counted from 0, which gives 17 pictures: `lvUp0` is drawn at 0, `lvUp8` at 0.5 and `lvUp16` at
 * 1.
 */
const LAST_FRAME = 16;
const { draw } = marks['other/lvUp'];

/** The light of a battle's level-up, for windows. */
export const levelUp: Drawings = Object.fromEntries(
  Array.from({ length: LAST_FRAME + 1 }, (_, frame) => [
    `lvUp${frame}`,
    () => ({ width: 136, height: 256, svg: place(draw(frame / LAST_FRAME), { x: 68, y: 156 }), scale: 1 }),
  ]),
);
