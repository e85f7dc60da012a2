/*
 * Checks the shared popups: rewards, level-ups, item card, change of power, boss, lost connection
 * and alert. The windows are built once with a single plain controller and registered under small
 * numbers, then opened through the real view manager. Time moves only when a test plays frames or
 * advances the platform, so fades, delays and reconnect attempts are checked to a few dozen
 * milliseconds. After each test the stage has to be empty, so whatever a test adds it must also
 * remove.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { AccessoryInfoWin } from '#common/AccessoryInfoWin';
import { AccessoryUpgradedWin } from '#common/AccessoryUpgradedWin';
import { AlertWin } from '#common/AlertWin';
import { BonusWin } from '#common/BonusWin';
import { BossInfoWin } from '#common/BossInfoWin';
import { OfflineWin } from '#common/OfflineWin';
import { TotalChgView } from '#common/TotalChgView';
import { ControllerConst } from '#consts/ControllerConst';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { ManualPlatform } from '#engine/ManualPlatform';
import { pictureMemory } from '#engine/pictureMemory';
import { stage } from '#engine/Stage';
import { App } from '#framework/App';
import { LayerManager } from '#framework/LayerManager';
import { AccessoryInfo } from '#model/AccessoryInfo';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { PlainController } from '#test/PlainController';
import { tap, tapAt } from '#test/tap';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { UINode } from '#ui/UINode';

/**
 * These keys exist only in this test. Their order has to match the list of classes in beforeAll,
 * where a class at index 0 is registered as 1.
 */
const [Bonus, Upgraded, Accessory, Total, Boss, Offline, Alert] = [1, 2, 3, 4, 5, 6, 7];
const hub = new PlainController();
const reconnect = vi.fn();
const logout = vi.fn();

let machine: ManualPlatform;
let restore: () => void;

beforeAll(async () => {
  // The constructors below run after the screens are loaded; both happen once, and the tests share
  // the window instances.
  await useGameScreens();
  hub.registerFunc(GameConst.DISPATCH_TO_RECONNECT, reconnect);
  hub.registerFunc(GameConst.DISPATCH_TO_LOGOUT, logout);
  App.ControllerManager.register(ControllerConst.Dispatch, hub);
  const classes = [BonusWin, AccessoryUpgradedWin, AccessoryInfoWin, TotalChgView, BossInfoWin, OfflineWin, AlertWin];
  for (const [index, Window] of classes.entries()) {
    App.ViewManager.register(index + 1, new Window(hub, LayerManager.UI_Tips));
  }
});
beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  vi.clearAllMocks();
});
afterEach(() => {
  App.ViewManager.closeAll();
  // Gives closing windows 220 ms to leave the stage before it is checked. A node that a test added
  // and did not destroy fails here too.
  playFrames(machine, 220);
  expect(stage.children).toEqual([]);
  restore();
});

/** Opens the window and waits until it stands still. */
function open<Name extends keyof ComponentMap>(key: number, _name: Name, ...args: unknown[]): ComponentMap[Name] {
  // The component name serves the return type alone; nothing compares it with the window that the
  // key opens.
  App.ViewManager.openWin(key, ...args);
  playFrames(machine, 500);
  return App.ViewManager.getView(key)!.getRootUI() as ComponentMap[Name];
}

const isShow = (key: number) => App.ViewManager.isShow(key);

// ---- Rewards

test.each([
  ['a pack of coins', { itemId: '701003', val: 2, quality: 3 }, ['金币', '×40', '701001']],
  ['a pack of diamonds', { itemId: '702002', val: '1' }, ['灵石', '×10', '702001']],
  ['gold of the time away', { itemId: 'iconGold', val: 128000, quality: 1 }, ['金币', '×12.8万', 'iconGold']],
  ['an item', { itemId: '703006', val: 3, quality: 4 }, ['食物', '×3', '703006']],
  ['an unknown item', { itemId: 999999, val: 3, quality: 77 }, ['未知', '×3', '999999']],
  ['a damaged entry', { val: 'many', quality: null }, ['未知', '', '']],
])('%s among the rewards', (_, item, shown) => {
  // The null in front is dropped, so the item itself is in row 0. Packs are shown as their
  // contents: two of 701003 become 40 coins with the picture of 701001, one of 702002 becomes 10
  // diamonds.
  const list = open(Bonus, 'cmpBonus', [null, item]).get('listItem');
  const row = list.cellAt(0) as ComponentMap['bonusRow'];
  expect([row.get('txtName').text, row.get('txtVal').text, row.icon.replace('ui://QorvaneSlg/', '')]).toEqual(shown);
});

