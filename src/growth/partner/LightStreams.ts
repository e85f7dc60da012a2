/*
 * Draws glowing streams with beads into a single Graphics that is added to the given node once.
 * Each draw replaces the whole picture, so the caller passes all streams every time, with their
 * present reach.
 */
import { Graphics, type PointData } from 'pixi.js';
import type { UINode } from '#ui/UINode';

/** From where, to where, and how far the light has come: 0 to 1. */
export type Stream = [from: PointData, to: PointData, reach: number];

const layers = [
  { width: 16, color: 0xffc95a, alpha: 0.16 },
  { width: 8, color: 0xffd98a, alpha: 0.4 },
  { width: 2.4, color: 0xfffdf0, alpha: 1 },
];
const STEPS = 20;

/** Light that runs from some partners into another one. */
export class LightStreams {
  private readonly pen = new Graphics();

  constructor(place: UINode) {
    place.addChild(this.pen);
  }

  /**
   * An empty array simply wipes the light away.
   */
  draw(streams: Stream[]): void {
    this.pen.clear();
    for (const stream of streams) this.drawOne(...stream);
  }

  private drawOne(from: PointData, to: PointData, reach: number): void {
    // Reach shortens the curve instead of scaling it: with reach 0.5 the 21 points cover shares 0
    // to 0.5.
    const points = Array.from({ length: STEPS + 1 }, (_, step) => onCurve(from, to, (reach * step) / STEPS));
    // Wide and faint comes first, so the thin bright core lies on top.
    for (const layer of layers) {
      this.pen.moveTo(points[0].x, points[0].y);
      for (const { x, y } of points.slice(1)) this.pen.lineTo(x, y);
      this.pen.stroke({ ...layer, cap: 'round', join: 'round' });
    }
    // Beads, larger towards the end.
    for (const [index, { x, y }] of points.entries()) {
      // Fixed arithmetic scatters the beads, so they don't jump between frames: index 0 gives size
      // 1.5 and aside -8, index 20 gives 3.1 and 8.
      const [size, aside] = [1.5 + ((index * 7) % 5) * 0.5 + index * 0.08, (((index * 13) % 9) - 4) * 2];
      this.pen.circle(x + aside, y, size * 2.4).fill({ color: 0xffd36b, alpha: 0.35 });
      this.pen.circle(x + aside, y, size).fill({ color: 0xfffdf0 });
    }
  }
}

/** Leaves and arrives upright. */
function onCurve(from: PointData, to: PointData, share: number): PointData {
  const rest = 1 - share;
  const middle = (from.y + to.y) / 2;
  const along = (a: number, b: number, c: number, d: number) =>
    rest ** 3 * a + 3 * rest ** 2 * share * b + 3 * rest * share ** 2 * c + share ** 3 * d;
  // From (0, 0) to (100, 200), share 0.25 gives about (15.6, 59.4): mostly downwards at first,
  // then across.
  return { x: along(from.x, from.x, to.x, to.x), y: along(from.y, middle, middle, to.y) };
}
