/*
 * Holds down the buttons of a real stepper component on a manual clock and checks how far the
 * count gets.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { paces, Stepper } from '#display/Stepper';
import { ManualPlatform } from '#engine/ManualPlatform';
import { useGameScreens } from '#test/gameScreens';
import { createComponent } from '#ui/screens';

let machine: ManualPlatform;
let restore: () => void;

beforeAll(useGameScreens);
beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
});
afterEach(() => restore());

// The press itself takes the count from 1 to 2, and the beats add the rest. For buy at 5500 ms,
// nine beats up to 4500 add 5 each, and those at 5000 and 5500 add 10 each: 67.
test.each([
  [paces.buy, 499, 2],
  [paces.buy, 1000, 12],
  [paces.buy, 5500, 2 + 9 * 5 + 2 * 10],
  [paces.sell, 2400, 2 + 6 + 2 * 10],
])('a button that is held goes on faster and faster: %j for %d ms', (pace, heldMs, count) => {
  const buttons = createComponent('stepper');
  const stepper = Stepper.on(buttons, pace);
  stepper.begin({ most: 9999 });
  buttons.get('btnAdd').emit('pointerdown', {} as never);
  machine.advance(heldMs);
  buttons.get('btnAdd').emit('pointerup', {} as never);
  // Time after the release must add nothing.
  machine.advance(5000);
  expect([stepper.count, buttons.get('txtVal').text]).toEqual([count, String(count)]);
});

test('more than there can be is told once, and the count stays within its bounds', () => {
  const buttons = createComponent('stepper');
  const stepper = Stepper.on(buttons);
  const exceed = vi.fn();
  stepper.begin({ most: 3, count: 2, exceed });
  buttons.get('btnAdd').emit('pointerdown', {} as never);
  machine.advance(3000);
  // The press gives 3; the first beat asks for 3 + 5 = 8, which stops the repeat, so exceed isn't
  // called again.
  expect([stepper.count, exceed.mock.calls]).toEqual([3, [[8]]]);
  stepper.most = 1;
  expect(stepper.count).toBe(1);
});
