/*
 * Drives the whole login from the outside: taps on the form, messages from the shell, and answers
 * of an account server and a game server that the tests control. Time moves only by playFrames or
 * advance on the manual platform, and arrive lets pending answers and some frames through. The
 * controllers and scenes are registered once and shared, so afterEach ends the session, closes the
 * views and empties the stage. Most tests follow one pattern: set the replies, remember a player
 * or open the shell, visit the login scene, then compare what is open, shown or stored.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { SceneConsts } from '#consts/SceneConsts';
import { ViewConst } from '#consts/ViewConst';
import { ManualPlatform } from '#engine/ManualPlatform';
import { installNativeBridge } from '#engine/nativeBridge';
import { platform } from '#engine/platform';
import { resources } from '#engine/ResourceStore';
import { stage } from '#engine/Stage';
import { App, type GlobalData } from '#framework/App';
import { BaseScene } from '#framework/BaseScene';
import type { UserInfo } from '#model/UserInfo';
import type { Hub } from '#session/connection/Hub';
import { LoginController } from '#session/login/LoginController';
import { LoginScene } from '#session/login/LoginScene';
import { loadGame } from '#session/login/loadGame';
import { ManualServer } from '#standin/server/ManualServer';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';
import { tap } from '#test/tap';
import type { UIComponent } from '#ui/UIComponent';
import { HotUpdateFlow } from '#update/HotUpdateFlow';

/**
 * The three requests of a login in their order: the gate names a connector, which authenticates
 * the player and then serves the steps of the load plan.
 */
const GATE = 'gate.gateHandler.queryEntry';
const AUTH = 'connector.entryHandler.authLogin';
const STEP = 'connector.entryHandler.loadLoginStep';

/** What the page and the shell find of each other. */
const page = globalThis as {
  NativeBridge?: { postMessage(json: string): void };
  __nativeCallExternalInterface?(name: string, payload: string): void;
};

class HomeScene extends BaseScene {}

let machine: ManualPlatform;
let restore: () => void;
let server: ManualServer;
/** What the page has sent the shell. */
let commands: string[];

// Done once for all tests, so whatever a test changes in these shared managers must be undone in
// afterEach.
beforeAll(async () => {
  await loadGame();
  await useGameScreens();
  useGameTables();
  installNativeBridge();
  App.GlobalData = { SocketServer: 'gate.test', SocketPort: '1', channel: 1, version: '0.1' } as GlobalData;
  App.SceneManager.register(SceneConsts.Login, new LoginScene());
  App.SceneManager.register(SceneConsts.Home, new HomeScene());
  App.ControllerManager.register(ControllerConst.Login, new LoginController());
});

beforeEach(() => {
  // Many tests provoke failures on purpose, and their logging would drown the results.
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.spyOn(console, 'error').mockReturnValue();
  [machine, restore] = ManualPlatform.install();
  server = new ManualServer();
  // A login that succeeds, with a load plan of one step. Tests replace single entries; a function
  // as a reply is called with the request's body.
  server.replies = {
    [GATE]: { host: 'connector.test', port: 2 },
    [AUTH]: { id: 'p1', player: { name: '甲' }, loadPlan: [{ step: 'all' }] },
    [STEP]: { data: { userData: { fighter: [{ id: 'c1', leader: 1 }] } } },
    'city.cityHandler.getInfo': { cities: [] },
  };
  // Answers each form with success and repeats the account found in it, so a test can tell whose
  // login went through.
  machine.answerForm = (_, form) =>
    JSON.stringify({
      code: 200,
      account: /account=(\w+)/.exec(form)?.[1],
      platToken: 'plat',
      token: 't',
      timeStamp: 1,
    });
  commands = [];
});

afterEach(() => {
  // The session ends before the views close, and the platform is restored last, so the clean-up
  // still runs on the manual one.
  App.ControllerManager.getController<Hub>(ControllerConst.Dispatch)?.signOut.endSession();
  App.EasyLoading.hideLoading();
  App.ViewManager.closeAll();
  stage.removeChildren();
  page.NativeBridge = undefined;
  vi.restoreAllMocks();
  restore();
});

/**
 * Without this call the page finds no bridge and behaves as in a plain browser. Only the message
 * field of what is posted gets recorded.
 */
const openShell = () => {
  page.NativeBridge = { postMessage: (json) => commands.push(JSON.parse(json).message) };
};
/**
 * The shell's texts travel in Base64, so a test can write them in the clear.
 */
