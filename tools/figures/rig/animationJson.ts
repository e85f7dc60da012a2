/*
 * Turns a motion into the keys that the player reads. The motion is sampled into poses,
 * followThrough adds the turns of the chains to them, and then the values of bones and the
 * visibility of pieces are read off over time and thinned by fitCurves. What stays at rest gets no
 * line, and y and turns change sign, as the file counts the other way.
 */
import type { AnimationJson, KeyJson, TimelinesJson } from '#engine/skeleton/skeletonJson';
import { boneOf, linksOf } from '#tools/figures/rig/chains';
import { fitCurves } from '#tools/figures/rig/curves';
import { followThrough } from '#tools/figures/rig/followThrough';
import type { Bone, Chain, Motion, Move, Piece, Pose } from '#tools/figures/rig/Rig';

const FRAMES_A_SECOND = 60;
/** Who is quick, and what swings, may miss its way by this many times as much. */
const HASTE = 6;
/** And what swings while he is quick, by so many times. */
const LOOSE = 12;

/** A timeline's value for a move, and what may be missed of it without being seen. */
const timelines: Record<string, { value: (move: Move) => number; atRest: number; tolerance: number }> = {
  rotate: { value: ({ turn = 0 }) => -turn, atRest: 0, tolerance: 0.25 },
  translatex: { value: ({ x = 0 }) => x, atRest: 0, tolerance: 0.2 },
  translatey: { value: ({ y = 0 }) => -y, atRest: 0, tolerance: 0.2 },
  scalex: { value: ({ stretch = 0, grow = 0 }) => (1 + grow) / (1 + stretch), atRest: 1, tolerance: 0.003 },
  scaley: { value: ({ stretch = 0, grow = 0 }) => (1 + grow) * (1 + stretch), atRest: 1, tolerance: 0.003 },
};

export function animationJson(motion: Motion, bones: Bone[], chains: Chain[], pieces: Piece[]): AnimationJson {
  const { seconds, loops = false, wind = 0, events, shows = {} } = motion;
  // Whole frames, with the interval fitted to them, so the last pose falls on the end: 0.32
  // seconds give 19 frames of about 0.0168.
  const frames = Math.round(seconds * FRAMES_A_SECOND);
  const interval = seconds / frames;
  const poses = Array.from({ length: frames + 1 }, (_, frame) => poseAt(motion, frame * interval, bones));
  // Writes into the poses, so it must come before any values are read from them.
  followThrough(bones, chains, poses, { interval, loops, wind });

  const swinging = new Set(chains.flatMap(linksOf).map(({ name }) => name));
  const keysOf = (values: number[], atRest: number, tolerance: number): KeyJson[] | null =>
    values.some((value) => Math.abs(value - atRest) > tolerance) ? fitCurves(values, seconds, loops, tolerance) : null;
  const boneLines = bones.map(({ name }): [string, TimelinesJson] => {
    const lines = Object.entries(timelines).map(([kind, { value, atRest, tolerance }]) => {
      const values = poses.map((pose) => value(pose[name] ?? {}));
      // For turns this allows 0.25 degrees to the plain bones of a loop, 1.5 to its links and to
      // the plain bones of a motion that ends, and 3 to the links of the latter.
      const ease = loops === swinging.has(name) ? HASTE : loops ? 1 : LOOSE;
      return [kind, keysOf(values, atRest, tolerance * ease)] as const;
    });
    return [name, Object.fromEntries(lines.filter(([, keys]) => keys)) as TimelinesJson];
  });
  const slotLines = pieces.map((piece): [string, TimelinesJson] => {
    const { name } = piece;
    const isSeen = !piece.isHidden || name in shows;
    const alpha =
      isSeen &&
      keysOf(
        poses.map((pose) => visibility(pose, boneOf(piece, chains), bones)),
        1,
        0.02,
      );
    // A span that goes beyond the end gets no closing key, so the piece stays in sight; one that
    // stops exactly at the end is still closed.
    const attachment = shows[name]?.flatMap(([from, to]) => [
      { time: from, name },
      ...(to > seconds ? [] : [{ time: to, name: null }]),
    ]);
    return [name, { ...(alpha && { alpha }), ...(attachment && { attachment }) }];
  });
  return {
    bones: Object.fromEntries(boneLines.filter(hasLines)),
    slots: Object.fromEntries(slotLines.filter(hasLines)),
    ...(events && { events: Object.entries(events).map(([name, time]) => ({ time, name })) }),
  };
}

const hasLines = ([, lines]: [string, TimelinesJson]): boolean => Object.keys(lines).length > 0;

function poseAt({ pose, loops }: Motion, time: number, bones: Bone[]): Pose {
  const late = bones.filter(({ lag }) => lag);
  // In a loop the time may be negative here, so the pose must wrap it, as cycle and rounds do;
  // otherwise a late bone waits in its first pose.
  const lagging = late.map(({ name, lag }) => [
    name,
    { ...pose(loops ? time - lag! : Math.max(0, time - lag!))[name] },
  ]);
  return { ...pose(time), ...Object.fromEntries(lagging) };
}

/** What is left of a piece when the bones that carry it fade. */
function visibility(pose: Pose, holder: string | undefined, bones: Bone[]): number {
  // Fades multiply up the parents: 0.5 on a bone and 0.5 on its parent leave 0.25. A name not
  // among the bones ends the climb with 1.
  const bone = bones.find(({ name }) => name === holder);
  return bone ? (1 - (pose[bone.name]?.fade ?? 0)) * visibility(pose, bone.parent, bones) : 1;
}
