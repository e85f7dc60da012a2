/*
 * Runs the real shop controller, scene and windows on a platform whose time is moved by hand, with
 * the test playing the server. A test enters a tab, taps what is on the screen, answers the
 * question that this sent, and then reads the view, the player's data, the tips or the messages to
 * other controllers. Controllers and scene are registered once for all tests. Platform, questions,
 * tips and player are made anew before each one, and the scene and its windows are closed after
 * it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { SceneConsts } from '#consts/SceneConsts';
import { ViewConst } from '#consts/ViewConst';
import { ManualPlatform } from '#engine/ManualPlatform';
import { App, type GlobalData } from '#framework/App';
import { ShopController } from '#growth/shop/ShopController';
import { ShopScene } from '#growth/shop/ShopScene';
import { UserInfo } from '#model/UserInfo';
import type { Answer } from '#net/Answer';
import { nextTurn } from '#net/Freshness';
import { takeStock } from '#rules/balances';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';
import { hearTips } from '#test/hearTips';
import { OpenQuestions } from '#test/OpenQuestions';
import { PlainController } from '#test/PlainController';
import { tap, tapAt } from '#test/tap';
import { touch } from '#test/touch';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import type { UIButton } from '#ui/UIButton';
import type { UIComponent } from '#ui/UIComponent';

// Awaited here so that the screens are ready before the controller and scene below are made.
await useGameScreens();
useGameTables();
App.GlobalData = { AD: 'None', currency: '¥' } as GlobalData;
/**
 * Messages that leave the shop end in these two plain controllers, where the spies below record
 * them and no other scene has to run.
 */
const [hub, guide] = [new PlainController(), new PlainController()];
App.ControllerManager.register(ControllerConst.Dispatch, hub);
App.ControllerManager.register(ControllerConst.Newbie, guide);
const controller = new ShopController();
App.ControllerManager.register(ControllerConst.Shop, controller);
App.SceneManager.register(SceneConsts.Shop, new ShopScene());

const [GOLD, DIAMOND, CURRENCY] = [0, 1, 2];
const [showBonus, toShop, toExplore, tellGuide] = [vi.fn(), vi.fn(), vi.fn(), vi.fn()];
hub.registerFunc(GameConst.DISPATCH_SHOW_BONUS, showBonus);
hub.registerFunc(GameConst.DISPATCH_TO_SHOP, toShop);
hub.registerFunc(GameConst.DISPATCH_TO_EXPLORE, toExplore);
guide.registerFunc(GameConst.NEWBIE_TUTORIAL, tellGuide);

let machine: ManualPlatform;
let restore: () => void;
let userInfo: UserInfo;
let open: OpenQuestions;
let tips: string[];

beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  open = new OpenQuestions(machine);
  tips = hearTips();
  App.pomelo = open.client;
  // Comes after App.pomelo is set, so that the controller meets the client of this test and not
  // that of the last one.
  controller.onServerClient();
  // The sums in the tests start from these balances: 250 gold pays for two at 100, and 1000
  // diamonds for two at 400.
  userInfo = Object.assign(new UserInfo(), { gold: 250, diamond: 1000, lottery: 1, wood: 0, age: 18 });
});
// Scene and windows close while the test's platform is still installed; restore takes it away
// last.
afterEach(() => {
  App.SceneManager.leave();
  App.ViewManager.closeAll();
  vi.restoreAllMocks();
  // The spies outlive each test, so their calls have to be emptied here or the next test would
  // count them too.
  for (const heard of [showBonus, toShop, toExplore, tellGuide]) heard.mockClear();
  restore();
});

/**
 * Returns the body that the shop had sent, which some tests compare. The 600 is how long time runs
 * on after the answer; tests that tap earlier call open.answer themselves.
 */
const answer = (method: string, body: Answer) => open.answer(method, body, 600);
const refuse = (method: string, code: number, more = {}) => answer(method, { error: true, code, ...more });
/**
 * Counts the questions that still wait. One that has been answered drops out, so 1 after an answer
 * means that the shop has asked anew.
 */
