import type { Motion, Move, Pose } from '#tools/figures/rig/Rig';

type Ease = (share: number) => number;

const eases = {
  even: (share) => share,
  /** Starts and stops softly. */
  soft: (share) => (1 - Math.cos(Math.PI * share)) / 2,
  /** Shoots off and comes to rest. */
  out: (share) => 1 - (1 - share) ** 3,
  /** Gathers speed until it hits. */
  in: (share) => share ** 2.4,
} satisfies Record<string, Ease>;

/** A value for each beat. */
type Row = number[];
type Rows = Partial<Record<keyof Move, Row>>;

/**
 * A motion from beat to beat, `ways` telling how each is reached. A bone has a row of turns, or rows of all that moves
 * it.
 */
export function beats(
  times: number[],
  ways: (keyof typeof eases)[],
  sheet: Record<string, Row | Rows>,
): Pick<Motion, 'seconds' | 'pose'> {
  const seconds = times.at(-1)!;
  const pose = (time: number): Pose => {
    const beat = times.findLastIndex((start, i) => start <= time && i < times.length - 1);
    const share = eases[ways[beat]](Math.min(1, (time - times[beat]) / (times[beat + 1] - times[beat])));
    const valueNow = (row: Row): number => row[beat] + (row[beat + 1] - row[beat]) * share;
    return mapValues(
      sheet,
      (rows: Row | Rows): Move => (Array.isArray(rows) ? { turn: valueNow(rows) } : mapValues(rows, valueNow)),
    );
  };
  return { seconds, pose };
}

function mapValues<Key extends string, From, To>(
  record: Partial<Record<Key, From>>,
  change: (value: From) => To,
): Record<Key, To> {
  const entries = Object.entries(record) as [Key, From][];
  return Object.fromEntries(entries.map(([key, value]) => [key, change(value)])) as Record<Key, To>;
}

/** Goes round and round, also for what comes a little later than the rest. */
export function rounds({
  seconds,
  pose,
}: Pick<Motion, 'seconds' | 'pose'>): Pick<Motion, 'seconds' | 'pose' | 'loops'> {
  return { seconds, loops: true, pose: (time) => pose((time + seconds) % seconds) };
}

/** A value at each share of a round. */
type Course = (share: number) => number;
type CyclicPose = Record<string, Partial<Record<keyof Move, Course | number>>>;

/** A motion that goes round and round. */
export function cycle(seconds: number, courses: CyclicPose): Pick<Motion, 'seconds' | 'pose' | 'loops'> {
  const pose = (time: number): Pose => {
    const share = (((time / seconds) % 1) + 1) % 1;
    return mapValues(courses, (move) =>
      mapValues(move, (course) => (typeof course === 'number' ? course : course(share))),
    );
  };
  return { seconds, loops: true, pose };
}

/** Up and down between -size and size; `start` is a share of a round. */
export const wave =
  (size: number, start = 0, rounds = 1, middle = 0): Course =>
  (share) =>
    middle + size * Math.sin(2 * Math.PI * (share * rounds + start));

/** Hops of that height, touching the ground between them. */
export const hops =
  (height: number, start = 0, rounds = 1): Course =>
  (share) =>
    -height * Math.abs(Math.sin(Math.PI * (share * rounds + start)));

/** Lifted during one half of the round, on the ground during the other. */
export const step =
  (height: number, start = 0): Course =>
  (share) =>
    -height * Math.max(0, Math.sin(2 * Math.PI * (share + start)));
