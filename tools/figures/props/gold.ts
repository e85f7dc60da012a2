import { coin } from '#tools/figures/props/paint';
import { beats } from '#tools/figures/rig/motions';
import { piece } from '#tools/figures/rig/piece';
import type { Rig } from '#tools/figures/rig/Rig';
import { halo, place } from '#tools/pictures/drawing/svg';

/** Where each coin flies: its highest point and where it is lost. */
const flights: [topX: number, topY: number, endX: number, endY: number][] = [
  [-52, -104, -92, -46],
  [-24, -138, -44, -60],
  [2, -152, 4, -70],
  [28, -134, 48, -58],
  [54, -100, 94, -44],
  [10, -96, 18, -40],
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
    /** A fountain that goes out in the air. */
    Gold: beats([0, 0.22, 0.5], ['out', 'in'], {
      glow: { grow: [-0.5, 0.6, 0.3], fade: [0, 0.1, 1] },
      ...Object.fromEntries(
        flights.map(([topX, topY, endX, endY], i) => [
          `coin${i}`,
          { x: [0, topX, endX], y: [0, topY, endY], turn: [0, 160, 330], grow: [-0.6, -0.2, -0.4], fade: [0, 0, 1] },
        ]),
      ),
    }),
  },
});
