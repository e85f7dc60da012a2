/*
 * Plays whole sessions against a manual platform and a manual server: losing the connection,
 * reconnecting, pausing, being kicked, signing out. Each test begins signed in, with a leader, on
 * the home scene; it then changes the server's replies, sends messages to the hub and lets time
 * pass. Results are read from the open views, the current scene, the stored values, the profile
 * and the server's log. Time moves only when a test moves it, so the waits in the tests mark the
 * limits that the session keeps. Controllers and views are loaded once for the file, which is why
 * every test ends its session and closes all views.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { ResumeType } from '#consts/ResumeType';
import { SceneConsts } from '#consts/SceneConsts';
import { ViewConst } from '#consts/ViewConst';
import { ManualPlatform } from '#engine/ManualPlatform';
import { installNativeBridge } from '#engine/nativeBridge';
import { platform } from '#engine/platform';
import { stage } from '#engine/Stage';
import { App, type GlobalData } from '#framework/App';
import { BaseScene } from '#framework/BaseScene';
import { LayerManager } from '#framework/LayerManager';
import type { UserInfo } from '#model/UserInfo';
import { nextTurn } from '#net/Freshness';
import { noteLeader } from '#rules/leaderNews';
import { UserinfoUtils } from '#rules/UserinfoUtils';
import { enterGame } from '#session/connection/enterGame';
import type { Hub } from '#session/connection/Hub';
import { features } from '#session/features';
import { LoginController } from '#session/login/LoginController';
import { LoginScene } from '#session/login/LoginScene';
import { loadGame } from '#session/login/loadGame';
import { ManualServer } from '#standin/server/ManualServer';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';
import { PlainController } from '#test/PlainController';
import { tap } from '#test/tap';
import type { UIComponent } from '#ui/UIComponent';
import { UIText } from '#ui/UIText';

const GATE = 'gate.gateHandler.queryEntry';
const AUTH = 'connector.entryHandler.authLogin';
const STEP = 'connector.entryHandler.loadLoginStep';
const SYNC = 'connector.timeSyncHandler.timeSync';
const CHECK = 'player.playerHandler.chk';
const FIRST_ASSAULT = 'city.cityHandler.getFirstAssault';
const gateUrl = 'wss://gate.test:1';

/**
 * A home map with nothing but the two layers, so that no request of a real map gets into the
 * server's log.
 */
class HomeScene extends BaseScene {
  override onEnter(): void {
    this.addLayer(LayerManager.UI_Main);
    this.addLayer(LayerManager.UI_Popup);
  }
}

let machine: ManualPlatform;
let restore: () => void;
let server: ManualServer;
let hub: Hub;
let userInfo: UserInfo;
let clock = 0;

beforeAll(async () => {
  await loadGame();
  await useGameScreens();
  useGameTables();
  App.GlobalData = { SocketServer: 'gate.test', SocketPort: '1', channel: 1, version: '0.1' } as GlobalData;
  App.SceneManager.register(SceneConsts.Login, new LoginScene());
  App.SceneManager.register(SceneConsts.Home, new HomeScene());
  App.ControllerManager.register(ControllerConst.Login, new LoginController());
});

/** A player with a leader stands on the home map. */
beforeEach(async () => {
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.spyOn(console, 'error').mockReturnValue();
  [machine, restore] = ManualPlatform.install();
  // The hub outlives a test, and its clock never goes back.
  machine.time = clock += 1e6;
  server = new ManualServer();
  // The sign-in walks through these in order: the gate names the connector, the connector answers
  // with the player and a plan, and each step of the plan is loaded by itself. A reply may also be
  // a function, which runs when the question arrives, or undefined, which means silence.
  server.replies = {
    [GATE]: { host: 'connector.test', port: 2 },
    [AUTH]: { id: 'p1', player: { name: '甲', lv: 3, exp: 50, head: 'h1' }, loadPlan: [{ step: 'all' }] },
    [STEP]: { data: { userData: { fighter: [{ id: 'c1', leader: 1, hp: 10 }], building: [], alchemyLv: 4 } } },
    [SYNC]: { T: 5000 },
    [CHECK]: {},
  };
  // The account in the answer is taken from the form, so that one handler serves whichever account
  // a test signs in.
  machine.answerForm = (_, form) =>
    JSON.stringify({ code: 200, account: /account=(\w+)/.exec(form)?.[1], token: 't', timeStamp: 1 });
  await signIn('acc');
  hub = App.ControllerManager.getController<Hub>(ControllerConst.Dispatch)!;
  userInfo = hub.userInfo;
});

