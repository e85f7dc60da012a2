import type { BLEND_MODES } from 'pixi.js';
import type { Timeline } from '#engine/skeleton/timelines';

/** What a skeleton's files say: read once, shared by all its figures and never changed. Directions and turns are y up. */
export interface SkeletonData {
  /** The size that the figure was drawn for, and its lower left corner. */
  box: { x: number; y: number; width: number; height: number };
  /** Parents come before their children. */
  bones: readonly BoneData[];
  /** In the order in which they are drawn at rest. */
  slots: readonly SlotData[];
  skins: ReadonlyMap<string, Skin>;
  animations: ReadonlyMap<string, Animation>;
  /** The numbers of the pose at rest: see `Pose`. */
  rest: Float64Array;
}

/** What a bone takes over from its parent's turn and size; it always moves with the parent. */
export type Inherit = 'normal' | 'onlyTranslation' | 'noRotationOrReflection' | 'noScale' | 'noScaleOrReflection';

export interface BoneData {
  name: string;
  /** Index of the bone that it hangs on, -1 for the root. */
  parent: number;
  inherit: Inherit;
}

/** A place for one picture at a time, held by a bone. */
export interface SlotData {
  name: string;
  bone: number;
  attachment: string | null;
  blendMode: BLEND_MODES;
}

/** The attachments of each slot by name; a slot without any has no entry. */
export type Skin = readonly (ReadonlyMap<string, Attachment> | undefined)[];

/**
 * A picture of triangles. Each vertex is held by one or more bones: `holders` says by how many, and for each of them
 * in turn there is a bone, a point in the bone's own directions (two numbers) and a weight.
 */
export interface Attachment {
  /** Red, green, blue and alpha from 0 to 1. */
  color: readonly number[];
  holders: readonly number[];
  bones: readonly number[];
  points: readonly number[];
  weights: readonly number[];
  /** The vertex at each corner of each triangle, and the corner's place on the page (two numbers). */
  corners: readonly number[];
  uvs: readonly number[];
}

export interface Animation {
  name: string;
  /** In seconds. */
  duration: number;
  timelines: readonly Timeline[];
  /** In the order of their times. */
  events: readonly { time: number; name: string }[];
}
