import { type Container, type PointData, Sprite } from 'pixi.js';
import { anyFrom } from '#battle/effects/chance';
import { getBezierPoint } from '#battle/effects/curves';
import { Progress } from '#battle/effects/Progress';
import { pinToBottom } from '#battle/effects/pins';
import { McType } from '#consts/McType';
import { Ease, tween } from '#engine/tween';
import { App } from '#framework/App';
import { BaseMc } from '#model/BaseMc';
import { pictureNow } from '#ui/pictures';

const SOUL_LIFE_MS = 9999;
/** What falls out of somebody comes down on the side of those who get it, beside his number; bounces, lies there and is taken. */
const LANDING = { near: 46, far: 96, deep: 34 };
const [JUMP_MS, BOUNCE_MS, LIES_MS, FLIGHT_MS] = [240, 130, 120, 340];
const [JUMP, BOUNCE] = [120, 34];
/** The coins leave one after another. */
const STREAM_MS = 14;
const COIN_SIZE = 0.7;
const SOUL_SIZE = 0.65;
/** So high a soul rises before it leaves. */
const HOVER = 26;

/** Coins jump out and fly to their counter in a stream; each calls there. */
export function flyCoins(from: PointData, layer: Container, count: number, to: PointData, onArrival: () => void): void {
  App.SoundManager.playEffect('coin');
  for (let i = 0; i < count; i++) {
    const coin = new Sprite({
      texture: pictureNow('sprite#coin') ?? undefined,
      anchor: 0.5,
      scale: COIN_SIZE,
      ...from,
    });
    layer.addChild(coin);
    pinToBottom(layer, coin);
    void fallBeside(coin, from).then(() => {
      tween(coin)
        .wait(LIES_MS + i * STREAM_MS)
        .to({ x: to.x, y: to.y }, FLIGHT_MS, Ease.circIn)
        .call(() => {
          coin.destroy();
          onArrival();
        });
    });
  }
}

/** A soul slips out, looks around, turns to its counter and is caught there. */
export async function flySoul(from: PointData, layer: Container, to: PointData, onArrival: () => void): Promise<void> {
  App.SoundManager.playEffect('soulGet');
  const [x, y] = [from.x, from.y];
  const clip = await BaseMc.playByDurationD(McType.OTHER, 'soul', x, y, SOUL_SIZE, -SOUL_SIZE, 1, SOUL_LIFE_MS, layer);
  if (!clip) {
    onArrival();
    return;
  }
  const { mc } = clip;
  await fallBeside(mc, from);
  const { MathUtils } = App;
  const direction = MathUtils.getAngle(MathUtils.getRadian2(mc.x, mc.y, to.x, to.y));
  tween(mc)
    .to({ y: mc.y - HOVER }, LIES_MS, Ease.sineOut)
    .to({ angle: direction + 90 }, 50)
    .to({ x: to.x, y: to.y }, FLIGHT_MS, Ease.circIn)
    .call(() => {
      clip.reclaim(0);
      onArrival();
    });
}

/** Towards the middle of the field, in two leaps. */
async function fallBeside(object: Container, from: PointData): Promise<void> {
  const away = anyFrom(LANDING.near, LANDING.far);
  const landing = { x: from.x - away, y: from.y + anyFrom(LANDING.deep, 2 * LANDING.deep) };
  const touch = { x: from.x - 0.75 * away, y: landing.y };
  const over = (start: PointData, end: PointData, height: number) => ({
    x: (start.x + end.x) / 2,
    y: Math.min(start.y, end.y) - height,
  });
  await animateAlongBezier(object, JUMP_MS, from, over(from, touch, JUMP), touch);
  await animateAlongBezier(object, BOUNCE_MS, touch, over(touch, landing, BOUNCE), landing);
}

/** Moves the object along the curve; the promise comes at its end. */
export function animateAlongBezier(
  object: Container,
  ms: number,
  start: PointData,
  control: PointData,
  end: PointData,
  remove = false,
): Promise<void> {
  const way = new Progress(object, (share) => {
    if (!object.destroyed) object.position.copyFrom(getBezierPoint(share, start, control, end));
  });
  return new Promise((resolve) => {
    tween(way, object)
      .to({ share: 1 }, ms)
      .call(() => {
        if (remove) object.removeFromParent();
        resolve();
      });
  });
}
