import { edge } from '#tools/figures/props/paint';
import { beats } from '#tools/figures/rig/motions';
import { piece } from '#tools/figures/rig/piece';
import type { Rig } from '#tools/figures/rig/Rig';
import { circle, downward, ellipse, path, place, stroke } from '#tools/pictures/drawing/svg';

const steel = downward('#E3ECF0', '#9DB0BC', '#5E7484');

const mound =
  ellipse(0, 104, 120, 16, '#0E1A20', { opacity: 0.4 }) +
  path(
    'M-96 104Q-78 78 -40 76Q-16 62 14 70Q58 66 70 84Q92 88 98 104Q0 116 -96 104Z',
    downward('#8FA7AD', '#48646F'),
    edge,
  ) +
  stroke('M-60 92Q-40 84 -22 86M30 84Q46 82 60 92', '#2F4853', 3, 0.7);

/** The half with the grip, standing in the ground upside down. */
const hilt = path('M-11 84L-12 -26L-4 -14L2 -30L11 -20V84Z', steel, edge) + stroke('M0 76V-8', '#5E7484', 2);

const grip =
  path('M-34 0Q0 -12 34 0L30 13Q0 4 -30 13Z', downward('#C9B48A', '#8A7448'), edge) +
  path('M-7 -46H7V2H-7Z', '#5A4A4E', edge) +
  circle(0, -52, 10, downward('#C9B48A', '#8A7448'), edge);

const point = path('M-11 -34L-4 -24L2 -38L11 -30V44L0 68L-11 44Z', steel, edge);

const leaf = path('M0 -14C10 -8 10 6 0 14C-10 6 -10 -8 0 -14Z', '#B9814E', edge);

export const failure = (): Rig => ({
  scale: 1,
  width: 240,
  height: 220,
  bones: [
    { name: 'mound', joint: [0, 104] },
    { name: 'blade', joint: [-8, 84] },
    { name: 'grip', joint: [66, 82] },
    { name: 'leaf', joint: [0, 0] },
  ],
  pieces: [
    piece('blade', 'blade', place(hilt, { x: -8, turn: 7 })),
    piece('mound', 'mound', mound),
    piece('grip', 'grip', place(grip + place(point, { y: 50, scale: [1, 0.4] }), { x: 66, y: 66, turn: 74 })),
    piece('leaf', 'leaf', leaf),
  ],
  motions: {
    Failure: beats([0, 0.2, 0.28, 0.38, 0.5, 0.7, 1.2, 1.6], ['in', 'out', 'soft', 'soft', 'soft', 'soft', 'soft'], {
      mound: { grow: [-0.2, 0, 0.03, 0, 0, 0, 0, 0], fade: [1, 0, 0, 0, 0, 0, 0, 0] },
      blade: { y: [-220, 0, 0, 0, 0, 0, 0, 0], turn: [0, 0, 9, -7, 4, 0, 0, 0] },
      grip: {
        x: [-70, -70, -50, -20, 0, 0, 0, 0],
        y: [-300, -150, -170, -120, 0, 0, 0, 0],
        turn: [-74, -74, -10, 120, 366, 360, 360, 360],
        fade: [1, 0, 0, 0, 0, 0, 0, 0],
      },
      leaf: {
        x: [-70, -70, -66, -60, -40, -70, -20, -38],
        y: [-150, -150, -146, -136, -110, -70, 20, 78],
        turn: [0, 0, 10, 30, 60, -30, 50, 90],
      },
    }),
  },
});
