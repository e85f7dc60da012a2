/*
 * Plays an elder who opens the hall's warehouse, with a bench that stands in for the server and
 * answers, refuses or pushes by hand. `showStock` is the common start: it brings up the hall,
 * switches to the warehouse and answers with the given items. The tests then follow a refund from
 * question to refusal, a role lost halfway, and a grant up to the emptied list.
 */
import { expect, test } from 'vitest';
import { ClanRole } from '#consts/ClanRole';
import { GameConst } from '#consts/GameConst';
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
const visit = visitClan(ClanRole.ELDER);
const membership = { joined: true, role: ClanRole.ELDER };
/**
 * Eight owners, one of them without a name, so the question may count only seven.
 */
const owners = ['甲', '乙', '', '丙', '丁', '戊', '己', '庚'].map((playerName) => ({ playerName }));
const herb = { itemId: '705101', type: 'herb', quality: 4, quantity: 9, snapshotVersion: '7', owners };

function showStock(items: object[]): ComponentMap['winClanHall'] {
  const { bench, machine } = visit;
  bench.showHall();
  bench.answer('getMembers', { membership, members: [{ playerId: 'm', role: 2 }] });
  playFrames(machine, 600);
  const hall = bench.shown<ComponentMap['winClanHall']>('winClanHall')!;
  tap(hall.get('cmpType').get('btnWarehouse'));
  // Until the stock is answered, neither the list nor the notice for an empty one may show.
  expect([hall.get('listItems').visible, hall.get('cmpNull').visible]).toEqual([false, false]);
  bench.answer('listWarehouseRefundItems', { membership, items });
  playFrames(machine, 20);
  return hall;
}

// With seven names the text lists five and then gives the full count; with one it drops both 分别
// and the count. Square brackets in a name have to come out full-width.
test.each([
  [{}, '极品青灵草分别退回给 甲、乙、丙、丁、戊等7名寄售人？'],
  [{ owners: [{ playerName: '[b]甲' }] }, '极品青灵草退回给 ［b］甲？'],
  [{ owners: [{ playerName: '甲' }], type: 'pill', itemId: '708004' }, '极品筑基丹退回给 甲？'],
])('before goods with %o go back, the player reads %s', (more, text) => {
  const { bench, machine } = visit;
  tap(
    showStock([{ ...herb, ...more }])
      .get('listItems')
      .cellAt(0)!,
  );
  playFrames(machine, 600);
  tap(bench.shown<ComponentMap['winClanRefundDetail']>('winClanRefundDetail')!.get('btnRefund'));
  playFrames(machine, 600);
  const question = bench.shown<ComponentMap['cmpConfirmWin']>('cmpConfirmWin')!;
  expect(question.get('txtDesp').text).toBe(`您确定要将 ${text}`);
  tap(question.get('btnExcute'));
  expect(bench.open('refundWarehouseItem')[0].body).toMatchObject({ quality: 4, snapshotVersion: '7' });
  // The route lists this code as `outdated`, so the refusal runs `reload`: the window closes and
  // the stock is asked for once more.
  bench.refuse('refundWarehouseItem', 39034);
  playFrames(machine, 1100);
  expect(App.ViewManager.isShow(ViewConst.ClanRefundDetail)).toBe(false);
  expect(bench.open('listWarehouseRefundItems')).toHaveLength(1);
});

test('a role that is lost between tap and answer closes all that belongs to it', () => {
  const { bench, machine } = visit;
  tap(showStock([herb]).get('listItems').cellAt(0)!);
  playFrames(machine, 600);
  bench.push('onClanMembershipChanged', { membership: { joined: true, role: ClanRole.MEMBER } });
  expect(App.ViewManager.isShow(ViewConst.ClanRefundDetail)).toBe(false);
  // Sends the message although the window has gone: `ClanRefund` looks at the role again and must
  // send no request.
  bench.tell(GameConst.CLAN_REFUND_WAREHOUSE_ITEM, herb);
  expect(bench.open('refundWarehouseItem')).toEqual([]);
});

test('an officer grants some of the stock to a member', () => {
  const { bench, machine } = visit;
  const item = { ...herb, stockId: 's', rowVersion: '3' };
  const hall = showStock([item]);
  bench.tell(GameConst.CLAN_SHOW_GRANT_DETAIL, item, [{ playerId: 'm' }]);
  playFrames(machine, 600);
  const window = bench.shown<ComponentMap['winClanGrantDetail']>('winClanGrantDetail')!;
  // There are nine in stock, but nobody is chosen yet.
  expect(window.get('btnGrand').enabled).toBe(false);
  tap((window.get('listMember').cellAt(0) as ComponentMap['cmpClanGramdItem']).get('chkSel'));
  tap(window.get('cmpBuyVal').get('btnMax'));
  tap(window.get('btnGrand'));
  // The request id is made up for each write, so it is taken out before the exact comparison.
  const { requestId, ...body } = bench.open('grantWarehouseItem')[0].body;
  // The largest amount is the whole stock of 9, and the row version '3' goes out as a number.
  expect(body).toEqual({ stockId: 's', targetPlayerId: 'm', quantity: 9, expectedVersion: 3 });
  bench.answer('grantWarehouseItem', { stockId: 's', remainingQuantity: 0, rowVersion: 4 });
  // The row goes by the grant's own answer; no new stock list has been answered here.
  expect(hall.get('listItems').count).toBe(0);
  expect(App.ViewManager.isShow(ViewConst.ClanGrantDetail)).toBe(false);
});
