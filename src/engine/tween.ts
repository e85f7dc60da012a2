import { Easing } from '@tweenjs/tween.js';
import type { Container } from 'pixi.js';
import { isWithin } from '#engine/isWithin';
import { platform } from '#engine/platform';
import { ticker } from '#engine/Ticker';

export const Ease = {
  linear: Easing.Linear.None,
  backIn: Easing.Back.In,
  backOut: Easing.Back.Out,
  sineIn: Easing.Sinusoidal.In,
  sineOut: Easing.Sinusoidal.Out,
  sineInOut: Easing.Sinusoidal.InOut,
  cubicIn: Easing.Cubic.In,
  cubicOut: Easing.Cubic.Out,
  cubicInOut: Easing.Cubic.InOut,
  circIn: Easing.Circular.In,
  circOut: Easing.Circular.Out,
  circInOut: Easing.Circular.InOut,
  bounceOut: Easing.Bounce.Out,
  bounceInOut: Easing.Bounce.InOut,
};

export type EaseFunction = (amount: number) => number;
/** Numbers to reach. `scale` is both directions at once, `scaleX` and `scaleY` one of them. */
export type TweenValues = Record<string, number>;

interface Step {
  ms: number;
  values: TweenValues;
  ease: EaseFunction;
  call?: () => void;
}

interface Scaled {
  scale: { x: number; y: number };
}

/** Moves the numbers of one object through steps, one after another. */
export class Tween {
  private steps: Step[] = [];
  private position = 0;
  private looping = false;
  private stepStart = platform.now();
  /** The values at which the current step began; none before it has begun. */
  private from: TweenValues | null = null;
  private pausedAt: number | null = null;

  constructor(
    readonly target: object,
    readonly owner: unknown,
  ) {}

  to(values: TweenValues, ms: number, ease: EaseFunction = Ease.linear): this {
    this.steps.push({ ms, values, ease });
    return this;
  }

  wait(ms: number): this {
    return this.to({}, ms);
  }

  call(call: () => void): this {
    this.steps.push({ ms: 0, values: {}, ease: Ease.linear, call });
    return this;
  }

  /** Starts again after the last step, until it is stopped. */
  loop(): this {
    // A loop that takes no time would never let the frame end.
    this.looping = this.steps.some((step) => step.ms > 0);
    return this;
  }

  pause(): void {
    this.pausedAt ??= platform.now();
  }

  resume(): void {
    if (this.pausedAt === null) return;
    this.stepStart += platform.now() - this.pausedAt;
    this.pausedAt = null;
  }

  /** Brings the target to where it is due; false when the last step is over. */
  advance(now: number): boolean {
    while (this.pausedAt === null && running.has(this)) {
      const step = this.steps[this.position];
      if (!step) return false;
      const end = this.stepStart + step.ms;
      this.move(step, now < end ? (now - this.stepStart) / step.ms : 1);
      if (now < end) return true;
      this.stepStart = end;
      this.from = null;
      this.position++;
      if (this.looping && !this.isTargetGone) this.position %= this.steps.length;
      step.call?.();
    }
    return true;
  }

  /** A destroyed object can't be moved, but whoever waits for the end of the way is still called. */
  private get isTargetGone(): boolean {
    return (this.target as Container).destroyed;
  }

  private move(step: Step, progress: number): void {
    if (this.isTargetGone) return;
    const amount = step.ease(progress);
    this.from ??= Object.fromEntries(Object.keys(step.values).map((key) => [key, readValue(this.target, key)]));
    for (const key in step.values) {
      writeValue(this.target, key, this.from[key] + (step.values[key] - this.from[key]) * amount);
    }
  }
}

function readValue(target: object, key: string): number {
  if (key === 'scale' || key === 'scaleX') return (target as Scaled).scale.x;
  if (key === 'scaleY') return (target as Scaled).scale.y;
  return (target as TweenValues)[key];
}

function writeValue(target: object, key: string, value: number): void {
  const { scale } = target as Scaled;
  if (key === 'scale') scale.x = scale.y = value;
  else if (key === 'scaleX') scale.x = value;
  else if (key === 'scaleY') scale.y = value;
  // Some curves run past their end, an opacity can't.
  else (target as TweenValues)[key] = key === 'alpha' ? Math.min(1, Math.max(0, value)) : value;
}

const running = new Set<Tween>();
ticker.add((now) => {
  for (const one of [...running]) if (running.has(one) && !one.advance(now)) running.delete(one);
});

/** Starts a tween of the object's numbers. It doesn't stop others on the same object; the owner can stop all of its own. */
export function tween(target: object, owner?: unknown): Tween {
  const one = new Tween(target, owner);
  running.add(one);
  return one;
}

const tweensOf = (target: unknown) => [...running].filter((one) => one.target === target || one.owner === target);

/** Stops every tween of the object, and those that it owns. */
export function stopTweens(target: unknown): void {
  for (const one of tweensOf(target)) running.delete(one);
}

export function isTweening(target: unknown): boolean {
  return tweensOf(target).length > 0;
}

/**
 * Holds the tweens of the object, those that it owns, and those of all that it contains; without one, every tween. Gives
 * the function that lets just these go on, wherever their objects are by then.
 */
export function pauseTweens(target?: unknown): () => void {
  const held = tweensIn(target);
  for (const one of held) one.pause();
  return () => {
    for (const one of held) one.resume();
  };
}

export function resumeTweens(target?: unknown): void {
  for (const one of tweensIn(target)) one.resume();
}

function tweensIn(target: unknown): Tween[] {
  if (target === undefined) return [...running];
  return [...running].filter((one) => one.owner === target || isWithin(one.target as Container, target));
}
