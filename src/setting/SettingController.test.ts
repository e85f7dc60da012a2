/*
 * Drives the real settings window through its controller, with storage and time supplied by a
 * manual platform. Each opening goes through SETTING_INIT, and the window is then found on the
 * stage by its label. Controller and window are shared by the tests, while the platform is
 * installed anew for each.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { ManualPlatform } from '#engine/ManualPlatform';
import { stage } from '#engine/Stage';
import { ticker } from '#engine/Ticker';
import { App, type GlobalData } from '#framework/App';
import { SettingController } from '#setting/SettingController';
import { useGameScreens } from '#test/gameScreens';
import { tapAt } from '#test/tap';
import { iconCredits } from '#tools/pictures/catalogue';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { UIText } from '#ui/UIText';
import { uiConfig } from '#ui/uiConfig';

await useGameScreens();
// Has to be set before the first opening: the window copies the version when it is built, and the
// volumes here stand in until some are stored.
App.GlobalData = { version: '0.01.123', musicVolume: '50', effectVolume: '50' } as GlobalData;
App.ControllerManager.register(ControllerConst.Setting, new SettingController());

let machine: ManualPlatform;
let restore: () => void;
beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
});
afterEach(() => {
  App.ViewManager.closeAll();
  // Time passes before the platform is put back, so that what closing has started runs on the
  // manual clock.
  wait(200);
  restore();
});

type Window = ComponentMap['cmpSetting'];

function openWindow(): Window {
  App.ControllerManager.applyFunc(ControllerConst.Setting, GameConst.SETTING_INIT, {});
  return stage.children.find(({ label }) => label === 'cmpSetting') as Window;
}

function wait(ms: number): void {
  machine.advance(ms);
  // Moving the clock draws nothing by itself; each wait also makes one ticker step.
  ticker.step();
}

const volumes = (window: Window) => [window.get('slidMusic').value, window.get('slidEffect').value];

test('a fresh install shows the configured volumes and stores none', () => {
  const window = openWindow();
  expect(volumes(window)).toEqual([50, 50]);
  expect(window.get('txtVer').text).toBe('0.01.123');
  // Setting the sliders while opening must not act like a player's change, or the defaults would
  // be stored.
  expect(machine.stored.size).toBe(0);
});

test('a slider sets its own volume at once; the next opening shows both', () => {
  const window = openWindow();
  // 37.8 is cut to 37, stored as '37' and applied as 0.37. The interface volume follows the
  // effects and stays at 0.37 when the music changes.
  window.get('slidEffect').onChange?.(37.8);
  expect([App.SoundManager.getEffectVolume(), uiConfig.soundVolume]).toEqual([0.37, 0.37]);
  window.get('slidMusic').onChange?.(80);
  expect([App.SoundManager.getBgVolume(), uiConfig.soundVolume]).toEqual([0.8, 0.37]);
  expect(Object.fromEntries(machine.stored)).toEqual({ effectVolume: '37', musicVolume: '80' });
  expect(volumes(openWindow())).toEqual([80, 37]);
});

test('opened twice, a tap beside the window takes all of it off the stage', () => {
  const before = [...stage.children];
  openWindow();
  openWindow();
  wait(400);
  // Both openings together add two objects, so the second reuses what the first put there.
  expect(stage.children).toHaveLength(before.length + 2);
  tapAt(5, 5);
  // Two waits rather than one of 400 ms, as each gives a single ticker step.
  wait(200);
  wait(200);
  expect(stage.children).toEqual(before);
});

test('the makers of the icons are named', () => {
  const texts = openWindow().children.map((child) => (child instanceof UIText ? child.text : ''));
  expect(texts.join()).toContain(iconCredits);
});
