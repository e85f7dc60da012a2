/*
 * Drives the routing functions against recording controllers and compares the messages that
 * arrive. A new recorder stands under the Dispatch key as the hub in each test, and tests that
 * need a scene's own controller register more. The running scene is faked by a spy on the scene
 * manager, while the scene to return to and the boss hint are written into the manual platform's
 * storage before the call.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { SceneConsts } from '#consts/SceneConsts';
import { ManualPlatform } from '#engine/ManualPlatform';
import { BaseController } from '#framework/BaseController';
import { ControllerManager } from '#framework/ControllerManager';
import { SceneManager } from '#framework/SceneManager';
import {
  popBossResumeCity,
  resumeOfflineScene,
  resumeScene,
  sendApplyFunc,
  sendBattleApplyFunc,
  setBottomEntry,
  toCurrentScene,
} from '#framework/sceneRouter';
import { UIButton } from '#ui/UIButton';
import type { UIComponent } from '#ui/UIComponent';

/** Writes down every message. */
class Recorder extends BaseController {
  messages: unknown[][] = [];
  resetAfterReconnect = vi.fn();

  override applyFunc(...message: unknown[]): undefined {
    this.messages.push(message);
    return undefined;
  }
}

const controllers = ControllerManager.getSingtonInstance();
let machine: ManualPlatform;
let restore: () => void;
let hub: Recorder;
let warn: ReturnType<typeof vi.spyOn>;

function register(key: number): Recorder {
  const controller = new Recorder();
  controllers.register(key, controller);
  return controller;
}

beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  // The manager is shared by the tests. Clearing it has to come before the hub is registered, or
  // the hub would be gone too.
  controllers.clear();
  hub = register(ControllerConst.Dispatch);
});
afterEach(() => {
  vi.restoreAllMocks();
  restore();
});

const run = (scene: number) => vi.spyOn(SceneManager.getSingtonInstance(), 'getCurrScene').mockReturnValue(scene);

test('a message reaches the controller of the running scene, a battle message only that of a battle', () => {
  const [clan, boss] = [register(ControllerConst.Clan), register(ControllerConst.Boss)];
  run(SceneConsts.Clan);
  sendApplyFunc(1, 'a', 'b');
  sendBattleApplyFunc(2);
  run(SceneConsts.Boss);
  sendBattleApplyFunc(3);
  run(SceneConsts.Rob);
  register(ControllerConst.Rob);
  sendApplyFunc(4);
  expect(clan.messages).toEqual([[1, 'a', 'b']]);
  expect(boss.messages).toEqual([[3]]);
  // The warnings belong to messages 2 and 4: Clan is no battle, and Rob gets nothing although its
  // controller is registered.
  expect(warn.mock.calls).toEqual([['ctrl:%d not registe'], ['ctrl:%d not registe']]);
});

const bonus = { gold: 1 };
const { DISPATCH_TO_HOME, DISPATCH_TO_SHOP, DISPATCH_TO_EXPLORE, DISPATCH_TO_PARTNER } = GameConst;
const { DISPATCH_TO_HOMELAND, DISPATCH_TO_LEADER } = GameConst;

// A row holds the stored scene, the message after a reconnect and the one after a sign-in, which
// ends with the bonus. Scene 20 leads to Explore after a reconnect but home after a sign-in.
// 'oops' becomes NaN and a missing entry 0, and both lead home.
test.each([
  ['3', [DISPATCH_TO_HOME], [DISPATCH_TO_HOME, bonus]],
  ['5', [DISPATCH_TO_SHOP], [DISPATCH_TO_SHOP, 'unseal', bonus]],
  ['14', [DISPATCH_TO_EXPLORE, undefined, true], [DISPATCH_TO_EXPLORE, undefined, true, bonus]],
  ['16', [DISPATCH_TO_EXPLORE, undefined, true], [DISPATCH_TO_HOME, bonus]],
  ['17', [DISPATCH_TO_EXPLORE, 'city003', true], [DISPATCH_TO_EXPLORE, 'city003', true, bonus]],
  ['20', [DISPATCH_TO_EXPLORE, undefined, true], [DISPATCH_TO_HOME, bonus]],
  ['21', [DISPATCH_TO_PARTNER], [DISPATCH_TO_PARTNER, false, bonus]],
  ['22', [DISPATCH_TO_HOMELAND, true], [DISPATCH_TO_HOMELAND, false, bonus]],
  ['26', [DISPATCH_TO_HOMELAND, true], [DISPATCH_TO_HOME, bonus]],
  ['29', [DISPATCH_TO_HOME], [DISPATCH_TO_HOME, bonus]],
  ['35', [DISPATCH_TO_LEADER], [DISPATCH_TO_HOME, bonus]],
  ['36', [DISPATCH_TO_LEADER], [DISPATCH_TO_HOME, bonus]],
  ['38', [DISPATCH_TO_LEADER], [DISPATCH_TO_HOME, bonus]],
  ['oops', [DISPATCH_TO_HOME], [DISPATCH_TO_HOME, bonus]],
  [null, [DISPATCH_TO_HOME], [DISPATCH_TO_HOME, bonus]],
])('after scene %s a reconnect and a sign-in lead on', (scene, afterReconnect, afterSignIn) => {
  const realm = register(ControllerConst.Realm);
  if (scene) machine.storage.setItem('currScene', scene);
  machine.storage.setItem('bossResume', '{"city":"city003","layer":1}');
  resumeScene(hub);
  // With scene 17 the reconnect has used the hint up, so the sign-in needs a new one to find
  // city003.
  machine.storage.setItem('bossResume', '{"city":"city003","layer":1}');
  resumeOfflineScene(hub, bonus);
  expect(hub.messages).toEqual([afterReconnect, afterSignIn]);
  // Once for the two calls: the reconnect resets the Realm controller, the sign-in doesn't.
  expect(realm.resetAfterReconnect).toHaveBeenCalledOnce();
});

test.each([
  ['{"city":7}', '7'],
  ['{"city":""}', undefined],
  ['{"city":', undefined],
  ['null', undefined],
])('the hint of a cut-off boss fight %s serves once', (hint, city) => {
  machine.storage.setItem('bossResume', hint);
  expect(popBossResumeCity()).toBe(city);
  // The hint goes even when no city could be read from it.
  expect(machine.stored.has('bossResume')).toBe(false);
});

test('a tap on the bottom menu leads to one scene, however often the menu is wired', () => {
  const home = new UIButton();
  const menu = { find: (name: string) => (name === 'btnHome' ? home : null) } as UIComponent;
  setBottomEntry(menu);
  setBottomEntry(menu);
  // The second wiring has replaced the first handler, so one tap gives one message.
  home.onTap!({} as never);
  expect(hub.messages).toEqual([[DISPATCH_TO_HOME]]);
});

// Without a stored scene the way leads home. 29 has no message in the table of toCurrentScene, so
// the hub hears nothing.
test.each([
  ['22', [[DISPATCH_TO_HOMELAND]]],
  [null, [[DISPATCH_TO_HOME]]],
  ['29', []],
])('the way back to scene %s', (scene, messages) => {
  if (scene) machine.storage.setItem('currScene', scene);
  toCurrentScene();
  expect(hub.messages).toEqual(messages);
});
