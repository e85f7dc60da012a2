import { Container } from 'pixi.js';
import { anyFrom, chance } from '#battle/effects/chance';
import { SpinningCoin } from '#battle/effects/SpinningCoin';
import { stopTweens, tween } from '#engine/tween';

const COINS = 16;
const SIZES = [26, 50] as const;
/** The largest one falls through the whole height in that time, the smallest one in twice of it. */
const FALL_MS = 2600;
const TURNS = 5;

/** Coins that go on falling through an area of that size. */
export class CoinRain extends Container {
  constructor(width: number, height: number) {
    super({ eventMode: 'none' });
    const [small, large] = SIZES;
    for (let index = 0; index < COINS; index++) {
      const coin = this.addChild(new SpinningCoin(anyFrom(small, large)));
      const ms = FALL_MS * (2 - (coin.size - small) / (large - small));
      const x = (width * (index + chance())) / COINS;
      coin.position.set(x, -coin.size);
      tween(coin, this)
        .wait(FALL_MS * chance())
        .call(() => {
          tween(coin, this)
            .to({ y: -coin.size, turns: 0 }, 0)
            .to({ y: height + coin.size, turns: TURNS }, ms)
            .loop();
        });
    }
  }

  override destroy(): void {
    stopTweens(this);
    super.destroy({ children: true });
  }
}
