/*
 * Plays a player's visits to his bag and his furnace on the screen and compares what he sees with
 * the bag that the server keeps. Each test fills the bag through `enterWith`, which also sets the
 * shared `visitor` that `countOf`, `holdFurnace` and the closing hook rely on. Taps go through the
 * page, while lost answers and the outcome of a brew are arranged on the server beforehand.
 */
import { afterEach, expect, test } from 'vitest';
import { bagOf, putIntoBag } from '#standin/server/game/bag';
import { Visitor } from './Visitor';

let visitor: Visitor;
afterEach(async () => expect(await visitor.leave()).toEqual([]));

/** The leader's screen of a player whose bag holds just this. */
async function enterWith(...content: [itemId: string, val: number, quality?: number][]): Promise<Visitor> {
  visitor = await Visitor.atHome();
  // Emptied first, so that nothing the player owned at the start blurs the counts.
  bagOf(visitor.player).length = 0;
  for (const [itemId, val, quality] of content) putIntoBag(visitor.player, itemId, val, quality);
  await visitor.tap('panelHome.cmpAvatar');
  await visitor.see('panelLeader.btnBag');
  return visitor;
}
/**
 * Looks at the first stack with this id only, so an item held in two qualities is counted in part.
 * A missing item gives 0.
 */
const countOf = (itemId: string) => bagOf(visitor.player).find((item) => item.itemId === itemId)?.val ?? 0;

test('a player sells some of a stack and sees what he has got and what is left', async () => {
  const { player } = await enterWith(['703016', 11]);
  const { gold } = player.player;
  await visitor.tap('panelLeader.btnBag');
  await visitor.tap('winBag.cmpItemEquip112');
  // One tap makes the amount 2 instead of 1: 11 - 2 leaves 9, and 320 gold is 160 apiece.
  await visitor.tap('cmpBItemMDetail.cmpSellVal.btnAdd');
  await visitor.tap('cmpBItemMDetail.btnSell');
  await visitor.miss('cmpBItemMDetail');
  await visitor.until('the bag is old', async () => (await visitor.read('winBag.cmpItemEquip112.txtVal')) === '9');
  expect([player.player.gold - gold, countOf('703016')]).toEqual([320, 9]);
  await visitor.tap('winBag.btnCancel');
  await visitor.miss('winBag');
});

test('a pill whose answer is lost is used once, also when the player tries again', async () => {
  const { server } = await enterWith(['708051', 5]);
  await visitor.tap('panelLeader.btnBag');
  await visitor.tap('winBag.cmpType.btnPill');
  await visitor.tap('winBag.cmpItemEquip112');
  server.faults.lost = ['bag.bagHandler.usePill'];
  await visitor.tap('cmpBItemMDetail4Use.btnUse');
  await visitor.until('the pill is not used', async () => countOf('708051') === 4);
  await visitor.see('cmpTip');
  await visitor.tap('cmpBItemMDetail4Use.btnUse');
  // The second tap must bring the screen up to date without using another pill: 5 - 1 stays 4,
  // where a second use would give 3.
  await visitor.until(
    'the bag shows an old number',
    async () => (await visitor.read('winBag.cmpItemEquip112.txtVal')) === '4',
  );
  expect(countOf('708051')).toBe(4);
  await visitor.tap('cmpBItemMDetail4Use.btnClose');
  await visitor.tap('winBag.btnCancel');
  await visitor.see('panelLeader.cmpPillTime.txtTime');
});

async function holdFurnace(): Promise<void> {
  const { x, y, width, height } = await visitor.see('panelAlchemy.btnAlchemy');
  await visitor.page.mouse.move(x + width / 2, y + height / 2);
  await visitor.page.mouse.down();
  // Pressed by hand and not with `visitor.tap`, since the press has to last.
  await visitor.page.waitForTimeout(1500);
  await visitor.page.mouse.up();
}

test('a player brews pills from herbs of mixed quality, once he has agreed to it', async () => {
  const { server } = await enterWith(
    ['706001', 1],
    ['705101', 10, 2],
    ['705103', 4, 2],
    ['705103', 4, 1],
    ['705105', 3, 1],
    ['705105', 3, 2],
  );
  await visitor.tap('panelLeader.btnAlchemy');
  await visitor.tap('cmpRecipe.cmpRecipeCard');
  await visitor.tap('cmpRecipeInfo.btnAlchemy');
  // Settles the outcome before the press: 2 gives 中品 and the item 708002, 1 gives 下品 and 708001.
  server.next.brew = 2;
  await holdFurnace();
  expect(await visitor.read('cmpAlchemyBonusWin.labTitle')).toBe('中品筑基丹');
  // The rest is mixed.
  putIntoBag(visitor.player, '705101', 1, 1);
  await visitor.tap('cmpAlchemyBonusWin.btnAgain');
  await visitor.see('cmpConfirmWin.btnExcute');
  expect(countOf('708001')).toBe(0);
  server.next.brew = 1;
  await visitor.tap('cmpConfirmWin.btnExcute');
  // The window of the first pill has the same name, so only its title tells the two apart. While
  // no title is there, the first entry is undefined and the wait goes on.
  await visitor.until(
    'there is no second pill',
    async () => (await visitor.readAll('cmpAlchemyBonusWin', 'labTitle'))[0] === '下品筑基丹',
  );
  // The two brews together have used up the 4 + 4 of 705103.
  expect([countOf('708002'), countOf('708001'), countOf('705103')]).toEqual([1, 1, 0]);
  await visitor.tap('cmpAlchemyBonusWin.btnExit');
  await visitor.see('panelLeader.btnBag');
});

test('a touch that the phone takes away spends no herbs', async () => {
  await enterWith(['706001', 1], ['705101', 5], ['705103', 4], ['705105', 3]);
  await visitor.tap('panelLeader.btnAlchemy');
  await visitor.tap('cmpRecipe.cmpRecipeCard');
  await visitor.tap('cmpRecipeInfo.btnAlchemy');
  const { x, y, width, height } = await visitor.see('panelAlchemy.btnAlchemy');
  // Playwright's own touchscreen can only tap, so a touch that is cancelled has to go through the
  // DevTools protocol.
  const phone = await visitor.page.context().newCDPSession(visitor.page);
  const touchPoints = [{ x: x + width / 2, y: y + height / 2 }];
  await phone.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints });
  await visitor.page.waitForTimeout(300);
  await phone.send('Input.dispatchTouchEvent', { type: 'touchCancel', touchPoints: [] });
  // Longer than the 1.5 seconds of `holdFurnace`, so a press that went on in spite of the
  // cancelled touch would have spent herbs by now.
  await visitor.page.waitForTimeout(2000);
  expect(countOf('705101')).toBe(5);
});