const say = (text: string) => page.__nativeCallExternalInterface!('sendToJS', App.StringUtils.encodeBase64(text));
/**
 * Must come before visit, which reads the stored player at once.
 */
const remember = (values: object) => {
  for (const [key, value] of Object.entries(values)) machine.stored.set(key, value);
};
const visit = (code?: string) => App.SceneManager.runScene(SceneConsts.Login, code);
const isOpen = (view: keyof typeof ViewConst) => App.ViewManager.isShow(ViewConst[view]);
const profile = () => App.ControllerManager.getController<Hub>(ControllerConst.Dispatch)!.userInfo;
/**
 * Looked up afresh at each use, as a test may leave the form and come back to it.
 */
const form = () => App.ViewManager.getView(ViewConst.Login)!.getRootUI()!.get('cmpTelLogin') as UIComponent;
/**
 * Tips are found on the stage by their label, in the order in which they were added.
 */
const toasts = () =>
  stage.children.filter(({ label }) => label === 'cmpTip').map((tip) => (tip as UIComponent).get('txtTip').text);
const isBusy = () => stage.children.some(({ label }) => label === 'cmpBusy');

/**
 * Settles the server first, then plays a few frames for what the answers have set going.
 */
async function arrive(): Promise<void> {
  await server.settle();
  playFrames(machine, 40);
}

test('a phone number and its code lead into the game, and are remembered', async () => {
  visit();
  form().get('txtTel').text = '13800138000';
  tap(form().get('btnReqCode'));
  // The second tap has to be swallowed: the list of forms below holds a single request for a code.
  tap(form().get('btnReqCode'));
  // The tip appears with the tap and doesn't wait for the server's answer.
  expect(toasts()).toEqual(['验证码已发送']);
  await arrive();
  // Asking for a code stores no account yet; that waits for the login.
  expect([toasts(), machine.stored.has('account')]).toEqual([['验证码已发送'], false]);
  form().get('txtCode').text = '246810';
  tap(form().get('btnLogin'));
  tap(form().get('btnLogin'));
  await arrive();
  // Two taps on the login button likewise make one check and one login.
  expect(machine.forms.map(({ url }) => url)).toEqual(['/account/code', '/account/check', '/account/login']);
  expect(App.connected).toBe(true);
  expect(Object.fromEntries(machine.stored)).toMatchObject({ account: '13800138000', platToken: 'plat', channel: '1' });
  // The id and the name come from the game server's answer; -1 is what age and remain hold when
  // nobody has told them.
  expect(profile()).toMatchObject({ account: '13800138000', id: 'p1', playerName: '甲', age: -1, remain: -1 });
});

// Either way the tip about the sent code is already out, so the reason follows it as a second one.
test.each([
  ['no code sent', () => '{"error":true,"code":2011}', '获取验证码过于频繁，请稍后再试'],
  [
    'no account server',
    () => {
      throw new Error('offline');
    },
    '网络连接失败，请检查网络后重试',
  ],
])('%s: the player reads why', async (_, answer, text) => {
  machine.answerForm = answer;
  visit();
  form().get('txtTel').text = '13800138000';
  tap(form().get('btnReqCode'));
  await arrive();
  expect(toasts()).toEqual(['验证码已发送', text]);
  const asked = machine.forms.length;
  tap(form().get('btnReqCode'));
  // After a failure the button asks again at once, unlike after a code that was sent.
  expect(machine.forms).toHaveLength(asked + 1);
});

// An answer without a token counts as a wrong login although its code is 200; one that isn't JSON
// counts as a network failure.
test.each<[string, () => string, string]>([
  ['a code that is wrong', () => '{"error":true,"code":2003}', '登录失败，请输入正确的账号或验证码'],
  ['an answer without a token', () => '{"code":200,"account":"a"}', '登录失败，请输入正确的账号或验证码'],
  ['a damaged answer', () => '<html>', '网络连接失败，请检查网络后重试'],
])('%s leads back to the form, which works again', async (_, answer, text) => {
  machine.answerForm = answer;
  visit();
  for (const [name, value] of [
    ['txtTel', '13800138000'],
    ['txtCode', '1'],
  ]) {
    form().get(name).text = value;
  }
  tap(form().get('btnLogin'));
  await arrive();
  // The number stays in the form, so the player has to type just the code again.
  expect([toasts(), isBusy(), form().get('txtTel').text]).toEqual([[text], false, '13800138000']);
  form().get('txtCode').text = '2';
  tap(form().get('btnLogin'));
  // The busy sign proves that the second attempt has started and isn't blocked by the first.
  expect(isBusy()).toBe(true);
});

