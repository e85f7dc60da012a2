/*
 * Checks the wording of clan events, then the hall's event list: its paging, its reviews and its
 * change of role. The tests answer each server request by hand through the bench, so they decide
 * in which order replies arrive and what the player does in between. Most begin with openEvents,
 * which shows the hall, answers for its members, taps the event button and delivers the first
 * page.
 */
import { expect, test } from 'vitest';
import { ClanRole } from '#consts/ClanRole';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import { visitClan } from '#test/clan';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';
import { tap } from '#test/tap';
import type { ComponentMap } from '#ui/ComponentMap.gen';

await useGameScreens();
useGameTables();

import { ClanEventMessageFormatter } from '#social/clan/event/ClanEventMessageFormatter';
import type { ClanEvent } from '#social/clan/event/events';

const visit = visitClan(ClanRole.LEADER);
const membership = { joined: true, role: ClanRole.LEADER };
const initiator = { playerName: '楚星河' };
const herb = { itemType: 'herb', itemId: '705101' };

// Besides plain sentences these hold the fallbacks: an actor in the parameters goes before the
// initiator, a quantity sent as text is read as a number, and a missing contribution reads 0.
// Quantity 0 becomes one piece. Quality 7 has no text of its own and reads 未知, as does an unknown
// message code, while an event without a code has its own sentence.
test.each<[ClanEvent, string]>([
  [{ messageCode: 'clanEventMemberJoined', initiator }, '楚星河加入了宗门'],
  [{ messageCode: 'clanEventMemberJoined', messageParams: { actorName: '甲' }, initiator }, '甲加入了宗门'],
  [{ messageCode: 'clanEventMemberBanished', messageParams: 'none' }, '未知成员将未知成员驱逐出宗门'],
  [
    { messageCode: 'clanEventWarehouseTribute', messageParams: { ...herb, quantity: '3', quality: 2 }, initiator },
    '楚星河供奉了3个中品青灵草，获得0贡献',
  ],
  [
    { messageCode: 'clanEventWarehouseReturn', messageParams: { ...herb, quantity: 0, quality: 7 }, initiator },
    '楚星河收回了一个未知青灵草的寄售',
  ],
  [
    { messageCode: 'clanEventWarehouseReturn', messageParams: { itemType: 'pill', itemId: 5 }, initiator },
    '楚星河收回了一个未知物品（5）的寄售',
  ],
  [{ messageCode: 'clanEventNobodyKnows' }, '未知'],
  [{}, '未知宗门事务'],
])('%o reads %s', (event, text) => {
  expect(ClanEventMessageFormatter.format(event)).toBe(text);
});

/**
 * Ids count up from the first: eventsFrom(45, 10) makes 45 to 54. None of them has a review.
 */
const eventsFrom = (first: number, count: number): ClanEvent[] =>
  Array.from({ length: count }, (_, index) => ({ eventId: first + index, messageCode: 'clanEventClanCreated' }));

/**
 * Gives back the list after its first page has been answered. A plain member gets another hall
 * window than the officers, so the role decides which one is looked up.
 */
function openEvents(events: (ClanEvent | null)[], more: object = {}, role: number = ClanRole.LEADER) {
  const { bench, machine } = visit;
  bench.showHall();
  bench.answer('getMembers', { membership: { joined: true, role }, members: [] });
  playFrames(machine, 600);
  const hall = bench.shown<ComponentMap['winClanHall']>(role === ClanRole.MEMBER ? 'winClanHallS' : 'winClanHall')!;
  tap(hall.get('cmpType').get('btnInfo'));
  // The extra fields are spread last so that a test can also replace the membership.
  bench.answer('listEvents', { membership: { joined: true, role }, events, ...more });
  playFrames(machine, 20);
  return hall.get('listItems');
}

test('the next page comes when the reader nears the end, and he stays where he is', () => {
  const { bench, machine } = visit;
  // The null and the event without an id are not listed, which leaves 50 rows.
  const list = openEvents([...eventsFrom(0, 50), null, {}], { hasMore: true, nextCursor: 'c' });
  expect(bench.open('listEvents')).toEqual([]);
  list.scrollToEnd();
  const place = list.scroll.y;
  expect(bench.open('listEvents').map(({ body }) => body)).toEqual([{ cursor: 'c', limit: 50 }]);
  // Events 45 to 49 are listed already, so only 50 to 54 are added: 50 + 5 = 55. The empty cursor
  // ends the paging, although hasMore is still true.
  bench.answer('listEvents', { membership, events: eventsFrom(45, 10), hasMore: true, nextCursor: '' });
  expect([list.count, list.scroll.y]).toEqual([55, place]);
  list.scrollToEnd();
  playFrames(machine, 1100);
  expect(bench.open('listEvents')).toEqual([]);
});

test('a page that doesn’t come is asked for again when the reader comes back to the end', () => {
  const { bench, tips } = visit;
  const list = openEvents(eventsFrom(0, 50), { hasMore: true, nextCursor: 'c' });
  list.scrollToEnd();
  // The refusal puts the tab to rest, so scrolling to the end once more asks for nothing and the
  // player sees a single tip.
  bench.refuse('listEvents', 39011);
  list.scrollToEnd();
  expect([bench.open('listEvents').length, tips.length]).toEqual([0, 1]);
  // Leaving the end lifts the rest: a share of 0 lies below the 0.98 that counts as near the end.
  list.scrollTo(0);
  list.scrollToEnd();
  expect(bench.open('listEvents')).toHaveLength(1);
});

