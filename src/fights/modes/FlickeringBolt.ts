import { Graphics, type PointData } from 'pixi.js';
import { drawBolt } from '#battle/effects/bolt';
import { stopTweens, tween } from '#engine/tween';

/** It leaps from one way to the next, then goes out. */
const WAYS = 4;
const [WAY_MS, FADE_MS] = [50, 160];

/** Lightning that stays long enough to be seen. */
export class FlickeringBolt extends Graphics {
  constructor() {
    super({ eventMode: 'none' });
  }

  strike(from: PointData, to: PointData): void {
    stopTweens(this);
    this.alpha = 1;
    drawBolt(this, from, to);
    const flicker = tween(this);
    for (let way = 1; way < WAYS; way++) flicker.wait(WAY_MS).call(() => drawBolt(this, from, to));
    flicker.wait(WAY_MS).to({ alpha: 0 }, FADE_MS);
  }

  override destroy(): void {
    stopTweens(this);
    super.destroy();
  }
}
