/*
 * Checks by listeners on the shared shape, and by calls to the ticker, that destroyed scraps leave
 * nothing behind.
 */
import type { Graphics } from 'pixi.js';
import { expect, test, vi } from 'vitest';
import { Scraps } from '#battle/effects/Scraps';
import { ticker } from '#engine/Ticker';

test('whoever puts scraps away is rid of every piece: nothing is held by the shape that all share', () => {
  const scraps = new Scraps(0);
  scraps.throw('dust', 1, { x: 0, y: 0 });
  const { context } = scraps.children[0] as Graphics;
  // Already includes the first piece, which is why one less than this is left at the end.
  const held = context.listenerCount('update');
  scraps.throw('dust', 8, { x: 0, y: 0 });
  expect(context.listenerCount('update')).toBe(held + 8);
  scraps.destroy();
  expect(context.listenerCount('update')).toBe(held - 1);
});

test('what is thrown once the field has gone is never seen, and keeps nothing moving', () => {
  const scraps = new Scraps(0);
  scraps.throw('dust', 64, { x: 0, y: 0 });
  scraps.destroy();
  // Watched only from here on, as the earlier throw may use the ticker.
  const moving = vi.spyOn(ticker, 'add');
  scraps.throw('embers', 3, { x: 0, y: 0 });
  expect(moving).not.toHaveBeenCalled();
});
