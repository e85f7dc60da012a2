import { Ease, tween } from '#engine/tween';
import type { UINode } from '#ui/UINode';

const MS = 1200;
const SCALE = 1.01;

/** Lets the picture of somebody who stands there breathe, until the owner's tweens are stopped. */
export function breathe(figure: UINode, owner: unknown): void {
  figure.origin.set(figure.width / 2, figure.height);
  tween(figure, owner).to({ scaleY: SCALE }, MS, Ease.sineInOut).to({ scaleY: 1 }, MS, Ease.sineInOut).loop();
}
