/*
 * Sends the leader on 199 walks of 33.3 ms, each from another fraction of a millisecond, and
 * checks that after 34 ms he has arrived exactly once and stands.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import type { ManualPlatform } from '#engine/ManualPlatform';
import { createVeteran, createWave, openBattle, showFights, TestBattle } from '#test/battles';

let machine: ManualPlatform;
let restore: () => void;
beforeAll(async () => {
  [machine, restore] = await showFights();
});
afterAll(() => restore());

test('whoever arrives stands, also when his timer rings a trace before the time', async () => {
  const battle = new TestBattle();
  vi.spyOn(battle, 'inited').mockReturnValue();
  await openBattle(battle, createVeteran(), createWave(1));
  machine.advance(60_000);
  const { time, steps, _leader: leader } = battle;
  // `Steps` makes him run when he is still seen more than 16 ms from his goal at arrival; a trace
  // must not count.
  const run = vi.spyOn(leader!, 'run').mockImplementation(() => {
    throw new Error('He runs on the spot');
  });
  for (let i = 1; i < 200; i++) {
    time.pause();
    machine.advance(i / 7);
    time.resume();
    const arrive = vi.fn();
    steps.walk(leader!, { x: i, y: 0 }, 100 / 3, arrive);
    machine.advance(34);
    expect(arrive).toHaveBeenCalledOnce();
    expect(steps.isWalking(leader!)).toBe(false);
  }
  expect(run).not.toHaveBeenCalled();
  battle.close();
});
