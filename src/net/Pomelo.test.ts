/*
 * Drives a Pomelo client on a ManualPlatform, where the tests move the clock and play the server
 * by calling the socket's handlers. Each test starts with an open socket whose handshake the
 * server hasn't answered; requests go out all the same. What the client does is read from the
 * bytes in socket.sent and from the calls its callbacks and listeners get. Expected bytes are
 * spelled out, so a change of the wire format shows here.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ManualPlatform } from '#engine/ManualPlatform';
import { usePlatform } from '#engine/platform';
import type { SilentSocket } from '#engine/SilentSocket';
import type { Answer } from '#net/Answer';
import { Pomelo } from '#net/Pomelo';
import { Protobuf } from '#net/Protobuf';
import { Routedic } from '#net/Routedic';
import { wireBytes, wirePackage } from '#test/wireBytes';

const HEARTBEAT = wirePackage(3);
/**
 * The records a callback gets when the server hasn't answered. Errands and others can tell them by
 * isLost, which looks at the key, timeout and connection.
 */
const capacity = { code: 500, error: true, key: 'REQUEST_CAPACITY' };
const timeout = { code: 500, error: true, key: 'REQUEST_TIMEOUT', timeout: true };
const closed = { code: 500, error: true, key: 'CONNECTION_CLOSED', connection: true };

let machine: ManualPlatform;
let restore: () => void;
let client: Pomelo;
let socket: SilentSocket;

beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  client = new Pomelo();
  client.init({ url: 'wss://game:1' });
  socket = machine.sockets[0].socket;
  socket.open();
  // Opening has sent the client's handshake; without this each list of sent bytes would begin with
  // it.
  socket.sent.length = 0;
});

// The debug switch, the dictionary and the definitions belong to no single client and would last
// into the next test.
afterEach(() => {
  restore();
  vi.restoreAllMocks();
  Pomelo.DEBUG = false;
  Routedic.init();
  Protobuf.init();
});

const shakeHands = (answer: object) => socket.onMessage!(wirePackage(1, JSON.stringify(answer)));
/**
 * 0x04 is the flag of an answer, 2 << 1. The id goes out as a single byte, so it has to stay below
 * 128.
 */
const answer = (id: number, body: unknown) => socket.onMessage!(wirePackage(4, 0x04, id, JSON.stringify(body)));
const push = (route: string, body: unknown) =>
  socket.onMessage!(wirePackage(4, 0x06, route.length, route, JSON.stringify(body)));
/** The request id is the sixth byte of its package. */
const sentIds = () => socket.sent.map((bytes) => bytes[5]);

test('shakes hands, then tells the caller once', () => {
  const ready = vi.fn();
  const gotUser = vi.fn();
  const fresh = new Pomelo();
  // There are three states: undefined without a socket, false while it opens, true once it is
  // open.
  expect(fresh.isConnected()).toBeUndefined();
  fresh.init({ host: 'gate', port: 3014, user: { a: 1 }, handshakeCallback: gotUser }, ready);
  const { url, socket: line } = machine.sockets[1];
  expect(url).toBe('wss://gate:3014');
  expect(fresh.isConnected()).toBe(false);
  line.open();
  expect(fresh.isConnected()).toBe(true);
  const hello = '{"sys":{"type":"js-websocket","version":"0.0.5"},"user":{"a":1}}';
  expect(line.sent).toEqual([wireBytes(1, 0, 0, 64, hello)]);

  const welcome = { code: 200, sys: { dict: { ask: 7 } }, user: 'u' };
  line.onMessage!(wirePackage(1, JSON.stringify(welcome)));
  // A repeated handshake must not call ready again, or the caller would start twice.
  line.onMessage!(wirePackage(1, JSON.stringify(welcome)));
  expect(gotUser).toHaveBeenCalledWith('u');
  expect(ready.mock.calls).toEqual([[welcome]]);
  // The acknowledgement, a package without body.
  expect(line.sent[1]).toEqual(wireBytes(2, 0, 0, 0));

  fresh.notify('ask', {});
  // The dictionary of the welcome is in use at once: flag 0x03, then code 7 in two bytes instead
  // of the route.
  expect(line.sent.at(-1)).toEqual(wireBytes(4, 0, 0, 5, 0x03, 0, 7, '{}'));
});

