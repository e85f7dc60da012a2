import { platform } from '#engine/platform';
import { ticker } from '#engine/Ticker';

const FRAME_MS = 1000 / 60;
/** A frame that comes this much early or late counts as in time. */
const TOLERANCE_MS = 2;
const BACKGROUND_STEP_MS = 50;

/** Steps the ticker 60 times a second with the screen's frames, and by a timer while the page is hidden. */
export class FrameLoop {
  private running = false;
  private round = 0;
  /** When the next step falls due. */
  private due = 0;
  private whenDrawn: (() => void)[] = [];

  /**
   * `draw` runs after each step that the player can see, and tells whether there is a new picture. `goOn` follows and hears
   * how many milliseconds the frame has taken: none when the last picture stays, since nobody sees then what comes late.
   */
  constructor(
    private readonly draw: () => boolean,
    private readonly goOn: (spent: number) => void,
  ) {}

  /** Calls the function once the player sees what the next frame shows. */
  afterDrawing(run: () => void): void {
    this.whenDrawn.push(run);
  }

  resume(): void {
    this.running = true;
    this.next(++this.round);
  }

  pause(): void {
    this.running = false;
  }

  /** One step of the game, which is drawn when the player can see it. */
  step(): void {
    const start = platform.now();
    ticker.step();
    if (document.hidden) return;
    const isDrawn = this.draw();
    this.goOn(isDrawn ? platform.now() - start : 0);
    if (isDrawn) for (const run of this.whenDrawn.splice(0)) run();
  }

  private next(round: number): void {
    const step = (now: number) => {
      if (!this.running || round !== this.round) return;
      this.next(round);
      if (!this.isDue(now)) return;
      this.step();
    };
    if (document.hidden) platform.startTimer(() => step(platform.now()), BACKGROUND_STEP_MS);
    else requestAnimationFrame(step);
  }

  /** A screen may have more frames than the game. */
  private isDue(now: number): boolean {
    const late = now - this.due;
    if (late < -TOLERANCE_MS) return false;
    // A step in time takes the screen's pace. One that had to wait for a quicker screen doesn't put off the next.
    const hasWaited = late > TOLERANCE_MS && late < FRAME_MS;
    this.due = (hasWaited ? this.due : now) + FRAME_MS;
    return true;
  }
}
