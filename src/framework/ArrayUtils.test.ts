/*
 * Checks multiSort, first with one criterion over several kinds of values in both directions, then
 * with two criteria on one list.
 */
import { expect, test } from 'vitest';
import { ArrayUtils } from '#framework/ArrayUtils';

const arrays = ArrayUtils.getSingtonInstance();

test.each([
  ['missing values', [2, null, 1, undefined], [null, undefined, 1, 2]],
  ['numbers and texts of digits', ['10', 9, '8'], ['8', 9, '10']],
  ['texts', ['102', '101', 'x'], ['101', '102', 'x']],
  ['booleans', [true, false], [false, true]],
  ['dates', [new Date(5), new Date(3)], [new Date(3), new Date(5)]],
])('%s sort upwards, and downwards in reverse', (_, values, sorted) => {
  const list = values.map((v) => ({ v }));
  // Null stands for undefined here and in the expectations: the sort treats both as equal and
  // keeps their order, so a plain reversal would not match.
  const by = (order: 'asc' | 'desc') => arrays.multiSort(list, [{ key: 'v', order }]).map(({ v }) => v ?? null);
  expect(by('asc')).toEqual(sorted.map((v) => v ?? null));
  expect(by('desc')).toEqual(sorted.map((v) => v ?? null).reverse());
});

test('later criteria decide between equals; what is equal in all keeps its place', () => {
  const list = [
    { id: 'a', cd: 2, itemId: '301' },
    { id: 'b', cd: 1, itemId: '301' },
    { id: 'c', cd: 1, itemId: '302' },
    { id: 'd', cd: 1, itemId: '301' },
  ];
  const sorted = arrays.multiSort(list, [
    { key: 'cd', order: 'asc' },
    { key: 'itemId', order: 'desc' },
  ]);
  // With cd 1, b, c and d precede a; itemId 302 puts c first, and b and d tie.
  expect(sorted.map(({ id }) => id).join('')).toBe('cbda');
  expect(list[0].id).toBe('a');
});
