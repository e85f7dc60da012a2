/*
 * Checks Roster through its public face alone: rows, missingAt, pagingFor and choose. The helper
 * `some` makes records with rising ids and item ids, so the expected order can be read from the
 * numbers, and a new roster before each test keeps pages and sorting from leaking over.
 */
import { beforeEach, expect, test } from 'vitest';
import { Roster } from '#growth/partner/Roster';
import type { CharRecord } from '#model/CharRecord';

const some = (from: number, to: number, more: CharRecord = {}): CharRecord[] =>
  Array.from({ length: to - from }, (_, index) => ({
    id: `p${from + index}`,
    itemId: `${1000 + from + index}`,
    ...more,
  }));
const ids = () => roster.rows.map(({ id }) => id);

let roster: Roster;
beforeEach(() => {
  roster = new Roster();
});

test('what scrolls into sight is asked for, page after page, until all are there', () => {
  roster.begin(some(0, 20));
  // The hub's first page has an order of its own.
  expect([roster.missingAt(0), roster.pagingFor(0)]).toEqual([
    0,
    { page: 0, pageSize: 20, sortBy: 'quality', order: 'DESC' },
  ]);
  roster.take(0, some(5, 25));
  // Row 11 plus the 8 rows of lead is 19, still inside the one page of 20 that is up to date; row
  // 12 reaches 20 and asks for page 1. The five old rows that the page did not name stay, hence
  // 25.
  expect([ids().length, roster.missingAt(11), roster.missingAt(12)]).toEqual([25, -1, 1]);
  roster.take(1, some(20, 27));
  expect([ids().length, roster.missingAt(26)]).toEqual([27, -1]);
});

test.each([
  ['names somebody twice', some(0, 1)[0]],
  ['has a damaged record', null as never],
])('a full page that %s is not the last one', (_, last) => {
  roster.begin([]);
  // Fullness is measured on the 20 entries received, not on the 19 left after the doubled or
  // damaged one has gone.
  roster.take(0, [...some(0, 19), last]);
  expect([ids().length, roster.missingAt(18)]).toEqual([19, 1]);
});

test('after a change later rows stay until their page comes anew; who is gone goes with the last page', () => {
  roster.begin(some(0, 20));
  roster.take(0, some(0, 20));
  roster.take(1, some(20, 40));
  roster.take(0, [{ id: 'p3', itemId: '1003', lv: 9 }, ...some(4, 23)]);
  expect([ids().length, roster.rows[3].lv, roster.missingAt(20)]).toEqual([40, 9, 1]);
  roster.take(1, some(23, 30));
  // p0 to p2 had slid behind the first 20 rows, and the short last page cuts off what it does not
  // name there.
  expect(ids()).toEqual(some(3, 30).map(({ id }) => id));
});

test('the same button turns the order round and then back to the server’s', () => {
  const chars = [
    { id: 'a', itemId: '3', atk: 5 },
    { id: 'b', itemId: '2', atk: '7' },
    { id: 'c', itemId: '1', atk: 5 },
    { id: 'd', itemId: '4', atk: 'x' },
    { id: 'a', itemId: '3', atk: 5 },
    null,
  ] as CharRecord[];
  roster.begin(chars);
  const orders = [1, 2, 3, 4].map(() => {
    roster.choose('atk');
    return [ids().join(''), roster.pagingFor(0).sortBy, roster.pagingFor(0).order];
  });
  // Equal values fall back on itemId, which the direction does not turn: c stands before a both
  // ways.
  expect(orders).toEqual([
    ['bcad', 'atk', 'DESC'],
    ['dcab', 'atk', 'ASC'],
    ['abcd', 'quality', 'DESC'],
    ['bcad', 'atk', 'DESC'],
  ]);
});

test('the power is computed, and life may stand in another field', () => {
  roster.begin([
    { id: 'a', itemId: '1', total: 999, hp: 10 },
    { id: 'b', itemId: '2', total: 1, atk: 10, maxHp: 20 } as CharRecord,
  ]);
  for (const key of ['total', 'hp'] as const) {
    roster.choose(key);
    expect(ids()).toEqual(['b', 'a']);
  }
});
