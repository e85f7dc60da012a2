import type { Page } from 'playwright-core';

/** Times are in microseconds; `tdur` is what the thread itself has worked. */
interface TraceEvent {
  name: string;
  pid: number;
  tid: number;
  ts: number;
  dur?: number;
  tdur?: number;
  args: { src_file?: string };
}

/** In milliseconds. */
export interface Frame {
  /** What the game has worked since the frame before, with all answers, timers and decoded files. */
  work: number;
  /** Since the beginning of the frame before. */
  wait: number;
}

const FRAME = 'FireAnimationFrame';
const COLLECTION = /^(Major|Minor)GC$/;
/** The beginning of a trace disturbs the page. */
const WARM_UP = 1_500_000;

/**
 * The frames while something happens. Work is the time of the page's main thread, so neither waits nor other programs
 * matter; the drawing itself is the graphics chip's. The browser's tidying up isn't the game's work, and mostly gives way
 * to a frame: where it doesn't, the frame comes late.
 */
export async function watchFrames(page: Page, happen: () => Promise<unknown>): Promise<Frame[]> {
  const browser = page.context().browser()!;
  await browser.startTracing(page, { categories: ['toplevel', 'devtools.timeline'] });
  await happen();
  const events: TraceEvent[] = JSON.parse((await browser.stopTracing()).toString()).traceEvents;
  const { pid, tid, ts: start } = events.find(({ name }) => name === FRAME)!;
  const onThread = events.filter((event) => event.pid === pid && event.tid === tid && event.dur);
  // A task comes before what it holds.
  onThread.sort((one, other) => one.ts - other.ts || other.dur! - one.dur!);
  const frames: Frame[] = [];
  let [work, former, begin, taskEnd, isTidying] = [0, 0, 0, 0, false];
  for (const { name, ts, dur, tdur = 0, args } of onThread) {
    if (name === FRAME) begin ||= ts;
    else if (ts < taskEnd) {
      if (COLLECTION.test(name) && !isTidying) work -= tdur / 1000;
    } else if (name.endsWith('RunTask')) {
      if (begin) {
        if (former > start + WARM_UP) frames.push({ work, wait: (begin - former) / 1000 });
        [former, begin, work] = [begin, 0, 0];
      }
      taskEnd = ts + dur!;
      isTidying = !!args.src_file?.startsWith('v8/src/heap');
      if (!isTidying) work += tdur / 1000;
    }
  }
  return frames;
}
