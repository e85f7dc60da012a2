/*
 * Drives the leader screen through its controller, with a clock moved by hand and a server that
 * runs inside the test. A request normally gets that server's answer, but a test can put its own
 * into answers, or hold one back with null and deliver it later. Many cases follow a break through
 * lost, late or repeated answers and check that its gain counts once. The controllers and the
 * scene are made once for the file, so beforeEach and afterEach have to clear what a test leaves
 * behind.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { Gender } from '#consts/Gender';
import { SceneConsts } from '#consts/SceneConsts';
import { ViewConst } from '#consts/ViewConst';
import { ManualPlatform } from '#engine/ManualPlatform';
import { stage } from '#engine/Stage';
import { App } from '#framework/App';
import { BaseScene } from '#framework/BaseScene';
import { LeaderController } from '#growth/leader/LeaderController';
import { LeaderScene } from '#growth/leader/LeaderScene';
import { UserInfo } from '#model/UserInfo';
import type { Answer, AnswerCallback } from '#net/Answer';
import { getLeaderAbilityValues } from '#rules/leaderAbilities';
import { noteLeader, outdateLeader } from '#rules/leaderNews';
import { UserinfoUtils } from '#rules/UserinfoUtils';
import { leaderOf } from '#standin/server/game/experience';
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

/** What the hub and the session-wide controller are told. */
let told: unknown[][] = [];
for (const [key, messages] of [
  [
    ControllerConst.Dispatch,
    [
      GameConst.DISPATCH_TO_REALM,
      GameConst.DISPATCH_TO_HOME,
      GameConst.DISPATCH_SHOW_BAG,
      GameConst.DISPATCH_SHOW_CHG_NAME,
      GameConst.DISPATCH_SHOW_TOTAL_CHG,
    ],
  ],
  [
    ControllerConst.Common,
    [GameConst.COMMON_SHOW_SKILLS, GameConst.COMMON_SHOW_AMULETS, GameConst.COMMON_REFRESH_TOTAL],
  ],
] as const) {
  // These record instead of acting, so a tap that leads elsewhere leaves the leader's screen in
  // place. told is looked up at each call and may therefore be replaced before every test.
  const controller = new PlainController();
  for (const id of messages) controller.registerFunc(id as number, (...args) => void told.push([id, ...args]));
  App.ControllerManager.register(key, controller);
}
const leader = new LeaderController();
App.ControllerManager.register(ControllerConst.Leader, leader);
App.SceneManager.register(SceneConsts.Leader, new LeaderScene());

let machine: ManualPlatform;
let restore: () => void;
let server: ServerClient;
let userInfo: UserInfo;
let asked: { method: string; body: Record<string, unknown>; answer: AnswerCallback }[];
/** Answers in place of the server's own; `null` comes when the test says so. */
let answers: Record<string, Answer | null>;
let tips: string[];

beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  server = new ServerClient(readyPlayers.veteran.account);
  [asked, answers, tips, told] = [[], {}, hearTips(), []];
  App.pomelo = fakeClient((route, body, answer) => {
    const [kind, , method] = route.split('.');
    asked.push({ method, body: body as Record<string, unknown>, answer });
    // Goes by whether the method has an entry, not by its value: null must keep the server from
    // being asked at all. The 200 is a default that a code in the server's answer overrides.
    const given = method in answers ? answers[method] : { code: 200, ...server.ask(`${kind}.${method}`, body) };
    // A copy, so that what the client changes in an answer doesn't reach the server's data or a
    // later answer.
    if (given) answer(structuredClone(given));
  });
  // The controller outlives each test, and so would what it remembers of an unfinished break.
  leader.onAccountChange();
  userInfo = Object.assign(new UserInfo(), { lv: 43, exp: 26_287, sense: 420, gender: Gender.MALE });
  UserinfoUtils.refreshUserData(userInfo, { fighter: server.player.formation.fighter });
});
afterEach(() => {
  App.SceneManager.leave();
  App.ViewManager.closeAll();
  stage.removeChildren();
  vi.restoreAllMocks();
  restore();
});

/**
 * This changes the client's side only; where the server has to agree, the test must set its player
 * as well.
 */
function enter(cultivation: Partial<UserInfo> = {}): void {
  Object.assign(userInfo, cultivation);
  App.SceneManager.runScene(SceneConsts.Leader, userInfo, null);
  playFrames(machine, 100);
}

