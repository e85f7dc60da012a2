/*
 * Drives CommonController through its messages, a clock that is moved by hand, and a client whose
 * questions stay open until the test answers them. Before each test a new session, client and
 * profile are set up around the global App, and afterwards its managers are emptied. Fake features
 * stand behind the screens and write what they hear into heard, while tips collects what the
 * player is told. A test usually enters a scene, moves the clock or sends a message, answers the
 * question by its name, and then compares the profile, heard, tips or the open windows.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { ComplainWin } from '#common/ComplainWin';
import { versus } from '#common/versus';
import { BuildingType } from '#consts/BuildingType';
import { ControllerConst } from '#consts/ControllerConst';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { SceneConsts } from '#consts/SceneConsts';
import { ViewConst } from '#consts/ViewConst';
import { ManualPlatform } from '#engine/ManualPlatform';
import { App } from '#framework/App';
import { BaseController } from '#framework/BaseController';
import { BaseScene } from '#framework/BaseScene';
import { BuildingInfo } from '#model/BuildingInfo';
import { JoinerInfo } from '#model/JoinerInfo';
import { UserInfo } from '#model/UserInfo';
import type { Answer } from '#net/Answer';
import { nextTurn } from '#net/Freshness';
import type { Listener } from '#net/Pomelo';
import { takeStock } from '#rules/balances';
import { takeLeader } from '#rules/leaderNews';
import { UserinfoUtils } from '#rules/UserinfoUtils';
import { CommonController } from '#session/common/CommonController';
import { ChgNameWin } from '#social/char/ChgNameWin';
import { useGameScreens } from '#test/gameScreens';
import { hearTips } from '#test/hearTips';
import { OpenQuestions } from '#test/OpenQuestions';
import { tap } from '#test/tap';
import type { ComponentMap } from '#ui/ComponentMap.gen';

/**
 * A name has to be in both tables, since enter uses it to look up the controller as well as the
 * scene.
 */
type FeatureName = keyof typeof SceneConsts & keyof typeof ControllerConst;

/** Keeps the questions until the test answers them, and sends the pushes that the test asks for. */
class FakeClient extends OpenQuestions {
  readonly notify = vi.fn();
  private listeners: [event: string, listener: Listener][] = [];

  constructor(machine: ManualPlatform) {
    super(machine);
    // A listener that is added twice stays in the list twice and hears a push twice, so a session
    // that forgets to remove its old ones is noticed.
    const on = (event: string, listener: Listener) => void this.listeners.push([event, listener]);
    const off = (event: string, listener: Listener) => {
      // The filter makes a new array, so a listener that removes itself during a push doesn't
      // disturb the loop, which goes on over the old one.
      this.listeners = this.listeners.filter(([name, one]) => name !== event || one !== listener);
    };
    Object.assign(this.client, { notify: this.notify, on, off });
  }

  push(event: string, body?: unknown): void {
    for (const [name, listener] of this.listeners) if (name === event) listener.call(this.client, body);
  }
}

/** What the features of these tests have heard. */
const heard: unknown[][] = [];

/**
 * Stands in for a whole feature: it handles nothing and notes its own name before the message, so
 * that a test sees who was told as well as what.
 */
class FakeFeature extends BaseController {
  constructor(private readonly name: string) {
    super();
  }
  override applyFunc(...message: unknown[]): undefined {
    heard.push([this.name, ...message]);
    return undefined;
  }
}

/**
 * The brackets in the name show whether it is escaped before it gets into a text, and the single
 * fighter shows that the other places of the window stay empty.
 */
const attack = { id: 'p7', name: '[b]墨尘', city: 'city000', chars: [{ itemId: '102001' }] };

let machine: ManualPlatform;
let restore: () => void;
let client: FakeClient;
let userInfo: UserInfo;
let session: CommonController;
let tips: string[];

beforeAll(useGameScreens);
beforeEach(() => {
  App.connected = true;
  // The clock is replaced before the session is made, so that whatever time the session counts is
  // the time that seconds moves.
  [machine, restore] = ManualPlatform.install();
  session = new CommonController();
  App.ControllerManager.register(ControllerConst.Common, session);
  tips = hearTips();
  client = connect();
  userInfo = new UserInfo();
  // This comes last because the client has to be in place by then: the tests send pushes through
  // it without any further message to the session.
  session.applyFunc(GameConst.COMMON_INITED, userInfo);
});
afterEach(() => {
  App.ViewManager.closeAll();
  // Closing leaves the views registered, and they belong to the session that ends here. The map
  // isn't public, hence the way through Reflect.
  (Reflect.get(App.ViewManager, 'views') as Map<number, unknown>).clear();
  App.ControllerManager.clear();
  App.SceneManager.clear();
  heard.length = 0;
  restore();
});

