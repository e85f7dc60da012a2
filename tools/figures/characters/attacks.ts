/*
 * Gives each job its Attack and Skill1 as tables of key poses. `beats` gets the times in seconds,
 * the way from each time to the next (so one way fewer than times) and, for each bone, rows with
 * one value per time; adding a time means adding a column to each row. Rows start and end at rest,
 * which is 0, or 1 for the aura's fade. Events and shows are plain seconds that don't follow the
 * beats, so whoever shifts a beat has to shift them too.
 */
import { beats } from '#tools/figures/rig/motions';
import type { Motion } from '#tools/figures/rig/Rig';
import type { Job } from '#tools/pictures/figures/look';

// Each winds up, strikes and recovers. The hit lands with the event.

const warrior: Record<string, Motion> = {
  Attack: {
    ...beats([0, 0.2, 0.27, 0.36, 0.48, 0.74], ['soft', 'soft', 'in', 'out', 'soft'], {
      all: { x: [0, -10, -11, 24, 26, 0], turn: [0, -5, -6, 9, 10, 0], stretch: [0, -0.04, -0.04, 0.03, -0.03, 0] },
      chest: [0, -10, -12, 12, 14, 0],
      head: [0, 6, 7, -10, -10, 0],
      frontArm: [0, -92, -97, 22, 30, 0],
      weapon: [0, 14, 6, 64, 70, 0],
      backArm: [0, -20, -22, 50, 56, 0],
      frontLeg: [0, -10, -12, -20, -20, 0],
      backLeg: [0, 0, 0, 26, 26, 0],
      flare: { turn: [0, 0, 0, 20, 34, 0], fade: [0, 0, 0, 0, 1, 0] },
    }),
    events: { OnAttack: 0.36 },
    shows: { flare: [[0.31, 0.48]] },
  },
  Skill1: {
    ...beats([0, 0.16, 0.42, 0.5, 0.6, 0.76, 1.04], ['soft', 'out', 'soft', 'in', 'out', 'soft'], {
      aura: { fade: [1, 0, 0, 0, 0.4, 1, 1], grow: [0, -0.2, 0.1, 0.15, 0.2, 0.3, 0] },
      all: {
        stretch: [0, -0.1, 0.06, 0.06, -0.09, -0.05, 0],
        y: [0, 0, -46, -48, 0, 0, 0],
        turn: [0, 0, -6, -8, 12, 12, 0],
        x: [0, 0, 0, 0, 26, 26, 0],
      },
      chest: [0, 8, -12, -14, 16, 16, 0],
      frontArm: [0, 14, -96, -100, 34, 38, 0],
      head: [0, 0, 8, 8, -12, -10, 0],
      weapon: [0, 0, 20, 10, 60, 62, 0],
      backArm: [0, 0, 60, 62, 70, 64, 0],
      backLeg: [0, 0, 30, 32, 30, 30, 0],
      frontLeg: [0, 0, -18, -20, -24, -24, 0],
      flare: { turn: [0, 0, 0, 0, 26, 40, 0], grow: [0, 0, 0, 0, 0.15, 0.2, 0], fade: [0, 0, 0, 0, 0, 1, 0] },
    }),
    events: { OnSkill1: 0.6 },
    shows: { flare: [[0.55, 0.76]], aura: [[0.02, 0.76]] },
  },
};

/**
 * The hits fall between two beats, while the flare is flying out: in Attack at 0.45, with x going
 * from 2 at 0.42 to 130 at 0.47. Skill1 has to hide its flare at 0.66, since its x turns back from
 * 120 at 0.64 to 0 at 0.78. The weapon's turn makes up for that of the arm: at 0.42, -43 and 36
 * leave -7 degrees. In Skill1 the hit comes in the air, and y is 0 again only at 0.78.
 */