// The session ends while the manual platform is still installed; restore comes last, so that
// nothing of the session runs on against another platform.
afterEach(() => {
  hub.signOut.endSession();
  App.ViewManager.closeAll();
  vi.restoreAllMocks();
  restore();
});

/**
 * Signs in with a stored token, without a code. The log is emptied at the end, so that a test
 * counts only what it causes itself.
 */
async function signIn(account: string): Promise<void> {
  for (const [key, value] of Object.entries({ account, channel: '1', platToken: 'plat' }))
    machine.stored.set(key, value);
  App.SceneManager.runScene(SceneConsts.Login);
  await server.settle();
  App.SceneManager.runScene(SceneConsts.Home);
  server.takeLog();
}

/**
 * Plays the time in slices of at most 100 ms and lets the server answer after each, so that timers
 * and answers alternate as in a running game. 250 ms become slices of 100, 100 and 50; one big
 * step would run many timers before the first answer.
 */
async function pass(ms: number): Promise<void> {
  for (let left = ms; left > 0; left -= 100) {
    playFrames(machine, Math.min(100, left));
    await server.settle();
  }
}

const isOpen = (view: keyof typeof ViewConst) => App.ViewManager.isShow(ViewConst[view]);
const scene = () => App.SceneManager.getCurrScene();
const tell = (message: number, ...args: unknown[]) => hub.applyFunc(message, ...args);

/** How often the client has gone to the gate since the last look at the log. */
const attempts = () => server.takeLog().filter((entry) => entry === gateUrl).length;

test('a lost connection comes back behind the game, which keeps what the session knows better', async () => {
  userInfo.exp = 70;
  userInfo.head = 'h2';
  userInfo.alchemyLv = 5;
  // This answer has no level, experience or head. The level stays 3, the experience stays at the
  // 70 reached since the sign-in, and the alchemy level stays 5 although the loaded step still
  // says 4. Only the gold is new.
  server.replies[AUTH] = { id: 'p1', player: { name: '甲', gold: 9 }, loadPlan: [{ step: 'all' }] };
  const epoch = userInfo.cultivationMutationEpoch;
  server.drop();
  expect([App.connected, isOpen('CommonOffline'), scene()]).toEqual([false, true, SceneConsts.Home]);
  await pass(3000);
  expect([App.connected, isOpen('CommonOffline'), isOpen('CommonReconnect')]).toEqual([true, false, false]);
  expect(userInfo).toMatchObject({ gold: 9, lv: 3, exp: 70, head: 'h2', alchemyLv: 5 });
  expect(userInfo.cultivationMutationEpoch).toBe(epoch + 1);
  expect([scene(), machine.stored.get('platToken')]).toEqual([SceneConsts.Home, 'plat']);
  // One more second shows that the questions for the server time have started again on the new
  // connection.
  await pass(1000);
  expect(server.log.at(-1)).toBe(SYNC);
});

