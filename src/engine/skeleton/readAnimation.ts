/*
 * Turns the JSON of one animation into timelines whose keys hold finished numbers of the pose. Two
 * tables tell, for each timeline name of a bone or slot, which numbers it moves, how its keys are
 * read and how they join the state at rest. Attachments, deforms and draw order have readers of
 * their own. Timeline names without a reader go to `skip`, while a name that `indexOfName` can't
 * find throws.
 */
import { Bone, SLOT_SIZE, shortestTurn } from '#engine/skeleton/Pose';
import { readColor } from '#engine/skeleton/readAttachment';
import { readDeformKeys, readKeys, readNumberKeys } from '#engine/skeleton/readKeys';
import type { Animation, SkeletonData, SlotData } from '#engine/skeleton/SkeletonData';
import type { AnimationJson, KeyJson, TimelinesJson } from '#engine/skeleton/skeletonJson';
import {
  attachmentTimeline,
  deformTimeline,
  drawOrderTimeline,
  numberTimeline,
  type Timeline,
} from '#engine/skeleton/timelines';

export interface AnimationContext {
  /**
   * Animations are read last, against bones, slots, skins and numbers at rest that are complete.
   */
  skeleton: Omit<SkeletonData, 'animations'>;
  /** Whether the file is of a version before 4. */
  isBefore4: boolean;
  /** Is told of what isn't read. */
  skip: (what: string) => void;
}

/** Which neighbouring numbers of a bone or slot a timeline moves. */
interface NumberKind {
  /**
   * Counted from the start of the bone's or slot's own numbers; `readNumberTimelines` adds where
   * that start is.
   */
  first: number;
  read: (key: KeyJson) => number[];
  /** What a key's value does to that at rest; without it, it takes its place. */
  change?: (rest: number, value: number) => number;
}

/**
 * A bone at rest at 30 degrees with a key of 15 stands at 45.
 */
const add = (rest: number, value: number) => rest + value;
/**
 * A scale of 2 at rest with a key of 1.5 becomes 3.
 */
const multiply = (rest: number, value: number) => rest * value;
/**
 * A key may leave its number out; the neutral one then changes nothing: 0 where values are added,
 * 1 where they are multiplied.
 */
const one = (neutral: number) => (key: KeyJson) => [key.value ?? key.angle ?? neutral];
const two = (neutral: number) => (key: KeyJson) => [key.x ?? neutral, key.y ?? neutral];

const boneKinds: Record<string, NumberKind> = {
  rotate: { first: Bone.rotation, read: one(0), change: add },
  translate: { first: Bone.x, read: two(0), change: add },
  translatex: { first: Bone.x, read: one(0), change: add },
  translatey: { first: Bone.y, read: one(0), change: add },
  scale: { first: Bone.scaleX, read: two(1), change: multiply },
  scalex: { first: Bone.scaleX, read: one(1), change: multiply },
  scaley: { first: Bone.scaleY, read: one(1), change: multiply },
  shear: { first: Bone.shearX, read: two(0), change: add },
  shearx: { first: Bone.shearX, read: one(0), change: add },
  sheary: { first: Bone.shearY, read: one(0), change: add },
};

/**
 * There is no `change` here, so a key's colour replaces that at rest. `rgb` drops the fourth
 * number, which leaves the opacity to `alpha`.
 */
const slotKinds: Record<string, NumberKind> = {
  color: { first: 0, read: (key) => readColor(key.color) },
  rgba: { first: 0, read: (key) => readColor(key.color) },
  rgb: { first: 0, read: (key) => readColor(key.color).slice(0, 3) },
  alpha: { first: 3, read: one(1) },
};

export function readAnimation(name: string, json: AnimationJson, context: AnimationContext): Animation {
  const { skeleton, skip } = context;
  const { bones = {}, slots = {}, deform, attachments, drawOrder, events = [], ...others } = json;
  for (const other of Object.keys(others)) skip(other);

  const timelines: Timeline[] = [];
  for (const [bone, kinds] of Object.entries(bones)) {
    const first = indexOfName(skeleton.bones, bone) * Bone.size;
    timelines.push(...readNumberTimelines(kinds, boneKinds, first, context));
  }
  // `attachment` is taken out first because its keys hold names, not numbers, and the table
  // doesn't know it.
  for (const [slotName, { attachment, ...kinds }] of Object.entries(slots)) {
    const slot = indexOfName(skeleton.slots, slotName);
    const first = skeleton.bones.length * Bone.size + slot * SLOT_SIZE;
    timelines.push(...readNumberTimelines(kinds, slotKinds, first, context));
    if (attachment) {
      // A key without a name gives null, which empties the slot: `draw` passes over it.
      const names = readKeys(attachment, (key) => key.name ?? null);
      timelines.push(attachmentTimeline(slot, names));
    }
  }
  timelines.push(...readDeformTimelines(deform ?? attachments ?? {}, context));
  if (drawOrder) timelines.push(drawOrderTimeline(readKeys(drawOrder, (key) => readDrawOrder(key, skeleton.slots))));
  // The duration comes from the whole JSON, so events and skipped timelines count too.
  return {
    name,
    duration: lastTime(json),
    timelines,
    events: events.map((event) => ({ time: event.time ?? 0, name: event.name! })),
  };
}

