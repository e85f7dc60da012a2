import 'pixi.js/graphics';
import { type Container, Graphics, GraphicsContext, type PointData } from 'pixi.js';
import { Ease, tween } from '#engine/tween';

/** From its beginning at the mouth to where it strikes, 100 units to the right. */
const LENGTH = 100;
const [GROWS_MS, BURNS_MS, ENDS_MS] = [90, 330, 150];
/** So often it flares up. */
const FLARES = 5;
/** How wide it gets, and how far its tongues reach beyond its end. */
const LAYERS = [
  { width: 27, reach: 1.1, color: 0xd9431f },
  { width: 20, reach: 1.02, color: 0xff8a2b },
  { width: 12.5, reach: 0.92, color: 0xffc94f },
  { width: 6, reach: 0.76, color: 0xfff6cf },
];
/** Along each edge, where flames lick out, as shares of the length. */
const TONGUES = [0.34, 0.58, 0.8];

const jet = new GraphicsContext();
for (const { width, reach, color } of LAYERS) {
  const end = LENGTH * reach;
  const edgeAt = (share: number) => width * (0.12 + 0.88 * share ** 0.8);
  jet.moveTo(0, -edgeAt(0));
  let from = 0;
  for (const share of TONGUES) {
    const [x, y] = [end * share, edgeAt(share)];
    jet.quadraticCurveTo(end * (from + 0.1), -edgeAt(from + 0.1), x, -1.22 * y).lineTo(x - 0.03 * end, -0.92 * y);
    from = share - 0.03;
  }
  jet
    .quadraticCurveTo(end * 0.92, -1.05 * width, end * 0.99, -0.72 * width)
    .quadraticCurveTo(end * 0.93, -0.4 * width, end * 1.06, -0.12 * width)
    .quadraticCurveTo(end * 0.94, 0.12 * width, end * 1.01, 0.5 * width)
    .quadraticCurveTo(end * 0.93, 0.6 * width, end * 0.92, 0.95 * width);
  for (const share of [...TONGUES].reverse()) {
    const [x, y] = [end * (share - 0.08), edgeAt(share - 0.08)];
    jet.lineTo(x + 0.04 * end, 1.2 * y).quadraticCurveTo(x, y, x - 0.04 * end, 0.94 * y);
  }
  jet.lineTo(0, edgeAt(0)).closePath().fill(color);
}

/** Fire shoots over the field from one point to the other, behind whoever stands at that depth. */
export function showFireJet(field: Container, from: PointData, to: PointData, zIndex: number): void {
  const fire = field.addChild(new Graphics({ context: jet, ...from, zIndex }));
  const [across, down] = [to.x - from.x, to.y - from.y];
  const scale = Math.hypot(across, down) / LENGTH;
  fire.rotation = Math.atan2(down, across);
  fire.scale.set(scale / 5, scale / 2);
  const flare = tween(fire).to({ scaleX: scale, scaleY: scale }, GROWS_MS, Ease.cubicOut);
  for (let i = 0; i < FLARES; i++) {
    const side = i % 2 ? 1 : -1;
    flare
      .to({ scaleY: 0.9 * side * scale }, 0)
      .to({ scaleX: (i % 2 ? 1 : 1.07) * scale, scaleY: 1.08 * side * scale }, BURNS_MS / FLARES);
  }
  // Its beginning leaves the mouth.
  flare.to({ ...to, scaleX: scale / 4, scaleY: scale / 2, alpha: 0 }, ENDS_MS, Ease.sineIn).call(() => fire.destroy());
}