test('a first battle that the server refuses after a lost connection can be asked for again', async () => {
  // Stage 20 makes the return ask for the first battle. The refusal ends in an alert and not in
  // the offline window, since the connection itself is fine.
  server.replies[AUTH] = { loadPlan: [{ step: 'all' }], onboardingV2: true, onboardingStage: 20 };
  server.replies[FIRST_ASSAULT] = { error: true, code: 503 };
  server.drop();
  await pass(3000);
  expect([isOpen('CommonOffline'), isOpen('CommonAlert')]).toEqual([false, true]);
  // The reply has to change before the tap, because the button asks again at once.
  server.replies[FIRST_ASSAULT] = { chars: [], battleId: 'b2' };
  tap(App.ViewManager.getView(ViewConst.CommonAlert)!.getRootUI()!.get('btnExcute'));
  await pass(100);
  expect([isOpen('CommonAlert'), userInfo.onboardingBattleId]).toEqual([false, 'b2']);
});

test.each([
  ['a city', 'City', 'Home'],
  ['the clan', 'Clan', 'Clan'],
  ['the comic', 'Cartoon', 'Cartoon'],
  ['the choice of a leader', 'Guild', 'Guild'],
] as const)('a connection that is lost in %s costs nobody the session', async (_, place, destination) => {
  class Place extends BaseScene {}
  App.SceneManager.register(SceneConsts[place], new Place());
  App.SceneManager.runScene(SceneConsts[place]);
  // The places that a player is to stay in are tried without a leader. The loaded step brings no
  // fighter either, so the return finds nobody to send home and leaves the scene alone. In the
  // city the leader is there, and the way back leads to the home map.
  if (place === destination) {
    userInfo.leader = null;
    server.replies[STEP] = { data: { userData: { fighter: [], building: [] } } };
  }
  server.replies['city.cityHandler.getInfo'] = { cities: [] };
  server.drop();
  await pass(3100);
  expect([App.connected, scene(), isOpen('CommonOffline')]).toEqual([true, SceneConsts[destination], false]);
  expect(machine.stored.get('platToken')).toBe('plat');
});

// The scene is entered once before the loss and once on the way back. The connection drops before
// the first question can be answered, so the single call of show belongs to the second entry: its
// answer must not be dropped as something from before the reconnect.
test('what the place of return asks for at its opening is shown', async () => {
  const show = vi.fn();
  class Shop extends BaseScene {
    override onEnter(): void {
      hub.ask('bag.bagHandler.unsealInfo', {}, { show });
    }
  }
  features.Shop = { Controller: PlainController, Scene: Shop };
  tell(GameConst.DISPATCH_TO_SHOP);
  server.replies['bag.bagHandler.unsealInfo'] = { info: {} };
  server.drop();
  await pass(3100);
  expect(show).toHaveBeenCalledOnce();
});

// The first loss happens while the settings are closed, and nothing is asked. The second one finds
// them open, and their handler throws: the reconnect has to finish all the same.
test('after a reconnect a view that still shows asks anew', async () => {
  const ask = vi.spyOn(App.ViewManager.getView(ViewConst.Setting)!, 'onReconnect');
  server.drop();
  await pass(3100);
  expect(ask).not.toHaveBeenCalled();
  tell(GameConst.DISPATCH_SHOW_SETTING);
  ask.mockImplementation(() => {
    throw new Error('a fault of the game');
  });
  server.drop();
  await pass(3100);
  expect(ask).toHaveBeenCalledOnce();
  expect([App.connected, isOpen('CommonOffline')]).toEqual([true, false]);
});

// The pause gives up the reconnect while its form is still on the way. The late answer puts 'next'
// in the place of 'plat' in the storage, and the resume sends it. Without that the second form
// would carry the used token again.
test('a new token that comes too late for its reconnect serves the next one', async () => {
  const sent: string[] = [];
  // Holds the resolver of the latest form, so that the test decides when the account server
  // answers.
  let answer = (_: string) => {};
  platform.postForm = (_, form) => {
    sent.push(/platToken=(\w+)/.exec(form)![1]);
    return new Promise((resolve) => (answer = resolve));
  };
  tell(GameConst.DISPATCH_TO_RECONNECT, ResumeType.VIDEOREWARD);
  await server.settle();
  tell(GameConst.DISPATCH_APP_PAUSE);
  answer('{"code":200,"platToken":"next","token":"t","timeStamp":1}');
  await server.settle();
  tell(GameConst.DISPATCH_APP_RESUME);
  await server.settle();
  expect(sent).toEqual(['plat', 'next']);
});