test.each([
  [501, 'client version not fullfill'],
  [500, 'handshake fail'],
])('tells a refused handshake of code %i', (code, text) => {
  const refused = vi.fn();
  client.on('io-error', refused);
  shakeHands({ code });
  expect(refused.mock.calls).toEqual([[text]]);
  // A refusal is not acknowledged, and the client leaves the socket open.
  expect(socket.sent).toEqual([]);
  expect(client.isConnected()).toBe(true);
});

test('tells an address that no socket takes as a connection error', () => {
  const failed = vi.fn();
  const error = new Error('bad address');
  const back = usePlatform({
    openSocket: () => {
      throw error;
    },
  });
  const fresh = new Pomelo();
  fresh.init({ url: 'wss://game:port' });
  // The listener joins only after init has failed. It still hears of it, because the error is told
  // by a timer and not inside init.
  fresh.on('io-error', failed);
  machine.advance(0);
  back();
  expect(failed.mock.calls).toEqual([[error]]);
});

test('serves one connection only', () => {
  vi.spyOn(console, 'warn').mockReturnValue();
  client.init({ url: 'wss://other:1' });
  client.disconnect();
  client.disconnect();
  // Even after disconnecting, a client takes no second address: a new connection needs a new
  // Pomelo.
  client.init({ url: 'wss://other:1' });
  expect(machine.sockets.length).toBe(1);
  expect(socket.connected).toBe(false);
  expect(client.isConnected()).toBeUndefined();
});

test('hands each answer to its request, whatever their order', () => {
  const first = vi.fn();
  const second = vi.fn();
  client.request('ask', first);
  // Without a route of its own the request takes the one in its body, which stays in the body too.
  // With neither, as in the next call, nothing is sent.
  client.request('', { route: 'tell' }, second);
  client.request('');
  expect(socket.sent).toEqual([
    wireBytes(4, 0, 0, 8, 0x00, 1, 3, 'ask', '{}'),
    wireBytes(4, 0, 0, 23, 0x00, 2, 4, 'tell', '{"route":"tell"}'),
  ]);

  answer(2, { code: 200 });
  // The bare true of the server is replaced by the record that belongs to the code, though the
  // code came as text. Other fields stay.
  answer(1, { code: '500', error: true, left: 3 });
  expect(second.mock.calls).toEqual([[{ code: 200 }]]);
  const error = { code: 500, desc: '服务器内部错误', key: 'INTERNAL_ERROR' };
  expect(first.mock.calls).toEqual([[{ code: '500', error, left: 3 }]]);
});

// Ids run from 1 to 127, so that each fits one byte. Each waiting request holds its own until the
// answer comes.
test('refuses the request number 128 inside the call and goes on with the id that comes free', () => {
  for (let id = 1; id <= 127; id++) client.request('ask');
  const refused = vi.fn();
  client.request('ask', refused);
  expect(refused.mock.calls).toEqual([[capacity]]);
  expect(socket.sent.length).toBe(127);

  answer(40, {});
  client.request('ask');
  expect(sentIds().at(-1)).toBe(40);
});

// Time-outs are kept between 1000 and 30000 ms and rounded down; what is no number gets the least.
test.each<[unknown, number]>([
  [0, 1000],
  [500, 1000],
  ['soon', 1000],
  [1500.9, 1500],
  [45000, 30000],
])('a time-out of %s ends after %i ms', (given, ms) => {
  const done = vi.fn();
  client.requestBounded('ask', {}, given as number, done);
  machine.advance(ms - 1);
  expect(done).not.toHaveBeenCalled();
  machine.advance(1);
  expect(done.mock.calls).toEqual([[timeout]]);
});

