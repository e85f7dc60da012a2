/*
 * Checks countdown texts and date patterns, both padded to at least two digits.
 */
import { expect, test } from 'vitest';
import { DateUtils } from '#framework/DateUtils';

const dates = DateUtils.getSingtonInstance();

test.each([
  [3725, 1, '01:02:05'],
  [3725, undefined, '01:02:05'],
  [3725, 3, '62:05'],
  [360000, 1, '100:00:00'],
  [0.4, 3, '00:01'],
  [-3, undefined, '00:00:00'],
])('%d s in style %s read %s', (seconds, style, text) => {
  expect(dates.getFormatBySecond(seconds, style)).toBe(text);
});

test('a date reads as local time of 24 hours', () => {
  const date = new Date(2027, 0, 2, 15, 4, 5);
  expect([dates.format(date, 'yyyyMMddhhmmss'), dates.format(date, 'yyyy-MM-dd')]).toEqual([
    '20270102150405',
    '2027-01-02',
  ]);
});