// The first attempt comes after 3 seconds and fails, which brings the offline window back. The
// next 17 seconds see exactly one more. After the player has left, even a minute brings none, and
// his token is kept for the next sign-in.
test('while the server is out of reach the player sees one attempt after another, or leaves', async () => {
  server.isReachable = false;
  server.drop();
  await pass(3000);
  expect([attempts(), isOpen('CommonReconnect'), isOpen('CommonOffline')]).toEqual([1, false, true]);
  await pass(12_000);
  await pass(5000);
  expect(attempts()).toBe(1);
  await pass(13_000);

  tap(App.ViewManager.getView(ViewConst.CommonOffline)!.getRootUI()!.get('btnExcute'));
  await pass(1000);
  expect([scene(), isOpen('Login'), isOpen('CommonOffline')]).toEqual([SceneConsts.Login, true, false]);
  expect(machine.stored.get('platToken')).toBe('plat');
  // Reading the log empties it, so this call throws away the attempts from before the player left.
  attempts();
  await pass(60_000);
  expect(attempts()).toBe(0);
});

// The codes 501, 502 and 4005 are among those that refusesToken knows: they lead to the sign-in
// and clear the token. The other rows say nothing against the token, so the player stays on the
// home map with the offline window and can try again.
test.each<[string, object, boolean]>([
  ['a wrong token', { error: true, code: 501 }, true],
  ['an account in disorder', { error: true, code: 502 }, true],
  ['a frozen account', { error: true, code: 4005 }, true],
  ['a failure of the server', { error: true, code: 500 }, false],
  ['no plan', { id: 'p1' }, false],
  ['a plan that brings no data', { id: 'p1', loadPlan: [{ step: 'finalize' }] }, false],
])('a reconnect that meets %s', async (_, answer, endsSession) => {
  server.replies[AUTH] = answer;
  server.replies['connector.entryHandler.finishLogin'] = {};
  server.drop();
  await pass(3500);
  expect([scene(), isOpen('Login')]).toEqual(endsSession ? [SceneConsts.Login, true] : [SceneConsts.Home, false]);
  expect([isOpen('CommonOffline'), machine.stored.get('platToken')]).toEqual([!endsSession, endsSession ? '' : 'plat']);
});

test('a reconnect takes no more than 15 seconds, and nothing that comes later counts', async () => {
  let finish = () => {};
  // The gate leaves this question and the later ones without an answer. The function kept in
  // finish breaks the connection after the time is up, and that must not bring the reconnect
  // window back.
  server.replies[GATE] = () => {
    server.replies[GATE] = undefined;
    finish = () => server.drop();
    return undefined;
  };
  server.drop();
  await pass(3000 + 12_000);
  expect([App.connected, isOpen('CommonOffline'), isOpen('CommonReconnect')]).toEqual([false, true, false]);
  finish();
  await pass(100);
  expect(isOpen('CommonReconnect')).toBe(false);
});

// Right after a reconnect a plain request changes nothing. With VIDEOREWARD it does, but two such
// requests in a row share one attempt.
test('a young connection is good enough, unless a video has earned a reward', async () => {
  server.drop();
  await pass(3100);
  attempts();
  tell(GameConst.DISPATCH_TO_RECONNECT);
  await server.settle();
  expect(attempts()).toBe(0);
  tell(GameConst.DISPATCH_TO_RECONNECT, ResumeType.VIDEOREWARD);
  tell(GameConst.DISPATCH_TO_RECONNECT, ResumeType.VIDEOREWARD);
  await server.settle();
  expect([attempts(), App.connected]).toEqual([1, true]);
});