const asked = (method: string) => open.of(method).length;

/**
 * Goods for 10 diamonds, without a limit. What is passed in comes last and wins, so an undefined
 * price takes the price away.
 */
const good = (more: object = {}) => ({
  ...{ itemId: '703002', type: 'item', coin: DIAMOND, price: 10, limit: -1, purchase: 0, overlap: true },
  ...more,
});
const panel = () => controller.view.getRootUI() as ComponentMap['panelShop'];
const win = <Name extends keyof ComponentMap>(key: number, _name: Name) =>
  App.ViewManager.getView(key)!.getRootUI() as ComponentMap[Name];
const tab = () => panel().get('cmpType').pages('ctrlType').selectedPage;
const firstCell = () => panel().get('listItem').cellAt(0) as ComponentMap['cmpSItem'];

/**
 * Opens the shop on a tab and answers its first question. The frames in between let the scene come
 * up and ask. Without a body the question stays open, for tests of what shows while the shop
 * waits.
 */
function enter(type: string, answerBody?: Answer, pillId?: string): void {
  App.SceneManager.runScene(SceneConsts.Shop, userInfo, type, pillId);
  playFrames(machine, 40);
  // Packs and draws have routes of their own; the other goods share getShopItems.
  const methods: Record<string, string> = { gift: 'getGift', unseal: 'unsealInfo' };
  if (answerBody) answer(methods[type] ?? 'getShopItems', answerBody);
}

/**
 * Takes the way of a player: a tab with one row, a tap on it, the number he owns, and then the
 * window.
 */
function openGood(more: object, owned = 3): ComponentMap['cmpSItemDetail'] {
  enter('item', { items: [good(more)] });
  tap(firstCell());
  answer('getPlayerItem', { val: owned });
  return win(ViewConst.ShopItemDetailWin, 'cmpSItemDetail');
}

// ---- Tabs

test.each<[string, object, string | null, string]>([
  ['gold', { coin: GOLD, price: 20 }, 'btnBuy', '无限'],
  ['diamonds', { price: 20 }, 'btnBuy', '无限'],
  ['real money', { coin: CURRENCY, price: 6 }, 'btnCurrency', '无限'],
  ['nothing', { coin: 4, price: undefined }, 'btnFree', '无限'],
  ['an advert', { coin: 5, price: undefined }, 'btnAD', '无限'],
  ['points, which nobody has', { coin: 3, price: 5 }, null, '无限'],
  ['nothing more: it is sold out', { limit: 3, purchase: 3 }, 'btnSellOut', '3/3'],
  ['nothing: none may be bought', { limit: 0 }, 'btnSellOut', '0/0'],
  ['diamonds, with a limit that says nothing', { limit: 'many' }, 'btnBuy', '无限'],
])('a row shows one way to pay: %s', (_, more, shown, limit) => {
  enter('item', { items: [good(more)] });
  const cell: UIComponent = firstCell();
  const controls = ['btnBuy', 'btnCurrency', 'btnFree', 'btnAD', 'btnSellOut'];
  // Compares the whole list of visible controls, so two at once fail just as none would. A null in
  // the table expects none at all.
  expect(controls.filter((name) => cell.get(name).visible)).toEqual(shown ? [shown] : []);
  expect(cell.get('txtLimit').text).toBe(limit);
  tap(cell);
  // A tap on the row asks how many the player owns, unless it is sold out. The row priced in
  // points can be opened too, though it shows no way to pay.
  expect(asked('getPlayerItem')).toBe(shown === 'btnSellOut' ? 0 : 1);
});

test('what has no clear price is not for sale', () => {
  const damaged = [
    { price: undefined },
    { price: 0 },
    { price: -5 },
    { price: [10, 20] },
    { price: 'cheap' },
    { coin: 9 },
  ];
  // The six damaged rows, the null and the bare string all have to drop out. Only 999 is left in
  // the first cell; the tables don't know it, so it is called 未知, and the second cell is an empty
  // niche.
  enter('item', { items: [...damaged.map(good), null, 'item', good({ itemId: '999' })] });
  expect(firstCell().get('name').text).toBe('未知');
  expect(panel().get('listItem').cellAt(1)!.label).toBe('emptyNiche');
});