// Columns: what is stored, the commands expected at the shell, and whether there is a shell. The
// last two rows show the question going out with the stored channel.
test.each<[string, object, string[], boolean?]>([
  ['nobody', {}, []],
  ['an account without its token', { account: 'a', channel: '1' }, []],
  ['a channel that nobody can ask', { account: 'a', channel: '2', platToken: 'p' }, [], true],
  ['a channel that makes no sense', { account: 'a', channel: 'x', platToken: 'p' }, [], true],
  ['a TapTap player without a shell', { account: 'a', channel: '11', platToken: 'p' }, []],
  ['a TapTap player', { account: 'a', channel: '11', platToken: 'p' }, ['SignStatus|11'], true],
  ['a HYKB player', { account: 'a', channel: '12', platToken: 'p' }, ['SignStatus|12'], true],
])('with %s remembered, the shell or the player is asked', (_, values, expected, hasShell = false) => {
  if (hasShell) openShell();
  remember(values);
  visit();
  // Checked without waiting, since the decision falls within visit itself. The form is open
  // exactly when the shell was not asked.
  expect([commands, isOpen('Login')]).toEqual([expected, !expected.length]);
});

// The pictures are held back by a promise that the test resolves itself, so the refusal is certain
// to come first.
test('a player who is remembered is asked about before the pictures are there, which a refusal overtakes', async () => {
  let arrivePictures = () => {};
  vi.spyOn(resources, 'loadGroup').mockReturnValueOnce(
    new Promise((done) => {
      arrivePictures = done;
    }),
  );
  machine.answerForm = () => '{"error":true,"code":501}';
  remember({ account: 'a', channel: '1', platToken: 'p' });
  visit();
  // The account server has been asked although the pictures are still on their way.
  expect(machine.forms.length).toBe(1);
  await arrive();
  arrivePictures();
  await arrive();
  // The late pictures must not bring up the loading screen over the form.
  expect([isOpen('Login'), isOpen('Loading')]).toEqual([true, false]);
});

test('a shell that never answers leaves the form', async () => {
  openShell();
  remember({ account: 'a', channel: '11', platToken: 'p' });
  visit();
  await server.settle();
  // While the shell is being asked, the player sees the loading screen.
  expect(isOpen('Loading')).toBe(true);
  // After this much time without an answer the wait is given up, and the busy sign goes with it.
  playFrames(machine, 15_000);
  expect([isOpen('Login'), isOpen('Loading'), isBusy()]).toEqual([true, false, false]);
});

const offline = () => {
  throw new Error('offline');
};

// None of these answers says that the token is bad, so it has to stay in the store.
test.each<[string, () => string]>([
  ['out of reach', offline],
  ['in trouble', () => '{"error":true,"code":500}'],
  ['without the service', () => '{"error":true,"code":404}'],
  ['damaged', () => '<html>'],
  ['crowded', () => '{"error":true,"code":2015}'],
])('an account server that is %s leaves the token, which does as soon as the server is back', async (_, answer) => {
  // Kept so that the server can come back later in the same test.
  const good = machine.answerForm;
  remember({ account: 'a', channel: '1', platToken: 'p' });
  machine.answerForm = answer;
  visit();
  await arrive();
  expect([isOpen('Login'), toasts().length, machine.stored.get('platToken')]).toEqual([true, 1, 'p']);
  machine.answerForm = good;
  // No code is typed: for the same account the stored token is enough.
  form().get('txtTel').text = 'a';
  tap(form().get('btnLogin'));
  await arrive();
  expect([App.connected, machine.forms.at(-1)?.url]).toEqual([true, '/account/login']);
});

// The first login fails for want of a network, which brings up the form and leaves the stored
// account alone.
test('a wrong code for another number leaves the remembered account as it was', async () => {
  remember({ account: 'a', channel: '1', platToken: 'p' });
  machine.answerForm = offline;
  visit();
  await arrive();
  machine.answerForm = () => '{"error":true,"code":2003}';
  Object.assign(form().get('txtTel'), { text: '13800138000' });
  tap(form().get('btnReqCode'));
  Object.assign(form().get('txtCode'), { text: '1' });
  tap(form().get('btnLogin'));
  await arrive();
  // An exact comparison, so a key added for the other number would fail as well.
  expect(Object.fromEntries(machine.stored)).toEqual({ account: 'a', channel: '1', platToken: 'p' });
});

