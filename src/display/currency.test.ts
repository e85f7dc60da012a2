/*
 * Checks the currency bar through UIUtils: its amounts, its shop buttons and the gold that counts
 * up or down. Each test gets a fresh bar and a manual platform whose frames it plays itself, so a
 * running count can be read at an exact moment.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { UIUtils } from '#display/UIUtils';
import { ManualPlatform } from '#engine/ManualPlatform';
import { App } from '#framework/App';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

let machine: ManualPlatform;
let restore: () => void;
let bar: ComponentMap['currencyBar'];

beforeAll(useGameScreens);
beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  bar = createComponent('currencyBar');
});
afterEach(() => {
  vi.restoreAllMocks();
  // Undoes the installation made before the test, so that the next one starts with its own
  // platform.
  restore();
});

const gold = () => bar.get('cmpGold').get('txtVal').text;

test('each plus leads to its part of the shop, once', () => {
  const apply = vi.spyOn(App.ControllerManager, 'applyFunc').mockReturnValue(null);
  UIUtils.setCurrency(bar, 1, 1);
  // Filled a second time on purpose: a button must still send one message per tap, so its handler
  // is replaced and not added.
  UIUtils.setCurrency(bar, 864000.5, Number.NaN);
  expect([gold(), bar.get('cmpDiamond').get('txtVal').text]).toEqual(['86.4万', '0']);
  bar.get('cmpGold').get('btnAdd').onTap!({} as never);
  bar.get('cmpDiamond').get('btnAdd').onTap!({} as never);
  expect(apply.mock.calls).toEqual([
    [ControllerConst.Dispatch, GameConst.DISPATCH_TO_SHOP, 'gold'],
    [ControllerConst.Dispatch, GameConst.DISPATCH_TO_SHOP, 'diamond'],
  ]);
});

// A count lasts 300 ms, so 150 ms is half way. 20000 lies above the counted range and appears at
// once. From "3万" the count starts at 10000, which makes 9000 half way to 8000.
test.each([
  [5000, 5000, '5000', '5000'],
  [5000, 20000, '2万', '2万'],
  [4000, 5000, '4500', '5000'],
  [30000, 8000, '9000', '8000'],
  [9000, 10000, '9500', '1万'],
])('from %d the gold runs to %d', (from, to, halfWay, end) => {
  UIUtils.setCurrency(bar, from, 0);
  UIUtils.setGoldEffe(bar, to);
  playFrames(machine, 150);
  expect(gold()).toBe(halfWay);
  playFrames(machine, 200);
  expect(gold()).toBe(end);
});

test('a new amount stands against a count that still runs', () => {
  UIUtils.setCurrency(bar, 100, 0);
  UIUtils.setGoldEffe(bar, 900);
  playFrames(machine, 100);
  UIUtils.setCurrency(bar, 300, 0);
  // Long enough for the count to have reached 900, had it not been stopped.
  playFrames(machine, 500);
  expect(gold()).toBe('300');
});
