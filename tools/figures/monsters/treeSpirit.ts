/*
 * Describes a figure as a small skeleton with a table of named motions. Both arms and a springy
 * crown hang on the trunk, and the trunk on `all`, so a turn of the trunk carries them along.
 * Standing and walking are cycles of waves; the blow, the skill and the fall run through a list of
 * beats.
 */
import type { Build } from '#tools/figures/monsters/Build';
import { beats, cycle, wave } from '#tools/figures/rig/motions';
import type { Motion } from '#tools/figures/rig/Rig';

/**
 * `sway` sets how far it rocks: a sway of 6 gives `all` a wave of 6, the trunk one of -2 and both
 * arms 12. The bobbing, shifting and stretching keep their size whatever the sway.
 */
const waddle = (seconds: number, sway: number): Motion =>
  cycle(seconds, {
    all: { turn: wave(sway), y: wave(3, 0.1, 2, -2), x: wave(2, 0.25) },
    trunk: { turn: wave(-sway / 3, 0.1), stretch: wave(0.02, 0.2, 2) },
    leftArm: { turn: wave(sway * 2, 0.1) },
    rightArm: { turn: wave(sway * 2, -0.1) },
  });

/**
 * Events sit on a beat and must move with it: OnAttack at 0.48 is the moment `all` reaches x 30.
 * The aura's window closes at 0.84, just as its fade reaches 1, so its `grow` returns to 0 unseen.
 * Attack and Skill1 end at rest, while Dead keeps its last values.
 */
export const treeSpirit: Build = {
  bones: [
    { name: 'trunk', parent: 'all', joint: [0, 0] },
    { name: 'leftArm', parent: 'trunk', joint: [-28, -92], lag: 0.05 },
    { name: 'rightArm', parent: 'trunk', joint: [40, -88] },
  ],
  chains: [{ name: 'crown', parent: 'trunk', from: [4, -122], to: [4, -190], links: 2, spring: 12 }],
  motions: {
    Idle: {
      ...cycle(3, {
        trunk: { turn: wave(1.2), stretch: wave(0.01) },
        crown1: { turn: wave(2, -0.1) },
        leftArm: { turn: wave(4, -0.15) },
        rightArm: { turn: wave(-4, -0.1) },
      }),
      wind: 6,
    },
    Walk: waddle(0.9, 6),
    Run: waddle(0.58, 8),
    Attack: {
      ...beats([0, 0.3, 0.38, 0.48, 0.62, 0.92], ['soft', 'soft', 'in', 'out', 'soft'], {
        all: { x: [0, -10, -12, 30, 30, 0] },
        trunk: { turn: [0, -13, -14, 17, 12, 0], stretch: [0, 0.03, 0.03, -0.04, 0, 0] },
        rightArm: [0, -96, -104, 14, 8, 0],
        leftArm: [0, -20, -22, 30, 20, 0],
      }),
      events: { OnAttack: 0.48 },
    },
    Skill1: {
      ...beats([0, 0.3, 0.54, 0.64, 0.84, 1.12], ['soft', 'soft', 'in', 'out', 'soft'], {
        trunk: { stretch: [0, -0.08, 0.12, -0.1, 0.02, 0] },
        rightArm: [0, 20, -100, -30, -10, 0],
        leftArm: [0, -20, 40, 0, 0, 0],
        crown1: { grow: [0, -0.04, 0.08, 0.12, 0.04, 0] },
        aura: { grow: [-0.5, -0.1, 0.1, 0.5, 0.8, 0], fade: [1, 0.2, 0, 0, 1, 1] },
      }),
      events: { OnSkill1: 0.64 },
      shows: { aura: [[0.02, 0.84]] },
    },
    /** It is felled. */
    Dead: beats([0, 0.12, 0.28, 0.58, 0.7, 0.82, 1.05], ['out', 'soft', 'in', 'out', 'in', 'soft'], {
      all: {
        turn: [0, 8, 5, -88, -80, -87, -86],
        x: [0, 4, 2, 78, 78, 78, 78],
        y: [0, 0, 0, -38, -42, -40, -40],
      },
      // As long as what lies on it.
      shadow: {
        x: [0, 0, 0, -28, -28, -28, -28],
        y: [0, 0, 0, 10, 10, 10, 10],
        grow: [0, 0, 0, 0.55, 0.55, 0.55, 0.55],
      },
      leftArm: [0, 20, 30, 20, 48, 40, 44],
      rightArm: [0, -30, -60, 40, -20, 14, 6],
      crown1: { turn: [0, 0, 0, 0, 0, 0, 0], stretch: [0, 0, 0.04, -0.1, 0.04, -0.04, 0] },
    }),
  },
};
