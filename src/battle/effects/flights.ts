import { type Container, type PointData, Sprite } from 'pixi.js';
import { anyFrom, chance } from '#battle/effects/chance';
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
/** Coins burst out to all sides. They leave in no order, in bows that meet at the counter. */
const SCATTER = { left: -130, right: 80, near: 42, far: 86 };
const COINS_FLY_MS = 420;
const STREAM_MS = 24;
const BOW = 230;
const COIN_SIZE = { falls: 0.74, arrives: 0.5 };
const SOUL_SIZE = 0.65;
/** So high a soul rises before it leaves. */
const HOVER = 26;

/**
 * Coins jump out, lie there until they are taken, and fly to their counter in a stream, on a layer of its own if they are to
 * pass over more; each calls there.
 */
export function flyCoins(
  from: PointData,
  layer: Container,
  count: number,
  to: PointData,
  onArrival: () => void,
  sky = layer,
  taken = Promise.resolve(),
): void {
  App.SoundManager.playEffect('coin');
  const goal = sky.toLocal(to, layer);
  for (let i = 0; i < count; i++) {
    const coin = new Sprite({
      texture: pictureNow('sprite#coin') ?? undefined,
      anchor: 0.5,
      scale: COIN_SIZE.falls,
      ...from,
    });
    layer.addChild(coin);
    pinToBottom(layer, coin);
    const landing = {
      x: from.x + anyFrom(SCATTER.left, SCATTER.right),
      y: from.y + anyFrom(SCATTER.near, SCATTER.far),
    };
    void Promise.all([fall(coin, from, landing), taken]).then(() => {
      const start = sky.toLocal(coin.position, layer);
      const bow = { x: (start.x + goal.x) / 2 + BOW * (2 * chance() - 1), y: (start.y + goal.y) / 2 };
      const way = new Progress(coin, (come) => {
        if (!coin.destroyed) coin.position.copyFrom(getBezierPoint(come, start, bow, goal));
      });
      tween(way, coin)
        .wait(i * STREAM_MS)
        .call(() => {
          if (sky !== layer && coin.parent) sky.addChild(coin);
          tween(coin).to({ scale: COIN_SIZE.arrives }, COINS_FLY_MS, Ease.cubicIn);
        })
        .to({ share: 1 }, COINS_FLY_MS, Ease.sineIn)
        .call(() => {
          coin.destroy();
          onArrival();
        });
    });
  }
}

/** A soul slips out, looks around until it is taken, turns to its counter and is caught there. */
export async function flySoul(
  from: PointData,
  layer: Container,
  to: PointData,
  onArrival: () => void,
  taken = Promise.resolve(),
): Promise<void> {
  App.SoundManager.playEffect('soulGet');
  const [x, y] = [from.x, from.y];
  const clip = await BaseMc.playByDurationD(McType.OTHER, 'soul', x, y, SOUL_SIZE, -SOUL_SIZE, 1, SOUL_LIFE_MS, layer);
  if (!clip) {
    onArrival();
    return;
  }
  const { mc } = clip;
  const away = anyFrom(LANDING.near, LANDING.far);
  await Promise.all([fall(mc, from, { x: from.x - away, y: from.y + anyFrom(LANDING.deep, 2 * LANDING.deep) }), taken]);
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

/** In two leaps. */
async function fall(object: Container, from: PointData, landing: PointData): Promise<void> {
  const touch = { x: from.x + 0.75 * (landing.x - from.x), y: landing.y };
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
