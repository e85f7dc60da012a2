/*
 * Destroys a figure halfway through a tween of its progress, and checks that the tween still
 * reaches its end call.
 */
import { Container } from 'pixi.js';
import { expect, test, vi } from 'vitest';
import { Progress } from '#battle/effects/Progress';
import { ManualPlatform } from '#engine/ManualPlatform';
import { tween } from '#engine/tween';
import { playFrames } from '#test/frames';

test('a figure that is gone moves no further, but what waits for the end of its way comes', () => {
  const [machine, restore] = ManualPlatform.install();
  const figure = new Container();
  const done = vi.fn();
  const shares: number[] = [];
  const way = new Progress(figure, (share) => {
    figure.position.set(share);
    shares.push(share);
  });
  // The tween runs on the progress, which counts as destroyed as soon as its figure is.
  tween(way).to({ share: 1 }, 100).call(done);
  playFrames(machine, 50);
  figure.destroy();
  playFrames(machine, 100);
  restore();
  expect(shares.length).toBeGreaterThan(0);
  // The last step is left out too, not only those between.
  expect(Math.max(...shares)).toBeLessThan(1);
  expect(done).toHaveBeenCalledOnce();
});
