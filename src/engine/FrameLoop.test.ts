/*
 * Drives `FrameLoop` without a browser: stubbed globals stand in for the page and its frames, and
 * the tests count the calls that come back.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { FrameLoop } from '#engine/FrameLoop';

afterEach(() => vi.unstubAllGlobals());

test('who waits for a picture hears of it once the player sees one', () => {
  vi.stubGlobal('document', { hidden: false });
  const [draw, seen] = [vi.fn(() => false), vi.fn()];
  const frames = new FrameLoop(draw, () => {});
  frames.afterDrawing(seen);
  frames.step();
  expect(seen).not.toHaveBeenCalled();
  draw.mockReturnValue(true);
  frames.step();
  // A second drawn step must not call `seen` again, since the list is emptied as it runs.
  frames.step();
  expect(seen).toHaveBeenCalledOnce();
});

test.each([
  [30, 30],
  [59.9, 60],
  [60.4, 60],
  [90, 60],
  [120, 60],
  [144, 60],
])('a screen of %d frames a second shows %d of the game', (frequency, expected) => {
  let next = (_now: number) => {};
  vi.stubGlobal('document', { hidden: false });
  vi.stubGlobal('requestAnimationFrame', (step: typeof next) => {
    next = step;
  });
  const draw = vi.fn(() => true);
  new FrameLoop(draw, () => {}).resume();
  // Ten seconds of frames: at 144 a second, 1440 calls about 6.94 ms apart. Each call replaces
  // `next`, because the loop asks for another frame before it steps.
  for (let frame = 1; frame <= 10 * frequency; frame++) next((frame * 1000) / frequency);
  expect(Math.abs(draw.mock.calls.length / 10 - expected)).toBeLessThan(5);
});
