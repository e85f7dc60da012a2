/*
 * Describes a fox with four separate legs and a tail chain of three links, which the motions
 * address as tails1 to tails3. The legs hang on all and not on the body, so the body can breathe
 * or sink without dragging the feet along; whatever should move everything at once goes on all.
 * monsters.ts takes this build for ids divisible by 8 and wraps its Dead motion.
 */
import type { Build } from '#tools/figures/monsters/Build';
import { beats, cycle, hops, step, wave } from '#tools/figures/rig/motions';

/**
 * Walk pairs the legs crosswise: frontLeg and farHindLeg swing one way and lift at 0.25, the other
 * two swing the opposite way and lift at 0.75. Run pairs them front and hind instead, with a small
 * shift between near and far so that they don't cover each other exactly. OnAttack at 0.4 and
 * OnSkill1 at 0.62 are the fourth times of their beats, when the leap arrives, and must change
 * with them. In Dead the body sinks by 25, so each leg needs a y of its own, 26 to 31, while the
 * head hangs on the body and its 20 comes on top. For a lord, monsters.ts starts this fall at 0.12
 * and holds x at 0 or more, so the slide back to -14 is left out.
 */
export const fox: Build = {
  bones: [
    { name: 'body', parent: 'all', joint: [0, -50] },
    { name: 'head', parent: 'body', joint: [40, -60], lag: 0.05 },
    { name: 'farHindLeg', parent: 'all', joint: [-16, -44] },
    { name: 'farFrontLeg', parent: 'all', joint: [38, -44] },
    { name: 'hindLeg', parent: 'all', joint: [-34, -44] },
    { name: 'frontLeg', parent: 'all', joint: [24, -44] },
  ],
  chains: [{ name: 'tails', parent: 'body', from: [-40, -44], to: [-98, -116], links: 3, spring: 8 }],
  motions: {
    Idle: cycle(2.2, {
      body: { y: wave(1, 0, 1, 1), stretch: wave(0.02) },
      head: { turn: wave(2.5, -0.1), y: wave(1) },
      tails1: { turn: wave(7, 0.1) },
      tails2: { turn: wave(6, -0.05) },
      tails3: { turn: wave(6, -0.2) },
    }),
    Walk: cycle(0.7, {
      all: { y: wave(1.4, 0, 2) },
      frontLeg: { turn: wave(24), y: step(6, 0.25) },
      hindLeg: { turn: wave(-22), y: step(6, 0.75) },
      farFrontLeg: { turn: wave(-24), y: step(6, 0.75) },
      farHindLeg: { turn: wave(22), y: step(6, 0.25) },
      head: { turn: wave(3, 0, 2) },
      tails1: { turn: wave(8) },
    }),
    Run: {
      ...cycle(0.42, {
        all: { y: hops(16), turn: wave(6, 0.2) },
        body: { stretch: wave(-0.05, 0.1) },
        frontLeg: { turn: wave(-46), y: step(8) },
        farFrontLeg: { turn: wave(-46, -0.08), y: step(8) },
        hindLeg: { turn: wave(46, 0.06), y: step(8, 0.5) },
        farHindLeg: { turn: wave(46, 0.14), y: step(8, 0.5) },
        head: { turn: wave(-6, 0.2) },
      }),
      wind: 26,
    },
    Attack: {
      ...beats([0, 0.22, 0.3, 0.4, 0.52, 0.8], ['soft', 'soft', 'in', 'out', 'soft'], {
        all: { x: [0, -24, -26, 56, 60, 0], y: [0, 0, 0, -8, 0, 0], turn: [0, -7, -8, 8, 6, 0] },
        body: { stretch: [0, -0.1, -0.12, 0.05, -0.04, 0] },
        head: [0, 12, 14, -24, 12, 0],
        frontLeg: [0, -14, -16, -56, -20, 0],
        farFrontLeg: [0, -14, -16, -62, -22, 0],
        hindLeg: [0, -12, -14, 40, 16, 0],
        farHindLeg: [0, -12, -14, 44, 18, 0],
      }),
      events: { OnAttack: 0.4 },
    },
    Skill1: {
      ...beats([0, 0.24, 0.5, 0.62, 0.8, 1.05], ['soft', 'out', 'in', 'out', 'soft'], {
        all: { y: [0, 4, -56, -4, 0, 0], x: [0, -16, 0, 50, 50, 0], turn: [0, 4, -16, 12, 4, 0] },
        body: { stretch: [0, -0.14, 0.06, -0.08, 0, 0] },
        head: [0, 10, -18, 14, 4, 0],
        tails1: [0, -10, 26, -8, 0, 0],
        frontLeg: [0, 0, -50, -20, 0, 0],
        farFrontLeg: [0, 0, -56, -20, 0, 0],
        hindLeg: [0, 0, 36, 10, 0, 0],
        farHindLeg: [0, 0, 42, 10, 0, 0],
        aura: { grow: [-0.5, 0, 0.1, 0.3, 0.5, 0], fade: [1, 0, 0, 0, 1, 1] },
      }),
      events: { OnSkill1: 0.62 },
      shows: { aura: [[0.02, 0.8]] },
    },
    /** Its legs give way, and its head sinks to the ground. */
    Dead: beats([0, 0.1, 0.24, 0.42, 0.54, 0.9], ['out', 'soft', 'in', 'out', 'soft'], {
      all: { x: [0, -16, -18, -14, -14, -14], y: [0, -12, -8, 0, 0, 0], turn: [0, -10, -6, 0, 0, 0] },
      body: { y: [0, 0, 4, 27, 23, 25], turn: [0, 0, -6, 3, 0, 1], stretch: [0, 0, 0, -0.16, -0.04, -0.08] },
      head: { turn: [0, -16, -12, 30, 18, 23], y: [0, 0, 0, 22, 18, 20], x: [0, 0, 0, 14, 12, 12] },
      frontLeg: { turn: [0, -20, -26, -82, -76, -78], y: [0, 0, 6, 31, 31, 31], x: [0, 0, 0, 8, 8, 8] },
      farFrontLeg: { turn: [0, -26, -30, -70, -66, -67], y: [0, 0, 6, 27, 27, 27] },
      hindLeg: { turn: [0, 16, 22, 74, 70, 72], y: [0, 0, 6, 30, 30, 30] },
      farHindLeg: { turn: [0, 20, 26, 62, 58, 60], y: [0, 0, 6, 26, 26, 26] },
      tails1: [0, 16, 20, -52, -40, -46],
    }),
  },
};
