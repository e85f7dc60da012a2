/*
 * Plays a sale from the bag to the server's answer, with taps on real screens, a clock moved by
 * hand and a client that holds requests until the test answers them. Each case opens the bag, the
 * item and the sale window in turn, and frames are played in between so that each window can
 * settle before the next tap.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { ManualPlatform } from '#engine/ManualPlatform';
import { stage } from '#engine/Stage';
import { App } from '#framework/App';
import { EasyTip } from '#framework/EasyTip';
import { LayerManager } from '#framework/LayerManager';
import { BagController } from '#growth/bag/BagController';
import { UserInfo } from '#model/UserInfo';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { OpenQuestions } from '#test/OpenQuestions';
import { tap } from '#test/tap';
import type { ComponentMap } from '#ui/ComponentMap.gen';

beforeAll(async () => {
  await useGameScreens();
  stage.addChild(LayerManager.UI_Main);
});

const controller = new BagController();
let machine: ManualPlatform;
let restore: () => void;
let open: OpenQuestions;

beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  open = new OpenQuestions(machine);
  App.pomelo = open.client;
  vi.spyOn(EasyTip.prototype, 'show').mockImplementation(() => {});
});
afterEach(() => {
  // Windows close while the mocks and the manual clock are still in place.
  App.ViewManager.closeAll();
  vi.restoreAllMocks();
  restore();
});

// Halves are rounded up: 7 gives 3.5 and shows 4, 101 gives 50.5 and shows 51. In the second case
// the price and coin in the parameters win over the outer price of 7.
test.each([
  ['a stack', { val: 4, price: 7, coinType: 0 }, true, '4', 'gold'],
  [
    'one piece whose own price is hidden in its parameters',
    { val: 1, price: 7, params: '{"price":101,"coinType":1}' },
    false,
    '51',
    'diamond',
  ],
] as const)('%s sells for half of its price', (_, entry, hasStepper, price, coin) => {
  const userInfo = Object.assign(new UserInfo(), { gold: 10, diamond: 10 });
  controller.applyFunc(GameConst.BAG_INIT, userInfo, [{ itemId: '703016', type: 'item', ...entry }]);
  const root = <Name extends keyof ComponentMap>(key: number, _name: Name) =>
    App.ViewManager.getView(key)!.getRootUI() as ComponentMap[Name];
  tap(root(ViewConst.Bag, 'panelBag').get('listBag').cellAt(0)!);
  playFrames(machine, 500);
  tap(root(ViewConst.BagItemDetail, 'cmpBItemDetail').get('btnSell'));
  playFrames(machine, 500);
  const win = root(ViewConst.BagItemSell, 'cmpBItemSell');
  expect([win.get('cmpBuyVal').visible, win.get('btnSell').get('txtVal').text]).toEqual([hasStepper, price]);
  tap(win.get('btnSell'));
  // The second tap comes before the answer and must not send another request.
  tap(win.get('btnSell'));
  expect(open.of('sell')).toEqual([{ itemId: '703016', val: 1 }]);
  open.answer('sell', { val: 1, price: 30, coin: coin === 'diamond' ? 1 : 0 });
  // The purse grows by the 30 of the answer, from 10 to 40, whatever price the button showed.
  expect([userInfo[coin], App.ViewManager.isShow(ViewConst.BagItemSell)]).toEqual([40, false]);
});