const food = (count: number) => Array.from({ length: count }, () => ({ itemId: '703006', val: 1, quality: 1 }));

test('the rewards appear one after the other', () => {
  const list = open(Bonus, 'cmpBonus', food(7)).get('listItem');
  // The sign turns a fade into yes or no: 0 is still hidden, 1 has begun to appear. After 500 ms
  // row 6 is hidden, after 800 ms it is not.
  const seen = () => [0, 3, 6].map((index) => Math.sign(list.cellAt(index)!.alpha));
  expect(seen()).toEqual([1, 1, 0]);
  playFrames(machine, 300);
  expect(seen()).toEqual([1, 1, 1]);
});

test('only a tap above or below the rewards closes them, at any height of the list', () => {
  // One reward and forty give a short and a full list, and the height may not pass 640. A tap at
  // the side but level with the list keeps it open; one 60 above its top closes it.
  for (const count of [1, 40]) {
    const { top, height } = open(Bonus, 'cmpBonus', food(count)).stageBox();
    expect(height).toBeLessThanOrEqual(640);
    tapAt(5, top + 20);
    playFrames(machine, 300);
    expect(isShow(Bonus)).toBe(true);
    tapAt(320, top - 60);
    playFrames(machine, 300);
    expect(isShow(Bonus)).toBe(false);
  }
});

test('a tap as soon as the rewards can be read closes them', () => {
  // Opened directly, because the helper would play 500 ms and miss the moment at 340 ms that
  // matters here.
  App.ViewManager.openWin(Bonus, food(1));
  playFrames(machine, 340);
  tapAt(320, 40);
  playFrames(machine, 300);
  expect(isShow(Bonus)).toBe(false);
});

test('the tap that brings the rewards does not close them', () => {
  const button = stage.addChild(new UINode());
  button.setSize(100, 100);
  // The window opens while this very tap is being handled, and the same tap must not count as one
  // outside the rewards.
  button.onTap = () => App.ViewManager.openWin(Bonus, food(1));
  tap(button);
  expect(isShow(Bonus)).toBe(true);
  button.destroy();
});

test('a title stays with its rewards, and without rewards nothing opens', () => {
  const own = open(Bonus, 'cmpBonus', food(1)).get('labTitle').text;
  const win = open(Bonus, 'cmpBonus', food(1), '宗门试炼里程碑奖励');
  expect(win.get('labTitle').text).toBe('宗门试炼里程碑奖励');
  expect(win.get('imgTitle').width).toBeGreaterThan(win.get('labTitle').width);
  // The third opening passes no title. It must show the default again, since the window instance
  // still carried the other title before.
  expect(open(Bonus, 'cmpBonus', food(1)).get('labTitle').text).toBe(own);
  for (const nothing of [[], null, undefined]) {
    open(Bonus, 'cmpBonus', nothing);
    expect(isShow(Bonus)).toBe(false);
  }
});

// ---- Combat power

test('a change of the power takes no tap from the player, though the screen waits for a figure', () => {
  // What other tests have opened.
  pictureMemory.hurry(stage, machine.time);
  const button = stage.addChild(new UINode());
  // The promise never settles, so the button keeps the screen incomplete for as long as the test
  // runs.
  void pictureMemory.expect(button, new Promise(() => {}));
  const canMean = (key: number, ...args: unknown[]) => {
    App.ViewManager.openWin(key, ...args);
    expect(pictureMemory.isIncomplete(stage, machine.time)).toBe(true);
    // The call returns a function that says whether a tap may still mean the given node. It may
    // under the change of power, but not under the rewards.
    return pictureMemory.hurry(stage, machine.time)(button);
  };
  expect([canMean(Total, 123), canMean(Bonus, food(1))]).toEqual([true, false]);
  button.destroy();
});

test('a change of the power shows for a second, a later one in its place', () => {
  open(Total, 'cmpAddTotal', 123.9);
  playFrames(machine, 300);
  // The second opening comes 800 ms after the first and starts the second anew: it still shows
  // after 980 ms and is gone after 1240. Counted from the first opening it would have vanished
  // earlier. The fraction is dropped, so -56.2 reads -56.
  const win = open(Total, 'cmpAddTotal', -56.2);
  expect(win.get('txtDesp').text).toBe('-56');
  expect(stage.children).toEqual([win]);
  playFrames(machine, 480);
  expect(isShow(Total)).toBe(true);
  playFrames(machine, 260);
  expect(isShow(Total)).toBe(false);
});

