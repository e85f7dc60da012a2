/*
 * Drives the small common windows through the real view manager, on a platform whose clock moves
 * only when a test moves it. The windows are registered once and shared by all tests, so each test
 * must leave them closed. Most tests open a window, let its opening play out, tap its buttons and
 * check which callbacks ran and what is still shown.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { AccesstoryUpgradingWin } from '#common/AccesstoryUpgradingWin';
import { AlertWin } from '#common/AlertWin';
import { ConfirmWin } from '#common/ConfirmWin';
import { ReconnectView } from '#common/ReconnectView';
import { type UsableItem, UseItemWin } from '#common/UseItemWin';
import { UseSkillWin } from '#common/UseSkillWin';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { ManualPlatform } from '#engine/ManualPlatform';
import { stage } from '#engine/Stage';
import { App } from '#framework/App';
import { LayerManager } from '#framework/LayerManager';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { PlainController } from '#test/PlainController';
import { tap, tapAt } from '#test/tap';
import type { ComponentMap } from '#ui/ComponentMap.gen';

/**
 * The keys follow the order in which beforeAll registers the windows, starting at 1. Both lists
 * must change together.
 */
const [Alert, Confirm, Reconnect, UseItem, UseSkill] = [1, 2, 3, 4, 5];
const controller = new PlainController();

let machine: ManualPlatform;
let restore: () => void;

beforeAll(async () => {
  await useGameScreens();
  for (const [index, Win] of [AlertWin, ConfirmWin, ReconnectView, UseItemWin, UseSkillWin].entries()) {
    App.ViewManager.register(index + 1, new Win(controller, LayerManager.UI_Popup));
  }
});
beforeEach(() => void ([machine, restore] = ManualPlatform.install()));
// Runs after every test: 220 ms let the closing windows fade out, and whatever is then left on the
// stage fails the test. The platform is restored last, because the frames still need it.
afterEach(() => {
  App.ViewManager.closeAll();
  playFrames(machine, 220);
  expect(stage.children).toEqual([]);
  restore();
});

/** Waits until the window has sprung open. */
function rootOf<Name extends keyof ComponentMap>(key: number, _name: Name): ComponentMap[Name] {
  playFrames(machine, 400);
  // The second parameter is there for its type alone: it tells which component the root is.
  return App.ViewManager.getView(key)!.getRootUI() as ComponentMap[Name];
}

/**
 * Not registered and never opened. It only lends the methods that show and hide alerts and
 * confirmations by key.
 */
const base = new ReconnectView(controller, LayerManager.UI_Popup);

test('an alert closes with its button, or calls back once and waits to be closed', () => {
  base.showAlertWin(Alert, '确定', '你好');
  const win = rootOf(Alert, 'cmpAlertWin');
  expect([win.get('txtTitle').text, win.get('txtDesp').text, win.get('btnExcute').title]).toEqual([
    '温馨提示',
    '你好',
    '确定',
  ]);
  tap(win.get('btnExcute'));
  expect(App.ViewManager.isShow(Alert)).toBe(false);

  const owner = { calls: 0 };
  // A plain function, since an arrow function would ignore the owner that is handed over as its
  // `this`.
  base.showAlertWin(
    Alert,
    '确定',
    '再见',
    function (this: typeof owner) {
      this.calls++;
    },
    owner,
  );
  rootOf(Alert, 'cmpAlertWin');
  tap(win.get('btnExcute'));
  tap(win.get('btnExcute'));
  // The second tap counted for nothing, and the window stays: with a callback, closing is up to
  // the caller.
  expect([owner.calls, App.ViewManager.isShow(Alert)]).toEqual([1, true]);
});

test('a window grows with its text and stays in the middle', () => {
  base.showAlertWin(Alert, '确定', '短');
  const win = rootOf(Alert, 'cmpAlertWin');
  // The height with a single character, to compare with that of 150.
  const least = win.height;
  base.showAlertWin(Alert, '确定', '长'.repeat(150));
  rootOf(Alert, 'cmpAlertWin');
  const [frame, text, button] = [win.stageBox(), win.get('txtDesp').stageBox(), win.get('btnExcute').stageBox()];
  expect(frame.height).toBeGreaterThan(least);
  expect(frame.y + frame.height / 2).toBeCloseTo(stage.height / 2);
  // Title and button must make room too: the text begins well below the upper edge and ends above
  // the button.
  expect(text.y).toBeGreaterThan(frame.y + 50);
  expect(text.y + text.height).toBeLessThan(button.y);
});

