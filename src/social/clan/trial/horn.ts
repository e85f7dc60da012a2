import 'pixi.js/graphics';
import { Graphics, GraphicsContext, type PointData } from 'pixi.js';
import { boneOnField, heightOf } from '#battle/effects/figurePoints';
import { Ease, tween } from '#engine/tween';
import type { SpineSprite } from '#model/SpineSprite';

/** Of the beast's height: how long one unit of the antler is. */
const UNIT = 1 / 430;
/** It comes down before the beast's feet, where nobody strikes; so high it flies. */
const FALL = { aside: 0.13, down: 0.24, up: 84, upMs: 420, downMs: 400, turns: 2.5 };
/** It sticks in the ground. */
const STICKS = { angle: 200, deep: 22 };

/** As it grows on the beast, upwards from where it breaks. */
const antler = new GraphicsContext()
  .moveTo(7, 4)
  .bezierCurveTo(10, -18, 26, -32, 30, -56)
  .bezierCurveTo(33, -76, 24, -90, 30, -112)
  .bezierCurveTo(14, -100, 12, -88, 15, -74)
  .bezierCurveTo(6, -80, 0, -90, 0, -104)
  .bezierCurveTo(-12, -90, -8, -72, 6, -62)
  .bezierCurveTo(14, -56, 14, -46, 8, -36)
  .bezierCurveTo(-2, -42, -12, -50, -14, -64)
  .bezierCurveTo(-26, -48, -18, -30, -2, -22)
  .bezierCurveTo(-8, -14, -9, -4, -8, 4)
  .closePath()
  .fill(0xf0c566)
  .stroke({ width: 3.2, color: 0x1c2233, join: 'round' })
  .moveTo(3, -4)
  .bezierCurveTo(7, -19, 21, -34, 23, -55)
  .bezierCurveTo(25, -68, 20, -80, 22, -95)
  .stroke({ width: 4, color: 0xfff0b8, cap: 'round' })
  .moveTo(-5, -1)
  .quadraticCurveTo(0, 4, 6, -1)
  .stroke({ width: 5, color: 0xa8402a, cap: 'round' });

/** Where it breaks, on the field. */
export const hornOf = (beast: SpineSprite): PointData => boneOnField(beast, beast.ske?.skel.bonePosition('horn'));

/** One of the beast's antlers flies off and sticks in the ground, for the rest of the fight. */
export function breakHorn(beast: SpineSprite): void {
  const { parent, ske } = beast;
  if (!parent || !ske) return;
  const { skel } = ske;
  const tall = heightOf(beast) * beast.scale.y;
  const from = hornOf(beast);
  skel.shows = (slot) => slot !== 'horn';
  const piece = parent.addChild(new Graphics({ context: antler, ...from, scale: tall * UNIT, label: beast.label }));
  const ground = { x: beast.x + FALL.aside * tall, y: beast.y + FALL.down * tall };
  piece.zIndex = ground.y;
  // Its edges are smooth then, however it turns.
  piece.cacheAsTexture({ antialias: true, resolution: 2 });
  // The shape would hold on to it for ever.
  piece.once('removed', () => piece.destroy());
  tween(piece).to({ x: ground.x, angle: STICKS.angle - 360 * FALL.turns }, FALL.upMs + FALL.downMs);
  tween(piece)
    .to({ y: from.y - FALL.up }, FALL.upMs, Ease.sineOut)
    .to({ y: ground.y - STICKS.deep }, FALL.downMs, Ease.sineIn);
}
