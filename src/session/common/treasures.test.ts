/*
 * Plays skills, amulets and horses through the real windows against a server within the test, and
 * checks what the player sees and what the profile holds. Messages go to the session by send, taps
 * go to the buttons, and a clock moved by hand lets animations and waits pass. The fake client
 * stands between both sides: answers replaces or withholds what the server says, and slowMethod
 * holds it back until the test lets it go. The later tests use this for lost, late and damaged
 * answers. beforeEach builds server, profile and records afresh, while the controllers stay
 * registered for the whole run.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ControllerConst } from '#consts/ControllerConst';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { SceneConsts } from '#consts/SceneConsts';
import { ViewConst } from '#consts/ViewConst';
import { ManualPlatform } from '#engine/ManualPlatform';
import { stage } from '#engine/Stage';
import { App } from '#framework/App';
import { BaseScene } from '#framework/BaseScene';
import type { Handler } from '#framework/Messages';
import { WindowEffects } from '#framework/WindowEffects';
import type { AccessoryInfo } from '#model/AccessoryInfo';
import { UserInfo } from '#model/UserInfo';
import type { Answer, AnswerCallback } from '#net/Answer';
import { UserinfoUtils } from '#rules/UserinfoUtils';
import { CommonController } from '#session/common/CommonController';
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
import type { UIButton } from '#ui/UIButton';
import type { UIList } from '#ui/UIList';

await useGameScreens();
useGameTables();
const hub = new PlainController();
App.ControllerManager.register(ControllerConst.Dispatch, hub);
// The handlers look up changes and trips when they are called, so they fill the arrays that
// beforeEach sets up later.
hub.registerFunc(GameConst.DISPATCH_SHOW_TOTAL_CHG, (former: number) => void changes.push(former));
hub.registerFunc(GameConst.DISPATCH_TO_SHOP, (tab?: string) => void trips.push(tab));
const session = new CommonController();
App.ControllerManager.register(ControllerConst.Common, session);

let machine: ManualPlatform;
let restore: () => void;
let server: ServerClient;
let userInfo: UserInfo;
let asked: string[];
/** Answers in place of the server's own; `null` never comes. */
let answers: Record<string, Answer | null>;
/** The method whose answers wait, and those answers. */
let slowMethod: string;
let held: (() => void)[];
let changes: number[];
let trips: (string | undefined)[];
let tips: string[];

beforeEach(() => {
  // The clock is installed first, so that what follows already runs on it.
  [machine, restore] = ManualPlatform.install();
  server = new ServerClient(readyPlayers.veteran.account);
  [asked, answers, changes, trips, tips] = [[], {}, [], [], hearTips()];
  [slowMethod, held] = ['', []];
  App.pomelo = fakeClient((route: string, body: object, callback: AnswerCallback) => {
    const [kind, , method] = route.split('.');
    asked.push(method);
    // The test is for the key, not the value: an entry of null means silence and must not fall
    // through to the server. With null the server isn't even asked, so nothing changes there
    // either.
    const answer = method in answers ? answers[method] : server.ask(`${kind}.${method}`, body);
    if (!answer) return;
    // The game gets a copy, so what it writes into an answer reaches neither the server's player
    // nor a prepared answer that is used again.
    const said = structuredClone(answer);
    // The answer is already worked out here and only its delivery waits; a held answer therefore
    // tells of the server as it was when asked.
    if (method === slowMethod) held.push(() => callback(said));
    else callback(said);
  });
  userInfo = new UserInfo();
  const { fighter, amulet, horse } = server.player.formation;
  // Copied for the same reason: profile and server must be able to differ, or comparing them would
  // prove nothing.
  UserinfoUtils.refreshUserData(userInfo, structuredClone({ fighter, amulet, horse }));
  session.onServerClient();
  session.userInfo = userInfo;
});
afterEach(() => {
  // Windows are closed while the manual clock is still in place; restore gives it back last.
  App.ViewManager.closeAll();
  stage.removeChildren();
  vi.restoreAllMocks();
  restore();
});

