/*
 * Draws a puff that spreads and rises while it fades, then destroys itself.
 */
import 'pixi.js/graphics';
import { type Container, Graphics } from 'pixi.js';
import { puff } from '#battle/effects/puff';
import { Ease, tween } from '#engine/tween';

const COLOR = 0xf4e6cf;
const MS = 420;

/** Dust that flies up where somebody lands, or sets off. */
export function showDust(field: Container, x: number, y: number, size: number): void {
  const dust = field.addChild(new Graphics({ context: puff, tint: COLOR }));
  dust.position.set(x, y);
  dust.scale.set(0.4 * size, 0.5 * size);
  dust.zIndex = y + 1;
  tween(dust).to({ scaleX: 1.5 * size, scaleY: size, y: y - 10 * size }, MS, Ease.cubicOut);
  // Runs beside the tween above: 105 ms of waiting and 315 of fading end with its 420.
  tween(dust)
    .wait(MS / 4)
    .to({ alpha: 0 }, (3 * MS) / 4)
    .call(() => dust.destroy());
}
