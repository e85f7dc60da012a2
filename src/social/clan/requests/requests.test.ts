/*
 * Drives the clan's requests against a bench that plays the server, and checks what goes out, what
 * is asked again and what reaches the player. A test sends a game function with `tell`, looks up
 * the requests still waiting with `open`, and ends them with `answer`, `refuse`, `lose` or `push`.
 * Platform and bench are built anew before each test, so that no request, id or clock time carries
 * over. The first half is about writes and their request ids, the second about loads: when they
 * are joined, repeated, spaced out or dropped.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ClanRole } from '#consts/ClanRole';
import { GameConst } from '#consts/GameConst';
import { ManualPlatform } from '#engine/ManualPlatform';
import { platform } from '#engine/platform';
import { App } from '#framework/App';
import type { ClanLoad } from '#social/clan/requests/ClanLoad';
import { ClanBench } from '#test/clan';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';

await useGameScreens();
useGameTables();
let machine: ManualPlatform;
let restore: () => void;
let bench: ClanBench;

beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  let chance = 0;
  // Gives 0.001, 0.002 and so on: no draw repeats an earlier one, so equal ids can't come from
  // equal draws.
  platform.random = () => (chance += 0.001);
  bench = new ClanBench();
  bench.enter(ClanRole.LEADER);
});
afterEach(() => {
  // The bench leaves while the manual platform is still in place; the platform from before comes
  // back last.
  bench.leave();
  vi.restoreAllMocks();
  restore();
});

/**
 * Gives the id of the newest join still open, or undefined if none is.
 */
const join = (id: string) => {
  bench.tell(GameConst.CLAN_JOIN, { id });
  return bench.open('joinClan').at(-1)?.body.requestId;
};

test('a request id goes out again only for the same content, and only after a lost answer', () => {
  const first = join('a');
  expect(first).toMatch(/^clan-join-\d+-\d{1,9}$/);
  bench.lose('joinClan');
  expect(join('a')).toBe(first);
  bench.lose('joinClan');
  const other = join('b');
  expect(other).not.toBe(first);
  bench.lose('joinClan');
  // Only the last content counts: the request for 'b' came in between, so 'a' gets a third id, not
  // its first one back.
  const again = join('a');
  expect([first, other]).not.toContain(again);
  // A refusal is an answer too. The next try is a new request, though its content is the same.
  bench.refuse('joinClan', 39005);
  expect(join('a')).not.toBe(again);
});

test('an id is forgotten once a load has shown what became of the request', () => {
  const banish = () => {
    bench.tell(GameConst.CLAN_MANAGE_MEMBER, 'banish', { playerId: 'x' });
    return bench.open('banishMember')[0].body.requestId;
  };
  const answerMembers = () => bench.answer('getMembers', { membership: { joined: true, role: 1 } });
  bench.showHall();
  const first = banish();
  bench.lose('banishMember');
  // It was asked for before the loss, so that it comes again.
  answerMembers();
  // The one load answered so far can't tell whether the banishment took place, so the id has to be
  // kept.
  expect(banish()).toBe(first);
  bench.lose('banishMember');
  answerMembers();
  // The first answer again belongs to a load from before the loss. This second one was asked for
  // after it and settles the matter, so the id goes.
  answerMembers();
  expect(banish()).not.toBe(first);
});

test('one write at a time; the clan’s own end lets the next one begin', () => {
  join('a');
  join('b');
  bench.tell(GameConst.CLAN_QUIT);
  // Loads carry no request id, so this counts writes alone: of the three only the first has gone
  // out.
  expect(bench.asked.filter(({ body }) => body.requestId)).toHaveLength(1);
  bench.push('onClanMembershipChanged', { membership: { joined: false }, changeType: 'LEAVE_CLAN' });
  bench.tell(GameConst.CLAN_CREATE, '青云', '');
  expect(bench.open('createClan')).toHaveLength(1);
  // The old join ends late, while the creation is still open. That must not clear the way for
  // another write.
  bench.lose('joinClan');
  join('b');
  expect(bench.open('joinClan')).toHaveLength(0);
});

// The remaining seconds are put into words if they are usable: 125 reads as 0 hours, 2 minutes and
// 5 seconds, and the text '60' serves as well. With 0.5 or no data the general words for the
// cooldown stand in. A broken connection brings no tip at all, hence undefined.
test.each([
  [{ code: 200, error: true }, '未知错误原因'],
  [{ code: 500, error: true, timeout: true }, '系统异常'],
  [{ code: 39012, error: true, data: { remainingSeconds: 125 } }, '宗门冷却中，0小时2分5秒后可加入或创建宗门。'],
  [{ code: 39012, error: true, data: { remainingSeconds: '60' } }, '宗门冷却中，0小时1分0秒后可加入或创建宗门。'],
  [{ code: 39012, error: true, data: { remainingSeconds: 0.5 } }, '当前处于宗门操作冷却期。'],
  [{ code: 39012, error: true }, '当前处于宗门操作冷却期。'],
  [{ code: 500, error: true, connection: true }, undefined],
])('of a failure with %o the player reads %s', (answer, text) => {
  const tip = vi.spyOn(bench.clan.view, 'showTip').mockReturnValue();
  join('a');
  bench.answer('joinClan', {}, answer);
  expect(tip.mock.calls[0]?.[0]).toBe(text);
});

