/*
 * Draws the round search button in its resting and pressed state, the ring around it, and the
 * frames of a light that spreads from the middle. The disc and the sweep use the same light
 * colour. The lantern is a ready string built once on loading, while the pictures are drawn when
 * their functions are called.
 */
import { goldLine } from '#tools/pictures/controls/ornaments';
import { ink } from '#tools/pictures/drawing/colours';
import { circle, downward, halo, outline, path, place, radial, stroke } from '#tools/pictures/drawing/svg';
import type { Drawings } from '#tools/pictures/Picture';

// Searching a cave: a button with a lantern, and the light that runs through the dark once one has looked long enough.

const frames = 17;
const light = '#FFE9A0';

/**
 * Drawn around (0, 0), so that disc() can shrink it about its middle.
 */
const lantern =
  stroke('M-16 -40Q0 -58 16 -40', '#3A2314', 5) +
  path('M-24 -38H24L18 -28H-18Z', downward('#F4D68C', '#A26A22'), outline('#33221F', 3)) +
  path('M-24 -28Q-34 0 -24 28H24Q34 0 24 -28Z', radial('#FFF8DC', ['#FFD86A', 0.5], '#E07B2A'), outline('#33221F', 3)) +
  stroke('M-8 -26Q-14 0 -8 26M8 -26Q14 0 8 26', '#A2501C', 2.4, 0.7) +
  path('M-18 28H18L12 38H-12Z', downward('#F4D68C', '#A26A22'), outline('#33221F', 3)) +
  stroke('M0 38V54', '#C8322A', 4);

/**
 * Pressing changes two things, a stronger glow and a lantern at 0.92 of its size; the rest stays
 * in place so the button does not jump. The shadow lies 4 lower and ends at 148, inside the height
 * of 150.
 */
const disc = (pressed: boolean): string =>
  circle(74, 78, 70, '#0B1218', { opacity: 0.4 }) +
  circle(74, 74, 72, ink.edge) +
  circle(74, 74, 69, goldLine) +
  circle(74, 74, 60, ink.edge) +
  circle(74, 74, 57, radial('#3F6A78', ['#22353F', 0.8], '#14222A')) +
  halo(74, 74, 50, light, pressed ? 0.9 : 0.5) +
  place(lantern, { x: 74, y: 74, scale: pressed ? 0.92 : 1 });

/** A ring of light runs outwards. */
function sweep(frame: number): string {
  // Runs from 0 in the first frame to exactly 1 in the last, hence the division by frames - 1.
  const share = frame / (frames - 1);
  // Reaches 0 at share 0.83, so frames 14 to 16 are fully transparent, and the maximum keeps
  // opacity and line width from going negative. The radius grows fast at first and then slows:
  // frame 8 has share 0.5, radius 20 + 0.75 * 130 = 117.5 and rest 0.4.
  const rest = Math.max(0, 1 - 1.2 * share);
  return (
    halo(160, 160, 150, light, 0.35 * rest) +
    circle(160, 160, 20 + (1 - (1 - share) ** 2) * 130, 'none', {
      stroke: light,
      'stroke-width': 8 * rest + 0.5,
      opacity: 0.7 * rest,
    })
  );
}

export const searchButton: Drawings = {
  /** Fills while the button is held. */
  searchRing: () => ({
    width: 200,
    height: 200,
    svg:
      circle(100, 100, 88, 'none', { stroke: ink.edge, 'stroke-width': 20, opacity: 0.75 }) +
      circle(100, 100, 98, 'none', { stroke: '#F4D68C', 'stroke-width': 1.6, opacity: 0.7 }) +
      circle(100, 100, 78, 'none', { stroke: '#F4D68C', 'stroke-width': 1.6, opacity: 0.7 }),
  }),
  searchDisc: () => ({ width: 148, height: 150, svg: disc(false) }),
  searchDiscDown: () => ({ width: 148, height: 150, svg: disc(true) }),
};

/**
 * Names run from mcCheck0 to mcCheck16, one for each frame, and follow `frames` if it changes.
 */
export const search: Drawings = Object.fromEntries(
  Array.from({ length: frames }, (_, frame) => [
    `mcCheck${frame}`,
    () => ({ width: 320, height: 320, svg: sweep(frame), scale: 1 }),
  ]),
);
