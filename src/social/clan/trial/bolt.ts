import 'pixi.js/graphics';
import { Container, Graphics, GraphicsContext, type PointData } from 'pixi.js';
import { depths } from '#battle/effects/depths';
import { Progress } from '#battle/effects/Progress';
import { Ease, tween } from '#engine/tween';

const SIZE = { light: 1, heavy: 1.7, last: 2.6 };
export type BoltSize = keyof typeof SIZE;

/** From this share of its way on its end follows; it is there so long after its head. */
const [LEAVES, FOLLOWS_MS] = [0.85, 90];

/** Flies to the right: one unit long, its head at the end. */
const ray = new GraphicsContext()
  .poly([0, -5, 1, -17, 1, 17, 0, 5])
  .fill({ color: 0x58c8ff, alpha: 0.45 })
  .poly([0, -2, 1, -9, 1, 9, 0, 2])
  .fill(0xe4faff);
const head = new GraphicsContext()
  .circle(0, 0, 27)
  .fill({ color: 0x58c8ff, alpha: 0.4 })
  .circle(0, 0, 19)
  .fill({ color: 0x9fe6ff, alpha: 0.8 })
  .circle(0, 0, 12)
  .fill(0xffffff);

/** A ray of light shoots from one point into the other. Darkness spares it while it has the label of whom it strikes. */
export function showBolt(
  field: Container,
  from: PointData,
  to: PointData,
  ms: number,
  size: BoltSize,
  label: string,
): void {
  const bolt = field.addChild(new Container({ ...from, zIndex: depths.bolts, label }));
  const [tail, light] = [bolt.addChild(new Graphics(ray)), bolt.addChild(new Graphics(head))];
  const [across, down] = [to.x - from.x, to.y - from.y];
  const length = Math.hypot(across, down);
  bolt.rotation = Math.atan2(down, across);
  light.scale.set(SIZE[size]);
  // Up to 1 its head flies, up to 2 its end.
  const way = new Progress(bolt, (share) => {
    const first = Math.min(1, share);
    const last = Math.max(0, (share - LEAVES) / (2 - LEAVES));
    light.x = first * length;
    light.visible = share < 1;
    tail.x = last * length;
    tail.scale.set((first - last) * length, SIZE[size]);
  });
  tween(way)
    .to({ share: 1 }, ms, Ease.sineIn)
    .to({ share: 2 }, FOLLOWS_MS)
    .call(() => bolt.destroy({ children: true }));
}
