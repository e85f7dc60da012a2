/*
 * Plays the partner screen from taps to server answers, with the real controller, scene and
 * windows. Requests go through a fake client, which notes them in asked and passes them to an
 * in-process server, unless a test has put its own answer into answers. Time moves only by
 * playFrames on a manual platform. Controllers and scene are registered once for all tests, while
 * server, profile and records are made anew before each.
 */
import { afterEach, beforeEach, expect, type MockInstance, test, vi } from 'vitest';
import type { CharInfoWin } from '#common/CharInfoWin';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { SceneConsts } from '#consts/SceneConsts';
import { ViewConst } from '#consts/ViewConst';
import { ManualPlatform } from '#engine/ManualPlatform';
import { stage } from '#engine/Stage';
import { App } from '#framework/App';
import { WindowEffects } from '#framework/WindowEffects';
import { PartnerController } from '#growth/partner/PartnerController';
import { PartnerScene } from '#growth/partner/PartnerScene';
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
const hub = new PlainController();
App.ControllerManager.register(ControllerConst.Dispatch, hub);
App.ControllerManager.register(ControllerConst.Partner, new PartnerController());
App.SceneManager.register(SceneConsts.Partner, new PartnerScene());
const partners = App.ControllerManager.getController<PartnerController>(ControllerConst.Partner)!;
// Keeps the total from before each announced change, so the length of changes tells how often the
// player was told.
hub.registerFunc(GameConst.DISPATCH_SHOW_TOTAL_CHG, (former: number) => void changes.push(former));

let machine: ManualPlatform;
let restore: () => void;
let server: ServerClient;
let userInfo: UserInfo;
let asked: [method: string, body: object][];
/** Answers in place of the server's own; with `null` the question waits in `held`. */
let answers: Record<string, Answer | null>;
let held: AnswerCallback[];
let changes: number[];
let tips: string[];
let light: MockInstance;

beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  server = new ServerClient(readyPlayers.veteran.account);
  [asked, answers, held, changes, tips] = [[], {}, [], [], hearTips()];
  // A route such as char.charHandler.lvUp is noted as lvUp and put to the server as char.lvUp.
  App.pomelo = fakeClient((route: string, body: object, callback: AnswerCallback) => {
    const [kind, , method] = route.split('.');
    asked.push([method, body]);
    // The test is for the key, not the value: a null entry counts as set and sends the callback to
    // held, where a test can answer late or not at all.
    const answer = method in answers ? answers[method] : server.ask(`${kind}.${method}`, body);
    // A copy is handed over, so that client code cannot change objects the server or a test still
    // holds.
    if (answer) callback(structuredClone(answer));
    else held.push(callback);
  });
  // The controller outlives the single test, so it is told about the new client each time, once
  // App.pomelo is in place.
  partners.onServerClient();
  light = vi.spyOn(WindowEffects, 'showLvUpEffe');
  userInfo = new UserInfo();
  // The profile starts with the server's present team; a test that changes the team on the server
  // before entering may have to refresh it.
  UserinfoUtils.refreshUserData(userInfo, { fighter: server.player.formation.fighter });
});
afterEach(() => {
  // Windows are closed while the manual platform and the spies are still in place.
  App.ViewManager.closeAll();
  stage.removeChildren();
  vi.restoreAllMocks();
  restore();
});

const panel = () => uiRoot.children[0] as ComponentMap['panelPartner'];
/**
 * Reads the names in the three places from left to right; an empty place reads '????'.
 */
const team = () =>
  (['cmpFight1', 'cmpFight2', 'cmpFight3'] as const).map((name) => panel().get(name).get('txtName').text);
const row = (index: number) => panel().get('listPartner').cellAt(index) as ComponentMap['cmpPartnerListItem'];
const win = () =>
  App.ViewManager.getShown<CharInfoWin>(ViewConst.PartnerCharInfo)?.getRootUI() as ComponentMap['cmpCharInfo'];

/**
 * The default is worked out at the call, so whatever a test did to the server beforehand is in it.
 * It is fetched from the server directly and leaves no entry in asked.
 */
function enter(answer = server.get('char.getNotLeaderByPage', { sortBy: 'total' })): void {
  const { chars, fighters, hasFight, hasLvUp } = answer;
  App.SceneManager.runScene(SceneConsts.Partner, userInfo, chars, fighters, hasFight, hasLvUp);
  playFrames(machine, 40);
}

/**
 * Opens a partner's window as a tap on the card would, and lets enough frames pass for it to
 * appear.
 */