test('a player who has to sign in again reads why, on the sign-in screen', async () => {
  server.replies[AUTH] = { error: true, code: 502 };
  server.drop();
  await pass(3100);
  // Takes the popup layer and all that lies above it. A reason that was shown further down would
  // be hidden by the sign-in screen and wouldn't be found here.
  const above = stage.children.slice(stage.children.indexOf(LayerManager.UI_Popup));
  const texts = above.flatMap((one) => (one as UIComponent).find?.('txtTip', UIText)?.text ?? []);
  expect([isOpen('Login'), texts]).toEqual([true, ['账号状态异常，请重新登录或联系客服']]);
});

// Nothing is awaited: the sign-in screen has to be there as soon as the message has been handled.
test('without a token there is nothing to reconnect with', async () => {
  machine.stored.set('platToken', '');
  tell(GameConst.DISPATCH_TO_RECONNECT);
  expect([scene(), isOpen('Login')]).toEqual([SceneConsts.Login, true]);
});

// The last child of the stage lies on top. The offline window has to keep that place after the
// alert has opened, or the player couldn't reach its button.
test('no window that opens by itself covers the offline window', async () => {
  server.drop();
  await pass(1000);
  const notice = App.ViewManager.getView(ViewConst.CommonOffline)!.getRootUI();
  App.ViewManager.openWin(ViewConst.CommonAlert, '返回九州', '胜利');
  await pass(500);
  expect(stage.children.at(-1)).toBe(notice);
  await pass(1600);
  expect([App.connected, isOpen('CommonOffline')]).toEqual([true, false]);
});

// The waits add up to 3.1 seconds, with the change of scene in between. One attempt by then shows
// that the change neither cancels the wait nor starts it afresh.
test('the next scene takes neither the offline window away nor the attempts with it', async () => {
  server.drop();
  await pass(1000);
  App.SceneManager.runScene(SceneConsts.Home);
  const top = stage.children.at(-1);
  expect([isOpen('CommonOffline'), top?.label]).toEqual([true, 'cmpAlertWin']);
  await pass(2100);
  expect([attempts(), App.connected]).toEqual([1, true]);
});

// This trip puts a busy cover on the stage while the server is silent, as another test shows. The
// offline window has to lie above it.
test('a trip that begins while the connection is lost leaves the notice in reach', async () => {
  server.drop();
  tell(GameConst.DISPATCH_TO_HOME, undefined, true);
  await pass(500);
  expect(stage.children.at(-1)?.label).toBe('cmpAlertWin');
});

// Being online again is no reason to connect while the app is paused: 30 seconds bring no attempt.
// The resume brings one within 600 ms.
test('a network that comes back in the background waits for the resume too', async () => {
  server.isReachable = false;
  server.drop();
  tell(GameConst.DISPATCH_APP_PAUSE);
  attempts();
  machine.goOnline();
  await pass(30_000);
  expect(attempts()).toBe(0);
  server.isReachable = true;
  tell(GameConst.DISPATCH_APP_RESUME);
  await pass(600);
  expect([attempts(), App.connected]).toEqual([1, true]);
});

// Neither window nor attempt appears during the pause. The resume connects without the usual wait
// of 3 seconds, since the test lets no time pass after it.
test('a loss in the background waits for the resume', async () => {
  tell(GameConst.DISPATCH_APP_PAUSE);
  server.drop();
  await pass(20_000);
  expect([isOpen('CommonOffline'), attempts()]).toEqual([false, 0]);
  tell(GameConst.DISPATCH_APP_RESUME);
  await server.settle();
  expect([attempts(), App.connected]).toEqual([1, true]);
});

// The one attempt in the log is from before the pause. The 20 seconds after it add none and open
// no window, though the server can't be reached.
test('a pause ends a reconnect, and the resume begins another', async () => {
  server.isReachable = false;
  tell(GameConst.DISPATCH_TO_RECONNECT);
  tell(GameConst.DISPATCH_APP_PAUSE);
  await pass(20_000);
  expect([isOpen('CommonOffline'), attempts()]).toEqual([false, 1]);
  server.isReachable = true;
  tell(GameConst.DISPATCH_APP_RESUME);
  await server.settle();
  expect([App.connected, isOpen('CommonReconnect')]).toEqual([true, false]);
});