test('the shop opens with what its marked tab shows, however late the answer is', () => {
  enter('unseal');
  const rooms = panel().get('cmpUnseal');
  const hall = rooms.get('cmpPartner');
  const shown = () => [panel().get('cmpShelves').visible, rooms.visible, hall.get('btnDrawOut').visible];
  // Before the answer the draws are already in place of the shelves, at level 1, but the draw
  // button stays hidden until the server has told the state.
  expect([...shown(), hall.get('txtLv').text]).toEqual([false, true, false, '1级']);
  answer('unsealInfo', { info: {} });
  expect(shown()).toEqual([false, true, true]);
});

test('the marked tab is always that of the goods which show', () => {
  enter('item', { items: [good()] });
  const tabs = panel().get('cmpType');
  tap(tabs.get('btnPill'));
  expect(tab()).toBe('item');
  // Neither the tap nor the refusal moves the mark, because the goods on show are still the old
  // ones.
  refuse('getShopItems', 500);
  expect(tab()).toBe('item');
  // Diamonds have a tab, but here the tap is passed on as a message and the shop itself stays as
  // it was.
  tap(tabs.get('btnDiamond'));
  expect([tab(), toShop.mock.calls]).toEqual(['item', [['diamond']]]);

  // The packs are asked for last and answered first. The pills' answer then comes too late and
  // must not take the tab back.
  tap(tabs.get('btnPill'));
  controller.applyFunc(GameConst.SHOP_GET_GIFT);
  answer('getGift', { gift: [] });
  answer('getShopItems', { items: [good()] });
  expect([tab(), panel().get('listItem').visible]).toEqual(['gift', false]);
});

test('a wanted pill opens by itself, once', () => {
  const items = [good({ itemId: '708001', type: 'pill' }), good({ itemId: '708002', type: 'pill' })];
  // The wanted pill is the second in the list, so a shop that just opened the first one would
  // fail.
  enter('pill', { items }, '708002');
  answer('getPlayerItem', { val: 0 });
  expect(win(ViewConst.ShopItemDetailWin, 'cmpSItemDetail').get('txtName').text).toBe('中品筑基丹');
  App.ViewManager.close(ViewConst.ShopItemDetailWin);
  tap(panel().get('cmpType').get('btnPill'));
  answer('getShopItems', { items });
  // The same goods load again, but the wish was used up by the first opening, so nothing asks for
  // the pill's count.
  expect(asked('getPlayerItem')).toBe(0);
});

test('of two goods that were tapped the last one shows', () => {
  enter('item', { items: [good(), good({ itemId: '703008' })] });
  tap(firstCell());
  tap(panel().get('listItem').cellAt(1)!);
  const [first, second] = open.list.filter(({ method }) => method === 'getPlayerItem');
  // The answers come in reverse order. The window has to keep the 8 of the second goods when the 3
  // of the first arrives after it.
  second.answer({ val: 8 });
  first.answer({ val: 3 });
  playFrames(machine, 600);
  expect(win(ViewConst.ShopItemDetailWin, 'cmpSItemDetail').get('txtHave').text).toBe('8');
});

test('goods that come late open over nothing that the player has come to since', () => {
  const chat = new PlainController();
  // Any window will do for this test, so the chat opens the confirm window. It lies over the shop
  // when the count of the tapped goods arrives.
  chat.registerFunc(GameConst.CHAT_SHOW, () => App.ViewManager.openWin(ViewConst.ShopConfirm, '', ''));
  App.ControllerManager.register(ControllerConst.Chat, chat);
  enter('item', { items: [good()] });
  tap(firstCell());
  tap(panel().get('cmpEntry').get('cmpChatMsg'));
  answer('getPlayerItem', { val: 3 });
  expect(App.ViewManager.isShow(ViewConst.ShopItemDetailWin)).toBe(false);
});

