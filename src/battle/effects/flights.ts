import { type Container, type PointData, Sprite } from 'pixi.js';
import { anyFrom } from '#battle/effects/chance';
import { getBezierPoint } from '#battle/effects/curves';
import { pinToBottom } from '#battle/effects/pins';
import { McType } from '#consts/McType';
import { Ease, tween } from '#engine/tween';
import { App } from '#framework/App';
import { BaseMc } from '#model/BaseMc';
import { pictureNow } from '#ui/pictures';

const SOUL_LIFE_MS = 9999;
/** Of a coin. */
const SIZE = 48;

/** Coins jump out, fall to the ground beside whoever had them and fly to their counter; each calls there. */
export function flyCoins(from: PointData, layer: Container, count: number, to: PointData, onArrival: () => void): void {
  App.SoundManager.playEffect('coin');
  const start = { x: from.x - SIZE, y: from.y };
  for (let i = 0; i < count; i++) {
    const coin = layer.addChild(new Sprite({ texture: pictureNow('sprite#coin') ?? undefined, ...start }));
    pinToBottom(layer, coin);
    const spread = anyFrom(60, 100);
    const landing = { x: from.x - spread, y: from.y + anyFrom(40, 70) };
    const peak = { x: landing.x + Math.ceil(spread / 2), y: landing.y - 128 };
    void animateAlongBezier(coin, 300, start, peak, landing).then(() => {
      tween(coin)
        .to({ x: to.x, y: to.y + 24 }, 500, Ease.circInOut)
        .call(() => {
          coin.destroy();
          onArrival();
        });
    });
  }
}

/** A soul rises, turns to its counter and is caught there. */
export async function flySoul(from: PointData, layer: Container, to: PointData, onArrival: () => void): Promise<void> {
  App.SoundManager.playEffect('soulGet');
  const clip = await BaseMc.playByDurationD(McType.OTHER, 'soul', from.x, from.y, 1, -1, 1, SOUL_LIFE_MS, layer);
  if (!clip) {
    onArrival();
    return;
  }
  const { MathUtils } = App;
  const direction = MathUtils.getAngle(MathUtils.getRadian2(from.x, from.y, to.x, to.y));
  tween(clip.mc)
    .to({ y: from.y - 64 }, 500, Ease.circOut)
    .to({ angle: direction + 90 }, 50)
    .to({ x: to.x, y: to.y }, 300, Ease.circIn)
    .call(() => {
      clip.reclaim(0);
      onArrival();
    });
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
  const way = {
    /** So whatever holds the object still holds this too. */
    parent: object,
    share: 0,
    get t(): number {
      return this.share;
    },
    set t(share: number) {
      this.share = share;
      if (!object.destroyed) object.position.copyFrom(getBezierPoint(share, start, control, end));
    },
  };
  return new Promise((resolve) => {
    tween(way, object)
      .to({ t: 1 }, ms)
      .call(() => {
        if (remove) object.removeFromParent();
        resolve();
      });
  });
}
