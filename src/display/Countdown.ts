import { platform } from '#engine/platform';
import { cancelTimer, every, secondsUntil, type TimerId } from '#engine/timers';

/** Tells each second how many are left. It goes on while the game sleeps. */
export class Countdown {
  private ends = 0;
  private timer: TimerId = 0;

  /** Whole seconds that are left. */
  get left(): number {
    return secondsUntil(this.ends);
  }

  /** Shows the seconds at once and each second; `end` runs after the last one. */
  start(seconds: number, show: (left: number) => void, end?: () => void): void {
    this.stop();
    this.ends = platform.now() + seconds * 1000;
    this.timer = every(1000, () => {
      const { left } = this;
      if (!left) this.stop();
      show(left);
      if (!left) end?.();
    });
    show(this.left);
  }

  /** To be called when the screen closes. */
  stop(): void {
    cancelTimer(this.timer);
  }
}