/**
 * Sends a message as the game would, then plays 500 ms so that windows which open on the answer
 * are ready for taps.
 */
function send<Id extends number>(message: Id, ...args: Parameters<Handler<Id>>): void {
  session.applyFunc(message, ...args);
  playFrames(machine, 500);
}

/**
 * Gives undefined for a window that isn't open, which the tests below compare with directly.
 */
const shown = <Name extends keyof ComponentMap>(key: number, _name: Name) =>
  App.ViewManager.getShown(key)?.getRootUI() as ComponentMap[Name];
const rowsOf = (list: UIList) =>
  Array.from({ length: list.count }, (_, index) => list.cellAt(index) as ComponentMap['treasureTile']);

/**
 * The name must be in the list: the assertion only quiets the types, and a row that isn't found
 * makes the tap fail. Rows may be absent from the list's cells, hence the ?. on them.
 */
function tapRow(list: UIList, name: string): void {
  tap(rowsOf(list).find((row) => row?.get('txtName').text === name)!);
  playFrames(machine, 500);
}

const skillList = () => shown(ViewConst.CommonSkills, 'cmpSkill');
const skillCard = () => shown(ViewConst.CommonSkillUpgrade, 'cmpSkillUpgrade');
const amuletList = () => shown(ViewConst.CommonAmulets, 'cmpAmulet');
const amuletCard = () => shown(ViewConst.CommonAmuletInfo, 'cmpAmuletInfo');
/** So long the player sees the materials burn. */
const FIRE_MS = 600;

const picker = () => shown(ViewConst.CommonAmuletUpgrade, 'cmpAmuletUpgrade');
const choice = () => shown(ViewConst.CommonAmuletUpgradeRst, 'cmpAmuletUpgradeRst');

/**
 * Plays the same 500 ms as send, for what the button sets off.
 */
function press(button: UIButton): void {
  tap(button);
  playFrames(machine, 500);
}

// ---- Skills

test('a skill goes into the free slot and out of it; when all are full the player hears what to do', () => {
  send(GameConst.COMMON_SHOW_SKILLS);
  // The badge tells of a free slot: the veteran starts with six skills in use.
  expect(skillList().get('btnFight').get('imgTip').visible).toBe(true);
  tapRow(skillList().get('listItem'), '瘴雾');
  press(skillCard().get('btnUse'));
  // The seventh skill fills the last slot, the change of the total is announced once, and the card
  // has closed itself.
  expect([userInfo.leader!.skills.length, changes.length, skillCard()]).toEqual([7, 1, undefined]);
  expect(skillList().get('btnFight').get('imgTip').visible).toBe(false);
  tapRow(skillList().get('listItem'), '雷池');
  // With seven in use the server refuses, and skillUse turns the refusal into the hint. The card
  // stays open, so the next tap goes to another row.
  press(skillCard().get('btnUse'));
  expect(tips).toEqual(['请先卸下一个技能']);
  tapRow(skillList().get('listItem'), '瘴雾');
  expect(skillCard().get('btnUse').title).toBe('卸下');
  press(skillCard().get('btnUse'));
  // Back to six, and skillUnuse has set the flag itself.
  expect([userInfo.leader!.skills.length, userInfo.skillUpdate]).toEqual([6, 1]);
});

test('the skills that are in use float in the same places whenever the list opens', () => {
  const openList = () => {
    send(GameConst.COMMON_SHOW_SKILLS);
    return skillList().get('cmpBall1').y;
  };
  const height = openList();
  // The balls float on for 200 ms before the list opens again. Had the second opening started from
  // where they were then, the heights would differ.
  playFrames(machine, 200);
  expect(openList()).toBe(height);
});

