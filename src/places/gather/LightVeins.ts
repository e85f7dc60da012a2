import { Container, Graphics, GraphicsContext, Mesh, MeshGeometry, Texture } from 'pixi.js';

/** So many steps run from one point to the next. */
const STEPS = 8;
/** From the floor through plinth and stones to the roots of each plant, in the order in which these come loose. */
const ways = [
  [180, 393, 183, 350, 178, 304, 152, 268, 126, 228, 120, 180, 114, 138],
  [180, 393, 183, 350, 178, 304, 206, 268, 234, 228, 240, 180, 246, 138],
  [180, 393, 183, 350, 178, 304, 184, 262, 177, 220, 183, 180, 181, 138],
].map(smoothed);
const POINTS = ways[0].length / 2;
/** At each point, of length 1. */
const across = ways.map((way) =>
  Array.from({ length: POINTS }, (_, point) => {
    const [before, after] = [2 * Math.max(0, point - 1), 2 * Math.min(POINTS - 1, point + 1)];
    const [x, y] = [way[after] - way[before], way[after + 1] - way[before + 1]];
    return [-y / Math.hypot(x, y), x / Math.hypot(x, y)];
  }),
);
/** One upon the other. */
const LOOKS = [
  { breadth: 34, tint: 0xff9a3a, alpha: 0.1 },
  { breadth: 20, tint: 0xffa84a, alpha: 0.16 },
  { breadth: 10, tint: 0xffc04a, alpha: 0.3 },
  { breadth: 3.4, tint: 0xfff0c0, alpha: 0.9 },
];
/** Light that runs up on the light: how long it is as a share of the way, how many at a time, and how long each takes. */
const PULSE = { length: 0.14, count: 2, ms: 620 };
const PULSE_LOOK = { breadth: 7, tint: 0xffffff, alpha: 0.5 };
/** Light narrows towards its ends, over such a share of the way. */
const TIP = 0.06;
/** Where the light has left the floor, its end is a spark. */
const spark = [
  [22, 0.12],
  [13, 0.25],
  [6, 0.8],
].reduce(
  (context, [radius, alpha]) => context.circle(0, 0, radius).fill({ color: 0xffd890, alpha }),
  new GraphicsContext(),
);

/** Ways on which light runs up out of the floor. */
export class LightVeins extends Container {
  private readonly light = LOOKS.map((look) => this.addChild(new Ribbons(look)));
  private readonly pulses = Array.from({ length: PULSE.count }, () => this.addChild(new Ribbons(PULSE_LOOK)));
  private readonly sparks = ways.map(() => this.addChild(new Graphics(spark)));

  constructor() {
    super({ blendMode: 'add', eventMode: 'none' });
  }

  /** Each head tells how far the light has come on that way, the tail how much of all ways it has left again. */
  flow(now: number, heads: number[], tail: number): void {
    this.visible = heads.some((head) => head > tail);
    if (!this.visible) return;
    for (const ribbons of this.light) ribbons.lay(tail, heads);
    for (let index = 0; index < PULSE.count; index++) {
      const at = (now / PULSE.ms + index / PULSE.count) % 1;
      this.pulses[index].lay(Math.max(tail, at - PULSE.length), heads, at);
    }
    for (let index = 0; index < ways.length; index++) {
      const end = this.sparks[index];
      end.visible = tail > 0 && heads[index] > tail;
      end.position.set(placeOn(ways[index], tail, 0), placeOn(ways[index], tail, 1));
    }
  }
}

/** One on each way. Only their corners move: to draw lines anew in each frame would take too long. */
class Ribbons extends Mesh<MeshGeometry> {
  private readonly breadth: number;

  constructor({ breadth, tint, alpha }: (typeof LOOKS)[number]) {
    const corners = 2 * POINTS * ways.length;
    const geometry = new MeshGeometry({
      positions: new Float32Array(2 * corners),
      uvs: new Float32Array(2 * corners),
      indices: new Uint32Array(
        ways.flatMap((_, way) =>
          Array.from({ length: POINTS - 1 }, (_, point) =>
            [0, 1, 2, 1, 3, 2].map((corner) => 2 * (way * POINTS + point) + corner),
          ).flat(),
        ),
      ),
    });
    geometry.batchMode = 'batch';
    super({ geometry, texture: Texture.WHITE, tint, alpha });
    this.breadth = breadth;
  }

  /** From that share of all ways to one of each, or to the same of all if that is nearer. */
  lay(from: number, ends: number[], nearest = 1): void {
    const { positions } = this.geometry;
    let at = 0;
    for (let index = 0; index < ways.length; index++) {
      const way = ways[index];
      const to = Math.max(from, Math.min(ends[index], nearest));
      for (let point = 0; point < POINTS; point++) {
        const share = Math.min(to, Math.max(from, point / (POINTS - 1)));
        const x = placeOn(way, share, 0);
        const y = placeOn(way, share, 1);
        const half = (this.breadth / 2) * Math.sqrt(Math.min(1, (share - from) / TIP, (to - share) / TIP));
        const [acrossX, acrossY] = across[index][point];
        positions[at++] = x - half * acrossX;
        positions[at++] = y - half * acrossY;
        positions[at++] = x + half * acrossX;
        positions[at++] = y + half * acrossY;
      }
    }
    this.geometry.getBuffer('aPosition').update();
  }
}

/** Across (0) or down (1), at that share of the way. */
function placeOn(way: number[], share: number, axis: 0 | 1): number {
  const steps = way.length / 2 - 1;
  const step = Math.min(steps - 1, Math.floor(share * steps));
  const place = way[2 * step + axis];
  return place + (share * steps - step) * (way[2 * step + 2 + axis] - place);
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
