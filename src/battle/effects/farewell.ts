import 'pixi.js/graphics';
import { Graphics, GraphicsContext } from 'pixi.js';
import { boneOnField, heightOf } from '#battle/effects/figurePoints';
import type { Scraps } from '#battle/effects/Scraps';
import { Ease, tween } from '#engine/tween';
import type { SpineSprite } from '#model/SpineSprite';

/** Each ring lies on the larger ones. */
const glow = [1, 0.82, 0.64, 0.46].reduce(
  (light, radius) => light.circle(0, 0, radius).fill({ color: 0xffd78a, alpha: 0.16 }),
  new GraphicsContext(),
);
/** Of the height of whoever lies there: half its length, and half its height. */
const REACH = { x: 0.66, y: 0.42 };
/** Of the time: until it is there. */
const KINDLES = 0.2;
const MOTES = 12;

/** Warm light spreads from whoever lies there, and rises with him. */
export function showFarewell(figure: SpineSprite, scraps: Scraps | null | undefined, up: number, ms: number): void {
  const { parent, zIndex, scale } = figure;
  const tall = heightOf(figure) * scale.y;
  if (!parent || !tall) return;
  const { x, y } = boneOnField(figure, figure.ske?.skel.bonePosition('chest'));
  scraps?.throw('motes', MOTES, { x, y: figure.y }, { size: scale.y, height: figure.y - y });
  const light = parent.addChild(new Graphics({ context: glow, x, y, zIndex: zIndex - 0.001 }));
  light.scale.set(0);
  tween(light).to({ y: y - up }, ms, Ease.sineInOut);
  tween(light)
    .to({ scaleX: REACH.x * tall, scaleY: REACH.y * tall }, KINDLES * ms, Ease.sineOut)
    .to({ alpha: 0 }, (1 - KINDLES) * ms, Ease.sineIn)
    .call(() => light.destroy());
}