test('a window that is closed while it opens fades, and opens whole again meanwhile', () => {
  base.showAlertWin(Alert, '确定', '你好');
  // 100 ms lie within the opening, and the 100 ms after hiding within the fade, so both movements
  // are cut short.
  playFrames(machine, 100);
  base.hideAlertWin(Alert);
  playFrames(machine, 100);
  base.showAlertWin(Alert, '确定', '你好');
  const win = rootOf(Alert, 'cmpAlertWin');
  // If the broken-off fade went on, it would leave the window transparent or take it from the
  // stage.
  expect([win.alpha, win.scale.x, win.parent]).toEqual([1, 1, stage]);
});

test('a confirmation hands over its arguments and takes one action', () => {
  const [execute, cancel] = [vi.fn(), vi.fn()];
  // Whatever follows the options, here 'a' and 7, goes to the execute callback.
  base.showConfirmWinEx(Confirm, '使用', '?', execute, null, { cancelCallback: cancel, autoCancelSeconds: 3 }, 'a', 7);
  const win = rootOf(Confirm, 'cmpConfirmWin');
  tap(win.get('btnExcute'));
  tap(win.get('btnExcute'));
  tap(win.get('btnCancel'));
  // Longer than the countdown of 3 seconds, which must have ended with the first tap.
  playFrames(machine, 5000);
  expect(execute.mock.calls).toEqual([['a', 7]]);
  expect(cancel).not.toHaveBeenCalled();
  expect(App.ViewManager.isShow(Confirm)).toBe(true);
});

test('an extra argument is never taken for options', () => {
  const execute = vi.fn();
  // Looks just like options. showConfirmWin has no place for options, and showConfirmWinEx gets
  // null there, so both must pass the record on as an argument.
  const record = { autoCancelSeconds: 1 };
  base.showConfirmWin(Confirm, '使用', '?', execute, null, record);
  tap(rootOf(Confirm, 'cmpConfirmWin').get('btnExcute'));
  base.showConfirmWinEx(Confirm, '使用', '?', execute, null, null, record);
  tap(rootOf(Confirm, 'cmpConfirmWin').get('btnExcute'));
  expect(execute.mock.calls).toEqual([[record], [record]]);
});

test('a countdown shows its seconds, then closes the window and cancels once', () => {
  const owner = {};
  // Checks from within that the owner is `this` and that the window has closed before the callback
  // runs.
  const cancel = vi.fn(function (this: unknown) {
    expect(this).toBe(owner);
    expect(App.ViewManager.isShow(Confirm)).toBe(false);
  });
  const options = { cancelBtnTitle: '算了', cancelCallback: cancel, cancelArgs: [1, 2], autoCancelSeconds: 2 };
  base.showConfirmWinEx(Confirm, '采集', '?', vi.fn(), owner, options);
  const { title } = rootOf(Confirm, 'cmpConfirmWin').get('btnCancel');
  // The title above was read after 400 ms. With these 600 and the 400 of the next rootOf it is
  // 1400 ms, so the second of the two seconds is running.
  playFrames(machine, 600);
  expect([title, rootOf(Confirm, 'cmpConfirmWin').get('btnCancel').title]).toEqual(['算了(2)', '算了(1)']);
  // Far beyond the end, to show that the countdown does not cancel again.
  playFrames(machine, 5000);
  expect(cancel.mock.calls).toEqual([[1, 2]]);
});

test('opening a confirmation again forgets the former actions', () => {
  const former = vi.fn();
  base.showConfirmWinEx(Confirm, 'a', '?', former, null, { cancelCallback: former, autoCancelSeconds: 1 });
  base.showConfirmWin(Confirm, 'b', '?');
  const win = rootOf(Confirm, 'cmpConfirmWin');
  // The former countdown of one second would run out in this time and call `former`.
  playFrames(machine, 2000);
  // The default title without seconds: neither the countdown nor its text has survived.
  expect(win.get('btnCancel').title).toBe('取消');
  tap(win.get('btnCancel'));
  expect(App.ViewManager.isShow(Confirm)).toBe(false);
  expect(former).not.toHaveBeenCalled();
});

