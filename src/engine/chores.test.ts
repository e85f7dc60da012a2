/*
 * Drives the shared chores queue with made-up frame times and checks when and in which order
 * pieces run. A first take switches from doing work at once to queueing it, so tests that need a
 * queue call it before they add.
 */
import { afterEach, expect, test } from 'vitest';
import { chores } from '#engine/chores';
import { ManualPlatform } from '#engine/ManualPlatform';

// The tests share one queue: this empties it and goes back to doing work at once, as the last test
// expects.
afterEach(() => chores.rest());

const QUIET = 2;
const BUSY = 9;
const SLOW = 100;

/** Frames that take so long. Tells after each how many pieces are done. */
async function frames(done: unknown[], ...times: number[]): Promise<number[]> {
  const counts: number[] = [];
  for (const ms of times) {
    chores.take(ms);
    // take only resolves a promise and the work follows in a microtask, so counting waits for a
    // timer.
    await new Promise((resolve) => setTimeout(resolve));
    counts.push(done.length);
  }
  return counts;
}

test('each frame takes one piece of work; a busy one leaves it to the next, but not for long', async () => {
  const done: string[] = [];
  chores.take(QUIET);
  for (const name of ['a', 'b', 'c']) void chores.add(() => done.push(name));
  expect(await frames(done, QUIET, BUSY, QUIET)).toEqual([1, 1, 2]);
  // Three busy frames put c off, the fourth does it.
  expect(await frames(done, BUSY, BUSY, BUSY, BUSY)).toEqual([2, 2, 2, 3]);
  expect(done).toEqual(['a', 'b', 'c']);
  for (const name of ['d', 'e']) void chores.add(() => done.push(name));
  expect(await frames(done, SLOW, SLOW)).toEqual([4, 5]);
});

test('what the player waits to see goes before what only prepares', async () => {
  const done: string[] = [];
  chores.take(QUIET);
  for (const name of ['a', 'b']) void chores.add(() => done.push(name));
  for (const name of ['c', 'd']) void chores.addFirst(() => done.push(name));
  await frames(done, QUIET);
  // Only d is still urgent, so e goes in at index 1, behind d and before a and b.
  void chores.addFirst(() => done.push('e'));
  await frames(done, QUIET, QUIET, QUIET, QUIET);
  expect(done).toEqual(['c', 'd', 'e', 'a', 'b']);
});

test('where the screen shows few frames, a busy one takes a piece, too', async () => {
  const [machine, restore] = ManualPlatform.install();
  const done: string[] = [];
  chores.take(QUIET);
  for (const name of ['a', 'b']) void chores.add(() => done.push(name));
  const counts: number[][] = [];
  for (let i = 0; i < 2; i++) {
    machine.advance(100);
    counts.push(await frames(done, BUSY));
  }
  expect(counts).toEqual([[1], [2]]);
  restore();
});

test('whoever waits gets the result or the failure; where nothing is drawn, at once', async () => {
  const fail = () => {
    throw new Error('damaged');
  };
  expect(await chores.add(() => 1)).toBe(1);
  chores.take(QUIET);
  const results = Promise.allSettled([chores.add(() => 2), chores.add(fail), chores.add(() => 3)]);
  // Nothing calls take after the adds, so without this the three would wait for ever.
  chores.rest();
  expect(
    (await results).map((result) => (result.status === 'fulfilled' ? result.value : result.reason.message)),
  ).toEqual([2, 'damaged', 3]);
});
