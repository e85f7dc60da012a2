import { platform } from '#engine/platform';
import { SpareTime } from '#engine/SpareTime';

const spare = new SpareTime();
let isDrawing = false;
let waiting: (() => void)[] = [];
/** So many of them at the beginning go before all others. */
let urgent = 0;

/** Work that would make a frame late together with what else falls into it: one piece of it a frame, after the drawing. */
export const chores = {
  /** Gives what the work gives. Where nothing is drawn, it is done at once. */
  async add<Result>(work: () => Result): Promise<Result> {
    if (isDrawing) await new Promise<void>((start) => waiting.push(start));
    return work();
  },

  /** The same for what the player is about to see. What only prepares other screens may keep others waiting for seconds. */
  async addFirst<Result>(work: () => Result): Promise<Result> {
    if (isDrawing) await new Promise<void>((start) => waiting.splice(urgent++, 0, start));
    return work();
  },

  /** Goes on with the next piece, if there is one. Whoever draws calls this at the end of a frame and says how long it has taken. */
  take(frameMs: number): void {
    isDrawing = true;
    const frames = spare.framesUntil(platform.now());
    if (!waiting.length || !spare.isLeft(frameMs, frames)) return;
    urgent = Math.max(0, urgent - 1);
    waiting.shift()!();
  },

  /** Nothing is drawn for a while: all is done at once. */
  rest(): void {
    isDrawing = false;
    spare.rest();
    const all = waiting;
    waiting = [];
    urgent = 0;
    for (const start of all) start();
  },
};
