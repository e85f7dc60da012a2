/*
 * Runs the Adve scene with two layers and checks which messages reach the Dispatch controller. The
 * real scene, controller and view work together from runScene down to the buttons of the rows,
 * while a spied hub and a fake client take the two ends.
 */
import { expect, test, vi } from 'vitest';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { SceneConsts } from '#consts/SceneConsts';
import { App } from '#framework/App';
import { UserInfo } from '#model/UserInfo';
import type { Answer } from '#net/Answer';
import { AdveController } from '#places/adve/AdveController';
import { AdveScene } from '#places/adve/AdveScene';
import { fakeClient } from '#test/fakeClient';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';
import { PlainController } from '#test/PlainController';
import { tap } from '#test/tap';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { uiRoot } from '#ui/uiRoot';

test('open layers of a city lead into it, or to the boss; a locked one nowhere', async () => {
  await useGameScreens();
  useGameTables();
  const hub = new PlainController();
  const toHub = vi.spyOn(hub, 'applyFunc').mockReturnValue(undefined);
  App.ControllerManager.register(ControllerConst.Dispatch, hub);
  App.ControllerManager.register(ControllerConst.Adve, new AdveController());
  App.SceneManager.register(SceneConsts.Adve, new AdveScene());
  // The client reads this variable when a request comes in, so a new value changes the next
  // answer.
  let answer: Answer = { error: true, code: 10002 };
  App.pomelo = fakeClient((_route, _body, use) => use(answer));
  const layers = [
    { name: '1', status: 2, boss: [{ monsterId: '100001' }] },
    { name: '2', status: 1 },
  ];
  App.SceneManager.runScene(SceneConsts.Adve, new UserInfo(), 'city003', [], layers);

  const list = (uiRoot.children[0] as ComponentMap['panelAdve']).get('listLayer');
  for (const index of [0, 1]) tap((list.cellAt(index) as ComponentMap['cmpExploreLayer']).get('btnEnter'));
  // This request meets the error, which must send nothing to the hub.
  App.ControllerManager.applyFunc(ControllerConst.Adve, GameConst.ADVE_TO_BOSS, 1);
  answer = { monsters: [{}] };
  App.ControllerManager.applyFunc(ControllerConst.Adve, GameConst.ADVE_TO_BOSS, 1);
  // Two taps, on rows of status 2 and 1, give one call to explore. In the call for the boss, 2 is
  // the number of layers and 1 the layer asked for.
  expect(toHub.mock.calls).toEqual([
    [GameConst.DISPATCH_TO_EXPLORE, 'city003', true],
    [GameConst.DISPATCH_TO_SCENE, 'Boss', ['city003', 2, 1, [{}]], 'boss'],
  ]);
});
