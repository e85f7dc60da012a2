import { coin } from '#tools/figures/props/paint';
import { beats } from '#tools/figures/rig/motions';
import { piece } from '#tools/figures/rig/piece';
import type { Rig } from '#tools/figures/rig/Rig';
import { halo, place } from '#tools/pictures/drawing/svg';

/** Where each coin flies: its highest point and where it lands. */
const flights: [topX: number, topY: number, endX: number, endY: number][] = [
  [-34, -92, -62, 6],
  [-14, -118, -30, 20],
  [4, -130, 4, 26],
  [24, -112, 38, 18],
  [40, -86, 68, 4],
  [10, -74, 18, 0],
];

/** The game shows it at a fifth of its size. */
export const gold = (): Rig => ({
  scale: 5,
  width: 160,
  height: 140,
  bones: [
    { name: 'glow', joint: [0, 0] },
    ...flights.map((_, i) => ({ name: `coin${i}`, joint: [0, 0] as [number, number] })),
  ],
  pieces: [
    piece('glow', 'glow', halo(0, 0, 70, '#FFD36B', 0.8)),
    ...flights.map((_, i) => piece(`coin${i}`, `coin${i}`, place(coin(20), { turn: i * 25 }))),
  ],
  motions: {
    Gold: beats([0, 0.24, 0.48], ['out', 'in'], {
      glow: { grow: [-0.8, 0.2, 0], fade: [0, 0, 0.3] },
      ...Object.fromEntries(
        flights.map(([topX, topY, endX, endY], i) => [
          `coin${i}`,
          { x: [0, topX, endX], y: [0, topY, endY], turn: [0, 160, 330], grow: [-0.7, 0, 0] },
        ]),
      ),
    }),
  },
});
