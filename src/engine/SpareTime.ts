/** A frame that has taken so long has no time for more, unless that has been said several times in a row. */
export const BUSY_MS = 4;
const MOST_DELAYS = 3;
const FRAME_MS = 1000 / 60;

/** Tells whether a frame has time for work that may wait. */
export class SpareTime {
  private delays = 0;
  private lastFrame: number | null = null;

  /** Each frame calls this, and hears how many the screen could have shown since the last one. */
  framesUntil(now: number): number {
    const passed = this.lastFrame === null ? FRAME_MS : now - this.lastFrame;
    this.lastFrame = now;
    return Math.max(1, Math.round(passed / FRAME_MS));
  }

  isLeft(frameMs: number, frames: number): boolean {
    // The player waits by the clock: a long frame counts as several.
    this.delays += Math.max(frames, Math.ceil(frameMs / FRAME_MS));
    if (frameMs > BUSY_MS && this.delays <= MOST_DELAYS) return false;
    this.delays = 0;
    return true;
  }

  /** There are no frames for a while. */
  rest(): void {
    this.lastFrame = null;
  }
}
