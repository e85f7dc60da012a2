/*
 * Pins the platform's draw to the two ends of its range.
 */
import { expect, test } from 'vitest';
import { usePlatform } from '#engine/platform';
import { RandomUtils } from '#framework/RandomUtils';
import { RawRandomUtils } from '#framework/RawRandomUtils';

// 0.9999999 × 1000 floors to 999, plus 1 gives 1000. For three elements it floors to index 2,
// never 3.
test.each([
  [0, 1, 'a'],
  [0.9999999, 1000, 'c'],
])('both ends can be drawn: %d', (drawn, expected, element) => {
  const restore = usePlatform({ random: () => drawn });
  expect(RandomUtils.getSingtonInstance().limitInteger(1, 1000)).toBe(expected);
  expect(RawRandomUtils.getSingtonInstance().RandIntBetween(1, 1000)).toBe(expected);
  expect(RandomUtils.getSingtonInstance().randomArray(['a', 'b', 'c'])).toBe(element);
  restore();
});