test('a level-up shows in the open window, and is asked for once', () => {
  send(GameConst.COMMON_SHOW_SKILLS);
  tapRow(skillList().get('listItem'), '焚天诀');
  const joy = vi.spyOn(WindowEffects, 'showLvUpEffe');
  // The first press stays unanswered, so the second one falls into the wait and must not send
  // another request.
  answers.skillLvUp = null;
  press(skillCard().get('btnLvUp'));
  press(skillCard().get('btnLvUp'));
  expect(asked.filter((method) => method === 'skillLvUp')).toHaveLength(1);
  delete answers.skillLvUp;
  // 9000 ms outlast the wait for an answer, after which the button works again.
  playFrames(machine, 9000);
  press(skillCard().get('btnLvUp'));
  // The unanswered request didn't reach the server, so the level has risen by the last press
  // alone, and the effect has played once.
  expect(skillCard().get('cmpItem').get('txtVal').text).toBe('32级');
  expect(joy).toHaveBeenCalledOnce();
});

test('all rise at once; without anything to raise or to use the player hears so', () => {
  send(GameConst.COMMON_SKILL_AUTO_LVUP);
  // The first call raises what can be raised and lists it. The second finds nothing left, and in
  // the same way the second call to use skills finds the free slot already filled.
  expect(App.ViewManager.isShow(ViewConst.CommonAccessoryUpgraded)).toBe(true);
  send(GameConst.COMMON_SKILL_AUTO_LVUP);
  send(GameConst.COMMON_SKILL_AUTO_FIGHT);
  send(GameConst.COMMON_SKILL_AUTO_FIGHT);
  expect(tips).toEqual(['没有可以升级的技能', '没有可以装备的技能']);
});

test('what raises all rests until the answer, or until nobody answers any more', () => {
  answers.skillAutoLvUp = null;
  send(GameConst.COMMON_SHOW_SKILLS);
  press(skillList().get('btnLvUp'));
  // The button rests from the press on; the second check shows that silence wakes it too, through
  // end.
  expect(skillList().get('btnLvUp').enabled).toBe(false);
  playFrames(machine, 9000);
  expect(skillList().get('btnLvUp').enabled).toBe(true);
});

test('a level-up whose answer is lost after the player has left is in the profile too', () => {
  answers.skillLvUp = null;
  send(GameConst.COMMON_LVUP, 'skill-1', EntityType.SKILL);
  // The client hears nothing, while the server is told directly to raise the level. Together this
  // stands for a request that arrived and whose answer got lost.
  const { skill } = server.get('char.skillLvUp', { id: 'skill-1' });
  // Leaving for another scene before the wait is over must not stop the profile from being read
  // again.
  App.SceneManager.register(SceneConsts.Shop, new (class extends BaseScene {})());
  App.SceneManager.runScene(SceneConsts.Shop);
  playFrames(machine, 9000);
  expect(userInfo.leader!.skills.find(({ id }) => id === 'skill-1')!.lv).toBe(skill.lv);
});

test('a level-up whose answer is lost shows all the same, and is in the profile', () => {
  Object.assign(answers, { skillLvUp: null, lvUpAmulet: null });
  send(GameConst.COMMON_SHOW_SKILL_UPGRADE, { id: 'skill-1' });
  // The level is read before the press, to prove later that the server's level is a different one
  // and the card has really changed.
  const level = skillCard().get('cmpItem').get('txtVal').text;
  press(skillCard().get('btnLvUp'));
  const { skill } = server.get('char.skillLvUp', { id: 'skill-1' });
  playFrames(machine, 9000);
  // Silence is told once, and the card then shows the level from the list that recover has read.
  expect([tips, level !== `${skill.lv}级`]).toEqual([['系统异常'], true]);
  expect(skillCard().get('cmpItem').get('txtVal').text).toBe(`${skill.lv}级`);
  expect(userInfo.leader!.skills.find(({ id }) => id === 'skill-1')!.lv).toBe(skill.lv);

  // The same course for the amulet that is worn, whose request has its own route and card.
  send(GameConst.COMMON_SHOW_AMULET_INFO, userInfo.amulet!, []);
  press(amuletCard().get('btnLvUp'));
  const { amulet } = server.get('char.lvUpAmulet', { id: 'amulet-1' });
  playFrames(machine, 9000);
  expect(amuletCard().get('cmpItem').get('txtVal').text).toBe(`${amulet.lv}级`);
  expect(userInfo.amulet!.lv).toBe(amulet.lv);
});

