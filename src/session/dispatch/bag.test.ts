/*
 * Plays the bag through a real DispatchController: a message opens it, taps work its windows, and
 * OpenQuestions keeps each request open until a test answers or refuses it. Silence of the server
 * is played by running frames past a timeout. Each test gets a new hub, user and list of tips, and
 * afterEach clears the views, scenes, controllers and the Alchemy feature, which live outside the
 * hub. Many checks concern order: double taps, late answers, and windows closed or opened anew
 * before the answer arrives.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { SceneConsts } from '#consts/SceneConsts';
import { ViewConst } from '#consts/ViewConst';
import { ManualPlatform } from '#engine/ManualPlatform';
import { App, type GlobalData } from '#framework/App';
import { BaseController } from '#framework/BaseController';
import { BaseScene } from '#framework/BaseScene';
import { EasyTip } from '#framework/EasyTip';
import { UserInfo } from '#model/UserInfo';
import { DispatchController } from '#session/dispatch/DispatchController';
import { features } from '#session/features';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { OpenQuestions } from '#test/OpenQuestions';
import { tap } from '#test/tap';
import { touch } from '#test/touch';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import type { UINode } from '#ui/UINode';

/** Where the player is while he looks into his bag. */
const showMoney = vi.fn();
/**
 * Serves as the controller of the Leader scene and of Alchemy, so a currency refresh sent to the
 * running scene ends in showMoney.
 */
class Place extends BaseController {
  constructor() {
    super();
    this.registerFunc(GameConst.COMMON_REFRESH_CURRENCY, showMoney);
  }
}
class PlaceScene extends BaseScene {}
const enterAlchemy = vi.fn();
/**
 * Records what the scene is given on entering, which is how the recipe tests see whether and with
 * what the furnace was reached.
 */
class Furnace extends BaseScene {
  override onEnter(...args: unknown[]): void {
    enterAlchemy(...args);
  }
}

beforeAll(useGameScreens);

let machine: ManualPlatform;
let restore: () => void;
let hub: DispatchController;
let userInfo: UserInfo;
let open: OpenQuestions;
let tips: string[];

beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  open = new OpenQuestions(machine);
  tips = [];
  App.connected = true;
  App.GlobalData = { pay: '' } as GlobalData;
  App.pomelo = open.client;
  // Collects the text of each tip instead of showing it. It has to be a function, not an arrow, to
  // get the tip as this. The pattern drops marks in square brackets one by one, so '[a]x[b]y'
  // becomes 'xy'.
  vi.spyOn(EasyTip.prototype, 'show').mockImplementation(function (this: EasyTip) {
    tips.push(String(Reflect.get(this, 'text')).replace(/\[.*?\]/g, ''));
  });
  hub = new DispatchController();
  App.ControllerManager.register(ControllerConst.Dispatch, hub);
  App.ControllerManager.register(ControllerConst.Leader, new Place());
  App.SceneManager.register(SceneConsts.Leader, new PlaceScene());
  App.SceneManager.runScene(SceneConsts.Leader);
  // With the feature present, Travel's withFeature goes on at once and no script has to be loaded.
  features.Alchemy = { Controller: Place, Scene: Furnace };
  userInfo = Object.assign(new UserInfo(), { gold: 100, diamond: 5 });
  hub.applyFunc(GameConst.DISPATCH_INITED, userInfo);
  // Forgets what start-up may have asked, so the tests count only their own requests.
  open.list = [];
});
afterEach(() => {
  App.ViewManager.closeAll();
  // closeAll only closes the windows. The map is emptied as well, because the next hub registers
  // its own.
  (Reflect.get(App.ViewManager, 'views') as Map<number, unknown>).clear();
  App.SceneManager.clear();
  App.ControllerManager.clear();
  delete features.Alchemy;
  vi.restoreAllMocks();
  // showMoney and enterAlchemy live as long as the module. Without this, calls[0] could belong to
  // an earlier test.
  vi.clearAllMocks();
  restore();
});

