/*
 * Sends messages to a real DispatchController and checks what follows: the scene that runs, the
 * tips, the opened windows and what the features hear. OpenQuestions stands in for the server and
 * holds each request until the test answers it, and ManualPlatform lets a test move the time by
 * hand, so late, lost and overtaken answers can be played through exactly. Fake features write
 * into one shared list, and fake windows record how they were opened. The registries behind App
 * outlive a test, so they are filled before and emptied after each one.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { ArenaType } from '#consts/ArenaType';
import { ChallengeType } from '#consts/ChallengeType';
import { ControllerConst } from '#consts/ControllerConst';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { Gender } from '#consts/Gender';
import { OnboardingStage } from '#consts/OnboardingStage';
import { ResumeType } from '#consts/ResumeType';
import { SceneConsts } from '#consts/SceneConsts';
import { ViewConst } from '#consts/ViewConst';
import { ManualPlatform } from '#engine/ManualPlatform';
import { installNativeBridge } from '#engine/nativeBridge';
import { stage } from '#engine/Stage';
import { App, type GlobalData } from '#framework/App';
import { BaseController } from '#framework/BaseController';
import { BaseScene } from '#framework/BaseScene';
import { BaseSpriteView } from '#framework/BaseSpriteView';
import { LangResService } from '#framework/LangResService';
import { LayerManager } from '#framework/LayerManager';
import { JoinerInfo } from '#model/JoinerInfo';
import type { OfflineBonus } from '#model/OfflineBonus';
import { SpineSprite } from '#model/SpineSprite';
import { UserInfo } from '#model/UserInfo';
import type { Answer } from '#net/Answer';
import { DispatchController } from '#session/dispatch/DispatchController';
import { expectFeatures, type FeatureName, features, type SceneName } from '#session/features';
import { useGameScreens } from '#test/gameScreens';
import { OpenQuestions } from '#test/OpenQuestions';

/** Writes down what it hears, as every feature of these tests does. */
const heard: unknown[][] = [];

function fakeFeature(name: FeatureName) {
  return {
    Controller: class extends BaseController {
      /**
       * The return value matters: undefined leaves it to the dispatcher to show the tip for a
       * refused trip, while true means that the scene has told the player itself.
       */
      override applyFunc(...message: unknown[]): undefined {
        heard.push([name, ...message]);
        return undefined;
      }
    },
    Scene: class extends BaseScene {
      /**
       * Scenes and controllers write into the same list, so a test sees their order. After the
       * name comes either what the scene was entered with or the number of the message.
       */
      override onEnter(...args: unknown[]): void {
        heard.push([name, ...args]);
      }
    },
  };
}

/**
 * Opening only records the arguments, with the key of the view as the first of them. Expectations
 * on opened therefore begin with that key.
 */
class FakeWindow extends BaseSpriteView {
  opened = vi.fn();
  override open(...args: unknown[]): void {
    this.opened(...args);
  }
  loadList = vi.fn();
}

/**
 * These features exist at the start of each test. A name that is not listed, such as Loading, gets
 * its fake from stayAt when a test first needs it.
 */
const built: FeatureName[] = [
  ...([
    'Home',
    'Partner',
    'Homeland',
    'Shop',
    'City',
    'Assault',
    'Crusade',
    'Steal',
    'Rob',
    'Realm',
    'Leader',
  ] as const),
  ...(['Arean', 'Challenge', 'Explore', 'Clan', 'Alchemy', 'Mail'] as const),
];

/**
 * The manager's own map, reached by its name, so that windowAt can put fakes into it and the
 * cleanup can empty it.
 */
const views: Map<number, BaseSpriteView> = Reflect.get(App.ViewManager, 'views');

let machine: ManualPlatform;
let restore: () => void;
let questions: OpenQuestions;
let userInfo: UserInfo;
let hub: DispatchController;
let tips: string[];

beforeAll(useGameScreens);
beforeEach(() => {
  App.connected = true;
  [machine, restore] = ManualPlatform.install();
  for (const name of built) features[name] = fakeFeature(name);
  App.GlobalData = { pay: '' } as GlobalData;
  questions = new OpenQuestions(machine);
  App.pomelo = questions.client;
  hub = new DispatchController();
  App.ControllerManager.register(ControllerConst.Dispatch, hub);
  userInfo = new UserInfo();
  // From this message on the hub knows the player. The same userInfo turns up as the first
  // argument of the scenes entered below.
  hub.applyFunc(GameConst.DISPATCH_INITED, userInfo);
  tips = [];
  // Tips given by code end up here as well, so one list holds both kinds. The parameters are
  // filled in at this point because the mock replaces the method that would otherwise deal with
  // them.
  vi.spyOn(hub.view, 'showTip').mockImplementation((text, params) => {
    tips.push(params ? App.StringUtils.replaceParam(text, params) : text);
  });
  vi.spyOn(App.SoundManager, 'playBg');
  // The array is emptied rather than replaced, since it is a constant that the fakes of all tests
  // write into.
  heard.length = 0;
});
afterEach(() => {
  App.ViewManager.closeAll();
  views.clear();
  App.SceneManager.clear();
  App.ControllerManager.clear();
  App.EasyLoading.hideLoading();
  // Tests delete features or load them anew, so each one has to begin with a fresh set.
  for (const name of built) delete features[name];
  vi.restoreAllMocks();
  restore();
});