// ---- Counts

test.each<[string, object, string, string[]]>([
  ['the limit', { limit: 5, purchase: 3 }, '2', ['超过最大购买数量']],
  ['the gold', { coin: GOLD, price: 100 }, '2', ['金币不足']],
  ['the diamonds', { price: 400 }, '2', ['灵石不足']],
  ['99', { price: 1 }, '99', []],
  ['99, whatever it costs in real money', { coin: CURRENCY, price: 100 }, '99', []],
])('the count ends at %s', (_, more, count, toasts) => {
  // The bounds: 5 allowed less 3 bought leaves 2; 250 gold at 100 pays for 2; 1000 diamonds at 400
  // pay for 2. At a price of 1 the money would do for 1000, so the 99 ends it, and no tip comes.
  const view = openGood(more);
  const { x, y, width, height } = view.get('cmpBuyVal').get('btnAdd').stageBox();
  // The finger stays down on the plus button, so the count goes on by itself until it meets its
  // bound.
  touch('pointerdown', x + width / 2, y + height / 2);
  open.settle();
  playFrames(machine, 12_000);
  touch('pointerup', x + width / 2, y + height / 2);
  // A held button may bring the same tip many times, so each text is counted once.
  expect([view.get('cmpBuyVal').get('txtVal').text, [...new Set(tips)]]).toEqual([count, toasts]);
});

test('the most that one can pay for may be none', () => {
  const view = openGood({ price: 5000 });
  // 1000 diamonds don't pay for one at 5000. Max therefore goes down to 0 with a total of 0, and
  // Min goes up to 1 with the full price.
  tap(view.get('cmpBuyVal').get('btnMax'));
  expect([view.get('cmpBuyVal').get('txtVal').text, view.get('btnBuy').title]).toEqual(['0', '0']);
  tap(view.get('cmpBuyVal').get('btnMin'));
  expect([view.get('cmpBuyVal').get('txtVal').text, view.get('btnBuy').title]).toEqual(['1', '5000']);
});

// ---- Purchases

test.each([
  ['703012', 3, { wood: 3000, lottery: 1 }, { itemId: '703005', val: 3000 }],
  ['703002', 2, { wood: 0, lottery: 3 }, { itemId: '703002', val: 2 }],
  ['703008', 1, { wood: 0, lottery: 1 }, { itemId: '703008', val: 1 }],
])('buying %s ×%i books and shows what it brings', (itemId, count, stock, reward) => {
  // Three of 703012 become 3000 wood, shown as 703005. Two of 703002 raise the lottery from 1 to
  // 3. The third case changes neither of them, yet is shown as a reward all the same.
  const view = openGood({ itemId });
  for (let step = 1; step < count; step++) tap(view.get('cmpBuyVal').get('btnAdd'));
  tap(view.get('btnBuy'));
  // The second tap meets a resting button, so only one order goes out.
  tap(view.get('btnBuy'));
  expect(asked('buyShopItems')).toBe(1);
  // The diamonds are taken from the answer and not worked out from price and count: each case ends
  // at 970, whatever was bought.
  const body = answer('buyShopItems', { gold: '250', diamond: 970, type: DIAMOND, cost: 30 });
  expect(body).toEqual({ type: 'item', itemId, count, age: 18 });
  expect(userInfo).toMatchObject({ ...stock, diamond: 970 });
  expect(showBonus.mock.calls[0][0]).toMatchObject([reward]);
  expect([App.ViewManager.isShow(ViewConst.ShopItemDetailWin), asked('getShopItems')]).toEqual([false, 1]);
});

test('bought draws count once, also when the lottery has told of them before', () => {
  tap(openGood({}).get('btnBuy'));
  nextTurn();
  // The lottery reports its new total of 2 before the order is answered. The purchase of one must
  // not be added on top, which would make 3.
  takeStock(userInfo, {}, { balances: { lottery: 2 } });
  answer('buyShopItems', { diamond: 990 });
  expect(userInfo).toMatchObject({ lottery: 2, diamond: 990 });
});

