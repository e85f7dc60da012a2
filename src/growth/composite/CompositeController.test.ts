/*
 * Tests the fusion windows and the choice of stones by tapping on real screens with a simulated
 * clock. One plain controller owns the windows and records the messages they send, while the real
 * composite controller is used for the stones, with a fake client for the server. The screens and
 * tables are loaded once, but platform, tips and records are fresh for each test, and the windows
 * are closed afterwards.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { ManualPlatform } from '#engine/ManualPlatform';
import { stage } from '#engine/Stage';
import { App } from '#framework/App';
import { CompositeController } from '#growth/composite/CompositeController';
import { CompositeWin } from '#growth/composite/CompositeWin';
import { CompositingWin } from '#growth/composite/CompositingWin';
import type { Answer, AnswerCallback } from '#net/Answer';
import { fakeClient } from '#test/fakeClient';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';
import { hearTips } from '#test/hearTips';
import { PlainController } from '#test/PlainController';
import { tap } from '#test/tap';
import type { ComponentMap } from '#ui/ComponentMap.gen';

await useGameScreens();
useGameTables();
const owner = new PlainController();
// Needs the game screens, which are awaited above.
owner.addWindows([[ViewConst.commonAmuletComposite, CompositeWin]]);
const stones = new CompositeController();

let machine: ManualPlatform;
let restore: () => void;
let tips: string[];
/**
 * Arguments of each upgrade message in the order sent, with `['end']` for the message that reports
 * the end of the wait.
 */
let begun: unknown[][];
beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  [tips, begun] = [hearTips(), []];
  owner.registerFunc(GameConst.COMMON_UPGRADE, (...args: unknown[]) => void begun.push(args));
  owner.registerFunc(GameConst.COMMON_UPGRADE_RST, () => void begun.push(['end']));
});
// Windows are closed and the stage is emptied while the manual platform is still in place; only
// then is the former one restored.
afterEach(() => {
  App.ViewManager.closeAll();
  stage.removeChildren();
  vi.restoreAllMocks();
  restore();
});

/**
 * Fits as material unless `more` changes it. The target in these tests has the same values.
 */
const piece = (id: string, more: object = {}) => ({
  id,
  itemId: '707001',
  quality: 2,
  lv: 3,
  isFight: 0,
  status: 6,
  ...more,
});

function open(count: number): ComponentMap['cmpCompositeWin'] {
  const others = Array.from({ length: count }, (_, index) => piece(`p${index}`));
  // Each differs from a fitting piece in one field, so a list that lets one of them in shows which
  // check has failed. The target itself is among the owned pieces too and must also be left out.
  const unfit = [piece('worse', { quality: 1 }), piece('worn', { isFight: 1 }), piece('busy', { status: 5 })];
  const owned = [piece('target'), ...unfit, ...others];
  // The last argument is the 100 that the notice shows after the slash.
  App.ViewManager.openWin(ViewConst.commonAmuletComposite, EntityType.AMULET, piece('target'), owned, 100);
  playFrames(machine, 500);
  return App.ViewManager.getShown(ViewConst.commonAmuletComposite)!.getRootUI() as ComponentMap['cmpCompositeWin'];
}

test('four pieces that are free and good enough are fused, and the wait is counted down', () => {
  const win = open(5);
  // Nine pieces are owned, but the target and the three unfit ones are not listed.
  expect([win.get('listItem').count, win.get('txtNotice').text]).toEqual([5, '秘银 27/100']);
  tap(win.get('btnUpgrade'));
  tap(win.get('btnSelect'));
  tap(win.get('listItem').cellAt(4)!);
  // The first tip comes from the upgrade tap with nothing chosen. `btnSelect` then fills all four
  // places, so tapping the fifth piece brings the second tip.
  expect(tips).toEqual(['请选择四个对象', '只能选择四个']);
  tap(win.get('cmp2'));
  tap(win.get('listItem').cellAt(4)!);
  tap(win.get('btnUpgrade'));
  // Tapping `cmp2` gave back `p1`, and `p4` took the freed second place instead of going to the
  // end.
  expect(begun[0][2]).toEqual(['p0', 'p4', 'p2', 'p3']);

  const window = App.ViewManager.getShown<CompositeWin>(ViewConst.commonAmuletComposite)!;
  window.showUpgrading(3);
  tap(win.get('cmp2'));
  playFrames(machine, 3000);
  // The wait of 3 ends within the 3000 played, and its end is reported exactly once.
  expect([begun[1], begun.length]).toEqual([['end'], 2]);
  // With nothing left to wait for, the window returns to choosing and its places are empty again.
  window.refreshDuration(0);
  expect([win.get('cmpUpgrading').visible, win.get('cmp1').get('txtVal').text]).toEqual([false, '选择材料']);
});

// Two materials are handed over, so the second place is seen and the third is not. The wait of 2
// is over within the 2500 played, hence the recorded end.
test('a running fusion shows what goes into it and how long it takes', () => {
  owner.addWindows([[ViewConst.PartnerUpgrading, CompositingWin]]);
  const target = { ...piece('target'), cid: 'c1' };
  App.ViewManager.openWin(ViewConst.PartnerUpgrading, EntityType.PARTNER, target, 2, [piece('a'), piece('b')]);
  playFrames(machine, 2500);
  const win = App.ViewManager.getShown(ViewConst.PartnerUpgrading)!.getRootUI() as ComponentMap['cmpCompositingWin'];
  expect([win.get('cmp2').visible, win.get('cmp3').visible, begun]).toEqual([true, false, [['end']]]);
});

// Three fitting pieces can never fill the four places, so the button is disabled from the start.
test('three are too few', () => {
  expect(open(3).get('btnUpgrade').enabled).toBe(false);
});

test('stones that are chosen are taken off their count until they come back', () => {
  // Answers each request with one stone of count 2. The null beside it must be skipped, which is
  // why the list counts 1 and not 2.
  App.pomelo = fakeClient((_route: string, _body: object, callback: AnswerCallback) =>
    callback({ items: [{ id: 's1', itemId: '1', lv: 1, val: 2 }, null] } as Answer),
  );
  // Opens the list, takes the first stone if there is one, and returns how many rows the list has.
  const choose = () => {
    stones.applyFunc(GameConst.COMPOSITE_SHOW_ITEM_RAW, EntityType.STONE);
    playFrames(machine, 500);
    const list = (App.ViewManager.getShown(ViewConst.CompositeRaw)!.getRootUI() as ComponentMap['cmpCompositeRaw']).get(
      'listItem',
    );
    if (list.count) tap(list.cellAt(0)!);
    return list.count;
  };
  // The count goes from 2 to 1 to 0, so the third list is empty. After the reset both stones are
  // back and the same sequence repeats, although the client's answer never changed.
  expect([choose(), choose(), choose()]).toEqual([1, 1, 0]);
  stones.applyFunc(GameConst.COMPOSITE_RESET_ITEMS, EntityType.STONE);
  expect([choose(), choose(), choose()]).toEqual([1, 1, 0]);
});