const send = (message: number, ...args: unknown[]) => hub.applyFunc(message, ...args);
const text = (code: number) => LangResService.getGameMsg(code);
const current = () => App.SceneManager.getCurrScene();
const isBusy = () => stage.children.some(({ label }) => label === 'cmpBusy');

/** Puts a window of the test in the place of the game's own. */
function windowAt(key: number): FakeWindow {
  // This has to happen before the message that opens the window is sent, or the manager would not
  // come upon the fake.
  const window = new FakeWindow(hub, LayerManager.UI_Popup);
  views.set(key, window);
  return window;
}

function stayAt(name: SceneName & FeatureName): void {
  // A feature that is already there is kept; a missing one is created. A test that wants a feature
  // to be missing must therefore delete it after staying in its scene.
  features[name] ??= fakeFeature(name);
  const { Controller, Scene } = features[name]!;
  App.ControllerManager.register(ControllerConst[name], new Controller());
  App.SceneManager.register(SceneConsts[name], new Scene!());
  App.SceneManager.runScene(SceneConsts[name]);
  // Entering the scene has itself been written down. Clearing the list here lets the expectations
  // begin with what happens afterwards.
  heard.length = 0;
}

const opponents = [{ id: 1 }];

type Request = [route: string, body: object] | null;
/**
 * The first item of entered names the feature, and the test puts userInfo right behind it. A
 * request of null means that the scene opens without a question, and a row without music expects
 * that none is started.
 */
type Way = [message: number, args: unknown[], request: Request, answer: Answer, entered: unknown[], music?: string];

// biome-ignore format: a row a case
test.each<Way>([
  [GameConst.DISPATCH_TO_HOME, [], ['city.cityHandler.getInfo', {}], { cities: [1], pos: 'city003', charUpdate: 1 }, ['Home', [1], 'city003', 1, undefined, undefined, undefined], 'home'],
  [GameConst.DISPATCH_TO_PARTNER, [], ['char.charHandler.getNotLeaderByPage', { page: 0, pageSize: 20, sortBy: 'total', order: 'DESC' }], { chars: [1], hasFight: 1 }, ['Partner', [1], [], 1, undefined], 'partner'],
  [GameConst.DISPATCH_TO_HOMELAND, [], ['city.cityHandler.getBuilding', {}], { jobless: 2, people: 5 }, ['Homeland', [], 2, 5], 'homeland'],
  [GameConst.DISPATCH_TO_SHOP, [], null, {}, ['Shop', EntityType.UNSEAL, undefined], 'shop'],
  [GameConst.DISPATCH_TO_BUY_ITEM, ['item'], ['shop.shopHandler.getShopItems', { type: 'item' }], { items: [1] }, ['Shop', 'item']],
  [GameConst.DISPATCH_TO_CITY, ['city030'], ['city.cityHandler.getDetail', { city: 'city030' }], { city: { lv: 1 } }, ['City', 'city030', { lv: 1 }, []], 'home'],
  [GameConst.DISPATCH_TO_ASSAULT, ['city000', opponents], null, {}, ['Assault', 'city000', opponents, '']],
  [GameConst.DISPATCH_TO_CRUSADE, [opponents], null, {}, ['Crusade', opponents]],
  [GameConst.DISPATCH_TO_STEAL, ['p1'], ['city.cityHandler.stealInfo', { id: 'p1' }], { target: { id: 'p1' } }, ['Steal', { id: 'p1' }, [], []], 'home'],
  [GameConst.DISPATCH_TO_ROB, ['p1', 'city007'], ['city.cityHandler.robInfo', { id: 'p1' }], { target: 1 }, ['Rob', 1, 'city007', []], 'home'],
  [GameConst.DISPATCH_TO_REALM, [], null, {}, ['Realm']],
  [GameConst.DISPATCH_TO_AREAN, ['p1', opponents, 'Li'], null, {}, ['Arean', opponents, 'p1', 'Li'], 'arena'],
  [GameConst.DISPATCH_TO_CHALLENGE, ['p1', opponents, 'Li', 'daily'], null, {}, ['Challenge', opponents, 'p1', 'Li', 'daily'], 'arena'],
])('message %i with %j leads to its scene', (message, args, request, answer, [name, ...rest], music) => {
  send(message, ...args);
  // Checked before the answer is given, so a scene that needs no question must have left the list
  // empty, and one that needs a question must have asked exactly that one.
  expect(questions.list.map(({ route, body }) => [route, body])).toEqual(request ? [request] : []);
  if (request) questions.reply(answer);
  expect(heard).toEqual([[name, userInfo, ...rest]]);
  expect(vi.mocked(App.SoundManager.playBg).mock.calls).toEqual(music ? [[music]] : []);
  expect(isBusy()).toBe(false);
});

