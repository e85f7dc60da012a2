/*
 * Drives `ServerLogin` through its login ways with a scripted server and a hand-moved clock, so
 * time-outs and retries need no real waiting. A test changes one reply in `server.replies`, calls
 * `start`, lets messages settle or time pass, then compares the outcome, the server's log and the
 * progress shown. The fixtures are built anew before each test, because tests overwrite replies,
 * user data and the app's client. A reply must be spoiled before the login reaches it.
 */
import { afterEach, beforeAll, beforeEach, expect, test } from 'vitest';
import { ManualPlatform } from '#engine/ManualPlatform';
import { usePlatform } from '#engine/platform';
import { App, type GlobalData } from '#framework/App';
import { LangResService } from '#framework/LangResService';
import { UserInfo } from '#model/UserInfo';
import type { Answer } from '#net/Answer';
import { Pomelo } from '#net/Pomelo';
import { LoginFailure } from '#session/connection/LoginFailure';
import type { LoginAggregate } from '#session/connection/LoginFlowUtils';
import { type LoginWay, ServerLogin } from '#session/connection/ServerLogin';
import { ManualServer } from '#standin/server/ManualServer';
import { useGameTables } from '#test/gameTables';

const GATE = 'gate.gateHandler.queryEntry';
const AUTH = 'connector.entryHandler.authLogin';
const STEP = 'connector.entryHandler.loadLoginStep';
const FINISH = 'connector.entryHandler.finishLogin';
const [gateUrl, connectorUrl] = ['wss://gate.test:1', 'wss://connector.test:2'];
/**
 * The server's log holds connections by their address and requests by their route, in one order.
 * The second address is put together from the host and port in the gate's reply.
 */
const throughGate = [gateUrl, GATE, connectorUrl];
/**
 * The weights add up to 4, so the bar stands at 25 after the first step and at 100 after the
 * second. The name `finalize` makes `ServerLogin` call the finishing route instead of the step
 * route.
 */
const loadPlan = [
  { step: 'resources', weight: 1, messageCode: 'loginLoadResources' },
  { step: 'finalize', weight: 3, messageCode: 'loginLoadFinalize' },
];

let machine: ManualPlatform;
let restore: () => void;
let server: ManualServer;
let userInfo: UserInfo;
let progress: [number, string | undefined][];
let login: ServerLogin;

beforeAll(() => {
  useGameTables();
  App.GlobalData = { SocketServer: 'gate.test', SocketPort: '1', version: '0.1', product: 'p' } as GlobalData;
});
beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  server = new ManualServer();
  server.replies = {
    [GATE]: { host: 'connector.test', port: 2 },
    [AUTH]: { id: 'p1', player: { name: '甲' }, loadPlan },
    [STEP]: { data: { userData: { wood: 5 } } },
    [FINISH]: { recruit: true, userData: { food: 6 } },
  };
  // The token `old` shows later whether a refresh has taken place.
  userInfo = Object.assign(new UserInfo(), { account: 'acc', token: 'old' });
  machine.stored.set('platToken', 'plat');
  machine.answerForm = () => '{"code":200,"token":"new","timeStamp":9}';
  progress = [];
  login = new ServerLogin({ progress: (percent, message) => progress.push([percent, message?.messageCode]) });
});
afterEach(() => restore());

/** Starts a login; what it comes to stands in `end` as soon as it is known. */
function start(way: LoginWay = 'signIn'): { end?: LoginAggregate | LoginFailure } {
  // Success and failure land in the same field, so an `end` that is still undefined means that the
  // promise is open.
  const run: { end?: LoginAggregate | LoginFailure } = {};
  login.run(way, userInfo).then(
    (aggregate) => void (run.end = aggregate),
    (failure) => void (run.end = failure),
  );
  return run;
}

async function pass(ms: number): Promise<void> {
  // Settling first lets the login reach the stage that sets its timer; a timer set after the clock
  // has moved would not fire. Settling again carries the effect of the timer on to the promise.
  await server.settle();
  machine.advance(ms);
  await server.settle();
}

test('a sign-in goes through gate, connector and authentication to the data of all steps', async () => {
  const run = start();
  await server.settle();
  expect(run.end).toMatchObject({
    id: 'p1',
    player: { name: '甲' },
    recruit: true,
    userData: { wood: 5, food: 6 },
  });
  expect(server.log).toEqual([...throughGate, AUTH, STEP, FINISH]);
  expect(progress).toEqual([
    [0, 'loginLoadResources'],
    [25, 'loginLoadResources'],
    [100, 'loginLoadFinalize'],
  ]);
  // A sign-in has no refresh among its stages, so the account server gets no form.
  expect([userInfo.token, machine.forms]).toEqual(['old', []]);
});