test('a refusal tells what the player has, and leaves him the window', () => {
  const view = openGood({});
  tap(view.get('btnBuy'));
  // The refusal carries the true balance: the 1000 that the player seemed to have become 7, and
  // the button works again for another try.
  refuse('buyShopItems', 8004, { diamond: 7 });
  expect([userInfo.diamond, view.get('btnBuy').enabled, tips]).toEqual([7, true, ['灵石不足']]);
});

test('an answer never touches the window of the next thing', () => {
  const view = openGood({});
  tap(view.get('btnBuy'));
  tap(view.get('btnClose'));
  playFrames(machine, 400);
  tap(firstCell());
  answer('getPlayerItem', { val: 3 });
  tap(view.get('cmpBuyVal').get('btnAdd'));
  tap(view.get('btnBuy'));
  // Two orders are open by now: the first for one piece, from the window that was closed, and the
  // second for two. This answers the first, so the lottery goes from 1 to 2.
  answer('buyShopItems', { diamond: 990 });
  const isOpen = App.ViewManager.isShow(ViewConst.ShopItemDetailWin);
  // The window stays open and its button stays off, because the second order is still waiting for
  // its own answer.
  expect([isOpen, view.get('btnBuy').enabled, userInfo.lottery]).toEqual([true, false, 2]);
});

test('after silence the goods and the money are loaded anew before anything is offered again', () => {
  const view = openGood({});
  // Entering the shop has asked for the balances. Answering that now makes sure the one counted
  // below was sent after the silence.
  answer('getCurrency', { gold: 250, diamond: 1000 });
  tap(view.get('btnBuy'));
  refuse('buyShopItems', 500, { timeout: true });
  expect(App.ViewManager.isShow(ViewConst.ShopItemDetailWin)).toBe(false);
  expect([asked('getCurrency'), asked('getShopItems')]).toEqual([1, 1]);
  answer('getPlayerItem', { val: 6 });
  // The number of draws is asked for again as well, and the total of 6 replaces what the client
  // had.
  expect(userInfo.lottery).toBe(6);
});

test('a pack is paid for after a question; its gold comes with the balance', () => {
  const gift = [
    { itemId: '701001', val: 100 },
    { itemId: '703002', val: 5 },
    { itemId: '703012', val: 1 },
  ];
  // Three rewards fit into the plain cell; six need the larger one, which the labels below tell
  // apart.
  const six = [...gift, ...gift];
  enter('gift', { gift: [good({ itemId: '500001', gift }), good({ itemId: '500002', gift: six })] });
  const list = panel().get('listGift');
  expect([list.cellAt(0)!.label, list.cellAt(1)!.label]).toEqual(['cmpShopGiftPack', 'cmpShopGiftPack2']);
  tap((list.cellAt(0) as ComponentMap['cmpShopGiftPack']).get('btnBuy'));
  playFrames(machine, 600);
  // The tap on the pack alone orders nothing. The order goes out after the question has been
  // answered with the buy button.
  expect(asked('buyShopItems')).toBe(0);
  tap(win(ViewConst.ShopConfirm, 'cmpConfirmWin').get('btnExcute'));
  expect(answer('buyShopItems', { gold: 350, diamond: 990, gift })).toMatchObject({ type: 'gift', itemId: '500001' });
  // Gold is the 350 of the answer, without the pack's 100 added again. The five of 703002 raise
  // the lottery from 1 to 6, and one 703012 gives 1000 wood.
  expect(userInfo).toMatchObject({ gold: 350, diamond: 990, lottery: 6, wood: 1000 });
  expect(showBonus.mock.calls[0][0]).toEqual(gift);
});

test('a free pack is taken without a question', () => {
  enter('gift', { gift: [good({ itemId: '500001', coin: 4, price: undefined })] });
  tap((panel().get('listGift').cellAt(0) as ComponentMap['cmpShopGiftPack']).get('btnFree'));
  expect(asked('buyShopItems')).toBe(1);
});

