import type { Look } from '#tools/pictures/figures/look';
import type { Point } from '#tools/pictures/figures/parts';

export type Fight =
  | 'slash'
  | 'chop'
  | 'thrust'
  | 'twin'
  | 'guard'
  | 'draw'
  | 'shoot'
  | 'throw'
  | 'sweep'
  | 'ring'
  | 'wave'
  | 'drum'
  | 'play'
  | 'pluck'
  | 'write'
  | 'cast'
  | 'swing'
  | 'palm';

export type Colours = Pick<Look, 'robe' | 'second' | 'dark' | 'trim'>;

/** Drawn round its grip, upright. */
export interface Weapon {
  draw: (colours: Colours) => string;
  fight: Fight;
  /** Degrees by which it leans forward at rest. */
  tilt: number;
  /** Where the hands are at rest, on the middle build. */
  front?: Point;
  back?: Point;
  /** How far below the grip the other hand holds it as well; above when negative. */
  secondGrip?: number;
  /** What the other hand holds. */
  other?: { draw: (colours: Colours) => string; tilt: number };
  /** Both hands carry it, or play on it, all the time. */
  isBusy?: boolean;
  /** It hangs in the air before its owner. */
  floats?: boolean;
  /** The colour of its magic: that of the robe when left out. */
  magic?: string;
  /** The lower end of a bow's string, seen from its grip. */
  string?: { x: number; y: number };
}
