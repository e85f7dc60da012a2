import { Container, type PointData, Sprite } from 'pixi.js';
import { anyFrom } from '#battle/effects/chance';
import { Ease, stopTweens, tween } from '#engine/tween';
import { pictureNow } from '#ui/pictures';

const COINS = 12;
const SIZE = 54;
/** How wide and how deep the coins lie around the city. */
const [WIDTH, DEPTH] = [150, 46];
const [UP_MS, DOWN_MS, HOP_MS] = [230, 280, 80];
/** Counted from the burst. */
const START_MS = 680;
const PAUSE_MS = 55;
const WAY_MS = 520;
/** They leave in arcs, past the smoke. */
const ARC = [80, 210] as const;

/** Bursts out of a city, falls around it, and flies into a purse, one coin after another. */
export class StolenGold extends Container {
  /** Tells which share has arrived, from 0 to 1. */
  burst(from: PointData, purse: PointData, onArrive: (share: number) => void): void {
    for (let i = 0; i < COINS; i++) {
      const share = (i + 1) / COINS;
      const coin = this.addChild(new Sprite({ texture: pictureNow('iconGold') ?? undefined, anchor: 0.5, ...from }));
      coin.setSize(SIZE);
      const around = 2.4 * i;
      const x = from.x + WIDTH * Math.cos(around) * (0.5 + 0.5 * share);
      const y = from.y + 60 + DEPTH * Math.sin(around);
      tween(coin, this)
        .to({ x }, UP_MS + DOWN_MS, Ease.sineOut)
        .wait(START_MS - UP_MS - DOWN_MS + i * PAUSE_MS)
        .to({ x: Math.max(from.x, purse.x) + anyFrom(...ARC) }, WAY_MS / 2, Ease.sineOut)
        .to({ x: purse.x }, WAY_MS / 2, Ease.sineIn);
      tween(coin, this)
        .to({ y: from.y - anyFrom(110, 210) }, UP_MS, Ease.cubicOut)
        .to({ y }, DOWN_MS, Ease.cubicIn)
        .to({ y: y - 14 }, HOP_MS, Ease.sineOut)
        .to({ y }, HOP_MS, Ease.sineIn)
        .wait(START_MS - UP_MS - DOWN_MS - 2 * HOP_MS + i * PAUSE_MS)
        .to({ y: purse.y }, WAY_MS, Ease.cubicIn)
        .call(() => {
          coin.destroy();
          onArrive(share);
        });
    }
  }

  clear(): void {
    stopTweens(this);
    for (const child of this.removeChildren()) child.destroy();
    this.removeFromParent();
  }
}
