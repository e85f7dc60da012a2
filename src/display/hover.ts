import { Ease, tween } from '#engine/tween';
import type { UINode } from '#ui/UINode';

const HEIGHT = 10;
const HALF_MS = 2400;

/** Lets a figure float up and down, until the tweens of the owner are stopped. */
export function hover(figure: UINode, owner: unknown): void {
  tween(figure.pivot, owner).to({ y: HEIGHT }, HALF_MS, Ease.sineInOut).to({ y: 0 }, HALF_MS, Ease.sineInOut).loop();
}
