/*
 * Steps the shared ticker by hand over a stubbed battle with one runner: no dust while time is
 * paused, one throw afterwards.
 */
import { expect, test, vi } from 'vitest';
import type { BaseCombatView } from '#battle/BaseCombatView';
import { Footsteps } from '#battle/looks/Footsteps';
import { ticker } from '#engine/Ticker';

test('nobody raises dust while the battle is held', () => {
  const runner = { spine: { ske: { skel: { playing: 'Run' } }, scale: { y: 1 } } };
  const [time, dust] = [{ isPaused: true }, { throw: vi.fn() }];
  const battle = { time, scenery: { landscape: null, dust }, _joiners: new Map([['p1', runner]]) };
  const footsteps = new Footsteps(battle as unknown as BaseCombatView);
  footsteps.begin();
  ticker.step(1000);
  expect(dust.throw).not.toHaveBeenCalled();
  // The paused step returned before noting its time, so the 190 ms are long over.
  time.isPaused = false;
  ticker.step(2000);
  expect(dust.throw).toHaveBeenCalledOnce();
  // Otherwise the callback would stay on the module-wide ticker.
  footsteps.end();
});
