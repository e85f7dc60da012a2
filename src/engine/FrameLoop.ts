import { platform } from '#engine/platform';
import { ticker } from '#engine/Ticker';

const BACKGROUND_STEP_MS = 50;

/** Steps the ticker with the screen's frames, and by a timer while the page is hidden, when there are none. */
export class FrameLoop {
  private running = false;
  private round = 0;

  /** `draw` runs after each step that the player can see. */
  constructor(private readonly draw: () => void) {}

  resume(): void {
    this.running = true;
    this.next(++this.round);
  }

  pause(): void {
    this.running = false;
  }

  private next(round: number): void {
    const step = () => {
      if (!this.running || round !== this.round) return;
      this.next(round);
      ticker.step();
      if (!document.hidden) this.draw();
    };
    if (document.hidden) platform.startTimer(step, BACKGROUND_STEP_MS);
    else requestAnimationFrame(step);
  }
}
