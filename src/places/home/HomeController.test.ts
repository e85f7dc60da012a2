/*
 * Tests the home screen as a whole: its start chain, the badges and counters in its entries, and
 * the map of cities. The fake client keeps each callback, and enter is the usual way in: it sends
 * HOME_INIT, steps the ticker once and then gives the answers. Requests and messages to other
 * controllers share one list, which lets a test compare their order across both. A second enter on
 * the same controller stands for coming back to the map, so a test can see what is kept and what
 * is replaced.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import type { TaskRecord } from '#battle/BattleHud';
import type { CityRecord } from '#cities/WorldMap';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { MsgStyle } from '#consts/MsgStyle';
import { SceneConsts } from '#consts/SceneConsts';
import { ViewConst } from '#consts/ViewConst';
import { ManualPlatform } from '#engine/ManualPlatform';
import { stage } from '#engine/Stage';
import { ticker } from '#engine/Ticker';
import { App } from '#framework/App';
import { EasyTip } from '#framework/EasyTip';
import { LangResService } from '#framework/LangResService';
import { LayerManager } from '#framework/LayerManager';
import { UserInfo } from '#model/UserInfo';
import type { Answer, AnswerCallback } from '#net/Answer';
import { HomeController } from '#places/home/HomeController';
import { fakeClient } from '#test/fakeClient';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';
import { tap, tapAt } from '#test/tap';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import type { UINode } from '#ui/UINode';

const { Dispatch, Common, Login, Newbie } = ControllerConst;
const OWN = '300001';
const OTHER = '300005';

/**
 * One city of the player's union, one foreign neighbour and one foreign city out of reach: the
 * cases in which the marks differ.
 */
const cities: CityRecord[] = [
  { cityId: 'city000', unionId: OWN, neighbor: false },
  { cityId: 'city003', unionId: OTHER, neighbor: true },
  { cityId: 'city030', unionId: OTHER, neighbor: false },
];

/** What went to the server and to other controllers, in turn. */
let sent: unknown[];
let answers: Record<string, Answer>;
/**
 * Unanswered requests. A test that empties this list makes their answers get lost.
 */
let callbacks: [route: string, callback: AnswerCallback][];
let machine: ManualPlatform;
let restore: () => void;
let home: HomeController;
let userInfo: UserInfo;

beforeAll(useGameScreens);
beforeAll(useGameTables);
beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  vi.spyOn(console, 'warn').mockReturnValue();
  // Windows live in a shared manager, so those of the former test's controller must go before a
  // new controller registers its own.
  Reflect.get(App.ViewManager, 'views').clear();
  [sent, callbacks] = [[], []];
  vi.spyOn(App.ControllerManager, 'applyFunc').mockImplementation((...message) => void sent.push(message));
  vi.spyOn(App.ControllerManager, 'isExists').mockReturnValue(true);
  const request = (route: string, body: object, callback: AnswerCallback) => {
    sent.push([route, body]);
    callbacks.push([route, callback]);
  };
  App.pomelo = fakeClient(request);
  // The order of these keys matters: requests() derives from it the order in which the start chain
  // has to ask.
  answers = {
    'chat.chatHandler.lastMsg': { msg: { type: 0, from: '闻笛', msg: '今晚试炼谁来？', style: MsgStyle.RAW } },
    'mail.mailHandler.unreadMail': { val: 1 },
    'player.playerHandler.chkSignin': { signin: true },
    'task.taskHandler.getUnfetched': { val: 2 },
    'city.cityHandler.dailyChallengeInfo': { challenge: 3, shield: 2 },
    'player.playerHandler.getCurrency': { gold: '70000', diamond: 5 },
  };
  stage.addChild(LayerManager.UI_Main);
  home = new HomeController();
  userInfo = Object.assign(new UserInfo(), { leader: { lv: 1, exp: 1 }, age: 18, remain: 9999 });
});
afterEach(() => {
  App.ViewManager.closeAll();
  stage.removeChildren();
  vi.restoreAllMocks();
  restore();
});

