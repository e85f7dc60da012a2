import { Container, type PointData } from 'pixi.js';
import { anyFrom, chance } from '#battle/effects/chance';
import { getBezierPoint } from '#battle/effects/curves';
import { Progress } from '#battle/effects/Progress';
import { Scraps } from '#battle/effects/Scraps';
import { Ease, stopTweens, tween } from '#engine/tween';
import { SpinningCoin } from '#fights/modes/SpinningCoin';

const COINS = 16;
const SIZES = [32, 54] as const;
/** The coins come to lie before the ruin, which stays in sight: so far aside, and so far below where they leap out. */
const HEAP = { aside: 190, near: 96, far: 160 };
const [UP_MS, DOWN_MS, HOP_MS] = [230, 280, 80];
const TURNS = { falling: [1, 3], away: 3 } as const;
/** Counted from the burst. */
const START_MS = 680;
const PAUSE_MS = 42;
const WAY_MS = 520;
/** They leave in one stream, past the smoke, and shrink to the coin of the purse. */
const STREAM = { aside: 250, below: 40, spread: 24, size: 36 };

/** Bursts out of a city, falls around it, and flies into a purse, one coin after another. */
export class StolenGold extends Container {
  /** Tells which share has arrived, from 0 to 1. */
  burst(from: PointData, purse: PointData, onArrive: (share: number) => void): void {
    const glints = this.addChild(new Scraps(0));
    // The nearest ones lie before all others.
    const depths = Array.from({ length: COINS }, () => anyFrom(HEAP.near, HEAP.far)).sort((a, b) => a - b);
    for (const [index, depth] of depths.entries()) {
      const coin = this.addChild(new SpinningCoin(anyFrom(...SIZES)));
      coin.position.copyFrom(from);
      const rest = { x: from.x + HEAP.aside * (chance() + chance() - 1), y: from.y + depth };
      this.drop(coin, rest, from.y - anyFrom(90, 230));
      const bend = { x: Math.max(from.x, purse.x) + STREAM.aside, y: from.y + STREAM.below };
      const aside = anyFrom(-STREAM.spread, STREAM.spread);
      const way = new Progress(coin, (share) => {
        const { x, y } = getBezierPoint(share, rest, bend, purse);
        coin.moveTo(x + aside * Math.sin(Math.PI * share), y);
      });
      tween(way, this)
        .wait(START_MS + index * PAUSE_MS)
        .call(() => {
          const size = STREAM.size / coin.size;
          tween(coin, this).to({ turns: coin.turns + TURNS.away, flatness: 0, scale: size }, WAY_MS);
        })
        .to({ share: 1 }, WAY_MS, Ease.sineIn)
        .call(() => {
          coin.destroy({ children: true });
          glints.throw('glints', 1, purse, { size: 0.5, side: -1 });
          onArrive((index + 1) / COINS);
        });
    }
  }

  clear(): void {
    stopTweens(this);
    for (const child of this.removeChildren()) child.destroy({ children: true });
    this.removeFromParent();
  }

  /** Up, down, and after a hop it lies flat on the ground. */
  private drop(coin: SpinningCoin, rest: PointData, top: number): void {
    tween(coin, this).to({ x: rest.x }, UP_MS + DOWN_MS, Ease.sineOut);
    tween(coin, this).to({ turns: anyFrom(...TURNS.falling) }, UP_MS + DOWN_MS);
    tween(coin, this)
      .to({ y: top }, UP_MS, Ease.cubicOut)
      .to({ y: rest.y }, DOWN_MS, Ease.cubicIn)
      .to({ y: rest.y - 14 }, HOP_MS, Ease.sineOut)
      .to({ y: rest.y, flatness: 0.5 + 0.5 * chance() }, HOP_MS, Ease.sineIn);
  }
}
