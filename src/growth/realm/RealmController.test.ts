/*
 * Plays whole tribulations through the real controller, scene and windows, against a server that
 * runs in the test and a clock that moves only when a test plays frames. Each request is noted in
 * `asked` and then answered from the script in `answers`, or by the server when the script has
 * nothing, or held back in `waiting`. A test enters the scene, taps the windows and lets time
 * pass, and then compares windows, tips, the profile and what the hub was told. The controller is
 * shared by all tests, so each one starts by resetting it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { SceneConsts } from '#consts/SceneConsts';
import { ViewConst } from '#consts/ViewConst';
import { ManualPlatform } from '#engine/ManualPlatform';
import { stage } from '#engine/Stage';
import { App } from '#framework/App';
import { Log } from '#framework/Log';
import { RealmController } from '#growth/realm/RealmController';
import { RealmScene } from '#growth/realm/RealmScene';
import { BaseMc } from '#model/BaseMc';
import { UserInfo } from '#model/UserInfo';
import type { Answer, AnswerCallback } from '#net/Answer';
import { UserinfoUtils } from '#rules/UserinfoUtils';
import { readyPlayers } from '#standin/server/Player';
import { fakeClient } from '#test/fakeClient';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';
import { hearTips } from '#test/hearTips';
import { PlainController } from '#test/PlainController';
import { ServerClient } from '#test/ServerClient';
import { tap } from '#test/tap';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { uiRoot } from '#ui/uiRoot';

await useGameScreens();
useGameTables();

/** Where the hub is asked to lead, and the power that it compares with. */
let told: unknown[][] = [];
/**
 * Stands in for the dispatcher and only records: each call becomes one entry, the message id first
 * and its arguments after it.
 */
const hub = new PlainController();
for (const id of [GameConst.DISPATCH_TO_LEADER, GameConst.DISPATCH_TO_SHOP, GameConst.DISPATCH_SHOW_TOTAL_CHG]) {
  hub.registerFunc(id as number, (...args) => void told.push([id, ...args]));
}
App.ControllerManager.register(ControllerConst.Dispatch, hub);
const realm = new RealmController();
App.ControllerManager.register(ControllerConst.Realm, realm);
App.SceneManager.register(SceneConsts.Realm, new RealmScene());

let machine: ManualPlatform;
let restore: () => void;
let server: ServerClient;
let userInfo: UserInfo;
let asked: string[];
let waiting: Record<string, AnswerCallback>;
/** In turn in place of the server's own answers; `null` comes when the test says so. */
let answers: Record<string, (Answer | null)[]>;
let tips: string[];

beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  server = new ServerClient(readyPlayers.challenger.account);
  // Fixes the outcome of the storm beforehand, so that no test hangs on chance; the one about a
  // lost storm sets it to false before it begins.
  server.server.next.survival = true;
  [asked, waiting, answers, tips, told] = [[], {}, {}, hearTips(), []];
  App.connected = true;
  App.pomelo = fakeClient((route, body, answer) => {
    // The test server is asked without the middle part of the route: a.b.c becomes a.c. The script
    // and `asked` go by the last part alone.
    const [kind, , method] = route.split('.');
    asked.push(method);
    // The length is tested and not the entry, because a scripted null is an entry too: it means
    // silence and must not fall through to the server. Once a list is used up, the server answers
    // again.
    const given = answers[method]?.length ? answers[method].shift() : server.ask(`${kind}.${method}`, body);
    // The game gets a copy, so whatever it does to an answer changes neither the script nor the
    // server's own records.
    if (given) answer(structuredClone(given));
    else waiting[method] = answer;
  });
  // The controller outlives each test; without this an attempt left open by one would be followed
  // up in the next.
  realm.onAccountChange();
  // Nothing is installed: neither the figure nor a bolt.
  vi.spyOn(Log, 'warn').mockReturnValue();
  // The starting point for the numbers below: a won storm leads from level 30 to 31 and from sense
  // 420 to 460.
  userInfo = Object.assign(new UserInfo(), { lv: 30, exp: 14_400, sense: 420 });
  UserinfoUtils.refreshUserData(userInfo, { fighter: server.player.formation.fighter });
});
// App, the stage and the spies are shared as well, so a window or loading sign left standing would
// show up in the next test.
afterEach(() => {
  App.SceneManager.leave();
  App.ViewManager.closeAll();
  App.EasyLoading.hideLoading();
  App.connected = false;
  stage.removeChildren();
  vi.restoreAllMocks();
  restore();
});