test('the first skill of a job stays where it is', () => {
  send(GameConst.COMMON_SHOW_SKILL_UPGRADE, { id: 'skill-7' });
  expect(skillCard().get('btnUse').enabled).toBe(false);
});

test('an upgrade that runs on the server counts down, and its end is asked for', () => {
  // Status 5 with isUpgraded 0 makes showSkillUpgrade choose the window with the countdown instead
  // of the plain card.
  const skill = { ...server.get('char.getSkillDesp', { sid: 'skill-1' }).skill, status: 5 };
  answers.getSkillDesp = { skill, isUpgraded: 0, duration: 3 };
  send(GameConst.COMMON_SHOW_SKILLS);
  send(GameConst.COMMON_SHOW_SKILL_UPGRADE, { id: 'skill-1' });
  const card = shown(ViewConst.commonSkillUpgrading, 'cmpSkillUpgrading');
  expect(card.get('btnSpeedUp').title).toMatch(/2/);
  const levels = () => rowsOf(skillList().get('listItem')).map((row) => row?.get('cmpItem').get('txtVal').text);
  const before = levels();
  press(card.get('btnLvUp'));
  // The level-up is sent, yet the list keeps its levels: skillLvUp tells take to leave it alone
  // while the upgrade window shows.
  expect([asked.includes('skillLvUp'), levels()]).toEqual([true, before]);
  // Status 6 with isUpgraded 1 is what skillUpgradeRst takes for the end. The duration of 3 has
  // run out by then: send and press play 500 ms each, and 2500 more follow, 3500 ms in all.
  answers.getSkillDesp = { skill: { ...skill, status: 6 }, isUpgraded: 1, skills: [skill] };
  playFrames(machine, 2500);
  // The upgrade window has given way to the plain card of the same skill.
  expect(App.ViewManager.isShow(ViewConst.commonSkillUpgrading)).toBe(false);
  expect(skillCard().get('txtName').text).toContain('焚天诀');
});

test.each([
  ['getAllSkill', GameConst.COMMON_SHOW_SKILLS],
  ['getAmulets', GameConst.COMMON_SHOW_AMULETS],
] as const)('a list that does not open leaves no mark in the menu: %s', (method, message) => {
  const resetMenu = vi.fn();
  const leader = new PlainController();
  leader.registerFunc(GameConst.COMMON_SET_BOTTOM_ENTRY, resetMenu);
  App.ControllerManager.register(ControllerConst.Leader, leader);
  // The Leader scene is made to look like the current one that hears news, so that the message to
  // the menu reaches the controller registered above.
  vi.spyOn(App.SceneManager, 'getCurrScene').mockReturnValue(SceneConsts.Leader);
  vi.spyOn(App.SceneManager, 'traits', 'get').mockReturnValue({ hears: 'news' });
  answers[method] = { error: true, code: 500 };
  send(message);
  expect([tips, resetMenu.mock.calls.length]).toEqual([['系统异常'], 1]);
  // The controller is taken out again here, since afterEach doesn't do it.
  App.ControllerManager.unregister(ControllerConst.Leader);
});

test.each([
  ['getAllSkill', GameConst.COMMON_SHOW_SKILLS, 'skillAutoFight', GameConst.COMMON_SKILL_AUTO_FIGHT, 'CommonSkills'],
  ['getAmulets', GameConst.COMMON_SHOW_AMULETS, 'amuletAutoFight', GameConst.COMMON_AMULET_AUTO_FIGHT, 'CommonAmulets'],
] as const)('%s opens the list also when an earlier change meets with silence meanwhile', (...row) => {
  const [list, show, change, changeAll, key] = row;
  answers[change] = null;
  send(changeAll);
  // The change waits 500 ms in send and 7000 here. Asking for the list takes 500 more and the next
  // step 1000, so at 9000 ms the change has met with silence, while the list's answer is still
  // held.
  machine.advance(7000);
  slowMethod = list;
  send(show);
  machine.advance(1000);
  // The list's answer comes after that silence. The window must still count as wanted, although
  // the other request has ended meanwhile.
  for (const answer of held) answer();
  expect(App.ViewManager.isShow(ViewConst[key])).toBe(true);
});