/**
 * The first _view is the controller's view object, the second the component that this view has
 * built.
 */
const panel = () => Reflect.get(Reflect.get(home, '_view'), '_view') as ComponentMap['panelHome'];
const entries = () => panel().get('cmpEntry');
const left = () => entries().get('cmpLeftEntry');

/** Lands on the map and lets the server answer. */
function enter(...startData: unknown[]): void {
  home.applyFunc(GameConst.HOME_INIT, userInfo, ...startData);
  ticker.step();
  // splice empties the list before the first callback runs. Requests that an answer causes
  // therefore wait for the next round.
  for (const [route, callback] of callbacks.splice(0)) callback(answers[route]);
}

/**
 * What the start chain should send, in the order of answers. Unread tasks are the one request with
 * a body.
 */
const requests = (without: string[] = []) =>
  Object.keys(answers)
    .filter((route) => !without.includes(route))
    .map((route) => [route, route === 'task.taskHandler.getUnfetched' ? { style: 1 } : {}]);

test('every entry into the map runs the whole start chain in its order', () => {
  const bonus = { gold: 5 };
  // The second round has no bonus, yet the message still goes out with undefined in its place.
  for (const offline of [bonus, undefined]) {
    sent.length = 0;
    enter(cities, 'city000', 0, 0, 0, offline);
    // The currency is the last key and is asked for after the amulet check, so it is split off
    // here; reversing the others again restores their order.
    const [currency, ...others] = requests().reverse();
    expect(sent).toEqual([
      ...others.reverse(),
      [Common, GameConst.COMMON_AMULET_CHK_UPGRADE],
      currency,
      [Login, GameConst.LOGIN_HIDE_LOGO],
      [Dispatch, GameConst.DISPATCH_SHOW_OFFLINE_BONUS, offline],
      [Newbie, GameConst.NEWBIE_TUTORIAL, 'scene', 'scene', SceneConsts.Home],
    ]);
  }
});

test('a recruit is not asked to sign in, and the badge stays as it was', () => {
  enter(cities);
  userInfo.isRecruit = true;
  sent.length = 0;
  enter(cities);
  // Requests begin with a route, which is a string, and messages with a controller's key. The
  // filter keeps the requests.
  expect(sent.filter((one) => typeof (one as unknown[])[0] === 'string')).toEqual(
    requests(['player.playerHandler.chkSignin']),
  );
  // The badge was lit by the first entry. Without a new question there is no answer that could put
  // it out.
  expect(left().get('btnSignin').get('imgTip').visible).toBe(true);
});

/**
 * In the order task, mail, sign-in, challenge, which the lists of four below rely on.
 */
const badges = () =>
  ['btnTask', 'btnMail', 'btnSignin', 'btnChallenge'].map((name) => left().find(`${name}.imgTip`)!.visible);

