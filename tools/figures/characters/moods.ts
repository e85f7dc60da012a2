/*
 * Builds the table of motions that figures share, from standing and walking to being hit, cheering
 * and dying. `moods` first works out from the stance how freely the arms may move, and then uses
 * that for the swing of the arms throughout. Steady movements are made of waves that repeat, the
 * others of key values at given beats. Dead alone takes a further step: `letGo` wraps its pose
 * function, so that the weapon slips from the hand during the fall. Wince and Weary are meant to
 * be laid over another motion, so their values are additions to it.
 */
import { act } from '#tools/figures/characters/acting';
import type { Stance } from '#tools/figures/characters/stance';
import { beats, cycle, hops, rounds, step, wave } from '#tools/figures/rig/motions';
import type { Motion } from '#tools/figures/rig/Rig';
import type { Point } from '#tools/pictures/figures/parts';

/** What all figures do alike, from being hit by little to dying. */
export const moods = (stance: Stance): Record<string, Motion> => {
  // Who plays or carries something with both hands keeps them there.
  const free = stance.weapon.isBusy ? 0.15 : 1;
  // Stricter than `free`: a weapon that isn't busy may still need the other hand for a second
  // grip, a string or something else. Only a hand that is really free is put on the wound. There
  // `act` works out the arm's angles for that point, and as both beats are the same, the pose at 0
  // is enough. Otherwise fixed turns are used: -14 and -10, or -2.1 and -1.5 when `free` is 0.15.
  // Both ways must give `backArm` and `backHand`, because Weary reads their turns.
  const hasFreeHand = free === 1 && !stance.weapon.secondGrip && !stance.weapon.string && !stance.weapon.other;
  // The hand that he has free lies on the wound.
  const wound = hasFreeHand
    ? act(stance, { beats: [0, 1], ways: ['soft'], back: Array(2).fill([31, 46]) }).pose(0)
    : { backArm: { turn: -14 * free }, backHand: { turn: -10 * free } };
  // In motions made of beats, each list holds one value per beat and `ways` one fewer. What goes
  // through `rounds` ends on the values it began with, so that it repeats without a jump. Legs
  // swing against each other, and their steps are half a round apart (0.25 and 0.75). `free`
  // shrinks the arm swings: the back arm's 17 in Walk becomes 2.55 for busy hands. Ready and Dead
  // leave out keys for such figures by spreading `false`, which adds nothing. In Dead, the face
  // changes at 0.62, the moment the weapon comes to rest; move both together.
  return {
    Idle: {
      // His weight goes from one foot to the other.
      ...cycle(2.6, {
        backLeg: { x: wave(3), turn: wave(2.1) },
        frontLeg: { x: wave(3), turn: wave(2.1) },
        hips: { x: wave(3), y: wave(0.9, 0.25, 2, 1.2) },
        chest: { stretch: wave(0.016, 0, 2), turn: wave(-1.8, -0.05) },
        head: { turn: wave(2.6, -0.12), y: wave(0.8, -0.05, 2) },
        backArm: { turn: wave(3.6 * free, -0.12) },
        backHand: { turn: wave(4 * free, -0.24) },
        frontArm: { turn: wave(-1.8, -0.1) },
        weapon: { turn: wave(2, -0.16) },
        floating: { y: wave(4, 0.2) },
      }),
      wind: 18,
      shows: { shutEyes: [[1.9, 2.02]] },
    },
    /** Between two blows: his weapon before him, on bent knees. */
    Ready: {
      ...rounds(
        act(stance, {
          beats: [0, 0.5, 1],
          ways: ['soft', 'soft'],
          ...(free === 1 && {
            front: [
              [49, 10],
              [50, 5],
              [49, 10],
            ],
            back: [
              [-40, 26],
              [-42, 21],
              [-40, 26],
            ],
            lean: [12, 15, 12],
          }),
          bones: {
            all: { stretch: [-0.025, -0.045, -0.025] },
            chest: [5, 7, 5],
            head: [-4, -6, -4],
            backLeg: [13, 13, 13],
            frontLeg: [-10, -10, -10],
          },
        }),
      ),
      wind: 18,
    },
    Walk: {
      ...cycle(0.84, {
        all: { y: wave(1.4, 0, 2), turn: 2 },
        backLeg: { turn: wave(24), y: step(5, 0.25) },
        frontLeg: { turn: wave(-24), y: step(5, 0.75) },
        hips: { turn: wave(2) },
        head: { turn: wave(1.6, 0.2, 2, -1) },
        backArm: { turn: wave(-17 * free) },
        backHand: { turn: wave(-8 * free, -0.1, 1, -8 * free) },
        frontArm: { turn: wave(8 * free) },
        weapon: { turn: wave(-7 * free, -0.05) },
        floating: { y: wave(4, 0, 2) },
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
        backArm: { turn: wave(-36 * free, 0, 1, 14 * free) },
        backHand: { turn: wave(-10 * free, -0.1, 1, -44 * free) },
        frontArm: { turn: wave(20 * free, 0, 1, -6) },
        weapon: { turn: wave(-14 * free, 0, 1, 10 * free) },
        floating: { y: wave(6, 0, 2), x: -14 },
      }),
      wind: 42,
    },
    Hit: {
      ...act(stance, {
        beats: [0, 0.07, 0.2, 0.42],
        ways: ['out', 'soft', 'soft'],
        front: [null, [46, 30], [44, 34], null],
        back: [null, [-36, 12], [-34, 40], null],
        lean: [0, -16, -8, 0],
        bones: {
          all: { turn: [0, -13, -8, 0], x: [0, -9, -7, 0], stretch: [0, -0.07, 0, 0] },
          chest: [0, -6, 0, 0],
          head: [0, -14, 9, 0],
        },
      }),
      shows: { pained: [[0, 0.4]] },
    },
    /** Upright before him, his weapon takes what comes; it pushes him back a little. */
    Guard: {
      ...act(stance, {
        beats: [0, 0.14, 0.24, 0.36, 0.6],
        ways: ['out', 'out', 'soft', 'soft'],
        front: [null, [46, -8], [34, -14], [38, -10], null],
        back: [null, [24, 4], [14, -4], [18, 0], null],
        tilt: [null, 8, -10, -4, null],
        bones: {
          all: { x: [0, 4, -12, -9, 0], turn: [0, 3, -6, -4, 0], stretch: [0, -0.05, -0.07, -0.04, 0] },
          chest: [0, 6, -4, -2, 0],
          head: [0, 4, 8, 5, 0],
          backLeg: [0, 10, 20, 16, 0],
          frontLeg: [0, -10, -16, -13, 0],
        },
      }),
      wind: 30,
      shows: { defiant: [[0.04, 0.5]] },
    },
    /** Out of the way of something huge. */
    Leap: {
      ...act(stance, {
        beats: [0, 0.08, 0.18, 0.32, 0.5],
        ways: ['out', 'out', 'soft', 'soft'],
        front: [null, [30, 46], [40, 34], [56, 24], null],
        back: [null, [-30, 46], [-58, -18], [-60, 4], null],
        bones: {
          all: { turn: [0, 8, 17, -6, 0], stretch: [0, -0.16, 0.05, -0.14, 0] },
          chest: [0, 10, 8, 9, 0],
          head: [0, -6, -14, -6, 0],
          backLeg: [0, 0, 40, 22, 0],
          frontLeg: [0, 0, -36, -24, 0],
        },
      }),
      wind: 50,
      events: { OnLeap: 0.3 },
      shows: { defiant: [[0.02, 0.44]] },
    },
    /** Added to what he does when a blow meets him: head and chest are thrown back, and his face shows it for longer. */
    Wince: {
      ...beats([0, 0.04, 0.16, 0.32, 0.5], ['out', 'soft', 'soft', 'soft'], {
        hips: { x: [0, -5, -3, 0, 0], y: [0, 3, 2, 0, 0] },
        chest: [0, -9, -6, 2, 0],
        head: [0, -17, -9, 6, 0],
        backArm: [0, 14 * free, 8 * free, 0, 0],
      }),
      shows: { pained: [[0, 0.5]] },
    },
    Dizzy: {
      ...cycle(1.5, {
        all: { turn: wave(6), x: wave(-5) },
        hips: { y: wave(2, 0, 2, 6), x: wave(-7, 0.05) },
        chest: { turn: wave(9, -0.08, 1, 4) },
        head: { turn: wave(15, -0.2, 1, 4), y: wave(1.5, 0, 2, 2) },
        stars: { x: wave(10, 0.25), y: wave(3), turn: wave(5, 0.1) },
        backLeg: { turn: wave(-6, 0, 1, 8) },
        frontLeg: { turn: wave(-6, 0, 1, -8) },
        backArm: { turn: wave(12 * free, 0, 1, -8) },
        backHand: { turn: wave(10 * free, -0.1) },
        frontArm: { turn: wave(8, 0, 1, 20) },
        weapon: { turn: wave(-5, 0, 1, -8) },
      }),
      shows: { dazed: [[0, 2]], stars: [[0, 2]] },
    },
    // Added to what he does when he barely stands: bent, and out of breath.
    Weary: {
      ...cycle(0.9, {
        all: { turn: wave(0.6, 0, 1, 3), stretch: wave(0.015, 0.1, 1, -0.03) },
        backLeg: { turn: 12 },
        frontLeg: { turn: -14 },
        hips: { y: wave(1.8, 0, 1, 8) },
        chest: { turn: wave(3, 0.1, 1, 15), stretch: wave(0.035, 0.2) },
        head: { turn: wave(3.6, 0, 1, 7), y: wave(1.4, 0.1, 1, 2) },
        backArm: { turn: wave(2 * free, 0, 1, wound.backArm.turn) },
        backHand: { turn: wave(-2 * free, 0, 1, wound.backHand.turn) },
        frontArm: { turn: wave(2.5, 0, 1, -4 * free) },
        weapon: { turn: wave(-3, 0, 1, 4 * free) },
        floating: { y: wave(4, 0.2, 1, 14) },
      }),
      shows: { strained: [[0, 2]] },
    },
    // The knees give way, he falls on his back, and lies there as he has come down: the knees drawn up, an arm beyond his
    // head, and the weapon where it has slipped out of his hand.
    Dead: {
      ...letGo(
        act(stance, {
          beats: [0, 0.1, 0.32, 0.58, 0.7, 0.95],
          ways: ['out', 'soft', 'in', 'out', 'soft'],
          front: [null, [50, -6], [34, 50], [46, -24], [26, -46], [20, -48]],
          back: [null, [-44, 0], [-30, 48], [-50, 0], [-46, 26], [-40, 34]],
          ...(!stance.weapon.isBusy && { tilt: [null, stance.weapon.tilt - 12, 60, 120, 196, 190] }),
          bones: {
            all: {
              turn: [0, -7, -4, -94, -80, -84],
              x: [0, -7, -4, 74, 62, 62],
              y: [0, 0, 0, -24, -14, -10],
              stretch: [0, 0, -0.12, 0.06, 0.1, 0.08],
              grow: [0, 0, 0, -0.04, -0.08, -0.08],
            },
            chest: [0, -8, 10, -8, -14, -10],
            head: [0, -14, 22, -16, -22, -30],
            backLeg: { turn: [0, 0, 16, -8, 44, 40], stretch: [0, 0, 0, 0, -0.1, -0.12] },
            frontLeg: { turn: [0, 0, -14, -34, -48, -40], stretch: [0, 0, 0, 0, -0.2, -0.24] },
            robe1: { turn: [0, 0, 0, 0, -8, -6], stretch: [0, 0, 0, 0, -0.2, -0.24] },
            floating: { y: [0, 0, 10, 30, 40, 60] },
            ground: {
              x: [0, 0, 0, -20, -32, -32],
              y: [0, 0, 0, 14, 30, 30],
              grow: [0, 0, 0, 0.3, 0.5, 0.5],
              stretch: [0, 0, 0, -0.2, -0.28, -0.28],
            },
          },
        }),
        stance,
        [0.32, 0.62],
        [104, 100],
      ),
      shows: { pained: [[0, 0.62]], beaten: [[0.62, 2]] },
    },
    Joy: {
      ...act(stance, {
        beats: [0, 0.14, 0.36, 0.56, 0.76, 0.94, 1.2],
        ways: ['soft', 'out', 'in', 'out', 'in', 'soft'],
        front: [null, [44, 30], [36, -55], [50, -34], [34, -57], [48, -10], null],
        back: [null, [-34, 40], [-38, -54], [-50, -32], [-36, -56], [-46, 0], null],
        lean: [0, 8, -14, 8, -10, 4, 0],
        bones: {
          all: { stretch: [0, -0.1, 0.07, -0.11, 0.06, -0.09, 0], y: [0, 0, -34, 0, -28, 0, 0] },
          head: [0, 0, -7, 4, 7, 0, 0],
          backLeg: [0, 0, 16, 0, -10, 0, 0],
          frontLeg: [0, 0, -12, 0, 14, 0, 0],
        },
      }),
      shows: { laughing: [[0, 1.2]] },
    },
    // After a victory: he stands tall, the weapon high.
    Proud: {
      ...rounds(
        act(stance, {
          beats: [0, 0.7, 1.4],
          ways: ['soft', 'soft'],
          front: [
            [40, -50],
            [37, -57],
            [40, -50],
          ],
          back: [
            [-44, -34],
            [-41, -44],
            [-44, -34],
          ],
          bones: {
            all: { y: [0, -5, 0], stretch: [-0.012, 0.014, -0.012] },
            chest: [-2, -4, -2],
            head: [-3, -6, -3],
          },
        }),
      ),
      wind: 8,
      shows: { laughing: [[0, 1.4]] },
    },
    Fierce: {
      ...act(stance, {
        beats: [0, 0.18, 0.36, 0.66, 0.9],
        ways: ['soft', 'out', 'soft', 'soft'],
        front: [null, [40, 40], [40, -52], [42, -50], null],
        back: [null, [-30, 40], [-58, 24], [-56, 26], null],
        lean: [0, 10, -4, -2, 0],
        bones: {
          all: { stretch: [0, -0.08, 0.04, 0.02, 0] },
          chest: [0, 8, -6, -5, 0],
          head: [0, 8, -8, -6, 0],
          aura: { fade: [0, 1, 0, 0, 1], grow: [0, 0, 0.1, 0.2, 0.3] },
        },
      }),
      wind: 20,
      shows: { aura: [[0.18, 0.9]] },
    },
    Cute: {
      ...act(stance, {
        beats: [0, 0.2, 0.42, 0.6, 0.78, 0.96, 1.3],
        ways: ['soft', 'out', 'soft', 'soft', 'soft', 'soft'],
        back: [null, [-30, 40], [-40, -50], [-52, -38], [-36, -54], [-50, -40], null],
        bones: {
          all: {
            stretch: [0, -0.05, 0.03, -0.03, 0, 0, 0],
            y: [0, 0, -10, 0, 0, 0, 0],
            turn: [0, 0, -3, -3, -3, -2, 0],
          },
          head: [0, 6, -13, -12, -14, -12, 0],
        },
      }),
      shows: { laughing: [[0, 1.3]] },
    },
  };
};

