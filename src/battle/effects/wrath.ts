import { type Container, Graphics } from 'pixi.js';
import { heightOf } from '#battle/effects/figurePoints';
import { halo } from '#battle/effects/halo';
import { Ease, stopTweens, tween } from '#engine/tween';
import type { SpineSprite } from '#model/SpineSprite';

/** Of the monster's height: how large its glow is, and how high its middle. */
const [SIZE, MIDDLE] = [0.62, 0.56];
const CALMS_MS = 500;
const PULSE = { from: 0.55, to: 1, ms: 620 };

/** With a radius of 100 units. */
const glow = halo(0xff5a1e, 100, 0.013);

const still = { x: 0, y: 0, zIndex: 0, scale: { y: 1 } };

/** From now on the air behind the monster glows with its anger. A glow that it carries itself goes wherever it goes. */
export function showWrath(monster: SpineSprite, field: Container | null = monster.parent): Graphics | null {
  if (!field) return null;
  const { x, y, zIndex, scale } = field === monster ? still : monster;
  const tall = heightOf(monster) * scale.y;
  const light = new Graphics({ context: glow, x, y: y - MIDDLE * tall, zIndex: zIndex - 0.001 });
  field.addChildAt(light, 0);
  Object.assign(light, { alpha: 0, blendMode: 'add', label: monster.label });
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
