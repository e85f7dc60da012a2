/*
 * Opens three windows through the view manager, three times each, and compares the root components
 * that the openings leave behind. A controller made for the test registers the window class under
 * its key, and the manager then opens and closes it while the installed platform plays the frames.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { ComplainWin } from '#common/ComplainWin';
import { ViewConst } from '#consts/ViewConst';
import { ManualPlatform } from '#engine/ManualPlatform';
import { AssaultEndWin } from '#fights/assault/AssaultEndWin';
import { App } from '#framework/App';
import type { WindowRow } from '#framework/BaseController';
import { ClanBeastWin } from '#social/clan/trial/ClanBeastWin';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';
import { PlainController } from '#test/PlainController';

await useGameScreens();
useGameTables();
let machine: ManualPlatform;
let restore: () => void;
beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
});
afterEach(() => {
  // The views are closed while the installed platform is still in place; only then does it give
  // way to the former one.
  App.ViewManager.closeAll();
  restore();
});

test.each<[name: keyof typeof ViewConst, Window: WindowRow[1], ...args: unknown[]]>([
  ['CommonComplain', ComplainWin, { id: 'p1' }, '云中客'],
  ['AssaultEnd', AssaultEndWin, false, 'city003'],
  ['ClanBeast', ClanBeastWin, {}],
])('the window %s, which is made anew at each opening, leaves nothing of the former one', (name, Window, ...args) => {
  const key = ViewConst[name];
  new PlainController().addWindows([[key, Window]]);
  const views = [1, 2, 3].map(() => {
    App.ViewManager.openWin(key, ...args);
    playFrames(machine, 600);
    App.ViewManager.close(key);
    return App.ViewManager.getView(key)!.getRootUI()!;
  });
  // Read only after the third round, because a component goes when the next opening replaces it,
  // not at closing: the last one is still whole.
  expect(views.map(({ destroyed }) => destroyed)).toEqual([true, true, false]);
});
