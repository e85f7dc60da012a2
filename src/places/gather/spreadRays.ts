import { Ease, tween } from '#engine/tween';
import type { UIImage } from '#ui/UIImage';

const MS = 700;

/** Rays shoot out, turn and fade, until the owner's tweens are stopped. */
export function spreadRays(rays: UIImage, owner: unknown): void {
  Object.assign(rays, { angle: 0, alpha: 1 }).scale.set(0.2);
  tween(rays, owner).to({ scale: 1 }, MS / 3, Ease.cubicOut);
  tween(rays, owner).to({ angle: 40, alpha: 0 }, MS, Ease.sineIn);
}
