/*
 * Plays the warehouse from a member's side: a bench answers the clan's questions by hand, taps
 * drive the windows, and played frames let time pass. showStock opens the list with a balance of
 * 1000, and showDetail goes on from there to the exchange window. The cases cover what is listed,
 * how many pieces may be had, and what an answer, a refusal or silence does to the windows.
 */
import { expect, test } from 'vitest';
import { ClanRole } from '#consts/ClanRole';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import type { StockItem } from '#social/clan/warehouse/stock';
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
const herb = { itemId: '705101', type: 'herb', quality: 3, quantity: 36, unitPrice: 30 };

function showStock(items: (StockItem | null)[], more: object = {}): ComponentMap['winClanWarehouse'] {
  const { bench, machine } = visit;
  bench.tell(GameConst.CLAN_SHOW_WAREHOUSE);
  bench.answer('listWarehouse', { membership, contributionBalance: 1000, items, ...more });
  playFrames(machine, 600);
  return bench.shown('winClanWarehouse')!;
}

function showDetail(item: StockItem, more?: object): ComponentMap['winClanRedeemDetail'] {
  // The tap takes the first cell of the herb tab, so a pill or an item with quantity 0 would leave
  // nothing to tap.
  tap(showStock([item], more).get('listItems').cellAt(0)!);
  playFrames(visit.machine, 600);
  return visit.bench.shown('winClanRedeemDetail')!;
}

test('only herbs and pills that are there show, each under its tab', () => {
  // Of these five the herb tab keeps the first and the pill tab the last; null, the empty stock
  // and the gear drop out.
  const items = [herb, null, { ...herb, quantity: 0 }, { ...herb, type: 'gear' }, { ...herb, type: 'pill' }];
  const window = showStock(items);
  expect(window.get('listItems').count).toBe(1);
  expect(window.get('btnTribute').title).toBe('寄售 0/20');
  tap(window.get('cmpType').get('btnPill'));
  expect(window.get('listItems').count).toBe(1);
  // The pill tab is still chosen when the fresh list brings a lone herb, so the window must show
  // its empty sign.
  visit.bench.clan.warehouse.stock.renew();
  playFrames(visit.machine, 1100);
  visit.bench.answer('listWarehouse', { membership, items: [herb], slotsUsed: 12, slotCapacity: '30' });
  expect([window.get('listItems').visible, window.get('cmpNull').visible]).toEqual([false, true]);
  expect(window.get('btnTribute').title).toBe('寄售 12/30');
});

// At 30 apiece a balance of 1000 pays for floor(1000 / 30) = 33 of the 36 herbs; the lowest of
// balance, stock and allowance wins. Null means that no exchange is offered and the other button
// takes its place.
test.each<[string, Partial<StockItem>, number | null]>([
  ['the balance pays for', {}, 33],
  ['there are', { quantity: 5 }, 5],
  ['he may have', { redeemableQuantity: '7' }, 7],
  ['there are, with an empty text for what he may have', { quantity: 5, redeemableQuantity: '' }, 5],
  ['nothing, since all are his own', { redeemableQuantity: 0 }, null],
  ['nothing without a price', { unitPrice: 0 }, null],
  ['nothing that is too dear', { unitPrice: 1001 }, null],
])('a player gets as many as %s', (_, item, most) => {
  const window = showDetail({ ...herb, ...item });
  tap(window.get('cmpVal').get('btnMax'));
  expect(Number(window.get('cmpVal').get('txtVal').text)).toBe(most ?? 0);
  expect([window.get('btnRedeem').visible, window.get('btnSellOut').visible]).toEqual([most !== null, most === null]);
  if (most) expect(window.get('btnRedeem').title).toBe(String(most * 30));
});

test.each([
  [{ redeemableQuantity: 0 }, '不可兑换'],
  [{ unitPrice: 1001 }, '贡献不足'],
])('with %o he reads %s', (item, title) => {
  expect(showDetail({ ...herb, ...item }).get('btnSellOut').title).toBe(title);
});

test('what was redeemed leaves the list at once, and the player sees what he has got', () => {
  const { bench, gains } = visit;
  const window = showDetail({ ...herb, quantity: 1 }, { slotsUsed: 3 });
  tap(window.get('btnRedeem'));
  expect(bench.open('redeemWarehouseItem')[0].body).toMatchObject({ itemId: '705101', quality: 3, quantity: 1 });
  // Id and quality come back as a number and a text, the reverse of the listed item, so both sides
  // must be normalised before they are compared. One herb at 30 takes the balance from 1000 to
  // 970.
  const result = { itemId: 705101, quality: '3', quantity: 1, remainingStockQuantity: 0, slotsUsed: 2 };
  bench.answer('redeemWarehouseItem', { ...result, contributionBalance: 970 });
  const list = bench.shown<ComponentMap['winClanWarehouse']>('winClanWarehouse')!;
  expect([list.get('listItems').count, list.get('cmpPurse').get('txtVal').text]).toEqual([0, '970']);
  expect(gains).toEqual([{ itemId: '705101', val: 1, quality: 3 }]);
  expect(App.ViewManager.isShow(ViewConst.ClanRedeemDetail)).toBe(false);
});

// Of these three only 39036 closes the exchange window and has the list asked for again.
test.each([
  [39036, false],
  [39010, true],
  [500, true],
])('after the refusal %i the window stays: %s', (code, stays) => {
  const { bench, tips, machine } = visit;
  tap(showDetail(herb).get('btnRedeem'));
  bench.refuse('redeemWarehouseItem', code);
  playFrames(machine, 1100);
  expect(tips).toEqual([bench.clan.view.getGameMsg(code)]);
  expect(App.ViewManager.isShow(ViewConst.ClanRedeemDetail)).toBe(stays);
  expect(bench.open('listWarehouse')).toHaveLength(stays ? 0 : 1);
});

test('an unanswered exchange goes out again under its id, until the player has seen what became of it', () => {
  const { bench } = visit;
  const window = showDetail(herb);
  const redeem = () => {
    tap(window.get('btnRedeem'));
    const { requestId } = bench.open('redeemWarehouseItem')[0].body;
    bench.lose('redeemWarehouseItem');
    return requestId;
  };
  const first = redeem();
  playFrames(visit.machine, 20);
  // With the same item and count the id is kept, so the repeat can be recognised as the same
  // exchange.
  expect(redeem()).toBe(first);
  // The maximum changes the count to 33, which makes it another exchange with its own id.
  tap(window.get('cmpVal').get('btnMax'));
  expect(redeem()).not.toBe(first);
  bench.clan.renew();
  playFrames(visit.machine, 1100);
  bench.answer('listWarehouse', { membership, items: [herb] });
  expect(App.ViewManager.isShow(ViewConst.ClanRedeemDetail)).toBe(false);
});
