import { Ease, type Tween, tween } from '#engine/tween';
import type { UINode } from '#ui/UINode';

/** Lets the title of a result leap out. The owner's tweens are stopped when its window closes. */
export function shineTitle(title: UINode, owner: object, ms = 300): Tween {
  title.origin.set(title.width / 2, title.height / 2);
  title.scale.set(0.2);
  title.alpha = 0;
  return tween(title, owner).to({ alpha: 1, scale: 1 }, ms, Ease.bounceInOut);
}
