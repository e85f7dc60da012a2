/*
 * Trades in the warehouse, the shop and the tasks of a clan, and checks the member's balance on
 * the server after the deals. All tests share one visit, one `clan` and one stock of herbs, so
 * their order matters: each closes its windows for the next, and the last one ends the membership.
 * The helpers `confirm`, `takeGain` and `close` wait until a window is really gone, since the
 * following tap goes to what lies beneath it.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { ClanRole } from '#consts/ClanRole';
import { type Clan, clanOf, HOUR_MS, join } from '#standin/server/game/clan/clans';
import { giveGood } from '#standin/server/game/clan/goods';
import { banishPlayer, changeRole } from '#standin/server/game/clan/members';
import { warehouseOf } from '#standin/server/game/clan/warehouse';
import { Visitor } from './Visitor';

const HERB = { itemId: '705101', quality: 3 };

/** One visit for all tests, in their order: a member of some standing with a few herbs that the others want. */
let visitor: Visitor;
let clan: Clan;
beforeAll(async () => {
  visitor = await Visitor.atHome();
  const { player } = visitor;
  clan = join(player, 'clan-1');
  clan.balances[player.id] = 5000;
  // Makes him a member for 25 hours already. This counts on `join` putting the newcomer at the end
  // of the list.
  clan.members.at(-1)!.joinedAt -= 25 * HOUR_MS;
  giveGood(player, HERB, 20);
  await visitor.tap('panelHome.btnClan');
}, 60_000);
afterAll(async () => expect(await visitor.leave()).toEqual([]));

/**
 * Reads the balance anew at each call, so the waits below see it change; values to compare with
 * are kept in constants.
 */
const balance = () => clan.balances[visitor.player.id];

async function confirm(): Promise<void> {
  await visitor.tap('cmpConfirmWin.btnExcute');
  await visitor.miss('cmpConfirmWin');
}

/** Looks at what he has got, and closes the window. */
async function takeGain(): Promise<void> {
  await visitor.see('cmpBonus');
  await visitor.tapBeside();
  await visitor.miss('cmpBonus');
}

async function close(window: string): Promise<void> {
  // The window has to be there before the tap beside it, or the tap would hit something else and
  // the wait for its absence would pass at once.
  await visitor.see(window);
  await visitor.tapBeside();
  await visitor.miss(window);
}

test('a member redeems what others have put up; when the answer is lost he sees what became of it', async () => {
  const { server } = visitor;
  await visitor.tap('panelClan.cmpWarehouse');
  await visitor.tap('winClanWarehouse.cmpItemProp112');
  const before = balance();
  // The price comes from the screen, so the test also proves that the player pays what he was
  // shown: at a price of 100, say, 5000 must become 4900.
  const price = Number(await visitor.read('winClanRedeemDetail.txtPrice'));
  server.faults.lost.push('clan.clanHandler.redeemWarehouseItem');
  await visitor.tap('winClanRedeemDetail.btnRedeem');
  await visitor.until('nothing is redeemed', async () => balance() === before - price);
  server.dropLinks();
  await visitor.see('cmpAlertWin');
  await visitor.miss('cmpAlertWin');
  // The reconnected page closes the detail by itself and shows the new balance, which tells the
  // player that the deal went through. Only then does he redeem a second time.
  await visitor.miss('winClanRedeemDetail');
  expect(await visitor.read('winClanWarehouse.cmpPurse.txtVal')).toBe(String(before - price));
  await visitor.tap('winClanWarehouse.cmpItemProp112');
  await visitor.tap('winClanRedeemDetail.btnRedeem');
  await takeGain();
});

test('he puts up herbs of his own', async () => {
  const { player } = visitor;
  await visitor.tap('winClanWarehouse.btnTribute');
  await visitor.tap('winClanTribute.cmpItemProp112');
  await visitor.tap('winClanTribute.btnMax');
  await visitor.tap('winClanTribute.btnTribute');
  const isOwn = ({ owner }: { owner: string }) => owner === player.id;
  await visitor.until('nothing is put up', async () => warehouseOf(clan).consignments.some(isOwn));
  // From the top down: the tribute window was opened out of the warehouse.
  await close('winClanTribute');
  await close('winClanWarehouse');
});

test('he buys in the shop, also a special offer, of which he then has to do without for a while', async () => {
  await visitor.tap('panelClan.cmpShop');
  await visitor.tap('winClanShop.clanWareCell');
  await visitor.tap('winClanShopDetail.btnAdd');
  // Read after the tap on the plus, so that it is the cost of the raised amount.
  const cost = Number(await visitor.read('winClanShopDetail.btnBuy.title'));
  const before = balance();
  await visitor.tap('winClanShopDetail.btnBuy');
  await takeGain();
  expect(balance()).toBe(before - cost);
  await visitor.tap('winClanShop.btnSpecial');
  await visitor.tap('winClanShop.clanWareCell');
  await visitor.tap('winClanShopSDetail.btnBuy');
  await confirm();
  await takeGain();
  // The number before the colon starts at 168 and may have dropped to 167 by the time it is read,
  // so both are accepted.
  expect(await visitor.read('winClanShop.txtMsg')).toMatch(/还需16[78]:/);
  await close('winClanShop');
});

test('he brings what somebody wants, and asks for something himself', async () => {
  const { player } = visitor;
  // The tribute took as many herbs as `btnMax` allowed, so he gets new ones to bring.
  giveGood(player, HERB, 5);
  await visitor.tap('panelClan.cmpTask');
  const before = balance();
  await visitor.tap('winClanTask.cmpClanTaskItem.btnOffer');
  await confirm();
  await visitor.until('he gets nothing', async () => balance() > before);
  const earned = balance();
  await visitor.tap('winClanTask.btnOffer');
  await visitor.tap('winClanSubmitTask.cmpItemProp112');
  await visitor.tap('winClanSubmitTask.cmpMeritPoint.btnAdd');
  await visitor.tap('winClanSubmitTask.btnOffer');
  await confirm();
  // One tap on the plus makes the reward 2 instead of 1, and it is paid when the wish is
  // published.
  await visitor.until('nothing is published', async () => balance() === earned - 2);
  await visitor.miss('winClanSubmitTask');
  await close('winClanTask');
});

test('as an officer he decides about an offer and sends goods back; banished, he comes home', async () => {
  const { player, server } = visitor;
  changeRole(player, ClanRole.ELDER, server);
  await visitor.tap('panelClan.cmpHall');
  await visitor.tap('winClanHall.btnInfo');
  await visitor.tap('winClanHall.btnAgree');
  await confirm();
  await visitor.miss('winClanHall.btnAgree');
  // The plain number, taken before the refund, stays as it is even if the list itself changes.
  const { length } = warehouseOf(clan).consignments;
  await visitor.tap('winClanHall.btnWarehouse');
  await visitor.tap('winClanHall.cmpItemProp112');
  await visitor.tap('winClanRefundDetail.btnRefund');
  await confirm();
  await visitor.until('nothing goes back', async () => warehouseOf(clan).consignments.length < length);
  await visitor.miss('winClanRefundDetail');
  // Opens the detail once more, so that the banishment finds him with windows open. It must lead
  // home all the same.
  await visitor.tap('winClanHall.cmpItemProp112');
  await visitor.see('winClanRefundDetail');
  banishPlayer(player, server);
  await visitor.see('panelHome.btnSetting');
  expect(clanOf(player)).toBeUndefined();
});