test.each(['Shop', 'Crusade'] as const)(
  'a refused trip says why; the player stays in %s, which the menu marks again',
  (scene) => {
    stayAt(scene);
    send(GameConst.DISPATCH_TO_HOME);
    expect(isBusy()).toBe(true);
    questions.reply({ error: true, code: 8017 });
    expect([tips, current(), isBusy()]).toEqual([[text(8017)], SceneConsts[scene], false]);
    // The order counts: the scene first hears the reason, then the menu goes back to the entry of
    // the scene the player has not left. The tip appears too, because the fake doesn't claim to
    // have told him.
    expect(heard).toEqual([
      [scene, GameConst.COMMON_TRIP_REFUSED, text(8017)],
      [scene, GameConst.COMMON_SET_BOTTOM_ENTRY],
    ]);
  },
);

test('a scene that has nothing left to offer tells the player itself why he is still there', () => {
  stayAt('Assault');
  const assault = App.ControllerManager.getController(ControllerConst.Assault)!;
  // With true the scene takes over the telling. The hub then shows no tip and doesn't send the
  // message for the menu either, so exactly one call is recorded.
  const told = vi.spyOn(assault, 'applyFunc').mockReturnValue(true);
  send(GameConst.DISPATCH_TO_HOME);
  questions.reply({ error: true, code: 8017 });
  expect([told.mock.calls, tips]).toEqual([[[GameConst.COMMON_TRIP_REFUSED, text(8017)]], []]);
});

test('of two scene changes the later one counts, whichever answer comes first', () => {
  send(GameConst.DISPATCH_TO_HOME);
  send(GameConst.DISPATCH_TO_HOMELAND);
  const [home, homeland] = questions.list;
  // Answered in reverse order: the homeland opens first, and the answer for the home scene, which
  // was asked for earlier, must not replace it.
  homeland.answer({});
  home.answer({});
  expect(current()).toBe(SceneConsts.Homeland);

  send(GameConst.DISPATCH_TO_HOME);
  send(GameConst.DISPATCH_TO_SHOP);
  // The shop needs no question, so it overtakes the trip home at once and takes the busy sign
  // away. The error that then arrives for the abandoned trip must stay silent.
  expect(isBusy()).toBe(false);
  questions.list.at(-1)!.answer({ error: true, code: 500 });
  expect([tips, current()]).toEqual([[], SceneConsts.Shop]);
});

test('a scene that runs stays as it is, marked in the menu, unless it is forced', () => {
  const bonus = windowAt(ViewConst.Bonus);
  stayAt('Home');
  // The rewards are shown although the scene is neither asked for nor entered again.
  send(GameConst.DISPATCH_TO_HOME, { cultivationExp: 5 });
  expect([questions.list.length, bonus.opened.mock.calls.length]).toEqual([0, 1]);
  expect(heard).toEqual([['Home', GameConst.COMMON_SET_BOTTOM_ENTRY]]);
  // The third argument forces the trip, so this time a question goes out even though the scene
  // already runs.
  send(GameConst.DISPATCH_TO_HOME, undefined, true);
  expect(questions.list).toHaveLength(1);
  stayAt('Clan');
  send(GameConst.DISPATCH_TO_CLAN);
  expect(heard).toEqual([['Clan', GameConst.COMMON_SET_BOTTOM_ENTRY]]);
});

test('what is not built yet says so, without a question to the server', () => {
  stayAt('Home');
  for (const name of ['Partner', 'Clan', 'Explore', 'Leader', 'City', 'Alchemy'] as const) delete features[name];
  send(GameConst.DISPATCH_TO_PARTNER);
  send(GameConst.DISPATCH_TO_CLAN);
  send(GameConst.DISPATCH_TO_EXPLORE);
  send(GameConst.DISPATCH_TO_LEADER);
  send(GameConst.DISPATCH_SHOW_CITY);
  // No recipe window is shown here, yet a sixth tip is expected. It depends on toAlchemy checking
  // the feature before it looks for the window; the other way round it would return without a
  // word.
  send(GameConst.BAG_TO_ALCHEMY, { itemId: '706001' });
  expect(tips).toEqual(Array(6).fill('该功能暂未开启。'));
  expect([questions.list.length, current()]).toEqual([0, SceneConsts.Home]);
});

test('where the script is still to come the player waits for it, and after a failure he may try again', async () => {
  stayAt('Home');
  const { Shop } = features;
  delete features.Shop;
  // The first attempt to load fails and the second brings the feature that was taken out above.
  const load = vi.fn().mockRejectedValueOnce(new Error('lost')).mockResolvedValue({ Shop });
  expectFeatures(load);
  send(GameConst.DISPATCH_TO_SHOP);
  expect([tips, isBusy()]).toEqual([[], true]);
  // The rejection reaches the hub only through promises, so the tip can't be there yet when send
  // returns.
  await vi.waitFor(() => expect(tips).toEqual([text(2020)]));
  expect([current(), isBusy()]).toEqual([SceneConsts.Home, false]);
  send(GameConst.DISPATCH_TO_SHOP);
  await vi.waitFor(() => expect(current()).toBe(SceneConsts.Shop));
  // One call for each attempt: the failure is not kept as a final result, and the second message
  // makes the loader run again.
  expect(load).toHaveBeenCalledTimes(2);
});

