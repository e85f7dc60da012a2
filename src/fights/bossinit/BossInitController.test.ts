/*
 * Runs the introduction to a boss fight by hand-advanced time and checks what it sends to the hub
 * at its end. The trial is created once, before the test.
 */
import { expect, test } from 'vitest';
import { GameConst } from '#consts/GameConst';
import { SceneConsts } from '#consts/SceneConsts';
import { BossInitController } from '#fights/bossinit/BossInitController';
import { BossInitScene } from '#fights/bossinit/BossInitScene';
import { App } from '#framework/App';
import { createWave } from '#test/battles';
import { ModeTrial } from '#test/modes';

const trial = await ModeTrial.create('BossInit', BossInitController, BossInitScene);

test('after the leader and the boss have faced each other the fight begins', () => {
  const monsters = createWave(2, { leader: 1 });
  App.SceneManager.runScene(SceneConsts.BossInit, trial.userInfo, 'city003', 10, 4, monsters);
  // Two steps pin down the start: nothing may be sent within the first 6400 ms, and by 16400 ms it
  // must have been.
  trial.machine.advance(6400);
  expect(trial.toHub).not.toHaveBeenCalled();
  trial.machine.advance(10_000);
  const args = ['city003', 10, 4, monsters];
  // The whole list of calls is compared, so a fight sent twice fails too.
  expect(trial.toHub.mock.calls).toEqual([[GameConst.DISPATCH_TO_SCENE, 'Boss', args, 'boss']]);
});