test('a page from before the hall was closed doesn’t show in the new one', () => {
  const { bench, machine } = visit;
  // The request for the second page is still unanswered when the hall closes.
  openEvents(eventsFrom(0, 50), { hasMore: true, nextCursor: 'c' }).scrollToEnd();
  App.ViewManager.close(ViewConst.ClanMember);
  bench.showHall();
  bench.answer('getMembers', { membership, members: [] });
  playFrames(machine, 600);
  const hall = bench.shown<ComponentMap['winClanHall']>('winClanHall')!;
  tap(hall.get('cmpType').get('btnInfo'));
  // These nine events answer the request of the closed hall, so the new list has to stay empty.
  // The next answer is the new hall's own first page.
  bench.answer('listEvents', { membership, events: eventsFrom(50, 9) });
  expect(hall.get('listItems').count).toBe(0);
  bench.answer('listEvents', { membership, events: eventsFrom(0, 3) });
  expect(hall.get('listItems').count).toBe(3);
});

/**
 * The cases below change one thing at a time in this event, which is open for review and may be
 * decided by the player.
 */
const pending = { ...eventsFrom(1, 1)[0], review: { required: true, status: 'PENDING', canReview: true, version: 2 } };

// The review has to be required by exactly true, so 1 shows no status. Neither does a status
// without a word, such as LOST.
test.each([
  [pending, '议事中'],
  [{ ...pending, review: { ...pending.review, status: 'REJECTED' } }, '驳回'],
  [{ ...pending, review: { ...pending.review, required: 1 } }, ''],
  [{ ...pending, review: { required: true, status: 'LOST' } }, ''],
])('of %o a plain member reads "%s"', (event, status) => {
  const row = openEvents([event], {}, ClanRole.MEMBER).cellAt(0) as ComponentMap['cmpClanInfoRItemS'];
  expect(row.get('txtStatus').text).toBe(status);
});

test('what nobody has caused is told as well', () => {
  // Without an initiator the row still needs a name, and falls back to the unknown member. The
  // second event shows that the rows after it are drawn too.
  const event = {
    eventId: 1,
    messageCode: 'clanEventAutoSuccession',
    messageParams: { targetName: '柳七' },
    initiator: null,
  };
  const list = openEvents([event, ...eventsFrom(2, 1)]);
  const row = list.cellAt(0) as ComponentMap['cmpClanInfoRItem'];
  expect([row.get('txtName').text, row.get('txtDesp').text]).toEqual(['未知成员', '柳七自动继任为宗主']);
  expect(list.cellAt(1)).toBeTruthy();
});

test('an officer decides once, and sees what has become of it', () => {
  const { bench, machine } = visit;
  // Still pending, but not for this player to decide: the row keeps its buttons, and they are
  // disabled.
  const review = { ...pending.review, canReview: false };
  const list = openEvents([pending, { ...pending, eventId: 2, review }, ...eventsFrom(3, 1)]);
  const rows = [0, 1].map((index) => list.cellAt(index) as ComponentMap['cmpClanInfoWItem']);
  expect(rows.map((row) => row.get('btnAgree').enabled)).toEqual([true, false]);
  expect(list.cellAt(2)!.label).toBe('cmpClanInfoRItem');
  // Tapping the button only opens a confirmation; the request goes out when that is accepted.
  tap(rows[0].get('btnReject'));
  playFrames(machine, 600);
  tap(bench.shown<ComponentMap['cmpConfirmWin']>('cmpConfirmWin')!.get('btnExcute'));
  // The requestId is set aside so that the rest can be compared whole. The numeric event id 1 is
  // sent as text.
  const { requestId, ...body } = bench.open('reviewEvent')[0].body;
  expect(body).toEqual({ eventId: '1', decision: 'REJECT', expectedReviewVersion: 2 });
  bench.answer('reviewEvent');
  // The answered decision makes the hall ask for its first page again. That page replaces the
  // three old rows instead of joining them.
  bench.answer('listEvents', { membership, events: eventsFrom(1, 1) });
  expect(list.count).toBe(1);
});

test('who scrolls on after his decision still sees what has become of it', () => {
  const { bench, machine } = visit;
  const list = openEvents([pending, ...eventsFrom(2, 49)], { hasMore: true, nextCursor: 'c' });
  tap((list.cellAt(0) as ComponentMap['cmpClanInfoWItem']).get('btnAgree'));
  playFrames(machine, 600);
  tap(bench.shown<ComponentMap['cmpConfirmWin']>('cmpConfirmWin')!.get('btnExcute'));
  bench.answer('reviewEvent');
  // The list is being loaded anew, so reaching the end must not ask for page 'c'. If it did, the
  // next answer would count as a continuation, and event 1, already known, would keep its old
  // pending state.
  list.scrollToEnd();
  bench.answer('listEvents', { membership, events: eventsFrom(1, 50), hasMore: true, nextCursor: 'c' });
  list.scrollTo(0);
  expect(list.cellAt(0)!.label).toBe('cmpClanInfoRItem');
});

test('news of another role opens the hall of that role', () => {
  const { bench } = visit;
  // The hall was opened for a leader, but the answer for the events already names the player a
  // plain member.
  openEvents([], { membership: { joined: true, role: ClanRole.MEMBER } });
  bench.answer('getMembers', { membership: { joined: true, role: ClanRole.MEMBER }, members: [] });
  expect(App.ViewManager.isShow(ViewConst.ClanMemberS)).toBe(true);
});
