/*
 * Checks `MessageList` from outside: order, single copies, pending lines, reloading, damaged input
 * and speed. The messages come from `message` and `pending`, and `shown` boils a list down to ids,
 * or to texts where there is no id. The spy on `console.warn` is shared and cleared after each
 * test, so that the warnings counted in one test are its own.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { ChatMsgType } from '#consts/ChatMsgType';
import { SysBool } from '#consts/SysBool';
import { ChatMsgInfo } from '#model/ChatMsgInfo';
import { MessageList } from '#social/chat/MessageList';

/**
 * `at(5)` is '20270102150405', the 14 digits that the list accepts as a time.
 */
const at = (second: number) => `202701021504${String(second).padStart(2, '0')}`;

function message(id: unknown, second: number, more: Partial<ChatMsgInfo> = {}): ChatMsgInfo {
  const plain = { id, sendDate: at(second), msg: `line ${id}`, fromId: 'p7', type: ChatMsgType.GLOBAL };
  // `more` is assigned last, so a test can override any of the plain values, even with damaged
  // ones.
  return Object.assign(new ChatMsgInfo(), plain, more);
}

const own = { fromId: 'me', isMe: SysBool.TRUE, msg: '带我一个' };
/**
 * It shares sender, type and text with a message made from `own`, so for the same second the two
 * are taken for copies of one line.
 */
const pending = (second: number) => message(undefined, second, { ...own, pending: true });

const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
afterEach(() => warn.mockClear());

const shown = (list: MessageList) => list.records.map(({ id, msg }) => id ?? msg);

/**
 * All permutations: each item in turn goes first, followed by every order of the rest. Two items
 * give 2 orders, the six arrivals below 720.
 */
function ordersOf<Item>(items: Item[]): Item[][] {
  if (items.length < 2) return [items];
  return items.flatMap((item, index) =>
    ordersOf(items.filter((_, other) => other !== index)).map((rest) => [item, ...rest]),
  );
}

test('messages stand once and by their times, in whatever order they arrive', () => {
  const arrivals: [name: string, arrive: (list: MessageList) => void][] = [
    ['the newest page', (list) => list.add([message(98, 3), message('0099', 4), message(100, 4)])],
    ['an older page', (list) => list.add([message(7, 1), message(9, 2), message(98, 3)])],
    ['a push', (list) => list.add([message('100', 4)])],
    ['a later push', (list) => list.add([message(102, 9)])],
    ["the answer to the player's own line", (list) => list.add([message(101, 5, own)])],
    ['the push of that line', (list) => list.add([message(101, 5, own)])],
  ];
  for (const order of ordersOf(arrivals)) {
    const list = new MessageList();
    for (const [, arrive] of order) arrive(list);
    const names = order.map(([name]) => name).join(', ');
    // 99 and 100 share a second, so the id decides, the shorter first. `Number` is needed because
    // the copy that came last is kept, which may be 100 or '100'.
    expect(shown(list).map(Number), names).toEqual([7, 9, 98, 99, 100, 101, 102]);
  }
});

test("each copy from the server takes the place of one pending line; another second's does not", () => {
  const list = new MessageList();
  list.add([pending(5)]);
  list.add([pending(5)]);
  list.add([message(1, 6, own)]);
  expect(shown(list)).toEqual(['带我一个', '带我一个', 1]);
  list.add([message(2, 5, own)]);
  expect(shown(list)).toEqual(['带我一个', 2, 1]);
  // The repeated 2 already takes the second pending line, since `add` drops one before it looks
  // for a known id; 3 finds none left and is simply added.
  list.add([message(2, 5, own), message(3, 5, own)]);
  expect(shown(list)).toEqual([2, 3, 1]);
});

test('the newest page replaces what was there when it was asked for, and keeps what came since then', () => {
  const list = new MessageList();
  list.add([message(1, 1), message(2, 2), message('x', 2), pending(3)]);
  // Holds only 1 and 2: 'x' and the pending line have no numeric id. 'x' is replaced on reload
  // because its copy has the same sender, time and text.
  const former = list.captureIds();
  list.add([message(9, 9)]);
  list.reload([message(8, 8), message(2, 2, { msg: 'edited' }), message('x', 2)], former);
  expect(shown(list)).toEqual([2, 'x', '带我一个', 8, 9]);
  expect(list.at(0)?.msg).toBe('edited');
  // Without former ids and with an empty page there is nothing to replace, so all five stay.
  list.reload([], null);
  expect(list.length).toBe(5);
});

test('damaged messages are shown after all others and hide none of them', () => {
  const list = new MessageList();
  const odd = [message('7a', 1), message(null, 1), message(5, 1, { sendDate: '2027-01-01T12:00:00.000Z' }), null];
  list.add([...odd, message(6, 2), message(4, 1, { sendDate: 5 as never }), message('7a', 1)] as ChatMsgInfo[]);
  // A bad id alone doesn't move a message from its time, and both '7a' stay as they have no number
  // to match. 4 and 5 have unreadable times, so they come last, by id.
  expect(shown(list)).toEqual(['7a', 'line null', '7a', 6, 4, 5]);
  expect(list.newestDate).toBe(at(2));
  expect(warn.mock.calls.flat()).toEqual(
    ['7a', 'null', 'null', '7a'].map((id) => `[Warn]Chat message has an invalid id: ${id}`),
  );
});

test('a message is found again after its newer copy has come', () => {
  const list = new MessageList();
  const first = message(5, 5);
  list.add([first, pending(6)]);
  const line = list.at(1)!;
  list.add([message(1, 1), message(5, 5)]);
  // `first` is found by its id though its copy has replaced it, the pending line by being the same
  // object.
  expect([list.indexOf(first), list.indexOf(line), list.indexOf(message(8, 1))]).toEqual([1, 2, -1]);
});

test('a line counts as sent once a new one of the player has its text', () => {
  const list = new MessageList();
  list.add([message(1, 1, own)]);
  const before = list.captureIds();
  list.add([message(2, 2, { msg: own.msg }), pending(3)]);
  // 2 has the text but isn't the player's, the pending line has no id yet, and 1 was there before.
  expect(list.hasOwn(own.msg, before)).toBe(false);
  list.add([message(3, 4, own)]);
  expect(list.hasOwn(own.msg, before)).toBe(true);
});

test('a burst of 200 pushes into 2,000 lines', () => {
  // `time(61)` is '20270102110100'. The 2,000 lines end at minute 599 and the pushes begin at 700,
  // so each push belongs at the end.
  const time = (minute: number) => `20270102${String(1000 + Math.floor(minute / 60) * 100 + (minute % 60))}00`;
  const burst = () => {
    const list = new MessageList();
    list.add(Array.from({ length: 2000 }, (_, index) => message(index, 0, { sendDate: time(index % 600) })));
    const start = performance.now();
    for (let index = 0; index < 200; index++) list.add([message(5000 + index, 0, { sendDate: time(700 + index) })]);
    expect(list.length).toBe(2200);
    return performance.now() - start;
  };
  // Other programs may disturb most of them.
  expect(Math.min(...Array.from({ length: 10 }, burst))).toBeLessThan(50);
});
