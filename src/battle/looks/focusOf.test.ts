/*
 * Checks focusOf by where the struck figure is seen once the field has been enlarged by 1.25
 * around the returned point.
 */
import { expect, test } from 'vitest';
import { focusOf } from '#battle/looks/focusOf';

test.each([
  ['in the middle stays between both', 240, 400, 220],
  ['near the left edge comes no nearer to it', 80, 500, 80],
  ['near the right edge comes no nearer to it', 560, 160, 560],
  ['a little further in keeps room for his fall', 190, 500, 180],
])('who is looked at from nearer and %s', (_, struck, striker, expected) => {
  const focus = focusOf(striker, struck, 60, 1.25);
  // For 240 and 400 the focus is 320, so he is seen at 320 - 80 * 1.25 = 220.
  expect(focus + (struck - focus) * 1.25).toBeCloseTo(expected);
});
