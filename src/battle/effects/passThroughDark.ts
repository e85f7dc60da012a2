import { inkSheet } from '#battle/looks/Scenery';
import { pictureMemory } from '#engine/pictureMemory';
import { stage } from '#engine/Stage';
import { Ease, stopTweens, tween } from '#engine/tween';

/** The way on may take so long. */
const PATIENCE_MS = 1500;
const CLEARS_MS = 280;

/** It gets dark over all within the time. Gives the function that lets the player see where he has come to. */
export function passThroughDark(ms: number): () => void {
  const dark = stage.addChild(Object.assign(inkSheet(), { alpha: 0 }));
  const clear = () => {
    stopTweens(dark);
    tween(dark)
      .to({ alpha: 0 }, CLEARS_MS, Ease.sineOut)
      .call(() => dark.destroy());
  };
  tween(dark).to({ alpha: 1 }, ms, Ease.sineIn).wait(PATIENCE_MS).call(clear);
  return () => pictureMemory.whenSeen(clear);
}