// Nobody could be told how it ended.
test('sends no bounded request without a callback', () => {
  client.requestBounded('ask', {}, 1000, undefined as never);
  expect(socket.sent).toEqual([]);
});

test('a bounded request that has no connection is lost at once', () => {
  const done = vi.fn();
  new Pomelo().requestBounded('ask', {}, 20_000, done);
  // The failure never comes inside the call, so the caller can finish its own work first.
  expect(done).not.toHaveBeenCalled();
  machine.advance(1);
  expect(done.mock.calls).toEqual([[{ code: 500, error: true, key: 'CONNECTION_CLOSED', connection: true }]]);
});

test('an answer in time stops the time-out', () => {
  const done = vi.fn();
  client.requestBounded('ask', {}, 1000, done);
  answer(1, { code: 200 });
  // Well past the limit: a timer left running would call done a second time.
  machine.advance(5000);
  expect(done.mock.calls).toEqual([[{ code: 200 }]]);
});

// A request that timed out keeps its id blocked, as its answer may still come. If the id were
// given out again at once, that answer would go to the wrong callback.
test('a late answer never reaches a newer request', () => {
  const late = vi.fn();
  client.requestBounded('slow', {}, 1000, late);
  machine.advance(1000);
  const newer = vi.fn();
  for (let count = 0; count < 126; count++) client.request('ask', newer);
  // The new requests took 2 to 127 and passed over the blocked 1.
  expect(sentIds()).toEqual(Array.from({ length: 127 }, (_, index) => index + 1));

  answer(2, {});
  client.request('ask', newer);
  expect(sentIds().at(-1)).toBe(2);
  // The late answer calls nobody, but it frees the id 1.
  answer(1, { late: true });
  client.request('ask', newer);
  expect(sentIds().at(-1)).toBe(1);
  expect(late).toHaveBeenCalledTimes(1);
  expect(newer.mock.calls).toEqual([[{}]]);
});

// Id 1 waits without a limit, 3 is blocked after 1000 ms and 2 after 2000. The 126 new requests
// use up 4 to 127, which are 124, and then take 3 before 2.
test('takes the longest blocked id when no other is free', () => {
  client.request('ask');
  client.requestBounded('slow', {}, 2000, () => {});
  client.requestBounded('slow', {}, 1000, () => {});
  machine.advance(2000);
  for (let count = 0; count < 126; count++) client.request('ask');
  expect(sentIds().slice(-2)).toEqual([3, 2]);
});

test('disconnecting fails the bounded requests by their ids and tells no listener', () => {
  const calls: [string, Answer][] = [];
  const note = (name: string) => (record: Answer) => calls.push([name, record]);
  client.on('close', note('close'));
  client.requestBounded('ask', {}, 3000, note('first'));
  client.request('ask', note('plain'));
  client.requestBounded('ask', {}, 1000, note('second'));
  client.disconnect();
  // The ids set the order, not the time-outs: the second had the shorter one. The plain request
  // hears nothing, and no timer is left to report again.
  machine.advance(60000);
  expect(calls).toEqual([
    ['first', closed],
    ['second', closed],
  ]);
});

test.each([
  ['onClose', 'close', 'CONNECTION_CLOSED'],
  ['onError', 'io-error', 'CONNECTION_ERROR'],
] as const)('%s of the socket fails the bounded requests, then tells "%s"', (handler, event, key) => {
  const calls: unknown[] = [];
  client.requestBounded('ask', {}, 1000, (failed) => calls.push(failed));
  client.on(event, (cause) => calls.push(cause));
  socket[handler]!('cause');
  // Requests come first, so a close listener finds them settled already.
  expect(calls).toEqual([{ ...closed, key }, 'cause']);
});

