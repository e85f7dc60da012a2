/*
 * Draws a flat double ring at the bottom of a field, which grows, fades and then destroys itself.
 */
import 'pixi.js/graphics';
import { type Container, Graphics, GraphicsContext, type PointData } from 'pixi.js';
import { pinToBottom } from '#battle/effects/pins';
import { Ease, tween } from '#engine/tween';

const RUN_MS = 420;
const SMALL = 0.25;

/**
 * All waves share it: destroying a Graphics leaves alone a context that was passed to it.
 */
const ring = new GraphicsContext()
  .ellipse(0, 0, 100, 27)
  .stroke({ width: 9, color: 0xfff0c4, alpha: 0.75 })
  .ellipse(0, 0, 84, 21)
  .stroke({ width: 4, color: 0xffffff, alpha: 0.6 });

/** A wave runs out over the ground from where something heavy comes down. */
export function showRing(field: Container, { x, y }: PointData, size: number): void {
  const wave = field.addChild(new Graphics(ring));
  pinToBottom(field, wave);
  wave.position.set(x, y);
  // At size 1 the outer radius runs from 25 to 100.
  wave.scale.set(SMALL * size);
  tween(wave)
    .to({ scale: size, alpha: 0 }, RUN_MS, Ease.sineOut)
    .call(() => wave.destroy());
}
