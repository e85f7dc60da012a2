import type { KeyJson } from '#engine/skeleton/skeletonJson';
import type { Key } from '#engine/skeleton/timelines';

/** Turns a number as the file gives it into that of the pose; `index` is its place in the key's value. */
type ToPose = (number: number, index: number) => number;

export function readKeys<Value>(json: KeyJson[], read: (key: KeyJson) => Value): Key<Value>[] {
  return json.map((key) => ({ time: key.time ?? 0, value: read(key) }));
}

/** Before version 4 the control points of a curve are shares of the way from key to key. */
export function readNumberKeys(
  json: KeyJson[],
  values: number[][],
  toPose: ToPose,
  isBefore4: boolean,
): Key<number[]>[] {
  const placed = values.map((value) => value.map(toPose));
  return json.map((key, i) => {
    const next = json[i + 1];
    return {
      time: key.time ?? 0,
      value: placed[i],
      curve: next && readCurve(key, next.time ?? 0, placed[i], placed[i + 1], toPose, isBefore4),
    };
  });
}

/** The offsets of all points. A key leaves out those at either end that don't move. */
export function readDeformKeys(json: KeyJson[], points: number, isBefore4: boolean): Key<number[]>[] {
  return json.map((key, i) => {
    const { time = 0, vertices = [], offset = 0 } = key;
    const next = json[i + 1];
    return {
      time,
      value: Array.from({ length: points }, (_, point) => vertices[point - offset] ?? 0),
      curve: next && readCurve(key, next.time ?? 0, [0], [1], (share) => share, isBefore4),
    };
  });
}

function readCurve(
  key: KeyJson,
  end: number,
  from: number[],
  to: number[],
  toPose: ToPose,
  isBefore4: boolean,
): Key<unknown>['curve'] {
  const { time: start = 0, curve, c2 = 0, c3 = 1, c4 = 1 } = key;
  if (curve === undefined) return undefined;
  if (typeof curve === 'string') return 'stepped';
  if (typeof curve === 'object' && !isBefore4) return curve.map((at, i) => (i % 2 ? toPose(at, i >> 2) : at));
  const [x1, y1, x2, y2] = typeof curve === 'object' ? curve : [curve, c2, c3, c4];
  const length = end - start;
  return from.flatMap((value, i) => {
    const way = to[i] - value;
    return [start + length * x1, value + way * y1, start + length * x2, value + way * y2];
  });
}