test('until the player is in, no request of the game reaches the server, which would refuse it', async () => {
  App.pomelo = new Pomelo();
  let lost: Answer = {};
  const auth = server.replies[AUTH] as object;
  // The reply is computed while the login waits for authentication, the moment at which the app
  // still holds its own unconnected client. A request made there must fail with `connection` and
  // not slip through on the client of the login.
  server.replies[AUTH] = () => {
    App.pomelo!.requestBounded('battle.settle', {}, 5000, (answer) => (lost = answer));
    return auth;
  };
  start('reconnect');
  await server.settle();
  expect([server.log.includes('battle.settle'), lost.connection]).toEqual([false, true]);
  // `App.pomelo` is read again here: by now the login has handed over its connected client.
  App.pomelo.request('battle.settle');
  await server.settle();
  expect(server.log.at(-1)).toBe('battle.settle');
});

test('a reconnect renews the token first, but only that of the game itself', async () => {
  const run = start('reconnect');
  await server.settle();
  expect(run.end).toMatchObject({ id: 'p1' });
  expect(machine.forms).toEqual([
    { url: '/account/login', form: `t=${machine.epoch}&account=acc&platToken=plat&prod=p` },
  ]);
  expect([userInfo.token, userInfo.curTime]).toEqual(['new', 9]);

  // With a channel other than that of the game's own accounts the refresh returns early, so the
  // count of forms stays at one.
  userInfo.channel = 11;
  start('reconnect');
  await server.settle();
  expect(machine.forms).toHaveLength(1);
});

// Entries without a step name are left out; if none remain, the authentication answer itself is
// the result and only 0 percent is shown. Without weights the total falls back to the number of
// steps and each counts as 1, hence 50 and 100 for two steps.
test.each([
  ['no plan', undefined, { id: 'p1' }, [[0, undefined]]],
  ['a plan that is no list', 'steps', { id: 'p1' }, [[0, undefined]]],
  ['steps without names', [null, {}, { weight: 3 }], { id: 'p1' }, [[0, undefined]]],
  [
    'steps without weights',
    [{ step: 'a' }, { step: 'b' }],
    { userData: { wood: 5 } },
    [
      [0, undefined],
      [50, undefined],
      [100, undefined],
    ],
  ],
])('%s', async (_, plan, end, shown) => {
  server.replies[AUTH] = { id: 'p1', loadPlan: plan };
  const run = start();
  await server.settle();
  expect(run.end).toMatchObject(end);
  expect(progress).toEqual(shown);
});

// The columns are the case, what spoils it, the milliseconds until the stage gives up, the log of
// one attempt, the code of the text and whether another attempt follows. Refusals come at once and
// need 0 ms.
test.each<[string, () => void, number, string[], string, boolean?]>([
  ['gate out of reach', () => (server.isReachable = false), 5000, [gateUrl], '2021', true],
  ['gate silent', () => (server.replies[GATE] = undefined), 5000, [gateUrl, GATE], '2023', true],
  [
    'account unknown',
    () => (server.replies[GATE] = { code: 500, reason: 'INVALID_UID' }),
    0,
    [gateUrl, GATE],
    '2017',
    true,
  ],
  ['gate without a connector', () => (server.replies[GATE] = {}), 0, [gateUrl, GATE], '2022', true],
  ['gate that wants no other try', () => (server.replies[GATE] = { retryable: false }), 0, [gateUrl, GATE], '2022'],
  ['authentication silent', () => (server.replies[AUTH] = undefined), 20_000, [...throughGate, AUTH], '2023'],
])('%s: a sign-in says so, after another try if that makes sense', async (_, spoil, ms, log, code, retried = false) => {
  spoil();
  const run = start();
  await pass(ms);
  // The first failure must stay hidden from the caller. Then 500 ms cover the pause before the
  // next attempt, and `ms` passes once more for that attempt to fail too. The log then holds the
  // same route twice, as a retry begins at the gate again.
  if (retried) {
    expect(run.end).toBeUndefined();
    await pass(500);
    await pass(ms);
  }
  expect(run.end).toBeInstanceOf(LoginFailure);
  expect((run.end as LoginFailure).text).toBe(LangResService.getGameMsg(code));
  expect(server.log).toEqual(retried ? [...log, ...log] : log);
});

