import type { Graphics } from 'pixi.js';
import { expect, test } from 'vitest';
import { Scraps } from '#battle/effects/Scraps';

test('whoever puts scraps away is rid of every piece: nothing is held by the shape that all share', () => {
  const scraps = new Scraps(0);
  scraps.throw('dust', 1, { x: 0, y: 0 });
  const { context } = scraps.children[0] as Graphics;
  const held = context.listenerCount('update');
  scraps.throw('dust', 8, { x: 0, y: 0 });
  expect(context.listenerCount('update')).toBe(held + 8);
  scraps.destroy();
  expect(context.listenerCount('update')).toBe(held - 1);
});
