/*
 * Checks which answers let a deed keep its request id for another try and which end it, so that
 * the same deed gets a new one.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { usePlatform } from '#engine/platform';
import type { Answer } from '#net/Answer';
import { RequestIds } from '#net/RequestIds';

let restore: () => void;
// A fixed clock and random numbers that rise by 0.01 a call make each run repeatable.
beforeEach(() => {
  let step = 0;
  restore = usePlatform({ wallClock: () => 1_800_000_000_000, random: () => ++step / 100 });
});
afterEach(() => restore());

// The refusal has an error too, but its code isn't 500, so it counts as definite.
test.each<[string, Answer, boolean]>([
  ['silence', { error: true, code: 500, timeout: true }, true],
  ['a fault of the server', { error: { key: 'INTERNAL_ERROR' }, code: 500 }, true],
  ['a refusal', { error: true, code: 29003 }, false],
  ['success', { code: 200 }, false],
])('after %s the same deed keeps its id: %j', (_, answer, keeps) => {
  const ids = new RequestIds('pill');
  const id = ids.idOf('706001 2');
  expect([id, ids.idOf('706001 3') === id]).toEqual([expect.stringMatching(/^pill-\d+-\d+$/), false]);
  ids.settle('706001 2', answer);
  expect(ids.idOf('706001 2') === id).toBe(keeps);
});
