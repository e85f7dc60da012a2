/*
 * Drives the city windows through a real HomeController: a test sends HOME_MAP_ACT as a tap on the
 * map would, a fake client answers from a table of routes, and the views are then read or tapped.
 * Messages to the Dispatch controller land in toHub and server requests in sent, so a test can
 * check what left the screen. Time moves only when the manual platform is advanced. Tests about
 * late or missing answers replace the client with one that holds callbacks back.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { ManualPlatform } from '#engine/ManualPlatform';
import { stage } from '#engine/Stage';
import { App } from '#framework/App';
import { EasyTip } from '#framework/EasyTip';
import { LayerManager } from '#framework/LayerManager';
import { UserInfo } from '#model/UserInfo';
import type { Answer, AnswerCallback } from '#net/Answer';
import { HomeController } from '#places/home/HomeController';
import { gradeOf, UnionWin } from '#places/home/UnionWin';
import { fakeClient } from '#test/fakeClient';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';
import { tap } from '#test/tap';
import type { ComponentMap } from '#ui/ComponentMap.gen';

const { HomeExploreCity, HomeAssaultCity, HomeStationInfo } = ViewConst;
const OWN = '300001';
const OTHER = '300005';

const partner = (id: string) => ({ id, itemId: '101002', type: '1', lv: 12, quality: 3, total: 800 });

let sent: unknown[];
let toHub: unknown[];
let answers: Record<string, Answer>;
let machine: ManualPlatform;
let restore: () => void;
let home: HomeController;

beforeAll(useGameScreens);
beforeAll(useGameTables);
beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  vi.spyOn(console, 'warn').mockReturnValue();
  // The view manager is shared between tests, so windows registered by the former test's
  // controller have to go before a new one registers its own.
  Reflect.get(App.ViewManager, 'views').clear();
  [sent, toHub] = [[], []];
  // The controller's key is dropped here, so entries in toHub begin with the message. Messages to
  // other controllers are swallowed.
  vi.spyOn(App.ControllerManager, 'applyFunc').mockImplementation((controller, ...message) => {
    if (controller === ControllerConst.Dispatch) toHub.push(message);
  });
  const request = (route: string, body: object, callback: AnswerCallback) => {
    sent.push([route, body]);
    // The answer comes within the request itself, so a window is already asked to open when
    // applyFunc returns. A route without an entry gets an empty object, which passes as success.
    callback(answers[route] ?? {});
  };
  App.pomelo = fakeClient(request);
  // Built anew for each test, because some tests change these records in place.
  answers = {
    'city.cityHandler.getExplorerInfo': {
      city: { lv: 4, taxRate: 2, supportRate: 81, prosperity: 23_000, wealth: 560 },
      stations: [partner('a'), partner('b')],
      bonus: [{ itemId: '701001', val: 300, quality: 2 }],
    },
    'city.cityHandler.getAssaultInfo': { chars: [partner('x'), partner('y')], bonus: [], toPower: '5000' },
  };
  stage.addChild(LayerManager.UI_Main, LayerManager.UI_Popup);
  home = new HomeController();
  const userInfo = Object.assign(new UserInfo(), { leader: { lv: 1, exp: 1 }, total: 5000 });
  home.applyFunc(GameConst.HOME_INIT, userInfo);
  // HOME_INIT sends requests of its own; they are forgotten here so that tests see what their own
  // taps cause.
  sent.length = 0;
});
afterEach(() => {
  App.ViewManager.closeAll();
  stage.removeChildren();
  vi.restoreAllMocks();
  restore();
});

/**
 * Moves the clock on by a second before reading the view. The key must belong to a registered
 * window, and Reflect gets past the protected field.
 */
function windowOf<Name extends keyof ComponentMap>(key: number): ComponentMap[Name] {
  machine.advance(1000);
  return Reflect.get(App.ViewManager.getView(key)!, '_view');
}

test('an own city tells how it is, and leads into its exploration and its streets', () => {
  home.applyFunc(GameConst.HOME_MAP_ACT, 'city002', OWN, false);
  const win = windowOf<'cmpExploreCity'>(HomeExploreCity);
  const info = win.get('cmpInfo');
  const texts = (['txtLv', 'txtTaxRate', 'txtSupport', 'txtProsperity', 'txtWealth'] as const).map(
    (name) => info.get(name).text,
  );
  // Tax rate 2 reads as a word and a prosperity of 23000 as 2.3万, while the wealth of 560 is short
  // enough to stay as it is.
  expect([win.get('txtTitle').text, ...texts]).toEqual(['落霞关', '4', '中', '81', '2.3万', '560']);
  expect(win.get('listBonus').count).toBe(1);
  tap(win.get('btnExplore'));
  tap(win.get('btnCity'));
  // The window sends just the city with HOME_TO_EXPLORE; the true after it is added on the way to
  // the hub.
  expect(toHub).toEqual([
    [GameConst.DISPATCH_TO_EXPLORE, 'city002', true],
    [GameConst.DISPATCH_TO_CITY, 'city002'],
  ]);
});