// Each row leaves out its last argument, the offline rewards, which the test adds when it sends.
// The exploration takes the city, a flag and the rewards, the partners only a flag and the
// rewards.
test.each<[message: number, ...args: unknown[]]>([
  [GameConst.DISPATCH_TO_EXPLORE, 'city000', true],
  [GameConst.DISPATCH_TO_PARTNER, false],
])(
  'behind the loading screen silence about way %i can be tried again; a refusal leads home, with the rewards',
  (...way) => {
    stayAt('Loading');
    const offerRetry = vi.fn();
    Object.assign(App.ControllerManager.getController(ControllerConst.Loading)!, { offerRetry });
    const bonus = { gold: 5 };
    // The loading screen is handed a reason and a function that repeats the trip. The latest
    // function is used, since every offer brings its own.
    const tryAgain = () => offerRetry.mock.lastCall![1]();
    send(...way, bonus);
    questions.reply({ error: true, code: 500, timeout: true });
    tryAgain();
    // This refusal is not offered for another try. It is told as a tip, and the hub itself asks
    // for the way home, which is the question answered next.
    questions.reply({ error: true, code: 8017 });
    // There is nothing behind the map.
    questions.reply({ error: true, code: 503 });
    tryAgain();
    questions.reply({ cities: [] });
    expect([offerRetry.mock.calls.map(([reason]) => reason), tips]).toEqual([[text(500), text(503)], [text(8017)]]);
    // The rewards given with the first message have survived a timeout, a refusal and a failed
    // trip home, and arrive as the last argument of the home scene.
    expect([current(), heard.at(-1)?.at(-1)]).toEqual([SceneConsts.Home, bonus]);
  },
);

test.each(['Loading', 'Assault'] as const)('who stands in %s comes home when the way on is missing', (from) => {
  stayAt(from);
  delete features.Clan;
  send(GameConst.DISPATCH_TO_CLAN);
  // The message for the missing feature asks nothing of its own; the question answered here is the
  // one for the home scene.
  questions.reply({ cities: [] });
  expect(current()).toBe(SceneConsts.Home);
});

// biome-ignore format: a row a case
test.each([
  ['Shop', SceneConsts.Shop, 0],
  ['Assault', SceneConsts.Home, 1],
] as const)('without partners the way from %s ends in scene %i', (from, to, requests) => {
  stayAt(from);
  send(GameConst.DISPATCH_TO_PARTNER);
  questions.reply({ chars: null });
  // The reply takes its question off the list. What remains is the trip home from the assault, or
  // nothing in the shop, where the player can simply stay.
  expect([tips, questions.list.length]).toEqual([[text(29003)], requests]);
  if (requests) questions.reply({});
  expect(current()).toBe(to);
});

test('diamonds are not sold where payment is closed', () => {
  App.GlobalData.pay = 'TapTap';
  send(GameConst.DISPATCH_TO_SHOP, EntityType.DIAMOND);
  expect([tips, heard]).toEqual([[text(8017)], []]);
  // The restriction concerns diamonds alone, so the same shop opens for gold under the same
  // payment setting.
  send(GameConst.DISPATCH_TO_SHOP, EntityType.GOLD);
  expect(current()).toBe(SceneConsts.Shop);
});

test('the leader screen opens once, with the last figure, and only where the player still is', async () => {
  const figures: SpineSprite[] = [];
  vi.spyOn(SpineSprite.prototype, 'createSpine').mockImplementation(async function (this: SpineSprite) {
    // Each figure is kept in the order of creation, so that the test can tell the outdated first
    // one from the second.
    figures.push(this);
    return this;
  });
  const reclaim = vi.spyOn(SpineSprite.prototype, 'reclaim');
  userInfo.gender = Gender.FEMALE;
  stayAt('Home');
  send(GameConst.DISPATCH_TO_LEADER);
  send(GameConst.DISPATCH_TO_LEADER);
  // The mock answers through a promise. Two turns let it settle and let the code waiting for it go
  // on.
  await Promise.resolve();
  await Promise.resolve();
  expect(heard).toEqual([['Leader', userInfo, figures[1]]]);
  // Two messages made two figures, but only the second reaches the scene. The first has to be
  // given back through reclaim, whose contexts list the objects it was called on.
  expect([figures[1].spineId, reclaim.mock.contexts]).toEqual(['9000001', [figures[0]]]);

  send(GameConst.DISPATCH_TO_LEADER);
  // Home runs before any promise can settle. Whatever the last message set going must not pull the
  // player away from it afterwards.
  App.SceneManager.runScene(SceneConsts.Home);
  await Promise.resolve();
  await Promise.resolve();
  expect(current()).toBe(SceneConsts.Home);
});

// ---- Exploration

const token = 'a'.repeat(32);
/**
 * Enough of an answer for the scene to open. Each case adds its own token, or none.
 */
