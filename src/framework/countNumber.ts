import { isTweening, stopTweens, tween } from '#engine/tween';
import type { UINode } from '#ui/UINode';

/** A number on its way. It is shown after each step, rounded down. */
class Count {
  constructor(
    private current: number,
    readonly goal: number,
    private readonly show: (value: number) => void,
  ) {}

  get value(): number {
    return this.current;
  }
  set value(value: number) {
    this.current = value;
    this.show(Math.floor(value));
  }
}

const counts = new WeakMap<UINode, Count>();

/**
 * Counts linearly to the goal. A control that is counting already goes on from the number it shows. Stopping the
 * control's tweens ends the count.
 */
export function countNumber(
  control: UINode,
  from: number,
  goal: number,
  seconds: number,
  show: (value: number) => void,
): void {
  const running = counts.get(control);
  if (!running) control.once('destroyed', () => stopTweens(control));
  if (running && isTweening(running)) {
    if (running.goal === goal) return;
    from = Math.floor(running.value);
    stopTweens(running);
  }
  const count = new Count(from, goal, show);
  counts.set(control, count);
  tween(count, control).to({ value: goal }, seconds * 1000);
}