/**
 * This only swaps the client in App. A session that is already running learns of the change
 * through COMMON_RECONNECT_PROXY.
 */
function connect(): FakeClient {
  const fake = new FakeClient(machine);
  App.pomelo = fake.client;
  return fake;
}

/** Lets the player be in a scene whose feature writes down what it hears. */
function enter(...names: FeatureName[]): void {
  for (const name of names) {
    if (!App.ControllerManager.isExists(ControllerConst[name])) {
      App.ControllerManager.register(ControllerConst[name], new FakeFeature(name));
    }
    if (!App.SceneManager.isExists(SceneConsts[name])) {
      App.SceneManager.register(SceneConsts[name], new (class extends BaseScene {})());
    }
    App.SceneManager.runScene(SceneConsts[name]);
  }
}

const seconds = (count: number) => machine.advance(count * 1000);

/** Answers the latest question of that name. */
const tell = (name: string, answer: Answer) => client.reply(answer, client.methods.lastIndexOf(name));

/** Runs the polls of the second minute and answers the one of that name. */
function poll(name: string, answer: Answer): void {
  seconds(120);
  tell(name, answer);
}

// ---- Ticker

test('the server is asked every two minutes, and every hour for the yield of the cities first', () => {
  seconds(119);
  expect(client.methods).toEqual([]);
  seconds(1);
  expect(client.methods).toEqual(['autoAtk', 'chkUpgarding', 'chkAssign']);
  // This leads to second 3599. The open questions are then cleared away, so that the list holds
  // only what second 3600 asks, where the hourly and the two-minute round fall together.
  seconds(3479);
  while (client.list.length) client.reply({});
  seconds(1);
  expect(client.methods).toEqual(['cityRes', 'autoAtk', 'chkUpgarding', 'chkAssign']);
});

test('the homeland hears of each second of the minute once the player has been there', () => {
  seconds(2);
  enter('Homeland', 'Shop');
  // The count stands at 2 when the homeland is registered, so the first second it hears is 3, and
  // the last one is 0 because the minute wraps. The player is in the shop by now, which must make
  // no difference.
  seconds(58);
  const bars = heard.map(([, , second]) => second);
  expect([bars[0], bars.at(-2), bars.at(-1)]).toEqual([3, 59, 0]);
});

test('a new sign-in starts the count anew; between two sessions and without a connection nobody is asked', () => {
  App.connected = false;
  seconds(3600);
  expect(client.methods).toEqual([]);
  App.connected = true;
  session.applyFunc(GameConst.COMMON_INITED, userInfo);
  seconds(100);
  // Without a new start the 100 seconds before would count as well, and a poll would fall due 20
  // seconds into the next 119.
  session.applyFunc(GameConst.COMMON_INITED, userInfo);
  seconds(119);
  expect(client.methods).toEqual([]);
  session.stopMakeInterval();
  seconds(7200);
  expect(client.methods).toEqual([]);
});

// ---- Yields

test.each([
  ['701001', 'Shop', { gold: 30 }, [GameConst.COMMON_REFRESH_CURRENCY]],
  ['702001', 'Shop', { diamond: 30 }, [GameConst.COMMON_REFRESH_CURRENCY]],
  ['703006', 'Shop', { food: 30 }, undefined],
  ['703007', 'Homeland', { mithril: 30 }, [GameConst.HOMELAND_REFRESH_MITHRIL, 30]],
  ['703010', 'City', {}, [GameConst.CITY_ADD_WEALTH, 'city030', 30]],
  ['703010', 'Shop', {}, undefined],
  ['703001', 'Shop', { speedUp: 0 }, undefined],
] as const)('a yield of %s on the screen %s', (itemId, scene, changes, message) => {
  enter(scene);
  // The amount comes as a string and has to be added as a number: a stock of 0 must become 30, not
  // '030'.
  poll('autoAtk', { autoExplore: { itemId, val: '30', city: 'city030' } });
  expect(userInfo).toMatchObject(changes);
  // The homeland also gets its message for the passing second, which has nothing to do with the
  // yield and is left out.
  expect(heard.filter(([, id]) => id !== GameConst.HOMELAND_REFRESH_MAKE_BAR)).toEqual(
    message ? [[scene, ...message]] : [],
  );
});

test('a yield counts once, also when an answer that holds it already comes first', () => {
  enter('Home');
  userInfo.gold = 100;
  seconds(3600);
  // These balances are totals that already hold the 30 gold and 8 wood of the two answers still
  // open. Adding those afterwards would give 160 gold and 16 wood.
  tell('chkUpgarding', { building: [{ type: BuildingType.BANK, balances: { gold: 130, wood: 8 } }] });
  tell('autoAtk', { autoExplore: { itemId: '701001', val: 30 } });
  tell('cityRes', { total: [['wood', 8]] });
  expect([userInfo.gold, userInfo.wood]).toEqual([130, 8]);
});