const start = { city: 'city003', layer: { lv: 1 }, monsters: [1], curLayer: 2, round: 3 };

// A token counts only in its full form. With 31 characters or in capitals it is dropped and the
// scene opens at once with an empty one; 32 small letters lead to a second question. After that
// confirmation, effects that are not mentioned count as an empty list rather than as unknown.
test.each<[given: Answer, confirmed: Answer | null, options: object]>([
  [{ exploreToken: token.slice(1) }, null, { exploreToken: '', pillEffectsProvided: false }],
  [
    { exploreToken: token.toUpperCase(), pillEffects: [7] },
    null,
    { exploreToken: '', pillEffectsProvided: true, pillEffects: [7] },
  ],
  [
    { exploreToken: token },
    { exploreToken: token },
    { exploreToken: token, pillEffectsProvided: true, pillEffects: [] },
  ],
])('an exploration that starts with %j', (given, confirmed, options) => {
  // An old token must not survive, even when the new answer brings none that can be used.
  userInfo.pillExploreToken = 'former';
  send(GameConst.DISPATCH_TO_EXPLORE, 'city003');
  questions.reply({ ...start, ...given });
  if (confirmed) questions.reply(confirmed);
  const scene = ['city003', { lv: 1 }, [1], 2, 3, { __exploreInitOptions: true, ...options }];
  expect(heard).toEqual([['Explore', userInfo, ...scene]]);
  expect(userInfo.pillExploreToken).toBe(confirmed ? token : '');
});

test('an answer without a place to explore counts as a failure', () => {
  send(GameConst.DISPATCH_TO_EXPLORE, 'city003');
  // The code alone says success, but without a city and the rest there is nothing to enter, so the
  // player gets the general error.
  questions.reply({ code: 200 });
  expect([tips, heard]).toEqual([['系统异常'], []]);
});

// A confirmation has to repeat the token that was asked about; another one of the right form fails
// too. After a lost connection no tip is expected here.
test.each<[string, Answer, string[]]>([
  ['is not confirmed', { code: 200, exploreToken: 'b'.repeat(32) }, ['系统异常']],
  ['is lost with the connection', { error: true, code: 500, connection: true }, []],
])('an exploration whose token %s does not begin', (_, answer, told) => {
  send(GameConst.DISPATCH_TO_EXPLORE, 'city003');
  questions.reply({ ...start, exploreToken: token });
  questions.reply(answer);
  expect([tips, heard]).toEqual([told, []]);
});

test('the first exploration is asked for three times, and completes the first steps once acknowledged', () => {
  Object.assign(userInfo, { onboardingV2: true, onboardingStage: OnboardingStage.NEED_FIRST_EXPLORE, isRecruit: true });
  const lost = { error: true, code: 500, timeout: true };
  send(GameConst.DISPATCH_TO_EXPLORE, 'city000', true);
  questions.reply(lost);
  // The first wait is 400 milliseconds and the second 800, so the check below finds nothing after
  // 799 and the third request after one more.
  machine.advance(400);
  questions.reply(lost);
  machine.advance(799);
  expect(questions.list).toEqual([]);
  machine.advance(1);
  questions.reply({ ...start, battleId: 'b1' });
  // The scene opens without waiting for the acknowledgement, and the battle's id is kept with the
  // player until that has been dealt with.
  expect([current(), userInfo.onboardingBattleId]).toEqual([SceneConsts.Explore, 'b1']);

  expect(questions.list[0]).toMatchObject({ route: 'city.cityHandler.ackFirstExplore', body: { battleId: 'b1' } });
  questions.reply({ onboardingStage: 30 });
  expect(userInfo.onboardingStage).toBe(30);
  send(GameConst.DISPATCH_TO_EXPLORE, 'city000', true);
  questions.reply({ ...start, battleId: 'b2' });
  // The stage comes as text and is stored as a number. Zero ends the first steps, which also
  // clears the battle's id and the mark of a recruit.
  questions.reply({ onboardingStage: '0' });
  expect(userInfo).toMatchObject({ onboardingStage: 0, onboardingBattleId: '', isRecruit: false });
});

test('after three lost requests, or one without monsters, the first exploration is given up', () => {
  Object.assign(userInfo, { onboardingV2: true, onboardingStage: OnboardingStage.NEED_FIRST_EXPLORE });
  send(GameConst.DISPATCH_TO_EXPLORE);
  // Each pause is longer than the waits of 400 and 800 milliseconds, so the next attempt is
  // certainly due. After the third loss the list stays empty, and the tip comes in spite of the
  // connection flag.
  for (let i = 0; i < 3; i++) {
    questions.reply({ error: true, code: 500, connection: true });
    machine.advance(2000);
  }
  send(GameConst.DISPATCH_TO_EXPLORE);
  // An answer did arrive here, so it is not asked for again: one reply without monsters already
  // gives the second tip.
  questions.reply({ code: 200, battleId: 'b1' });
  expect([tips, questions.list, heard]).toEqual([['系统异常', '系统异常'], [], []]);
});

// ---- Windows

