/*
 * Opens the crusade window with made-up bosses and reads from its cells which marks are visible. A
 * tap on the crusade button must then hand the same bosses to the Dispatch controller, whose
 * messages a spy catches.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { GameConst } from '#consts/GameConst';
import { JobStatus } from '#consts/JobStatus';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import { LayerManager } from '#framework/LayerManager';
import { CrusadeInfoWin } from '#places/home/CrusadeInfoWin';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';
import { PlainController } from '#test/PlainController';
import type { ComponentMap } from '#ui/ComponentMap.gen';

beforeAll(useGameScreens);
beforeAll(useGameTables);

test('the bosses show how far the player came', () => {
  const key = ViewConst.HomeCrusade;
  const toHub = vi.spyOn(App.ControllerManager, 'applyFunc').mockReturnValue(undefined);
  App.ViewManager.register(key, new CrusadeInfoWin(new PlainController(), LayerManager.UI_Main));
  const { DONE, FAILED, INIT } = JobStatus;
  // Four bosses for five places leave the last cell without one. The level is text, as the window
  // has to cope with that.
  const boss = [DONE, FAILED, INIT, INIT].map((status) => ({ itemId: '100001', cLv: '12', status }));
  App.ViewManager.openWin(key, boss);
  const view = Reflect.get(App.ViewManager.getView(key)!, '_view') as ComponentMap['winCrusadeInfo'];
  expect(view.get('txtTitle').text).toBe('12级讨伐');
  const marks = ([1, 2, 3, 4, 5] as const).map((place) => {
    const cell = view.get(`cmpBoss${place}`);
    // A hidden cell yields false rather than a list, which tells an empty place from a boss
    // without marks.
    return cell.visible && (['imgPass', 'imgFailed', 'imgLock'] as const).filter((name) => cell.get(name).visible);
  });
  expect(marks).toEqual([['imgPass'], ['imgFailed'], ['imgLock'], ['imgLock'], false]);
  // The handler is called directly and doesn't use its event, so an empty object will do.
  view.get('cmpAct').get('btnCrusade').onTap!({} as never);
  expect(toHub).toHaveBeenLastCalledWith(expect.anything(), GameConst.DISPATCH_TO_CRUSADE, boss);
  toHub.mockRestore();
});
