import { tween } from '#engine/tween';
import type { UINode } from '#ui/UINode';

const TURN_MS = 1200;

/** Lets the sign of a wait turn round its middle until its tweens are stopped. */
export function spin(sign: UINode): void {
  sign.origin.set(sign.width / 2, sign.height / 2);
  tween(sign).to({ angle: 0 }, 0).to({ angle: 360 }, TURN_MS).loop();
}
