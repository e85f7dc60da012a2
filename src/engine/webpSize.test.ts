/*
 * Encodes pictures with sharp and checks that their first bytes are enough to read the size.
 */
import sharp from 'sharp';
import { expect, test } from 'vitest';
import { WEBP_HEAD, webpSize } from '#engine/webpSize';

test.each([
  ['lossy', 'white', { lossless: false }],
  ['lossless', 'white', { lossless: true }],
  ['lossy with transparent parts', '#fff8', { lossless: false }],
])('the beginning of a %s picture tells its size', async (_, background, options) => {
  const create = { width: 962, height: 2221, channels: 4 as const, background };
  const file = await sharp({ create }).webp(options).toBuffer();
  // The copy matters: a Buffer may be a view of a larger ArrayBuffer, and its own buffer would
  // then hold more than the head.
  expect(webpSize(new Uint8Array(file.subarray(0, WEBP_HEAD)).buffer)).toEqual({ width: 962, height: 2221 });
});

test('what is no picture has no size', () => {
  expect(() => webpSize(new ArrayBuffer(0))).toThrow();
  expect(() => webpSize(new ArrayBuffer(WEBP_HEAD))).toThrow();
});