const archer: Record<string, Motion> = {
  Attack: {
    ...beats([0, 0.16, 0.34, 0.42, 0.47, 0.58, 0.8], ['soft', 'soft', 'soft', 'out', 'soft', 'soft'], {
      chest: [0, -3, -7, -8, 3, 2, 0],
      frontArm: [0, -30, -42, -43, -38, -34, 0],
      weapon: [0, 20, 34, 36, 26, 24, 0],
      backArm: [0, -100, -74, -70, -30, 10, 0],
      flare: { x: [0, 30, 6, 2, 130, 130, 0], y: [0, -10, -12, -12, -12, 0, 0], fade: [0, 0, 0, 0, 0, 1, 0] },
      all: { x: [0, 0, -5, -6, 3, 2, 0], turn: [0, 0, -3, -4, 0, 0, 0] },
      head: [0, 0, 6, 7, 2, 0, 0],
    }),
    events: { OnAttack: 0.45 },
    shows: { flare: [[0.1, 0.5]] },
  },
  Skill1: {
    ...beats([0, 0.2, 0.46, 0.58, 0.64, 0.78, 1.04], ['soft', 'out', 'soft', 'out', 'in', 'soft'], {
      aura: { fade: [1, 0, 0, 0, 0.3, 1, 1], grow: [0, -0.2, 0.1, 0.15, 0.2, 0.3, 0] },
      all: {
        stretch: [0, -0.07, 0.05, 0.05, 0, -0.06, 0],
        y: [0, 0, -18, -20, -12, 0, 0],
        turn: [0, 0, -8, -9, 0, 0, 0],
      },
      chest: [0, -4, -14, -15, 2, 0, 0],
      frontArm: [0, -50, -62, -63, -52, -34, 0],
      weapon: [0, 20, 34, 36, 26, 16, 0],
      backArm: [0, -110, -80, -76, -20, 14, 0],
      flare: { x: [0, 26, 2, -2, 120, 0, 0], y: [0, -30, -30, -30, -90, 0, 0], turn: [0, -24, -28, -28, -28, 0, 0] },
      head: [0, 0, -2, -2, 0, 0, 0],
      backLeg: [0, 0, 14, 16, 0, 0, 0],
    }),
    events: { OnSkill1: 0.62 },
    shows: { flare: [[0.14, 0.66]], aura: [[0.02, 0.78]] },
  },
};

/**
 * Arm and weapon wind up against each other, with 46 and -70 degrees at 0.24 in Attack, and both
 * have swung to the other side by the hit at 0.38. Skill1 lifts the arms by opposite turns, to
 * -100 and 100, and hits at 0.7 on the way down, with y still at -10. The flare's fade reaches 1
 * just when its window closes, so that it doesn't vanish at one blow.
 */
const enchanter: Record<string, Motion> = {
  Attack: {
    ...beats([0, 0.24, 0.38, 0.52, 0.8], ['soft', 'in', 'out', 'soft'], {
      all: { x: [0, -6, 12, 13, 0], turn: [0, -3, 4, 4, 0] },
      chest: [0, -8, 8, 9, 0],
      head: [0, 5, -6, -5, 0],
      frontArm: [0, 46, -56, -62, 0],
      weapon: [0, -70, 52, 60, 0],
      backArm: [0, -22, 42, 46, 0],
      pearls: { x: [0, -18, 22, 26, 0], y: [0, 0, -10, -8, 0] },
      flare: { x: [0, 0, 10, 56, 0], turn: [0, 0, 6, 10, 0], fade: [0, 0, 0, 1, 0] },
    }),
    events: { OnAttack: 0.38 },
    shows: { flare: [[0.32, 0.52]] },
  },
  Skill1: {
    ...beats([0, 0.22, 0.5, 0.6, 0.7, 0.84, 1.1], ['soft', 'out', 'soft', 'in', 'out', 'soft'], {
      aura: { fade: [1, 0, 0, 0, 0.4, 1, 1], grow: [0, -0.2, 0.1, 0.15, 0.2, 0.3, 0] },
      all: {
        stretch: [0, -0.06, 0.04, 0.04, 0, -0.04, 0],
        y: [0, 0, -24, -26, -10, 0, 0],
        x: [0, 0, 0, 0, 10, 10, 0],
        turn: [0, 0, 0, 0, 5, 4, 0],
      },
      head: [0, 7, -8, -8, -4, 0, 0],
      frontArm: [0, 40, -96, -100, -30, -26, 0],
      weapon: [0, -50, 40, 42, 64, 60, 0],
      backArm: [0, -24, 96, 100, 40, 36, 0],
      chest: [0, 0, -5, -5, 8, 7, 0],
      pearls: { y: [0, 0, -46, -50, -6, 0, 0], grow: [0, 0, 0.1, 0.1, 0, 0, 0], x: [0, 0, 0, 0, 34, 36, 0] },
      flare: { x: [0, 0, 0, 0, 14, 70, 0], grow: [0, 0, 0, 0, 0.2, 0.3, 0], fade: [0, 0, 0, 0, 0, 1, 0] },
    }),
    events: { OnSkill1: 0.7 },
    shows: { flare: [[0.65, 0.84]], aura: [[0.02, 0.84]] },
  },
};

