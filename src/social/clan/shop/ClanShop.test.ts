/*
 * Plays the shop through its windows: a test opens it, answers the load with `dataOf`, taps goods
 * and buttons, and reads back texts, titles and requests. Readable dates are counted from one
 * fixed server time, which the shop has to go by even though the engine's clock shows another. The
 * tests follow a purchase from the list through detail and confirmation to the gain, and also
 * cover order, refusals and the pace of repeated loads.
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
const visit = visitClan(ClanRole.MEMBER);
const membership = { joined: true, role: ClanRole.MEMBER };
const herb = { itemId: '705101', type: 'herb', quality: 4, productKey: 'h', version: 3, order: 2 };
/**
 * A bundle: the 400 pay for all 5 pieces together and must not be multiplied by the quantity.
 */
const offer = { ...herb, channel: 'special', quantity: 5, totalPrice: 400, ownedQuantity: 1 };

const SERVER_NOW = Date.UTC(2030, 0, 1);
const inSeconds = (seconds: number) => new Date(SERVER_NOW + seconds * 1000).toISOString();

/**
 * `more` is spread last and so overrides the defaults: a balance of 500, new offers in an hour,
 * one material and one special offer.
 */
const dataOf = (more: object) => ({
  ...{ membership, contributionBalance: 500, serverNow: inSeconds(0), nextRefreshAt: inSeconds(3600) },
  ...{ materialItems: [{ ...herb, channel: 'material', unitPrice: 20, totalPrice: 20 }], specialItems: [offer] },
  ...more,
});

function openShop(more: object = {}): ComponentMap['winClanShop'] {
  const { bench, machine } = visit;
  bench.tell(GameConst.CLAN_SHOW_SHOP);
  bench.answer('getClanShop', dataOf(more));
  playFrames(machine, 600);
  return bench.shown('winClanShop')!;
}

// Tenure is named before the cooldown, though both end in 9 seconds. 360,000 seconds read as 100
// hours, not as days. A refresh date that can't be read counts as 00:00:00. With 399 points for a
// price of 400, the lack of points is named before the offer's being unavailable.
test.each([
  [{}, '01:00:00', '当前可以购买特供商品', '400'],
  [{ joinedEligibleAt: inSeconds(9), nextEligibleAt: inSeconds(9) }, '01:00:00', '加入宗门满24小时', '暂不可用'],
  [{ nextEligibleAt: inSeconds(360_000) }, '01:00:00', '还需100:00:00', '冷却中'],
  [{ specialStatus: 'UNAVAILABLE', nextRefreshAt: '明天' }, '00:00:00', '暂不可购买', '暂不可用'],
  [{ contributionBalance: 399, specialStatus: 'UNAVAILABLE' }, '01:00:00', '暂不可购买', '贡献不足'],
])('with %o the shop waits for %s, says %s, and offers %s', (more, refresh, status, title) => {
  const { bench, machine } = visit;
  bench.tell(GameConst.CLAN_SHOW_SHOP);
  bench.answer('getClanShop', dataOf(more));
  const window = bench.shown<ComponentMap['winClanShop']>('winClanShop')!;
  // Read before any frames are played, while the whole hour is still left.
  expect(window.get('txtMsg').text).toContain(`刷新还需${refresh}\n`);
  expect(window.get('txtMsg').text).toContain(status);
  playFrames(machine, 600);
  tap(window.get('cmpType').get('btnSpecial'));
  tap(window.get('listItems').cellAt(0)!);
  const detail = bench.shown<ComponentMap['winClanShopSDetail']>('winClanShopSDetail')!;
  // One of the two buttons must be visible, never both, and its title carries the price or the
  // reason.
  const shown = (['btnBuy', 'btnSellOut'] as const).filter((name) => detail.get(name).visible);
  expect(shown.map((name) => detail.get(name).title)).toEqual([title]);
});

test('goods stand in the server’s order, and what is always offered before the rest', () => {
  // By order alone c would lead, but b is permanent and goes first in spite of its '9', a text.
  // The tie of d and e at 3 is settled by itemId.
  const wares = [
    { ...offer, itemId: 'c', order: 1 },
    { ...offer, itemId: 'b', order: '9', source: 'permanent' },
    { ...offer, itemId: 'e', order: 3 },
    { ...offer, itemId: 'd', order: 3 },
  ];
  // 'none' is no list: the tab shown first must then count as empty instead of failing.
  const window = openShop({ specialItems: wares, materialItems: 'none' });
  expect(window.get('cmpNull').visible).toBe(true);
  tap(window.get('cmpType').get('btnSpecial'));
  expect([0, 1, 2, 3].map((index) => window.get('listItems').cellAt(index)!.icon)).toEqual(['b', 'c', 'd', 'e']);
});

