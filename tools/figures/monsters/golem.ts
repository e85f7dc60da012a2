/*
 * Describes a heavy walker of stone whose head and arms hang on the body and whose legs hang on
 * all. Walk and Run share one stride with different pace and swing, and the remaining motions are
 * written out beat by beat. monsters.ts takes this build for ids with remainder 1 by 8.
 */
import type { Build } from '#tools/figures/monsters/Build';
import { beats, cycle, step, wave } from '#tools/figures/rig/motions';
import type { Motion } from '#tools/figures/rig/Rig';

/**
 * The arm swings against the leg of its own side, and the far limbs mirror the near ones: with a
 * length of 16, leg and farArm get 16 while farLeg and arm get -16.
 */
const stride = (seconds: number, length: number): Motion =>
  cycle(seconds, {
    all: { turn: wave(3.5), y: wave(2, 0, 2) },
    leg: { turn: wave(length), y: step(10, 0.25) },
    farLeg: { turn: wave(-length), y: step(10, 0.75) },
    body: { turn: wave(-2) },
    head: { turn: wave(3, 0.1) },
    arm: { turn: wave(-length) },
    farArm: { turn: wave(length) },
  });

/**
 * In Attack the arm is raised to -138 by 0.42 and comes down to -18 by 0.52, which is when
 * OnAttack fires; a change to one of these times needs the other. Skill1 raises both arms, with
 * opposite signs, and fires as y returns from -26 to 0. In Dead the head's numbers are relative to
 * the body, which itself sinks by 26, so its 79 comes on top of that. The legs are pushed 14
 * outwards to either side and shortened by 0.2.
 */
export const golem: Build = {
  bones: [
    { name: 'farLeg', parent: 'all', joint: [-24, -36] },
    { name: 'leg', parent: 'all', joint: [24, -36] },
    { name: 'body', parent: 'all', joint: [4, -40] },
    { name: 'head', parent: 'body', joint: [28, -120], lag: 0.06 },
    { name: 'farArm', parent: 'body', joint: [-50, -96], lag: 0.04 },
    { name: 'arm', parent: 'body', joint: [56, -100] },
  ],
  motions: {
    Idle: cycle(3, {
      body: { y: wave(1.4, 0, 1, 1.4), stretch: wave(0.014) },
      head: { turn: wave(2, -0.1), y: wave(1.2, -0.1) },
      arm: { turn: wave(-3, -0.1), y: wave(1.5) },
      farArm: { turn: wave(3, -0.1), y: wave(1.5) },
    }),
    Walk: stride(1.1, 16),
    Run: stride(0.7, 24),
    Attack: {
      ...beats([0, 0.34, 0.42, 0.52, 0.66, 0.95], ['soft', 'soft', 'in', 'out', 'soft'], {
        all: { x: [0, -10, -12, 24, 24, 0], turn: [0, -8, -9, 9, 7, 0], stretch: [0, 0.03, 0.03, -0.08, -0.02, 0] },
        body: [0, -6, -7, 8, 6, 0],
        head: [0, 6, 7, -8, -4, 0],
        arm: [0, -130, -138, -18, -8, 0],
        farArm: [0, 20, 22, -24, -18, 0],
      }),
      events: { OnAttack: 0.52 },
    },
    Skill1: {
      ...beats([0, 0.3, 0.5, 0.62, 0.82, 1.1], ['soft', 'soft', 'in', 'out', 'soft'], {
        all: { y: [0, 0, -26, 0, 0, 0], stretch: [0, 0.04, 0.06, -0.13, -0.03, 0] },
        head: [0, -8, -10, 10, 4, 0],
        arm: [0, -120, -140, -6, 0, 0],
        farArm: [0, 120, 140, 8, 0, 0],
        aura: { grow: [-0.5, -0.2, 0, 0.5, 0.8, 0], fade: [1, 0.4, 0.2, 0, 1, 1] },
      }),
      events: { OnSkill1: 0.62 },
      shows: { aura: [[0.02, 0.82]] },
    },
    /** It falls to pieces. */
    Dead: beats([0, 0.12, 0.26, 0.46, 0.6, 0.95], ['out', 'soft', 'in', 'out', 'soft'], {
      all: { x: [0, -8, -8, 0, 0, 0], turn: [0, -6, -4, 0, 0, 0] },
      body: { y: [0, 0, 4, 28, 24, 26], turn: [0, -4, -6, -13, -10, -11] },
      head: { x: [0, 2, 10, 34, 40, 44], y: [0, -8, -24, 80, 74, 79], turn: [0, -8, 20, 70, 96, 104] },
      arm: { x: [0, 0, 4, -4, -6, -6], y: [0, 0, 0, 30, 22, 25], turn: [0, -16, -20, 96, 88, 92] },
      farArm: { x: [0, 0, -4, -8, -10, -10], y: [0, 0, 6, 22, 18, 20], turn: [0, 12, 16, 50, 42, 45] },
      leg: { x: [0, 0, 0, 12, 14, 14], turn: [0, 0, 0, -16, -14, -14], stretch: [0, 0, 0, -0.24, -0.2, -0.2] },
      farLeg: { x: [0, 0, 0, -12, -14, -14], turn: [0, 0, 0, 16, 14, 14], stretch: [0, 0, 0, -0.24, -0.2, -0.2] },
    }),
  },
};