// The order is forced: the question about the first player hangs, the shell brings a second one,
// and the first answer arrives just as the second player is at the gate.
test('an answer about one player that comes late leaves the next one in peace', async () => {
  openShell();
  remember({ account: 'a', channel: '1', platToken: 'p' });
  let answer = (_: string) => {};
  // Keeps the resolver, so the test chooses the moment of the answer.
  platform.postForm = () => new Promise((resolve) => (answer = resolve));
  visit();
  server.replies[GATE] = () => {
    answer('{"code":200,"account":"a","token":"t","timeStamp":1}');
    return { host: 'connector.test', port: 2 };
  };
  say('HYKB|h1|丙|tok');
  await arrive();
  // The player from the shell goes on, and the answer about the other leaves his account as it is.
  expect([profile().account, App.connected]).toEqual(['h1', true]);
});

// Code 501 is a true refusal, unlike the troubles above, which leave the token in place.
test('a token that the account server refuses is forgotten', async () => {
  remember({ account: 'a', channel: '1', platToken: 'p' });
  machine.answerForm = () => '{"error":true,"code":501}';
  visit();
  await arrive();
  expect([isOpen('Login'), machine.stored.get('platToken')]).toEqual([true, '']);
});

/**
 * This payload is encoded twice: here on its own, and once more with the whole text in say.
 */
const v2 = (text: string) => `TAPTAP_V2|${App.StringUtils.encodeBase64(text)}`;

// The fields after the keyword are account, name and token; TAPTAP adds age and remaining time,
// SIGNIN the channel. Where the age isn't given, as with HYKB, it stays -1.
test.each<[string, Partial<UserInfo>]>([
  [
    'TAPTAP|t1|云 中★客|tok|17|0',
    { account: 't1', playerName: '云中客', token: 'tok', channel: 11, age: 17, remain: 0 },
  ],
  [v2('{"account":"t2","token":"tok","age":18,"remain":60}'), { account: 't2', token: 'tok', age: 18, remain: 60 }],
  ['HYKB|h1|丙|tok', { account: 'h1', channel: 12, age: -1 }],
  ['GOOGLE|g1|丁|tok', { account: 'g1', channel: 2 }],
  ['SIGNIN|s1|戊|tok|11', { account: 's1', channel: 11 }],
])('the shell signs a player in by %s', async (text, expected) => {
  openShell();
  visit();
  machine.time = 7.25;
  let curTime = 0;
  const auth = server.replies[AUTH] as object;
  // Catches the time that the client sends with its authentication: a clock at 7.25 must arrive as
  // the whole number 7.
  server.replies[AUTH] = (body: { curTime: number }) => {
    curTime = body.curTime;
    return auth;
  };
  say(text);
  await arrive();
  expect([App.connected, isBusy(), curTime]).toEqual([true, false, 7]);
  // The name in the server's answer replaces the one that came from the shell, so it is 甲 in each
  // row.
  expect(profile()).toMatchObject({ ...expected, playerName: '甲' });
  expect(machine.stored.get('account')).toBe(expected.account);
});

// Columns: the shell's text, the tips expected, and whether an alert opens. Damaged texts and
// reported errors raise the alert, while a cancelled login or a sign-out passes in silence.
test.each<[string, string[], boolean?]>([
  ['SIGNIN|a|b|c|1', ['登录失败，请输入正确的账号或验证码']],
  ['TAPTAP|', [], true],
  ['TAPTAP_V2|', [], true],
  ['TAPTAP_V2|%%%', [], true],
  [v2('null'), [], true],
  [v2('{"account":"a"}'), [], true],
  ['LOGINERROR', [], true],
  ['NETWORKERROR', [], true],
  ['CANCELLOGIN', []],
  ['SIGNOUT', []],
])('after %s a remembered player finds the form', (text, texts, hasAlert = false) => {
  openShell();
  remember({ account: 'a', channel: '11', platToken: 'p' });
  visit();
  say(text);
  playFrames(machine, 400);
  expect([isOpen('Login'), isOpen('Loading'), isBusy(), App.connected]).toEqual([true, false, false, false]);
  expect([toasts(), isOpen('CommonPayFailed')]).toEqual([texts, hasAlert]);
});

