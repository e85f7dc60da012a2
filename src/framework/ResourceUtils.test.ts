/*
 * Sets the strict loading of a group against the lenient loading for a view. Both share one
 * `done`, whose count of calls tells which of them has called back.
 */
import { expect, test, vi } from 'vitest';
import { ManualPlatform } from '#engine/ManualPlatform';
import { resources } from '#engine/ResourceStore';
import { ResourceUtils } from '#framework/ResourceUtils';

test('a group calls back only when it is there, a view in any case', async () => {
  const [machine, restore] = ManualPlatform.install();
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const utils = ResourceUtils.getSingtonInstance();
  const done = vi.fn();
  machine.files.set('a.json', '[1]');
  utils.createResource('a', 'json', 'a.json');
  // Declaring works without a file; only loading `b` fails.
  utils.createResource('b', 'json', 'b.json');
  utils.createGroup('whole', ['a']);
  utils.createGroup('torn', ['a', 'b']);

  await utils.loadGroup('whole', done);
  expect(done.mock.calls).toEqual([['whole']]);
  expect(resources.get('a')).toEqual([1]);
  await expect(utils.loadGroup('torn', done)).rejects.toThrow('b.json');
  expect(done).toHaveBeenCalledOnce();

  // Keys and groups count as one load each: `a`, `b` and `torn` make 3, and failed ones count too.
  const progress = vi.fn();
  await utils.loadResource(['a', 'b'], ['torn'], done, progress);
  expect(done).toHaveBeenCalledTimes(2);
  expect(progress).toHaveBeenLastCalledWith(3, 3);
  warn.mockRestore();
  restore();
});
