/*
 * Each point lies 3 away from (10, 20) along one axis, so angle and distance come out exact for
 * `toBe`.
 */
import { expect, test } from 'vitest';
import { MathUtils } from '#framework/MathUtils';

test.each([
  [3, 0, 0],
  [0, 3, 90],
  [-3, 0, 180],
  [0, -3, -90],
])('an effect points to (%d, %d) at %d degrees', (x, y, degrees) => {
  const maths = MathUtils.getSingtonInstance();
  expect(maths.getAngle(maths.getRadian2(10, 20, 10 + x, 20 + y))).toBe(degrees);
  expect(maths.getDistance(10, 20, 10 + x, 20 + y)).toBe(3);
});
