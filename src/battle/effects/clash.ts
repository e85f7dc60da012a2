/*
 * Shows two weapons meeting: a spark between them, a ring on the ground and, the first time, a
 * word above. All of it is put on the field that both figures share. Spark and word run on tweens
 * of their own and destroy themselves at the end, so the caller has nothing to clear away.
 */
import 'pixi.js/graphics';
import { type Container, Graphics, GraphicsContext, type PointData } from 'pixi.js';
import { depths } from '#battle/effects/depths';
import { heightOf, weaponOnField } from '#battle/effects/figurePoints';
import { showRing } from '#battle/effects/ring';
import { Ease, tween } from '#engine/tween';
import type { SpineSprite } from '#model/SpineSprite';
import { createComponent } from '#ui/screens';

const [OPENS_MS, CLOSES_MS] = [90, 260];
/** On figures of usual size. */
const SIZE = 76;
const RING = 1.2;
/** It stands above both for so long. */
const WORD = { size: 0.8, from: 1.5, above: 1.3, opensMs: 110, staysMs: 320, closesMs: 140 };

const spark = new GraphicsContext()
  .star(0, 0, 8, 1, 0.3)
  .fill({ color: 0xffc64a, alpha: 0.55 })
  .star(0, 0, 8, 0.72, 0.2)
  .fill({ color: 0xffeaa8, alpha: 0.8 })
  .star(0, 0, 4, 0.8, 0.1)
  .fill(0xffffff);

/** The weapons of two meet between them, for the first time under a word. */
export function showClash(one: SpineSprite, other: SpineSprite, isFirst: boolean): void {
  const field = one.parent;
  // Their positions are averaged as they are, which makes sense only within one parent.
  if (!field || other.parent !== field) return;
  const [from, to] = [weaponOnField(one), weaponOnField(other)];
  const x = (one.x + other.x) / 2;
  // Whoever lunges far isn't hidden by it.
  const zIndex = Math.min(one.zIndex, other.zIndex) - 0.001;
  const star = showSpark(field, { x, y: (from.y + to.y) / 2 }, one.scale.y, zIndex);
  // It is in the light with them.
  star.label = one.label;
  showRing(field, { x, y: (one.y + other.y) / 2 }, RING * one.scale.y);
  if (!isFirst) return;
  const word = createComponent('clashWord');
  word.setAnchor(0.5);
  Object.assign(word, {
    x,
    y: one.y - WORD.above * heightOf(one) * one.scale.y,
    label: one.label,
    zIndex: depths.bursts,
  });
  // It comes down from 1.2 to 0.8 and is gone after 110 + 320 + 140 = 570 ms.
  field.addChild(word).scale.set(WORD.from * WORD.size);
  tween(word)
    .to({ scale: WORD.size }, WORD.opensMs, Ease.cubicIn)
    .wait(WORD.staysMs)
    .to({ alpha: 0 }, WORD.closesMs)
    .call(() => word.destroy({ children: true }));
}

export function showSpark(field: Container, { x, y }: PointData, scale: number, zIndex: number): Graphics {
  const star = field.addChild(new Graphics({ context: spark, x, y, zIndex }));
  // The star is drawn with a radius of 1, so its scale is its radius on the field: for a figure at
  // scale 1 it grows from 19 to 76, then turns and shrinks to nothing.
  const size = SIZE * scale;
  star.scale.set(size / 4);
  tween(star)
    .to({ scale: size }, OPENS_MS, Ease.cubicOut)
    .to({ scale: 0, rotation: 0.6 }, CLOSES_MS, Ease.cubicIn)
    .call(() => star.destroy());
  return star;
}