test('a boss shows its strength; what its record lacks is 0', () => {
  // A numeric string counts as its number, while 'x' and the missing fields become 0.
  const win = open(Boss, 'winBossInfo', { itemId: '100004', hp: 128000, atk: '90', def: 'x' });
  const list = win.get('cmpAbility').get('listBuff');
  const rows = [0, 1, 2, 3, 4, 5].map((index) => {
    const row = list.cellAt(index) as ComponentMap['btnBuffItem'];
    return row.title + row.get('txtVal').text;
  });
  expect(rows).toEqual(['生命:12.8万', '攻击:90', '防御:0', '幸运:0', '敏捷:0', '智慧:0']);
  tapAt(5, 5);
  expect(isShow(Boss)).toBe(false);
});

// ---- Items

const risen = (count: number) =>
  Array.from({ length: count }, (_, index) => ({ type: 'horse', itemId: '709001', quality: 3, oldLv: index, lv: 99 }));

// Four cells make a row of 184: one item takes one row, five take two, which is 368. Of 25 items
// 20 are shown, in five rows of 920.
test.each([
  [1, 184],
  [5, 368],
  [25, 920],
])('%i level-ups take %i of height, and a tap closes them after the last one', (count, height) => {
  App.ViewManager.openWin(Upgraded, risen(count));
  const win = App.ViewManager.getView(Upgraded)!.getRootUI() as ComponentMap['cmpUpgradeRstWin'];
  const list = win.get('listItem');
  expect([list.count, list.height]).toEqual([Math.min(20, count), height]);
  expect(win.stageBox().bottom).toBeLessThan(stage.height);
  // They stand in the middle.
  expect(list.x + (list.cellAt(Math.min(4, count) - 1)!.width * Math.min(4, count)) / 2).toBe(win.width / 2);
  // Each item takes 100 ms and the last one 300 more. With one item the first tap comes at 360 ms
  // and is ignored, the second at 420 ms closes.
  playFrames(machine, 100 * list.count + 300 - 40);
  tapAt(320, 600);
  expect(isShow(Upgraded)).toBe(true);
  playFrames(machine, 60);
  tapAt(320, 600);
  expect(isShow(Upgraded)).toBe(false);
});

test('level-ups of each kind and damaged ones have their picture and levels', () => {
  const items = [
    { type: 'partner', itemId: '102001', quality: 5, oldLv: 1, lv: 2 },
    { type: 'skill', itemId: 301001, quality: '2', oldLv: '3', lv: '4' },
    { quality: 44 },
  ];
  // Ids and levels may be numbers or strings. The entry without type and id keeps an empty picture
  // name, frame101 for the unknown quality 44, and level 0.
  const list = open(Upgraded, 'cmpUpgradeRstWin', items).get('listItem');
  const cells = [0, 1, 2].map((index) => {
    const cell = list.cellAt(index) as ComponentMap['cmpItemLvUp'];
    return [cell.icon, cell.get('imgBg').src, cell.get('txtLv').text, cell.get('txtLvNext').text];
  });
  expect(cells).toEqual([
    ['ui://QorvaneSlg/avatar102001', 'frame105', '1', '2'],
    ['ui://QorvaneSlg/301001', 'skillLv2', '3', '4'],
    ['ui://QorvaneSlg/', 'frame101', '0', '0'],
  ]);
});

test('without level-ups nothing opens that could not be closed', () => {
  for (const nothing of [[], undefined]) {
    open(Upgraded, 'cmpUpgradeRstWin', nothing);
    expect(isShow(Upgraded)).toBe(false);
  }
});