const { BagWin, BagItemMDetail, BagItemMDetail4Use, BagItemSDetail, BagRecipeInfo } = ViewConst;
const root = <Name extends keyof ComponentMap>(key: number, _name: Name) =>
  App.ViewManager.getView(key)!.getRootUI() as ComponentMap[Name];
/**
 * Gives the open detail windows in this fixed order, whatever the order of opening. The bag window
 * itself isn't among them.
 */
const shown = () =>
  [BagItemMDetail, BagItemMDetail4Use, BagItemSDetail, BagRecipeInfo].filter((key) => App.ViewManager.isShow(key));

/**
 * The stack of the sales tests: nine pieces, so an offer for fewer can be told from the whole
 * stack. The mirror below is its counterpart, a single piece.
 */
const stone = { id: 'i1', itemId: '703016', val: 9, bag: 'item', type: 'item', quality: 3, overlap: true };
const mirror = { id: 'i2', itemId: '703018', val: 1, bag: 'item', type: 'item', quality: 4, overlap: false };
/**
 * Amount and quality are unknown so that tests can pass odd values too.
 */
const herb = (id: string, itemId: string, val: unknown, quality: unknown) =>
  ({ id, itemId, val, bag: 'material', type: 'herb', quality, overlap: true }) as const;
const pill = { id: 'i4', itemId: '708045', val: 5, bag: 'pill', type: 'pill', quality: 4, overlap: true };
/**
 * 705101 is listed twice. The list of needs keeps three rows, but what the player owns of that
 * herb must not be shown twice.
 */
const recipe = {
  ...{ id: 'i5', itemId: '706001', val: 1, bag: 'recipe', type: 'recipe', quality: 2, overlap: true },
  items: [
    { itemId: '705101', val: 5 },
    { itemId: '705103', val: 4 },
    { itemId: '705101', val: 1 },
  ],
};

/**
 * Takes anything as an item, so that damaged entries can be put in, and answers the request at
 * once because the window is needed right after.
 */
function openBag(...items: unknown[]): ComponentMap['winBag'] {
  hub.applyFunc(GameConst.DISPATCH_SHOW_BAG);
  open.answer('getPlayerBagItems', { items });
  return root(BagWin, 'winBag');
}

/** Opens the entry at that place of the tab that shows. */
function openEntry(place = 0): void {
  // The place counts within the tab that shows, not within the whole bag.
  tap(root(BagWin, 'winBag').get('listItems').cellAt(place)!);
  playFrames(machine, 300);
}
const tabs = () => root(BagWin, 'winBag').get('cmpType');

// ---- The bag

test('each tab shows what belongs there, and what is damaged belongs nowhere', () => {
  // The first three entries are damaged and the other two belong to other tabs, so the first tab
  // is empty.
  const bag = openBag(null, 'stone', {}, pill, herb('h', '705101', 12_345, 2));
  const isEmpty = () => [bag.get('cmpNull').visible, bag.get('listItems').visible];
  expect(isEmpty()).toEqual([true, false]);
  tap(tabs().get('btnMaterials'));
  playFrames(machine, 20);
  expect(isEmpty()).toEqual([false, true]);
  // 12,345 is 1.2345 times ten thousand, shown with two decimals.
  expect((bag.get('listItems').cellAt(0) as ComponentMap['cmpItemEquip112']).get('txtVal').text).toBe('1.23万');
  // The tab holds a single herb at place 0, so a tap on the second place must open nothing.
  openEntry(1);
  expect(shown()).toEqual([]);
  // Opening the bag again leads back to the first tab, although materials was chosen last.
  hub.applyFunc(GameConst.DISPATCH_SHOW_BAG);
  open.answer('getPlayerBagItems', { items: [stone] });
  expect([tabs().pages('ctrlType').selectedPage, ...isEmpty()]).toEqual(['item', false, true]);
});

