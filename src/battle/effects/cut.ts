import 'pixi.js/graphics';
import { Graphics, GraphicsContext, type PointData } from 'pixi.js';
import { halfOf, heightOf, weaponOnField } from '#battle/effects/figurePoints';
import { JoinerType } from '#consts/JoinerType';
import { Ease, tween } from '#engine/tween';
import type { JoinerInfo } from '#model/JoinerInfo';
import type { SpineSprite } from '#model/SpineSprite';

/** It tears open, is there for so long, and closes. */
const [OPENS_MS, STAYS_MS, CLOSES_MS] = [60, 60, 200];
/** On either side of the middle, of half his height or breadth. */
const REACH = 1.2;
/** Of half its length. */
const WIDTH = 0.14;
/** By whose blow it is: its light, how much broader and longer it is. */
const looks = {
  [JoinerType.WARRIOR]: { tint: 0xffffff, width: 1.7, reach: 0.9 },
  [JoinerType.ARCHER]: { tint: 0xc8ffb8, width: 0.6, reach: 1.6 },
  [JoinerType.ENCHANTER]: { tint: 0xffc0ec, width: 1.2, reach: 1 },
  [JoinerType.WIZARD]: { tint: 0xb4e4ff, width: 1, reach: 1.1 },
};

const blade = (width: number): number[] => [-1, 0, 0.2, -width, 1, 0, 0.2, width];
const light = new GraphicsContext()
  .poly(blade(1))
  .fill({ color: 0xffb84a, alpha: 0.3 })
  .poly(blade(0.62))
  .fill({ color: 0xffdc8c, alpha: 0.6 })
  .poly(blade(0.34))
  .fill(0xffffff);

/**
 * Light cuts through whoever is struck, on the way on which the blow comes. It may begin as far away as the weapon, and be
 * broader than usual. His feet are at the point, or on their way there.
 */
export function showCut(
  { spine: from, type }: JoinerInfo,
  to: SpineSprite,
  fromWeapon: boolean,
  breadth: number,
  { x, y: foot }: PointData,
): void {
  const { parent, label, zIndex } = to;
  if (!parent || !from) return;
  const look = looks[type as JoinerType] ?? looks.warrior;
  const tall = heightOf(to) * to.scale.y;
  const y = foot - tall / 2;
  const weapon = weaponOnField(from);
  const [dx, dy] = [x - weapon.x, y - weapon.y];
  const far = Math.hypot(dx, dy);
  const reach = look.reach * REACH * Math.max(tall / 2, halfOf(to));
  const length = fromWeapon ? (far + reach) / 2 : reach;
  // How far its middle is from his, as a share of the way back to the weapon.
  const back = fromWeapon && far ? (far - length) / far : 0;
  const width = breadth * look.width * WIDTH * reach;
  // Also before a lord who comes back to his post just then, and before whoever stands on the way: it isn't his blow.
  const depth = Math.max(zIndex, foot, fromWeapon ? from.zIndex : 0) + 1;
  const cut = parent.addChild(new Graphics({ context: light, label, zIndex: depth, tint: look.tint }));
  cut.rotation = Math.atan2(dy, dx);
  cut.position.set(x - back * dx, y - back * dy);
  cut.scale.set(0, 1.6 * width);
  tween(cut)
    .to({ scaleX: length, scaleY: width }, OPENS_MS, Ease.cubicOut)
    .wait(STAYS_MS)
    .to({ scaleY: 0 }, CLOSES_MS, Ease.cubicIn)
    .call(() => cut.destroy());
}
