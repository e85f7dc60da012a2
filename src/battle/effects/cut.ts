import 'pixi.js/graphics';
import { Graphics, GraphicsContext } from 'pixi.js';
import { halfOf, heightOf, weaponOnField } from '#battle/effects/figurePoints';
import { Ease, tween } from '#engine/tween';
import type { SpineSprite } from '#model/SpineSprite';

/** It tears open, is there for so long, and closes. */
const [OPENS_MS, STAYS_MS, CLOSES_MS] = [60, 60, 200];
/** On either side of the middle, of half his height or breadth. */
const REACH = 1.2;
/** Of half its length. */
const WIDTH = 0.14;

const blade = (width: number): number[] => [-1, 0, 0.2, -width, 1, 0, 0.2, width];
const light = new GraphicsContext()
  .poly(blade(1))
  .fill({ color: 0xffb84a, alpha: 0.3 })
  .poly(blade(0.62))
  .fill({ color: 0xffdc8c, alpha: 0.6 })
  .poly(blade(0.34))
  .fill(0xffffff);

/** Light cuts through whoever is struck down, and through nobody else, on the way on which the blow comes. */
export function showCut(from: SpineSprite, to: SpineSprite): void {
  const { parent, label, x, zIndex } = to;
  if (!parent) return;
  const tall = heightOf(to) * to.scale.y;
  const y = to.y - tall / 2;
  const weapon = weaponOnField(from);
  const cut = parent.addChild(new Graphics({ context: light, label, x, y, zIndex: zIndex + 0.001 }));
  cut.rotation = Math.atan2(y - weapon.y, x - weapon.x);
  const length = REACH * Math.max(tall / 2, halfOf(to));
  cut.scale.set(length / 4, 1.6 * WIDTH * length);
  tween(cut)
    .to({ scaleX: length, scaleY: WIDTH * length }, OPENS_MS, Ease.cubicOut)
    .wait(STAYS_MS)
    .to({ scaleY: 0 }, CLOSES_MS, Ease.cubicIn)
    .call(() => cut.destroy());
}
