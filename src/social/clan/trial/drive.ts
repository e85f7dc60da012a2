import { Ease, stopTweens, tween } from '#engine/tween';
import type { SpineSprite } from '#model/SpineSprite';

const RETURN_MS = 360;

/** How far somebody is driven on the screen, how fast, and how long he stays there. */
export interface Throw {
  back: number;
  up: number;
  turn: number;
  ms: number;
  staysMs: number;
}

/** To one side, and back. The figure's post stays where it is. */
export function drive({ ske, scale }: SpineSprite, { back, up, turn, ms, staysMs }: Throw, side: number): void {
  if (!ske) return;
  const { skel } = ske;
  stopTweens(skel);
  tween(skel)
    .to({ x: (side * back) / scale.y, y: -up / scale.y, rotation: turn }, ms, Ease.cubicOut)
    .to({ y: 0 }, staysMs, Ease.sineIn)
    .to({ x: 0, rotation: 0 }, RETURN_MS, Ease.cubicInOut);
}
