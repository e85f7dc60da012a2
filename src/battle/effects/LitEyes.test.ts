/*
 * Counts listeners on the shared shape before and after one more pair of eyes.
 */
import type { Graphics } from 'pixi.js';
import { expect, test } from 'vitest';
import { LitEyes } from '#battle/effects/LitEyes';

test('eyes that are put away take their lights along: the shape that all share holds none of them', () => {
  const { context } = new LitEyes().children[0] as Graphics;
  const held = context.listenerCount('update');
  const eyes = new LitEyes();
  // One listener for each of the two lights.
  expect(context.listenerCount('update')).toBe(held + 2);
  eyes.destroy();
  expect(context.listenerCount('update')).toBe(held);
});
