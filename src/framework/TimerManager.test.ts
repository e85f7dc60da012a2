/*
 * Moves a manual clock and the ticker frame by frame and checks when timers fire and what elapsed
 * time they are told. Each test makes its own `TimerManager`, which hooks itself to the ticker.
 * Most timers belong to the shared `owner`, since a timer is known by its method and object
 * together.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ManualPlatform } from '#engine/ManualPlatform';
import { ticker } from '#engine/Ticker';
import { FrameDelay } from '#framework/FrameDelay';
import { TimerManager } from '#framework/TimerManager';

const owner = {};
let machine: ManualPlatform;
let restore: () => void;
let timers: TimerManager;

beforeEach(() => {
  // Must come before the manager is made, which reads the platform's clock as it is built.
  [machine, restore] = ManualPlatform.install();
  timers = new TimerManager();
});

afterEach(() => {
  restore();
  vi.restoreAllMocks();
});

function runFrames(count: number, ms = 10): void {
  for (let i = 0; i < count; i++) {
    // The clock moves before the step, so the first frame already sees `ms` passed.
    machine.advance(ms);
    ticker.step();
  }
}

test('a counted timer fires on its object, reports its end and leaves the list', () => {
  const calls: unknown[] = [];
  const target = {
    fire(elapsed: number) {
      calls.push([this === target, machine.time, elapsed]);
    },
    end: (...args: unknown[]) => calls.push(args),
  };
  timers.doTimer(1000, 3, target.fire, target, target.end, target);
  runFrames(300);
  expect(calls).toEqual([[true, 1000, 1000], [true, 2000, 1000], [true, 3000, 1000], []]);
  // The last firing only marks the timer as removed: `isExists` denies it at once, while `count`
  // drops to 0 on the next tick.
  expect([timers.isExists(target.fire, target), timers.count]).toEqual([false, 1]);
  runFrames(200);
  expect([calls.length, timers.count]).toEqual([4, 0]);
});

test('late frames do not move the deadlines, and a timer fires once a frame at most', () => {
  const elapsed: number[] = [];
  timers.doTimer(20, 0, (ms) => elapsed.push(ms), owner);
  runFrames(6, 15);
  // Frames come at 15, 30, 45, 60, 75 and 90 ms, the deadlines are 20, 40, 60 and 80. So it fires
  // at 30, 45, 60 and 90. Counting 20 ms from each firing would give other gaps.
  expect(elapsed).toEqual([30, 15, 15, 30]);
  runFrames(2, 100);
  // Several deadlines have passed by each of these frames, yet each brings one call.
  expect(elapsed.slice(4)).toEqual([100, 100]);
});

test('a frame timer counts frames and is told ms', () => {
  const fire = vi.fn();
  timers.setFrameOut(3, fire, owner);
  runFrames(2);
  expect(fire).not.toHaveBeenCalled();
  runFrames(5);
  expect(fire.mock.calls).toEqual([[30]]);
});

test('a timer removed or replaced in a pass does not fire later in it', () => {
  const removed = vi.fn();
  const replaced = vi.fn();
  // Has to be created first: a pass goes through the list in order, and this one must act before
  // the other two are reached. The new `replaced` timer is due at 10 + 50 = 60 ms, the sixth
  // frame.
  timers.setTimeOut(
    10,
    () => {
      timers.remove(removed, owner);
      timers.doTimer(50, 1, replaced, owner);
    },
    owner,
  );
  timers.doTimer(10, 0, removed, owner);
  timers.doTimer(10, 0, replaced, owner);
  runFrames(5);
  expect([removed.mock.calls.length, replaced.mock.calls.length]).toEqual([0, 0]);
  runFrames(5);
  expect(replaced).toHaveBeenCalledOnce();
});

test('removeAll takes the timers of one object only', () => {
  const fire = vi.fn();
  const other = {};
  timers.doTimer(10, 0, fire, owner);
  timers.doFrame(1, 0, () => fire(), owner);
  timers.doTimer(10, 1, fire, other);
  timers.removeAll(owner);
  runFrames(3);
  // The same method also runs for `other`, whose single firing is the one left.
  expect(fire).toHaveBeenCalledOnce();
});

test('a timer of 0 ms made in a pass fires in it, but one that renews itself does not hold the page', () => {
  const fire = vi.fn();
  // Each renewal is due at once and lands at the end of the list the pass is going through. The
  // pass stops after the 2 timers it began with plus 100, and the next frame goes on from there.
  const renew = vi.fn(() => timers.setTimeOut(0, renew, owner));
  timers.setTimeOut(10, () => timers.setTimeOut(0, fire, owner), owner);
  timers.setTimeOut(10, renew, owner);
  runFrames(1);
  expect(fire).toHaveBeenCalledOnce();
  const calls = renew.mock.calls.length;
  runFrames(1);
  expect(renew.mock.calls.length).toBeGreaterThan(calls);
});

test('an error in a handler is logged; the other timers go on', () => {
  const log = vi.spyOn(console, 'error').mockImplementation(() => {});
  const failure = new Error('broken');
  const next = vi.fn();
  timers.setTimeOut(
    10,
    () => {
      throw failure;
    },
    owner,
  );
  timers.setTimeOut(10, next, owner);
  runFrames(3);
  expect(next).toHaveBeenCalledOnce();
  // Logged once in three frames: a timer whose method throws still uses up its firing and leaves
  // the list.
  expect(log.mock.calls).toEqual([['[Error]timer', failure]]);
});

test('paused time neither fires timers nor is told to them', () => {
  const fire = vi.fn();
  timers.doTimer(1000, 0, fire, owner);
  runFrames(50);
  timers.pause();
  runFrames(500);
  timers.resume();
  // 500 ms had run before the pause, and 490 more make 990, just short of the deadline that
  // `resume` moved by 5000 ms.
  runFrames(49);
  expect(fire).not.toHaveBeenCalled();
  timers.setTimeScale(2);
  runFrames(1);
  // The scale leaves the deadline at 1000 ms and doubles only the time told.
  expect(fire.mock.calls).toEqual([[2000]]);
});

// Zero is valid for both: no delay, or repeating without end.
test.each([
  ['delay', -1, 1],
  ['count', 10, -1],
])('a negative %s makes no timer', (_, delay, count) => {
  timers.doTimer(delay, count, () => {}, owner);
  expect(timers.count).toBe(0);
});

test('a frame delay holds one call, the latest', () => {
  const calls: string[] = [];
  const delay = new FrameDelay();
  delay.delayCall(2, () => calls.push('first'), owner);
  runFrames(2);
  delay.delayCall(2, () => calls.push('second'), owner);
  runFrames(2);
  expect(calls).toEqual([]);
  runFrames(5);
  expect(calls).toEqual(['second']);
});