test.each([
  [0, 8021, '根据未成年人保护规定，未满8周岁的用户不能充值。'],
  [16, 8022, '您的年龄为16至17周岁，本次充值超过了未成年人的充值限额。'],
  [18, 8021, '本游戏暂未开放充值功能。'],
  [8, 500, '系统异常'],
])('at the age of %i a trial credit refused with %i says why', (age, code, text) => {
  enter('diamond', { items: [] });
  userInfo.age = age;
  // The text depends on both age and code: 8021 speaks of the rule for players under 8 at the age
  // of 0, and of a closed service at 18. A code of 500 is a plain system error at any age.
  controller.buyDiamondFake('702005');
  refuse('fakeCredit', code);
  expect(tips).toEqual([text]);
});

// ---- Recipes

const herbs = [
  { itemId: '705101', val: 3 },
  { itemId: '705102', val: 2 },
];
/**
 * Recipes don't stack and carry their herbs in items. The field has, which a test can add, marks
 * one that the player owns.
 */
const recipe = (more = {}) => good({ itemId: '706002', type: 'recipe', overlap: false, items: herbs, ...more });

test('an owned recipe is sold out, and still shows what it needs', () => {
  enter('recipe', { items: [recipe({ has: 1 })] });
  expect(firstCell().get('btnSellOut').visible).toBe(true);
  // Other sold-out goods ignore a tap, but an owned recipe opens. No answer is given here: the
  // window needs nothing more from the server.
  tap(firstCell());
  playFrames(machine, 600);
  const view = win(ViewConst.ShopRecipeDetailWin, 'cmpSRecipeDetail');
  expect([view.get('txtHave').text, view.get('btnBuy').visible, view.get('btnSellOut').visible]).toEqual([
    '已拥有',
    false,
    true,
  ]);
});

test('a bought recipe is named, also for who looks at other goods by then', () => {
  enter('recipe', { items: [recipe()] });
  tap(firstCell());
  playFrames(machine, 600);
  const view = win(ViewConst.ShopRecipeDetailWin, 'cmpSRecipeDetail');
  tap(view.get('btnBuy'));
  tap(view.get('btnClose'));
  playFrames(machine, 400);
  tap(panel().get('cmpType').get('btnItem'));
  answer('getShopItems', { items: [good()] });
  // The order is answered when the window is closed and another tab is on show. The tip still has
  // to come, since the player has paid.
  answer('buyShopItems', { diamond: 990, type: DIAMOND, cost: 10 });
  // Takes the tags in square brackets out of the tip, so that only its words are compared.
  expect(tips.map((tip) => tip.replace(/\[.*?\]/g, ''))).toEqual(['10 灵石 购买 开光丹丹方 成功']);
});

test('one herb at a time shows the way, and only while the window is open', () => {
  enter('recipe', { items: [recipe()] });
  tap(firstCell());
  playFrames(machine, 600);
  const view = win(ViewConst.ShopRecipeDetailWin, 'cmpSRecipeDetail');
  const go = (index: number): UIButton =>
    (view.get('cmpHerbs').get('listHerb').cellAt(index) as ComponentMap['herbRow']).get('btnGo');
  tap(go(0));
  // While the first herb's question is open, a tap on the second sends nothing, and the first
  // button rests.
  tap(go(1));
  expect([asked('getHerbExploreCity'), go(0).enabled]).toEqual([1, false]);
  // An answer that names no way brings a tip and frees the buttons, so that the next herb can be
  // asked for.
  answer('getHerbExploreCity', { code: 200, city: '' });
  expect([tips, go(0).enabled]).toEqual([['未知错误原因'], true]);
  tap(go(1));
  tap(view.get('btnClose'));
  // The window was closed before this answer came, so the player must not be taken to the city.
  answer('getHerbExploreCity', { error: false, city: 'city001' });
  expect(toExplore).not.toHaveBeenCalled();
  tap(firstCell());
  playFrames(machine, 600);
  tap(go(1));
  // The body proves that the second herb was asked for, and now, with the window open, the way is
  // taken.
  expect(answer('getHerbExploreCity', { error: false, city: 'city001' })).toEqual({ itemId: '705102' });
  expect(toExplore.mock.calls).toEqual([['city001', true]]);
});

