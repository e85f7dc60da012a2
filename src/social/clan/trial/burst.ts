/*
 * Draws a burst of light that opens fast, then grows a little more while it fades, and removes
 * itself. The shapes are built once when the module loads, and each burst draws them again at its
 * own size and tint.
 */
import 'pixi.js/graphics';
import { type Container, Graphics, GraphicsContext, type PointData } from 'pixi.js';
import { chance } from '#battle/effects/chance';
import { depths } from '#battle/effects/depths';
import { Ease, tween } from '#engine/tween';

const [OPENS_MS, FADES_MS] = [90, 260];
const RAYS = 14;

/** A glow with thin rays, 100 units from its middle to the longest. */
const light = new GraphicsContext()
  .circle(0, 0, 50)
  .fill({ color: 0xffffff, alpha: 0.14 })
  .circle(0, 0, 36)
  .fill({ color: 0xffffff, alpha: 0.22 })
  .circle(0, 0, 24)
  .fill({ color: 0xffffff, alpha: 0.4 });
for (let i = 0; i < RAYS; i++) {
  const angle = (2 * Math.PI * i) / RAYS;
  const [cos, sin] = [Math.cos(angle), Math.sin(angle)];
  // Even rays are long and broad, odd ones short and thin, so the star looks uneven: the first
  // four reach 100, 65, 74 and 39, then the pattern repeats.
  const reach = 100 - 13 * ((i * 5) % 4) - (i % 2 ? 22 : 0);
  const half = i % 2 ? 3 : 5;
  light.poly([-half * sin, half * cos, reach * cos, reach * sin, half * sin, -half * cos]).fill(0xffffff);
}
const core = new GraphicsContext().circle(0, 0, 15).fill(0xffffff);

/** Light bursts out where a blow lands. What stands in the dark meanwhile has another label. */
export function showBurst(field: Container, at: PointData, size: number, tint: number, label: string): void {
  const burst = field.addChild(new Graphics({ context: light, tint, ...at, zIndex: depths.bursts, label }));
  burst.blendMode = 'add';
  burst.rotation = chance() * Math.PI;
  burst.addChild(new Graphics(core));
  // The shape is 100 units in radius, so `size` is the radius once open: 250 gives a scale of 2.5,
  // starting from a third of that.
  const scale = size / 100;
  burst.scale.set(scale / 3);
  tween(burst)
    .to({ scale }, OPENS_MS, Ease.cubicOut)
    .to({ scale: 1.15 * scale, alpha: 0 }, FADES_MS, Ease.sineIn)
    .call(() => burst.destroy({ children: true }));
}
