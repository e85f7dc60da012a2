import 'pixi.js/graphics';
import { GraphicsContext } from 'pixi.js';

/** From the point that is struck: down through roofs and walls, to both sides, and what branches off. */
const ways = [
  [0, 0, -5, 9, 2, 18, -4, 28, 3, 38, -2, 47],
  [0, 0, 9, 6, 13, 14, 25, 18, 28, 27, 37, 32],
  [-5, 9, -16, 11, -20, 19, -31, 23, -34, 31, -41, 34],
  [13, 14, 10, 25, 18, 35, 15, 46],
  [-4, 28, -14, 33, -16, 45],
];
/** The glow, then the white-hot line in it. */
const looks = [
  { width: 6, color: 0xff7a2a, alpha: 0.3 },
  { width: 2.6, color: 0xffb648, alpha: 0.8 },
  { width: 1, color: 0xfffbe8, alpha: 1 },
];

/** What a hammer makes of a hall on the map before that bursts. */
export const cracks = looks.reduce((context, look) => {
  for (const way of ways) context.poly(way, false);
  return context.stroke({ ...look, cap: 'round', join: 'round' });
}, new GraphicsContext());
