import type { Page } from 'playwright-core';

/** Times are in microseconds; `tdur` is what the thread itself has worked. */
interface TraceEvent {
  name: string;
  pid: number;
  tid: number;
  ts: number;
  dur?: number;
  tdur?: number;
}

/** The beginning of a trace disturbs the page. */
const WARM_UP = 1_500_000;

/**
 * The milliseconds that the page's main thread works for each frame while something happens: from the end of a frame to the
 * end of the next, with all answers, timers and decoded files between them. It counts the processor's time, so neither
 * waits nor other programs matter; the drawing itself is the graphics chip's.
 */
export async function frameWork(page: Page, happen: () => Promise<unknown>): Promise<number[]> {
  const browser = page.context().browser()!;
  await browser.startTracing(page, { categories: ['toplevel', 'devtools.timeline'] });
  await happen();
  const events: TraceEvent[] = JSON.parse((await browser.stopTracing()).toString()).traceEvents;
  const frames = events.filter(({ name }) => name === 'FireAnimationFrame').sort((one, other) => one.ts - other.ts);
  const [{ pid, tid, ts: start }] = frames;
  const tasks = events
    .filter((event) => event.pid === pid && event.tid === tid && event.name.endsWith('RunTask') && event.dur)
    .sort((one, other) => one.ts - other.ts);
  const works: number[] = [];
  let [work, end, frame] = [0, 0, 0];
  for (const { ts, dur = 0, tdur = 0 } of tasks) {
    // A task may run others.
    if (ts < end) continue;
    end = ts + dur;
    work += tdur / 1000;
    while (frames[frame]?.ts < ts) frame++;
    if (!frames[frame] || frames[frame].ts > end) continue;
    if (ts > start + WARM_UP) works.push(work);
    work = 0;
  }
  return works;
}
