/*
 * Compares what Message writes and reads with bytes put together by hand, so that both directions
 * are checked against the wire and not against each other. The route dictionary and the body
 * definitions are shared by all tests here and decide the form of a message, which is why they are
 * reset after each one.
 */
import { afterEach, expect, test } from 'vitest';
import { Message } from '#net/Message';
import { Protobuf } from '#net/Protobuf';
import { Routedic } from '#net/Routedic';
import { wireBytes } from '#test/wireBytes';

const CHK = 'player.playerHandler.chk';

afterEach(() => {
  Routedic.init();
  Protobuf.init();
});

test('writes requests and notifications', () => {
  // The id 300 takes two bytes: 300 % 128 + 128 = 0xac, then 2. The 24 is the route's length.
  expect(Message.encode(300, CHK, {})).toEqual(wireBytes(0x00, 0xac, 0x02, 24, CHK, '{}'));
  expect(Message.encode(127, CHK, { name: '修为' })).toEqual(wireBytes(0x00, 0x7f, 24, CHK, '{"name":"修为"}'));
  expect(Message.encode(0, CHK, {})).toEqual(wireBytes(0x02, 24, CHK, '{}'));
  // One byte holds the length of a route, so 255 is the most.
  expect(() => Message.encode(1, 'r'.repeat(256), {})).toThrow('route');
});

test('writes bodies of any length', () => {
  // Far more than the 128 bytes a ByteWriter starts with, so it has to grow.
  const text = '修'.repeat(5000);
  expect(Message.encode(1, 'ask', { text })).toEqual(wireBytes(0x00, 1, 3, 'ask', `{"text":"${text}"}`));
});

test('writes the code of a route that the dictionary knows', () => {
  Routedic.init({ [CHK]: 7, 'bag.bagHandler.sell': 0x0102, 'no.code': 0, 'too.high': 65536 });

  expect(Message.encode(5, CHK, {})).toEqual(wireBytes(0x01, 5, 0, 7, '{}'));
  expect(Message.encode(0, CHK, {})).toEqual(wireBytes(0x03, 0, 7, '{}'));
  expect(Message.encode(5, 'bag.bagHandler.sell', {})).toEqual(wireBytes(0x01, 5, 1, 2, '{}'));
  // A code of 0 counts as none, and the route is written out.
  expect(Message.encode(5, 'no.code', {})).toEqual(wireBytes(0x00, 5, 7, 'no.code', '{}'));
  expect(() => Message.encode(5, 'too.high', {})).toThrow('65536');
});

test('reads answers and pushes', () => {
  Routedic.init({ onTask: 258 });
  // The next dictionary lacks the code, which stays readable.
  Routedic.init({});

  const push = { id: 0, type: Message.TYPE_PUSH, route: 'onTask', body: { id: 1 } };
  expect(Message.decode(wireBytes(0x06, 6, 'onTask', '{"id":1}'))).toEqual(push);
  expect(Message.decode(wireBytes(0x07, 1, 2, '{"id":1}'))).toEqual(push);
  // Only the low four bits of 0xf4 count: 0xf4 >> 1 is 0x7a, and & 7 leaves 2, an answer. The
  // bytes 0x80, 0x01 are the id 128.
  expect(Message.decode(wireBytes(0xf4, 0x80, 0x01, '{"code":200}'))).toEqual({
    id: 128,
    type: Message.TYPE_RESPONSE,
    route: '',
    body: { code: 200 },
  });
});

test('uses the definition of a route for what is sent and for pushes, never for answers', () => {
  const definition = { id: { option: 'required', type: 'uInt32', tag: 1 }, __tags: { 1: 'id' } } as never;
  // Answers decode with an empty route, so a definition under that name would show if they used
  // one.
  Protobuf.init({ client: { ask: definition }, server: { ask: definition, '': definition } });

  expect(Message.encode(1, 'ask', { id: 9 })).toEqual(wireBytes(0x00, 1, 3, 'ask', 0x08, 9));
  expect(Message.decode(wireBytes(0x06, 3, 'ask', 0x08, 9)).body).toEqual({ id: 9 });
  expect(Message.decode(wireBytes(0x04, 1, '{"id":9}')).body).toEqual({ id: 9 });
});