test('sends a heartbeat after each of the server and ends when the next is late', () => {
  const lost = vi.fn();
  client.on('heartbeat timeout', lost);
  shakeHands({ code: 200, sys: { heartbeat: 10 } });
  socket.sent.length = 0;

  socket.onMessage!(HEARTBEAT);
  machine.advance(9999);
  expect(socket.sent).toEqual([]);
  machine.advance(1);
  expect(socket.sent).toEqual([wireBytes(3, 0, 0, 0)]);

  // The answer went out at 10 s and the server has 20 s from then. Its heartbeat comes 1 ms before
  // the end, and the client's next one leaves 10 s later.
  machine.advance(19999);
  socket.onMessage!(HEARTBEAT);
  machine.advance(10000);
  expect(socket.sent.length).toBe(2);
  // A change of the device's clock is no lost heartbeat, nor does it hide one.
  machine.epoch -= 3_600_000;
  push('onTask', {});
  machine.advance(19999);
  expect(lost).not.toHaveBeenCalled();
  // Full 20 s after the second heartbeat was sent, whatever the clock of the device says.
  machine.advance(1);
  expect(lost).toHaveBeenCalledTimes(1);
  expect(client.isConnected()).toBeUndefined();
});

test('has no heartbeat when the server names none', () => {
  shakeHands({ code: 200, sys: {} });
  socket.sent.length = 0;
  socket.onMessage!(HEARTBEAT);
  // An hour of silence ends nothing, as no interval was named.
  machine.advance(3_600_000);
  expect(socket.sent).toEqual([]);
  expect(client.isConnected()).toBe(true);
});

test('tells a push to its listeners in order, on the list as it was', () => {
  const heard: string[] = [];
  const second = () => heard.push('second');
  // A plain function, since listeners get the client as their this.
  client.on('onTask', function (task) {
    heard.push(`first ${task.id}`);
    // Takes away one of the two entries of second. The push under way still reaches both, and the
    // listener added below waits for the next push.
    this.off('onTask', second);
    this.on('onTask', () => heard.push('new'));
  });
  client.on('onTask', second);
  client.on('onTask', second);
  push('onTask', { id: 1 });
  expect(heard).toEqual(['first 1', 'second', 'second']);

  heard.length = 0;
  push('onTask', { id: 2 });
  // One second was left when this push began. The first listener has just removed it and added
  // another new one, too late for this round.
  expect(heard).toEqual(['first 2', 'second', 'new']);

  heard.length = 0;
  // Without a function, all listeners of the name go.
  client.off('onTask');
  push('onTask', { id: 3 });
  expect(heard).toEqual([]);
});

test('hands on the body of a kick undecoded', () => {
  const kicked = vi.fn();
  client.on('onKick', kicked);
  socket.onMessage!(wirePackage(5, 'why'));
  expect(kicked.mock.calls).toEqual([[wireBytes('why')]]);
});

test('a listener or a callback that throws stops nobody else', () => {
  const errors = vi.spyOn(console, 'error').mockReturnValue();
  const fail = () => {
    throw new Error('broken');
  };
  const heard = vi.fn();
  client.on('close', fail);
  client.on('close', heard);
  client.requestBounded('ask', {}, 1000, fail);
  client.requestBounded('ask', {}, 1000, heard);
  socket.onClose!('gone');
  // The failed request comes before the close event. One callback and one listener threw, which
  // makes the two logged errors.
  expect(heard.mock.calls).toEqual([[closed], ['gone']]);
  expect(errors).toHaveBeenCalledTimes(2);
});

