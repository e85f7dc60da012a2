/** The file form of a skeleton, as far as it is read. Whatever is missing has the value at rest. */
export interface SkeletonJson {
  skeleton?: { spine?: string; x?: number; y?: number; width?: number; height?: number };
  bones: BoneJson[];
  slots?: SlotJson[];
  /** A table before version 3.8, later a list. */
  skins?: Record<string, SkinJson> | { name: string; attachments?: SkinJson }[];
  animations?: Record<string, AnimationJson>;
}

export interface BoneJson {
  name: string;
  parent?: string;
  x?: number;
  y?: number;
  rotation?: number;
  scaleX?: number;
  scaleY?: number;
  shearX?: number;
  shearY?: number;
  /** Called `inherit` since version 4.2. */
  transform?: string;
  inherit?: string;
}

export interface SlotJson {
  name: string;
  bone: string;
  /** "rrggbbaa" */
  color?: string;
  dark?: string;
  attachment?: string;
  blend?: string;
}

/** Slot → name → attachment. */
export type SkinJson = Record<string, Record<string, AttachmentJson>>;

export interface AttachmentJson {
  type?: string;
  name?: string;
  /** The picture's name, when it isn't the attachment's. */
  path?: string;
  color?: string;
  x?: number;
  y?: number;
  rotation?: number;
  scaleX?: number;
  scaleY?: number;
  width?: number;
  height?: number;
  uvs?: number[];
  triangles?: number[];
  vertices?: number[];
}

export interface KeyJson {
  time?: number;
  name?: string | null;
  /** "stepped" or control points. Version 3.8 spreads them over `curve`, `c2`, `c3` and `c4`. */
  curve?: string | number | number[];
  c2?: number;
  c3?: number;
  c4?: number;
  color?: string;
  value?: number;
  /** `value` before version 4. */
  angle?: number;
  x?: number;
  y?: number;
  offset?: number;
  vertices?: number[];
  offsets?: { slot: string; offset: number }[];
}

export type TimelinesJson = Record<string, KeyJson[]>;

export interface AnimationJson {
  bones?: Record<string, TimelinesJson>;
  slots?: Record<string, TimelinesJson>;
  /** Skin → slot → attachment → keys. Since version 4 they are in `attachments`, as one of an attachment's timelines. */
  deform?: Record<string, Record<string, Record<string, KeyJson[]>>>;
  attachments?: Record<string, Record<string, Record<string, TimelinesJson>>>;
  drawOrder?: KeyJson[];
  events?: KeyJson[];
}
