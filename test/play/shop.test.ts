/*
 * Buys goods and draws partners or amulets in the shop, partly under the guide for new players.
 * Purchases are checked against the player's records and the header. Guided tests first change the
 * records and the remembered scene of a running game, and reload the page so that it starts from
 * them. What a draw yields is put into server.next.unseal before the tap.
 */
import { afterEach, expect, test } from 'vitest';
import { JobStatus } from '#consts/JobStatus';
import { SceneConsts } from '#consts/SceneConsts';
import { unseal } from '#standin/server/game/unseal';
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
  // The board has four places counted from 0. Place 1 is tapped at 1.5 / 4 = 0.375 of the width,
  // place 3 at 0.875, both 30 below the upper edge.
  await visitor.page.touchscreen.tap(x + ((place + 0.5) * width) / 4, y + 30);
}

/**
 * The window must be gone before the next tap, which it would otherwise take.
 */
async function closeBonus(): Promise<void> {
  await visitor.see('cmpBonus');
  await visitor.tapBeside();
  await visitor.miss('cmpBonus');
}

test('a player buys for diamonds, for gold and a pack, and sees what he has got and what he has left', async () => {
  const { player } = await enterShop();
  // Copied as numbers before buying, because the records themselves change with the purchases.
  const { diamond, gold } = player.player;
  const { lottery, wood } = player.resources;

  await visitor.tap('panelShop.cmpType.btnItem');
  await tapGood(1);
  await visitor.tap('cmpSItemDetail.cmpBuyVal.btnAdd');
  // The amount starts at 1 and btnAdd makes it 2, so the price is 2 * 20 = 40.
  expect(await visitor.read('cmpSItemDetail.btnBuy.title')).toBe('40');
  await visitor.tap('cmpSItemDetail.btnBuy');
  await closeBonus();
  await tapGood(3);
  await visitor.tap('cmpSItemDetail.btnBuy');
  await closeBonus();
  expect(player.resources.lottery).toBe(lottery + 2);
  // The 40 diamonds are for the first good, the 2000 gold for the one at place 3.
  expect(player.player).toMatchObject({ diamond: diamond - 40, gold: gold - 2000 });
  expect(await visitor.read('panelShop.cmpDiamond.txtVal')).toBe(String(diamond - 40));

  // The third pack holds wood by the thousand.
  await visitor.tap('panelShop.cmpType.btnGift');
  const { x, y, width } = await visitor.see('panelShop.listGift');
  await visitor.page.touchscreen.tap(x + 0.84 * width, y + 0.74 * width);
  // The tap alone buys nothing; the pack is delivered after the confirmation.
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
  // The answer to the first tap is lost, so he taps again. Still, just 20 diamonds, the price of
  // one, may go.
  await visitor.tap('cmpSItemDetail.btnBuy');
  await visitor.miss('cmpSItemDetail');
  // The header may lag behind the record, so it is waited for instead of read once.
  await visitor.until(
    'the header shows an old number',
    async () => (await visitor.read('panelShop.cmpDiamond.txtVal')) === String(diamond - 20),
  );
  expect(player.player.diamond).toBe(diamond - 20);
});

test('of ten partners the best one stands in the gate, and goes on into the team', async () => {
  const { player, server } = await enterShop();
  // Keeps the leader alone, so that the team has room, and with the empty reserve the ten drawn
  // ones are the whole choice.
  player.formation.fighter.splice(1);
  player.reserve = [];
  // The best is the 9 at index 6, which gets the itemId 102010 + 6 = 102016; that is the partner
  // looked for in the team at the end.
  const qualities = [1, 2, 1, 5, 3, 1, 9, 2, 1, 1];
  server.next.unseal = qualities.map((quality, index) => ({ itemId: `${102010 + index}`, quality }));
  await visitor.tap('panelShop.cmpUnseal.cmpPartner.btnDraw10');
  await visitor.see('cmpSlotRst.labNotice');
  // The quality stands in brackets before the name, which shows that the window presents the 9 and
  // not the first one drawn.
  expect(await visitor.read('cmpSlotRst.txtName')).toMatch(/^\[鎏金\]/);
  await visitor.tapBeside();
  await visitor.miss('cmpSlotRst');
  await visitor.see('panelShop.cmpUnseal.cmpPartner.btnDrawOut');
  expect(player.reserve).toHaveLength(qualities.length);
  await visitor.tap('panelShop.btnPartner');
  await visitor.tap('panelPartner.btnFight');
  await visitor.until('he stays outside', async () =>
    player.formation.fighter.some(({ itemId }) => itemId === '102016'),
  );
});

/**
 * Prepares the records but does not reload, so a test can change more of them before the game
 * starts again.
 */
async function enterGuided(newbie: string): Promise<Visitor> {
  visitor = await Visitor.atHome();
  Object.assign(visitor.player.player, { tutorial: JobStatus.INIT, newbie });
  visitor.server.next.unseal = [{ itemId: '102010', quality: 2 }];
  // The scene is handed over as an argument because the function runs in the page, where the
  // test's imports do not exist. localStorage outlives the reload.
  await visitor.page.evaluate((scene) => localStorage.setItem('currScene', scene), `${SceneConsts.Shop}`);
  return visitor;
}

test('the guide leads a new player through his first draw into a battle with more partners', async () => {
  const { player, page } = await enterGuided('step13');
  const stepOf = () => player.player.newbie;
  // With the leader alone, any further fighter at the end must have come through the guide.
  player.formation.fighter.splice(1);
  await page.reload();
  await visitor.see('panelShop.btnUnseal');
  await visitor.followGuide(() => stepOf() === 'step14', 30_000);
  await visitor.see('cmpSlotRst.labNotice');
  // The result of the draw is closed by hand between the two stretches of the guide.
  await visitor.tapBeside();
  await visitor.followGuide(() => stepOf() === 'step17', 60_000);
  expect(player.formation.fighter.length).toBeGreaterThan(1);
}, 120_000);

test('a new player whose free draw is used goes where he likes; another draw brings the guide on', async () => {
  const { player, page } = await enterGuided('step13');
  // Draws on the server before the reload, so the game starts at step13 with the free draw already
  // spent.
  unseal(player, '704002');
  await page.reload();
  await visitor.tap('panelShop.cmpType.btnItem');
  await visitor.see('cmpSItem');
  await visitor.tap('panelShop.cmpType.btnUnseal');
  await visitor.tap('panelShop.cmpUnseal.cmpPartner.btnDraw15');
  await visitor.see('cmpSlotRst.labNotice');
  await visitor.tapBeside();
  // Here the step moves on through the player's own draw, without followGuide.
  await visitor.until('the guide does not go on', async () => player.player.newbie === 'step14');
});

test('the guide leads a new player to his first amulet', async () => {
  const { player, page } = await enterGuided('step19');
  await page.reload();
  await visitor.see('panelShop.btnUnseal');
  await visitor.followGuide(() => player.player.newbie === 'step20', 30_000);
  await visitor.see('cmpSlotRst.labNotice');
  await visitor.tapBeside();
  // The way out of the result leads back to the amulets' gate, not to that of the partners.
  await visitor.see('panelShop.cmpUnseal.cmpAmulet.btnDrawOut');
}, 60_000);
