/*
 * Checks the four header bytes against bytes written by hand, in both directions and at the limits
 * of the length.
 */
import { expect, test } from 'vitest';
import { Package } from '#net/Package';
import { wireBytes } from '#test/wireBytes';

test('writes the type, the length in three bytes and the body', () => {
  expect(Package.encode(Package.TYPE_HEARTBEAT)).toEqual(wireBytes(3, 0, 0, 0));
  expect(Package.encode(Package.TYPE_HANDSHAKE, wireBytes('{}'))).toEqual(wireBytes(1, 0, 0, 2, '{}'));
  // 0x012345 has a different value in each byte, so a wrong order would show.
  expect(Package.encode(Package.TYPE_DATA, new Uint8Array(0x012345)).subarray(0, 4)).toEqual(
    wireBytes(4, 1, 0x23, 0x45),
  );
  // One byte more than three bytes of length can tell.
  expect(() => Package.encode(Package.TYPE_DATA, new Uint8Array(0x1000000))).toThrow('too long');
});

test('reads the announced body and nothing after it', () => {
  expect(Package.decode(wireBytes(5, 0, 0, 2, 'ab', 'more'))).toEqual({ type: 5, length: 2, body: wireBytes('ab') });
  expect(Package.decode(wireBytes(3, 0, 0, 0))).toEqual({ type: 3, length: 0, body: wireBytes() });
  // Announces 65538 bytes while two came: the length is still told, the body isn't.
  expect(Package.decode(wireBytes(4, 1, 0, 2, 'ab'))).toEqual({ type: 4, length: 0x010002, body: undefined });
});