test('a team that is looked after by itself meets with silence without a word', () => {
  answers.getFighters = null;
  send(GameConst.COMMON_REFRESH_FIGHTER);
  playFrames(machine, 9000);
  // No tip, because refreshFighter hands over an empty reload.
  expect(tips).toEqual([]);
});

test('who has nothing is led to where there is something', () => {
  answers.getAllSkill = { skills: [] };
  send(GameConst.COMMON_SHOW_SKILLS);
  // An empty list shows a button that leads to the shop, with the tab passed along as the
  // argument.
  press(skillList().get('btnNull'));
  expect(trips).toEqual(['unseal']);
});

test('a skill of somebody else is explained', () => {
  send(GameConst.COMMON_SKILL_DESP, 'partner-1', '301017', 7400);
  const card = shown(ViewConst.commonSkillDesp, 'cmpSkillDesp');
  expect([card.get('txtName').text, card.get('progLv').visible]).toEqual(['[不朽]红莲咒', false]);
  expect(card.get('txtDesp').text).toContain('攻击');
  // A skill without an id, as the client may describe it by itself; the cast gets it past the
  // message's types. No request is needed for it.
  const many = { itemId: '301017', quality: 1, lv: 1, cnt: 99 };
  send(GameConst.COMMON_SHOW_CLIENT_SKILL_DESP, many as never, 7400);
  expect(shown(ViewConst.commonSkillDesp, 'cmpSkillDesp').get('imgLvUp').visible).toBe(false);
});

// ---- Amulets

test('an amulet is put on: it gives what it has, the old one takes what it had', () => {
  const { wisdom } = userInfo.leader!;
  send(GameConst.COMMON_SHOW_AMULETS);
  expect(amuletList().get('cmpCard').get('txtName').text).toBe('[鎏金]引雷幡');
  tapRow(amuletList().get('listItem'), '玲珑塔');
  press(amuletCard().get('btnFight'));
  expect([amuletCard(), amuletList().get('cmpCard').get('txtName').text]).toEqual([undefined, '[鎏金]玲珑塔']);
  // The 35 is the difference between what the new amulet gives in wisdom and what the old one
  // takes away, so it checks both halves of the exchange.
  expect([userInfo.amulet!.itemId, userInfo.leader!.wisdom]).toEqual(['707005', wisdom - 35]);
  expect(changes).toHaveLength(1);
  // The first press puts on the strongest amulet, the second finds it worn already and brings only
  // the tip.
  press(amuletList().get('btnFight'));
  press(amuletList().get('btnFight'));
  expect([userInfo.amulet!.itemId, tips]).toEqual(['707006', ['已佩戴最强的法宝']]);
});

test('the badges of the amulets tell what there is to do, even if the server has missed it', () => {
  // The server's own hints are both set to 0, so a badge that shows must come from what the client
  // reads in the list.
  answers.getAmulets = { ...server.get('char.getAmulets'), hasFight: 0, hasLvUp: 0 };
  const badges = () => (['btnFight', 'btnLvUp'] as const).map((name) => amuletList().get(name).get('imgTip').visible);
  send(GameConst.COMMON_SHOW_AMULETS);
  expect(badges()).toEqual([false, true]);
  // Without an amulet on, the place is free and any spare one could fill it, so the other badge
  // lights as well.
  userInfo.amulet = null;
  send(GameConst.COMMON_SHOW_AMULETS);
  expect(badges()).toEqual([true, true]);
});

test('a tap on what would fill an empty place clears it', () => {
  // Both lists are empty and the two requests stay unanswered, so it is the tap that clears the
  // notices and not an answer.
  Object.assign(answers, { getAmulets: { amulets: [] }, amuletAutoFight: null, lvUpAllAmulet: null });
  send(GameConst.COMMON_SHOW_AMULETS);
  const notices = () => (['cmpNullFighter', 'cmpNull'] as const).map((name) => amuletList().get(name).visible);
  expect(notices()).toEqual([true, true]);
  press(amuletList().get('btnFight'));
  press(amuletList().get('btnLvUp'));
  expect(notices()).toEqual([false, false]);
});

