import 'pixi.js/graphics';
import { Container, Graphics, GraphicsContext, type PointData } from 'pixi.js';
import { depths } from '#battle/effects/depths';
import { Progress } from '#battle/effects/Progress';
import { Ease, tween } from '#engine/tween';
import type { Mark } from '#social/clan/trial/marks';

const SIZE = { light: 1, heavy: 1.7, last: 2.6 };
export type BoltSize = keyof typeof SIZE;

/** From this share of its way on its end follows; it is there so long after its head. */
const [LEAVES, FOLLOWS_MS] = [0.85, 90];

interface Light {
  ray: GraphicsContext;
  head: GraphicsContext;
}

/** Flies to the right: the ray is one unit long, the head at its end. From its edge to its core it gets paler. */
const lightOf = (edge: number, middle: number, core: number): Light => ({
  ray: new GraphicsContext()
    .poly([0, -5, 1, -17, 1, 17, 0, 5])
    .fill({ color: edge, alpha: 0.45 })
    .poly([0, -2, 1, -9, 1, 9, 0, 2])
    .fill(core),
  head: new GraphicsContext()
    .circle(0, 0, 27)
    .fill({ color: edge, alpha: 0.4 })
    .circle(0, 0, 19)
    .fill({ color: middle, alpha: 0.8 })
    .circle(0, 0, 12)
    .fill(0xffffff),
});
const golden = lightOf(0xffa62e, 0xffd98a, 0xfff4d0);
/** It has the colour of the mark that it will leave. */
const lights: Partial<Record<Mark, Light>> = {
  fire: lightOf(0xff4a1a, 0xff9a3c, 0xffe0a0),
  ice: lightOf(0x58c8ff, 0x9fe6ff, 0xe4faff),
  thunder: lightOf(0x7a4cff, 0xb9a0ff, 0xeee6ff),
};

interface Look {
  size: BoltSize;
  mark: Mark;
  label: string;
}

/** A ray of light shoots from one point into the other. Darkness spares it while it has the label of whom it strikes. */
export function showBolt(field: Container, from: PointData, to: PointData, ms: number, look: Look): void {
  const { size, mark, label } = look;
  const bolt = field.addChild(new Container({ ...from, zIndex: depths.bolts, label }));
  const { ray, head } = lights[mark] ?? golden;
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
