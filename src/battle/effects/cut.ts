import 'pixi.js/graphics';
import { Graphics, GraphicsContext } from 'pixi.js';
import { heightOf } from '#battle/effects/figurePoints';
import { Ease, tween } from '#engine/tween';
import type { SpineSprite } from '#model/SpineSprite';

/** It runs through the field, is there for so long, and closes. */
const [RUN_MS, STAYS_MS, CLOSES_MS] = [60, 50, 200];
/** It falls by such an angle on its way across. */
const FALL = 0.42;
/** Before all figures, behind the numbers. */
const DEPTH = 950_000;

const light = new GraphicsContext()
  .poly([-620, 0, 0, -30, 620, 0, 0, 30])
  .fill({ color: 0xffb84a, alpha: 0.22 })
  .poly([-620, 0, 0, -18, 620, 0, 0, 18])
  .fill({ color: 0xffdc8c, alpha: 0.45 })
  .poly([-620, 0, 0, -8, 620, 0, 0, 8])
  .fill(0xffffff);

/** A cut of light through the whole field, and through whoever is struck down. */
export function showCut(from: SpineSprite, to: SpineSprite): void {
  const { parent, label, x, y, scale } = to;
  if (!parent) return;
  const side = from.x < x ? 1 : -1;
  const cut = parent.addChild(new Graphics({ context: light, label, x, y: y - (heightOf(to) * scale.y) / 2 }));
  cut.rotation = side * FALL;
  cut.scale.set(0.15, 1.5);
  cut.zIndex = DEPTH;
  tween(cut)
    .to({ scaleX: 1, scaleY: 1 }, RUN_MS, Ease.cubicOut)
    .wait(STAYS_MS)
    .to({ scaleY: 0 }, CLOSES_MS, Ease.cubicIn)
    .call(() => cut.destroy());
}
