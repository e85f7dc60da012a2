/*
 * Shows where the two roundings part: 27 × (70 / 30) lands a hair above 63 and becomes 64, while
 * 27 × 70 / 30 is exactly 63.
 */
import { expect, test } from 'vitest';
import { mapRateOf, rateOf } from '#rules/recruitOdds';

// In the last row 0 / 0 gives NaN, which counts as no gain.
test.each([
  [{ min: 20, max: 90, diamond: 30 }, 27, 84, 83],
  [{ min: 20, max: 80, diamond: 30 }, 1, 22, 22],
  [{ min: 20, max: 80, diamond: 30 }, 30, 80, 80],
  [{ min: 20, max: 80, diamond: 0 }, 0, 20, 20],
])('with %j, %d diamonds make %d%% in recruitment and %d%% on the map', (odds, diamonds, recruitment, map) => {
  expect([rateOf(odds, diamonds), mapRateOf(odds, diamonds)]).toEqual([recruitment, map]);
});
