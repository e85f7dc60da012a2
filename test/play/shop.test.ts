import { afterEach, expect, test } from 'vitest';
import { JobStatus } from '#consts/JobStatus';
import { Visitor } from './Visitor';

let visitor: Visitor;
afterEach(async () => expect(await visitor.leave()).toEqual([]));

async function enterShop(): Promise<Visitor> {
  visitor = await Visitor.atHome();
  await visitor.tap('panelHome.btnShop');
  await visitor.see('panelShop.cmpUnseal.cmpSkill.btnDraw10');
  return visitor;
}

/** Taps one of the goods on the upper board of the shelves. */
async function tapGood(place: number): Promise<void> {
  const { x, y, width } = await visitor.see('panelShop.listItem');
  await visitor.page.touchscreen.tap(x + ((place + 0.5) * width) / 4, y + 30);
}

async function closeBonus(): Promise<void> {
  await visitor.see('cmpBonus');
  await visitor.tapBeside();
  await visitor.miss('cmpBonus');
}

test('a player buys for diamonds, for gold and a pack, and sees what he has got and what he has left', async () => {
  const { player } = await enterShop();
  const { diamond, gold } = player.player;
  const { lottery, wood } = player.resources;

  await visitor.tap('panelShop.cmpType.btnItem');
  await tapGood(1);
  await visitor.tap('cmpSItemDetail.cmpBuyVal.btnAdd');
  expect(await visitor.read('cmpSItemDetail.btnBuy.title')).toBe('40');
  await visitor.tap('cmpSItemDetail.btnBuy');
  await closeBonus();
  await tapGood(3);
  await visitor.tap('cmpSItemDetail.btnBuy');
  await closeBonus();
  expect(player.resources.lottery).toBe(lottery + 2);
  expect(player.player).toMatchObject({ diamond: diamond - 40, gold: gold - 2000 });
  expect(await visitor.read('panelShop.cmpDiamond.txtVal')).toBe(String(diamond - 40));

  // The last pack in sight holds wood by the thousand.
  await visitor.tap('panelShop.cmpType.btnGift');
  await visitor.tap('panelShop.listGift.btnBuy');
  expect(player.resources.wood).toBe(wood);
  await visitor.tap('cmpConfirmWin.btnExcute');
  await closeBonus();
  expect(player.resources.wood).toBe(wood + 3000);
});

test('a purchase whose answer is lost is paid once, and the way on is free', async () => {
  const { player, server } = await enterShop();
  const { diamond } = player.player;
  await visitor.tap('panelShop.cmpType.btnItem');
  await tapGood(1);
  server.faults.lost = ['shop.shopHandler.buyShopItems'];
  await visitor.tap('cmpSItemDetail.btnBuy');
  await visitor.tap('cmpSItemDetail.btnBuy');
  await visitor.miss('cmpSItemDetail');
  await visitor.until(
    'the header shows an old number',
    async () => (await visitor.read('panelShop.cmpDiamond.txtVal')) === String(diamond - 20),
  );
  expect(player.player.diamond).toBe(diamond - 20);
});

test('ten partners are revealed one after another; the best one stands in the gate', async () => {
  const { player, server } = await enterShop();
  const known = player.reserve.length;
  server.next.unseal = [1, 2, 1, 5, 3, 1, 9, 2, 1, 1].map((quality, index) => ({
    itemId: `${102010 + index}`,
    quality,
  }));
  await visitor.tap('panelShop.cmpUnseal.cmpPartner.btnDraw10');
  await visitor.see('cmpSlotRst.labNotice');
  expect(await visitor.read('cmpSlotRst.txtName')).toMatch(/^\[鎏金\]/);
  await visitor.tapBeside();
  await visitor.miss('cmpSlotRst');
  await visitor.see('panelShop.cmpUnseal.cmpPartner.btnDrawOut');
  expect(player.reserve).toHaveLength(known + 10);
});

test.each([
  ['his free draw', {}, 'btnDraw10'],
  ['another draw when the free one is used', { 704002: 1 }, 'btnDraw15'],
])('the guide leads a new player by %s to his partners', async (_, used, button) => {
  visitor = await Visitor.atHome();
  const { player, server, page } = visitor;
  Object.assign(player.player, { tutorial: JobStatus.INIT, newbie: 'step13' });
  if (Object.keys(used).length) {
    // He has been there before.
    const { unseal } = await import('#standin/server/game/unseal');
    unseal(player, '704002');
  }
  await page.evaluate(() => localStorage.setItem('currScene', '5'));
  await page.reload();
  server.next.unseal = [{ itemId: '102010', quality: 2 }];
  const hearOut = async () => {
    while (await visitor.sees('cmpDrama')) await page.touchscreen.tap(160, 142);
    return visitor.sees(`panelShop.cmpUnseal.cmpPartner.${button}`);
  };
  await visitor.until('the draw is out of reach', hearOut);
  await page.waitForTimeout(1000);
  await hearOut();
  await visitor.tap(`panelShop.cmpUnseal.cmpPartner.${button}`);
  await visitor.see('cmpSlotRst.labNotice');
  await visitor.tapBeside();
  await visitor.until('the guide does not go on', async () => player.player.newbie === 'step14');
});
