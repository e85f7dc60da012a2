import type { Stance } from '#tools/figures/characters/stance';
import { beats } from '#tools/figures/rig/motions';
import type { Motion, Move, Pose } from '#tools/figures/rig/Rig';
import { type Arm, direction, HALF, reach } from '#tools/pictures/figures/body/arms';
import type { Point } from '#tools/pictures/figures/parts';

// Motions say where hands go, and how the weapon leans. How arms bend follows from that, so that one motion suits every
// build and way to hold a weapon.

/** From the shoulder, in units of the middle build; null as at rest. */
type Hand = Point | null;

/** Each row has a value for each beat. */
export interface Act {
  beats: number[];
  ways: Parameters<typeof beats>[1];
  front?: Hand[];
  back?: Hand[];
  /** Degrees by which the weapon leans forward, whatever the arm does; null as at rest. */
  tilt?: (number | null)[];
  otherTilt?: (number | null)[];
  /** Like `tilt`, but added to how it leans at rest. */
  lean?: number[];
  /** How firmly the other hand holds the weapon as well, from 0 to 1. */
  hold?: number[];
  /** How firmly the other hand draws the string. */
  pull?: number[];
  /** What all the other bones do. */
  bones?: Parameters<typeof beats>[2];
}

export function act(stance: Stance, sheet: Act): Pick<Motion, 'seconds' | 'pose'> {
  const { weapon } = stance;
  const otherTiltAtRest = weapon.other?.tilt ?? 0;
  const { beats: times, ways, front, back, tilt, lean, otherTilt, hold, pull, bones = {} } = sheet;
  const frontRows = armRows(stance, stance.frontArm, front ?? times.map(() => null), true);
  const backRows = armRows(stance, stance.backArm, back ?? times.map(() => null), false);
  const leans = tilt?.map((angle) => (angle ?? weapon.tilt) - weapon.tilt) ?? lean ?? times.map(() => 0);
  const otherLeans = otherTilt?.map((angle) => (angle ?? otherTiltAtRest) - otherTiltAtRest) ?? times.map(() => 0);
  const { seconds, pose } = beats(times, ways, {
    ...bones,
    frontArm: frontRows.upper,
    frontHand: frontRows.lower,
    weapon: weapon.floats ? leans : leans.map((turn, i) => turn - frontRows.upper[i] - frontRows.lower[i]),
    backArm: backRows.upper,
    backHand: backRows.lower,
    other: otherLeans.map((turn, i) => turn - backRows.upper[i] - backRows.lower[i]),
    grips: { x: hold ?? times.map(() => 0), y: pull ?? times.map(() => 0) },
  });
  return {
    seconds,
    pose: (time) => {
      const { grips, ...moves } = pose(time);
      const held = grips.x ? grasp(stance, moves, grips.x) : moves;
      return weapon.string ? draw(stance, held, grips.y ?? 0) : held;
    },
  };
}

/** By how much both halves of an arm turn at each beat. */
function armRows({ half }: Stance, rest: Arm, hands: Hand[], isFront: boolean): { upper: number[]; lower: number[] } {
  const scale = half / HALF;
  const turns = hands.map((hand) =>
    hand
      ? turnsOf(
          rest,
          reach(rest.shoulder, [rest.shoulder[0] + hand[0] * scale, rest.shoulder[1] + hand[1] * scale], half, isFront),
        )
      : [0, 0],
  );
  const upper = smooth(turns.map(([turn]) => turn));
  const lower = smooth(turns.map(([, turn]) => turn));
  return { upper, lower };
}

/** From the arm at rest to the bent one: the upper half, and the lower half against it. */
function turnsOf(rest: Arm, bent: Arm): [upper: number, lower: number] {
  const upper = direction(bent.shoulder, bent.elbow) - direction(rest.shoulder, rest.elbow);
  return [upper, direction(bent.elbow, bent.hand) - direction(rest.elbow, rest.hand) - upper];
}

/** Degrees that never go the long way round, and end as given: what comes next goes on from there. */
function smooth(turns: number[]): number[] {
  const steady: number[] = [];
  for (const turn of turns.toReversed()) {
    const next = steady[0] ?? turn;
    steady.unshift(turn + 360 * Math.round((next - turn) / 360));
  }
  return steady;
}

const turned = ([x, y]: Point, degrees: number): Point => {
  const [cos, sin] = [Math.cos((degrees * Math.PI) / 180), Math.sin((degrees * Math.PI) / 180)];
  return [x * cos - y * sin, x * sin + y * cos];
};
const sum = ([x, y]: Point, [dx, dy]: Point): Point => [x + dx, y + dy];
const between = ([x, y]: Point, [toX, toY]: Point, share: number): Point => [
  x + (toX - x) * share,
  y + (toY - y) * share,
];

const turnOf = (moves: Pose, ...bones: string[]): number =>
  bones.reduce((total, bone) => total + (moves[bone]?.turn ?? 0), 0);

/** Where a hand is, as the chest sees it. */
function handOf({ shoulder, elbow, hand }: Arm, moves: Pose, side: 'front' | 'back'): Point {
  const upper = turnOf(moves, `${side}Arm`);
  const bend = sum(shoulder, turned([elbow[0] - shoulder[0], elbow[1] - shoulder[1]], upper));
  return sum(bend, turned([hand[0] - elbow[0], hand[1] - elbow[1]], upper + turnOf(moves, `${side}Hand`)));
}

/** Brings the other hand to the weapon. */
function grasp(stance: Stance, moves: Pose, share: number): Pose {
  const { frontArm, backArm, weapon, size, half } = stance;
  const leaning = weapon.tilt + turnOf(moves, 'frontArm', 'frontHand', 'weapon');
  const grip = sum(handOf(frontArm, moves, 'front'), turned([0, (weapon.secondGrip ?? 0) * size], leaning));
  const [upper, lower] = turnsOf(
    backArm,
    reach(backArm.shoulder, between(handOf(backArm, moves, 'back'), grip, share), half, false),
  );
  // The same direction, counted on from where the free arm is.
  const near = (turn: number, bone: string): Move => ({
    turn: turn + 360 * Math.round((turnOf(moves, bone) - turn) / 360),
  });
  return { ...moves, backArm: near(upper, 'backArm'), backHand: near(lower, 'backHand') };
}

/** Bends the string to the other hand, and lays the arrow on it. */
function draw({ frontArm, backArm, weapon, size }: Stance, moves: Pose, share: number): Pose {
  const [x, y] = [weapon.string!.x * size, weapon.string!.y * size];
  const leaning = weapon.tilt + turnOf(moves, 'frontArm', 'frontHand', 'weapon');
  const [handX, handY] = handOf(frontArm, moves, 'front');
  const [fingersX, fingersY] = handOf(backArm, moves, 'back');
  const fingers = turned([fingersX - handX, fingersY - handY], -leaning);
  const nock = between([x, 0], fingers, share);
  const half = (end: number): Move => ({
    turn: direction([x, end], nock) - (end < 0 ? 90 : -90),
    stretch: Math.hypot(nock[0] - x, nock[1] - end) / y - 1,
  });
  const { x: flight = 0 } = moves.arrow ?? {};
  const aim = (Math.atan2(-nock[1], -nock[0]) * 180) / Math.PI;
  return {
    ...moves,
    stringTop: half(-y),
    stringFoot: half(y),
    arrow: { ...moves.arrow, x: nock[0] - x + flight, y: nock[1], turn: aim },
  };
}
