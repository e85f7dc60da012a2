import { Ease, tween } from '#engine/tween';
import type { SpineSprite } from '#model/SpineSprite';
import type { UIProgressBar } from '#ui/UIProgressBar';

/** The height is pixels at the figure's usual size. */
interface Leap {
  up: number;
  upMs: number;
  staysMs: number;
  downMs: number;
}

/** So long before he would be in its way. */
export const LEAPS_EARLY_MS = 190;
const OVER: Leap = { up: 84, upMs: 180, staysMs: 120, downMs: 200 };

const barOf = (figure: SpineSprite) => figure.getChildByLabel('ProgHp') as UIProgressBar | null;

/** Leaps where he is; his bar stays over his head. The owner can stop him in the air: then he has to `land`. */
export function leapUp(figure: SpineSprite, { up, upMs, staysMs, downMs }: Leap, owner?: unknown): void {
  const bar = barOf(figure);
  const move = (part: object, top: number, ground: number) =>
    tween(part, owner).to({ y: top }, upMs, Ease.sineOut).wait(staysMs).to({ y: ground }, downMs, Ease.sineIn);
  if (figure.ske) move(figure.ske.skel, -up, 0);
  if (bar) move(bar.pivot, bar.height / 2 + up, bar.height / 2);
}

/** A runner leaps over something on the ground and runs on. */
export function leapOver(runner: SpineSprite, owner?: unknown): void {
  runner.playOnce('Leap', 'run');
  leapUp(runner, OVER, owner);
}

export function land(figure: SpineSprite): void {
  const bar = barOf(figure);
  if (figure.ske) figure.ske.skel.y = 0;
  if (bar) bar.pivot.y = bar.height / 2;
}
