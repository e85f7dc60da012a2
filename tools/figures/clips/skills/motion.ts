import { many, part, quick, show } from '#tools/figures/clips/paint';

/** What is seen at each share of a time from 0 to 1. */
export type Film = (time: number) => string;

/** One value, or several that follow one another at even distances. */
type Way = number | number[];

interface Moves {
  /** The part of the time in which it is there. */
  when?: [from: number, to: number];
  x?: Way;
  y?: Way;
  turn?: Way;
  scale?: Way;
  /** Beside the scale. */
  width?: Way;
  height?: Way;
  /** Fades towards the end unless told otherwise. */
  opacity?: Way;
}

function along(way: Way, time: number): number {
  if (typeof way === 'number') return way;
  const at = time * (way.length - 1);
  const i = Math.min(Math.floor(at), way.length - 2);
  return way[i] + (way[i + 1] - way[i]) * (at - i);
}

/** Moves a drawing, or a film that runs meanwhile. */
export const move =
  (what: string | Film, { when: [from, to] = [0, 1], ...ways }: Moves): Film =>
  (time) => {
    const own = (time - from) / (to - from);
    if (own < 0 || own > 1) return '';
    const { x = 0, y = 0, turn = 0, scale = 1, width = 1, height = 1, opacity = [1, 1, 1, 0] } = ways;
    const size = along(scale, own);
    return show(typeof what === 'string' ? what : what(own), {
      x: along(x, own),
      y: along(y, own),
      turn: along(turn, own),
      scale: [size * along(width, own), size * along(height, own)],
      opacity: along(opacity, own),
    });
  };

/** Comes up a little too large, stays and fades. */
export const appear = (what: string | Film, moves: Moves = {}): Film =>
  move(what, { scale: [0.4, 1.12, 1, 1, 1], ...moves });

/** Leaves traces of itself where it was a moment ago, while it strikes. */
export const trailing =
  (film: Film): Film =>
  (time) =>
    time > 0.4
      ? film(time)
      : [0.09, 0.05].map((lag, i) => show(film(time - lag), { opacity: 0.2 + i * 0.2 })).join('') + film(time);

// ---- Many small things

type Shape = string | ((index: number) => string);
const shapeOf = (shape: Shape, index: number): string => (typeof shape === 'string' ? shape : shape(index));

interface Crowd {
  count?: number;
  when?: [from: number, to: number];
  x?: number;
  y?: number;
  /** How far they get. */
  reach?: number;
  /** Of the way up and down against that to the sides. */
  flat?: number;
  scale?: number;
  /** Degrees that each turns on its way. */
  spin?: number;
}

/** Fly apart from a point; `fall` pulls them down. Each heads where it flies. */
export const scatter =
  (shape: Shape, crowd: Crowd & { fall?: number } = {}): Film =>
  (time) => {
    const { count = 9, when: [from, to] = [0.15, 1], x = 0, y = -58, reach = 70 } = crowd;
    const { flat = 1, scale = 1, spin = 0, fall = 0 } = crowd;
    const own = part(time, from, to);
    if (!own || own === 1) return '';
    return many(count, (i, random) => {
      const angle = ((i + random() * 0.7) / count) * 2 * Math.PI;
      const far = (0.25 + 0.75 * quick(own)) * reach * (0.6 + random() * 0.4);
      return show(shapeOf(shape, i), {
        x: x + Math.cos(angle) * far,
        y: y + Math.sin(angle) * far * flat + fall * own * own,
        turn: (angle * 180) / Math.PI + 90 + spin * own,
        scale: scale * (0.6 + 0.5 * part(own, 0, 0.3) - own * 0.5),
        opacity: 1 - part(own, 0.55, 1),
      });
    });
  };