test('the answers fill badges, counters, chat line and currency', () => {
  // The 1 after the missing position is the sign of changed partners: it lights the partner badge
  // and ends up in charUpdate.
  enter(cities, undefined, 1);
  expect(badges()).toEqual([true, true, true, true]);
  expect(left().get('btnChallenge').get('txtVal').text).toBe('3');
  expect(entries().get('cmpShield').get('txtShield').text).toBe('2');
  expect(entries().get('cmpChatMsg').get('txtMsg').text).toBe('今晚试炼谁来？');
  // The gold came as the text '70000' and must be stored as a number.
  expect([userInfo.gold, userInfo.diamond]).toEqual([70000, 5]);
  home.applyFunc(GameConst.COMMON_REFRESH_CURRENCY);
  expect(entries().get('cmpCurrency').get('cmpGold').get('txtVal').text).toBe('7万');
  expect(entries().get('cmpBottomEntry').get('btnPartner').get('imgTip').visible).toBe(true);
  // The next screens show it, too.
  expect(userInfo.charUpdate).toBe(1);
  // The message carries a change, not a new total: 2 shields and 1 more make 3.
  home.applyFunc(GameConst.COMMON_REFRESH_SHIELD, 1);
  expect(entries().get('cmpShield').get('txtShield').text).toBe('3');
  home.applyFunc(GameConst.HOME_HIDE_SIGNIN_TIP);
  expect(badges()).toEqual([true, true, false, true]);

  // Empty answers are successes without content. They put the badges out but must not wipe the
  // currency the player has.
  for (const route in answers) answers[route] = {};
  enter(cities);
  expect(badges()).toEqual([false, false, false, false]);
  expect([userInfo.gold, userInfo.diamond]).toEqual([70000, 5]);
  // A finished task lights its badge at once, without asking the server.
  home.applyFunc(GameConst.COMMON_TASK_FINISH, {} as TaskRecord);
  expect(badges()[0]).toBe(true);
});

test('news that were lost with the connection come when it is back; the rewards have been shown', () => {
  home.applyFunc(GameConst.HOME_INIT, userInfo, cities, 'city000', 0, 0, 0, { gold: 5 });
  ticker.step();
  // Throws away the callbacks of the first start, so none of its answers ever arrives.
  callbacks.length = sent.length = 0;
  answers['city.cityHandler.getInfo'] = { cities: [{ cityId: 'city003', unionId: OWN }], pos: 'city003' };
  // Both calls belong to a reconnection, and the callbacks gathered from the two are answered
  // together below.
  home.onServerClient();
  App.ViewManager.onReconnect();
  for (const [route, callback] of callbacks.splice(0)) callback(answers[route]);
  expect([badges(), entries().get('cmpShield').get('txtShield').text]).toEqual([[true, true, true, true], '2']);
  // Somebody has lost the city meanwhile; the player stays where he was looking.
  expect([map().get('city003').data, playerAt()]).toEqual([
    expect.objectContaining({ unionId: OWN }),
    besides('city000'),
  ]);
  expect(sent).toContainEqual([Newbie, GameConst.NEWBIE_TUTORIAL, 'scene', 'scene', SceneConsts.Home]);
  // The bonus was given to HOME_INIT before the connection broke; showing it again would announce
  // the same reward twice.
  expect(sent.map((one) => (one as unknown[])[1])).not.toContain(GameConst.DISPATCH_SHOW_OFFLINE_BONUS);
});

test('another account finds no news of the former one, nor the end of his play time', () => {
  const alert = vi.spyOn(Reflect.get(home, '_view'), 'showAlertWin').mockReturnValue(undefined);
  // With 60 left, the 61 seconds below would run past the end of the play time if the account
  // change hadn't stopped the count.
  userInfo.remain = 60;
  enter(cities, 'city003');
  home.onAccountChange();
  machine.advance(61_000);
  expect(alert).not.toHaveBeenCalled();
  expect(badges()).toEqual([false, false, false, false]);
  expect(entries().get('cmpShield').get('txtShield').text).toBe('0');
  const chatLine = entries().get('cmpChatMsg');
  expect([chatLine.get('cmpGlobalType').visible, chatLine.get('txtMsg').text]).toEqual([false, '']);
  // Entering without records or a position proves that neither the former account's cities nor its
  // place on the map are left over.
  enter();
  expect([map().get('city003').get('title').text, map().get('city003').onTap]).toEqual(['', null]);
  expect([playerAt(), offCentre('city000')]).toEqual([besides('city000'), [0, 0]]);
});

test('the map may be made before anyone has signed in, and another player than expected may come', () => {
  // Builds the screen ahead of time, when there is no player record to read yet.
  App.ViewManager.prepare(ViewConst.Home);
  home.onAccountChange();
  enter(cities, 'city003');
  expect([playerAt(), offCentre('city003')]).toEqual([besides('city003'), [0, 0]]);
});