test("news of a city's wealth needs no window", () => {
  // No window is open yet, so this 900 is dropped, and the window opens with the 560 of its own
  // answer.
  home.applyFunc(GameConst.COMMON_REFRESH_WEALTH, 900);
  home.applyFunc(GameConst.HOME_MAP_ACT, 'city002', OWN);
  const wealth = windowOf<'cmpExploreCity'>(HomeExploreCity).get('cmpInfo').get('txtWealth');
  expect(wealth.text).toBe('560');
  home.applyFunc(GameConst.COMMON_REFRESH_WEALTH, 900);
  expect(wealth.text).toBe('900');
});

test('a defender of an own city is shown and called back; empty places take no taps', () => {
  home.applyFunc(GameConst.HOME_MAP_ACT, 'city002', OWN);
  const win = windowOf<'cmpExploreCity'>(HomeExploreCity);
  const filled = () => ([1, 2, 3, 4] as const).map((place) => win.get(`cmpStation${place}`).visible);
  // Two partners in the answer take the first two of the four places.
  expect(filled()).toEqual([true, true, false, false]);
  sent.length = 0;
  tap(win.get('cmpNull3'));
  expect(sent).toEqual([]);
  answers['char.charHandler.getCharInfo'] = { char: partner('b'), stationProp: {} };
  tap(win.get('cmpStation2'));
  expect(App.ViewManager.isShow(HomeStationInfo)).toBe(true);
  // The withdrawal has no entry in answers and so succeeds with an empty object. That closes the
  // partner's window and clears the second place, without asking for the city again.
  home.applyFunc(GameConst.COMMON_STATION_WITHDRAW, 'city002', 'b');
  expect([App.ViewManager.isShow(HomeStationInfo), filled()]).toEqual([false, [true, false, false, false]]);
  expect(sent).toEqual([
    ['char.charHandler.getCharInfo', { id: 'b' }],
    ['city.cityHandler.withdrawStation', { id: 'b', city: 'city002' }],
  ]);
});

test("another union's city shows its defenders; a neighbour's can be attacked", () => {
  // The own city's window is opened first to show that opening the other kind closes it.
  home.applyFunc(GameConst.HOME_MAP_ACT, 'city002', OWN);
  home.applyFunc(GameConst.HOME_MAP_ACT, 'city003', OTHER, true);
  expect(App.ViewManager.isShow(HomeExploreCity)).toBe(false);
  const win = windowOf<'cmpAssaultCity'>(HomeAssaultCity);
  // The power is the answer's '5000', not a sum over the two defenders.
  expect([win.get('listPartner').count, win.get('cmpTotal').get('txtVal').text]).toEqual([2, '5000']);
  expect([win.get('btnAssault').visible, win.get('btnAssaultD').visible]).toEqual([true, false]);
  tap(win.get('btnAssault'));
  const enemies = [expect.objectContaining({ id: 'x' }), expect.objectContaining({ id: 'y' })];
  expect(toHub).toEqual([[GameConst.DISPATCH_SHOW_ASSAULT_INIT, 'city003', enemies]]);
  // The same window is opened again for a city that is no neighbour, and its two buttons change
  // places.
  home.applyFunc(GameConst.HOME_MAP_ACT, 'city030', OTHER, false);
  expect([win.get('btnAssault').visible, win.get('btnAssaultD').visible]).toEqual([false, true]);
});

// The player's total is 5000. Equal power reads as an even fight and a power of 1 as a clear
// advantage, but 'danger' turns that same 1 into a clear disadvantage.
test.each([
  ['danger', 1, /绝对下风/],
  ['', '5000', /势均力敌/],
  ['', 1, /绝对优势/],
])('win rate %j against power %j', (winRate, toPower, text) => {
  Object.assign(answers['city.cityHandler.getAssaultInfo']!, { winRate, toPower });
  home.applyFunc(GameConst.HOME_MAP_ACT, 'city003', OTHER, true);
  expect(windowOf<'cmpAssaultCity'>(HomeAssaultCity).get('txtMsg').text).toMatch(text);
});

