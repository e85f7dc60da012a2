/*
 * Drives a lightning layer by a manual clock: first the points of a bolt alone, then a strike with
 * sparks until nothing of it shows and the parent is back in its place.
 */
import { Container, type PointData, Texture } from 'pixi.js';
import { expect, test } from 'vitest';
import { LightningLayer } from '#battle/effects/LightningLayer';
import { SparkParticle } from '#battle/effects/SparkParticle';
import { ManualPlatform } from '#engine/ManualPlatform';
import { playFrames } from '#test/frames';

test('lightning runs in short bends from end to end, shakes its parent and goes out', () => {
  const [machine, restore] = ManualPlatform.install();
  const parent = new Container({ x: 7, y: 9 });
  const layer = parent.addChild(new LightningLayer(Texture.WHITE));
  const points: PointData[] = [];
  layer.genLightningPoints(10, 0, 300, 1136, 64, 8, points);
  expect([points[0], points.at(-1)]).toEqual([
    { x: 10, y: 0 },
    { x: 300, y: 1136 },
  ]);
  // Bends of 64, 32, 16 and 8 still split the way, 4 doesn't: 16 straight parts with two points
  // each.
  expect(points).toHaveLength(32);

  layer.strike();
  // A strike throws sparks only by chance; these five are certain.
  for (let spark = 0; spark < 5; spark++) layer.spawnSpark(50, 50);
  playFrames(machine, 40);
  expect(layer.children.some((child) => child instanceof SparkParticle)).toBe(true);
  playFrames(machine, 600);
  expect(layer.children.filter((child) => child.alpha > 0)).toHaveLength(0);
  expect([parent.x, parent.y]).toEqual([7, 9]);
  layer.destroy();
  restore();
});
