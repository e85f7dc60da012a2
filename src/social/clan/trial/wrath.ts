import 'pixi.js/graphics';
import { Graphics, GraphicsContext } from 'pixi.js';
import { heightOf } from '#battle/effects/figurePoints';
import { Ease, stopTweens, tween } from '#engine/tween';
import type { SpineSprite } from '#model/SpineSprite';

/** So many that nobody sees them. */
const RINGS = 44;
const COLOR = 0xff5a1e;
/** Of the beast's height: how large its glow is, and how high its middle. */
const [SIZE, MIDDLE] = [0.62, 0.56];
const CALMS_MS = 500;
const PULSE = { from: 0.55, to: 1, ms: 620 };

/** Brighter towards the middle, with a radius of 100 units. */
const glow = new GraphicsContext();
for (let i = 0; i < RINGS; i++) glow.circle(0, 0, 100 - (i * 90) / RINGS).fill({ color: COLOR, alpha: 0.013 });

/** From now on the air behind the beast glows with its anger. */
export function showWrath(beast: SpineSprite): Graphics | null {
  const { parent, x, y, zIndex } = beast;
  if (!parent) return null;
  const tall = heightOf(beast) * beast.scale.y;
  const light = parent.addChild(new Graphics({ context: glow, x, y: y - MIDDLE * tall, zIndex: zIndex - 0.001 }));
  Object.assign(light, { alpha: 0, blendMode: 'add', label: beast.label });
  light.scale.set((SIZE * tall) / 100);
  tween(light)
    .to({ alpha: PULSE.to }, PULSE.ms, Ease.sineInOut)
    .to({ alpha: PULSE.from }, PULSE.ms, Ease.sineInOut)
    .loop();
  light.once('removed', () => {
    stopTweens(light);
    light.destroy();
  });
  return light;
}

/** It is over. */
export function calm(light: Graphics): void {
  stopTweens(light);
  tween(light)
    .to({ alpha: 0 }, CALMS_MS)
    .call(() => light.removeFromParent());
}