const { CHALLENGE } = ArenaType;
// biome-ignore format: a row a case
test.each<[message: number, args: unknown[], route: string, answer: Answer, window: number, shown: unknown[]]>([
  [GameConst.DISPATCH_SHOW_UNION, [], 'city.cityHandler.unionInfo', {}, ViewConst.HomeUnion, ['userInfo', []]],
  [GameConst.DISPATCH_SHOW_CRUSADE, [], 'city.cityHandler.bossInfo', { boss: [1] }, ViewConst.HomeCrusade, [[1]]],
  [GameConst.DISPATCH_SHOW_CHALLENGE_WIN, [], 'city.cityHandler.challengeOppos', { chars: [1] }, ViewConst.ChallengeWin, ['userInfo', [1]]],
  [GameConst.DISPATCH_SHOW_COMPLAIN, ['p1'], 'char.charHandler.getSimpleInfo', { char: { id: 'c1', lv: 5 }, name: 'Li' }, ViewConst.CommonComplain, [{ id: 'p1', lv: 5 }, 'Li']],
  [GameConst.DISPATCH_SHOW_AMULET_DESP, ['a1'], 'char.charHandler.getAmuletDesp', { amulet: 1 }, ViewConst.CommonAmuletDesp, ['userInfo', 1]],
  [GameConst.DISPATCH_SHOW_BAG, [], 'bag.bagHandler.getPlayerBagItems', { items: null }, ViewConst.BagWin, [[]]],
  [GameConst.DISPATCH_SHOW_CHALLENGE_INIT, ['p1', 'Li', ChallengeType.CLAN_SPAR], 'clan.clanHandler.sparInfo', { data: { chars: [1] } }, ViewConst.ChallengeInit, ['userInfo', [1], CHALLENGE, 'p1', 0, 'Li', 'clan_spar']],
  [GameConst.DISPATCH_SHOW_CHALLENGE_INIT, ['p1', 'Li', ChallengeType.DAILY], 'city.cityHandler.challengeInfo', { chars: [1], total: '70' }, ViewConst.ChallengeInit, ['userInfo', [1], CHALLENGE, 'p1', 70, 'Li', 'daily']],
])(
  'message %i with %j opens its window, and none after a failed answer',
  (message, args, route, answer, key, shown) => {
    // The rows also fix some conversions: a total of '70' reaches the window as the number 70, a
    // missing one as 0, items of null as an empty list, and the complaint carries the id that was
    // asked for, p1, instead of c1.
    const window = windowAt(key);
    send(message, ...args);
    expect(questions.list[0].route).toBe(route);
    // The failure comes first, so the second message also proves that a failed question doesn't
    // block the next one.
    questions.reply({ error: true, code: 500 });
    expect([tips, window.opened.mock.calls]).toEqual([['系统异常'], []]);
    send(message, ...args);
    questions.reply(answer);
    // The table is built before any test has a player, so it holds the word userInfo, which is
    // exchanged here for the real object.
    expect(window.opened.mock.calls).toEqual([[key, ...shown.map((arg) => (arg === 'userInfo' ? userInfo : arg))]]);
  },
);

test('no fight begins against nobody, nor one that was asked for in another scene', () => {
  const window = windowAt(ViewConst.ChallengeInit);
  const challenge = () => send(GameConst.DISPATCH_SHOW_CHALLENGE_INIT, 'p1', 'Li', ChallengeType.DAILY);
  challenge();
  // An answer without an opponent is told like error 500, although its own code is 200.
  questions.reply({ code: 200, chars: null });
  expect(tips).toEqual([text(500)]);
  challenge();
  // The scene changes while the question is open. The answer does bring an opponent, but it
  // belongs to a place the player has left.
  stayAt('Assault');
  questions.reply({ chars: [1] });
  expect(window.opened).not.toHaveBeenCalled();
});

test('an assault begins with both sides face to face', () => {
  const window = windowAt(ViewConst.HomeAssaultInit);
  // The opponents come along with the message, so the window is expected at once, without an
  // answer from the server.
  send(GameConst.DISPATCH_SHOW_ASSAULT_INIT, 'city003', [{ id: 'x' }]);
  const shown = [userInfo, [{ id: 'x' }], ArenaType.ASSAULT, 'city003'];
  expect(window.opened.mock.calls).toEqual([[ViewConst.HomeAssaultInit, ...shown]]);
});

test('of two opponents the one tapped last is fought', () => {
  const window = windowAt(ViewConst.ChallengeInit);
  const heard = vi.fn();
  for (const id of ['p1', 'p2']) {
    // The callback learns whether its own window has opened, and it is called for the overtaken
    // question too. The local name hides the shared list of the same name.
    send(GameConst.DISPATCH_SHOW_CHALLENGE_INIT, id, 'Li', ChallengeType.DAILY, (isOpen: boolean) => heard(id, isOpen));
  }
  // Reversing the list lets the answer for p2 arrive first. The one for p1 comes after the window
  // has opened and must not open it again.
  questions.list.reverse();
  questions.reply({ chars: [2] });
  questions.reply({ chars: [1] });
  // Behind the key, the player, the opponents and the kind of arena, the fifth argument is the
  // opponent's id.
  expect(window.opened.mock.calls.map((args) => args[4])).toEqual(['p2']);
  expect(heard.mock.calls).toEqual([
    ['p2', true],
    ['p1', false],
  ]);
});

