/*
 * Describes a toad that moves in leaps, with its head on the body and its thigh and front legs on
 * all. Walk and Run share one leap: Run is quicker, 0.5 against 0.62 seconds, and higher, 50
 * against 38. monsters.ts takes this build for ids with remainder 7 by 8.
 */
import type { Build } from '#tools/figures/monsters/Build';
import { beats, cycle, hops, wave } from '#tools/figures/rig/motions';
import type { Motion } from '#tools/figures/rig/Rig';

/**
 * Both front legs swing the same way, only 0.04 apart, because it pushes off with them together
 * and doesn't step.
 */
const leaping = (seconds: number, height: number): Motion =>
  cycle(seconds, {
    all: { y: hops(height), stretch: wave(0.08, -0.2, 2), turn: wave(-7, 0.1) },
    thigh: { turn: wave(20, -0.1, 1, 6) },
    leg: { turn: wave(24, -0.1) },
    farLeg: { turn: wave(24, -0.14) },
  });

/**
 * The blow of Attack falls in mid-leap: at 0.42 it is 56 forward and 20 up, and it lands only at
 * 0.56, so OnAttack belongs to the fourth time and not to the landing. In Dead it is thrown up by
 * 34 and hits the ground at 0.44, flattened by 0.36, then springs back to 0.2 and settles at 0.26.
 * The legs need their own y because they don't hang on the body. A lord keeps x at 0 here, since
 * all of these x values are 0 or less.
 */
export const toad: Build = {
  bones: [
    { name: 'body', parent: 'all', joint: [0, -16] },
    { name: 'farLeg', parent: 'all', joint: [48, -34] },
    { name: 'thigh', parent: 'all', joint: [-40, -24] },
    { name: 'leg', parent: 'all', joint: [24, -34] },
    { name: 'head', parent: 'body', joint: [-4, -60], lag: 0.05 },
  ],
  motions: {
    Idle: cycle(2, {
      body: { stretch: wave(0.035) },
      head: { turn: wave(1.6, -0.1), stretch: wave(0.02, 0.5) },
      thigh: { turn: wave(1) },
    }),
    Walk: leaping(0.62, 38),
    Run: leaping(0.5, 50),
    Attack: {
      ...beats([0, 0.24, 0.32, 0.42, 0.56, 0.86], ['soft', 'soft', 'in', 'out', 'soft'], {
        all: { x: [0, -14, -16, 56, 56, 0], y: [0, 0, 0, -20, 0, 0], stretch: [0, -0.15, -0.17, 0.08, -0.08, 0] },
        head: { turn: [0, 6, 7, -24, 8, 0], grow: [0, 0, 0, 0.08, 0, 0] },
        thigh: [0, 0, 0, 36, 0, 0],
        leg: [0, 0, 0, -34, 0, 0],
        farLeg: [0, 0, 0, -38, 0, 0],
      }),
      events: { OnAttack: 0.42 },
    },
    Skill1: {
      ...beats([0, 0.36, 0.56, 0.66, 0.84, 1.1], ['soft', 'soft', 'out', 'out', 'soft'], {
        body: { grow: [0, 0.08, 0.14, -0.04, 0, 0], stretch: [0, 0.05, 0.06, -0.08, 0, 0] },
        head: { turn: [0, -12, -16, 12, 6, 0], grow: [0, 0, 0, 0.12, 0.04, 0] },
        aura: { grow: [-0.5, -0.1, 0.1, 0.5, 0.8, 0], fade: [1, 0.2, 0, 0, 1, 1] },
      }),
      events: { OnSkill1: 0.66 },
      shows: { aura: [[0.02, 0.84]] },
    },
    /** It drops flat on its belly. */
    Dead: beats([0, 0.12, 0.28, 0.44, 0.56, 0.9], ['out', 'soft', 'in', 'out', 'soft'], {
      all: { x: [0, -14, -16, -10, -10, -10], y: [0, -30, -34, 0, 0, 0], turn: [0, -16, -10, 0, 0, 0] },
      body: { stretch: [0, 0.08, 0.06, -0.36, -0.2, -0.26], y: [0, 0, 0, 12, 12, 12] },
      head: { turn: [0, -14, -8, 12, 6, 8], y: [0, 0, 0, 18, 14, 16], stretch: [0, 0, 0, 0.1, 0.16, 0.14] },
      thigh: { turn: [0, 40, 50, -20, -14, -16], x: [0, 0, 0, -22, -20, -20], y: [0, 0, 0, 4, 4, 4] },
      leg: { turn: [0, -40, -50, -76, -70, -72], y: [0, 0, 0, 26, 26, 26], x: [0, 0, 0, 20, 20, 20] },
      farLeg: { turn: [0, -44, -54, -70, -64, -66], y: [0, 0, 0, 24, 24, 24], x: [0, 0, 0, 10, 10, 10] },
    }),
  },
};