const panel = () => uiRoot.children[0] as ComponentMap['panelRealmBreak'];
/**
 * The type comes from the caller's Name and the window from the key; nothing ties the two
 * together, so they have to be paired correctly here. A window that is not shown gives undefined.
 */
const rootOf = <Name extends keyof ComponentMap>(key: number) =>
  App.ViewManager.getShown(key)?.getRootUI() as ComponentMap[Name] | undefined;
const question = () => rootOf<'cmpConfirmWin'>(ViewConst.RealmBreakConfirm);
const won = () => rootOf<'cmpBreakRstWin'>(ViewConst.RealmBreakRst);
const lost = () => rootOf<'cmpBreakFail'>(ViewConst.RealmBreakFail);
const isHome = () => told.some(([id]) => id === GameConst.DISPATCH_TO_LEADER);

/**
 * Time moves in whole steps of 100 ms, so pass(250) plays 300. The promise turns between the steps
 * let code that awaits something go on before the next frames.
 */
async function pass(ms: number): Promise<void> {
  for (let left = ms; left > 0; left -= 100) {
    playFrames(machine, 100);
    await Promise.resolve();
    await Promise.resolve();
  }
}

async function enter(): Promise<void> {
  App.SceneManager.runScene(SceneConsts.Realm, userInfo);
  await pass(500);
}

/**
 * Needs the question about the pill to be on screen; when an open attempt is resumed without one,
 * use `enter` alone.
 */
async function begin(): Promise<void> {
  await enter();
  tap(question()!.get('btnExcute'));
}

/** Until something else than the storm shows. */
async function playStorm(): Promise<void> {
  // Gives up after 600 steps, a minute of played time, without failing: the expectations after it
  // have to tell whether the storm has ended.
  for (let i = 0; i < 600 && !won() && !lost() && !isHome(); i++) await pass(100);
}

test('the storm is outlived: the next realm, its gains and the way back', async () => {
  // Life and power are read now because the result is booked into this same userInfo.
  const { maxHp } = userInfo.leader!;
  const { total } = userInfo;
  await begin();
  expect(panel().get('cmpCurrency').get('cmpGold').get('btnAdd').visible).toBe(false);
  await playStorm();
  await pass(1000);
  expect(userInfo).toMatchObject({ lv: 31, sense: 460, cultivationMutationEpoch: 1 });
  expect(userInfo.leader!.maxHp).toBeGreaterThan(maxHp);
  // The whole record is compared: the hub has heard of the old power once, and nothing has led
  // home before the button is tapped.
  expect(told).toEqual([[GameConst.DISPATCH_SHOW_TOTAL_CHG, total]]);
  expect([won()!.get('txtCultLv').text, won()!.get('txtTitle').text]).toEqual([
    '筑基•初期•一阶',
    expect.stringMatching(/^[六七八九]九天劫$/),
  ]);
  const sense = won()!.get('cmpAbility').get('cmpSense');
  // The window shows the value from before the storm with the gain beside it: 420 and 40 make the
  // 460 in the profile.
  expect([sense.get('txtVal').text, sense.get('txtAdd').text]).toEqual(['420', ' +(40)']);
  tap(won()!.get('btnExit'));
  expect(isHome()).toBe(true);
});

test('a lost one costs only the pill, is named so and leads back as well', async () => {
  server.server.next.survival = false;
  vi.spyOn(App.SoundManager, 'playBg');
  await begin();
  await playStorm();
  await pass(500);
  // BreakFailWin takes the title for no bolts, however many the leader has outlived; the drums
  // show that number.
  expect([lost()!.get('txtTitle').text, userInfo.lv]).toEqual(['渡劫失败', 30]);
  expect(panel().get('progHp').value).toBe(0);
  expect(App.SoundManager.playBg).toHaveBeenCalledWith('fail', 1);
  tap(lost()!.get('btnExit'));
  expect(isHome()).toBe(true);
});

