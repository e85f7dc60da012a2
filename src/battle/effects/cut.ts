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

/**
 * Light cuts through whoever is struck down, and through nobody else, on the way on which the blow comes. It may begin as
 * far away as the weapon.
 */
export function showCut(from: SpineSprite, to: SpineSprite, fromWeapon = false): void {
  const { parent, label, x, zIndex } = to;
  if (!parent) return;
  const tall = heightOf(to) * to.scale.y;
  const y = to.y - tall / 2;
  const weapon = weaponOnField(from);
  const cut = parent.addChild(new Graphics({ context: light, label, x, y, zIndex: zIndex + 0.001 }));
  const [dx, dy] = [x - weapon.x, y - weapon.y];
  const far = Math.hypot(dx, dy);
  cut.rotation = Math.atan2(dy, dx);
  const reach = REACH * Math.max(tall / 2, halfOf(to));
  const length = fromWeapon ? (far + reach) / 2 : reach;
  // How far its middle is from his, as a share of the way back to the weapon.
  const back = fromWeapon && far ? (far - length) / far : 0;
  cut.position.set(x - back * dx, y - back * dy);
  cut.scale.set(length / 4, 1.6 * WIDTH * reach);
  tween(cut)
    .to({ scaleX: length, scaleY: WIDTH * reach }, OPENS_MS, Ease.cubicOut)
    .wait(STAYS_MS)
    .to({ scaleY: 0 }, CLOSES_MS, Ease.cubicIn)
    .call(() => cut.destroy());
}