// Each entry has bag 'item', so it lies in the first tab and only its other fields decide on the
// window. The last row shows that overlap must be exactly true: 1 doesn't make a stack.
test.each([
  ['a recipe, whatever else it is', { ...recipe, bag: 'item' }, BagRecipeInfo],
  ['a pill with an effect', { ...pill, bag: 'item' }, BagItemMDetail4Use],
  ['a pill for the tribulation', { ...pill, bag: 'item', itemId: '708001' }, BagItemMDetail],
  ['a stack', stone, BagItemMDetail],
  ['a single piece', mirror, BagItemSDetail],
  ['what may be a stack or not', { ...mirror, overlap: 1 }, BagItemSDetail],
])('%s opens its own window', (_, entry, key) => {
  openBag(entry);
  openEntry();
  expect(shown()).toEqual([key]);
});

test('a bag of 5000 entries shows only those in sight', () => {
  const bag = openBag(...Array.from({ length: 5000 }, (_, id) => ({ ...stone, id })));
  const list = bag.get('listItems');
  list.scrollToEnd();
  playFrames(machine, 20);
  expect([!!list.cellAt(0), !!list.cellAt(4999)]).toEqual([false, true]);
  // Far fewer nodes than entries: cells exist only around the visible part, and the first one is
  // gone after scrolling to the end.
  expect(list.children.flatMap(({ children }) => children).length).toBeLessThan(60);
});

// ---- Sales

test('a sale brings money, bag and window up to date and says what it brought', () => {
  openBag(stone);
  openEntry();
  const detail = root(BagItemMDetail, 'cmpBItemMDetail');
  // Before the offer arrives there is neither a button nor an amount to choose.
  expect([detail.get('btnSell').visible, detail.get('cmpSellVal').visible]).toEqual([false, false]);
  // The offer covers 7 of the 9 pieces, so the maximum is 7 and the button reads 7 × 40 = 280.
  open.answer('reqSell', { price: 40, coin: 0, val: 7 });
  tap(detail.get('cmpSellVal').get('btnMax'));
  expect(detail.get('btnSell').get('txtVal').text).toBe('280');
  tap(detail.get('btnSell'));
  // The second tap comes while the first sale is still open and must not send another.
  tap(detail.get('btnSell'));
  expect(open.of('sell')).toHaveLength(1);
  // The gold arrives as text and must end up as a number: 100 + 280 = 380. The answer names no
  // diamonds, so those stay at 5.
  expect(open.answer('sell', { val: 7, price: 40, coin: 0, gold: '380' })).toEqual({
    id: 'i1',
    itemId: '703016',
    val: 7,
  });
  expect([userInfo.gold, userInfo.diamond, shown()]).toEqual([380, 5, []]);
  expect(showMoney).toHaveBeenCalled();
  // A sale makes the bag ask for its list again; 9 − 7 leaves 2.
  open.answer('getPlayerBagItems', { items: [{ ...stone, val: 2 }] });
  const cell = root(BagWin, 'winBag').get('listItems').cellAt(0) as ComponentMap['cmpItemEquip112'];
  expect([cell.get('txtVal').text, tips]).toEqual(['2', ['成功出售 7 个 灵玉残片，共获得 280 个 金币。']]);
});

// The number is the code whose text is expected as a tip. 0 stands for none, as whoever restores
// the connection speaks to the player.
test.each<[string, () => void, number]>([
  ['a refusal', () => open.refuse('sell', 7004), 7004],
  ['a lost connection', () => hub.onServerClient(), 0],
])('after %s the window stays as it was, and the button works again', (_, fail, code) => {
  openBag(stone);
  openEntry();
  open.answer('reqSell', { price: 40, val: 9 });
  const button = root(BagItemMDetail, 'cmpBItemMDetail').get('btnSell');
  tap(button);
  expect(button.enabled).toBe(false);
  fail();
  expect([button.enabled, shown(), tips]).toEqual([true, [BagItemMDetail], code ? [hub.view.getGameMsg(code)] : []]);
});

