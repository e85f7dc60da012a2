/*
 * Checks when a FigurePlace removes its figure, on a platform whose time the test drives by hand.
 * One place goes through the whole life of a window: show, leave, show again before the wait is
 * over, and leave for good. The children of the node tell which figure is there.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { SpineType } from '#consts/SpineType';
import { FigurePlace } from '#display/FigurePlace';
import { ManualPlatform } from '#engine/ManualPlatform';
import { playFrames } from '#test/frames';
import { UINode } from '#ui/UINode';

let machine: ManualPlatform;
let restore: () => void;
// Installing yields both the machine and the way back, which the hook below uses so that other
// tests get their platform again.
beforeEach(() => ([machine, restore] = ManualPlatform.install()));
afterEach(() => restore());

test('a figure stays until its window has faded away, unless the window shows another one by then', () => {
  const node = new UINode();
  const place = new FigurePlace(node, SpineType.CHAR, 1, 0);
  place.show('102010');
  const [first] = node.children;
  place.leave();
  // Shorter than the wait in leave, so the first figure must still be there.
  playFrames(machine, 100);
  expect(node.children).toEqual([first]);
  // Showing a figure clears the place, which removes the first one and also cancels the removal
  // that leave had planned.
  place.show('102011');
  const [second] = node.children;
  // Long enough for the old wait to run out. Were it still alive, it would take the second figure
  // away.
  playFrames(machine, 400);
  expect(node.children).toEqual([second]);
  place.leave();
  playFrames(machine, 400);
  expect(node.children).toEqual([]);
});