test('a special offer is asked about, and bought as a whole', () => {
  const { bench, machine, gains } = visit;
  const window = openShop();
  tap(window.get('cmpType').get('btnSpecial'));
  // Looks the cell up anew each time, as the list is drawn again in between.
  const paleness = () => window.get('listItems').cellAt(0)!.alpha;
  expect(paleness()).toBe(1);
  tap(window.get('listItems').cellAt(0)!);
  playFrames(machine, 600);
  tap(bench.shown<ComponentMap['winClanShopSDetail']>('winClanShopSDetail')!.get('btnBuy'));
  playFrames(machine, 600);
  const question = bench.shown<ComponentMap['cmpConfirmWin']>('cmpConfirmWin')!;
  expect(question.get('txtDesp').text).toContain('您将使用400个贡献点兑换5个极品青灵草；');
  tap(question.get('btnExcute'));
  const { requestId, ...body } = bench.open('buyClanShopItem')[0].body;
  // The version goes out as text, and the quantity counts bundles, not the 5 pieces in one.
  expect(body).toEqual({ productKey: 'h', channel: 'special', version: '3', quantity: 1 });
  bench.answer('buyClanShopItem', { contributionBalance: 100, nextEligibleAt: inSeconds(9) });
  expect(gains).toEqual([{ itemId: '705101', val: 5, quality: 4 }]);
  // About 1.8 of the 9 seconds have gone by in the frames played so far, so the last digit is left
  // open.
  expect(window.get('txtMsg').text).toContain('还需00:00:0');
  expect(paleness()).toBeLessThan(1);
  expect(App.ViewManager.isShow(ViewConst.ClanShopSDetail)).toBe(false);
  // Outlasts the cooldown. No new stock has been answered, so it is the window's own timer that
  // brings the colour back.
  playFrames(machine, 10_000);
  expect(paleness()).toBe(1);
});

test('goods that have changed meanwhile close, and the shop asks anew', () => {
  const { bench, machine } = visit;
  const window = openShop();
  tap(window.get('listItems').cellAt(0)!);
  playFrames(machine, 600);
  const detail = bench.shown<ComponentMap['winClanShopDetail']>('winClanShopDetail')!;
  tap(detail.get('cmpVal').get('btnMax'));
  // 500 points at 20 each pay for 25 pieces, and the button shows their price, 25 × 20.
  expect([detail.get('txtName').text, detail.get('btnBuy').title]).toEqual(['极品青灵草', '500']);
  tap(detail.get('btnBuy'));
  bench.refuse('buyClanShopItem', 39042);
  // Longer than the second that silent loads keep between them, so the new load has gone out.
  playFrames(machine, 1100);
  expect(App.ViewManager.isShow(ViewConst.ClanShopDetail)).toBe(false);
  expect(bench.open('getClanShop')).toHaveLength(1);
});

// The answers are functions because this table is built before any test runs; `visit.bench` is
// read only when one is due.
test.each([
  ['is late with new offers', () => visit.bench.answer('getClanShop', dataOf({ nextRefreshAt: inSeconds(0) }))],
  ['refuses', () => visit.bench.refuse('getClanShop', 39039)],
])('a shop whose server %s asks less and less often, without a word', (_, answer) => {
  const { bench, machine, tips } = visit;
  openShop({ nextRefreshAt: inSeconds(0) });
  let asked = 0;
  // With pauses that double from one second up to a minute, asks fall due at about 0, 1, 3, 7, 15,
  // 31 and 63 seconds: seven within the two minutes, where a steady pace would bring many more.
  for (let second = 0; second < 120; second++) {
    playFrames(machine, 1000);
    if (!bench.open('getClanShop').length) continue;
    asked++;
    answer();
  }
  expect(asked).toBeGreaterThan(4);
  expect(asked).toBeLessThan(10);
  expect(tips).toEqual([]);
});