// Each row is a damaged package and a part of the warning it must cause. In the second row the
// header tells 9 bytes and 4 came; in the last, 0x10 is the key of tag 2, which the definition
// lacks.
test.each<[string, Uint8Array, string]>([
  ['a header cut short', wireBytes(4, 0), 'header'],
  ['a body cut short', wireBytes(4, 0, 0, 9, 0x04, 1, '{}'), '9 bytes'],
  ['an unknown package type', wirePackage(9), 'package type 9'],
  ['a handshake without JSON', wirePackage(1, 'secret'), 'no JSON'],
  ['an empty message', wirePackage(4), 'ends too early'],
  ['an unknown message type', wirePackage(4, 0x08, '{}'), 'message type 4'],
  ['an answer without id', wirePackage(4, 0x04, 0, '{}'), 'id is 0'],
  ['an id that never ends', wirePackage(4, 0x04, 255, 255, 255, 255, 255, 255, 1, '{}'), '5 bytes'],
  ['an answer that nothing asked for', wirePackage(4, 0x04, 9, '{}'), 'id 9'],
  ['an answer without JSON', wirePackage(4, 0x04, 1, '{"token":"secret"'), 'no JSON'],
  ['an answer that is no record', wirePackage(4, 0x04, 1, 'null'), 'no record'],
  ['a route past the end', wirePackage(4, 0x06, 9, 'onTask'), 'ends too early'],
  ['a route code that no dictionary had', wirePackage(4, 0x07, 0xff, 0xfe, '{}'), 'code 65534'],
  ['a push that breaks its definition', wirePackage(4, 0x06, 6, 'onTask', 0x10, 1), 'tag 2'],
])('logs and drops %s, and goes on', (_, damaged, reason) => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue();
  const definition = { id: { option: 'required', type: 'uInt32', tag: 1 }, __tags: { 1: 'id' } };
  Protobuf.init({ server: { onTask: definition } } as never);
  const done = vi.fn();
  client.request('ask', done);

  socket.onMessage!(damaged);
  expect(warn.mock.calls).toEqual([[expect.stringContaining(reason)]]);
  // The warning names the reason but must not quote the data, which may hold a token.
  expect(warn.mock.calls[0][0]).not.toContain('secret');
  expect(done).not.toHaveBeenCalled();
  // Request 1 still waits, even after the rows that carried a damaged answer with its id.
  answer(1, { code: 200 });
  expect(done.mock.calls).toEqual([[{ code: 200 }]]);
});

test('logs a request that can not be written; a bounded one then times out', () => {
  const errors = vi.spyOn(console, 'error').mockReturnValue();
  const definition = { id: { option: 'required', type: 'uInt64', tag: 1 }, __tags: { 1: 'id' } };
  Protobuf.init({ client: { ask: definition } } as never);
  const done = vi.fn();
  // More than the 127 ids there are: a request that can't be written has to give its id back, or
  // done would get the capacity record from the 128th on.
  for (let count = 0; count < 200; count++) client.request('ask', { id: 1 }, done);
  client.requestBounded('ask', { id: 1 }, 1000, done);
  machine.advance(1000);
  expect(errors).toHaveBeenCalledWith('[Error]ask not sent: the type uInt64 is unknown');
  expect(done.mock.calls).toEqual([[timeout]]);
  expect(socket.sent).toEqual([]);
});

test('prints what passes while debugging, but no secrets', () => {
  const log = vi.spyOn(console, 'log').mockReturnValue();
  client.request('ask');
  expect(log).not.toHaveBeenCalled();

  Pomelo.DEBUG = true;
  client.request('connector.entryHandler.authLogin', { account: 'me', token: 'secret', code: 'secret' });
  // The id is 2 because the unanswered request above still holds 1.
  answer(2, { code: 200, player: { platToken: 'secret', name: 'Li' } });
  push('onTask', { id: 1 });
  const lines = log.mock.calls.map((values) => values.join(' '));
  // A code may be a login secret, so it is hidden in every body. The answer's status is therefore
  // printed on its own, before the body.
  expect(lines).toEqual([
    '[Info]request 2 connector.entryHandler.authLogin {"account":"me","token":"***","code":"***"}',
    '[Info]answer 2 connector.entryHandler.authLogin 200 {"code":"***","player":{"platToken":"***","name":"Li"}}',
    '[Info]push onTask {"id":1}',
  ]);
});
