/*
 * Checks that one failing function doesn't keep the others of a frame from running.
 */
import { expect, test, vi } from 'vitest';
import { Ticker } from '#engine/Ticker';

test('a step that throws is logged each frame and stops nothing else', () => {
  const errors = vi.spyOn(console, 'error').mockReturnValue();
  const ticker = new Ticker();
  const calls: string[] = [];
  const fail = () => {
    throw new Error('broken');
  };
  ticker.add(fail);
  ticker.add(() => calls.push('step'));
  ticker.callLater(fail);
  ticker.callLater(() => calls.push('later'));
  ticker.step(1);
  ticker.step(2);
  expect(calls).toEqual(['step', 'later', 'step']);
  // Frame 1 logs the failing step and the failing later call, frame 2 only the step.
  expect(errors).toHaveBeenCalledTimes(3);
  errors.mockRestore();
});