test('the player can neither close the reconnect notice nor reach what lies below', () => {
  App.ViewManager.openWin(Alert, '确定', '你好');
  // Measured before the notice opens, so that the tap further down hits the exact spot of the
  // covered button.
  const below = rootOf(Alert, 'cmpAlertWin').get('btnExcute').stageBox();
  App.ViewManager.openWin(Reconnect);
  tap(rootOf(Reconnect, 'cmpReconnect'));
  tapAt(below.x + 5, below.y + 5);
  expect([App.ViewManager.isShow(Alert), App.ViewManager.isShow(Reconnect)]).toEqual([true, true]);
  // The notice goes only when code hides it.
  App.ViewManager.getView<ReconnectView>(Reconnect)!.hide();
  playFrames(machine, 200);
  expect(App.ViewManager.isShow(Reconnect)).toBe(false);
});

test('a drug is handed to the controller, with all that is known of it in its cell', () => {
  const use = vi.fn();
  controller.registerFunc(GameConst.COMMON_PRE_USE_ITEM, use);
  const item: UsableItem = { itemId: 9, val: 3, itemVal: 50, inUse: 0, coinType: 'gold', price: 5, params: '{"cd":8}' };
  // Two items that differ in id, so the call shows which row was tapped.
  App.ViewManager.openWin(UseItem, [item, { ...item, itemId: 10, params: '' }]);
  const list = rootOf(UseItem, 'cmpUseByType').get('listItem');
  // cd comes from the JSON text in params, the other two from the item itself.
  expect(list.cellAt(0)!.data).toMatchObject({ itemId: 9, val: 3, cd: 8 });
  tap(list.cellAt(1)!);
  expect(use.mock.calls).toEqual([[10, 50]]);
  expect([App.ViewManager.isShow(UseItem), list.count]).toEqual([false, 0]);
});

test('only the first skill and usable ones can be chosen', () => {
  // The first skill is marked as not usable on purpose: it must be enabled all the same.
  const skills = [0, 0, 1].map((usable, index) => ({ id: index, lv: 1, usable }));
  App.ViewManager.openWin(UseSkill, skills);
  const win = rootOf(UseSkill, 'cmpUseSkill');
  const buttons = [win.get('btnSkill1'), win.get('btnSkill2'), win.get('btnSkill3')];
  expect(buttons.map((button) => button.enabled)).toEqual([true, false, true]);
  // A tap on a disabled button must leave the window open.
  tap(buttons[1]);
  expect(App.ViewManager.isShow(UseSkill)).toBe(true);
  tap(buttons[2]);
  expect(App.ViewManager.isShow(UseSkill)).toBe(false);
});

test('an upgrade counts down with its first second under way, also while the game sleeps, and is asked for at its end', () => {
  // Outside the keys 1 to 5 of the shared windows, as this one is registered by the test itself.
  const key = 17;
  App.ViewManager.register(key, new AccesstoryUpgradingWin(controller, LayerManager.UI_Popup));
  const ended = vi.fn();
  controller.registerFunc(GameConst.COMMON_UPGRADE_RST, ended);
  const horse = { id: 'h1', itemId: '501001', quality: 1, lv: 1, cnt: 0, isFight: 0, status: 5 };
  App.ViewManager.openWin(key, null, horse, EntityType.HORSE, 100);
  const time = rootOf(key, 'cmpAccesstoryUpgradingWin').get('cmpUpgrading').get('txtTime');
  // 400 ms of the 100 seconds have gone, and the 99.6 that remain are shown as 99.
  expect(time.text).toBe('00:01:39');
  // The clock jumps by a minute without a single frame, as when the game sleeps.
  machine.time += 60_000;
  playFrames(machine, 1000);
  // 61.4 seconds have passed in all, so 38.6 remain and 38 is shown. The countdown must therefore
  // go by the clock and not count frames.
  expect([time.text, ended.mock.calls.length]).toEqual(['00:00:38', 0]);
  // Brings the time to 101.4 seconds, just past the end; the result must be asked for once, not
  // again with each frame.
  playFrames(machine, 40_000);
  expect(ended).toHaveBeenCalledOnce();
});