/** Come together in a point from all sides. */
export const gather =
  (shape: Shape, crowd: Crowd = {}): Film =>
  (time) => {
    const { count = 9, when: [from, to] = [0, 0.5], x = 0, y = -58, reach = 80, flat = 1, scale = 1, spin = 0 } = crowd;
    return many(count, (i, random) => {
      const late = random() * 0.3 * (to - from);
      const own = part(time, from + late, to);
      const angle = ((i + random() * 0.7) / count) * 2 * Math.PI + own * 0.8;
      const far = (1 - own * own) * reach * (0.75 + random() * 0.25);
      return show(shapeOf(shape, i), {
        x: x + Math.cos(angle) * far,
        y: y + Math.sin(angle) * far * flat,
        turn: (angle * 180) / Math.PI - 90 + spin * own,
        scale: scale * (1 - own * 0.3),
        opacity: own && own < 1 ? Math.min(1, own * 5) : 0,
      });
    });
  };

/** Circle around the body, those in front larger. */
export const circling =
  (shape: Shape, crowd: Crowd & { turns?: number; tall?: number; lean?: number } = {}): Film =>
  (time) => {
    const { count = 6, when: [from, to] = [0, 1], x = 0, y = -58, reach = 55, flat = 0.3 } = crowd;
    const { scale = 1, turns = 0.7, tall = 70, lean = 24 } = crowd;
    const own = part(time, from, to);
    if (time < from) return '';
    return many(count, (i, random) => {
      const angle = (i / count + own * turns) * 2 * Math.PI;
      const far = reach * (0.8 + random() * 0.3) * quick(part(own, -0.15, 0.3));
      return show(shapeOf(shape, i), {
        x: x + Math.cos(angle) * far,
        y: y + Math.sin(angle) * far * flat + (((i * 0.618) % 1) - 0.5) * tall,
        turn: ((i % 3) - 1) * lean,
        scale: scale * (0.9 + 0.2 * Math.sin(angle)),
        opacity: 1 - part(own, 0.7, 1),
      });
    });
  };

interface Shower extends Crowd {
  wide?: number;
  deep?: number;
  high?: number;
}

/** Fall one after another onto the ground and stay there a while. `lean` is in degrees. */
export const shower =
  (shape: Shape, crowd: Shower & { lean?: number } = {}): Film =>
  (time) => {
    const { count = 12, when: [from, to] = [0, 1], x = 0, y = 0, wide = 220, deep = 50, high = 170 } = crowd;
    const { scale = 1, lean = 0, spin = 0 } = crowd;
    const own = part(time, from, to);
    if (time < from) return '';
    return many(count, (i, random) => {
      const start = (i / count) * 0.5 - 0.12;
      const fall = part(own, start, start + 0.24);
      const [toX, toY] = [((((i * 0.618 + 0.2) % 1) - 0.5) * wide) | 0, (random() - 0.5) * deep];
      return show(shapeOf(shape, i), {
        x: x + toX - Math.tan((lean * Math.PI) / 180) * high * (1 - fall),
        y: y + toY - high * (1 - fall),
        turn: -lean + spin * (fall + random()),
        scale,
        opacity: fall ? 1 - part(own, start + 0.4, start + 0.65) : 0,
      });
    });
  };

/** Rise from the ground, swaying. */
export const rising =
  (shape: Shape, crowd: Shower = {}): Film =>
  (time) => {
    const { count = 9, when: [from, to] = [0, 1], x = 0, y = 0, wide = 90, deep = 20, high = 110, scale = 1 } = crowd;
    const own = part(time, from, to);
    if (time < from) return '';
    return many(count, (i, random) => {
      const start = random() * 0.35;
      const up = part(own, start, start + 0.65);
      return show(shapeOf(shape, i), {
        x: x + (((i * 0.618 + 0.3) % 1) - 0.5) * wide + Math.sin(up * 6 + i) * 5,
        y: y + (random() - 0.5) * deep - high * quick(up) * (0.7 + random() * 0.3),
        turn: Math.sin(up * 5 + i) * 18,
        scale: scale * (0.5 + 0.5 * quick(up)),
        opacity: up ? 1 - part(up, 0.6, 1) : 0,
      });
    });
  };
