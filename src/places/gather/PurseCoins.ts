import { Container, type PointData } from 'pixi.js';
import { anyFrom, chance } from '#battle/effects/chance';
import { SpinningCoin } from '#battle/effects/SpinningCoin';
import { stopTweens, tween } from '#engine/tween';

const COINS = 9;
const SIZES = [28, 42] as const;
const PAUSE_MS = 45;
/** They leap out to all sides before they fly. */
const LEAP = { aside: 80, up: 90 };

/** Coins that fly from a find into the purse. */
export class PurseCoins extends Container {
  /** Tells of each that arrives which share it brings. */
  send(from: PointData, purse: PointData, onArrive: (share: number) => void): void {
    for (let index = 0; index < COINS; index++) {
      const coin = this.addChild(new SpinningCoin(anyFrom(...SIZES)));
      coin.position.copyFrom(from);
      coin.visible = false;
      const bend = { x: from.x + LEAP.aside * (4 * chance() - 1), y: from.y - LEAP.up * (1 + chance()) };
      tween({}, this)
        .wait(index * PAUSE_MS)
        .call(() => {
          coin.visible = true;
          coin.flyTo(purse, bend, this, () => onArrive(1 / COINS));
        });
    }
  }

  clear(): void {
    stopTweens(this);
    for (const coin of this.removeChildren()) coin.destroy({ children: true });
  }
}
