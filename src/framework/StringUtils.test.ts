/*
 * Checks the text helpers by input and output on the shared instance, which keeps no state between
 * calls. The cases lean towards texts that players or the server may send: markup, emoji, damaged
 * data and missing values.
 */
import { expect, test, vi } from 'vitest';
import { StringUtils } from '#framework/StringUtils';

const strings = StringUtils.getSingtonInstance();

// In the second row the value is put in literally: `$&` isn't expanded, and the "{b}" it brings
// along isn't filled in turn. "{toString}" stays because inherited properties don't count as
// parameters.
test.each([
  ['{name}得到{val}，{name}', { name: '闻笛', val: 3 }, '闻笛得到3，闻笛'],
  ['{a}{b}', { a: '{b}$&', b: 0 }, '{b}$&0'],
  ['{lv} {toString}', { name: 'x' }, '{lv} {toString}'],
  ['{city}!', { city: undefined }, '!'],
])('replaceParam fills %s', (text, params, filled) => {
  expect(strings.replaceParam(text, params, 9999)).toBe(filled);
});

test('replaceParam fills no more than its limit', () => {
  expect(strings.replaceParam('{a}{a}{a}', { a: 1 }, 2)).toBe('11{a}');
});

// Rounding happens on hundredths of the result: 128560 / (10000 / 100) is 1285.6, which rounds to
// 1286 and gives 12.86.
test.each([
  [1500, 1000, '1.5'],
  [0.07, 0.01, '7'],
  [0.285, 0.01, '28.5'],
  [1234, 100, '12.34'],
  [42, 1, '42'],
  [128560, 10000, '12.86'],
])('formatNumber(%d, %d) gives %s', (value, divisor, text) => {
  expect(strings.formatNumber(value, divisor)).toBe(text);
});

test('length counts what the reader sees', () => {
  const text = strings.removeBracketsContent('[color=#D66922]云中客[/color] ab');
  // Three Chinese characters count 6, the space and two letters 3.
  expect([text, strings.getStringLength(text)]).toEqual(['云中客 ab', 9]);
});

test('Base64 carries any text; a damaged one gives none and is not shown', () => {
  const text = '道友 hello 🐉\n'.repeat(5000);
  expect(strings.decodeBase64(strings.encodeBase64(text))).toBe(text);
  expect(strings.encodeBase64('道')).toBe('6YGT');
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  expect(strings.decodeBase64('secret*')).toBe('');
  // Matches only if a warning was given and "secret" occurs nowhere in it.
  expect(warn.mock.calls.flat().join()).toMatch(/^((?!secret).)+$/);
  warn.mockClear();
  expect([strings.decodeBase64(undefined), strings.decodeBase64('')]).toEqual(['', '']);
  expect(warn).not.toHaveBeenCalled();
  warn.mockRestore();
});

test('player texts lose what would act as markup', () => {
  // The full-width brackets no longer match the markup pattern, so the "b" inside them survives
  // the removal.
  expect(strings.removeBracketsContent(strings.replaceSymbol('[b]x[/b]'))).toBe('［b］x［/b］');
  expect([undefined, 7].map((name) => strings.replaceSymbol(name))).toEqual(['', '7']);
  expect(strings.filterSpecialChar4Tap(' 云[b]中_客🐉7|')).toBe('云b中_客7');
});