// Ids come both as text and as numbers. The last row has neither pill id nor rates, so its text is
// made of the default name and the general phrase.
test.each([
  [
    'a pill',
    { hasPill: true, pillId: '708001', maxThunderRates: { 9: 40 } },
    /^你将使用下品筑基丹，40%几率触发九九天劫。/,
  ],
  ['none, but the shop', { shopPillId: 708005 }, /是否前往坊市购买/],
  ['an attempt without an id', { hasPreparedAttempt: true, hasPill: true }, /^你将使用突破丹药，可辅助触发雷劫。/],
])('the player is asked about %s', async (_, answer, text) => {
  answers.getRealmBreakPillInfo = [answer];
  await enter();
  expect(question()!.get('txtDesp').text).toMatch(text);
});

test('without a pill the way leads to the shop, or back', async () => {
  // One entry for each of the two visits: the first names a pill in the shop, the second names
  // nothing and leads to the alert.
  answers.getRealmBreakPillInfo = [{ shopPillId: '708005' }, {}];
  await enter();
  tap(question()!.get('btnExcute'));
  expect(told).toEqual([[GameConst.DISPATCH_TO_SHOP, 'pill', undefined, '708005']]);
  await enter();
  tap(rootOf<'cmpAlertWin'>(ViewConst.RealmBreakPillMissingAlert)!.get('btnExcute'));
  expect(isHome()).toBe(true);
});

const refusal = { error: true, code: 400 };
// A row holds the scripted answers by method, the tips expected in their order, and the end. What
// the script leaves open the server answers, so after a single refused settlement the attempt is
// found still prepared, is settled once more and is won. A second refusal uses up that one
// repetition and ends with a tip.
test.each<[string, typeof answers, string[], string]>([
  [
    'the check fails',
    { getRealmBreakPillInfo: [{ error: true, code: 36002 }] },
    ['本次渡劫记录不存在或已失效。'],
    'back',
  ],
  [
    'the check fails without a word',
    { getRealmBreakPillInfo: [{ error: true }] },
    ['RealmBreak pill check failed'],
    'back',
  ],
  ['the pill is gone', { prepareRealmBreak: [{ error: true, code: 36001 }] }, [], 'asked'],
  [
    'the level has changed',
    { prepareRealmBreak: [{ error: true, code: 36004 }] },
    ['道行境界已变化，请刷新后重试。'],
    'back',
  ],
  ['a refusal is told by its code alone', { settleRealmBreak: [{ code: 500, status: 'PREPARED', lv: 90 }] }, [], 'won'],
  [
    'an attempt is refused by its code alone',
    { prepareRealmBreak: [{ code: 36004, attemptId: 'x', thunders: [] }] },
    ['道行境界已变化，请刷新后重试。'],
    'back',
  ],
  [
    'the attempt has no id',
    { prepareRealmBreak: [{ thunders: [] }] },
    ['RealmBreak prepare response invalid'],
    'asked',
  ],
  ['the settlement is refused once', { settleRealmBreak: [refusal] }, [], 'won'],
  ['another attempt is settled', { settleRealmBreak: [{ attemptId: 'x', status: 'SETTLED', lv: 90 }] }, [], 'won'],
  [
    'the settlement is refused twice',
    { settleRealmBreak: [refusal, refusal] },
    ['渡劫结算暂未完成，请稍后重试'],
    'back',
  ],
  [
    'nobody knows how it went',
    { settleRealmBreak: [refusal], getRealmBreakAttempt: [refusal, { status: 'WHAT' }] },
    ['渡劫状态查询超时，请稍后重试'],
    'back',
  ],
  [
    'the attempt was interrupted',
    { settleRealmBreak: [{ status: 'REFUNDED', lv: 90 }] },
    ['本次渡劫已中断，丹药已按规则返还'],
    'asked',
  ],
  [
    'the server has lost the attempt',
    { settleRealmBreak: [refusal], getRealmBreakAttempt: [{ error: true, status: 'NOT_FOUND' }] },
    [],
    'asked',
  ],
])('when %s', async (_, given, texts, end) => {
  answers = given;
  await enter();
  // A failed check shows no question, so there is nothing to tap.
  if (question()) tap(question()!.get('btnExcute'));
  // A question counts as an end only from the fourth request on, as after check, prepare, settle
  // and check; otherwise the loop may run its 400 steps.
  for (let i = 0; i < 400 && !won() && !isHome() && !(asked.length > 3 && question()); i++) await pass(100);
  expect(tips).toEqual(texts);
  // The level belongs to every end: several scripted answers that must not be booked carry lv 90,
  // which would show here.
  const ends: Record<string, boolean> = {
    won: !!won() && userInfo.lv === 31,
    back: isHome() && userInfo.lv === 30,
    asked: (!!question() || App.ViewManager.isShow(ViewConst.RealmBreakPillMissingAlert)) && userInfo.lv === 30,
  };
  expect(ends[end]).toBe(true);
});

