import type { Pose } from '#engine/skeleton/Pose';
import type { Attachment } from '#engine/skeleton/SkeletonData';

/** Puts one thing of a pose where it is due, in seconds since the animation's start. Before its first key it does nothing. */
export type Timeline = (pose: Pose, time: number) => void;

export interface Key<Value> {
  time: number;
  value: Value;
  /**
   * The way to the next key: without one it is straight. A curve has two control points for each number of the value,
   * each a time and a value.
   */
  curve?: 'stepped' | readonly number[];
}

/** Moves neighbouring numbers of the pose. */
export function numberTimeline(first: number, keys: readonly Key<readonly number[]>[]): Timeline {
  return ({ numbers }, time) => {
    const at = keyAt(keys, time);
    if (at < 0) return;
    const from = keys[at].value;
    const to = keys[at + 1]?.value;
    for (let i = 0; i < from.length; i++)
      numbers[first + i] = to ? between(keys, at, time, i, from[i], to[i]) : from[i];
  };
}

/** Moves the points of an attachment. Its curves run from 0 to 1. */
export function deformTimeline(attachment: Attachment, keys: readonly Key<readonly number[]>[]): Timeline {
  return ({ deforms }, time) => {
    const at = keyAt(keys, time);
    if (at < 0) return;
    const from = keys[at].value;
    const to = keys[at + 1]?.value;
    const share = to ? between(keys, at, time, 0, 0, 1) : 0;
    deforms.set(attachment, share === 0 ? from : from.map((offset, i) => offset + (to[i] - offset) * share));
  };
}

export function attachmentTimeline(slot: number, keys: readonly Key<string | null>[]): Timeline {
  return ({ attachments }, time) => {
    const at = keyAt(keys, time);
    if (at >= 0) attachments[slot] = keys[at].value;
  };
}

export function drawOrderTimeline(keys: readonly Key<readonly number[]>[]): Timeline {
  return (pose, time) => {
    const at = keyAt(keys, time);
    if (at >= 0) pose.drawOrder = keys[at].value;
  };
}

/** The last key whose time has come, or -1. */
function keyAt(keys: readonly { time: number }[], time: number): number {
  let from = 0;
  let to = keys.length;
  while (from < to) {
    const middle = (from + to) >> 1;
    if (keys[middle].time <= time) from = middle + 1;
    else to = middle;
  }
  return from - 1;
}

/** A number on its way from a key to the next. */
function between(keys: readonly Key<unknown>[], at: number, time: number, index: number, from: number, to: number) {
  const { time: start, curve } = keys[at];
  const end = keys[at + 1].time;
  if (curve === 'stepped') return from;
  if (!curve) return from + ((to - from) * (time - start)) / (end - start);
  const point = index * 4;
  // How far along the curve this time lies.
  let low = 0;
  let high = 1;
  for (let i = 0; i < 12; i++) {
    const middle = (low + high) / 2;
    if (bezier(middle, start, curve[point], curve[point + 2], end) < time) low = middle;
    else high = middle;
  }
  return bezier((low + high) / 2, from, curve[point + 1], curve[point + 3], to);
}

function bezier(along: number, start: number, control1: number, control2: number, end: number): number {
  const left = 1 - along;
  return (
    left * left * left * start +
    3 * left * left * along * control1 +
    3 * left * along * along * control2 +
    along * along * along * end
  );
}