test('after silence the bag shows what is left before anything is sold again, and the purse what it has brought', () => {
  openBag(stone);
  openEntry();
  open.answer('reqSell', { price: 40, val: 9 });
  tap(root(BagItemMDetail, 'cmpBItemMDetail').get('btnSell'));
  // Long enough for the sale to count as unanswered. Whether it went through is unknown, so the
  // window closes, and both bag and purse are asked for anew.
  playFrames(machine, 8100);
  expect([shown(), open.of('getPlayerBagItems').length]).toEqual([[], 1]);
  open.answer('getCurrency', { gold: 140 });
  expect(userInfo.gold).toBe(140);
});

// The first list was requested after the first sale but before the second, so it still holds the
// entry sold since. It must not be taken as final; the second list decides, and place 1 is then
// empty.
test('a list that was asked for before the last sale is asked for again', () => {
  const other = { ...stone, id: 'i9', itemId: '703008', val: 1 };
  openBag(stone, other);
  for (const place of [0, 1]) {
    openEntry(place);
    open.answer('reqSell', { price: 40, val: 1 });
    tap(root(BagItemMDetail, 'cmpBItemMDetail').get('btnSell'));
    open.answer('sell', { val: 1, price: 40 });
  }
  open.answer('getPlayerBagItems', { items: [{ ...stone, val: 8 }, other] });
  open.answer('getPlayerBagItems', { items: [{ ...stone, val: 8 }] });
  openEntry(1);
  expect([shown(), open.list]).toEqual([[], []]);
});

test('offers and answers for the former entry leave the present one alone', () => {
  openBag(stone, { ...stone, id: 'i9', itemId: '703008', val: 3 });
  openEntry();
  const detail = root(BagItemMDetail, 'cmpBItemMDetail');
  open.answer('reqSell', { price: 40, val: 9 });
  tap(detail.get('btnSell'));
  tap(detail.get('btnClose'));
  playFrames(machine, 300);
  openEntry(1);
  tap(detail.get('btnClose'));
  playFrames(machine, 300);
  openEntry(0);
  // This offer belongs to the second entry, which was closed before it came. The stone is open
  // again and still waits for its own offer, so no button may appear.
  open.answer('reqSell', { price: 7, val: 3 });
  expect(detail.get('btnSell').visible).toBe(false);
  // The stone's former sale did go through: the money counts, but the window opened since then
  // stays.
  open.answer('sell', { val: 1, price: 40, gold: 140 });
  expect([shown(), userInfo.gold]).toEqual([[BagItemMDetail], 140]);
});

// A price of 0 is as good as none. Where nothing can be sold, btnSellOut takes the place of
// btnSell, and tapping it sends nothing.
test.each([
  ['no price', {}, false],
  ['a price of 0', { price: 0 }, false],
  ['a refusal', { error: true, code: 500 }, false],
  ['a price in diamonds', { price: 3, coin: 1 }, true],
])('a single piece with %s', (_, offer, isSold) => {
  openBag(mirror);
  openEntry();
  const detail = root(BagItemSDetail, 'cmpBItemSDetail');
  open.answer('reqSell', offer);
  expect([detail.get('btnSell').visible, detail.get('btnSellOut').visible]).toEqual([isSold, !isSold]);
  tap(detail.get('btnSellOut'));
  tap(detail.get('btnSell'));
  expect(open.of('sell')).toHaveLength(isSold ? 1 : 0);
});

/**
 * Presses the middle of the button and lets frames run while the pointer is down, which is what
 * makes a button repeat; letting go ends it.
 */
function hold(button: UINode, ms: number): void {
  const { x, y, width, height } = button.stageBox();
  touch('pointerdown', x + width / 2, y + height / 2);
  playFrames(machine, ms);
  touch('pointerup', x + width / 2, y + height / 2);
}