function meet(id: string): void {
  partners.applyFunc(GameConst.COMMON_SHOW_CHAR_INFO, { id });
  playFrames(machine, 500);
}

test('the leader has no place in the team; empty places say so and lead nowhere', () => {
  // With partner-2 out, two members and the leader remain. A leader who was not filtered out would
  // take the first place and fill the third.
  server.get('char.unfight', { id: 'partner-2' });
  enter();
  expect(team()).toEqual(['洛轻扇', '楚星河', '????']);
  tap(panel().get('cmpFight3'));
  // The empty place is untouchable and has no handler, so no window is asked for.
  expect(asked.some(([method]) => method === 'getCharInfo')).toBe(false);
  expect(panel().get('btnFight').get('imgTip').visible).toBe(true);
});

test('a damaged record takes nobody else away', () => {
  server.get('char.unfight', { id: 'partner-2' });
  const answer = server.get('char.getNotLeaderByPage', { sortBy: 'total' });
  // The null comes first, where it would shift or break every row after it. With hasFight 0 the
  // mark on the button can only come from the view's own check: a free place and an idle partner.
  enter({ ...answer, chars: [null, ...answer.chars], hasFight: 0 });
  expect([row(0).visible, panel().get('btnFight').get('imgTip').visible]).toEqual([true, true]);
});

test('cards tell at a glance what is to know and what can be done', () => {
  enter();
  // The rows are picked by their position in the veteran's list, so this test depends on that
  // account's data.
  const [fighter, free, stationed, borrowed] = [0, 3, 4, 7].map(row);
  // Gives the banner's text, or false when the card has no banner.
  const use = (cell: ComponentMap['cmpPartnerListItem']) =>
    cell.get('cmpUse').visible && cell.get('cmpUse').get('txtMsg').text;
  expect([fighter, free, stationed].map(use)).toEqual(['战斗', false, '驻守']);
  expect([fighter, free].map((cell) => cell.get('imgLvUp').visible)).toEqual([false, true]);
  expect([free, borrowed].map((cell) => cell.get('cmpCard').get('loadAttr').visible)).toEqual([false, true]);
});

test('the list goes on beyond its first page, in the order of the chosen button', () => {
  enter();
  const pages = () => asked.filter(([method]) => method === 'getNotLeaderByPage').map(([, body]) => body);
  tap(panel().get('cmpSortBar').get('btnHpSort'));
  panel().get('listPartner').scrollToEnd();
  playFrames(machine, 40);
  // The three partners who fight are counted on top of the reserve.
  expect(panel().get('listPartner').count).toBe(server.player.reserve.length + 3);
  // Pages count from 0, so page 1 is the second one, and it must carry the order chosen by the
  // tap, not the one the screen began with.
  expect(pages().at(-1)).toEqual({ page: 1, pageSize: 20, sortBy: 'hp', order: 'DESC' });
});

test('a level-up is felt where it shows, and told once', () => {
  enter();
  // Kept before the level-up, because the change is announced with the former total.
  const { total } = userInfo;
  meet('partner-3');
  tap(win().get('cmpAct').get('btnLvUp'));
  expect([win().get('txtLv').text, light.mock.calls.length]).toEqual(['61级', 1]);
  // One entry with the old total proves that the growth was announced once, although the answer
  // touches both the member and the team.
  expect([changes, userInfo.total > total]).toEqual([[total], true]);
  expect(win().get('cmpAct').get('btnLvUp').enabled).toBe(false);
  meet('follower-1');
  tap(win().get('cmpAct').get('btnLvUp'));
  // This partner is not in the team: the window shows the new level, but the total stays and
  // nothing more is announced.
  expect([win().get('txtLv').text, changes.length]).toEqual(['45级', 1]);
});

test('an answer for somebody whose window has closed changes no other one’s figures', () => {
  enter();
  meet('partner-3');
  // Only the level-up waits; the window of partner-1 still gets its answer at once.
  answers.lvUp = null;
  tap(win().get('cmpAct').get('btnLvUp'));
  meet('partner-1');
  held[0](server.get('char.lvUp', { id: 'partner-3' }));
  // The window keeps the level of partner-1 and no light is played, for the answer belongs to
  // somebody else.
  expect([win().get('txtLv').text, light.mock.calls.length]).toEqual(['64级', 0]);
  // The profile takes the new level all the same: booking does not depend on a window.
  expect(UserinfoUtils.getMember(userInfo, 'partner-3')!.lv).toBe(61);
});