test("a partner's card shows him with the player's percentages, which stay as they are", () => {
  const window = windowAt(ViewConst.CommonCharDesp);
  userInfo.propBuffs = { atk: 10 };
  send(GameConst.DISPATCH_SHOW_CHAR_DESP, 'c1');
  const equipment = { weapon: { itemId: '10011001', atk: 100, buff1: 'atk', buff1Val: 5 } };
  questions.reply({ char: { id: 'c1', itemId: '102001', atk: 100, equipment } });
  const partner = window.opened.mock.calls[0][2] as JoinerInfo;
  // The weapon brings a percentage of its own for the same property. The card must not write it
  // into the player's propBuffs, so these are still 10 at the end.
  expect([partner.id, partner.addAtk, userInfo.propBuffs]).toEqual(['c1', 20, { atk: 10 }]);
});

test('an amulet has a card of its own', () => {
  const [item, amulet] = [windowAt(ViewConst.CommonAccessory), windowAt(ViewConst.CommonAmuletDesp)];
  send(GameConst.DISPATCH_SHOW_ACCESSORY_INFO, { type: 'horse' });
  send(GameConst.DISPATCH_SHOW_ACCESSORY_INFO, { type: 'amulet' });
  expect([item.opened.mock.calls, amulet.opened.mock.calls.length]).toEqual([
    [[ViewConst.CommonAccessory, userInfo, { type: 'horse' }]],
    1,
  ]);
  // The horse's card was open until then. Showing the amulet takes it away, so the two never lie
  // over each other here.
  expect(App.ViewManager.isShow(ViewConst.CommonAccessory)).toBe(false);
});

test('a change of power shows with its sign; none takes the former one away', () => {
  const window = windowAt(ViewConst.CommonTotalChg);
  userInfo.total = 1000;
  send(GameConst.DISPATCH_SHOW_TOTAL_CHG, 880);
  send(GameConst.DISPATCH_SHOW_TOTAL_CHG, 1035);
  // The message carries the former total, and the change is the present one minus that: 1000 - 880
  // = 120 and 1000 - 1035 = -35.
  expect(window.opened.mock.calls.map(([, change]) => change)).toEqual([120, -35]);
  send(GameConst.DISPATCH_SHOW_TOTAL_CHG, 1000);
  expect(App.ViewManager.isShow(ViewConst.CommonTotalChg)).toBe(false);
});

test('an open list of opponents is refreshed in place', () => {
  const window = windowAt(ViewConst.ChallengeWin);
  send(GameConst.DISPATCH_REFRESH_CHALLENGE_WIN);
  questions.reply({ chars: [1] });
  send(GameConst.DISPATCH_REFRESH_CHALLENGE_WIN);
  questions.reply({ chars: [2] });
  // The first answer opens the window, since it was not shown yet. The second only hands the new
  // list to loadList, and the window is not opened again.
  expect([window.opened.mock.calls.length, window.loadList.mock.calls]).toEqual([1, [[[2]]]]);
});

test('a feature with windows of its own hears that it is wanted', () => {
  send(GameConst.DISPATCH_SHOW_MAIL);
  send(GameConst.DISPATCH_SHOW_CITY);
  // Only the city asks the server first; the mail feature has been told already, without any
  // answer.
  questions.reply({ cities: ['city000'] });
  expect(heard).toEqual([
    ['Mail', GameConst.MAIL_INIT, userInfo],
    ['City', GameConst.CITY_SHOW, userInfo, ['city000']],
  ]);
});

// ---- Offline rewards

