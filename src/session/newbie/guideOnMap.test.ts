/*
 * Plays the guide's lesson on the home map with the real controllers, a manual clock and a fake
 * client. Each test calls `enter`, which writes a step into the shared profile and opens home in a
 * chosen city, then lets frames pass and taps. Two results count: `chosen`, the cities that the
 * map has reported, and `userInfo.newbie`, the step that the guide has moved to. The hooks build
 * home and guide anew for each test, while the profile object stays the same.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { AlertWin } from '#common/AlertWin';
import { ReconnectView } from '#common/ReconnectView';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { DramaUtils } from '#drama/DramaUtils';
import { ManualPlatform } from '#engine/ManualPlatform';
import { stage } from '#engine/Stage';
import { App } from '#framework/App';
import { LangResService } from '#framework/LangResService';
import { LayerManager } from '#framework/LayerManager';
import { UserInfo } from '#model/UserInfo';
import { HomeController } from '#places/home/HomeController';
import { NewbieController } from '#session/newbie/NewbieController';
import { fakeClient } from '#test/fakeClient';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';
import { PlainController } from '#test/PlainController';
import { tap, tapAt } from '#test/tap';
import type { ComponentMap } from '#ui/ComponentMap.gen';

const [Alert, Reconnect] = [1, 2];
const TARGET = 'city030';
const controller = new PlainController();

let machine: ManualPlatform;
let restore: () => void;
let home: HomeController;
let chosen: string[];

beforeAll(useGameScreens);
beforeAll(useGameTables);
beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  vi.spyOn(console, 'warn').mockReturnValue();
  // The stories of this step have been told.
  machine.stored.set('drama', 'newbie_step26');
  App.pomelo = fakeClient(vi.fn());
  stage.addChild(LayerManager.UI_Main);
  App.ViewManager.register(Alert, new AlertWin(controller, LayerManager.UI_Popup));
  App.ViewManager.register(Reconnect, new ReconnectView(controller, LayerManager.UI_Popup));
  home = new HomeController();
  chosen = [];
  home.registerFunc(GameConst.HOME_MAP_ACT, (city: string) => chosen.push(city));
  const guide = new NewbieController();
  App.ControllerManager.register(ControllerConst.Newbie, guide);
  guide.applyFunc(GameConst.NEWBIE_INIT, userInfo);
});
afterEach(() => {
  // A fresh profile has no current step, so the guide gives back what it holds. This comes before
  // `unregister`, as the message finds the guide by its key.
  App.ControllerManager.applyFunc(ControllerConst.Newbie, GameConst.NEWBIE_INIT, new UserInfo());
  App.ControllerManager.unregister(ControllerConst.Newbie);
  App.ViewManager.closeAll();
  Reflect.get(App.ViewManager, 'views').clear();
  stage.removeChildren();
  vi.restoreAllMocks();
  restore();
});

/**
 * `tutorial` isn't set, so the guide is active only through the default of `UserInfo`. A tap
 * changes `newbie` in this one object, and the next `enter` sets it again.
 */
const userInfo = Object.assign(new UserInfo(), { leader: { lv: 1, exp: 1 }, age: 18, remain: 9999, newbie: 'step26' });
const map = () => (Reflect.get(Reflect.get(home, '_view'), '_view') as ComponentMap['panelHome']).get('cmpMap');
const finger = () => stage.children.find(({ label, visible }) => label === 'guideFinger' && visible);

/**
 * The step is written before home opens, because the guide reads it in the frames that follow.
 * Those 100 ms let a step begin, but are too short for the finger that shows the way, which needs
 * more than 1000 ms of idling.
 */
function enter(city: string, step = 'step26'): void {
  userInfo.newbie = step;
  const cities = Object.keys(LangResService.getGameObjs('city')).map((cityId) => ({ cityId, unionId: '300005' }));
  home.applyFunc(GameConst.HOME_INIT, userInfo, cities, city);
  playFrames(machine, 100);
}

test.each(['city000', 'city066', 'city042'])('the guide shows its city to a player who stands in %s', (city) => {
  enter(city);
  const { x, y, width, height } = map().get(TARGET).stageBox();
  expect([x > 90, y > 150, x + width < 550, y + height < 1000]).toEqual([true, true, true, true]);
  expect(finger()).toBeDefined();
  tap(map().get(TARGET));
  // The guide writes the next key into the profile before the server has confirmed the end, so no
  // answer has to be awaited.
  expect([chosen, userInfo.newbie]).toEqual([[TARGET], 'step27']);
});

test('the city is in view already while its lesson is told', () => {
  machine.stored.delete('drama');
  enter('city042');
  expect(DramaUtils.isTelling).toBe(true);
  const { x, y, width, height } = map().get(TARGET).stageBox();
  expect([x > 90, y > 150, x + width < 550, y + height < 1000]).toEqual([true, true, true, true]);
});

test.each(['step27', 'step28'])('who comes back in %s without a victory is shown the city again', (step) => {
  enter('city000', step);
  playFrames(machine, 1200);
  expect(finger()).toBeDefined();
  tap(map().get('city000'));
  tap(map().get(TARGET));
  // Here the finger only shows the way and the step isn't running: the tap on another city gets
  // through, and the tap on the marked one ends nothing, so the key stays.
  expect([chosen, userInfo.newbie]).toEqual([['city000', TARGET], step]);
});

test('of the ground around the marked city, none that belongs to another one answers', () => {
  enter('city000');
  const { x, y, width, height } = map().get('c030').stageBox();
  // Both loops stop once the step has ended, since then other cities may answer again. Until then
  // a grid of taps, 30 apart, must reach the target alone.
  for (let across = 0; across <= width && userInfo.newbie === 'step26'; across += 30) {
    for (let down = 0; down <= height && userInfo.newbie === 'step26'; down += 30) {
      tapAt(x + across, y + down);
    }
  }
  expect(chosen).toEqual([TARGET]);
});

test('the start city lies beside the one that the guide leads to', () => {
  enter('city000');
  const [start, target] = ['city000', TARGET].map((city) => map().get(city as 'city030'));
  expect(Math.hypot(start.x - target.x, start.y - target.y)).toBeLessThan(220);
});

test('a notice that opens with the map, or later, keeps its touches; the city is marked when it is gone', () => {
  const close = vi.fn(() => App.ViewManager.close(Alert));
  const notice = () => App.ViewManager.openWin(Alert, '确定', '适龄提示', close);
  notice();
  enter('city000');
  // The first pass meets the notice opened before the map, the second one the notice that the
  // first pass opened at its end.
  for (const time of [1, 2]) {
    playFrames(machine, 600);
    expect(finger()).toBeUndefined();
    const { x, y } = map().get(TARGET).stageBox();
    tapAt(x + 40, y + 20);
    expect(chosen).toEqual([]);
    tap((App.ViewManager.getView(Alert)!.getRootUI() as ComponentMap['cmpAlertWin']).get('btnExcute'));
    expect(close).toHaveBeenCalledTimes(time);
    playFrames(machine, 600);
    expect(finger()).toBeDefined();
    notice();
  }
  App.ViewManager.close(Alert);
  App.ViewManager.openWin(Reconnect);
  // Five times the guide's patience of 1000 ms, so the finger is missing because of the window and
  // not for want of time.
  playFrames(machine, 5000);
  expect(finger()).toBeUndefined();
  App.ViewManager.close(Reconnect);
  playFrames(machine, 600);
  tap(map().get(TARGET));
  expect(chosen).toEqual([TARGET]);
});
