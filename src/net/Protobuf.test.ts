/*
 * Checks the encoder and the decoder against bytes written out by hand, so a mistake that both
 * make alike still shows. One table stands in for both sides, because encoding looks a route up
 * among the client definitions and decoding among the server ones. That table is static state of
 * the class, set before the tests and emptied after them.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { Protobuf, type Protos } from '#net/Protobuf';
import { wireBytes } from '#test/wireBytes';

/**
 * A key on the wire is the tag times 8 plus the wire type: `rate` gives 4 * 8 + 5 = 0x25. From tag
 * 16 on it takes two bytes, so `shared` gives 130, written 0x82 0x01. The types of `big` and
 * `lost` have neither a codec nor a definition, which the refusals below need.
 */
const fields = {
  count: { option: 'optional', type: 'uInt32', tag: 1 },
  change: { option: 'optional', type: 'sInt32', tag: 2 },
  old: { option: 'optional', type: 'int32', tag: 3 },
  rate: { option: 'optional', type: 'float', tag: 4 },
  exact: { option: 'optional', type: 'double', tag: 5 },
  name: { option: 'required', type: 'string', tag: 6 },
  ids: { option: 'repeated', type: 'uInt32', tag: 7 },
  names: { option: 'repeated', type: 'string', tag: 8 },
  item: { option: 'optional', type: 'Item', tag: 9 },
  items: { option: 'repeated', type: 'Item', tag: 10 },
  shared: { option: 'optional', type: 'Shared', tag: 16 },
  big: { option: 'optional', type: 'uInt64', tag: 17 },
  lost: { option: 'optional', type: 'Lost', tag: 18 },
};

const tagsOf = (named: Record<string, { tag: number }>) =>
  Object.fromEntries(Object.entries(named).map(([name, { tag }]) => [tag, name]));

const idOnly = { id: { option: 'required', type: 'uInt32', tag: 1 }, __tags: { 1: 'id' } };
/**
 * `Item` is found among the message's own `__messages`, `Shared` only in the whole table under its
 * `message ` prefix, so both ways of the lookup are used.
 */
const table = {
  test: { ...fields, __tags: tagsOf(fields), __messages: { Item: idOnly } },
  'message Shared': idOnly,
};

beforeAll(() => Protobuf.init({ client: table, server: table } as unknown as Protos));
afterAll(() => Protobuf.init());

// Numbers go out seven bits at a time, the lowest first, with the high bit set while more follow:
// 300 is 0xac 0x02. Zig-zag turns -2 into (2 - 1) * 2 + 1 = 3. A packed list starts with its count
// of elements, not of bytes: [1, 300] has the count 2 but three bytes of values.
test.each<[string, object, Uint8Array]>([
  ['a number of one byte', { count: 127 }, wireBytes(0x08, 0x7f)],
  ['a number of two bytes', { count: 300 }, wireBytes(0x08, 0xac, 0x02)],
  ['the highest exact number', { count: 2 ** 53 - 1 }, wireBytes(0x08, 255, 255, 255, 255, 255, 255, 255, 0x0f)],
  ['sInt32 -1', { change: -1 }, wireBytes(0x10, 1)],
  ['sInt32 1', { change: 1 }, wireBytes(0x10, 2)],
  ['sInt32 -2', { change: -2 }, wireBytes(0x10, 3)],
  ['int32 zig-zag too', { old: -(2 ** 31) }, wireBytes(0x18, 255, 255, 255, 255, 0x0f)],
  ['a float, then a number', { rate: 1.5, count: 2 }, wireBytes(0x25, 0, 0, 0xc0, 0x3f, 0x08, 2)],
  ['a double', { exact: -2 }, wireBytes(0x29, 0, 0, 0, 0, 0, 0, 0, 0xc0)],
  ['text by its UTF-8 length', { name: '修为' }, wireBytes(0x32, 6, 0xe4, 0xbf, 0xae, 0xe4, 0xb8, 0xba)],
  ['a list of numbers under one key', { ids: [1, 300] }, wireBytes(0x38, 2, 1, 0xac, 0x02)],
  ['a long list', { ids: Array(500).fill(9) }, wireBytes(0x38, 0xf4, 0x03, ...Array(500).fill(9))],
  ['a list of texts with a key each', { names: ['a', ''] }, wireBytes(0x42, 1, 'a', 0x42, 0)],
  ['a nested message', { item: { id: 5 } }, wireBytes(0x4a, 2, 0x08, 5)],
  ['a list of nested messages', { items: [{ id: 5 }, { id: 6 }] }, wireBytes(0x52, 2, 0x08, 5, 0x52, 2, 0x08, 6)],
  ['a message type of the whole table', { shared: { id: 5 } }, wireBytes(0x82, 0x01, 2, 0x08, 5)],
])('writes and reads %s', (_, record, bytes) => {
  expect(Protobuf.encode('test', record)).toEqual(bytes);
  expect(Protobuf.decode('test', bytes)).toEqual(record);
});

