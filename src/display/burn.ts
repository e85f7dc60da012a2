import { Ease, tween } from '#engine/tween';
import type { UINode } from '#ui/UINode';

const MS = 260;
const HIGH = 1.12;

/** Lets painted flames flicker, each in its own time, until the owner's tweens are stopped. */
export function burn(flames: UINode[], owner: unknown): void {
  for (const [index, flame] of flames.entries()) {
    flame.origin.set(flame.width / 2, flame.height);
    const ms = MS * (1 + 0.35 * index);
    const size = Math.abs(flame.scale.x);
    tween(flame, owner)
      .to({ scaleY: HIGH * size }, ms, Ease.sineInOut)
      .to({ scaleY: size }, ms, Ease.sineInOut)
      .loop();
  }
}