test('a held button goes on faster and faster, up to what can be sold', () => {
  openBag({ ...stone, val: 5000 });
  openEntry();
  // The offer names no amount, so the whole stack of 5000 is the limit.
  open.answer('reqSell', { price: 1 });
  const stepper = root(BagItemMDetail, 'cmpBItemMDetail').get('cmpSellVal');
  // The stepper starts at 1, so the beats add up to 1 + 1 + 6 + 20 = 28.
  hold(stepper.get('btnAdd'), 2500);
  // One at once, six beats of one and two of ten.
  expect(stepper.get('txtVal').text).toBe('28');
  hold(stepper.get('btnAdd'), 9000);
  expect(stepper.get('txtVal').text).toBe('5000');
});

// ---- Pills

test('the same pill after silence is used once: it keeps its id until there is an answer', () => {
  openBag(pill);
  tap(tabs().get('btnPill'));
  playFrames(machine, 20);
  openEntry();
  const detail = root(BagItemMDetail4Use, 'cmpBItemMDetail4Use');
  // Taps twice each time, so every use also proves that a second tap sends nothing while the first
  // is open.
  const use = () => {
    tap(detail.get('btnUse'));
    tap(detail.get('btnUse'));
    expect(open.of('usePill')).toHaveLength(1);
    return open.of('usePill')[0];
  };
  const first = use();
  expect(first).toMatchObject({ itemId: '708045', quantity: 1, exploreToken: '' });
  expect(first.requestId).toMatch(/^pill-\d+-\d{1,9}$/);
  // After this silence the button works again, but nobody knows whether the pill was used. The
  // same id on the next request marks it as a repetition.
  playFrames(machine, 12_100);
  open.list = [];
  expect(use().requestId).toBe(first.requestId);
  // A refusal is an answer, so the next use is a new request with an id of its own.
  open.refuse('usePill', 500);
  const afterRefusal = use().requestId;
  expect(afterRefusal).not.toBe(first.requestId);
  open.refuse('usePill', 500, { key: 'REQUEST_CAPACITY' });
  // The amount changes from 1 to 5, and a request for another amount may not go out under the
  // former id.
  tap(detail.get('cmpSellVal').get('btnMax'));
  const all = use();
  expect([all.quantity, all.requestId === afterRefusal]).toEqual([5, false]);
  // With 3 left the chosen 5 is cut down to 3 as well.
  open.answer('usePill', { bagRemaining: 3, remainingOnlineSeconds: 7200 });
  expect([detail.get('txtVal').text, detail.get('cmpSellVal').get('txtVal').text]).toEqual(['3', '3']);
  use();
  // Without bagRemaining nothing is left and the window closes. 59 seconds are told as 1 minute,
  // not as 0.
  open.answer('usePill', { remainingOnlineSeconds: 59 });
  expect([shown(), tips.at(-1)]).toEqual([[], '使用成功，剩余有效时长1分钟。']);
});

test('a late answer changes nothing in a window that was opened anew', () => {
  openBag({ ...pill, bag: 'item' });
  openEntry();
  const detail = root(BagItemMDetail4Use, 'cmpBItemMDetail4Use');
  tap(detail.get('btnUse'));
  tap(detail.get('btnClose'));
  playFrames(machine, 300);
  openEntry();
  // The answer belongs to the window as it was before closing. Taken for the present one it would
  // change the 5, though the window shows the same pill.
  open.answer('usePill', { bagRemaining: 0, remainingOnlineSeconds: 7200 });
  expect([shown(), detail.get('txtVal').text]).toEqual([[BagItemMDetail4Use], '5']);
});

test('a pill that was used after all is shown so, however late the answer comes', () => {
  openBag({ ...pill, bag: 'item' });
  openEntry();
  const detail = root(BagItemMDetail4Use, 'cmpBItemMDetail4Use');
  tap(detail.get('btnUse'));
  // Unlike the test before, the window stays open past the timeout, so the late answer still
  // concerns it: 5 − 1 leaves 4, and 7200 seconds are 2 hours.
  playFrames(machine, 12_100);
  open.answer('usePill', { bagRemaining: 4, remainingOnlineSeconds: 7200 });
  expect([detail.get('txtVal').text, tips.at(-1)]).toEqual(['4', '使用成功，剩余有效时长2小时。']);
  expect(open.of('getPlayerBagItems')).toHaveLength(1);
});

