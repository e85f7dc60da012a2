import { Graphics, type StrokeStyle } from 'pixi.js';

/** So many steps run from one point to the next. */
const STEPS = 8;
/** From the floor through plinth and stones to the roots of each plant, in the order in which these come loose. */
const ways = [
  [180, 393, 183, 350, 178, 304, 152, 268, 126, 228, 120, 180, 114, 138],
  [180, 393, 183, 350, 178, 304, 206, 268, 234, 228, 240, 180, 246, 138],
  [180, 393, 183, 350, 178, 304, 184, 262, 177, 220, 183, 180, 181, 138],
].map(smoothed);
const LOOKS = [
  { width: 34, color: 0xff9a3a, alpha: 0.1 },
  { width: 20, color: 0xffa84a, alpha: 0.16 },
  { width: 10, color: 0xffc04a, alpha: 0.3 },
  { width: 3.4, color: 0xfff0c0, alpha: 0.9 },
];
/** Light that runs up on the light: how long it is as a share of the way, how many at a time, and how long each takes. */
const PULSE = { length: 0.14, count: 2, ms: 620, width: 7, color: 0xffffff, alpha: 0.5 };
/** Where the light has left the floor, its end is a spark: how large, and how bright. */
const SPARK = [
  [22, 0.12],
  [13, 0.25],
  [6, 0.8],
];

/** Ways on which light runs up out of the floor. */
export class LightVeins extends Graphics {
  constructor() {
    super({ blendMode: 'add' });
  }

  /** Each head tells how far the light has come on that way, the tail how much of all ways it has left again. */
  flow(now: number, heads: number[], tail: number): void {
    this.clear();
    for (const [index, head] of heads.entries()) {
      if (head <= tail) continue;
      for (const look of LOOKS) this.trace(ways[index], tail, head, look);
      if (tail)
        for (const [radius, alpha] of SPARK)
          this.circle(...pointOf(ways[index], tail), radius).fill({ color: 0xffd890, alpha });
      for (let pulse = 0; pulse < PULSE.count; pulse++) {
        const at = (now / PULSE.ms + pulse / PULSE.count) % 1;
        const [from, to] = [Math.max(tail, at - PULSE.length), Math.min(head, at)];
        if (from < to) this.trace(ways[index], from, to, PULSE);
      }
    }
  }

  private trace(way: number[], from: number, to: number, look: StrokeStyle): void {
    this.moveTo(...pointOf(way, from));
    const steps = way.length / 2 - 1;
    for (let step = Math.floor(from * steps) + 1; step < to * steps; step++)
      this.lineTo(way[2 * step], way[2 * step + 1]);
    this.lineTo(...pointOf(way, to));
    this.stroke({ ...look, cap: 'round' });
  }
}

/** At that share of the way. */
function pointOf(way: number[], share: number): [x: number, y: number] {
  const steps = way.length / 2 - 1;
  const step = Math.min(steps - 1, Math.floor(share * steps));
  const [x, y, nextX, nextY] = way.slice(2 * step, 2 * step + 4);
  const part = share * steps - step;
  return [x + part * (nextX - x), y + part * (nextY - y)];
}

/** A curve through all points. */
function smoothed(points: number[]): number[] {
  const last = points.length / 2 - 1;
  const coordinate = (index: number, axis: number) => points[2 * Math.min(last, Math.max(0, index)) + axis];
  const between = (index: number, t: number, axis: number): number => {
    const [before, from, to, after] = [-1, 0, 1, 2].map((step) => coordinate(index + step, axis));
    const bend = 2 * before - 5 * from + 4 * to - after;
    return from + 0.5 * t * (to - before + t * (bend + t * (3 * (from - to) + after - before)));
  };
  const curve = Array.from({ length: last * STEPS }, (_, step) =>
    [0, 1].map((axis) => between(Math.floor(step / STEPS), (step % STEPS) / STEPS, axis)),
  );
  return [...curve.flat(), coordinate(last, 0), coordinate(last, 1)];
}
