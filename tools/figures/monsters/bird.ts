/*
 * Describes a bird that stands when idle but travels through the air: Walk and Run share one
 * flying motion, which differs only in pace and height. The wing and the tail hang on the body and
 * follow it, while the legs hang on all. monsters.ts takes this build for ids with remainder 4 by
 * 8.
 */
import type { Build } from '#tools/figures/monsters/Build';
import { beats, cycle, wave } from '#tools/figures/rig/motions';
import type { Motion } from '#tools/figures/rig/Rig';

/** It comes flying, its legs drawn up behind it. */
const flying = (seconds: number, height: number): Motion => ({
  ...cycle(seconds, {
    all: { y: wave(7, 0.2, 1, -height), turn: wave(2.5, 0.4, 1, 7) },
    body: { stretch: wave(0.04, 0.1) },
    legs: { turn: wave(6, 0, 1, 42) },
    wing: { turn: wave(58, 0, 1, 38), stretch: wave(0.12, 0.25) },
  }),
  wind: 18,
});

/**
 * Each list in a beats call needs one value for each time, and the easings are one fewer: Skill1
 * has 8 times and 7 easings. Its dive runs from 0.6 to 0.7, with x going from -16 to 46, and
 * OnSkill1 fires at its end, still 16 above the ground. The aura's window closes at 0.84, when its
 * fade is already 1, so it doesn't vanish abruptly. Dead turns the bird to -172 and lifts it by
 * 134, or it would lie below the ground.
 */
export const bird: Build = {
  bones: [
    { name: 'legs', parent: 'all', joint: [4, -22] },
    { name: 'body', parent: 'all', joint: [4, -24] },
    { name: 'wing', parent: 'body', joint: [6, -76], lag: 0.04 },
  ],
  chains: [{ name: 'tail', parent: 'body', from: [-34, -52], to: [-100, -96], links: 2, spring: 9 }],
  motions: {
    Idle: cycle(1.8, {
      body: { stretch: wave(0.022), turn: wave(1.6, 0.2) },
      wing: { turn: wave(4, -0.1) },
      tail1: { turn: wave(4, 0.1) },
    }),
    Walk: flying(0.44, 64),
    Run: flying(0.34, 78),
    Attack: {
      ...beats([0, 0.2, 0.28, 0.37, 0.5, 0.78], ['soft', 'soft', 'in', 'out', 'soft'], {
        all: { x: [0, -18, -20, 48, 48, 0], y: [0, 0, 0, -14, 0, 0] },
        body: { turn: [0, -20, -22, 32, 16, 0], stretch: [0, 0.04, 0.05, -0.04, 0, 0] },
        wing: [0, 60, 70, -20, 30, 0],
      }),
      events: { OnAttack: 0.37 },
    },
    Skill1: {
      ...beats([0, 0.18, 0.32, 0.46, 0.6, 0.7, 0.84, 1.1], ['soft', 'out', 'soft', 'soft', 'in', 'out', 'soft'], {
        all: { y: [0, 2, -40, -52, -62, -16, 0, 0], x: [0, -6, -12, -14, -16, 46, 46, 0] },
        body: [0, 6, -12, -8, -16, 28, 8, 0],
        legs: [0, 0, 30, 34, 36, -20, 0, 0],
        wing: [0, -10, 96, 10, 104, -16, 20, 0],
        aura: { grow: [-0.5, -0.3, 0, 0.1, 0.2, 0.5, 0.8, 0], fade: [1, 0.3, 0, 0, 0, 0, 1, 1] },
      }),
      events: { OnSkill1: 0.7 },
      shows: { aura: [[0.02, 0.84]] },
    },
    /** It flutters up, and comes down on its back. */
    Dead: beats([0, 0.12, 0.3, 0.5, 0.62, 0.95], ['out', 'soft', 'in', 'out', 'soft'], {
      all: { turn: [0, -24, -90, -168, -178, -172], y: [0, -34, -100, -134, -136, -134], x: [0, 10, 55, 12, 10, 10] },
      legs: [0, 20, 34, -10, 16, 4],
      wing: [0, 80, 110, -40, 60, 40],
    }),
  },
};
