/*
 * Silences and records `console.log` to show that `Log.debug` obeys the shared switch at each call
 * and joins its tag to the first argument.
 */
import { expect, test, vi } from 'vitest';
import { DebugUtils } from '#framework/DebugUtils';
import { Log } from '#framework/Log';

test('debug lines show only while debugging', () => {
  const log = vi.spyOn(console, 'log').mockImplementation(() => {});
  Log.debug('hidden');
  DebugUtils.getSingtonInstance().isOpen(true);
  Log.debug('seen', 1);
  DebugUtils.getSingtonInstance().isOpen(false);
  expect(log.mock.calls).toEqual([['[Debug]seen', 1]]);
  log.mockRestore();
});
