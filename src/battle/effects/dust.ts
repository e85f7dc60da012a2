import 'pixi.js/graphics';
import { type Container, Graphics, GraphicsContext } from 'pixi.js';
import { Ease, tween } from '#engine/tween';

const COLOR = 0xf4e6cf;
const MS = 420;

/** One outline: through several shapes their edges would show. */
const cloud = new GraphicsContext()
  .moveTo(-42, 1)
  .bezierCurveTo(-48, -14, -34, -19, -29, -14)
  .bezierCurveTo(-25, -28, -10, -27, -8, -18)
  .bezierCurveTo(-3, -28, 12, -27, 13, -17)
  .bezierCurveTo(19, -28, 33, -24, 31, -13)
  .bezierCurveTo(43, -17, 48, -4, 42, 1)
  .quadraticCurveTo(0, 7, -42, 1)
  .fill({ color: COLOR, alpha: 0.7 });

/** Dust that flies up where somebody lands, or sets off. */
export function showDust(field: Container, x: number, y: number, size: number): void {
  const dust = field.addChild(new Graphics(cloud));
  dust.position.set(x, y);
  dust.scale.set(0.4 * size, 0.5 * size);
  dust.zIndex = y + 1;
  tween(dust).to({ scaleX: 1.5 * size, scaleY: size, y: y - 10 * size }, MS, Ease.cubicOut);
  tween(dust)
    .wait(MS / 4)
    .to({ alpha: 0 }, (3 * MS) / 4)
    .call(() => dust.destroy());
}