/**
 * Goes the player's way from the list over the card to the picker, lays in what the list offers
 * and waits until the fire has burnt out. On success the choice is open afterwards.
 */
function refine(): void {
  send(GameConst.COMMON_SHOW_AMULETS);
  tapRow(amuletList().get('listItem'), '引雷幡');
  press(amuletCard().get('btnUpgrade'));
  for (const row of rowsOf(picker().get('listItem'))) tap(row);
  press(picker().get('btnUpgrade'));
  playFrames(machine, FIRE_MS);
}

test('four materials go into the fire, each once and all of them', () => {
  // A fifth spare amulet, alike but for its id, gives one material more than there are places.
  server.player.spare.amulet.push({ ...server.player.spare.amulet[0], id: 'fifth' });
  send(GameConst.COMMON_SHOW_AMULETS);
  tapRow(amuletList().get('listItem'), '引雷幡');
  press(amuletCard().get('btnUpgrade'));
  const rows = rowsOf(picker().get('listItem'));
  for (const row of rows) tap(row);
  // The first four taps fill the places; the fifth finds none and brings a tip.
  expect(tips).toHaveLength(1);
  // A tap on the second place takes its amulet out, so rows[1] loses its mark. With three
  // materials the button brings a second tip and sends nothing.
  tap(picker().get('cmp2'));
  press(picker().get('btnUpgrade'));
  expect([tips.length, asked.includes('upgradeAmulet'), rows[1].get('imgSel').visible]).toEqual([2, false, false]);
  // The fifth amulet closes the gap, and only now does the request go out.
  tap(rows[4]);
  press(picker().get('btnUpgrade'));
  playFrames(machine, FIRE_MS);
  expect([choice().get('cmpNew').get('txtName').text, picker()]).toEqual(['[鎏金]引雷幡', undefined]);
});

test('a choice that was cut off is offered again, and what the player takes stays', () => {
  refine();
  const [hp] = [choice().get('cmpNew').get('cmpHp').get('txtVal').text];
  // Closing the windows cuts the choice off on the screen only; the server still keeps both rolls.
  App.ViewManager.closeAll();
  send(GameConst.COMMON_AMULET_CHK_UPGRADE);
  // The same value as before shows that the old roll is offered again and no new one was made.
  expect(choice().get('cmpNew').get('cmpHp').get('txtVal').text).toBe(hp);
  press(choice().get('btnKeep'));
  expect([choice(), String(userInfo.amulet!.hp)]).toEqual([undefined, hp]);
  // The beginning of an exploration asks too, and closes nothing that he looks at.
  App.ViewManager.openWin(ViewConst.CommonAmuletInfo, userInfo, userInfo.amulet, []);
  // The choice is settled by now, so this check finds nothing on either side and the open card
  // stays.
  send(GameConst.COMMON_AMULET_CHK_UPGRADE);
  expect([choice(), App.ViewManager.isShow(ViewConst.CommonAmuletInfo)]).toEqual([undefined, true]);
});

test('who refuses the new roll keeps the old one', () => {
  const hp = userInfo.amulet!.hp;
  refine();
  press(choice().get('btnCancel'));
  // The old value must stand in the profile and on the server alike.
  expect([choice(), userInfo.amulet!.hp, server.player.formation.amulet!.hp]).toEqual([undefined, hp, hp]);
});

test.each<[string, Answer | null]>([
  ['refused', { error: true, code: 500 }],
  ['never answered', null],
])('a choice whose answer is %s stays open, or ends if the server has taken it', (_, answer) => {
  refine();
  answers.keepAmuletUpgrade = answer;
  press(choice().get('btnKeep'));
  expect(choice()).toBeDefined();
  // Long enough for the unanswered case. In both cases chkAmuletUpgrade finds the choice still
  // open on the server and leaves the window as it is, with its buttons awake.
  playFrames(machine, 9000);
  expect(choice().get('btnKeep').enabled).toBe(true);
  // The server takes the decision behind the client's back. The next press still gets the prepared
  // answer, but the check after it finds no choice, so the window closes and the profile takes the
  // server's value.
  server.get('char.keepAmuletUpgrade', { id: 'amulet-1' });
  press(choice().get('btnKeep'));
  playFrames(machine, 9000);
  expect([choice(), userInfo.amulet!.hp]).toEqual([undefined, server.player.formation.amulet!.hp]);
});

