/*
 * Checks that closing the list of opponents withdraws a fight that was already asked for. A plain
 * controller takes the place of Dispatch and catches the message from the row's button, and the
 * mocked handler keeps what want returns. Time runs on a manual platform, installed before each
 * test and restored after it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ChallengeType } from '#consts/ChallengeType';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { ManualPlatform } from '#engine/ManualPlatform';
import { ChallengeWin } from '#fights/challenge/ChallengeWin';
import { App } from '#framework/App';
import { LayerManager } from '#framework/LayerManager';
import { UserInfo } from '#model/UserInfo';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';
import { PlainController } from '#test/PlainController';
import { tap } from '#test/tap';
import type { ComponentMap } from '#ui/ComponentMap.gen';

await useGameScreens();
useGameTables();
const hub = new PlainController();
App.ControllerManager.register(ControllerConst.Dispatch, hub);
App.ViewManager.register(ViewConst.ChallengeWin, new ChallengeWin(hub, LayerManager.UI_Popup));

let machine: ManualPlatform;
let restore: () => void;
beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
});
afterEach(() => restore());

test('whoever closes the list while the opponent still comes isn’t led into a fight', () => {
  // The function returned by want tells whether this request still counts, so the test can ask it
  // both before and after the closing.
  const fight = vi.fn(() => App.ViewManager.want(ViewConst.ChallengeInit));
  hub.registerFunc(GameConst.DISPATCH_SHOW_CHALLENGE_INIT, fight as never);
  App.ViewManager.openWin(ViewConst.ChallengeWin, new UserInfo(), [{ id: 'p1', name: 'Li' }]);
  playFrames(machine, 600);
  const list = App.ViewManager.getView(ViewConst.ChallengeWin)!.getRootUI() as ComponentMap['cmpChallengeWin'];
  const row = list.get('listItem').cellAt(0) as ComponentMap['cmpChallengeItem'];
  tap(row.get('btnChallenge'));
  expect(fight.mock.calls).toEqual([['p1', 'Li', ChallengeType.DAILY]]);
  // The handler was called once, so its first result is the check that belongs to this tap.
  const [isWanted] = fight.mock.results.map(({ value }) => value as () => boolean);
  // The tap alone neither hides the list nor withdraws the request.
  expect([isWanted(), App.ViewManager.isShow(ViewConst.ChallengeWin)]).toEqual([true, true]);
  // Closing runs hide, whose own want for the same view outdates the one above.
  tap(list.get('btnClose'));
  expect([isWanted(), App.ViewManager.isShow(ViewConst.ChallengeWin)]).toEqual([false, false]);
});