test('silence in any state leads on', async () => {
  answers = { getRealmBreakPillInfo: [null], prepareRealmBreak: [null], settleRealmBreak: [null] };
  await enter();
  await pass(10_000);
  expect([tips, isHome()]).toEqual([['渡劫信息查询超时，请稍后重试'], true]);
  // isHome looks through the whole record, so the way home from the first part would stop
  // playStorm at once.
  told = [];
  await begin();
  // The server had prepared the attempt.
  server.get('player.prepareRealmBreak');
  // A little more than the ten seconds that a request may take. The unanswered preparation then
  // leads to a new check, which names the open attempt, and to a query for it.
  await pass(10_100);
  expect(asked.slice(-2)).toEqual(['getRealmBreakPillInfo', 'getRealmBreakAttempt']);
  await playStorm();
  expect([!!won(), userInfo.lv]).toEqual([true, 31]);
  // The first settlement met with silence, so the attempt was queried and settled a second time,
  // yet only one level was gained.
  expect(asked.filter((method) => method === 'settleRealmBreak')).toHaveLength(2);
});

test('a result that comes when the player has left is booked once and shows nothing', async () => {
  answers.settleRealmBreak = [null];
  await begin();
  await pass(2500);
  tap(panel().get('cmpClose'));
  expect(asked.at(-1)).toBe('settleRealmBreak');
  // The settlement is on its way after the first tap; a second one must not lead home while its
  // answer is awaited.
  tap(panel().get('cmpClose'));
  expect(isHome()).toBe(false);
  realm.toLeader();
  App.SceneManager.leave();
  // server.get goes round the fake client, so these requests are not noted in `asked`. The check
  // serves here to learn the id of the open attempt.
  const [attemptId] = asked.includes('prepareRealmBreak') ? [server.get('player.getRealmBreakPillInfo').attemptId] : [];
  const settled = server.get('player.settleRealmBreak', { attemptId });
  waiting.settleRealmBreak(settled);
  expect([userInfo.lv, won(), App.EasyLoading.isShown]).toEqual([31, undefined, false]);
  const { maxHp } = userInfo.leader!;
  // The same answer comes again. Its question is no longer the open one, so the gains must not be
  // added twice.
  waiting.settleRealmBreak(settled);
  expect(userInfo.leader!.maxHp).toBe(maxHp);
});

test.each(['getRealmBreakPillInfo', 'prepareRealmBreak', 'settleRealmBreak'])(
  'a connection that is lost during %s costs nothing',
  async (method) => {
    answers[method] = [null];
    await enter();
    if (question()) tap(question()!.get('btnExcute'));
    // Waits until the request under test is held back; the check is held already on entering, the
    // settlement only after the storm.
    for (let i = 0; i < 400 && !waiting[method]; i++) await pass(100);
    App.connected = false;
    // The connection mark makes Breakthrough close quietly: no tip and no further request, since
    // whoever restores the connection speaks to the player.
    waiting[method]({ error: true, code: 500, connection: true });
    App.connected = true;
    realm.resetAfterReconnect();
    App.SceneManager.leave();
    expect([tips, App.EasyLoading.isShown]).toEqual([[], false]);

    await enter();
    // After a lost settlement the attempt is still open and the storm can begin without a
    // question.
    if (question()) tap(question()!.get('btnExcute'));
    await playStorm();
    // Client and server must agree on exactly one level gained.
    expect([!!won(), userInfo.lv, server.player.player.lv]).toEqual([true, 31, 31]);
  },
);

