/*
 * Thins a row of evenly spaced samples to keys. From each key it tries how far a straight line and
 * a smooth curve can reach within the tolerance, takes the longer one, and goes on from its end,
 * so keys stand on samples.
 */
import type { KeyJson } from '#engine/skeleton/skeletonJson';

const round = (value: number, digits: number): number => Number(value.toFixed(digits));

/** As few keys as follow the samples closely enough, joined by straight lines or smooth curves. */
export function fitCurves(samples: number[], seconds: number, loops: boolean, tolerance: number): KeyJson[] {
  const last = samples.length - 1;
  // Scale and alpha come with small tolerances and need the third digit; degrees and units do with
  // one.
  const digits = tolerance < 0.1 ? 3 : 1;
  const timeAt = (sample: number): number => round((sample * seconds) / last, 3);
  const slopes = slopesOf(samples, loops);

  /** The heights of a curve's control points, which stand at thirds of its time. */
  const straight = (from: number, to: number): number[] =>
    [1, 2].map((third) => samples[from] + ((samples[to] - samples[from]) * third) / 3);
  const smooth = (from: number, to: number): number[] => [
    samples[from] + (slopes[from] * (to - from)) / 3,
    samples[to] - (slopes[to] * (to - from)) / 3,
  ];
  const isClose = (from: number, to: number, [first, second]: number[]): boolean =>
    samples.slice(from, to).every((sample, i) => {
      // With control points at thirds of the time, time runs evenly with t, so t is simply the
      // sample's share of the span.
      const t = i / (to - from);
      const left = 1 - t;
      const value = left ** 3 * samples[from] + 3 * left * t * (left * first + t * second) + t ** 3 * samples[to];
      return Math.abs(value - sample) <= tolerance;
    });
  const reach = (from: number, controls: typeof smooth): number => {
    let to = last;
    // Shortens the span by a fifth until it fits, as in 10, 8, 6, 4, 3, 2, 1. Neighbours are taken
    // unchecked, so each key moves on by at least one sample.
    while (to > from + 1 && !isClose(from, to, controls(from, to))) to = from + Math.floor((to - from) * 0.8);
    return to;
  };

  const keys: KeyJson[] = [];
  for (let from = 0; from < last; ) {
    const key: KeyJson = { time: timeAt(from), value: round(samples[from], digits) };
    const [line, curve] = [reach(from, straight), reach(from, smooth)];
    const to = Math.max(line, curve);
    if (curve > line) {
      const [first, second] = smooth(from, to).map((value) => round(value, digits));
      key.curve = [timeAt(from + (to - from) / 3), first, timeAt(to - (to - from) / 3), second];
    }
    keys.push(key);
    from = to;
  }
  return [...keys, { time: round(seconds, 3), value: round(samples[last], digits) }];
}

/** The change at each sample from one to the next. */
function slopesOf(samples: number[], loops: boolean): number[] {
  const last = samples.length - 1;
  return samples.map((_, i) => {
    // First and last sample are the same moment of a loop, so both take the slope across the seam.
    if (loops && (i === 0 || i === last)) return (samples[1] - samples[last - 1]) / 2;
    const [before, after] = [Math.max(0, i - 1), Math.min(last, i + 1)];
    return (samples[after] - samples[before]) / (after - before);
  });
}
