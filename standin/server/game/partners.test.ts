/*
 * Checks by requests what a player may do with his partners: list them, send them to fight, raise
 * them, lend them, give them back and let them inherit. Each test gets a new client on the
 * veteran's account, so the ids and states it relies on are not changed by another test. Timers
 * are faked because a friend's consent waits on one. Refusals are compared by their code, and
 * successes mostly by what a later request shows.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { CharRecord } from '#model/CharRecord';
import { readyPlayers } from '#standin/server/Player';
import { ServerClient } from '#test/ServerClient';

let client: ServerClient;

beforeEach(() => {
  vi.useFakeTimers();
  client = new ServerClient(readyPlayers.veteran.account);
});
afterEach(() => void vi.useRealTimers());

const idsOf = (chars: CharRecord[]) => chars.map(({ id }) => id);
const roster = (page: object = {}) => client.get('char.getNotLeaderByPage', page);

test('the list comes sorted and in pages, each partner once', () => {
  // Three pages of 20 are asked for. The second holds the rest and the last is empty, so the test
  // needs a roster of 20 to 40 partners.
  const pages = [0, 1, 2].map((page) => roster({ page, pageSize: 20, sortBy: 'hp', order: 'ASC' }).chars);
  const all: CharRecord[] = pages.flat();
  expect(pages.map(({ length }) => length)).toEqual([20, all.length - 20, 0]);
  // A partner who came on two pages would make the set smaller than the list.
  expect(new Set(idsOf(all)).size).toBe(all.length);
  expect(all.map(({ hp }) => Number(hp))).toEqual(all.map(({ hp }) => Number(hp)).sort((a, b) => a - b));
});

test('the team has three places, and nobody leaves his city for it', () => {
  expect(client.ask('char.fight', { id: 'partner-5' }).code).toBe(29002);
  // The team is still full here, yet the answer is the code for a kept city and not the one for a
  // full team.
  expect(client.ask('char.fight', { id: 'partner-4' }).code).toBe(29006);
  expect(client.get('char.unfight', { id: 'partner-1' })).toMatchObject({ hasFight: 1 });
  expect(idsOf(client.get('char.fight', { id: 'partner-5' }).fighters)).toContain('partner-5');
  // The order doesn't matter, hence the sorting. The leader stands beside the three places, and
  // partner-5 has to make room again for partner-1.
  expect(idsOf(client.get('char.autoFight').fighters).sort()).toEqual([
    'leader-1',
    'partner-1',
    'partner-2',
    'partner-3',
  ]);
  const { chars } = client.get('char.withdraw', { id: 'partner-4' });
  expect(chars.find(({ id }: CharRecord) => id === 'partner-4')).toMatchObject({ status: 1, city: '' });
});

test('a level costs pieces, and all at once rise as far as theirs go', () => {
  expect(client.ask('char.lvUp', { id: 'partner-6' }).code).toBe(29011);
  const { char, hasLvUp } = client.get('char.lvUp', { id: 'follower-1' });
  expect([char.lv, hasLvUp]).toEqual([45, 1]);
  const { upgrade, hasLvUp: more } = client.get('char.autoLvUp');
  expect(upgrade[0]).toMatchObject({ type: 'partner', itemId: expect.any(String), oldLv: expect.any(Number) });
  // The first run uses up all that the pieces allow, so a second one raises nobody and the city no
  // longer reports an update.
  expect([more, client.get('char.autoLvUp').upgrade]).toEqual([0, []]);
  expect(client.get('city.getInfo').charUpdate).toBe(0);
});

test('a friend agrees after a moment, and sends the partner back a day later', () => {
  const push = vi.spyOn(client.server, 'push');
  const [friend, other] = client.get('social.getFriendlist').list;
  // Gives the code of the refusal, or undefined when the friend is willing to think it over.
  const lend = (char: string, to = friend) => client.ask('char.assignApply', { char, friend: to.id }).code;
  // The first fights and the second keeps a city, so neither is free. The third is borrowed, which
  // is tested earlier and has its own code.
  expect([lend('partner-1'), lend('partner-4'), lend('follower-5')]).toEqual([29007, 29007, 29009]);
  expect(lend('partner-5')).toBeUndefined();
  // The partner leaves 1500 ms after the request, so 2000 are enough for the timer to run.
  vi.advanceTimersByTime(2000);
  expect(push).toHaveBeenCalledWith(client.player, 'onAssign', { id: 'partner-5' });
  expect(idsOf(roster({ pageSize: 50 }).chars)).not.toContain('partner-5');
  // The limit is one partner for each friend, so the same partner may still be offered to another
  // one.
  expect([lend('partner-6'), lend('partner-6', other)]).toEqual([29029, undefined]);
  expect(client.get('char.chkAssign').returned).toBe(0);
  // A loan counts as over at the very moment it ends, so exactly one day is enough.
  client.server.passTime(24 * 3600);
  expect(client.get('char.chkAssign').returned).toBe(1);
  expect(idsOf(roster({ pageSize: 50 }).chars)).toContain('partner-5');
});

test('a borrowed partner goes home, also out of the team', () => {
  // Makes room in the team for the borrowed one.
  client.get('char.unfight', { id: 'partner-1' });
  client.get('char.fight', { id: 'follower-5' });
  // This partner is the player's own, so there is nobody to return him to.
  expect(client.ask('char.returnExternalPartner', { id: 'partner-2' }).code).toBe(29008);
  client.get('char.returnExternalPartner', { id: 'follower-5' });
  // The place of the one who went home stays empty, and nobody moves up into it.
  expect(idsOf(client.get('char.getFighters').fighters)).toEqual(['leader-1', 'partner-2', 'partner-3']);
});

test('who inherits gets the worth of those who go, for gold and once a day', () => {
  const { gold } = client.player.player;
  const heir = { id: 'partner-1', charId: '102034', quality: 8 };
  const offered = idsOf(client.get('char.inheritInfo', heir).chars);
  expect(offered).toContain('partner-5');
  // One of the team, one who keeps a city and a borrowed one may not be given away.
  for (const id of ['partner-2', 'partner-4', 'follower-5']) expect(offered).not.toContain(id);
  // One who may not go spoils the whole request: partner-5 is still there for the next one.
  expect(client.ask('char.inherit', { id: 'partner-1', charIds: 'partner-5,partner-2' }).code).toBe(29009);
  const answer = client.get('char.inherit', { id: 'partner-1', charIds: 'partner-5,partner-6' });
  // The heir's worth was 9 before, and the answer tells how much was added.
  expect(answer.char.val).toBe(9 + answer.addVal);
  // The two who go cost 40,000 together.
  expect(answer.gold).toBe(gold - 40_000);
  expect(client.ask('char.inheritInfo', heir).code).toBe(29035);
  expect(client.ask('char.inheritInfo', { ...heir, id: 'follower-5' }).code).toBe(29034);
});

test('all of a quality go to the best of their job, for what was told before', () => {
  const { gold } = client.player.player;
  const told = client.get('char.inheritAllInfo', { quality: 2 });
  const before = roster({ pageSize: 50 }).chars.length;
  const answer = client.get('char.inheritAll', { quality: 2 });
  expect(answer).toMatchObject({ costCount: told.costCount, gold: gold - told.gold });
  // As many have left the roster as the preview told, and they are gone for good.
  expect(roster({ pageSize: 50 }).chars).toHaveLength(before - told.costCount);
  expect(idsOf(answer.inheritChars)).toContain('partner-1');
  // Nobody of this quality is left to give, so the preview falls to zero instead of being refused.
  expect(client.get('char.inheritAllInfo', { quality: 2 })).toEqual({ gold: 0, costCount: 0 });
});