const panel = () => uiRoot.children[0] as ComponentMap['panelLeader'];
const result = () =>
  App.ViewManager.getShown(ViewConst.LeaderBreakRst)?.getRootUI() as ComponentMap['cmpBreakRstWin'] | undefined;
const breaks = () => asked.filter(({ method }) => method === 'breakCultivation');
/** The server makes the break that was asked for first. */
const serve = () => ({ code: 200, ...server.get('player.breakCultivation', breaks()[0].body) });
const shownButtons = () =>
  (['btnBreak1', 'btnBreak2', 'btnBreak3'] as const).filter((name) => panel().get(name).visible);
const power = () => panel().get('cmpAbility').get('cmpTotal').get('txtVal').text;

// A 200 that brings no items is a failure too.
test.each([
  [{ code: 200 }, '未知错误原因'],
  [{ error: true }, '系统异常'],
])('recipes that do not come with %j say so', (answer, text) => {
  enter();
  answers.getPlayerBagItems = answer;
  leader.applyFunc(GameConst.LEADER_SHOW_RECIPE);
  expect([tips, App.ViewManager.isShow(ViewConst.LeaderRecipe)]).toEqual([[text], false]);
});

// The first and fourth rows stand on both sides of a limit: at level 30, 14,399 years are one
// short and 14,400 offer the tribulation. Each kind of break has its own button. Level 400 has no
// name, so its number is shown.
test.each([
  ['no break yet', { lv: 30, exp: 14_399 }, [], '练气•后期•圆满'],
  ['an ordinary one', { lv: 12, exp: 99_999 }, ['btnBreak1'], '练气•中期•二阶'],
  ['one into another phase', { lv: 10, exp: 2146 }, ['btnBreak2'], '练气•初期•圆满'],
  ['a tribulation', { lv: 30, exp: 14_400 }, ['btnBreak3'], '练气•后期•圆满'],
  ['the end of the way', { lv: 360, exp: 5_256_000 }, [], '大乘•后期•圆满'],
  ['a level beyond all names', { lv: 400, exp: 5_256_000 }, [], '400'],
])('the screen with %s', (_, cultivation, buttons, name) => {
  enter(cultivation);
  expect(shownButtons()).toEqual(buttons);
  expect([panel().get('txtCultLv').text, panel().get('txtCultYear').text]).toEqual([name, `道行${cultivation.exp}年`]);
});

test('the bar and its number tell how much of the level is done, and the realm stands below the header on a low screen', () => {
  enter({ lv: 12, exp: 2880 });
  const { min, max, value, title } = panel().get('progCult');
  expect(title).toBe(`${value - min}/${max - min}`);
  // 25 more than the level holds, yet the title stops at the full amount.
  leader.applyFunc(GameConst.LEADER_REFRESH_CULT, 2880, max + 25, 12);
  expect(panel().get('progCult').title).toBe(`${max - min}/${max - min}`);
  enter({ lv: 1, exp: 0 });
  expect(panel().get('progCult').title).toBe('0/95');
  uiRoot.bottomInset = 60;
  expect([panel().height, panel().get('txtCultLv').y]).toEqual([stage.height - 60, 104]);
  uiRoot.bottomInset = 0;
});

test('the swords float in the same places at each visit', () => {
  const heights = () => (['imgSword1', 'imgSword2'] as const).map((name) => panel().get(name).y);
  enter();
  const former = heights();
  playFrames(machine, 1500);
  enter();
  expect(heights()).toEqual(former);
});

test('the years count on as the server raises them, and a full level offers its break', () => {
  enter({ lv: 12, exp: 2880 });
  leader.applyFunc(GameConst.LEADER_REFRESH_CULT, 2880, 2890, 12);
  playFrames(machine, 500);
  // Without the two characters in front, the text is a number followed by 年, at which parseInt
  // stops.
  expect(Number.parseInt(panel().get('txtCultYear').text.slice(2), 10)).toBeGreaterThan(2880);
  playFrames(machine, 600);
  expect(panel().get('txtCultYear').text).toBe('道行2890年');
  // A level that isn't a number must not overwrite the 12, while the years still count.
  leader.applyFunc(GameConst.LEADER_REFRESH_CULT, 2890, 99_999, 'soon');
  expect(shownButtons()).toEqual(['btnBreak1']);
  expect(userInfo.lv).toBe(12);
});