test('the hourly yield is added up and shown; an answer without its lists changes nothing', () => {
  enter('City', 'Homeland');
  userInfo.food = 100;
  seconds(3599);
  // Drops the unanswered polls of the hour, so that the next reply, which goes to the first open
  // question, reaches cityRes.
  client.list.length = heard.length = 0;
  seconds(1);
  const res = [['city000', [{ wealth: 5 }]]];
  // The 12 is a string and still counts, giving 100 + 12 = 112 food. The empty entry and the
  // amount that isn't a number are skipped, and the 9 gold aren't credited by this answer.
  client.reply({ total: [['food', '12'], ['gold', 9], null, ['wood', 'x']], res });
  expect(userInfo).toMatchObject({ food: 112, wood: 0, gold: 0 });
  // The first entry, left out here, is the homeland's message for the second. The three stocks are
  // then sent as new totals, also those that are still 0, and the city gets its list unchanged.
  expect(heard.slice(1)).toEqual([
    ['Homeland', GameConst.HOMELAND_REFRESH_FOOD, 112],
    ['Homeland', GameConst.HOMELAND_REFRESH_MITHRIL, 0],
    ['Homeland', GameConst.HOMELAND_REFRESH_WOOD, 0],
    ['City', GameConst.CITY_REFRESH_CITY_RES, res],
  ]);
  seconds(3600);
  tell('cityRes', {});
  expect([userInfo.food, tips]).toEqual([112, []]);
});

test.each(['cityRes', 'autoAtk', 'chkUpgarding'])('a failed %s shows its message', (name) => {
  seconds(3600);
  tell(name, { error: true, code: 500 });
  expect(tips).toEqual(['系统异常']);
});

// ---- Attacks

test.each([
  ['autoAtk', 'Home', true],
  ['autoAtk', 'Explore', false],
  ['autoAtk', 'City', false],
  ['cityRes', 'Explore', true],
  ['cityRes', 'Defend', false],
] as const)('an attack that %s reports on the screen %s: shown %s', (name, scene, shown) => {
  enter(scene);
  seconds(3600);
  tell(name, { defendInfo: attack });
  expect(App.ViewManager.isShow(ViewConst.CommonDefendInfo)).toBe(shown);
});

test('an attack waits while another one is asked about; an hourly report takes its place', () => {
  // The spy still calls the real open, so the window does show and the second report finds the
  // first one being asked about.
  const opened = vi.spyOn(App.ViewManager.getView(ViewConst.CommonDefendInfo)!, 'open');
  enter('Home');
  seconds(3600);
  // These reports come without fighters, which must not keep the window from opening.
  const report = (name: string, id: string) => tell(name, { defendInfo: { ...attack, id, chars: undefined } });
  report('autoAtk', 'first');
  report('autoAtk', 'second');
  report('cityRes', 'third');
  expect(opened.mock.calls.map(([, id]) => id)).toEqual(['first', 'third']);
});

test('nobody is torn from a fight: the attack is told of afterwards', () => {
  const isTold = () => App.ViewManager.isShow(ViewConst.CommonDefendInfo);
  enter('Assault');
  seconds(3600);
  tell('cityRes', { defendInfo: attack });
  seconds(1);
  expect(isTold()).toBe(false);
  enter('Home');
  // The report came while Assault was on, and no new one is sent here. It must have been kept, and
  // this one second has to be enough to show it.
  seconds(1);
  expect(isTold()).toBe(true);
});

// The flag in versus is shared by all tests and isn't reset by afterEach, so the end step also
// clears it for the tests that follow.
test.each<[string, begin: () => void, end: () => void]>([
  ['on a trip', () => App.EasyLoading.showLoading(), () => App.EasyLoading.hideLoading()],
  ['before a fight', () => (versus.isPlaying = true), () => (versus.isPlaying = false)],
])('an attack that is reported %s waits for its end', (_, begin, end) => {
  const isTold = () => App.ViewManager.isShow(ViewConst.CommonDefendInfo);
  enter('Home');
  begin();
  poll('autoAtk', { defendInfo: attack });
  seconds(1);
  expect(isTold()).toBe(false);
  end();
  seconds(1);
  expect(isTold()).toBe(true);
});

