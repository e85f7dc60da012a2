/*
 * Builds the rig of a medal before a wreath, two crossed swords and rays. Victory brings them in
 * within a second, and Idle then turns the rays and lets rays, medal and wreath swell slightly.
 * The bones all have their joint at (0, 0), so parts turn and grow about the medal's middle.
 */
import { edge, goldFill } from '#tools/figures/props/paint';
import { beats, cycle, wave } from '#tools/figures/rig/motions';
import { piece } from '#tools/figures/rig/piece';
import type { Rig } from '#tools/figures/rig/Rig';
import { circle, downward, halo, path, place, radialFrom, stroke } from '#tools/pictures/drawing/svg';

/**
 * Twelve rays, 30 degrees apart, so a turn of 30 lays them on themselves: the end of Victory at 30
 * looks like the start of Idle at 0.
 */
const rays = Array.from({ length: 12 }, (_, i) =>
  place(path('M0 0L-14 -150H14Z', radialFrom([0.5, 1, 1], ['#FFE9A0', 0, 0.75], ['#FFE9A0', 1, 0])), { turn: i * 30 }),
).join('');

const sword =
  path('M-8 34V-104L0 -124L8 -104V34Z', downward('#FFFFFF', '#A9C4CE', '#6E8E9C'), edge) +
  stroke('M0 26V-98', '#6E8E9C', 2) +
  path('M-30 32Q0 20 30 32L26 44Q0 36 -26 44Z', goldFill, edge) +
  path('M-6 42H6V78H-6Z', '#93281F', edge) +
  circle(0, 84, 9, goldFill, edge);

/**
 * This arc runs from the bottom over the left to the top, while the leaves stand on the right;
 * both are mirrored together, which closes the ring.
 */
const stem = stroke('M0 84A84 84 0 0 1 0 -84', '#33221F', 9) + stroke('M0 84A84 84 0 0 1 0 -84', '#2F8F7C', 4);

/** Half of the wreath; the other half is its mirror. */
const leaves = [0, 1, 2, 3, 4, 5]
  .map((i) => {
    // Degrees clockwise from the top: 150 for the first leaf, at about (42, 73), down to 20 for
    // the last, at about (29, -79).
    const turn = 150 - i * 26;
    // Upwards along the ring would be turn - 90, so turn - 62 leans the leaf 28 degrees outwards.
    return place(path('M0 0C-14 -10 -14 -28 0 -42C14 -28 14 -10 0 0Z', downward('#9BE3C4', '#2F8F7C'), edge), {
      x: Math.sin((turn * Math.PI) / 180) * 84,
      y: -Math.cos((turn * Math.PI) / 180) * 84,
      turn: turn - 62,
    });
  })
  .join('');

/** Whoever stands before the medal leaves enough of its sun in sight. */
const sun = Array.from({ length: 16 }, (_, i) =>
  place(path('M-5 -14L0 -45L5 -14Z', goldFill), { turn: i * 22.5 }),
).join('');

/**
 * The sun's points reach 45, inside the circle of 48, and the circle of 17 covers their feet at
 * 14.
 */
const medal =
  circle(0, 0, 62, goldFill, edge) +
  circle(0, 0, 48, downward('#F2947A', '#D2513C', '#93281F'), edge) +
  sun +
  circle(0, 0, 17, goldFill, edge) +
  stroke('M-42 -26Q-30 -46 -8 -52', '#FFFFFF', 5, 0.7);

/** Its middle is the middle of the medal. */
export const victory = (): Rig => ({
  scale: 1,
  width: 300,
  height: 300,
  sharpness: 1.5,
  bones: ['rays', 'leftSword', 'rightSword', 'wreath', 'medal'].map((name) => ({ name, joint: [0, 0] })),
  pieces: [
    piece('rays', 'rays', rays + halo(0, 0, 120, '#FFD07A', 0.6)),
    piece('leftSword', 'leftSword', place(sword, { turn: -48, scale: 1.35 })),
    piece('rightSword', 'rightSword', place(sword, { turn: 48, scale: 1.35 })),
    piece('wreath', 'wreath', place(stem + leaves, { scale: [-1, 1] }) + stem + leaves),
    piece('medal', 'medal', medal),
  ],
  motions: {
    Victory: beats([0, 0.24, 0.36, 0.5, 0.62, 0.8, 1], ['out', 'soft', 'in', 'out', 'soft', 'soft'], {
      rays: { grow: [-0.9, -0.9, -0.6, -0.2, 0.15, 0, 0], turn: [0, 0, 0, 5, 15, 25, 30] },
      leftSword: { x: [-200, -200, -120, 8, 0, 0, 0], y: [-180, -180, -108, 8, 0, 0, 0], fade: [1, 1, 0, 0, 0, 0, 0] },
      rightSword: { x: [200, 200, 120, -8, 0, 0, 0], y: [-180, -180, -108, 8, 0, 0, 0], fade: [1, 1, 0, 0, 0, 0, 0] },
      wreath: { grow: [-0.9, -0.9, -0.5, -0.1, 0.12, 0, 0], fade: [1, 1, 0.5, 0, 0, 0, 0] },
      medal: { grow: [-0.95, 0.2, 0, -0.12, 0.1, 0, 0], turn: [-90, 8, 0, 0, 0, 0, 0] },
    }),
    Idle: cycle(3, {
      rays: { turn: (share) => share * 30, grow: wave(0.03) },
      medal: { grow: wave(0.02, 0.2) },
      wreath: { grow: wave(0.015) },
    }),
  },
});