/**
 * The bones whose turns carry the weapon along. `letGo` adds them up to learn how far the weapon's
 * surroundings are turned, so a bone put between `all` and the weapon has to be listed here too,
 * or the weapon would slide off in a wrong direction. The weapon's own turn doesn't belong here,
 * as it spins the weapon but not the space in which it is moved. The order makes no difference to
 * the sum.
 */
const HOLDERS = ['all', 'hips', 'chest', 'frontArm', 'frontHand'];

/** The weapon leaves the hand between two moments, and lies that far from it in the end. */
function letGo(
  motion: Pick<Motion, 'seconds' | 'pose'>,
  { weapon }: Stance,
  [from, to]: [from: number, to: number],
  [right, down]: Point,
): Pick<Motion, 'seconds' | 'pose'> {
  // Hands that are busy keep what they hold, and a floating weapon was never in the hand, so here
  // the motion comes back as it is. Dead lets the `floating` bone sink by keys of its own, down to
  // 60.
  if (weapon.isBusy || weapon.floats) return motion;
  return {
    ...motion,
    // Works from the time alone and keeps nothing between calls, so moments can be asked for in
    // any order. The length of the motion stays the same.
    pose: (time) => {
      const pose = motion.pose(time);
      // How much of the way the weapon has gone: 0 until `from`, 1 after `to`, and even in
      // between. For Dead, with 0.32 and 0.62, time 0.47 gives 0.15 / 0.3 = 0.5, and 0.95 gives
      // 2.1, cut to 1. `from` must be less than `to`: if they were equal, that very moment would
      // be 0 / 0, and NaN would get into the pose.
      const share = Math.min(1, Math.max(0, (time - from) / (to - from)));
      // Turns in one plane simply add up, in degrees: -84, -10 and 4 make -90. A bone that the
      // pose doesn't mention, or that has no turn, counts as 0. This is done anew for each moment,
      // since the body goes on turning while the weapon falls.
      const turned = HOLDERS.reduce((total, bone) => total + (pose[bone]?.turn ?? 0), 0);
      const [cos, sin] = [Math.cos((turned * Math.PI) / 180), Math.sin((turned * Math.PI) / 180)];
      // `right` and `down` are meant as seen on the picture, but the weapon is moved within the
      // turned hand, so the way is turned back by the same angle. With the hand at -90, cos is 0
      // and sin is -1: [104, 100] becomes x -100 and y 104, which the hand's turn brings back to
      // 104 right and 100 down. Half way there it is -50 and 52. Without this the weapon would fly
      // off along with the falling body. Only turns are undone, not any stretch of the bones.
      const [x, y] = [share * (right * cos + down * sin), share * (down * cos - right * sin)];
      // `x` and `y` come last and replace any shift the pose had for the weapon, also before it is
      // let go, when both are 0. Its other values, such as the turn, are kept. If the pose has no
      // weapon entry, spreading undefined adds nothing. The copies leave the pose that came from
      // `motion` unchanged.
      return { ...pose, weapon: { ...pose.weapon, x, y } };
    },
  };
}
