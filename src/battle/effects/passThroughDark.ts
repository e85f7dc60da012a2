import { inkSheet } from '#battle/Scenery';
import { stage } from '#engine/Stage';
import { Ease, tween } from '#engine/tween';

const [STAYS_MS, CLEARS_MS] = [60, 280];

/** It gets dark over all within the time, and then light again where the player has come to. */
export function passThroughDark(ms: number): void {
  const dark = stage.addChild(Object.assign(inkSheet(), { alpha: 0 }));
  tween(dark)
    .to({ alpha: 1 }, ms, Ease.sineIn)
    .wait(STAYS_MS)
    .to({ alpha: 0 }, CLEARS_MS, Ease.sineOut)
    .call(() => dark.destroy());
}