function readNumberTimelines(
  json: TimelinesJson,
  kinds: Record<string, NumberKind>,
  owner: number,
  { skeleton, isBefore4, skip }: AnimationContext,
): Timeline[] {
  const timelines: Timeline[] = [];
  for (const [name, keys] of Object.entries(json)) {
    const kind = kinds[name];
    if (!kind) {
      skip(name);
      continue;
    }
    const first = owner + kind.first;
    const { change } = kind;
    // `i` is the number's place in the key's value, so x and y each meet their own number at rest.
    // From version 4 on, the values in a curve pass through here as well and stay comparable with
    // the keys.
    const toPose = (value: number, i: number) => (change ? change(skeleton.rest[first + i], value) : value);
    const values = keys.map(kind.read);
    // Has to happen before the keys are read, as these take over the values.
    if (isBefore4 && name === 'rotate') turnTheShorterWay(values);
    timelines.push(numberTimeline(first, readNumberKeys(keys, values, toPose, isBefore4)));
  }
  return timelines;
}

/** Before version 4 a bone takes the shorter way from key to key, whatever the numbers say. */
function turnTheShorterWay(angles: number[][]): void {
  // Each angle is measured from the former one as already changed, so turns in one direction add
  // up beyond 360 instead of jumping back. For 170 and then -170, a shortest turn of 20 makes the
  // second angle 190.
  for (let i = 1; i < angles.length; i++) {
    const [former] = angles[i - 1];
    angles[i] = [former + shortestTurn(angles[i][0] - former)];
  }
}

/** Skin → slot → attachment → keys, or since version 4 timelines by name. */
type DeformsJson = Record<string, Record<string, Record<string, KeyJson[] | TimelinesJson>>>;

function readDeformTimelines(json: DeformsJson, { skeleton, isBefore4, skip }: AnimationContext): Timeline[] {
  const timelines: Timeline[] = [];
  for (const [skin, bySlot] of Object.entries(json)) {
    for (const [slot, byAttachment] of Object.entries(bySlot)) {
      for (const [name, entry] of Object.entries(byAttachment)) {
        // A bare list of keys is taken as the `deform` timeline itself.
        const { deform, ...others } = Array.isArray(entry) ? { deform: entry } : entry;
        for (const other of Object.keys(others)) skip(other);
        const attachment = skeleton.skins.get(skin)?.[indexOfName(skeleton.slots, slot)]?.get(name);
        // An attachment that was skipped while reading the skins isn't there to be deformed, so
        // its keys are dropped without a word.
        if (!attachment || !deform) continue;
        // The length counts x and y for each bone that holds a vertex, so a weighted mesh has more
        // offsets than its vertices alone would need.
        timelines.push(deformTimeline(attachment, readDeformKeys(deform, attachment.points.length, isBefore4)));
      }
    }
  }
  return timelines;
}

/** A key names only the slots that leave their place at rest, and how far each moves; the others keep their order. */
function readDrawOrder({ offsets = [] }: KeyJson, slots: readonly SlotData[]): number[] {
  // With four slots and slot 2 moved by -2, `order` gets slot 2 at place 0, and the others fill
  // the gaps in turn: 2, 0, 1, 3. Without offsets the slots keep the order of the skeleton.
  const moved = new Map(offsets.map(({ slot, offset }) => [indexOfName(slots, slot), offset]));
  const order: number[] = [];
  for (const [slot, offset] of moved) order[slot + offset] = slot;
  const others = slots.map((_, slot) => slot).filter((slot) => !moved.has(slot));
  return slots.map((_, place) => order[place] ?? others.shift()!);
}

/** The latest time of any key in it. */
function lastTime(json: object): number {
  // Goes down through all nested objects and lists. A key without a time counts as 0, and so does
  // an empty animation.
  let last = 0;
  for (const [name, part] of Object.entries(json)) {
    if (name === 'time' && typeof part === 'number') last = Math.max(last, part);
    // Curves and points are long lists of numbers.
    else if (typeof part === 'object' && part !== null && typeof part[0] !== 'number')
      last = Math.max(last, lastTime(part));
  }
  return last;
}

/**
 * Never gives -1, so callers can use the result as an index straight away. Of equal names the
 * first counts.
 */
export function indexOfName(list: readonly { name: string }[], name: string): number {
  const index = list.findIndex((item) => item.name === name);
  if (index < 0) throw new Error(`there is no "${name}"`);
  return index;
}
