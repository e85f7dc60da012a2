/*
 * Plays the failure screen from its opening to the restart, with frames that move only when the
 * test says so. One list takes both the messages to the native shell and the page reload, so their
 * order is checked too.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { ManualPlatform } from '#engine/ManualPlatform';
import * as nativeBridge from '#engine/nativeBridge';
import { stage } from '#engine/Stage';
import { App } from '#framework/App';
import { LayerManager } from '#framework/LayerManager';
import { BrokenController } from '#session/broken/BrokenController';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { tap } from '#test/tap';
import type { ComponentMap } from '#ui/ComponentMap.gen';

let machine: ManualPlatform;
let restore: () => void;

beforeAll(useGameScreens);
beforeEach(() => void ([machine, restore] = ManualPlatform.install()));
afterEach(() => restore());

test('the splash gives way to the failure screen, whose button starts the game anew', () => {
  const { departures } = machine;
  vi.spyOn(nativeBridge, 'sendToNative').mockImplementation((text) => void departures.push(text));
  // The view is registered on this layer, and no scene runs here that could put it on the stage.
  stage.addChild(LayerManager.UI_Main);
  new BrokenController().applyFunc(GameConst.BROKEN_INIT);
  // Long enough for the delay of two frames, which ends the splash and cancels the fallback timer:
  // hence a single `StartEnd`.
  playFrames(machine, 1000);
  expect(departures).toEqual(['StartEnd']);
  const panel = App.ViewManager.getView(ViewConst.Broken)!.getRootUI() as ComponentMap['panelBroken'];
  tap(panel.get('btnRestart'));
  expect(departures).toEqual(['StartEnd', 'StartGame', 'reload']);
});