test('a storm that was outlived before the connection was restored brings no old leader back', async () => {
  answers.settleRealmBreak = [null];
  await begin();
  await pass(2500);
  tap(panel().get('cmpClose'));
  const { attemptId } = server.get('player.getRealmBreakPillInfo');
  // The server settles the attempt, but its answer never reaches the game.
  server.get('player.settleRealmBreak', { attemptId });
  // The sign-in brings the new realm.
  userInfo.lv = 31;
  // The profile's level 31 is above the 30 measured when the attempt began, so Breakthrough.reset
  // drops the pending id and the next entry starts with a check.
  realm.resetAfterReconnect();
  App.SceneManager.leave();

  // Values far from those of the old result, so that booking it late would be seen in the leader's
  // life.
  Object.assign(userInfo, { lv: 60, exp: 43_200 });
  userInfo.leader!.maxHp = 5_000_000;
  await enter();
  expect([userInfo.leader!.maxHp, won()]).toEqual([5_000_000, undefined]);
});

test('an attempt that the server names only once is settled after its storm', async () => {
  answers.getRealmBreakPillInfo = [{ hasPreparedAttempt: true, attemptId: 'x' }];
  // No attemptId here: goOn has to carry over the 'x' of its question. The test server does not
  // know this attempt, so the settlement is scripted too.
  answers.getRealmBreakAttempt = [{ status: 'PREPARED', thunders: [], hp: 100 }];
  answers.settleRealmBreak = [{ status: 'SETTLED', success: true, lv: 31 }];
  await enter();
  await playStorm();
  expect(!!won()).toBe(true);
});

test('what one player has begun is nothing to the next one', async () => {
  await begin();
  await pass(300);
  App.SceneManager.leave();
  realm.onAccountChange();
  server = new ServerClient(readyPlayers.challenger.account);
  asked = [];
  await enter();
  // A pending id kept from the first player would have sent getRealmBreakAttempt instead of a new
  // check.
  expect(asked).toEqual(['getRealmBreakPillInfo']);
});

const bolts = (count: number, damage: unknown = 1) =>
  Array.from({ length: count }, (_, index) => ({ index: index + 1, damage }));
// The last two columns are the bolts that play and the life left on the bar. Twelve bolts of
// damage 1 play nine and leave 100 - 9 = 91; of the strange ones the null is passed over and the
// others do no damage; with 60 each, the second empties the bar and no third one plays.
test.each([
  ['twelve bolts play nine', { thunders: bolts(12), hp: 100 }, 9, 91],
  ['bolts of a strange kind', { thunders: [{ index: '../7' }, null, { index: 99, damage: 'x' }], hp: 100 }, 2, 100],
  ['more damage than life', { thunders: bolts(6, 60), hp: 100 }, 2, 0],
  ['no life at all', { thunders: bolts(6) }, 1, 0],
  ['no bolts', { hp: 100 }, 0, 131_175],
])('an attempt with %s is played to its end', async (_, record, played, hp) => {
  const clips = vi.spyOn(BaseMc, 'playByTimesD');
  await enter();
  // The server prepares a real attempt, whose id is put into the scripted record, so that it can
  // answer the settlement itself.
  const { attemptId } = server.get('player.prepareRealmBreak');
  answers.prepareRealmBreak = [{ ...record, attemptId }];
  tap(question()!.get('btnExcute'));
  await playStorm();
  // Won even where the bar has reached 0: the server decides the outcome, not the damage that was
  // played.
  expect(!!won()).toBe(true);
  expect(clips).toHaveBeenCalledTimes(played);
  // An index such as '../7' or 99 must not find its way into the name of a clip.
  for (const [, clip] of clips.mock.calls) expect(clip).toMatch(/^thunder[1-9]$/);
  if (played) expect(panel().get('progHp').value).toBe(hp);
});
