/*
 * Checks win rate, damage multiplier and word on the same pairs of powers.
 */
import { expect, test } from 'vitest';
import { BattleUtils } from '#rules/BattleUtils';

// A gap on a limit takes that limit's row: 1000 against 800 is 0.2, so 80 percent and 1.24.
// Swapped, it is 20 and 1 / 1.24. A side without power leaves the multiplier at 1.
test.each([
  [1000, 1000, 50, 1, 'Close'],
  [1000, 950, 50, 1, 'Close'],
  [950, 1000, 50, 1, 'Close'],
  [1000, 900, 60, 1.08, 'Favorable'],
  [1000, 800, 80, 1.24, 'Favorable'],
  [800, 1000, 20, 1 / 1.24, 'Unfavorable'],
  [1000, 600, 97, 1.48, 'Crushing'],
  [1000, 1, 98, 1.55, 'Crushing'],
  [1000, 0, 98, 1, 'Crushing'],
  [0, 0, 98, 1, 'Crushing'],
  [0, 1000, 2, 1, 'Unfavorable'],
  [Number.NaN, -5, 98, 1, 'Crushing'],
])('%d against %d: %d percent, hits times %d, %s', (own, other, rate, mul, chance) => {
  expect(BattleUtils.getWinRate(own, other)).toBe(rate);
  expect(BattleUtils.getPowerSuppressionMul(own, other)).toBe(mul);
  expect(BattleUtils.getChance(own, other)).toBe(chance);
});
