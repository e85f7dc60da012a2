/*
 * Builds one white star at load and shows it behind a figure as a short burst of light. Each call
 * puts a tinted Graphics with that shared shape beside the figure, and two tweens grow it, fade it
 * and destroy it.
 */
import 'pixi.js/graphics';
import { Graphics, GraphicsContext } from 'pixi.js';
import { chance } from '#battle/effects/chance';
import { heightOf } from '#battle/effects/figurePoints';
import { Ease, tween } from '#engine/tween';
import type { SpineSprite } from '#model/SpineSprite';

const MS = 300;
const RAYS = 13;
/** Of the figure's height. */
const SIZE = 0.85;

/** A star with uneven rays, 100 units from its middle to the longest. */
function star(size: number): number[] {
  return Array.from({ length: 2 * RAYS }, (_, i) => {
    // Odd points are notches at 46. Even ones are tips of 100 or 78: i = 2 gives 14 % 4 = 2, so
    // 100 - 22.
    const reach = size * (i % 2 ? 46 : 100 - 11 * ((i * 7) % 4));
    const angle = (i * Math.PI) / RAYS;
    return [reach * Math.cos(angle), reach * Math.sin(angle)];
  }).flat();
}
const shape = new GraphicsContext()
  .poly(star(1))
  .fill({ color: 0xffffff, alpha: 0.5 })
  .poly(star(0.78))
  .fill({ color: 0xffffff, alpha: 0.9 });

/** Light bursts out behind the figure, in that colour. */
export function showFlash(figure: SpineSprite, tint: number): void {
  const { parent, x, y, zIndex } = figure;
  if (!parent) return;
  const tall = heightOf(figure) * figure.scale.y;
  const flash = parent.addChild(new Graphics({ context: shape, tint, x, y: y - tall / 2, zIndex: zIndex - 0.001 }));
  flash.rotation = chance() * Math.PI;
  const size = (SIZE * tall) / 100;
  flash.scale.set(size / 3);
  tween(flash).to({ scale: size }, MS / 2, Ease.cubicOut);
  // Runs alongside the growth, which ends at 150 ms: this fades from 100 to 300 ms.
  tween(flash)
    .wait(MS / 3)
    .to({ alpha: 0 }, (2 * MS) / 3)
    .call(() => flash.destroy());
}