// ---- Draws

const info = (limitVals: object = {}) => ({
  slotVals: { partner: 30001, skill: 101 },
  limitVals: { 704002: { limit: 1, cur: 0 }, 704202: { limit: 5, cur: 4 }, 704302: { limit: 5, cur: 5 }, ...limitVals },
});
const hall = () => panel().get('cmpUnseal').get('cmpPartner');
/**
 * A list of equal results. Only their number and quality matter to the tests.
 */
const drawn = (count: number, quality = 1) => Array.from({ length: count }, () => ({ itemId: '102010', quality }));

test('the rooms show levels and what is left of the draws', () => {
  enter('unseal', { info: info() });
  // The partner's value puts the hall at level 10, the highest, and the skill's makes level 2. No
  // value is given for amulets, which therefore stand at level 1.
  expect([hall().get('txtLv').text, hall().get('progExp').title]).toEqual(['10级', '已满级']);
  expect(panel().get('cmpUnseal').get('cmpSkill').get('txtLv').text).toBe('2级');
  expect(panel().get('cmpUnseal').get('cmpAmulet').get('txtLv').text).toBe('1级');
  // The draw with 5 of 5 used has lost its usual button; the one with the D takes its place and
  // shows the count. The draw with 4 of 5 is still offered.
  expect([hall().get('btnDraw15').visible, hall().get('btnDraw35').visible, hall().get('btnDraw35D').visible]).toEqual([
    true,
    false,
    true,
  ]);
  expect(hall().get('btnDraw35D').get('txtLimit').text).toBe('(5/5)');
  tap(hall().get('btnDraw20'));
  expect(tips).toEqual(['该功能暂未开启。']);
  expect(tellGuide.mock.calls).toEqual([['scene', 'scene', SceneConsts.Shop]]);
});

test('the next player on this phone is told nothing of what the former one has drawn', () => {
  enter('unseal', { info: info({ 704002: { limit: 1, cur: 1 } }) });
  const shown = () => [
    hall().get('txtLv').text,
    hall().get('btnDraw10').visible,
    hall().get('btnDraw15').get('txtLimit').text,
    hall().get('btnDraw35').visible,
  ];
  expect(shown()).toEqual(['10级', false, '(4/5)', false]);
  // Leaving the scene and changing the account has to clear everything. The shop is then entered
  // without an answer, so whatever shows of levels or used draws could only come from the former
  // player.
  App.SceneManager.leave();
  controller.onAccountChange();
  enter('unseal');
  expect(shown()).toEqual(['1级', true, '', true]);
});

test.each<[string, () => unknown, boolean, number]>([
  ['beyond the limit', () => refuse('slot', 8016), false, 1000],
  ['without the diamonds', () => refuse('slot', 8004, { diamond: 3 }), true, 3],
  ['with one left', () => answer('slot', { slot: 1, limit: 5, log: 4, items: drawn(1), diamond: 850 }), true, 850],
  ['the last one', () => answer('slot', { slot: 1, limit: 5, log: 5, items: drawn(1), diamond: 850 }), false, 850],
  ['without any limit', () => answer('slot', { slot: 1, limit: -1, log: 9, items: drawn(1), diamond: 850 }), true, 850],
  ['that brings nothing', () => answer('slot', { slot: 1, limit: 5, log: 1, items: [], diamond: 850 }), true, 850],
])('a draw %s', (_, respond, isTouchable, diamonds) => {
  // The hall starts with 4 of 5 draws used, and each row of the table brings its own answer to the
  // next draw.
  enter('unseal', { info: info() });
  tap(hall().get('btnDraw15'));
  tap(hall().get('btnDraw15'));
  expect(asked('slot')).toBe(1);
  respond();
  // A refusal that names no balance leaves the 1000 diamonds as they were; otherwise the number in
  // the answer counts.
  expect([hall().get('btnDraw15').touchable, userInfo.diamond]).toEqual([isTouchable, diamonds]);
});