/** The stock, as a window would show it. */
function watchStock(): { load: ClanLoad<{ n?: number }>; shown: [n: number | undefined, opens: boolean][] } {
  // Each entry pairs the answer's n with whether the window was to open for it.
  const shown: [number | undefined, boolean][] = [];
  const load = bench.clan.load<{ n?: number }>('getClanShop', {
    isShown: () => true,
    show: ({ n }, opens) => shown.push([n, opens]),
  });
  return { load, shown };
}
const good = (n: number) => ({ membership: { joined: true, role: 1 }, n });

test('what the player wants to see comes with the silent load that is under way', () => {
  const { load, shown } = watchStock();
  load.refresh();
  playFrames(machine, 50);
  // Joins the request under way instead of sending a second one, and makes its answer open the
  // window.
  load.open();
  expect(bench.open('getClanShop')).toHaveLength(1);
  bench.answer('getClanShop', good(1));
  expect(shown).toEqual([[1, true]]);
});

test('when the answer to an earlier question is lost, the last one is asked all the same', () => {
  const { load, shown } = watchStock();
  const tip = vi.spyOn(bench.clan.view, 'showTip').mockReturnValue();
  load.turnTo({ tab: 'a' });
  load.turnTo({ tab: 'b' });
  // The loss of the answer for tab a brings no tip, since tab b is what is wanted by now.
  bench.lose('getClanShop');
  expect(bench.open('getClanShop').map(({ body }) => body)).toEqual([{ tab: 'b' }]);
  bench.answer('getClanShop', good(2));
  expect([shown, tip.mock.calls]).toEqual([[[2, false]], []]);
});

test('an answer from before a write is asked for again', () => {
  const { load, shown } = watchStock();
  load.open();
  bench.tell(GameConst.CLAN_MANAGE_MEMBER, 'banish', { playerId: 'x' });
  bench.answer('banishMember');
  // Asked for before the banishment, this answer may not know of it. It isn't shown; the load goes
  // out once more and still opens the window when answered.
  bench.answer('getClanShop', good(1));
  expect(shown).toEqual([]);
  bench.answer('getClanShop', good(2));
  expect(shown).toEqual([[2, true]]);
});

test('an answer from before a promotion doesn’t take it back', () => {
  const { load, shown } = watchStock();
  load.open();
  bench.push('onClanMembershipChanged', { membership: { joined: true, role: ClanRole.ELDER } });
  // Still says role 1, from before the push. Taking it would undo the promotion.
  bench.answer('getClanShop', good(1));
  expect([shown, bench.clan.role]).toEqual([[], ClanRole.ELDER]);
  bench.answer('getClanShop', { ...good(2), membership: { joined: true, role: ClanRole.ELDER } });
  expect(shown).toEqual([[2, true]]);
});

test('who turns out to have no clan any more doesn’t wait for what would be asked again', () => {
  const { load } = watchStock();
  load.open();
  bench.tell(GameConst.CLAN_MANAGE_MEMBER, 'banish', { playerId: 'x' });
  bench.refuse('banishMember', 39013);
  bench.clan.setMembership(null);
  // The write has made this load stale, which would have it asked again. Without a clan it isn't,
  // and the loading screen must go all the same.
  bench.answer('getClanShop', good(1));
  expect([bench.open('getClanShop'), App.EasyLoading.isShown]).toEqual([[], false]);
});

test('silent loads keep a second between them, and more after failures', () => {
  const { load } = watchStock();
  // Wants a silent load, lets the time pass and counts what is open then: 0 while the pause holds,
  // 1 once the load has gone out.
  const asksWithin = (ms: number) => {
    load.refresh();
    playFrames(machine, ms);
    return bench.open('getClanShop').length;
  };
  expect(asksWithin(50)).toBe(1);
  bench.answer('getClanShop', good(1));
  // 900 ms are too few and 200 more are enough: 1100 in all pass the second.
  expect([asksWithin(900), asksWithin(200)]).toEqual([0, 1]);
  const tip = vi.spyOn(bench.clan.view, 'showTip').mockReturnValue();
  bench.lose('getClanShop');
  // After a loss the pause is longer: nothing goes out within 1900 ms, but one load has by 2100.
  expect([asksWithin(1900), asksWithin(200)]).toEqual([0, 1]);
  expect(tip).not.toHaveBeenCalled();
});

test('no answer reaches a player who has lost the clan, and nothing keeps his taps away', () => {
  const { load, shown } = watchStock();
  load.open();
  const busy = vi.spyOn(App.EasyLoading, 'hideLoading');
  bench.push('onClanMembershipChanged', { membership: { joined: false } });
  expect(busy).toHaveBeenCalled();
  // The answer says he is a member, but it is older than the push: it must neither show the stock
  // nor bring the membership back.
  bench.answer('getClanShop', good(1));
  expect([shown, bench.clan.isMember]).toEqual([[], false]);
});
