import type { BoxedPart, Point } from '#tools/pictures/figures/parts';

// Figures are put together and moved as they are drawn: y counts downwards, turns go clockwise. Only their files have it
// the other way round.

export interface Rig {
  /** Units of the file for one of the drawing. */
  scale: number;
  /** The drawing faces right; true makes the figure face left. */
  facesLeft?: boolean;
  /** Parents before their children. One without a parent hangs on `stand`, whose joint lies between the feet. */
  bones: Bone[];
  chains?: Chain[];
  /** From back to front. */
  pieces: Piece[];
  motions: Record<string, Motion>;
  /** The size that the game reckons with, in units of the drawing. */
  width: number;
  height: number;
  /** Points that the game looks for, by name: how high they stand, in units of the file. */
  marks?: Record<string, number>;
  /** Pixels for a unit of the drawing: 2 when left out. */
  sharpness?: number;
}

export interface Bone {
  name: string;
  parent?: string;
  joint: Point;
  /** Seconds by which it comes after the others. */
  lag?: number;
}

/** Bones in a row that trail behind what holds them: hair, cloth, tails. Their names are the chain's with a number from 1. */
export interface Chain {
  name: string;
  parent?: string;
  from: Point;
  to: Point;
  links: number;
  /** How fast it swings back, in radians a second: cloth about 7, a tail about 12. */
  spring: number;
  /** Degrees by which a link swings at most. */
  most?: number;
}

/** A drawing that is held by a bone, or bent by a chain. */
export interface Piece extends Pick<BoxedPart, 'name' | 'svg' | 'box'> {
  holder: string;
  /** Shows only while a motion says so. */
  isHidden?: boolean;
  /** Shows only on figures in one of these skins. */
  skins?: string[];
  /** As a share of the figure's, for what is soft or blurred. */
  sharpness?: number;
}

/** What takes a bone away from its place at rest. */
export interface Move {
  /** Degrees. */
  turn?: number;
  x?: number;
  y?: number;
  /** By what share it is taller. Its width gives way. */
  stretch?: number;
  /** By what share it is larger. */
  grow?: number;
  /** How much of all that hangs on it is gone. */
  fade?: number;
}

export type Pose = Record<string, Move>;

export interface Motion {
  seconds: number;
  /** It begins again where it ends. */
  loops?: boolean;
  pose: (time: number) => Pose;
  /** How strongly air blows from the front. */
  wind?: number;
  events?: Record<string, number>;
  /** Hidden pieces, with the times between which they show; beyond the end stands for until another motion begins. */
  shows?: Record<string, [from: number, to: number][]>;
}