test('a question that another scene has taken away comes back, until the player has answered it', () => {
  // A tap on the fight button is passed on to Dispatch, which enter doesn't register for Home, so
  // the test has to supply it.
  const hub = new FakeFeature('Dispatch');
  App.ControllerManager.register(ControllerConst.Dispatch, hub);
  const key = ViewConst.CommonDefendInfo;
  enter('Home');
  poll('autoAtk', { defendInfo: attack });
  // The window goes without a tap on either button, so the question still counts as open and has
  // to return within the next second.
  App.ViewManager.close(key);
  seconds(1);
  const window = Reflect.get(App.ViewManager.getView(key)!, '_view') as ComponentMap['cmpDefendConfirmWin'];
  // The attacker brings one fighter, so only the first of the four places shows.
  expect(([1, 2, 3, 4] as const).map((place) => window.get(`cmpChar${place}`).visible)).toEqual([
    true,
    false,
    false,
    false,
  ]);
  const { id, name, city, chars } = attack;
  tap(window.get('btnFight'));
  // The request isn't compared with the client's questions: it travels as the last argument of the
  // message, behind the data for the Defend scene.
  const request = ['city.cityHandler.defendFight', { id, city }];
  expect(heard.at(-1)).toEqual([
    'Dispatch',
    GameConst.DISPATCH_TO_SCENE,
    'Defend',
    [id, name, city, chars],
    undefined,
    request,
  ]);
  // The server may refuse, and he isn't left with the choice between that and a surrender.
  seconds(1);
  expect(App.ViewManager.isShow(key)).toBe(false);
});

test('a surrender tells what is lost, whatever the attacker is called; the screen of a city asks what is left', () => {
  enter('Home');
  poll('autoAtk', { defendInfo: attack });
  tap(App.ViewManager.getShown(ViewConst.CommonDefendInfo)!.getRootUI()!.get('btnCancel'));
  // Held on to, since the answer is to come only after the player has changed to the screen of a
  // city.
  const surrender = client.list.at(-1)!;
  expect(surrender).toMatchObject({
    route: 'city.cityHandler.defendSurrender',
    body: { id: 'p7', city: 'city000' },
  });
  enter('City');
  surrender.answer({ wealth: 500, support: 80 });
  // The brackets of the name must come out in full width, so that [b] reads as text and not as
  // markup.
  expect(tips[0]).toContain('［b］墨尘');
  expect(tips[0]).toContain('青岚城');
  expect(tips[0]).toContain('500');
  // No city is named and the amount is 0, so nothing is added; the message only makes the screen
  // ask for the current state.
  expect(heard.at(-1)).toEqual(['City', GameConst.CITY_ADD_WEALTH, undefined, 0]);
});

test.each([GameConst.COMMON_DEFEND_FIGHT, GameConst.COMMON_DEFEND_SURRENDER])(
  'an attack that was decided on by %s is not asked about again, since an older report tells of it',
  (choice) => {
    const { id, name, city } = attack;
    enter('Home');
    seconds(120);
    session.applyFunc(choice, id, name, city);
    // The first round answers the question of second 120, which was asked before the choice, so
    // its report is outdated and must not show. The 119 seconds at the end lead to second 240 and
    // a new question; the same attack in that answer is news again and shows.
    for (const isTold of [false, true]) {
      tell('autoAtk', { defendInfo: attack });
      seconds(1);
      expect(App.ViewManager.isShow(ViewConst.CommonDefendInfo)).toBe(isTold);
      seconds(119);
    }
  },
);

// ---- Upgrades

test('finished buildings reach the profile; those that strengthen the leader change the power', () => {
  App.ControllerManager.register(ControllerConst.Dispatch, new FakeFeature('Dispatch'));
  enter('Home');
  for (const type of [BuildingType.CAMP, BuildingType.TOWER, BuildingType.HOSPITAL]) {
    userInfo.buildingInfo[type] = Object.assign(new BuildingInfo(type), { lv: 3 });
  }
  // This is the power before the report. It is what Dispatch has to be given, so that the change
  // can be shown against it.
  userInfo.total = 77;
  heard.length = 0;
  // All three known buildings start at level 3. The '5' has to become a number, the second tower
  // has no level and must not undo that 5, and the hospital keeps its level but still brings its
  // crew. The bank wasn't set up above and gets a record, while the empty entry is skipped.
  const building = [
    { type: BuildingType.CAMP, lv: 4, buff1: 'atk', buff1Val: 5 },
    { type: BuildingType.TOWER, lv: '5' },
    { type: BuildingType.HOSPITAL, lv: 3, crew: 12 },
    { type: BuildingType.BANK, lv: 1 },
    { type: BuildingType.TOWER },
    null,
  ];
  poll('chkUpgarding', { building });
  const levels = Object.values(userInfo.buildingInfo).map(({ type, lv }) => [type, lv]);
  expect(Object.fromEntries(levels)).toEqual({ camp: 4, tower: 5, hospital: 3, bank: 1 });
  expect([userInfo.buildingInfo.camp.buff1Val, userInfo.crew]).toEqual([5, 12]);
  expect(heard).toEqual([
    ['Home', GameConst.COMMON_REFRESH_TOTAL],
    ['Dispatch', GameConst.DISPATCH_SHOW_TOTAL_CHG, 77],
  ]);
});

