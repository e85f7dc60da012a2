import { ticker } from '#engine/Ticker';
import { TimerManager } from '#framework/TimerManager';

/** One call, put off by some frames. Another `delayCall` takes its place. */
export class FrameDelay {
  private fn: () => void = () => {};
  private thisObj: unknown = null;

  delayCall(frames: number, fn: () => void, thisObj: unknown): void {
    this.fn = fn;
    this.thisObj = thisObj;
    const timers = TimerManager.getSingtonInstance();
    timers.remove(this.run, this);
    ticker.callLater(() => timers.setFrameOut(frames, this.run, this));
  }

  private run(): void {
    this.fn.call(this.thisObj);
  }
}