test('failures leave everything as it was; those of sign-in and challenges are not told', () => {
  enter(cities);
  vi.spyOn(EasyTip.prototype, 'show').mockReturnValue();
  const tips = vi.spyOn(LangResService, 'getGameMsg');
  // The code is the position of the route in answers, so the tips below tell which failures were
  // shown.
  for (const [index, route] of Object.keys(answers).entries()) answers[route] = { error: true, code: index };
  enter(cities);
  // Codes 2 and 4 are absent: these are chkSignin and dailyChallengeInfo, whose failures stay
  // silent.
  expect(tips.mock.calls).toEqual([[0], [1], [3], [5]]);
  expect(badges()).toEqual([true, true, true, true]);
});

test('as long as nobody has told how many challenges are left, the entry leads on', () => {
  // Skips enter on purpose, so the number of challenges is still unknown. Unknown must not be
  // treated like 0.
  home.applyFunc(GameConst.HOME_INIT, userInfo, cities);
  tap(left().get('btnChallenge'));
  expect(sent.at(-1)).toEqual([Dispatch, GameConst.DISPATCH_SHOW_CHALLENGE_WIN]);
});

test('the challenge entry leads on while there are challenges left', () => {
  enter(cities);
  const tips = vi.spyOn(Reflect.get(home, '_view'), 'showTipByCode').mockReturnValue(undefined);
  const challenge = left().get('btnChallenge');
  sent.length = 0;
  tap(challenge);
  expect(sent).toEqual([[Dispatch, GameConst.DISPATCH_SHOW_CHALLENGE_WIN]]);
  // With 0 left the same tap shows a tip and sends nothing.
  answers['city.cityHandler.dailyChallengeInfo'] = { challenge: 0, shield: 0 };
  enter(cities);
  sent.length = 0;
  tap(challenge);
  expect(sent).toEqual([]);
  expect(tips.mock.calls).toEqual([['34003']]);
});

// ---- Map

const map = () => panel().get('cmpMap');

/** How far the middle of a city's mark is from the middle of the stage. */
function offCentre(cityId: 'city000' | 'city003'): number[] {
  const { x, y, width, height } = map().get(cityId).stageBox();
  return [x + (width - stage.width) / 2, y + (height - stage.height) / 2];
}

const playerAt = () => {
  const { x, y } = Reflect.get(Reflect.get(home, '_view'), '_player');
  return [x, y];
};
/**
 * The player's figure stands 16 to the right of a mark's corner and 32 above it.
 */
const besides = (cityId: 'city000' | 'city003') => [map().get(cityId).x + 16, map().get(cityId).y - 32];

// A position that is missing or not on the map falls back to city000.
test.each([
  ['city003', 'city003'],
  [undefined, 'city000'],
  ['city999', 'city000'],
] as const)('with the player in %s the map opens on %s', (pos, city) => {
  enter(cities, pos);
  expect(offCentre(city)).toEqual([0, 0]);
  expect(playerAt()).toEqual(besides(city));
});

test('records that are missing or odd leave the rest of the map alone', () => {
  enter();
  expect(map().get('city000').data).toBeNull();
  // Besides missing, unknown and numeric ids, two of these name children of the map that are no
  // city marks. Their data must stay null, so finding a child by name is not enough.
  const odd = [
    null,
    {},
    { cityId: 'city999', unionId: OWN },
    { cityId: 3 },
    { cityId: 'cmpClouds' },
    { cityId: 'c001' },
  ];
  enter([...odd, { cityId: 'city002' }, ...cities]);
  expect(map().get('city003').data).toEqual({ cityId: 'city003', name: '听松岭', unionId: OTHER, neighbor: true });
  expect([map().get('city001').data, map().get('cmpClouds').data, map().get('c001').data]).toEqual([null, null, null]);
  // The record has no union, but the city's name comes from the game tables and shows all the
  // same.
  expect(map().get('city002').get('title').text).toBe('落霞关');
  expect([map().get('city003').get('imgAtk').visible, map().get('city030').get('imgAtk').visible]).toEqual([
    true,
    false,
  ]);
});