// A minor signs in with 60 left; the later report lowers that to 30 and leaves the age alone.
test('the shell can end a running game and says how long a minor may play', async () => {
  openShell();
  visit();
  say('TAPTAP|t1|乙|tok|17|60');
  await arrive();
  App.SceneManager.runScene(SceneConsts.Home);
  say('TAPTAP_ANTI_INFO|x|30');
  expect(profile()).toMatchObject({ age: 17, remain: 30 });
  say('ANTIADDICTION');
  // No waiting here: the scene, the form and the connection must have changed as soon as the shell
  // has spoken.
  expect([App.SceneManager.getCurrScene(), isOpen('Login'), App.connected]).toEqual([SceneConsts.Login, true, false]);
  // The shell is told to sign out too, with the channel that the player came by.
  expect(commands).toContain('Signout|11');
});

// Asking twice within one visit sends StartEnd once. The next visit sends it again, this time
// without being asked, after 600 ms at the latest.
test('the shell takes its picture away once for each visit', () => {
  openShell();
  const hide = () => App.ControllerManager.applyFunc(ControllerConst.Login, GameConst.LOGIN_HIDE_LOGO);
  visit();
  hide();
  playFrames(machine, 1000);
  hide();
  playFrames(machine, 1000);
  expect(commands.filter((command) => command === 'StartEnd')).toHaveLength(1);
  visit();
  machine.advance(600);
  expect(commands.filter((command) => command === 'StartEnd')).toHaveLength(2);
});

// A refused token and a frozen account lead back to the form, as another sign-in may help; another
// refusal ends on the failure screen.
test.each<[string, object | undefined, string, keyof typeof ViewConst]>([
  ['refuses the token', { error: true, code: 501 }, '登录 Token 不正确', 'Login'],
  ['has frozen the account', { error: true, code: 4005 }, '账号已被冻结。如有疑问，请联系客服。', 'Login'],
  [
    'names another refusal',
    { error: true, code: 9, messageCode: 'loginTooFrequent' },
    '登录过于频繁，请稍后再试',
    'Broken',
  ],
])('a server that %s', async (_, answer, text, view) => {
  server.replies[AUTH] = answer;
  remember({ account: 'a', channel: '1', platToken: 'p' });
  visit();
  await arrive();
  expect([toasts(), isOpen(view), isBusy()]).toEqual([[text], true, false]);
});

// Like the refusal that overtakes the pictures above, but this one comes from the game server and
// ends on the failure screen.
test('pictures that come after the refusal leave the failure screen as it is', async () => {
  server.replies[AUTH] = { error: true, code: 9 };
  remember({ account: 'a', channel: '1', platToken: 'p' });
  let finish = () => {};
  vi.spyOn(resources, 'loadGroup').mockReturnValueOnce(new Promise((done) => (finish = done)));
  visit();
  await arrive();
  finish();
  await arrive();
  expect([isOpen('Broken'), isOpen('Loading')]).toEqual([true, false]);
});

test('a gate out of reach leads back to the form, with the token for another time', async () => {
  server.isReachable = false;
  remember({ account: 'a', channel: '1', platToken: 'p' });
  visit();
  // The server settles after each stretch of time, so a timer that one outcome starts can run out
  // in the next stretch.
  for (const ms of [0, 5000, 500, 5000]) {
    playFrames(machine, ms);
    await server.settle();
  }
  // The token is plat and no longer p: the account server had already answered with a new one
  // before the gate failed.
  expect([toasts(), isOpen('Login'), machine.stored.get('platToken')]).toEqual([
    ['连接登录服务器超时，请稍后重试'],
    true,
    'plat',
  ]);
});

const loading = () => App.ViewManager.getView(ViewConst.Loading)!.getRootUI()!;
/**
 * The log is taken before the tap, so what server.log holds afterwards was caused by the button.
 */
const retry = async () => {
  playFrames(machine, 20);
  server.takeLog();
  tap(loading().get('btnRetry'));
  await arrive();
};

