/*
 * Checks the packages, the messages inside them and their protobuf bodies against bytes written
 * out in hex. Encoding and decoding are compared with the same fixed bytes where both exist, so a
 * mistake made alike in both directions still shows.
 */
import { expect, test } from 'vitest';
import { decodeRecord, encodeRecord, message, published } from '#standin/server/protobuf';
import {
  decodeMessage,
  decodePackage,
  encodePackage,
  encodePush,
  encodeResponse,
  HANDSHAKE_ACK,
  HEARTBEAT,
} from '#standin/server/wire';

const CHECK = 'player.playerHandler.chk';
const plain = { codes: {}, client: {}, server: {} };
/**
 * 300 doesn't fit into one byte, so it shows that a code is written in two: 01 2c.
 */
const coded = { codes: { [CHECK]: 7, onTask: 300 }, client: {}, server: {} };

const hex = (bytes: Buffer) => bytes.toString('hex');
const ascii = (text: string) => Buffer.from(text).toString('hex');

test('packages carry their type and a length of three bytes', () => {
  expect(hex(encodePackage(HEARTBEAT))).toBe('03000000');
  expect(hex(encodePackage(HANDSHAKE_ACK))).toBe('02000000');
  // 70000 is 0x011170, which needs the third byte of the length.
  expect(hex(encodePackage(4, Buffer.alloc(70_000))).slice(0, 8)).toBe('04011170');
});

// The id 300 is 2 * 128 + 44, low part first: 44 with the high bit set is ac, then 02. The 18
// behind it is 24, the route's length.
test.each([
  ['request with a long id', plain, `00ac0218${ascii(CHECK)}${ascii('{}')}`, { id: 300, route: CHECK, body: {} }],
  ['coded request', coded, `01010007${ascii('{"a":1}')}`, { id: 1, route: CHECK, body: { a: 1 } }],
  ['coded notification', coded, `030007${ascii('{}')}`, { id: 0, route: CHECK, body: {} }],
])('reads a %s', (_, dictionary, bytes, expected) => {
  expect(decodeMessage(Buffer.from(bytes, 'hex'), dictionary)).toEqual(expected);
});

test.each([
  ['a package shorter than it says', () => decodePackage(Buffer.from('0400000201', 'hex'))],
  ['bytes behind a package', () => decodePackage(Buffer.from('0300000001', 'hex'))],
  ['a response from a client', () => decodeMessage(Buffer.from('04017b7d', 'hex'), plain)],
  ['a code that nobody gave out', () => decodeMessage(Buffer.from('010100097b7d', 'hex'), coded)],
  ['a route cut short', () => decodeMessage(Buffer.from('00011861', 'hex'), plain)],
])('refuses %s', (_, read) => {
  expect(read).toThrow();
});

test('writes answers and pushes', () => {
  expect(hex(encodeResponse(128, {}))).toBe('0480017b7d');
  expect(hex(encodePush('onTask', {}, plain))).toBe(`0606${ascii('onTask')}7b7d`);
  expect(hex(encodePush('onTask', {}, coded))).toBe('07012c7b7d');
});

/**
 * Tags follow the order of the fields, from 1 for `count` to 7 for `pets`. The first byte of a
 * field is its tag times 8 plus the wire type: `ratio` has tag 4 and type 5, so 0x25.
 */
const definition = message(
  {
    count: 'optional uInt32',
    delta: 'repeated sInt32',
    name: 'optional string',
    ratio: 'optional float',
    size: 'optional double',
    pet: 'optional Pet',
    pets: 'repeated Pet',
  },
  { Pet: message({ name: 'required string' }) },
);

// Fields are written in the record's order, hence `ratio` before `count`. Signed numbers are
// zigzagged: -1, 1, -2 become 1, 2, 3. The list of numbers has its tag once, the list of pets
// repeats 3a for each.
test.each([
  [{ count: 300 }, '08ac02'],
  [{ delta: [-1, 1, -2] }, '1003010203'],
  [{ name: '修为' }, '1a06e4bfaee4b8ba'],
  [{ ratio: 1.5, count: 2 }, '250000c03f0802'],
  [{ size: -2 }, '2900000000000000c0'],
  [{ pet: { name: 'a' }, pets: [{ name: 'b' }, { name: 'c' }] }, '32030a01613a030a01623a030a0163'],
])('protobuf carries %j', (record, bytes) => {
  expect(hex(encodeRecord(record, definition, {}))).toBe(bytes);
  expect(decodeRecord(Buffer.from(bytes, 'hex'), definition, {})).toEqual(record);
});

test('protobuf leaves out an empty list and what it does not know', () => {
  expect(hex(encodeRecord({ delta: [], other: 1, count: 1 }, definition, {}))).toBe('0801');
});

test('definitions are published with their tags and nested messages', () => {
  expect(published({ onPet: message({ pet: 'optional Pet' }, { Pet: message({ name: 'required string' }) }) })).toEqual(
    {
      onPet: {
        pet: { option: 'optional', type: 'Pet', tag: 1 },
        __tags: { 1: 'pet' },
        __messages: {
          Pet: { name: { option: 'required', type: 'string', tag: 1 }, __tags: { 1: 'name' }, __messages: {} },
        },
      },
    },
  );
});