test('after a refusal the materials lie in their places again', () => {
  answers.upgradeAmulet = { error: true, code: 31001 };
  refine();
  playFrames(machine, FIRE_MS);
  const places = (['cmp1', 'cmp2', 'cmp3', 'cmp4'] as const).map((name) => picker().get(name));
  expect(tips).toEqual(['没有足够的材料']);
  // The fire makes the materials fade and shrink; giveBack must restore both, so alpha and scale
  // are compared with 1 in the four places.
  expect(places.map(({ alpha, scale }) => [alpha, scale.x])).toEqual(places.map(() => [1, 1]));
  expect(picker().get('btnUpgrade').enabled).toBe(true);
});

test('a refining whose answer is lost still leads to the choice', () => {
  answers.upgradeAmulet = null;
  refine();
  // The server refines on its own with four spare amulets, as it would have done on a request
  // whose answer got lost. The check after the silence then finds the choice.
  server.get('char.upgradeAmulet', {
    id: 'amulet-1',
    items: server.player.spare.amulet.slice(0, 4).map(({ id }) => id),
  });
  playFrames(machine, 9000);
  expect(choice()).toBeDefined();
});

// ---- Horses

test('another horse is ridden', () => {
  send(GameConst.COMMON_SHOW_HORSES);
  const list = shown(ViewConst.CommonHorses, 'cmpHorse');
  // The button is off while the best horse is ridden and comes on after the change to another.
  expect(list.get('btnFight').enabled).toBe(false);
  tapRow(list.get('listItem'), '踏雪驹');
  press(shown(ViewConst.CommonHorseInfo, 'cmpHorseInfo').get('btnFight'));
  expect([userInfo.horse!.itemId, list.get('btnFight').enabled]).toEqual(['709003', true]);
});

// ---- Late answers

test('a choice that was made is not offered again by an answer that comes late', () => {
  slowMethod = 'upgradeAmulet';
  refine();
  // The answer to the refining is held beyond the wait, so the choice opens by way of the check
  // that follows silence.
  playFrames(machine, 9000);
  press(choice().get('btnKeep'));
  expect(choice()).toBeUndefined();
  // The first answer arrives only after the player has decided. It is older than what told has
  // taken since, so it must not open the choice again.
  held[0]();
  playFrames(machine, FIRE_MS);
  expect(choice()).toBeUndefined();
});

test('after a lost connection open lists tell what has become of a wish', () => {
  // Unlike null, this is an answer, one that reports the connection as broken.
  const lost = { error: true, code: 500, connection: true };
  Object.assign(answers, { lvUpAllAmulet: lost, skillAutoLvUp: lost });
  const badge = (list: { get(name: 'btnLvUp'): UIButton }) => list.get('btnLvUp').get('imgTip').visible;
  send(GameConst.COMMON_SHOW_AMULETS);
  send(GameConst.COMMON_SHOW_SKILLS);
  press(skillList().get('btnLvUp'));
  send(GameConst.COMMON_AMULET_LVUP_ALL);
  // The server carries out both wishes although the client was told of a failure. The badges still
  // show the old state until something makes the lists ask again.
  for (const method of ['lvUpAllAmulet', 'skillAutoLvUp']) server.get(`char.${method}`);
  expect([badge(skillList()), badge(amuletList())]).toEqual([true, true]);
  // The client is back in touch with the server, and the lists that are open read their state anew
  // without a tap.
  session.onServerClient();
  expect([badge(skillList()), badge(amuletList())]).toEqual([false, false]);
});

