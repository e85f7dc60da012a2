import type { Page } from 'playwright-core';

interface HurriedClock {
  speed: number;
  /** Milliseconds that pass beside. */
  owed: number;
  /** Timers that wait. */
  readonly waiting: number;
}
declare global {
  var hurriedClock: HurriedClock | undefined;
}

/**
 * Lets the page's time run so many times faster, for all that it starts from now on. It stands still while the server is
 * being asked. The server needs long heartbeats: its own clock goes on as before.
 */
export async function hurry(page: Page, speed: number): Promise<void> {
  await page.evaluate(setSpeed, speed);
}

/** Lets so many milliseconds pass while the page's time stands still, one frame for each. */
export async function pass(page: Page, ms: number, frames = 3): Promise<void> {
  await page.evaluate(passFrames, [ms / frames, frames]);
}

/** Draws only one of so many frames: drawing takes most of the time, and nobody looks. */
export async function drawSeldom(page: Page, frames: number): Promise<void> {
  await page.evaluate(skipFrames, frames);
}

/** Runs in the page. */
function skipFrames(count: number): void {
  const { renderer } = (
    globalThis as unknown as { __PIXI_DEVTOOLS__: { renderer: { render(...args: unknown[]): void } } }
  ).__PIXI_DEVTOOLS__;
  const render = renderer.render.bind(renderer);
  let frames = 0;
  renderer.render = (...args) => {
    if (++frames % count === 0) render(...args);
  };
}

/** Runs in the page. */
async function passFrames([ms, frames]: number[]): Promise<void> {
  const clock = globalThis.hurriedClock!;
  for (let frame = 0; frame < frames; frame++) {
    clock.owed += ms;
    do await new Promise(requestAnimationFrame);
    while (clock.owed);
  }
  await new Promise(requestAnimationFrame);
}

/** Runs in the page. */
function setSpeed(speed: number): void {
  if (globalThis.hurriedClock) {
    globalThis.hurriedClock.speed = speed;
    return;
  }
  const STEP_MS = 4;
  const LONGEST_STEP_MS = 1000;
  const [REQUEST, RESPONSE] = [0, 2];
  const [realNow, realTimeout] = [performance.now.bind(performance), setTimeout.bind(window)];
  const timers = new Map<number, { due: number; run: () => void }>();
  const heard = new WeakSet<WebSocket>();
  let [now, real, lastId, asked] = [realNow(), realNow(), 1e9, 0];

  const kindOf = (data: ArrayBufferLike, offset = 0) => {
    const bytes = new Uint8Array(data, offset);
    return bytes[0] === 4 ? (bytes[4] >> 1) & 7 : -1;
  };
  const { send } = WebSocket.prototype;
  WebSocket.prototype.send = function (this: WebSocket, data: Uint8Array<ArrayBuffer>) {
    if (!heard.has(this)) {
      heard.add(this);
      this.addEventListener('message', ({ data: answer }) => {
        if (kindOf(answer) === RESPONSE) asked = Math.max(0, asked - 1);
      });
      this.addEventListener('close', () => (asked = 0));
    }
    if (kindOf(data.buffer, data.byteOffset) === REQUEST) asked++;
    send.call(this, data);
  } as typeof send;

  const clock = {
    speed,
    owed: 0,
    get waiting() {
      return timers.size;
    },
  };
  const next = () => {
    let first: [number, { due: number; run: () => void }] | null = null;
    for (const entry of timers) if (!first || entry[1].due < first[1].due) first = entry;
    return first;
  };
  const pass = () => {
    const passed = realNow() - real;
    real += passed;
    const end = now + Math.min(LONGEST_STEP_MS, passed * clock.speed) + clock.owed;
    while (!asked) {
      const first = next();
      if (!first || first[1].due > end) break;
      timers.delete(first[0]);
      now = Math.max(now, first[1].due);
      try {
        first[1].run();
      } catch (error) {
        // As an error of any timer.
        reportError(error);
      }
    }
    if (!asked) [now, clock.owed] = [end, 0];
    realTimeout(pass, STEP_MS);
  };
  performance.now = () => now;
  const stop = clearTimeout.bind(window);
  Object.assign(window, {
    hurriedClock: clock,
    setTimeout: (run: () => void, ms = 0) => {
      timers.set(++lastId, { due: now + Math.max(0, ms), run });
      return lastId;
    },
    clearTimeout: (id: number) => (timers.delete(id) ? undefined : stop(id)),
  });
  pass();
}
