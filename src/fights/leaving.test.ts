/*
 * Leaves four kinds of fight at many different moments and checks that nothing stays behind. Each
 * round opens the view, plays it for a while, closes it, lets late work arrive and then notes what
 * still runs or stands on the stage. The notes of all rounds must be equal, and no error may be
 * logged.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import type { BaseCombatView } from '#battle/BaseCombatView';
import { GameConst } from '#consts/GameConst';
import type { ManualPlatform } from '#engine/ManualPlatform';
import { stage } from '#engine/Stage';
import { isTweening } from '#engine/tween';
import { AreanView } from '#fights/arean/AreanView';
import { BossView } from '#fights/boss/BossView';
import { CrusadeView } from '#fights/crusade/CrusadeView';
import { App } from '#framework/App';
import { LayerManager } from '#framework/LayerManager';
import type { UserInfo } from '#model/UserInfo';
import { ExploreView } from '#places/explore/ExploreView';
import { countObjects, createVeteran, createWave, showFights, TestController } from '#test/battles';
import { playFrames } from '#test/frames';

let machine: ManualPlatform;
let restore: () => void;
beforeAll(async () => {
  [machine, restore] = await showFights();
  vi.spyOn(console, 'warn').mockReturnValue();
  // It outlives all fights.
  void App.SoundManager;
});
afterAll(() => restore());

/** Each falls within some seconds. */
const foes = createWave(4, { hp: 1e5 }).map((one, i) => ({ ...one, leader: i ? 0 : 1 }));
const city = 'city003';

test.each([
  ['a duel', AreanView, GameConst.AREAN_INITED, (player: UserInfo) => [player, city, foes, 'rival']],
  ['the boss of a layer', BossView, GameConst.BOSS_INITED, (player: UserInfo) => [player, city, 10, 4, foes]],
  ['an exploration', ExploreView, GameConst.EXPLORE_INITED, (player: UserInfo) => [player, city, foes, 10, 4, 1, {}]],
  ['a crusade', CrusadeView, GameConst.CRUSADE_INITED, (player: UserInfo) => [player, city, foes]],
])('whenever the player leaves %s, nothing of it goes on or comes too late', async (_, View, inited, args) => {
  const player = createVeteran();
  // The team of an exploration goes on to the next wave.
  const controller = new TestController(({ view, outcomes }) => {
    // Without this step an exploration would stop after its first wave, and leaving a later one
    // would not be tried.
    if (view instanceof ExploreView && outcomes.at(-1) === 'won') view.leftMove();
  });
  const view: BaseCombatView = new View(controller, LayerManager.UI_Main);
  controller.view = view;
  controller.registerFunc(inited, () => controller.begin(player));
  controller.registerFunc(GameConst.BATTLE_GET_MONSTERS, () => void view.restart(foes));
  view.initUI();
  // The spy may be the one of the case before, so its calls are cleared; those of this case are
  // checked at the end.
  const failed = vi.spyOn(console, 'error').mockReturnValue().mockClear();
  const left = new Set<string>();
  // Thirty rounds, from 300 ms to 11,610 ms, so that the player leaves during loading, in the
  // midst of a fight and after its end.
  for (let ms = 300; ms < 12_000; ms += 390) {
    view.initData();
    view.open(...args(player));
    // Gives promises that are already settled their turn before the frames are played.
    await new Promise(setImmediate);
    playFrames(machine, ms);
    view.close();
    // What was still being loaded comes now.
    await new Promise(setImmediate);
    // Three more seconds after closing: a timer or tween that was left over would act now.
    playFrames(machine, 3000);
    await new Promise(setImmediate);
    // Equal states fall together in the set. If each round left one more object or callback
    // behind, the strings would differ and the set would grow.
    left.add([isTweening(undefined), machine.pending, countObjects(stage)].join());
  }
  // Proves that some rounds lasted long enough for a victory; otherwise the late moments would go
  // untested.
  expect(controller.outcomes).toContain('won');
  // One single state, and it begins with false: no tween is running any more.
  expect([failed.mock.calls, left.size, [...left][0]]).toEqual([[], 1, expect.stringMatching(/^false/)]);
});
