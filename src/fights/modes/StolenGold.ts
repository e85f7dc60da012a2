import { Container, type PointData } from 'pixi.js';
import { anyFrom, chance } from '#battle/effects/chance';
import { SpinningCoin } from '#battle/effects/SpinningCoin';
import { Ease, stopTweens, tween } from '#engine/tween';

const COINS = 44;
const SIZES = [30, 56] as const;
/** One in so many is thrown out at once, the others gush out after them. */
const FIRST = 5;
const GUSH = { afterMs: 130, ms: 420 };
/** The coins come to lie before the ruin, which stays in sight: so far aside, and so far below where they leap out. */
const HEAP = { aside: 250, near: 90, far: 176 };
const HEIGHT = [110, 330] as const;
const [UP_MS, DOWN_MS, HOP_MS] = [250, 300, 80];
const TURNS = [1, 3] as const;
/** Counted from the burst. */
const START_MS = 1250;
const PAUSE_MS = 11;
/** Each leaves a little out of turn, and on a way of its own: from beside the purse to far aside, from high to low. */
const WAYS = { lateMs: 160, near: -120, far: 330, high: -160, low: 150 };
/** They leap out of the roof, at both sides of the hammer that sticks there. */
const GAP = { near: 34, far: 84, high: 84 };

/** Bursts out of a city, falls around it, and flies into a purse, one coin after another. */
export class StolenGold extends Container {
  /** Tells which share has arrived, from 0 to 1. */
  burst(from: PointData, purse: PointData, onArrive: (share: number) => void): void {
    let arrived = 0;
    // The nearest ones lie before all others.
    const depths = Array.from({ length: COINS }, () => anyFrom(HEAP.near, HEAP.far)).sort((a, b) => a - b);
    for (const [index, depth] of depths.entries()) {
      const coin = this.addChild(new SpinningCoin(anyFrom(...SIZES)));
      const rest = { x: from.x + HEAP.aside * (chance() + chance() - 1), y: from.y + depth };
      const side = Math.sign(rest.x - from.x);
      coin.position.set(from.x + side * anyFrom(GAP.near, GAP.far), from.y - anyFrom(0, GAP.high));
      this.drop(coin, rest, from.y - anyFrom(...HEIGHT), index % FIRST && GUSH.afterMs + GUSH.ms * chance());
      const bend = {
        x: Math.max(from.x, purse.x) + anyFrom(WAYS.near, WAYS.far),
        y: from.y + anyFrom(WAYS.high, WAYS.low),
      };
      tween({}, this)
        .wait(START_MS + index * PAUSE_MS + WAYS.lateMs * chance())
        .call(() => coin.flyTo(purse, bend, this, () => onArrive(++arrived / COINS)));
    }
  }

  clear(): void {
    stopTweens(this);
    for (const child of this.removeChildren()) child.destroy({ children: true });
    this.removeFromParent();
  }

  /** Up, down, and after a hop it lies flat on the ground. */
  private drop(coin: SpinningCoin, rest: PointData, top: number, wait: number): void {
    coin.visible = false;
    tween(coin, this)
      .wait(wait)
      .to({ x: rest.x }, UP_MS + DOWN_MS, Ease.sineOut);
    tween(coin, this)
      .wait(wait)
      .call(() => (coin.visible = true))
      .to({ turns: anyFrom(...TURNS) }, UP_MS + DOWN_MS);
    tween(coin, this)
      .wait(wait)
      .to({ y: top }, UP_MS, Ease.cubicOut)
      .to({ y: rest.y }, DOWN_MS, Ease.cubicIn)
      .to({ y: rest.y - 14 }, HOP_MS, Ease.sineOut)
      .to({ y: rest.y, flatness: 0.5 + 0.5 * chance() }, HOP_MS, Ease.sineIn);
  }
}
