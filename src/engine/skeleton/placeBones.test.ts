/*
 * Checks `placeBones` on small skeletons at rest. They are built through `readSkeleton`, so its
 * defaults and field names are tested along with it.
 */
import { Matrix } from 'pixi.js';
import { expect, test } from 'vitest';
import { placeBones } from '#engine/skeleton/placeBones';
import { readSkeleton } from '#engine/skeleton/readSkeleton';
import type { BoneJson } from '#engine/skeleton/skeletonJson';

/** Where the last bone stands and which way its two directions go. */
function place(...bones: BoneJson[]): number[] {
  const { data } = readSkeleton({ bones }, new Map());
  const placed = bones.map(() => new Matrix());
  placeBones(data.bones, data.rest, placed);
  const { tx, ty, a, b, c, d } = placed.at(-1)!;
  // Adding 0 turns -0 into 0, which `toEqual` would tell apart.
  return [tx, ty, a, b, c, d].map((number) => Math.round(number * 1000) / 1000 + 0);
}

/**
 * As a matrix this is 0, 2, -3, 0, so a child at x 10 stands at 0, 20.
 */
const turned = { rotation: 90, scaleX: 2, scaleY: 3 };
const mirrored = { rotation: 0, scaleX: 2, scaleY: -3 };

// The position is the same in all rows of one parent: inheriting changes only the directions a, b,
// c, d, never where the bone stands.
test.each([
  ['normal', turned, [0, 20], [0, 2, -3, 0]],
  ['onlyTranslation', turned, [0, 20], [1, 0, 0, 1]],
  ['noRotationOrReflection', turned, [0, 20], [3, 0, 0, 2]],
  ['noScale', turned, [0, 20], [0, 1, -1, 0]],
  ['noScaleOrReflection', turned, [0, 20], [0, 1, -1, 0]],
  ['normal', mirrored, [20, 0], [2, 0, 0, -3]],
  ['onlyTranslation', mirrored, [20, 0], [1, 0, 0, 1]],
  ['noRotationOrReflection', mirrored, [20, 0], [2, 0, 0, 3]],
  ['noScale', mirrored, [20, 0], [1, 0, 0, -1]],
  ['noScaleOrReflection', mirrored, [20, 0], [1, 0, 0, 1]],
])('a bone that inherits %s from %j', (inherit, parent, position, directions) => {
  // A root away from the origin shows that its own place is added.
  const root = { name: 'root', x: 5, y: 7, ...parent };
  const expected = [position[0] + 5, position[1] + 7, ...directions];
  // Both field names, `transform` and `inherit`, must give the same result.
  expect(place(root, { name: 'hand', parent: 'root', x: 10, transform: inherit })).toEqual(expected);
  expect(place(root, { name: 'hand', parent: 'root', x: 10, inherit })).toEqual(expected);
});

test('a bone without stretching of its own keeps its turn against a turned and stretched parent', () => {
  const hand = { name: 'hand', parent: 'root', rotation: 90, scaleX: 4 };
  // Two turns of 90 make 180, so x points left with the hand's own length of 4.
  expect(place({ name: 'root', ...turned }, { ...hand, inherit: 'noScale' })).toEqual([0, 0, -4, 0, 0, -1]);
  expect(place({ name: 'root', ...turned }, { ...hand, inherit: 'onlyTranslation' })).toEqual([0, 0, 0, 4, -1, 0]);
  expect(place({ name: 'root', ...turned }, { ...hand, inherit: 'noRotationOrReflection' })).toEqual([
    0, 0, 0, 8, -3, 0,
  ]);
});

test('each direction of a bone can be turned alone', () => {
  // The x direction is turned by 90 - 90 = 0, the y direction by 90 + 90 = 180.
  expect(place({ name: 'root', rotation: 90, shearX: -90, shearY: 90 })).toEqual([0, 0, 1, 0, 0, -1]);
});