// ---- Recipes

test('a recipe lists what it needs, and what is there by quality', () => {
  // For 705101 the qualities 0 and 1 share the lowest grade, 2 + 3 = 5, and quality 7 counts as
  // the highest. Left out are the herb with amount 0, 705102, which the recipe doesn't need, and
  // the entry that isn't of type herb.
  const herbs = [
    herb('a', '705103', 4, 2),
    ...[herb('b', '705101', 2, 0), herb('c', '705101', 3, 1), herb('d', '705101', 4, 7)],
    ...[herb('e', '705101', 0, 3), herb('f', '705102', 9, 3), { ...herb('g', '705103', 9, 3), type: 'item' }],
  ];
  openBag(...herbs, recipe);
  tap(tabs().get('btnRecipe'));
  playFrames(machine, 20);
  openEntry();
  playFrames(machine, 500);
  const window = root(BagRecipeInfo, 'cmpRecipeInfo');
  const owned = [0, 1, 2].map(
    (index) => window.get('cmpOwned').get('listHas').cellAt(index) as ComponentMap['hasHerbRow'],
  );
  // The rows follow the recipe's order of herbs, and within one herb the better grade comes first.
  expect(owned.map((row) => [row.get('txtName').text, row.get('txtVal').text])).toEqual([
    ['极品青灵草', '4'],
    ['下品青灵草', '5'],
    ['中品白露花', '4'],
  ]);
  expect([window.get('cmpOwned').get('listHas').count, window.get('cmpHerbs').get('listHerb').count]).toEqual([3, 3]);
  expect(window.height).toBe(866);
});

test('a recipe leads to the furnace with its preview, or gets its button back', () => {
  openBag({ ...recipe, bag: 'item' });
  openEntry();
  playFrames(machine, 500);
  const button = root(BagRecipeInfo, 'cmpRecipeInfo').get('btnAlchemy');
  const start = () => {
    tap(button);
    tap(button);
    expect(open.of('alchemyInfo')).toHaveLength(1);
  };
  start();
  // Even a refusal can bring news: senseMax is taken over into userInfo.sense. The button must
  // work again, which the next start proves.
  open.refuse('alchemyInfo', 38001, { senseMax: 90 });
  start();
  // Without a code the tip is the general one about the network.
  open.refuse('alchemyInfo');
  expect([tips, userInfo.sense]).toEqual([['丹方无效或尚未拥有。', '网络连接异常，请稍后重试。'], 90]);
  start();
  open.answer('alchemyInfo', { recipe: { val: 2 }, senseCost: 40 });
  expect([shown(), App.ViewManager.isShow(BagWin)]).toEqual([[], false]);
  const [profile, given] = enterAlchemy.mock.calls[0];
  expect(profile).toBe(userInfo);
  // The amount is the 2 from the answer, not the 1 the bag had shown, and the rest of the answer
  // goes along as preview.
  expect(given).toMatchObject({ itemId: '706001', val: 2, preview: { senseCost: 40 } });
});

// The answer is a good one, yet closing the recipe has withdrawn the wish: no scene change, and
// the bag stays open.
test('who has closed the recipe meanwhile stays where he is', () => {
  openBag({ ...recipe, bag: 'item' });
  openEntry();
  playFrames(machine, 500);
  const window = root(BagRecipeInfo, 'cmpRecipeInfo');
  tap(window.get('btnAlchemy'));
  tap(window.get('btnClose'));
  playFrames(machine, 300);
  open.answer('alchemyInfo', { recipe: { val: 2 } });
  expect([enterAlchemy.mock.calls, App.ViewManager.isShow(BagWin)]).toEqual([[], true]);
});