test('an app that was hidden during its first sign-in keeps quiet until it is back', async () => {
  hub.signOut.endSession();
  // With the former hub gone, the sign-in has to make a new one, which starts on a platform that
  // is already hidden and has never been told of a pause.
  App.ControllerManager.unregister(ControllerConst.Dispatch);
  machine.hidden = true;
  await signIn('acc');
  hub = App.ControllerManager.getController<Hub>(ControllerConst.Dispatch)!;
  await pass(5000);
  server.drop();
  await pass(60_000);
  expect([server.takeLog(), isOpen('CommonOffline')]).toEqual([[], false]);
  tell(GameConst.DISPATCH_APP_RESUME);
  await pass(1100);
  expect([attempts(), App.connected]).toEqual([1, true]);
});

// The second resume comes 200 ms after the first and adds no question of its own: the log holds a
// single check. Once that is answered, the questions for the server time go on.
test('after a resume one answer shows that the connection lives', async () => {
  tell(GameConst.DISPATCH_APP_PAUSE);
  tell(GameConst.DISPATCH_APP_RESUME);
  machine.advance(200);
  tell(GameConst.DISPATCH_APP_RESUME);
  await pass(600);
  expect(server.takeLog()).toEqual([CHECK]);
  await pass(1000);
  expect(server.takeLog()).toEqual([SYNC]);
});

// Both checks go out within 3.1 seconds. Soon after the second has stayed unanswered the client
// connects anew, without the wait that follows a plain loss.
test('after a resume two questions without an answer lead to a reconnect', async () => {
  server.replies[CHECK] = undefined;
  tell(GameConst.DISPATCH_APP_PAUSE);
  tell(GameConst.DISPATCH_APP_RESUME);
  await pass(3100);
  expect(server.takeLog()).toEqual([CHECK, CHECK]);
  await pass(200);
  expect([attempts(), App.connected]).toEqual([1, true]);
});

// Each row looks one second before its limit and again just after it. Silence is borne for more
// than 11 seconds and no longer than 12.1; errors are borne for more than 2 and no longer than
// 3.1.
test.each<[string, object | undefined, number]>([
  ['silence', undefined, 12],
  ['errors', { error: true, code: 503 }, 3],
])('%s in place of the server time opens the offline window', async (_, answer, seconds) => {
  server.replies[SYNC] = answer;
  await pass((seconds - 1) * 1000);
  expect([isOpen('CommonOffline'), App.connected]).toEqual([false, true]);
  await pass(1100);
  expect([isOpen('CommonOffline'), App.connected]).toEqual([true, false]);
});

// The busy cover is still there after 11.9 seconds and gone after 12.1. The offline window stays
// shut, because one unanswered scene doesn't mean a lost connection.
test('nobody waits for ever for a scene that the server is silent about', async () => {
  const isBusy = () => stage.children.some(({ label }) => label === 'cmpBusy');
  tell(GameConst.DISPATCH_TO_HOME, undefined, true);
  await pass(11_900);
  expect(isBusy()).toBe(true);
  await pass(200);
  expect([isBusy(), isOpen('CommonOffline')]).toEqual([false, false]);
});

// The online experience can only raise the profile: 10 doesn't replace 50, and a value that isn't
// a number leaves the held one.
test.each<[string, object, Partial<UserInfo>]>([
  ['more', { exp: 80, lv: 4 }, { exp: 80, lv: 4 }],
  ['less', { exp: 10, lv: 1 }, { exp: 50, lv: 3 }],
  ['damaged', { exp: 'x', lv: null }, { exp: 50, lv: 3 }],
])('online experience that is %s', async (_, onlineExp, expected) => {
  server.replies[SYNC] = { onlineExp };
  await pass(1100);
  expect(userInfo).toMatchObject(expected);
});