/**
 * The flare swells on its way: in Attack, grow goes from -0.7 at 0.24 to 0 at the hit, while x
 * goes from 46 to 108. Its window opens only at 0.18, because grow starts at 0: shown from the
 * start, the flare would be seen shrinking first. Skill1 holds it high up, with y at -152, and
 * hits at 0.66 while the wizard himself is still 16 above the ground.
 */
const wizard: Record<string, Motion> = {
  Attack: {
    ...beats([0, 0.24, 0.36, 0.5, 0.78], ['soft', 'in', 'out', 'soft'], {
      all: { x: [0, -5, 8, 8, 0], turn: [0, -3, 4, 4, 0], stretch: [0, 0, -0.03, 0, 0] },
      chest: [0, -6, 7, 7, 0],
      head: [0, 4, -6, -5, 0],
      frontArm: [0, -44, -16, -18, 0],
      weapon: [0, 12, 42, 44, 0],
      backArm: [0, 20, 48, 50, 0],
      flare: { x: [0, 46, 108, 112, 0], y: [0, -74, -46, -44, 0], grow: [0, -0.7, 0, 0.3, 0], fade: [0, 0, 0, 1, 0] },
    }),
    events: { OnAttack: 0.36 },
    shows: { flare: [[0.18, 0.5]] },
  },
  Skill1: {
    ...beats([0, 0.2, 0.48, 0.66, 0.84, 1.1], ['soft', 'out', 'soft', 'in', 'soft'], {
      aura: { fade: [1, 0, 0, 0, 1, 1], grow: [0, -0.2, 0.1, 0.2, 0.3, 0] },
      all: { stretch: [0, -0.05, 0.04, 0.04, -0.05, 0], y: [0, 0, -14, -16, 0, 0] },
      head: [0, 8, -12, -12, 0, 0],
      frontArm: [0, 12, -92, -95, -40, 0],
      weapon: [0, -6, 74, 76, 36, 0],
      flare: {
        x: [0, 48, 10, 10, 10, 0],
        y: [0, -60, -150, -152, -152, 0],
        grow: [0, -0.8, -0.2, 0.4, 0.8, 0],
        fade: [0, 0, 0, 0, 1, 0],
      },
      chest: [0, 0, -6, -6, 4, 0],
      backArm: [0, 0, 104, 108, 50, 0],
    }),
    events: { OnSkill1: 0.66 },
    shows: { flare: [[0.22, 0.84]], aura: [[0.02, 0.84]] },
  },
};

/**
 * The type asks for an entry for each `Job`, so a new job doesn't compile until it has motions
 * here.
 */
export const attacks: Record<Job, Record<string, Motion>> = { warrior, archer, enchanter, wizard };
