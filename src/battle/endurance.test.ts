/*
 * Runs the battle view through 3600 simulated seconds on a hand-driven clock, with waves following
 * one another, regular pauses, and lost battles closed and opened anew. While it runs, it counts
 * the touches and fails when a running battle goes 8 seconds in a row without one. Whenever a
 * battle is closed inside the loop, the pending work of the platform and the objects on the stage
 * are noted. At the end these notes must all be equal, so anything that one opening leaves behind
 * shows as a difference.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import type { ManualPlatform } from '#engine/ManualPlatform';
import { stage } from '#engine/Stage';
import { ticker } from '#engine/Ticker';
import { isTweening } from '#engine/tween';
import { LayerManager } from '#framework/LayerManager';
import {
  countObjects,
  createVeteran,
  createWave,
  openBattle,
  showFights,
  TestBattle,
  TestController,
} from '#test/battles';

let machine: ManualPlatform;
let restore: () => void;
beforeAll(async () => {
  [machine, restore] = await showFights();
  vi.spyOn(console, 'warn').mockImplementation(() => {});
});
afterAll(() => restore());

/** A second of the game. */
async function passSecond(): Promise<void> {
  // The clock goes first, then the ticker sees the new time, and waiting for setImmediate lets
  // promises that were settled by it run on before the test looks.
  machine.advance(1000);
  ticker.step();
  await new Promise(setImmediate);
}

/** Goes on to the next wave by itself. */
class Expedition extends TestBattle {
  waves = 0;

  override refreshRight(): void {
    this.leftStopMove();
    void this.restart(nextWave(++this.waves));
  }
}

/** Now and then one that can't be beaten, by strength or in time. */
const nextWave = (round: number) =>
  createWave(1 + (round % 9), round % 13 === 12 ? { atk: 1e6 } : round % 17 === 16 ? { hp: 1e9, atk: 1 } : {});

test('an hour of waves, pauses, defeats and new openings leaves nothing behind, and nobody stands about', async () => {
  const player = createVeteran();
  const controller = new TestController(({ view, outcomes }) => {
    if (outcomes.at(-1) === 'won') view.leftMove();
  });
  const view = new Expedition(controller);
  LayerManager.UI_Main.addChild(view);
  const atRest: number[][] = [];
  let [hits, quiet] = [0, 0];
  const touched = view.touched.bind(view);
  // Replaced on this one view; the bound original still does the work, so counting changes nothing
  // in the battle.
  view.touched = (hit) => {
    hits++;
    touched(hit);
  };

  for (let second = 0, openings = 0; second < 3600; second++) {
    const isOver = controller.outcomes.at(-1) === 'lost' || second % 61 === 60;
    if (isOver) {
      view.close();
      // Without this the last outcome would still be 'lost' in the next second, and the new battle
      // would be closed at once.
      controller.outcomes.length = 0;
      for (let i = 0; i < 3; i++) await passSecond();
      expect(isTweening(undefined)).toBe(false);
      atRest.push([machine.pending, countObjects(stage)]);
    }
    if (!second || isOver) await openBattle(view, player, nextWave(openings++));
    if (second % 50 === 20) view.pauseBattleCore();
    if (second % 50 === 23) view.resumeBattleCore();
    const before = hits;
    await passSecond();
    const fights = view.rounds.isRunning && !view._isBattlePaused;
    // Paused or finished seconds set the count back to 0, so a pause from second 20 to 23 can't
    // add to a quiet stretch.
    quiet = fights && hits === before ? quiet + 1 : 0;
    expect(quiet).toBeLessThan(8);
  }
  view.close();

  expect(hits).toBeGreaterThan(3000);
  expect(atRest.length).toBeGreaterThan(9);
  expect(new Set(atRest.map(String))).toEqual(new Set([String(atRest[0])]));
}, 60_000);