test('a refused city opens no window; the player reads why', () => {
  const tips = vi.spyOn(EasyTip.prototype, 'show').mockReturnValue();
  for (const [union, route] of [
    [OWN, 'city.cityHandler.getExplorerInfo'],
    [OTHER, 'city.cityHandler.getAssaultInfo'],
  ] as const) {
    answers[route] = { error: true, code: 33018 };
    home.applyFunc(GameConst.HOME_MAP_ACT, 'city003', union, true);
  }
  const text = '[color=#D66922]听松岭[/color]刚刚经历战火，请稍后再进攻';
  // Each tip is the object show was called on, so the mock's contexts give the texts: one for each
  // union's route, with the city's name filled in.
  expect(tips.mock.contexts.map((tip) => Reflect.get(tip as EasyTip, 'text'))).toEqual([text, text]);
  expect([App.ViewManager.isShow(HomeExploreCity), App.ViewManager.isShow(HomeAssaultCity)]).toEqual([false, false]);
});

test('the list of unions names how they stand to the player, with his own power in his row', () => {
  // The scores lie in pairs around the borders 160, 120, 100, 80 and 60. A border belongs to the
  // better grade: 120 is friendly, 119 neutral.
  const scores = [160, 159, 120, 119, 100, 99, 80, 79, 60, 59];
  expect(scores.map(gradeOf).join(' ')).toBe('ally friendly friendly neutral neutral strained strained bad bad enemy');
  const win = new UnionWin(home, LayerManager.UI_Main);
  const unions = [OWN, OTHER].map((unionId) => ({ unionId, charsVal: 7, city: 2, total: 99, relationship: 160 }));
  App.ViewManager.register(ViewConst.HomeUnion, win);
  const profile = Object.assign(new UserInfo(), { total: 5000 });
  // The null in the list is skipped, so the own union is row 0. It shows the player's 5000 in
  // place of the 99 from its record.
  App.ViewManager.openWin(ViewConst.HomeUnion, profile, [null, ...unions]);
  const list = windowOf<'cmpUnion'>(ViewConst.HomeUnion).get('listUnion');
  const rows = [0, 1].map((index) => list.cellAt(index) as ComponentMap['cmpUnionItemL']);
  expect(rows.map((row) => row.get('cmpTotal').get('txtTotal').text)).toEqual(['5000', '99']);
  expect(rows[0].get('txtRelationship').text).toBe('[结盟]');
});

test('of two cities that are tapped at once the second one opens, whichever answer comes first', () => {
  const held: (() => void)[] = [];
  App.pomelo = fakeClient((route, _, use) => held.push(() => use(answers[route])));
  home.applyFunc(GameConst.HOME_MAP_ACT, 'city002', OWN);
  home.applyFunc(GameConst.HOME_MAP_ACT, 'city004', OWN);
  // The answer for city004 comes first and opens the window; the one for city002 then finds that
  // another city was tapped last. Both carry the same record, so the picture is what tells them
  // apart.
  for (const answer of held.reverse()) answer();
  expect(windowOf<'cmpExploreCity'>(HomeExploreCity).get('loadCity').src).toBe('city004');
});

test.each([
  ['an own', OWN],
  ['another', OTHER],
])('%s city that comes late doesn’t open over what the player has come to since', (_, union) => {
  const held: (() => void)[] = [];
  App.pomelo = fakeClient((route, _, use) => held.push(() => use(answers[route])));
  App.ViewManager.register(ViewConst.HomeUnion, new UnionWin(home, LayerManager.UI_Main));
  home.applyFunc(GameConst.HOME_MAP_ACT, 'city002', union);
  // Wanting another window after the city was asked for is what makes the held answer count as
  // outdated.
  App.ViewManager.want(ViewConst.HomeUnion);
  App.ViewManager.openWin(ViewConst.HomeUnion, new UserInfo(), []);
  for (const answer of held) answer();
  expect([HomeExploreCity, HomeAssaultCity].some((key) => App.ViewManager.isShow(key))).toBe(false);
});

test('after silence a city shows who defends it now, before anybody can be called back again', () => {
  home.applyFunc(GameConst.HOME_MAP_ACT, 'city002', OWN);
  // From here on the withdrawal stays unanswered, and the city, once asked for again, has partner
  // a alone. This answer also lacks bonus and status, which the window must bear.
  App.pomelo = fakeClient((route, _, use) => {
    if (route.endsWith('getExplorerInfo')) use({ stations: [partner('a')] });
  });
  home.applyFunc(GameConst.COMMON_STATION_WITHDRAW, 'city002', 'b');
  machine.advance(9000);
  const win = windowOf<'cmpExploreCity'>(HomeExploreCity);
  expect([win.get('cmpStation1').visible, win.get('cmpStation2').visible]).toEqual([true, false]);
});
