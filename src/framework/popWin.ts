/*
 * Grows a window from a fifth of its size to slightly over full size and back within 400 ms, then
 * calls back.
 */
import { stage } from '#engine/Stage';
import { stopTweens, tween } from '#engine/tween';
import type { UINode } from '#ui/UINode';

/** Lets a window spring open, by default in the middle of the stage. */
export function popWin(
  window: UINode,
  keepPosition = false,
  callback?: ((...args: never[]) => void) | null,
  thisObj?: unknown,
  args: unknown[] = [],
  ...bound: unknown[]
): void {
  window.alpha = 0;
  window.scale.set(0.2);
  window.setAnchor(0.5);
  if (!keepPosition) window.position.set(stage.width / 2, stage.height / 2);
  tween(window)
    .to({ alpha: 1, scale: 1.05 }, 300)
    .to({ scale: 1 }, 100)
    .call(() => {
      // Comes before the callback, so that tweens which the callback starts on the window live on.
      stopTweens(window);
      callback?.apply(thisObj, [...bound, ...args] as never[]);
    });
}
