/*
 * Runs the resume screen on a manual clock, with a bare hub whose DISPATCH_TO_HOME is a spy.
 * Before each test the stored scene is set to Home and RESUME_INIT opens the view, so the bar is
 * already filling when a test starts. Being led back shows as a call of the spy.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { SceneConsts } from '#consts/SceneConsts';
import { ViewConst } from '#consts/ViewConst';
import { ManualPlatform } from '#engine/ManualPlatform';
import { App } from '#framework/App';
import { ResumeController } from '#session/resume/ResumeController';
import { useGameScreens } from '#test/gameScreens';
import { PlainController } from '#test/PlainController';
import type { ComponentMap } from '#ui/ComponentMap.gen';

/**
 * One controller serves every test, so a test has to let a pending route timer run out: a leftover
 * id would keep the next RESUME_END from starting one.
 */
const controller = new ResumeController();
const hub = new PlainController();
const goHome = vi.fn();
hub.registerFunc(GameConst.DISPATCH_TO_HOME, goHome);

let machine: ManualPlatform;
let restore: () => void;

beforeAll(useGameScreens);
beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  App.ControllerManager.register(ControllerConst.Dispatch, hub);
  machine.stored.set('currScene', String(SceneConsts.Home));
  goHome.mockClear();
  controller.applyFunc(GameConst.RESUME_INIT);
});
afterEach(() => {
  App.ViewManager.closeAll();
  restore();
});

const bar = () =>
  (App.ViewManager.getView(ViewConst.Resume)!.getRootUI() as ComponentMap['panelResume']).get('progResume');

// Thirty steps of 500 ms fill the bar at 15,000 ms. The tick at 15,500 reports the end and the
// route waits another 1000, so 16,499 is still too early.
test('the bar fills by itself and then leads back, once', () => {
  machine.advance(15_000);
  expect(bar().value).toBe(30);
  machine.advance(1499);
  expect(goHome).not.toHaveBeenCalled();
  machine.advance(5000);
  expect(goHome).toHaveBeenCalledTimes(1);
});

test('the connection may be back sooner', () => {
  machine.advance(4000);
  controller.applyFunc(GameConst.RESUME_END);
  // The second report finds the route timer already set and starts no other.
  controller.applyFunc(GameConst.RESUME_END);
  machine.advance(1000);
  expect([bar().value, goHome.mock.calls.length]).toEqual([30, 1]);
  controller.applyFunc(GameConst.RESUME_INIT);
  expect(bar().value).toBe(0);
});

test('a player who has left the screen is not led back', () => {
  controller.applyFunc(GameConst.RESUME_END);
  // The route timer is still pending here; when it fires, it finds the view closed and gives up.
  App.ViewManager.close(ViewConst.Resume);
  machine.advance(20_000);
  expect(goHome).not.toHaveBeenCalled();
});