test('of all answers about the team what was asked last counts', () => {
  enter();
  answers.lvUp = null;
  partners.applyFunc(GameConst.COMMON_LVUP, 'partner-3', 'partner');
  // This answer is made while partner-2 still fights, and copied so that the next request cannot
  // alter it.
  const before = structuredClone(server.get('char.lvUp', { id: 'partner-3' }));
  partners.applyFunc(GameConst.COMMON_CHAR_UNFIGHT, 'partner-2');
  // The older question is answered last. Its level 61 for partner-3 is taken, but its team of
  // three is not, since the later unfight has already settled who fights.
  held[0](before);
  expect([userInfo.team.map(({ id, lv }) => [id, lv]), team()]).toEqual([
    [
      ['partner-1', 64],
      ['partner-3', 61],
    ],
    ['洛轻扇', '楚星河', '????'],
  ]);
});

test('after silence the player sees how the team stands', () => {
  enter();
  answers.unfight = null;
  // The server has carried out the change and only the answer is lost, which is the case the
  // recovery is for.
  server.get('char.unfight', { id: 'partner-2' });
  partners.applyFunc(GameConst.COMMON_CHAR_UNFIGHT, 'partner-2');
  playFrames(machine, 9000);
  // One tip, and the team as the server has it: the refresh after silence filled in what the lost
  // answer would have told.
  expect([userInfo.team.length, team()[2], tips]).toEqual([2, '????', ['系统异常']]);
});

test('what nobody has tapped for meets with silence without a word', () => {
  enter();
  // The refresh itself stays unanswered; as no tap led to it, no tip may appear.
  answers.getNotLeaderByPage = null;
  partners.applyFunc(GameConst.PARTNER_REFRESH_ALL);
  playFrames(machine, 9000);
  expect(tips).toEqual([]);
});

test('nobody to raise is told, and the button comes back', () => {
  enter();
  // The first tap raises everybody who can rise, so the second finds nobody and gets an empty
  // result.
  tap(panel().get('btnLvUp'));
  expect(changes).toHaveLength(1);
  tap(panel().get('btnLvUp'));
  expect([tips, panel().get('btnLvUp').enabled, changes.length]).toEqual([['没有可以升级的同伴'], true, 1]);
});

// The refusal comes within the tap itself, so nothing is left to happen; the lost link has to end
// a question that is still waiting.
test.each<[string, () => void]>([
  ['a refusal', () => undefined],
  ['a lost link', () => partners.onServerClient()],
])('%s leaves neither notice nor dead button', (_, happen) => {
  // The title of the case decides the answer: an error object refuses, null leaves the request
  // open.
  answers.autoFight = _ === 'a refusal' ? { error: true, code: 29009 } : null;
  enter();
  tap(panel().get('btnFight'));
  happen();
  expect([App.ViewManager.isShow(ViewConst.PartnerFightWaiting), panel().get('btnFight').enabled]).toEqual([
    false,
    true,
  ]);
});

test.each([
  ['from the list', () => tap(panel().get('btnFight'))],
  [
    'from the window of a partner, which closes',
    () => {
      meet('partner-3');
      tap(win().get('cmpAct').get('btnUnFight'));
    },
  ],
])('a change of the team %s keeps taps away at once, and darkens the screen only when it takes long', (_, change) => {
  // Both deeds stay unanswered, as the two cases ask for different ones.
  answers.autoFight = answers.unfight = null;
  enter();
  change();
  // One entry for each cover on the stage, telling whether it can be seen. The expected single
  // entry thus also rules out a second cover.
  const cover = () => stage.children.flatMap(({ label, alpha }) => (label === 'modalWaitPane' ? [alpha > 0] : []));
  const isTold = () => stage.children.some(({ label }) => label === 'cmpReconnect');
  // After 900 the cover is there but transparent, and at 1500 it is dark and the notice shows.
  playFrames(machine, 900);
  expect([cover(), isTold()]).toEqual([[false], false]);
  playFrames(machine, 600);
  expect([cover(), isTold()]).toEqual([[true], true]);
});