test('a city and its ground lead to the same act, with the union that holds them now', () => {
  const acts = vi.fn();
  home.registerFunc(GameConst.HOME_MAP_ACT, acts);
  enter(cities, 'city003');
  tap(map().get('city003'));
  const { x, y, width } = map().get('city003').stageBox();
  // 15 above the mark's upper edge the tap misses the mark and lands on the ground behind it.
  tapAt(x + width / 2, y - 15);
  // The city under the player changes hands, and his figure moves to city000.
  home.applyFunc(GameConst.HOME_CITY_BETRAY, 'city003', OWN);
  expect(playerAt()).toEqual(besides('city000'));
  home.applyFunc(GameConst.HOME_CITY_BETRAY, 'city000', OWN);
  // No records come this time, so the unions set by the two messages have to outlast the new
  // entry.
  enter(undefined, 'city003');
  tap(map().get('city000'));
  expect(acts.mock.calls).toEqual([
    ['city003', OTHER, true],
    ['city003', OTHER, true],
    ['city000', OWN, false],
  ]);
  expect(map().get('c003').data).toMatchObject({ unionId: OWN });
  // The ground's tint follows the new union as well.
  expect(map().get('c003').get('icon').color).toEqual([0.79, 1, 1]);
});

test('every city of the game can be brought clear of header, entries and menu, on its own ground', () => {
  enter(cities);
  const { scroll } = panel();
  // The part of the stage that stays free between the header, the entries on both sides and the
  // menu.
  const free = { left: 84, right: stage.width - 84, top: 150, bottom: stage.height - 112 };
  // Ids run from 000 to 066, the same number for a mark (city000) and its ground (c000).
  const ids = Array.from({ length: 67 }, (_, index) => String(index).padStart(3, '0'));
  const boxOf = (name: string) => map().find(name)!.stageBox();
  for (const id of ids) {
    const mark = map().find(`city${id}`)!;
    // Asks for the mark to be centred. The scroll may stop short of that at the map's edge, so the
    // resulting box is measured instead of assumed.
    scroll.moveTo(mark.x + (mark.width - stage.width) / 2, mark.y + (mark.height - stage.height) / 2);
    const { x, y, width, height } = boxOf(`city${id}`);
    const ground = boxOf(`c${id}`);
    expect([ground.x + ground.width / 2, ground.y + ground.height / 2], id).toEqual([x + width / 2, y + height / 2]);
    const isClear = x >= free.left && x + width <= free.right && y >= free.top && y + height <= free.bottom;
    expect(isClear, `city${id} at ${x}, ${y}`).toBe(true);
  }
});

test('on no screen an entry covers the name of a city around the first one', () => {
  const covered: string[] = [];
  // From 1136 to 1520 in steps of 24 makes 17 heights. The screen is entered again at each, so
  // that the map is placed for that height.
  for (let height = 1136; height <= 1520; height += 24) {
    stage.resize(height);
    enter(cities);
    const buttons = [left(), entries().get('cmpRightEntry')].flatMap(({ children }) => children as UINode[]);
    for (const mark of map().children.filter(({ label }) => /^city\d+$/.test(label)) as ComponentMap['cityMark'][]) {
      // The name plate is what must stay readable, so an entry may overlap other parts of the
      // mark. Clashes are collected with their height, and a failure lists them together.
      const plate = mark.get('loadTitleBg').stageBox();
      if (buttons.some((button) => plate.intersects(button.stageBox()))) covered.push(`${mark.label} at ${height}`);
    }
  }
  // The stage is shared, so its height is put back for whatever runs next.
  stage.resize(1136);
  expect(covered).toEqual([]);
});