const reward = (itemId: string, val: number, quality = 1) => ({ itemId, val, quality });
// biome-ignore format: a row a case
test.each<[bonus: OfflineBonus, rewards: object[], profile: object, messages: number[]]>([
  [{ cultivationExp: 1234.9, gold: 500, nowGold: 12500 }, [reward('700001', 1234), reward('iconGold', 500)], { gold: 12500, exp: 3 }, [GameConst.COMMON_REFRESH_CURRENCY]],
  [{ exp: 9, nowExp: 109, nowLv: 4, lottery: 2, nowLottery: 8 }, [reward('iconExp', 9), reward('703002', 2)], { lottery: 8, leader: { exp: 109, lv: 4 } }, [GameConst.COMMON_REFRESH_EXP]],
  [{ gold: 500, exp: 9, lottery: 1 }, [reward('iconExp', 9), reward('iconGold', 500), reward('703002', 1)], { gold: 100, lottery: 6, leader: { exp: 1, lv: 1 } }, [GameConst.COMMON_REFRESH_CURRENCY, GameConst.COMMON_REFRESH_EXP]],
  [{ items: [{ itemId: 1, val: 2.5, quality: 7 }, { itemId: '2', val: '3', quality: 'x' }, { itemId: '3', val: 0 }, { val: 4 }, null]}, [reward('1', 2, 4), reward('2', 3)], {}, []],
  [{ gold: 0, exp: 0, items: null }, [], { gold: 100 }, []],
])('of the offline rewards %j', (bonus, rewards, profile, messages) => {
  const window = windowAt(ViewConst.Bonus);
  // These starting values show where the new totals come from: only fields such as nowGold replace
  // them. Gold of 500 without nowGold is shown as a reward, but the player's gold stays at 100.
  Object.assign(userInfo, { gold: 100, lottery: 6, exp: 3, leader: Object.assign(new JoinerInfo(), { exp: 1 }) });
  stayAt('Home');
  send(GameConst.DISPATCH_SHOW_OFFLINE_BONUS, bonus);
  // Amounts lose their fraction, 1234.9 becoming 1234. A quality of 7 is held at 4 and an
  // unreadable one becomes 1. Entries without an id or with an amount of 0 are left out, and when
  // nothing remains no window opens.
  expect(window.opened.mock.calls).toEqual(rewards.length ? [[ViewConst.Bonus, rewards, '离线奖励']] : []);
  expect(userInfo).toMatchObject(profile);
  // Currency and experience each send one message, in this order. Items and lottery tickets alone
  // send none to the scene.
  expect(heard).toEqual(messages.map((message) => ['Home', message]));
});

test('before there is a leader, experience is no reward', () => {
  const window = windowAt(ViewConst.Bonus);
  // The new player of this test has no leader to receive the experience, so the only reward falls
  // away and the window stays closed.
  send(GameConst.DISPATCH_SHOW_OFFLINE_BONUS, { exp: 9, nowExp: 109 });
  expect(window.opened).not.toHaveBeenCalled();
});

// ---- Bag

const item = { id: 'i1', itemId: '705101', name: '青灵草' };

// biome-ignore format: a row a case
test.each<[answer: Answer, tip: string, refreshes: boolean]>([
  [{ remainingOnlineSeconds: 3601 }, '使用成功，剩余有效时长1小时1分钟。', true],
  [{ remainingOnlineSeconds: 3599 }, '使用成功，剩余有效时长1小时。', true],
  [{ error: true, reason: 'PILL_EFFECT_CONFLICT', remainingOnlineSeconds: 59 }, '当前正在使用丹药，离丹药失效还有1分钟。', true],
  [{ error: true, key: 'REQUEST_TIMEOUT', timeout: true }, '系统异常', false],
])('a pill that is answered with %j', (answer, tip, refreshes) => {
  const window = { finishUse: vi.fn() };
  userInfo.pillExploreToken = token;
  // The token is sent along only while the exploration is the current scene; the player's having
  // one is not enough.
  stayAt('Explore');
  send(GameConst.BAG_USE_PILL, item, 2, 'pill-1-2', window);
  const body = { itemId: '705101', quantity: 2, requestId: 'pill-1-2', exploreToken: token };
  expect(questions.list[0]).toMatchObject({ route: 'bag.bagHandler.usePill', body });
  questions.reply(answer);
  // The window is told of every outcome, a timeout included, together with the request id it had
  // given.
  expect([window.finishUse.mock.calls, tips]).toEqual([[['pill-1-2', answer]], [tip]]);
  // A conflict refreshes the displayed time just as a success does. The timeout knows nothing of
  // an effect and leaves the display alone.
  expect(heard).toEqual(refreshes ? [['Explore', GameConst.COMMON_REFRESH_PILL_TIME, answer]] : []);
});

test('outside an exploration a pill is not credited to one', () => {
  userInfo.pillExploreToken = token;
  // No window is passed this time, which is allowed: the use of a pill doesn't depend on one.
  send(GameConst.BAG_USE_PILL, item, 1, 'pill-1-2');
  expect(questions.list[0].body).toMatchObject({ exploreToken: '' });
});

// ---- The shell

test.each([
  ['APP_RESUME', 'onAppResume', []],
  ['VIDEO_REWARD_50', 'reconnect', [ResumeType.VIDEOREWARD, { per: '50' }]],
  ['LOTTERY_VIDEO_REWARD_20', 'reconnect', [ResumeType.LOTTERYVIDEOREWARD, { per: '20' }]],
  ['APP_RESUMED', null, []],
])('when the shell says %s', (said, operation, args) => {
  const calls: unknown[] = [];
  // Name and arguments go into the list as two entries, which is the form expected below. With
  // void the mock returns nothing, whatever push gives back.
  vi.spyOn(hub.resumeCheck, 'onAppResume').mockImplementation((...given) => void calls.push('onAppResume', given));
  vi.spyOn(hub.reconnection, 'reconnect').mockImplementation((...given) => void calls.push('reconnect', given));
  installNativeBridge();
  // The shell's words cross the bridge in base64. They have to match as a whole, so APP_RESUMED
  // sets nothing going, and the number at the end of a reward message is passed on as text.
  Reflect.get(globalThis, '__nativeCallExternalInterface')('sendToJS', btoa(said));
  expect(calls).toEqual(operation ? [operation, args] : []);
});
