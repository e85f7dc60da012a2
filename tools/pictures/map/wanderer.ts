/*
 * Draws a figure from its parts, under a bobbing arrow, and offers 24 frames for each of two
 * looks, keyed by clip name and frame number and drawn only when called.
 */
import { downward, outline, path, place } from '#tools/pictures/drawing/svg';
import { figureParts, groundShadow } from '#tools/pictures/figures/figure';
import type { Look } from '#tools/pictures/figures/look';
import { heroes } from '#tools/pictures/figures/looks';
import type { Drawing, Drawings } from '#tools/pictures/Picture';

// The player's own figure on the map, swaying in the wind. Each pose stays for three frames.

const poses = 8;

/** Degrees by which a part swings to either side. */
const swing: Record<string, number> = {
  backHair: 3,
  cape: 4,
  robe: 1.2,
  head: 0.8,
};

function standing(look: Look, pose: number): Drawing {
  // Goes in even steps from -1 at pose 0 to 1 at pose 7, so the cape turns from -4 to 4 degrees.
  const way = (2 * pose) / (poses - 1) - 1;
  // The joint is moved to the origin first so that the part turns about it; a name that swing
  // lacks stays still.
  const parts = figureParts(look).map(({ name, joint: [x, y], svg }) =>
    place(place(svg, { x: -x, y: -y }), { x, y, turn: way * (swing[name] ?? 0) }),
  );
  const arrow = path('M-15 -27H15L0 -3Z', downward('#FF9A7A', '#C8322A'), outline('#FFFFFF', 4));
  const svg = groundShadow(52) + parts.join('') + place(arrow, { x: 2, y: -262 - 4 * way });
  return { width: 86, height: 112, svg: place(svg, { x: 43, y: 107, scale: 0.36 }) };
}

const frames = (clip: string, look: Look): Drawings =>
  Object.fromEntries(
    Array.from({ length: 3 * poses }, (_, frame) => [`${clip}${frame}`, () => standing(look, Math.floor(frame / 3))]),
  );

export const wanderer: Drawings = {
  ...frames('maleMove', heroes.male),
  ...frames('mcFemaleMove', heroes.female),
};