test('gold and souls that come with a report of buildings show at once', () => {
  enter('Explore');
  heard.length = 0;
  poll('chkUpgarding', { building: [{ type: BuildingType.CAMP, lv: 4, balances: { gold: 1234, lottery: 6 } }] });
  expect([userInfo.gold, userInfo.lottery]).toEqual([1234, 6]);
  // Only the presence of the two messages is checked, since the new level of the camp can bring
  // others along.
  expect(heard).toContainEqual(['Explore', GameConst.COMMON_REFRESH_CURRENCY]);
  expect(heard).toContainEqual(['Explore', GameConst.COMMON_REFRESH_LOTTERY]);
});

test('a report of buildings that comes late leaves a newer stock alone', () => {
  enter('Home');
  seconds(120);
  // This stock is taken after the question went out. The 900 in the answer is therefore the older
  // figure, although it arrives last, and must not replace the 300.
  takeStock(userInfo, {}, { balances: { wood: 300 } });
  tell('chkUpgarding', { building: [{ type: BuildingType.CAMP, lv: 4, balances: { wood: 900 } }] });
  expect(userInfo.wood).toBe(300);
});

test.each([
  ['Homeland', ['lottery']],
  ['Explore', ['lottery', 'building']],
] as const)('on the screen %s the upgrades of %s are asked for', (scene, type) => {
  enter(scene);
  seconds(120);
  // The question about upgrades is the second of each round, behind autoAtk.
  expect(client.list[1].body).toEqual({ type });
  heard.length = 0;
  client.list[1].answer({ lottery: { lv: 4, upgrading: 1 }, building: [{ type: 'camp', lv: 9 }] });
  // On the homeland the same answer must stir nothing, even though it holds a building that wasn't
  // asked for there. On Explore the 1 under upgrading arrives as true.
  expect(heard).toEqual(
    scene === 'Explore'
      ? [
          ['Explore', GameConst.COMMON_REFRESH_LOTTERY_UPGRADE, 4, true],
          ['Explore', GameConst.COMMON_REFRESH_TOTAL],
        ]
      : [],
  );
});

// ---- Pushes

const task = { taskId: 't1', val: 5, curVal: 5 };

// There are two kinds of address. A finished task and an assignment are told only to the current
// screen, and only if it is one that cares; progress of a task and a betrayal go to Explore and
// Home even while the player is in the shop.
test.each([
  ['onTaskFinish', task, 'Home', [['Home', GameConst.COMMON_TASK_FINISH, task]]],
  ['onTaskFinish', task, 'Explore', [['Explore', GameConst.COMMON_TASK_FINISH, task]]],
  ['onTaskFinish', task, 'Shop', []],
  ['onTask', task, 'Shop', [['Explore', GameConst.COMMON_TASK_PROMOTE, task]]],
  ['onBetrayed', { city: 'c1', union: 'u2' }, 'Shop', [['Home', GameConst.HOME_CITY_BETRAY, 'c1', 'u2']]],
  ['onAssign', {}, 'Partner', [['Partner', GameConst.PARTNER_REFRESH_ALL]]],
  ['onAssign', {}, 'Home', []],
  ['onAssignReturn', { isFight: false }, 'Partner', [['Partner', GameConst.PARTNER_REFRESH_ALL]]],
] as const)('the push %s %o on the screen %s', (push, body, scene, messages) => {
  // All the possible receivers are registered first, so an empty result means that the session
  // kept silent, not that nobody was there to hear it.
  enter('Home', 'Explore', 'Partner', scene);
  client.push(push, body);
  expect(heard).toEqual(messages);
  expect(client.methods).toEqual([]);
});

// The first push carries an amount to add, the second the stock that remains: 100 + 50 = 150, and
// then 30 rather than 120. A body without gold leaves the 30 as it is.
test('gold that is won is added, gold that is robbed leaves the rest', () => {
  userInfo.gold = 100;
  client.push('onSurrender', 50);
  expect(userInfo.gold).toBe(150);
  client.push('onRobGold', { gold: '30' });
  expect(userInfo.gold).toBe(30);
  client.push('onRobGold', {});
  expect(userInfo.gold).toBe(30);
});

test('a fighter who goes home changes the team', () => {
  client.push('onAssignReturn', { isFight: true });
  expect(client.methods).toEqual(['getFighters']);
  // Only the first entry is fighting, so the one at rest and the empty one must not get into the
  // team.
  client.reply({ fighters: [{ id: 'a', itemId: '102001', isFight: 1 }, { id: 'b', isFight: 0 }, null] });
  expect(userInfo.team.map(({ id }) => id)).toEqual(['a']);
});

