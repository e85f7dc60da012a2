/*
 * Describes how a beetle's shell, head and two groups of legs are joined and how they move.
 * monsters.ts takes it for ids with remainder 5 by 8, adds the bones all and aura that the motions
 * use, and hangs each drawn part on the bone of the same name, so bone names must match part
 * names.
 */
import type { Build } from '#tools/figures/monsters/Build';
import { beats, cycle, wave } from '#tools/figures/rig/motions';
import type { Motion } from '#tools/figures/rig/Rig';

/**
 * Both groups of legs get the same reach with opposite signs, and their lifts sit at 0.25 and
 * 0.75, so one group goes forward while the other goes back.
 */
const scuttle = (seconds: number, reach: number): Motion =>
  cycle(seconds, {
    shell: { turn: wave(2), y: wave(1.4, 0, 2) },
    head: { turn: wave(3, 0.1, 2) },
    legs: { x: wave(reach), y: wave(2, 0.25) },
    farLegs: { x: wave(-reach), y: wave(2, 0.75) },
  });

/**
 * The times under events and shows repeat times of the beats and must move with them: OnSkill1 at
 * 0.6 is the landing, where y returns from -44 to 0. In Dead, half a turn about the point between
 * the feet would leave the body below the ground, so y ends at -114 to lift it back.
 */
export const beetle: Build = {
  bones: [
    { name: 'farLegs', parent: 'all', joint: [0, -28] },
    { name: 'shell', parent: 'all', joint: [-6, -28] },
    { name: 'head', parent: 'shell', joint: [46, -44], lag: 0.04 },
    { name: 'legs', parent: 'all', joint: [0, -26] },
  ],
  motions: {
    Idle: cycle(2.4, {
      shell: { stretch: wave(0.018), y: wave(0.8, 0, 1, 0.8) },
      head: { turn: wave(3, -0.1) },
      legs: { x: wave(0.8, 0.2) },
    }),
    Walk: scuttle(0.5, 7),
    Run: scuttle(0.3, 10),
    Attack: {
      ...beats([0, 0.26, 0.34, 0.43, 0.58, 0.88], ['soft', 'soft', 'in', 'out', 'soft'], {
        all: { x: [0, -20, -22, 50, 50, 0] },
        shell: [0, 8, 9, -12, -6, 0],
        head: [0, 26, 30, -34, -16, 0],
        legs: { x: [0, 10, 11, -8, -6, 0] },
        farLegs: { x: [0, 8, 9, -6, -4, 0] },
      }),
      events: { OnAttack: 0.43 },
    },
    Skill1: {
      ...beats([0, 0.28, 0.5, 0.6, 0.8, 1.08], ['soft', 'out', 'in', 'out', 'soft'], {
        all: { y: [0, 4, -44, 0, 0, 0], x: [0, -8, 4, 36, 36, 0], stretch: [0, -0.08, 0.05, -0.12, 0, 0] },
        shell: [0, 4, -14, 8, 2, 0],
        head: [0, 20, -20, 16, 4, 0],
        aura: { grow: [-0.5, -0.1, 0.1, 0.5, 0.8, 0], fade: [1, 0.2, 0, 0, 1, 1] },
      }),
      events: { OnSkill1: 0.6 },
      shows: { aura: [[0.02, 0.8]] },
    },
    /** It lands on its back. */
    Dead: beats([0, 0.12, 0.3, 0.5, 0.62, 0.78, 1.05], ['out', 'soft', 'in', 'out', 'soft', 'soft'], {
      all: {
        turn: [0, -18, -96, -176, -192, -172, -180],
        y: [0, -16, -100, -114, -114, -114, -114],
        x: [0, 14, 62, 14, 8, 14, 12],
      },
      head: [0, -14, -10, 16, 8, 12, 10],
      legs: { x: [0, 4, 6, -6, 6, -4, 0], turn: [0, 0, 0, 6, -8, 4, 0] },
      farLegs: { x: [0, -4, -6, 6, -6, 4, 0], turn: [0, 0, 0, -6, 8, -4, 0] },
    }),
  },
};