test('leaves out empty lists, fields without a definition and what may be missing', () => {
  // An undefined value is skipped for optional and repeated fields; for a required one it throws,
  // as a refusal below shows.
  const record = { ids: [], other: 1, names: undefined, rate: undefined, count: 1 };
  expect(Protobuf.encode('test', record)).toEqual(wireBytes(0x08, 1));
});

// The empty block is read as false rather than as an empty record, so callers can tell that there
// is none.
test('reads an empty nested message as false, and the last of a field that comes twice', () => {
  expect(Protobuf.decode('test', wireBytes(0x4a, 0, 0x08, 1, 0x08, 2))).toEqual({ item: false, count: 2 });
});

test('has nothing for a route without a definition', () => {
  expect(Protobuf.encode('other', {})).toBeUndefined();
  expect(Protobuf.decode('other', wireBytes())).toBeUndefined();
});

// The last column is a part of the error's message, so rewording an error in the codec can break
// these cases.
test.each<[string, object, string]>([
  ['a number below 0', { count: -1 }, 'negative'],
  ['a fraction', { change: 0.5 }, 'not whole'],
  ['a field without a value', { name: undefined }, 'name has no value'],
  ['a type without a codec', { big: 1 }, 'uInt64 is unknown'],
  ['a message type that no table names', { lost: {} }, 'Lost is unknown'],
])('refuses to write %s', (_, record, reason) => {
  expect(() => Protobuf.encode('test', record)).toThrow(reason);
});

// The block of a nested message is cut out first: with the length 1 it holds just the key 0x08,
// and the 5 behind it can't be borrowed. The oversized list fails once its one value is read.
test.each<[string, Uint8Array, string]>([
  ['an unknown tag', wireBytes(0x98, 0x01, 1), 'tag 19'],
  ['a number cut short', wireBytes(0x08, 0x80), 'ends too early'],
  ['a number that never ends', wireBytes(0x08, ...Array(20).fill(0xff)), 'longer than 10 bytes'],
  ['a float cut short', wireBytes(0x25, 0, 0, 0), 'ends too early'],
  ['a text past the end', wireBytes(0x32, 3, 'ab'), 'ends too early'],
  ['a nested message past the end', wireBytes(0x4a, 3, 0x08, 5), 'ends too early'],
  ['a value past the end of its nested message', wireBytes(0x4a, 1, 0x08, 5), 'ends too early'],
  ['a list longer than the data', wireBytes(0x38, 0xff, 0xff, 0xff, 0x7f, 1), 'ends too early'],
  ['a type without a codec', wireBytes(0x88, 0x01, 1), 'uInt64 is unknown'],
])('refuses to read %s', (_, bytes, reason) => {
  expect(() => Protobuf.decode('test', bytes)).toThrow(reason);
});