test('the listeners move to a new client, which has each of them once', () => {
  const former = client;
  client = connect();
  session.applyFunc(GameConst.COMMON_RECONNECT_PROXY);
  session.applyFunc(GameConst.COMMON_RECONNECT_PROXY);
  // A listener left on the former client would make the gold 57, and one that was added twice to
  // the new client would make it 100.
  former.push('onSurrender', 7);
  client.push('onSurrender', 50);
  expect(userInfo.gold).toBe(50);
});

// ---- Experience

const growth = { char: { lv: 20, exp: 900, hp: 130, atk: 22, def: 9 }, oldHp: 100, oldAtk: 20, oldDef: 9 };

// The damage is turned into points by the hundred: 250 gives 3 and 100 gives 1. A missing count of
// the defeated goes out as 1, the token is sent only on Explore and is empty elsewhere, and damage
// of 0 or NaN asks nothing at all.
test.each([
  [250, undefined, 'Explore', { exp: 3, defeat: 1, exploreToken: 'token' }],
  [100, 4, 'Assault', { exp: 1, defeat: 4, exploreToken: '' }],
  [0, 4, 'Explore', undefined],
  [Number.NaN, 4, 'Explore', undefined],
] as const)('%d damage on the screen %s', (damage, defeated, scene, body) => {
  enter(scene);
  userInfo.pillExploreToken = 'token';
  session.applyFunc(GameConst.COMMON_ADD_EXP, damage, null, defeated);
  expect(client.list[0]?.body).toEqual(body);
});

// The stats grow by the difference between new and old, not to the values in the answer: 130 - 100
// lifts the maximum from 300 to 330, and 22 - 20 lifts the attack from 50 to 52. Without a
// level-up only the experience is taken, and the level stays 19 although the answer says 20. At
// level 70 the message about skills is left out.
test.each([
  [{ ...growth, lvUp: 0 }, { lv: 19, exp: 900, hp: 300, maxHp: 300, atk: 50 }, []],
  [{ ...growth, lvUp: 1 }, { lv: 20, exp: 900, hp: 330, maxHp: 330, atk: 52 }, ['SKILL', 'TOTAL']],
  [{ ...growth, char: { ...growth.char, lv: 70 }, lvUp: true }, { lv: 70, maxHp: 330 }, ['TOTAL']],
  [{ lvUp: 1 }, { lv: 19, exp: 5, maxHp: 300, atk: 50 }, ['TOTAL']],
])('the leader grows by what %o tells', (answer, leader, refreshed) => {
  enter('Explore');
  userInfo.leader = Object.assign(new JoinerInfo(), { lv: 19, exp: 5, hp: 300, maxHp: 300, atk: 50, def: 9 });
  session.applyFunc(GameConst.COMMON_ADD_EXP, 1);
  client.reply(answer);
  expect(userInfo.leader).toMatchObject(leader);
  const messages = refreshed.map((name) => GameConst[`COMMON_REFRESH_${name}` as 'COMMON_REFRESH_SKILL']);
  expect(heard.map(([, message]) => message)).toEqual([...messages, GameConst.COMMON_CHAR_EXPUP]);
});

test('a growth that is told late neither lowers the leader nor counts twice', () => {
  enter('Explore');
  userInfo.leader = Object.assign(new JoinerInfo(), { lv: 19, exp: 5, hp: 300, maxHp: 300, atk: 50, def: 9 });
  const [first, second, third] = [
    { ...growth, lvUp: 1 },
    { ...growth, char: { ...growth.char, lv: 21, exp: 950 }, lvUp: 1 },
    { ...growth, char: { ...growth.char, lv: 22, exp: 990 }, lvUp: 1 },
  ];
  for (const damage of [1, 2, 3]) session.applyFunc(GameConst.COMMON_ADD_EXP, damage);
  // Each of the two answers adds its 30, whatever their order: 300, 330, 360. Level and experience
  // only move upwards, so the 20 and 900 that arrive last leave the 21 and 950 in place.
  client.reply(second, 1);
  client.reply(first);
  expect(userInfo.leader).toMatchObject({ lv: 21, exp: 950, maxHp: 360 });
  // This record, which was asked for last, holds the third one's growth.
  nextTurn();
  takeLeader(userInfo, {}, { lv: 22, exp: 990, hp: 390 });
  client.reply(third);
  expect(userInfo.leader).toMatchObject({ lv: 22, exp: 990, maxHp: 390 });
});

// ---- Reports