test('a break raises level and leader, tells of the power and shows what was gained', () => {
  enter();
  const [before, { maxHp }] = [power(), userInfo.leader!];
  const { total } = userInfo;
  tap(panel().get('btnBreak1'));
  playFrames(machine, 1000);
  expect(userInfo.lv).toBe(44);
  expect(userInfo.leader!.maxHp).toBeGreaterThan(maxHp);
  expect(power()).not.toBe(before);
  expect(told).toContainEqual([GameConst.COMMON_REFRESH_TOTAL, userInfo.total]);
  // The hub is told the former total, the session-wide controller the new one.
  expect(told).toContainEqual([GameConst.DISPATCH_SHOW_TOTAL_CHG, total]);
  const row = result()!.get('cmpAbility').get('cmpTotal');
  expect([result()!.get('txtCultLv').text, row.get('txtVal').text]).toEqual(['筑基•中期•四阶', before]);
  // The digit after the bracket can't be 0, so a gain of nothing fails here.
  expect(row.get('txtAdd').text).toMatch(/^ \+\([1-9]/);
  tap(result()!.get('btnExit'));
  playFrames(machine, 400);
  expect([result(), shownButtons()]).toEqual([undefined, []]);
});

test('after a long absence one break leads to the next, but not into a storm', () => {
  // The server judges by its own player, so both sides start at 28 with enough years for two
  // breaks.
  Object.assign(server.player.player, { lv: 28, exp: 14_400 });
  enter({ lv: 28, exp: 14_400 });
  tap(panel().get('btnBreak1'));
  playFrames(machine, 1000);
  tap(result()!.get('btnNext'));
  playFrames(machine, 1000);
  // At 30 the same 14,400 years call for a tribulation, so the result shows its way out instead of
  // the next break.
  expect([userInfo.lv, result()!.pages('way').selectedPage]).toEqual([30, 'out']);
  tap(result()!.get('btnExit'));
  expect(result()).toBeUndefined();
});

test('nobody has to go on at once', () => {
  enter({ lv: 12, exp: 99_999 });
  leader.showBreakRst(12, getLeaderAbilityValues(null), getLeaderAbilityValues(null));
  playFrames(machine, 500);
  tap(result()!.get('btnLater'));
  expect([result(), breaks()]).toEqual([undefined, []]);
});

test('at the end of a realm the way leads to the storm, without a request', () => {
  enter({ lv: 30, exp: 14_400 });
  tap(panel().get('btnBreak3'));
  expect([breaks(), told]).toEqual([[], [[GameConst.DISPATCH_TO_REALM]]]);
});

test('after silence the same break is asked for under the same id, and its gain counts once', () => {
  answers.breakCultivation = null;
  enter();
  tap(panel().get('btnBreak1'));
  playFrames(machine, 200);
  tap(panel().get('btnBreak1'));
  expect([breaks().length, panel().get('btnBreak1').enabled]).toEqual([1, false]);
  // The wait ends in a timeout and the button works again, although the request may have reached
  // the server.
  playFrames(machine, 10_000);
  expect([tips, panel().get('btnBreak1').enabled]).toEqual([['突破请求超时，请重试'], true]);

  // The server had done it.
  serve();
  delete answers.breakCultivation;
  tap(panel().get('btnBreak1'));
  playFrames(machine, 1000);
  // Equal bodies mean an equal requestId, by which the server can tell a repeat from a second
  // break: it stays at 44 instead of going on to 45.
  expect(breaks()[1].body).toEqual(breaks()[0].body);
  expect([userInfo.lv, server.player.player.lv]).toEqual([44, 44]);
  expect(result()!.get('cmpAbility').get('cmpTotal').get('txtAdd').text).toMatch(/^ \+\([1-9]/);
  const { maxHp } = userInfo.leader!;
  // The answer to the first request arrives last. Its 5000 hp must not count, as the retry has
  // already brought the gain.
  breaks()[0].answer({ code: 200, toLv: 44, addProps: { hp: 5000 } });
  expect(userInfo.leader!.maxHp).toBe(maxHp);
});

test('a break that a lost connection has kept from the server brings its gain at the next try', () => {
  answers.breakCultivation = null;
  enter();
  tap(panel().get('btnBreak1'));
  leader.onServerClient();
  outdateLeader();
  leader.onReconnect();
  const { maxHp, addHp } = userInfo.leader!;
  answers.breakCultivation = { code: 200, toLv: 44, addProps: { hp: 500 } };
  tap(panel().get('btnBreak1'));
  // addHp is taken off on both sides, so that the 500 from the answer is compared and not a change
  // of addHp.
  expect(userInfo.leader!.maxHp - userInfo.leader!.addHp).toBe(maxHp - addHp + 500);
  expect(result()).toBeDefined();
});

test('a pill that works for one account doesn’t show to the next one', () => {
  const isShown = () => panel().get('cmpPillTime').visible;
  enter();
  const effect = { effectType: 'cultivation', activeItemId: 708049, quality: 5, remainingOnlineSeconds: 600 };
  leader.applyFunc(GameConst.COMMON_REFRESH_PILL_TIME, effect);
  expect(isShown()).toBe(true);
  App.ViewManager.close(ViewConst.Leader);
  // With the server silent, a visible pill could only be left over from the account before.
  answers.getPillEffects = null;
  leader.onAccountChange();
  enter();
  expect(isShown()).toBe(false);
});

test('the gain isn’t lost when news of the level come before an answer', () => {
  answers.breakCultivation = null;
  enter();
  tap(panel().get('btnBreak1'));
  playFrames(machine, 10_100);
  serve();
  delete answers.breakCultivation;
  const { maxHp } = userInfo.leader!;
  // Level 44 in the news shows that the unanswered break was made, so the client asks for it again
  // to get the gain. The second piece of news must not lead to a third request.
  leader.applyFunc(GameConst.LEADER_REFRESH_CULT, 26_287, 26_290, 44);
  leader.applyFunc(GameConst.LEADER_REFRESH_CULT, 26_290, 26_291, 44);
  expect(breaks().map(({ body }) => body)).toEqual([breaks()[0].body, breaks()[0].body]);
  expect(userInfo.leader!.maxHp).toBeGreaterThan(maxHp);
  expect(result()!.get('txtCultLv').text).toBe('筑基•中期•四阶');
});

test.each([true, false])('a late answer undoes nothing that the leader has reached since, also elsewhere', (isHere) => {
  answers.breakCultivation = null;
  enter();
  tap(panel().get('btnBreak1'));
  // Copied at once, because the server's player goes on changing before this answer is delivered.
  const late = structuredClone(serve());
  delete answers.breakCultivation;
  const { maxHp, lv } = userInfo.leader!;
  // A won battle.
  App.pomelo!.request('char.charHandler.checkUpdate', {}, noteLeader);
  userInfo.leader!.lv = leaderOf(server.player)!.lv = lv + 1;
  if (!isHere) App.ViewManager.close(ViewConst.Leader);
  // The answer still brings level 44 and the gain, but must not set the leader back to his former
  // level. A window opens only if the player is still on this screen.
  breaks()[0].answer(late);
  expect([userInfo.lv, userInfo.leader!.lv, userInfo.leader!.maxHp > maxHp]).toEqual([44, lv + 1, true]);
  expect([breaks().length, !!result()]).toEqual([1, isHere]);
});

test.each([
  ['has broken through by itself', { error: true, code: 36004, lv: 44 }],
  ['has faults', { error: true, code: 500 }],
])('who hasn’t asked again hears nothing when the server %s', (_, answer) => {
  answers.breakCultivation = { error: true, code: 500 };
  enter();
  tap(panel().get('btnBreak1'));
  // Emptied in place, because hearTips goes on filling this same array.
  tips.length = 0;
  answers.breakCultivation = answer;
  // The news sets off a second try that nobody has tapped for, so its failure stays silent.
  leader.applyFunc(GameConst.LEADER_REFRESH_CULT, 26_287, 26_290, 44, true);
  leader.applyFunc(GameConst.LEADER_REFRESH_CULT, 26_290, 26_291, 44);
  expect(tips).toEqual([]);
});

test('an answer that comes late counts as long as nobody has asked again', () => {
  answers.breakCultivation = null;
  enter();
  tap(panel().get('btnBreak1'));
  // Past the timeout but without a retry, so the first answer is still the one that counts.
  playFrames(machine, 10_100);
  const { maxHp, addHp } = userInfo.leader!;
  breaks()[0].answer({ code: 200, toLv: 44, addProps: { hp: 500, atk: 3 } });
  expect(userInfo.lv).toBe(44);
  expect(userInfo.leader!.maxHp - userInfo.leader!.addHp).toBe(maxHp - addHp + 500);
  expect(result()).toBeDefined();
});

// A refusal because of a changed level settles the request, and the next try gets a new requestId.
// After a fault the outcome is open, so the same id is sent again. The third row has a code but no
// error and is a refusal all the same, in spite of its toLv.
test.each([
  ['a changed level', { error: true, code: 36004, lv: 45, exp: 30_000 }, '道行境界已变化，请刷新后重试。', 45, true],
  ['a fault of the server', { error: true, code: 500 }, '系统异常', 43, false],
  ['a refusal that only its code tells', { code: 36004, lv: 45, toLv: 45 }, '道行境界已变化，请刷新后重试。', 45, true],
  ['a refusal without a reason', { error: true }, 'Break failed', 43, false],
])('a break that ends with %s', (_, answer, text, lv, isNewDeed) => {
  answers.breakCultivation = answer;
  enter();
  tap(panel().get('btnBreak1'));
  expect([tips, userInfo.lv, result()]).toEqual([[text], lv, undefined]);
  userInfo.exp = 99_999;
  machine.advance(5000);
  leader.applyFunc(GameConst.LEADER_BREAK);
  expect(breaks()[1].body.requestId !== breaks()[0].body.requestId).toBe(isNewDeed);
});

// An answer marked as processed belongs to a gain already given, so its 5000 hp must not be added.
// A leader that comes with it is taken over, which shows in a different maxHp.
test.each([
  ['adds nothing', {}],
  ['brings the leader as he is by now', { leader: { id: 'c1', hp: 7 } }],
])('a processed break opens nothing and %s', (_, more: { leader?: object }) => {
  answers.breakCultivation = { code: 200, toLv: 44, alreadyProcessed: true, addProps: { hp: 5000 }, ...more };
  enter();
  const { maxHp } = userInfo.leader!;
  tap(panel().get('btnBreak1'));
  expect([userInfo.lv, userInfo.leader!.maxHp === maxHp, result()]).toEqual([44, !more.leader, undefined]);
});

test('who has gone on to something else gets his gain without a window', () => {
  answers.breakCultivation = null;
  enter();
  tap(panel().get('btnBreak1'));
  const home = new PlainController();
  const showPower = vi.fn();
  home.registerFunc(GameConst.COMMON_REFRESH_TOTAL, showPower);
  App.ControllerManager.register(ControllerConst.Home, home);
  App.SceneManager.register(SceneConsts.Home, new (class extends BaseScene {})());
  App.SceneManager.runScene(SceneConsts.Home);
  breaks()[0].answer(serve());
  // Done before the expectation, so that a failing one doesn't leave this controller to later
  // tests.
  App.ControllerManager.unregister(ControllerConst.Home);
  expect([userInfo.lv, result(), showPower.mock.calls.length]).toEqual([44, undefined, 1]);
});

test('every way leads where it says', () => {
  enter({ skillUpdate: 1, amuletUpdate: 0 });
  const menu = panel().get('cmpBottomEntry');
  expect([menu.get('btnSkill').get('imgTip').visible, menu.get('btnAmulet').get('imgTip').visible]).toEqual([
    true,
    false,
  ]);
  for (const name of ['btnSkill', 'btnAmulet', 'btnBag', 'btnClose'] as const) tap(menu.get(name));
  tap(panel().get('cmpAvatar'));
  // The ids follow the order of the taps. btnClose only sends DISPATCH_TO_HOME here, so the avatar
  // can still be tapped after it.
  expect(told.map(([id]) => id)).toEqual([
    GameConst.COMMON_SHOW_SKILLS,
    GameConst.COMMON_SHOW_AMULETS,
    GameConst.DISPATCH_SHOW_BAG,
    GameConst.DISPATCH_TO_HOME,
    GameConst.DISPATCH_SHOW_CHG_NAME,
  ]);
  tap(panel().get('btnBuff'));
  playFrames(machine, 500);
  // The buffs open in a window and not through a recorded message, so ViewManager is asked instead
  // of told.
  expect(App.ViewManager.isShow(ViewConst.LeaderBuff)).toBe(true);
});
