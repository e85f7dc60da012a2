/*
 * Tries the short forms at the borders where unit, decimals or rounding change.
 */
import { expect, test } from 'vitest';
import { NumberUtils } from '#framework/NumberUtils';

const numbers = NumberUtils.getSingtonInstance();

test.each([
  [9999.5, '9999'],
  [10000, '1万'],
  [128600, '12.86万'],
  [10000000, '0.100亿'],
  [100050000, '1.001亿'],
  [99999999999, '1000.000亿'],
  [100000000000, ''],
])('getCnShort(%d) gives %s', (n, text) => {
  expect(numbers.getCnShort(n)).toBe(text);
});

// 1005 is 100.5 steps of 10, which round up to 101, hence 1.01.
test.each([
  [999, '999'],
  [1005, '1.01K'],
  [12340, '12.3K'],
  [123400, '123K'],
  [1230000, '1.23M'],
  [45600000000, '45.6B'],
  [1e12, ''],
])('getShort(%d) gives %s', (n, text) => {
  expect(numbers.getShort(n)).toBe(text);
});

// The count of digits decides: 1000 has four, so it gives 10000.
test.each([
  [345, 1000],
  [1000, 10000],
  [0, 0],
])('getCeil(%d) gives %d', (n, ceil) => {
  expect(numbers.getCeil(n)).toBe(ceil);
});
