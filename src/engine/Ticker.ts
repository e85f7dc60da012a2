import { attempt } from '#engine/attempt';
import { platform } from '#engine/platform';

type Step = (now: number) => void;

/** One step a frame for everything that moves. Whoever drives it calls `step`; a test does so by hand. */
export class Ticker {
  private steps: Step[] = [];
  private later: (() => void)[] = [];

  /** Calls the function once a frame with the engine time in ms. Adding it again changes nothing. */
  add(step: Step): void {
    if (!this.steps.includes(step)) this.steps = [...this.steps, step];
  }

  remove(step: Step): void {
    this.steps = this.steps.filter((one) => one !== step);
  }

  /** Runs once, before the next frame is drawn. */
  callLater(run: () => void): void {
    this.later.push(run);
  }

  step(now = platform.now()): void {
    for (const step of this.steps) attempt('[Error]frame', step, now);
    const later = this.later;
    this.later = [];
    for (const run of later) attempt('[Error]frame', run);
  }
}

export const ticker = new Ticker();
