/*
 * Describes a serpent as coils on the ground, a neck with a head on it and a tail chain of two
 * links, tail1 and tail2. Walk and Run share one slithering motion whose parts are all scaled from
 * a single sway. monsters.ts takes this build for ids with remainder 3 by 8.
 */
import type { Build } from '#tools/figures/monsters/Build';
import { beats, cycle, wave } from '#tools/figures/rig/motions';
import type { Motion } from '#tools/figures/rig/Rig';

/**
 * The head turns against the neck that carries it, -sway and -5 against sway and 5, which keeps it
 * roughly level. A sway of 8 turns the coils by 2 and the tail by 12.
 */
const slither = (seconds: number, sway: number): Motion =>
  cycle(seconds, {
    coils: { x: wave(sway), stretch: wave(0.06, 0, 2), turn: wave(sway / 4) },
    neck: { turn: wave(sway, 0.2, 1, 5), x: wave(sway, -0.05) },
    head: { turn: wave(-sway, 0.1, 1, -5) },
    tail1: { turn: wave(sway * 1.5, 0.3) },
  });

/**
 * Skill1 has no track for all, so the serpent stays in its place, and OnSkill1 fires at 0.62 when
 * the head is at its largest. In Dead the neck turns to 94 and the head back by 84, which leaves
 * the head about 10 from upright. The neck hangs on all, so the shrinking coils don't lower it and
 * it needs its own y of 18.
 */
export const serpent: Build = {
  bones: [
    { name: 'coils', parent: 'all', joint: [0, 0] },
    { name: 'neck', parent: 'all', joint: [0, -52], lag: 0.03 },
    { name: 'head', parent: 'neck', joint: [10, -128], lag: 0.07 },
  ],
  chains: [{ name: 'tail', parent: 'coils', from: [-44, -24], to: [-82, -78], links: 2, spring: 10 }],
  motions: {
    Idle: cycle(2.4, {
      coils: { stretch: wave(0.025) },
      neck: { turn: wave(3.5), y: wave(-1.4) },
      head: { turn: wave(-4, -0.08) },
      tail1: { turn: wave(9, 0.2) },
      tail2: { turn: wave(12, 0.05) },
    }),
    Walk: slither(0.9, 8),
    Run: slither(0.55, 11),
    Attack: {
      ...beats([0, 0.26, 0.34, 0.42, 0.56, 0.85], ['soft', 'soft', 'in', 'out', 'soft'], {
        all: { x: [0, -8, -10, 26, 26, 0] },
        coils: { stretch: [0, -0.1, -0.12, 0.08, 0, 0] },
        neck: [0, -26, -30, 46, 40, 0],
        head: [0, 22, 26, -40, -26, 0],
      }),
      events: { OnAttack: 0.42 },
    },
    Skill1: {
      ...beats([0, 0.3, 0.52, 0.62, 0.84, 1.1], ['soft', 'soft', 'in', 'out', 'soft'], {
        coils: { stretch: [0, 0.08, 0.12, -0.12, 0, 0] },
        neck: { turn: [0, -16, -22, 30, 22, 0], stretch: [0, 0.1, 0.16, 0, 0, 0] },
        head: { turn: [0, -14, -18, -6, -10, 0], grow: [0, 0.05, 0.08, 0.16, 0.08, 0] },
        tail1: [0, 20, 26, -20, 0, 0],
        aura: { grow: [-0.5, -0.1, 0.1, 0.5, 0.8, 0], fade: [1, 0.2, 0, 0, 1, 1] },
      }),
      events: { OnSkill1: 0.62 },
      shows: { aura: [[0.02, 0.84]] },
    },
    /** It rears up once more and falls its whole length. */
    Dead: beats([0, 0.12, 0.3, 0.5, 0.62, 0.95], ['out', 'soft', 'in', 'out', 'soft'], {
      all: { x: [0, -12, -26, -30, -30, -30] },
      coils: { stretch: [0, 0.08, 0.06, -0.34, -0.24, -0.28] },
      neck: { turn: [0, -24, -30, 98, 90, 94], y: [0, 0, 0, 20, 16, 18], stretch: [0, 0.06, 0.08, 0, 0, 0] },
      head: { turn: [0, -20, 10, -78, -88, -84], y: [0, 0, 0, 0, 0, 0] },
      tail1: [0, -20, -26, 40, -60, -64],
    }),
  },
};