test('the power is reported with the stats of the leader, if there is one', () => {
  session.applyFunc(GameConst.COMMON_REFRESH_TOTAL, 900);
  userInfo.leader = Object.assign(new JoinerInfo(), { lv: 8, atk: 20, maxHp: 500, hp: 1, def: 6, fortune: 3 });
  // A power of 0 isn't worth a report either, even now that there is a leader.
  session.applyFunc(GameConst.COMMON_REFRESH_TOTAL, 0);
  expect(client.notify).not.toHaveBeenCalled();
  session.applyFunc(GameConst.COMMON_REFRESH_TOTAL, 900);
  // The maximum of 500 is reported as hp, not the current 1. Agility and wisdom weren't set on the
  // leader and go out as 0.
  const report = { lv: 8, total: 900, atk: 20, hp: 500, def: 6, agility: 0, fortune: 3, wisdom: 0 };
  expect(client.notify.mock.calls).toEqual([['char.charHandler.refreshTotal', report]]);
});

test('a complaint closes its window when the server has taken it', () => {
  session.addWindows([[ViewConst.CommonComplain, ComplainWin]]);
  const open = (id: string) => App.ViewManager.openWin(ViewConst.CommonComplain, { id }, '墨尘');
  open('p7');
  const complain = () => session.applyFunc(GameConst.COMMON_COMPLAIN, 'p7', '墨尘', 'spam,abuse');
  complain();
  client.reply({ error: true, code: 500 });
  expect(App.ViewManager.isShow(ViewConst.CommonComplain)).toBe(true);
  complain();
  client.reply({});
  // The two tips are the refusal of the first attempt and the confirmation of the second.
  expect([App.ViewManager.isShow(ViewConst.CommonComplain), tips.length]).toEqual([false, 2]);
  open('p7');
  complain();
  // The window now belongs to another player, so the answer to the complaint about the first one
  // must leave it open.
  open('p8');
  client.reply({});
  expect(App.ViewManager.isShow(ViewConst.CommonComplain)).toBe(true);
});

test.each([
  ['703006', true],
  ['701001', false],
  ['no such item', false],
])('a tapped reward %s is explained: %s', (itemId, explained) => {
  session.applyFunc(GameConst.COMMON_SHOW_ITEM_DESP, { itemId });
  expect(tips.length > 0).toBe(explained);
});

// ---- Growth

const member = { id: 'p1', itemId: '102001', isFight: 1, hp: 100 };
const powerTold = (scene: string, former: number) => [
  [scene, GameConst.COMMON_REFRESH_TOTAL],
  ['Dispatch', GameConst.DISPATCH_SHOW_TOTAL_CHG, former],
];

// With nothing but hp set, the power is a fifth of it: 100 gives the 20 at the start and 600 gives
// 120. A partner at rest doesn't count towards the new total, which is expected to stay 20.
test.each([
  ['who fights', { ...member, hp: 600 }, 120, [['Explore', GameConst.EXPLORE_REFRESH_PARTNER, expect.anything()]]],
  ['at rest', { ...member, isFight: 0, hp: 600 }, 20, []],
])('a partner %s rises during the exploration', (_, char, total, redrawn) => {
  App.ControllerManager.register(ControllerConst.Dispatch, new FakeFeature('Dispatch'));
  enter('Explore');
  UserinfoUtils.refreshAllTeamMember(userInfo, [member]);
  session.applyFunc(GameConst.COMMON_LVUP, 'p1', EntityType.PARTNER);
  // A kind that the session doesn't know must ask nothing, so just one question is open
  // afterwards.
  session.applyFunc(GameConst.COMMON_LVUP, 'p1', 'unknown');
  expect(client.list).toMatchObject([{ route: 'char.charHandler.lvUp', body: { id: 'p1' } }]);
  client.reply({ char });
  expect(userInfo.total).toBe(total);
  // Explore is told of the power in both cases, but Dispatch only if it has changed, since there
  // is nothing to show for 20 and 20.
  expect(heard).toEqual([...redrawn, ...powerTold('Explore', 20).slice(0, total === 20 ? 1 : 2)]);
});

test('a level-up that is told late leaves the window of another partner alone', () => {
  enter('Explore');
  const meet = (id: string) => {
    session.applyFunc(GameConst.COMMON_SHOW_CHAR_INFO, { id });
    client.reply({ char: { ...member, id, lv: 7 } });
  };
  meet('p1');
  session.applyFunc(GameConst.COMMON_LVUP, 'p1', EntityType.PARTNER);
  // The question is taken out of the list because meet answers the first open one, which would
  // otherwise be this level-up.
  const [levelUp] = client.list.splice(0);
  meet('p2');
  levelUp.answer({ char: { ...member, lv: 9 } });
  const window = App.ViewManager.getShown(ViewConst.CommonCharInfo)!.getRootUI() as ComponentMap['cmpCharInfo'];
  // Both partners were met at level 7. A 9 here would mean that the late answer about p1 was
  // written into the window of p2.
  expect(window.get('txtLv').text).toBe('7级');
});

