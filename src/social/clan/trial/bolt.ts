import 'pixi.js/graphics';
import { type Container, Graphics, GraphicsContext, type PointData } from 'pixi.js';
import { getBezierPoint } from '#battle/effects/curves';
import { Progress } from '#battle/effects/Progress';
import { Ease, tween } from '#engine/tween';

/** Before all figures. */
const DEPTH = 940_000;
const SIZE = { light: 1.25, heavy: 2, last: 3.4 };
export type BoltSize = keyof typeof SIZE;

const TAIL = 105;
/** So much higher than both its ends the light would fly, and so much of the way further. */
const [BOW, AHEAD] = [150, 0.25];

/** It flies to the right. */
const comet = new GraphicsContext()
  .poly([-TAIL, 0, -8, -19, 12, 0, -8, 19])
  .fill({ color: 0x58c8ff, alpha: 0.45 })
  .circle(0, 0, 22)
  .fill({ color: 0x8fe2ff, alpha: 0.65 })
  .poly([-84, 0, -4, -10, 8, 0, -4, 10])
  .fill(0xe4faff)
  .circle(0, 0, 12)
  .fill(0xffffff);

/** Light flies in a bow from one point to the other. Darkness spares it while it has the label of whom it strikes. */
export function showBolt(
  field: Container,
  from: PointData,
  to: PointData,
  ms: number,
  size: BoltSize,
  label: string,
): void {
  const bolt = field.addChild(new Graphics({ context: comet, ...from, zIndex: DEPTH, label }));
  const over = { x: from.x + AHEAD * (to.x - from.x), y: Math.min(from.y, to.y) - BOW };
  const way = new Progress(field, (share) => {
    const { x, y } = getBezierPoint(share, from, over, to);
    bolt.rotation = Math.atan2(y - bolt.y, x - bolt.x);
    bolt.position.set(x, y);
    bolt.scale.set(SIZE[size] * Math.min(1, 0.3 + share));
  });
  tween(way)
    .to({ share: 1 }, ms, Ease.sineIn)
    .call(() => bolt.destroy());
}
