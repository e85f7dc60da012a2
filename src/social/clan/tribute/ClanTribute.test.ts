/*
 * Drives the tribute window as a clan member and plays the server by hand: each request is
 * answered or refused in the test, and the texts of the window and the tips are read afterwards.
 * The tests share one `visit`, and each opens the window anew through `showCandidates`.
 */
import { expect, test } from 'vitest';
import { ClanRole } from '#consts/ClanRole';
import { GameConst } from '#consts/GameConst';
import { visitClan } from '#test/clan';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';
import { tap } from '#test/tap';
import type { ComponentMap } from '#ui/ComponentMap.gen';

await useGameScreens();
useGameTables();
const visit = visitClan(ClanRole.MEMBER);
const membership = { joined: true, role: ClanRole.MEMBER };
const own = { itemId: '705101', type: 'herb', quality: 3, unitPrice: 12 };
/**
 * One item with a price, one without, and one used up, which the list leaves out: three items give
 * two rows.
 */
const items = [
  { ...own, playerItemId: 'a', quantity: 8 },
  { ...own, playerItemId: 'b', quantity: 2, unitPrice: null },
  { ...own, playerItemId: 'c', quantity: 0 },
];

/**
 * The order matters: the request goes out on `tell`, only then can it be answered, and the window
 * is looked up after the frames have played.
 */
function showCandidates(): ComponentMap['winClanTribute'] {
  visit.bench.tell(GameConst.CLAN_SHOW_TRIBUTE);
  visit.bench.answer('listWarehouseTributeCandidates', { membership, items });
  playFrames(visit.machine, 600);
  return visit.bench.shown('winClanTribute')!;
}

/**
 * The index counts the rows shown, not the entries of `items`.
 */
function choose(window: ComponentMap['winClanTribute'], index: number): void {
  tap(window.get('listItems').cellAt(index)!);
  playFrames(visit.machine, 20);
}

const valuesOf = (window: ComponentMap['winClanTribute']) => [
  window.get('cmpVal').get('txtVal').text,
  window.get('cmpInfo').get('txtReputation').text,
];

test('a player chooses what he puts up, and how many; without a price he is promised nothing', () => {
  const window = showCandidates();
  expect([window.get('listItems').count, window.get('btnTributeD').visible]).toEqual([2, true]);
  choose(window, 0);
  tap(window.get('cmpVal').get('btnMax'));
  // All 8 at 12 each promise 96.
  expect(valuesOf(window)).toEqual(['8', '96']);
  choose(window, 1);
  // Another choice starts again at 1 instead of keeping the 8.
  expect(valuesOf(window)).toEqual(['1', '--']);
});

test('choice and count outlast what he puts up, as far as he has more', () => {
  const { bench, tips } = visit;
  const window = showCandidates();
  choose(window, 0);
  tap(window.get('cmpVal').get('btnMax'));
  for (let times = 0; times < 3; times++) tap(window.get('cmpVal').get('btnSub'));
  tap(window.get('btnTribute'));
  expect(bench.open('tributeWarehouseItem')[0].body).toMatchObject({ playerItemId: 'a', quantity: 5 });
  const result = { playerItemId: 'a', playerItemQuantity: 3, quantity: 5, expectedContribution: 60, slotsUsed: 4 };
  bench.answer('tributeWarehouseItem', result);
  expect(tips).toEqual(['已寄售5个青灵草，成交后预计获得60贡献；\n未成交部分72小时后返还']);
  // The count was 5, but only 3 are left, so it falls to 3, and 3 times 12 is 36.
  expect([window.get('txtTitle').text, ...valuesOf(window)]).toEqual(['寄售 4/20', '3', '36']);
  playFrames(visit.machine, 20);
  tap(window.get('btnTribute'));
  bench.answer('tributeWarehouseItem', { playerItemId: 'a', playerItemQuantity: 0 });
  // Nothing is left of the first item, so its row and the choice go. This answer names no expected
  // contribution, so the one tip is still the earlier one.
  expect([window.get('listItems').count, window.get('btnTribute').visible, tips.length]).toEqual([1, false, 1]);
});

test('when all places are taken he is told, and sees anew what he has', () => {
  const { bench, tips } = visit;
  const window = showCandidates();
  choose(window, 0);
  tap(window.get('btnTribute'));
  bench.refuse('tributeWarehouseItem', 39045);
  playFrames(visit.machine, 1100);
  bench.answer('listWarehouseTributeCandidates', { membership, items, slotsUsed: 20 });
  expect(tips).toEqual([bench.clan.view.getGameMsg(39045)]);
  // Full places don't hide the button: it depends on the choice, which outlasts the reload.
  expect([window.get('txtTitle').text, window.get('btnTribute').visible]).toEqual(['寄售 20/20', true]);
});
