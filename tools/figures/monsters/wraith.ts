/*
 * Describes a floating figure whose sleeves and head hang on `all`, with a robe and a lantern as
 * springy chains. The three ways of moving about share one drifting cycle that differs in pace,
 * lean and wind. The blow and the skill start and end at its hovering height, y -9, so that they
 * join on to it.
 */
import type { Build } from '#tools/figures/monsters/Build';
import { beats, cycle, wave } from '#tools/figures/rig/motions';
import type { Motion } from '#tools/figures/rig/Rig';

/**
 * `lean` is the centre around which `all` sways, and the head turns back by half of it to keep
 * looking ahead: Run leans 14 and turns the head by -7. The sleeves and head lag a little behind
 * the bobbing.
 */
const drift = (seconds: number, lean: number, wind: number): Motion => ({
  ...cycle(seconds, {
    all: { y: wave(5, 0, 1, -9), turn: wave(1.5, 0.2, 1, lean) },
    sleeves: { turn: wave(5, -0.1), y: wave(1.5, -0.1) },
    head: { turn: wave(2.5, -0.15, 1, -lean / 2), y: wave(1.5, -0.15) },
    lantern1: { turn: wave(4) },
  }),
  wind,
});

/**
 * The lantern hangs on the sleeves, so a swing of theirs moves it before its own track adds to
 * that. `lantern1` and `robe1` are the first links of their chains. Dead leaves the hovering
 * height for good: `all` goes from y -9 to 0 and stays there.
 */
export const wraith: Build = {
  bones: [
    { name: 'sleeves', parent: 'all', joint: [2, -118] },
    { name: 'head', parent: 'all', joint: [4, -114], lag: 0.06 },
  ],
  chains: [
    { name: 'robe', parent: 'all', from: [2, -126], to: [0, -4], links: 3, spring: 6 },
    { name: 'lantern', parent: 'sleeves', from: [66, -90], to: [66, -16], links: 2, spring: 7 },
  ],
  motions: {
    Idle: drift(2.4, 0, 5),
    Walk: drift(1.4, 7, 16),
    Run: drift(0.9, 14, 30),
    Attack: {
      ...beats([0, 0.26, 0.34, 0.44, 0.6, 0.9], ['soft', 'soft', 'in', 'out', 'soft'], {
        all: { x: [0, -20, -22, 44, 44, 0], y: [-9, -20, -22, -10, -10, -9], turn: [0, -12, -13, 16, 12, 0] },
        sleeves: [0, -26, -28, 18, 12, 0],
        head: [0, 8, 9, -10, -6, 0],
        lantern1: [0, 30, 34, -50, -20, 0],
      }),
      events: { OnAttack: 0.44 },
    },
    Skill1: {
      ...beats([0, 0.34, 0.56, 0.66, 0.84, 1.1], ['soft', 'soft', 'out', 'out', 'soft'], {
        all: { y: [-9, -40, -46, -30, -24, -9], stretch: [0, 0.05, 0.07, -0.04, 0, 0] },
        sleeves: { turn: [0, -20, -24, 6, 0, 0], grow: [0, 0.1, 0.15, 0.2, 0.1, 0] },
        head: [0, -8, -10, 8, 4, 0],
        lantern1: { turn: [0, 14, 20, -60, -20, 0], grow: [0, 0.1, 0.15, 0.5, 0.2, 0] },
        aura: { grow: [-0.5, -0.1, 0.1, 0.5, 0.8, 0], fade: [1, 0.2, 0, 0, 1, 1] },
      }),
      events: { OnSkill1: 0.66 },
      shows: { aura: [[0.02, 0.84]] },
    },
    /** What has borne it goes out: it sinks into its robe, and the hat over its face. */
    Dead: beats([0, 0.12, 0.3, 0.52, 0.64, 1], ['out', 'soft', 'in', 'out', 'soft'], {
      all: { x: [0, -5, -6, -2, -2, -2], y: [-9, -20, -22, 0, 0, 0], turn: [0, -9, -5, 3, 0, 0] },
      robe1: {
        y: [0, 0, 0, 66, 56, 60],
        stretch: [0, 0.04, 0.06, -0.46, -0.38, -0.41],
        grow: [0, 0, 0, -0.12, -0.12, -0.13],
      },
      sleeves: { y: [0, 0, -2, 68, 56, 61], turn: [0, -14, -20, 9, 3, 5], stretch: [0, 0, 0, -0.16, -0.08, -0.1] },
      head: { x: [0, -4, -2, 12, 12, 13], y: [0, -3, -6, 74, 74, 79], turn: [0, -11, -6, 12, 26, 31] },
      lantern1: [0, 30, 40, 10, 76, 66],
    }),
  },
};