test.each([1, 10, 50])('a tap reveals all %i at once, the next one closes and tells the guide', (count) => {
  enter('unseal', { info: info() });
  // Entering the shop has already told the guide about the scene, so that call is dropped before
  // counting.
  tellGuide.mockClear();
  tap(hall().get('btnDraw10'));
  answer('slot', { slot: 10, limit: 1, log: 1, items: drawn(count), charUpdate: 1 });
  expect([hall().get('btnDraw10').visible, hall().get('btnDrawOut').visible, userInfo.charUpdate]).toEqual([
    false,
    true,
    1,
  ]);
  const notice = win(ViewConst.ShopSlotRstWin, 'cmpSlotRst').get('labNotice');
  // Fifty results are still being shown at this point, so the notice is hidden and a first tap
  // reveals them all. Up to ten have come out by themselves after the time played here.
  if (count > 10) {
    expect(notice.alpha).toBe(0);
    tapAt(320, 20);
    playFrames(machine, 400);
  } else playFrames(machine, 1500);
  // The notice is visible, but the guide hears nothing until the next tap has closed the window.
  expect([notice.alpha, tellGuide.mock.calls.length]).toEqual([1, 0]);
  tapAt(320, 20);
  expect(App.ViewManager.isShow(ViewConst.ShopSlotRstWin)).toBe(false);
  expect(tellGuide.mock.calls).toEqual([['window', 'window', ViewConst.ShopSlotRstWin]]);
});

test('who is drawn comes to stand in the gate, also for a player in a hurry', () => {
  enter('unseal', { info: info() });
  const guest = () => win(ViewConst.ShopSlotRstWin, 'cmpSlotRst').get('cmpStage').get('imgFigure');
  // tappedAt is how long the results have been on show when the tap comes, which lets a test catch
  // a figure on its way.
  const drawAndTap = (items: object[], tappedAt: number) => {
    tap(hall().get('btnDraw15'));
    open.answer('slot', { slot: 1, limit: -1, log: 1, items }, tappedAt);
    tapAt(320, 20);
  };
  drawAndTap([...drawn(1, 4), ...drawn(20, 5)], 720);
  // The tap came while figures were still coming out. Shortly after it the last one has to be
  // fully visible, and its place is kept for the comparison at the end.
  playFrames(machine, 300);
  expect(guest().alpha).toBe(1);
  const { y } = guest();
  tapAt(320, 20);
  // He leaves while somebody is still on his way.
  drawAndTap(drawn(1), 240);
  expect(App.ViewManager.isShow(ViewConst.ShopSlotRstWin)).toBe(false);
  // This time the figure gets time to arrive. It has to stand exactly where the first one stood,
  // so the walk that was broken off must leave no shift behind.
  drawAndTap(drawn(1), 1000);
  expect(guest().y).toBe(y);
});

test('at the highest level there are no better odds', () => {
  enter('unseal', { info: info() });
  tap(hall().get('btnSlotLv'));
  // Equal levels mean that the top is reached. The answer still carries odds for a next level,
  // 0.5, and the table has to show --% in their place, while 0.255 of the present level reads
  // 25.5%.
  answer('getSlotInfo', { curLv: 10, nextLv: 10, cur: [0.5, 0.255], next: [0.5] });
  const odds = win(ViewConst.ShopSlotLvWin, 'cmpShopSlotLv');
  expect(odds.get('cmpSlotLv').get('txtNextLv').text).toBe('已满级');
  const table = odds.get('cmpSlotOdds');
  expect([table.get('txtCurPer2').text, table.get('txtNextPer1').text]).toEqual(['25.5%', '--%']);
});
