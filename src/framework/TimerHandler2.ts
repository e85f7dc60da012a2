export type TimerMethod = (elapsedMs: number) => void;

/** One timer of the `TimerManager`. Pooled: whoever takes one sets every field. */
export class TimerHandler2 {
  /** Counted in frames instead of ms. */
  userFrame = false;
  /** Repeats without end. */
  repeat = false;
  /** Firings still due when it does not. */
  repeatCount = 0;
  delay = 0;
  method: TimerMethod = () => {};
  methodObj: unknown = null;
  complateMethod: (() => void) | null = null;
  complateMethodObj: unknown = null;
  /** The next deadline: an engine time or a frame number. */
  exeTime = 0;
  /** Engine time of the latest firing. */
  dealTime = 0;
}
