import { beats, cycle, hops, step, wave } from '#tools/figures/rig/motions';
import type { Motion } from '#tools/figures/rig/Rig';

// What figures of all jobs do alike.

/** From being hit by little to lying on the ground. */
export const moods: Record<string, Motion> = {
  Idle: {
    ...cycle(2.6, {
      hips: { y: wave(0.9, 0, 1, 0.9) },
      chest: { stretch: wave(0.012), turn: wave(0.5, 0.1) },
      head: { turn: wave(1.4, -0.1), y: wave(0.6, -0.05) },
      backArm: { turn: wave(1.8, -0.1) },
      frontArm: { turn: wave(-1.8, -0.1) },
      pearls: { y: wave(4, 0.2) },
    }),
    wind: 14,
    shows: { shutEyes: [[1.9, 2.02]] },
  },
  Idle1: {
    ...cycle(2, {
      all: { turn: wave(0.8) },
      hips: { y: wave(1.5, 0, 1, 2) },
      chest: { stretch: wave(0.02), turn: wave(1, 0.1, 1, -2) },
      head: { turn: wave(2, -0.1, 1, 3) },
      backArm: { turn: wave(3, -0.1, 1, 14) },
      frontArm: { turn: wave(-3, -0.1, 1, -16) },
      pearls: { y: wave(7, 0.2), turn: wave(6) },
    }),
    wind: 24,
  },
  Walk: {
    ...cycle(0.84, {
      all: { y: wave(1.4, 0, 2), turn: 2 },
      backLeg: { turn: wave(24), y: step(5, 0.25) },
      frontLeg: { turn: wave(-24), y: step(5, 0.75) },
      hips: { turn: wave(2) },
      head: { turn: wave(1.6, 0.2, 2, -1) },
      backArm: { turn: wave(-15) },
      frontArm: { turn: wave(9) },
      pearls: { y: wave(4, 0, 2) },
    }),
    wind: 10,
  },
  Run: {
    ...cycle(0.52, {
      all: { y: hops(11, 0.1, 2), turn: 8, stretch: wave(0.025, 0.2, 2) },
      backLeg: { turn: wave(44, 0, 1, -4), y: step(12, 0.25) },
      frontLeg: { turn: wave(-44, 0, 1, -4), y: step(12, 0.75) },
      hips: { turn: wave(3) },
      chest: { turn: wave(3, 0.5, 1, 4) },
      head: { turn: wave(2, 0.2, 2, -7) },
      backArm: { turn: wave(-38, 0, 1, 18) },
      frontArm: { turn: wave(20, 0, 1, -8) },
      weapon: { turn: wave(-8, 0, 1, 10) },
      pearls: { y: wave(6, 0, 2), x: -14 },
    }),
    wind: 42,
  },
  Hit: {
    ...beats([0, 0.07, 0.2, 0.42], ['out', 'soft', 'soft'], {
      all: { turn: [0, -13, -8, 0], x: [0, -9, -7, 0], stretch: [0, -0.07, 0, 0] },
      chest: [0, -6, 0, 0],
      head: [0, -14, 9, 0],
      backArm: [0, 34, 16, 0],
      frontArm: [0, -38, -16, 0],
    }),
    shows: { shutEyes: [[0.02, 0.3]] },
  },
  Dizzy: {
    ...cycle(1.5, {
      all: { turn: wave(5), x: wave(-4) },
      hips: { y: 3 },
      chest: { turn: wave(4, -0.1) },
      head: { turn: wave(11, -0.2), y: wave(1.5, 0, 2, 2) },
      stars: { x: wave(10, 0.25), y: wave(3), turn: wave(5, 0.1) },
      backArm: { turn: wave(8, 0, 1, -10) },
      frontArm: { turn: wave(8, 0, 1, 26) },
      weapon: { turn: 6 },
    }),
    shows: { shutEyes: [[0, 1.5]], stars: [[0, 1.5]] },
  },
  Dead: {
    ...beats([0, 0.08, 0.3, 0.36, 0.5], ['out', 'in', 'out', 'soft'], {
      all: { turn: [0, -10, -84, -80, -84], stretch: [0, 0.04, 0, 0, 0], x: [0, 0, 6, 6, 6], y: [0, 0, -10, -12, -10] },
      head: [0, -12, -6, 2, 0],
      backArm: [0, 40, 30, 24, 24],
      frontArm: [0, -60, -50, -44, -44],
      weapon: [0, 0, 60, 64, 64],
      stand: { fade: [0, 0, 0, 0, 1] },
    }),
    shows: { shutEyes: [[0.05, 0.5]] },
  },
  Joy: {
    ...beats([0, 0.14, 0.36, 0.56, 0.76, 0.94, 1.2], ['soft', 'out', 'in', 'out', 'in', 'soft'], {
      all: { stretch: [0, -0.1, 0.07, -0.11, 0.06, -0.09, 0], y: [0, 0, -34, 0, -28, 0, 0] },
      backArm: [0, -14, 118, 70, 124, 60, 0],
      frontArm: [0, 12, -96, -56, -100, -40, 0],
      weapon: [0, -10, 84, 48, 88, 36, 0],
      head: [0, 0, -7, 4, 7, 0, 0],
      backLeg: [0, 0, 16, 0, -10, 0, 0],
      frontLeg: [0, 0, -12, 0, 14, 0, 0],
    }),
    shows: { shutEyes: [[0.2, 1]] },
  },
  Fierce: {
    ...beats([0, 0.18, 0.36, 0.66, 0.9], ['soft', 'out', 'soft', 'soft'], {
      all: { stretch: [0, -0.08, 0.04, 0.02, 0] },
      chest: [0, 8, -6, -5, 0],
      head: [0, 8, -8, -6, 0],
      frontArm: [0, 20, -104, -100, 0],
      aura: { fade: [0, 1, 0, 0, 1], grow: [0, 0, 0.1, 0.2, 0.3] },
      backArm: [0, 0, 44, 40, 0],
      weapon: [0, 0, 58, 58, 0],
    }),
    wind: 20,
    shows: { aura: [[0.18, 0.9]] },
  },
  Cute: {
    ...beats([0, 0.2, 0.42, 0.6, 0.78, 0.96, 1.3], ['soft', 'out', 'soft', 'soft', 'soft', 'soft'], {
      all: { stretch: [0, -0.05, 0.03, -0.03, 0, 0, 0], y: [0, 0, -10, 0, 0, 0, 0], turn: [0, 0, -3, -3, -3, -2, 0] },
      head: [0, 6, -13, -12, -14, -12, 0],
      backArm: [0, 0, 112, 92, 120, 94, 0],
      frontArm: [0, 0, -10, -10, -10, -8, 0],
    }),
    shows: { shutEyes: [[0.4, 1]] },
  },
};