test.each([
  [
    'a horse',
    EntityType.HORSE,
    { itemId: '709001', quality: 4, lv: 12, hp: 15000, atk: 30 },
    ['[稀有]枣红马', '12级', '1.5万', '30', '--', ''],
  ],
  [
    'a piece with affixes',
    EntityType.EQUIPMENT,
    { itemId: '10014033', quality: 9, lv: 68, atk: 5200, buff1: 'atk', buff1Val: 8 },
    ['[鎏金]金乌杖', '68级', '--', '5200', '--', '攻击:[color=#D66922]+8%[/color]'],
  ],
  [
    'an unknown item',
    EntityType.EQUIPMENT,
    { itemId: 'none', quality: 0, hp: -1, def: 'x' },
    ['[普通]未知', '0级', '--', '--', '--', ''],
  ],
])('the card of %s', (_, type, record, shown) => {
  // Values that are missing, negative or not numeric appear as '--', a missing level as 0级. An
  // affix is written as a percentage: 8 becomes +8%.
  const item = AccessoryInfo.createAccessory(type, record);
  const win = open(Accessory, 'cmpAccesstoryInfo', null, item);
  const texts = (['txtName', 'txtLv', 'txtHp', 'txtAtk', 'txtDef', 'txtBuff'] as const).map(
    (name) => win.get(name).text,
  );
  expect(texts).toEqual(shown);
  // A tap on the card itself leaves it open; only the one in the corner, outside it, closes it.
  tap(win.get('txtHp'));
  expect(isShow(Accessory)).toBe(true);
  tapAt(5, 5);
  expect(isShow(Accessory)).toBe(false);
});

// ---- Nothing but their button leads on

test('whatever opens by itself, notices of what has ended stay above it, also two at a time', () => {
  // The lost-connection window opens first. Rewards and boss come later in the same layer, yet the
  // taps on the two notices must still reach their buttons.
  const [exit, leave] = [vi.fn(), open(Offline, 'cmpAlertWin').get('btnExcute')];
  const alert = open(Alert, 'cmpAlertWin', '退出', '时间到了', exit);
  open(Bonus, 'cmpBonus', [{ itemId: '703006', val: 1 }]);
  tap(alert.get('btnExcute'));
  expect(exit).toHaveBeenCalledTimes(1);
  App.ViewManager.close(Alert);
  open(Boss, 'winBossInfo', { itemId: '100001' });
  tap(leave);
  playFrames(machine, 500);
  expect(logout).toHaveBeenCalledTimes(1);
});

// ---- Lost connection

test('the attempts to reconnect come at growing distances, and begin anew with each opening', () => {
  for (let opening = 0; opening < 2; opening++) {
    const starts: number[] = [];
    App.ViewManager.openWin(Offline);
    const window = App.ViewManager.getView<OfflineWin>(Offline)!;
    const text = () => (window.getRootUI() as ComponentMap['cmpAlertWin']).get('txtDesp').text;
    expect(text()).toContain(']0[');
    let former = machine.time;
    // Each attempt records the seconds since the former one and schedules the next, because the
    // window does not go on by itself after an attempt.
    reconnect.mockImplementation(() => {
      starts.push((machine.time - former) / 1000);
      former = machine.time;
      window.scheduleReconnect();
    });
    // The waits add up to 73 s: 3, 5, 8, 12, then 15 three times. At 74 s the counter stands at 7,
    // and the next attempt is not yet due. The second round expects the same numbers, so opening
    // resets both wait and counter.
    machine.advance(74_000);
    expect(starts).toEqual([3, 5, 8, 12, 15, 15, 15]);
    expect(text()).toContain(']7[');
  }
});

test('the return of the network brings an attempt at once, while the window shows', () => {
  App.ViewManager.openWin(Offline);
  machine.goOnline();
  expect(reconnect).toHaveBeenCalledTimes(1);
  // Once closed, the window must no longer react to the network, so the count stays at 1.
  App.ViewManager.close(Offline);
  machine.goOnline();
  expect(reconnect).toHaveBeenCalledTimes(1);
});

test('a paused attempt waits for the next call; leaving for the sign-in ends them all', () => {
  const win = open(Offline, 'cmpAlertWin');
  App.ViewManager.getView<OfflineWin>(Offline)!.pauseReconnect();
  machine.advance(60_000);
  expect(reconnect).not.toHaveBeenCalled();
  App.ViewManager.getView<OfflineWin>(Offline)!.scheduleReconnect();
  tap(win.get('btnExcute'));
  // The second tap must not log out twice, and the attempt scheduled just before must not fire in
  // the minute that follows.
  tap(win.get('btnExcute'));
  playFrames(machine, 60_000);
  expect([logout.mock.calls.length, reconnect.mock.calls.length, isShow(Offline)]).toEqual([1, 0, false]);
});
