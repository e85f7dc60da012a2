import { Ease, tween } from '#engine/tween';
import type { SpineSprite } from '#model/SpineSprite';
import type { UIProgressBar } from '#ui/UIProgressBar';

/** The height is pixels at the figure's usual size. */
interface Leap {
  up: number;
  /** And so far forward, until he is down again. */
  ahead?: number;
  upMs: number;
  staysMs: number;
  downMs: number;
}

type Place = { x: number; y: number };

/** So long before he would be in its way. */
export const LEAPS_EARLY_MS = 190;
const OVER: Leap = { up: 84, upMs: 180, staysMs: 120, downMs: 200 };

const middleOf = ({ width, height }: UIProgressBar): Place => ({ x: width / 2, y: height / 2 });
const barOf = (figure: SpineSprite) => figure.getChildByLabel('ProgHp') as UIProgressBar | null;

/** Leaps where he is; his bar stays over his head. The owner can stop him in the air: then he has to `land`. */
export function leapUp(figure: SpineSprite, { up, ahead = 0, upMs, staysMs, downMs }: Leap, owner?: unknown): void {
  const bar = barOf(figure);
  const move = (part: object, to: Place, from: Place) =>
    tween(part, owner).to(to, upMs, Ease.sineOut).wait(staysMs).to(from, downMs, Ease.sineIn);
  if (figure.ske) move(figure.ske.skel, { x: ahead, y: -up }, { x: 0, y: 0 });
  if (!bar) return;
  const middle = middleOf(bar);
  move(bar.pivot, { x: middle.x - ahead, y: middle.y + up }, middle);
}

/** A runner leaps over something on the ground and runs on. */
export function leapOver(runner: SpineSprite, owner?: unknown, ahead = 0, up = OVER.up): void {
  runner.playOnce('Leap', 'run');
  leapUp(runner, { ...OVER, up, ahead }, owner);
}

export function land(figure: SpineSprite): void {
  const bar = barOf(figure);
  if (figure.ske) figure.ske.skel.position.set(0);
  if (bar) bar.pivot.copyFrom(middleOf(bar));
}