// The last column is what the retry may ask for: a refused step repeats the step alone, a lapsed
// login authenticates first.
test.each<[string, () => void, string, string[]]>([
  ['a refused step', () => {}, '登录步骤失败：all', [STEP]],
  [
    'a lapsed login',
    () => (server.replies[STEP] = { error: true, messageCode: 'loginFlowExpired' }),
    '登录流程已过期',
    [AUTH, STEP],
  ],
])('%s stops the loading screen, whose button goes on from where it makes sense', async (_, spoil, text, log) => {
  const good = server.replies[STEP];
  server.replies[STEP] = { error: true, code: 500 };
  // Runs after the general failure is set, so a row can put its own reply in its place.
  spoil();
  remember({ account: 'a', channel: '1', platToken: 'p', currScene: '5' });
  visit();
  await arrive();
  expect([loading().get('labError').text, loading().get('btnRetry').visible]).toEqual([text, true]);
  // A login that stops halfway must not touch the stored scene.
  expect(machine.stored.get('currScene')).toBe('5');
  server.replies[STEP] = good;
  await retry();
  expect([server.log.slice(0, log.length), App.connected]).toEqual([log, true]);
});

test.each<[string, object | undefined, string]>([
  ['before', undefined, '登录步骤请求失败：all'],
  ['right after', { data: {} }, '登录失败，请检查网络或稍后重试'],
])('a connection that is lost %s the last answer of the login starts again at the gate', async (_, answer, text) => {
  // The drop waits in a microtask until this handler has returned its answer. With no answer the
  // step itself fails; with one, the login completes and the check of the connection before the
  // session starts has to notice.
  server.replies[STEP] = () => {
    queueMicrotask(() => server.drop());
    return answer;
  };
  remember({ account: 'a', channel: '1', platToken: 'p' });
  visit();
  await arrive();
  expect(loading().get('labError').text).toBe(text);
  server.replies[STEP] = {};
  await retry();
  // The retry asks the gate again instead of repeating the step on a dead connection.
  expect([server.log[1], App.connected]).toEqual([GATE, true]);
});

// The first failure is a lapsed login, which makes the button authenticate again; the reply to
// that is what the row changes.
test.each<[string, object | undefined, string]>([
  ['refused', { error: true, code: 9 }, '登录认证失败（错误码：9）'],
  ['not answered', undefined, '登录认证无响应'],
])('a second authentication that is %s says so', async (_, answer, text) => {
  server.replies[STEP] = { error: true, messageCode: 'loginFlowExpired' };
  remember({ account: 'a', channel: '1', platToken: 'p' });
  visit();
  await arrive();
  server.replies[AUTH] = answer;
  await retry();
  // Time enough for the unanswered request to be given up; for the refused one it makes no
  // difference.
  playFrames(machine, 12_000);
  await arrive();
  expect(loading().get('labError').text).toBe(text);
});

// Sign-ins and errors from the shell are meant for the login and must not disturb a session that
// is already running.
test.each(['SIGNIN|account|name', 'HYKB|second|乙|tok', 'TAPTAP|', 'LOGINERROR', 'CANCELLOGIN'])(
  'once the session runs, %s counts for nothing',
  async (text) => {
    openShell();
    visit();
    say('HYKB|first|甲|tok');
    await arrive();
    App.SceneManager.runScene(SceneConsts.Home);
    // The busy sign belongs to the game here. A handler that still reacted would hide it, so it
    // has to be there at the end.
    App.EasyLoading.showLoading();
    say(text);
    await arrive();
    expect([App.connected, App.SceneManager.getCurrScene(), isOpen('CommonPayFailed'), isBusy()]).toEqual([
      true,
      SceneConsts.Home,
      false,
      true,
    ]);
    expect([profile().account, machine.stored.get('platToken')]).toEqual(['first', 'tok']);
  },
);

// With no turn the player is still on his way when the update is announced; with one turn he is in
// the game.
test.each([
  ['while a remembered player comes in', 0],
  ['in the game', 1],
])('an update that is needed %s stays on the screen until the page ends', async (_, turns) => {
  openShell();
  remember({ account: 'a', channel: '1', platToken: 'p' });
  visit();
  HotUpdateFlow.initAndCheck();
  for (let turn = 0; turn < turns; turn++) await arrive();
  page.__nativeCallExternalInterface!('HotUpdateNeed', '{"needUpdate":true}');
  await arrive();
  // Neither a new sign-in nor a sign-out may lead away from the update.
  say('HYKB|second|乙|tok');
  say('SIGNOUT');
  await arrive();
  expect([App.SceneManager.getCurrScene(), isOpen('Update'), isOpen('Loading')]).toEqual([
    SceneConsts.Update,
    true,
    false,
  ]);
  App.SceneManager.leave();
});
