/*
 * Plays toasts on a hand-driven clock and looks at what is left on the stage. Fades and timers
 * move on only as frames are played. The toasts share one module-wide set of those shown, and one
 * left in it would be pushed up or replaced by a later test's toast, so the tests run theirs out
 * before they end.
 */
import { Container } from 'pixi.js';
import { afterEach, beforeAll, beforeEach, expect, test } from 'vitest';
import { ManualPlatform } from '#engine/ManualPlatform';
import { pictureMemory } from '#engine/pictureMemory';
import { stage } from '#engine/Stage';
import { ticker } from '#engine/Ticker';
import { EasyTip } from '#framework/EasyTip';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { tap } from '#test/tap';
import type { UIComponent } from '#ui/UIComponent';
import type { UINode } from '#ui/UINode';
import { UIText } from '#ui/UIText';

let machine: ManualPlatform;
let restore: () => void;

beforeAll(useGameScreens);
beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  ticker.step();
});
afterEach(() => restore());

const toasts = () => stage.children as UINode[];

test('a toast goes after its time, or at once with a tap', () => {
  new EasyTip('{name}来了', { name: '闻笛' }).show();
  new EasyTip('再见').show(9999);
  // Past the default 3000 ms and the fade, so only the toast with 9999 ms is left.
  playFrames(machine, 3300);
  expect(toasts()).toHaveLength(1);
  tap(toasts()[0]);
  playFrames(machine, 100);
  // This tap meets a toast that is already fading; `hide` took its tap handler away, so the fade
  // runs on undisturbed.
  tap(toasts()[0]);
  playFrames(machine, 100);
  expect(toasts()).toEqual([]);
});

test('a toast has its time from the first frame that shows it', () => {
  pictureMemory.take(() => true, machine.time);
  const figure = stage.addChild(new Container());
  // The promise never settles, so the stage counts as incomplete until the picture memory stops
  // waiting, here between 2920 and 3120 ms.
  void pictureMemory.expect(figure, new Promise(() => {}));
  pictureMemory.open();
  new EasyTip('再见').show();
  const isSeen = (ms: number) => {
    playFrames(machine, ms);
    return !pictureMemory.isIncomplete(stage, machine.time);
  };
  expect([isSeen(20), isSeen(2900), isSeen(200)]).toEqual([false, false, true]);
  // `toasts()` takes every child of the stage, so the figure has to go before the count.
  figure.removeFromParent();
  // This ends 6020 ms after `show`; a time counted from the call itself would have run out at
  // 3000.
  playFrames(machine, 2900);
  expect(toasts()).toHaveLength(1);
  playFrames(machine, 400);
  expect(toasts()).toEqual([]);
  pictureMemory.rest();
});

test('toasts in a row stand one above the other, whatever their length', () => {
  for (const text of ['一', '长'.repeat(60), '二']) new EasyTip(text).show();
  const [first, long, last] = toasts().map((toast) => toast.stageBox());
  expect(long.height).toBeGreaterThan(last.height);
  expect(first.y + first.height).toBeLessThan(long.y);
  expect(long.y + long.height).toBeLessThan(last.y);
  // The newest toast keeps its place at the default share of 0.5; only the former ones are lifted.
  expect(last.y + last.height / 2).toBe(stage.height / 2);
  playFrames(machine, 3300);
  expect(toasts()).toEqual([]);
});

test('a toast gives way to one that says the same', () => {
  for (const text of ['一', '二', '二', '二']) new EasyTip(text).show();
  // Replaced toasts stay on the stage while they fade out, so they are counted only after that.
  playFrames(machine, 300);
  expect(toasts().map((toast) => (toast as UIComponent).find('txtTip', UIText)!.text)).toEqual(['一', '二']);
  playFrames(machine, 3000);
});

test('a toast that is hidden while it fades in leaves nothing', () => {
  const tip = new EasyTip('你好');
  tip.show();
  playFrames(machine, 60);
  tip.hide();
  // The first call took the toast out of the shown set; later ones don't find it there and return,
  // even once it is destroyed.
  tip.hide();
  playFrames(machine, 220);
  expect(toasts()).toEqual([]);
  tip.hide();
});