test('the deeds of the window are those that make sense for the partner', () => {
  enter();
  // Lists the titles of the visible buttons in a fixed order; a title differs by partner, as the
  // last button lends an own one but gives back a borrowed one.
  const deeds = (id: string) => {
    meet(id);
    const parts = win().get('cmpAct');
    return (['btnFight', 'btnUnFight', 'btnWithdraw', 'btnAssign'] as const)
      .filter((name) => parts.get(name).visible)
      .map((name) => parts.get(name).title);
  };
  expect(deeds('partner-5')).toEqual(['参战', '派遣']);
  expect(deeds('partner-1')).toEqual(['休息', '派遣']);
  expect(deeds('partner-4')).toEqual(['撤回驻守', '派遣']);
  expect(deeds('follower-5')).toEqual(['参战', '归还']);
  expect(win().get('txtName').text).toBe('来自白鹿稀有温青羽');
  // Changed on the server, so the window has to be opened again to learn of it. Then only the
  // fight button remains, and it is disabled.
  server.player.reserve[1].clanShared = true;
  expect(deeds('partner-5')).toEqual(['参战']);
  expect(win().get('cmpAct').get('btnFight').enabled).toBe(false);
});

test('a borrowed partner who is given back fights no more', () => {
  server.get('char.unfight', { id: 'partner-2' });
  // Takes the place that partner-2 has just left; with three fighting there would be none.
  server.get('char.fight', { id: 'follower-5' });
  // The profile was filled before these two changes and would otherwise still hold the old team.
  UserinfoUtils.refreshAllTeamMember(userInfo, server.player.formation.fighter);
  enter();
  expect(userInfo.team.map(({ id }) => id)).toContain('follower-5');
  meet('follower-5');
  tap(win().get('cmpAct').get('btnAssign'));
  playFrames(machine, 500);
  tap(App.ViewManager.getShown(ViewConst.PartnerExternalReturnConfirm)!.getRootUI()!.get('btnExcute'));
  playFrames(machine, 500);
  // The returned partner must vanish from both the profile and the panel, since either could keep
  // him alone.
  expect([userInfo.team.map(({ id }) => id), team()[2]]).toEqual([['partner-1', 'partner-3'], '????']);
});

test('a friend who has a partner already is named', () => {
  enter();
  meet('partner-5');
  // 29029 is the one code whose tip carries the friend's name.
  answers.assignApply = { error: true, code: 29029 };
  tap(win().get('cmpAct').get('btnAssign'));
  playFrames(machine, 500);
  const view = (key: number) => App.ViewManager.getShown(key)!.getRootUI()!;
  const friend = view(ViewConst.CommonAssignFriend).get('listFriends').cellAt(0) as ComponentMap['cmpFriendItem'];
  tap(friend.get('btnAct'));
  playFrames(machine, 500);
  tap(view(ViewConst.PartnerAssignConfirm).get('btnExcute'));
  // The name is taken from the tapped row, so the test holds whoever comes first in the list.
  expect(tips[0]).toContain(`${friend.get('txtName').text}[/color]已经有一名派遣角色`);
  // The list closes after a refusal too.
  expect(App.ViewManager.isShow(ViewConst.CommonAssignFriend)).toBe(false);
});

test('late friends are for nobody once the player looks at another partner', () => {
  enter();
  meet('partner-5');
  answers.getFriendlist = null;
  tap(win().get('cmpAct').get('btnAssign'));
  meet('partner-1');
  // The friend list is the only question held back, hence index 0. It arrives after partner-1 was
  // opened and must not cover his window.
  held[0](server.get('social.getFriendlist'));
  expect(App.ViewManager.isShow(ViewConst.CommonAssignFriend)).toBe(false);
});

// Covers a doubled id, a null, fields of the wrong type and more fighters than places, then
// answers without any content.
test('damaged answers throw nothing, and the team in the profile stays', () => {
  const chars = [
    { id: 'x' },
    { id: 'x' },
    null,
    { id: 'y', lv: 'x', quality: 'x', val: null, skills: null, itemId: 'nobody' },
  ];
  enter({ chars, fighters: [null, ...Array.from({ length: 5 }, (_, id) => ({ id, isFight: 1 }))] });
  // The doubled x counts once and the null not at all, which leaves x and y.
  expect(panel().get('listPartner').count).toBe(2);
  answers.fight = answers.lvUp = answers.withdraw = {};
  answers.getCharInfo = { char: chars[3] };
  partners.applyFunc(GameConst.COMMON_CHAR_FIGHT, 'x');
  partners.applyFunc(GameConst.COMMON_LVUP, 'x', 'partner');
  partners.applyFunc(GameConst.PARTNER_WITHDRAW, 'x');
  meet('y');
  // None of the empty answers names a team, so the profile keeps its three members.
  expect(userInfo.team.map(({ id }) => id)).toEqual(['partner-1', 'partner-2', 'partner-3']);
});