test('a partner leaves the team on any screen but his own', () => {
  App.ControllerManager.register(ControllerConst.Dispatch, new FakeFeature('Dispatch'));
  UserinfoUtils.refreshAllTeamMember(userInfo, [member]);
  enter('Partner');
  session.applyFunc(GameConst.COMMON_CHAR_UNFIGHT, 'p1');
  expect(client.methods).toEqual([]);
  enter('Explore');
  session.applyFunc(GameConst.COMMON_CHAR_UNFIGHT, 'p1');
  client.reply({ chars: [{ ...member, isFight: 0 }] });
  expect([userInfo.team, userInfo.total]).toEqual([[], 0]);
  // He was the whole team, so the power falls from 20 to 0, and Dispatch is given the former 20.
  expect(heard.slice(-2)).toEqual(powerTold('Explore', 20));
});

test('the badges follow what can be put on or levelled up', () => {
  enter('Home');
  session.applyFunc(GameConst.COMMON_REFRESH_LEADER_TIP);
  // One of the two flags is enough to set a badge, as for char, and the amulet, which the answer
  // leaves out, counts as 0. Numbers and booleans both occur.
  client.reply({ skill: { fight: 0, lvUp: 0 }, char: { fight: false, lvUp: true } });
  expect(userInfo).toMatchObject({ skillUpdate: 0, amuletUpdate: 0, charUpdate: 1 });
  expect(heard).toEqual([['Home', GameConst.COMMON_REFRESH_AVATAR_TIP, false]]);
});

// A name in the answer wins, and without one the name that was asked for is taken over. Only the
// name that the player chose himself ends isRecruit; a new head or a name picked by the server
// leaves it true.
test.each([
  ['新名字', { name: '新名字' }, {}, { playerName: '新名字', head: '1', isRecruit: false }],
  [{ head: '2' }, { head: '2' }, { head: '2' }, { playerName: '旧名字', head: '2', isRecruit: true }],
  [undefined, {}, { name: '天机子' }, { playerName: '天机子', head: '1', isRecruit: true }],
])('a change of %o', (change, body, answer, profile) => {
  enter('Home');
  Object.assign(userInfo, { playerName: '旧名字', head: '1', isRecruit: true });
  session.applyFunc(GameConst.COMMON_CHG_NAME, change);
  expect(client.list[0].body).toEqual(body);
  client.reply(answer);
  expect(userInfo).toMatchObject(profile);
  expect(heard).toEqual([['Home', GameConst.COMMON_REFRESH_NAME, profile.playerName]]);
});

test('a new name closes its window, unless the player has opened it once more', () => {
  session.addWindows([[ViewConst.CommonChgName, ChgNameWin]]);
  const isOpenAfter = (meanwhile: () => void) => {
    App.ViewManager.openWin(ViewConst.CommonChgName, userInfo);
    session.applyFunc(GameConst.COMMON_CHG_NAME, { name: '云海' });
    meanwhile();
    client.reply({ name: '云海' });
    // The second case opens the very same window with the same profile, so the session has to tell
    // the two openings apart and not just look at whether the window shows.
    return App.ViewManager.isShow(ViewConst.CommonChgName);
  };
  expect(isOpenAfter(() => {})).toBe(false);
  expect(isOpenAfter(() => App.ViewManager.openWin(ViewConst.CommonChgName, userInfo))).toBe(true);
});

test('of two players whose profiles were asked for the last one shows', () => {
  const asked = (name: string) => ({ char: { name, friend: 0, leader: { lv: 3 }, team: [] } });
  session.applyFunc(GameConst.COMMON_SHOW_SOCIAL_INFO, 'p1');
  session.applyFunc(GameConst.COMMON_SHOW_SOCIAL_INFO, 'p2');
  // With the first question set aside, the reply goes to the second one. The answer about p1 then
  // arrives last and must not replace the profile that is showing.
  const [first] = client.list.splice(0, 1);
  client.reply(asked('白鹿'));
  first.answer(asked('江晚'));
  const view = App.ViewManager.getShown(ViewConst.CommonSocialInfo)!.getRootUI() as ComponentMap['cmpScoialInfo'];
  expect(view.get('cmpInfo').get('txtTitle').text).toBe('白鹿');
});

test('a name that is taken is told with the name', () => {
  session.applyFunc(GameConst.COMMON_CHG_NAME, '[b]云中客');
  // The answer holds only a code, so the name in the tip has to come from the request, again with
  // its brackets in full width.
  client.reply({ error: true, code: 4001 });
  expect(tips[0]).toContain('［b］云中客');
});