/** The answers to what the first step asks of the method come after all that the second one does. */
function answerLate(method: string, first: () => void, second: () => void): void {
  slowMethod = method;
  first();
  // Cleared before the second step, so that its answers come at once and overtake the held one.
  slowMethod = '';
  second();
  // Takes the answer held last; if the first step didn't ask for the method, this throws and the
  // test fails.
  held.pop()!();
  playFrames(machine, 500);
}

test('an old answer about amulets or skills never undoes a newer one', () => {
  const wear = (id: string) => () => send(GameConst.COMMON_AMULET_FIGHT, { id } as AccessoryInfo);
  // The server puts on the first amulet and then the second, but the client hears of the first one
  // last.
  answerLate('amuletFight', wear('amulet-spare-1'), wear('amulet-spare-2'));
  expect(userInfo.amulet!.id).toBe('amulet-spare-2');
  const tell = (message: typeof GameConst.COMMON_USE | typeof GameConst.COMMON_UNUSE) => () =>
    send(message, 'skill-1', EntityType.SKILL);
  // The late answer lists the skills without skill-1. Taken as news, it would remove the skill
  // that has just been put back.
  answerLate('unuseSkill', tell(GameConst.COMMON_UNUSE), tell(GameConst.COMMON_USE));
  expect(userInfo.leader!.skills.map(({ id }) => id)).toContain('skill-1');
});

test('of two skills the one tapped last shows', () => {
  send(GameConst.COMMON_SHOW_SKILLS);
  const choose = (name: string) => () => tapRow(skillList().get('listItem'), name);
  // Both taps ask for a card by the same method. The first answer comes last and must not replace
  // the card opened since.
  answerLate('getSkillDesp', choose('焚天诀'), choose('瘴雾'));
  expect(skillCard().get('txtName').text).toContain('瘴雾');
});

test('an amulet that is on at last closes no other card', () => {
  send(GameConst.COMMON_SHOW_AMULETS);
  tapRow(amuletList().get('listItem'), '玲珑塔');
  // While the request to put on one amulet waits, the player closes its card and opens that of
  // another.
  const lookAtAnother = () => {
    App.ViewManager.close(ViewConst.CommonAmuletInfo);
    playFrames(machine, 500);
    tapRow(amuletList().get('listItem'), '引雷幡');
  };
  answerLate('amuletFight', () => press(amuletCard().get('btnFight')), lookAtAnother);
  // The late success would have closed the card it came from; the one open now belongs to another
  // amulet and stays.
  expect(amuletCard().get('txtName').text).toContain('引雷幡');
});

// ---- Damaged answers

test.each<[string, unknown]>([
  ['no list', undefined],
  ['a text', 'amulets'],
  [
    'rows without an item, and one twice',
    [null, {}, { id: 'a' }, { id: 'b', itemId: '707001' }, { id: 'b', itemId: '707001' }],
  ],
  ['numbers out of bounds', [{ id: 'b', itemId: '707001', quality: 99, lv: -4, val: 'x', isFight: 'no' }]],
  ['a level past the last', [{ id: 'b', itemId: 'unheard of', quality: 10, lv: 100_000, val: 1e12 }]],
])('a list with %s is shown as far as it goes', (_, list) => {
  answers.getAmulets = { amulets: list };
  answers.getAllSkill = { skills: list };
  const { amulet } = userInfo;
  send(GameConst.COMMON_SHOW_AMULETS);
  // Anything but an array counts as an empty list. Of the five rows in the third case three have
  // no itemId and the last repeats an id, so one row remains; the other arrays hold one row from
  // the start.
  expect(amuletList().get('listItem').count).toBe(Array.isArray(list) ? 1 : 0);
  send(GameConst.COMMON_SHOW_SKILLS);
  expect(skillList().get('listItem').count).toBe(Array.isArray(list) ? 1 : 0);
  // The answer speaks of a switch but brings no amulet.
  answers.amuletAutoFight = { hasSwitch: 1 };
  send(GameConst.COMMON_AMULET_AUTO_FIGHT);
  // The very same object must still be worn, not one rebuilt from nothing.
  expect(userInfo.amulet).toBe(amulet);
});