test.each([
  ['Explore', true],
  ['Crusade', true],
  ['Rob', false],
] as const)('online experience shows in %s: %s', async (place, shows) => {
  const refresh = vi.fn();
  const controller = new PlainController();
  controller.registerFunc(GameConst.COMMON_REFRESH_EXP, refresh);
  App.ControllerManager.register(ControllerConst[place], controller);
  App.SceneManager.register(SceneConsts[place], new (class extends BaseScene {})());
  App.SceneManager.runScene(SceneConsts[place]);
  server.replies[SYNC] = { onlineExp: { exp: 80 } };
  await pass(1100);
  // Unregistered before the check, so that a failing row doesn't leave its controller to the tests
  // after it.
  App.ControllerManager.unregister(ControllerConst[place]);
  expect(refresh).toHaveBeenCalledTimes(shows ? 1 : 0);
});

test('online experience from before a change on this side is dropped; a breakthrough counts as one', async () => {
  // The epoch changes while the question is on its way, so the answer describes an older state and
  // its 80 is dropped. The second answer arrives with the epoch unchanged and is taken; its
  // breakthrough raises the epoch by one, which makes other answers under way outdated in turn.
  server.replies[SYNC] = () => {
    userInfo.cultivationMutationEpoch++;
    return { onlineExp: { exp: 80 } };
  };
  await pass(1100);
  expect(userInfo.exp).toBe(50);
  server.replies[SYNC] = { onlineExp: { exp: 90, autoBreak: { changed: true }, leader: { id: 'c1', hp: 99 } } };
  const epoch = userInfo.cultivationMutationEpoch;
  await pass(1000);
  expect([userInfo.exp, userInfo.leader?.hp, userInfo.cultivationMutationEpoch]).toEqual([90, 99, epoch + 1]);
});

// The late answer still lists skill s1 and the old weapon. Only the leader's own 99 points are
// taken from it; s2 and the new weapon stay, and the weapon's 5 points make a maximum of 104.
test('a breakthrough that is told late leaves what the leader has got since', async () => {
  const old = {
    id: 'c1',
    leader: 1,
    hp: 99,
    skills: [{ id: 's1', isFight: 1 }],
    equipment: { weapon: { itemId: '10020101', hp: 1 } },
  };
  server.replies[SYNC] = () => {
    // The answers to two later questions.
    nextTurn();
    noteLeader({});
    UserinfoUtils.refreshSkill(userInfo, [{ id: 's2', isFight: 1 }]);
    userInfo.leader!.resetEquipment(userInfo, { id: 'new', itemId: '10020101', hp: 5 });
    return { onlineExp: { exp: 80, autoBreak: { changed: true }, leader: old } };
  };
  await pass(1100);
  const { skills, equipments, maxHp } = userInfo.leader!;
  expect([skills.map(({ id }) => id), Object.values(equipments).map(({ id }) => id), maxHp]).toEqual([
    ['s2'],
    ['new'],
    99 + 5,
  ]);
});

// The kick clears the token, so neither the loss after it nor the resume can start a reconnect: a
// minute passes without a line in the log. The button of the alert then leads to the sign-in.
test('a kicked player only signs in again by himself, and with a new code', async () => {
  server.kick();
  server.drop();
  tell(GameConst.DISPATCH_APP_RESUME);
  await pass(60_000);
  expect([isOpen('CommonAlert'), isOpen('CommonOffline'), server.takeLog()]).toEqual([true, false, []]);
  expect([scene(), machine.stored.get('platToken')]).toEqual([SceneConsts.Login, '']);
  tap(App.ViewManager.getView(ViewConst.CommonAlert)!.getRootUI()!.get('btnExcute'));
  expect([scene(), isOpen('Login'), isOpen('CommonAlert')]).toEqual([SceneConsts.Login, true, false]);
});