// A failed step is named in the text unless the server sends a `messageCode` of its own, which
// then wins.
test.each<[string, () => void, number, string]>([
  ['silent', () => (server.replies[STEP] = undefined), 12_000, '登录步骤超时：resources'],
  ['refused', () => (server.replies[STEP] = { error: true, code: 500 }), 0, '登录步骤失败：resources'],
  [
    'named by the server',
    () => (server.replies[FINISH] = { error: true, messageCode: 'loginFlowExpired' }),
    0,
    '登录流程已过期',
  ],
])('a step that is %s ends the login with its text', async (_, spoil, ms, text) => {
  spoil();
  const run = start();
  await pass(ms);
  expect((run.end as LoginFailure).text).toBe(text);
  expect((run.end as LoginFailure).wantsAuthentication).toBe(text === '登录流程已过期');
});

test('a connection that is cut during the steps ends the login at once', async () => {
  server.replies[STEP] = undefined;
  const run = start();
  await server.settle();
  // No time passes here: the open request is ended by the cut and not by its time-out.
  server.drop();
  await server.settle();
  expect((run.end as LoginFailure).text).toBe('登录步骤请求失败：resources');
  // The way `load` has no stages before the data. It uses the plan kept from the last
  // authentication, finds the client unconnected and fails.
  const again = start('load');
  await server.settle();
  expect(again.end).toBeInstanceOf(LoginFailure);
});

// Only the refusal keeps a code and asks for a new sign-in. The other cases share its text but
// carry no code, since they say nothing about the token.
test.each<[string, () => void, number | undefined]>([
  ['refuses the token', () => (machine.answerForm = () => '{"error":true,"code":501}'), 501],
  ['lacks the service', () => (machine.answerForm = () => '{"error":true,"code":404}'), undefined],
  ['has failed', () => (machine.answerForm = () => '{"error":true,"code":500}'), undefined],
  ['is crowded', () => (machine.answerForm = () => '{"error":true,"code":2015}'), undefined],
  ['answers with something else', () => (machine.answerForm = () => '<html>'), undefined],
  ['gives no token', () => (machine.answerForm = () => '{"code":200}'), undefined],
  [
    'is out of reach',
    () => {
      machine.answerForm = () => {
        throw new Error('offline');
      };
    },
    undefined,
  ],
])('an account server that %s', async (_, spoil, code) => {
  spoil();
  const run = start('reconnect');
  await server.settle();
  const failure = run.end as LoginFailure;
  expect([failure.text, failure.answer.code, failure.wantsSignIn]).toEqual(['登录凭证刷新失败', code, code === 501]);
  expect(server.log).not.toContain(AUTH);
});

/** Long enough for each time-out, and for the try after it. */
async function waitLong(): Promise<void> {
  // One long jump would not do: a timer set by a later attempt starts only after the messages have
  // settled, so the time passes in rounds.
  for (let i = 0; i < 5; i++) await pass(30_000);
}

test('a login that another one has followed never ends, whatever still arrives', async () => {
  // The second login starts while the first still waits for the gate. Its own query gets no reply,
  // so the connector's address in the log could only come from the first one going on.
  server.replies[GATE] = () => {
    server.replies[GATE] = undefined;
    start();
    return { host: 'connector.test', port: 2 };
  };
  const run = start();
  await waitLong();
  expect(run.end).toBeUndefined();
  expect(server.log).not.toContain(connectorUrl);
});

test.each<[LoginWay, string]>([
  ['signIn', GATE],
  ['signIn', AUTH],
  ['signIn', STEP],
  ['reconnect', 'the account server'],
])('a %s that was given up while it waited for %s asks for nothing more and never ends', async (way, place) => {
  server.replies[place] = undefined;
  // For a reconnect the platform's form stays open until `bringToken` is called, which lets the
  // token arrive after the cancellation. In the other cases the call does nothing.
  let bringToken = (_: string) => {};
  if (way === 'reconnect') usePlatform({ postForm: () => new Promise((resolve) => (bringToken = resolve)) });
  const run = start(way);
  await server.settle();
  login.cancel();
  const asked = server.log.length;
  bringToken('{"code":200,"token":"late","timeStamp":9}');
  await waitLong();
  // The late token must not be written to the user data, and no request may follow those counted
  // at the cancellation.
  expect([run.end, server.log.length, userInfo.token]).toEqual([undefined, asked, 'old']);
});