test('a kick during a reconnect is the only thing that the player reads', async () => {
  // The kick arrives in the middle of the sign-in step, which then gets no answer. In the 30
  // seconds that follow, the pending reconnect must neither open its own window nor try again.
  server.replies[AUTH] = () => {
    server.kick();
    return undefined;
  };
  server.drop();
  await pass(30_000);
  expect([isOpen('CommonAlert'), isOpen('CommonOffline'), attempts()]).toEqual([true, false, 1]);
});

test('after a sign-out the next account finds nothing of the former one, which finds all again', async () => {
  machine.stored.set('lottery', 'a draw');
  machine.stored.set('bossResume', '{}');
  userInfo.horse = {} as UserInfo['horse'];
  tell(GameConst.DISPATCH_TO_LOGOUT);
  await pass(2000);
  expect([App.connected, machine.stored.get('bossResume'), server.takeLog()]).toEqual([false, undefined, []]);

  // The loaded data no longer mentions a horse, so the one found after the sign-in can't come from
  // the server. It was kept for this account through the sign-out, as the draw was.
  server.replies[STEP] = { data: { userData: {} } };
  await signIn('acc');
  expect([machine.stored.get('lottery'), userInfo.horse]).toEqual(['a draw', {}]);
  tell(GameConst.DISPATCH_TO_LOGOUT);
  // The storage names the former account while another one signs in by code. What the check of the
  // code says has to win, or 'other' would find the draw and the horse of 'acc'.
  machine.stored.set('account', 'acc');
  await signInByCode('other');
  expect([machine.stored.get('lottery'), userInfo.horse, userInfo.leader]).toEqual([undefined, null, null]);
  expect([userInfo.account, App.connected]).toEqual(['other', true]);

  // Both accounts now have a value under the same key. The return of 'acc' has to bring back its
  // own and not the one stored last.
  machine.stored.set('lottery', 'his own');
  tell(GameConst.DISPATCH_TO_LOGOUT);
  await signInByCode('acc');
  expect(machine.stored.get('lottery')).toBe('a draw');
});

/**
 * Hands the login controller the answer to a checked code, as if the player had typed it in, so
 * that no code has to be sent first.
 */
async function signInByCode(tel: string): Promise<void> {
  App.ControllerManager.applyFunc(ControllerConst.Login, GameConst.LOGIN_CHK_CODE_S2C, {
    code: 200,
    tel,
    platToken: 'plat',
  });
  await server.settle();
}

// The first row starts with 2 seconds left. The second starts with 600, which the message from the
// native side cuts to 2 before any time has passed. Both therefore expect the alert at the same
// moment: not yet after 1.5 seconds, but after 2.1.
test.each([
  [2, null],
  [600, 'TAPTAP_ANTI_INFO|8|2'],
])("a minor's time runs wherever he enters the game: %d seconds, then %s", async (remain, news) => {
  class Place extends BaseScene {}
  App.SceneManager.register(SceneConsts.Shop, new Place());
  Object.assign(userInfo, { age: 8, remain });
  enterGame(hub, userInfo, {});
  // The player stands in the shop, so the time has to run without the home map ever being entered.
  App.SceneManager.runScene(SceneConsts.Shop);
  installNativeBridge();
  const page = globalThis as { __nativeCallExternalInterface?(name: string, payload: string): void };
  if (news) page.__nativeCallExternalInterface!('sendToJS', btoa(news));
  await pass(500);
  // This says nothing new of the time.
  page.__nativeCallExternalInterface!('sendToJS', btoa('TAPTAP_ANTI_INFO|8|soon'));
  // The map, which keeps the time, hasn't been seen yet.
  App.ControllerManager.applyFunc(ControllerConst.Home, GameConst.HOME_CITY_BETRAY, 'city001', '300002');
  await pass(1000);
  expect(isOpen('CommonTimeAlert')).toBe(false);
  await pass(600);
  expect(isOpen('CommonTimeAlert')).toBe(true);
});
