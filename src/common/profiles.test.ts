/*
 * Checks the profile windows of the player himself and of another player, on a platform whose time
 * the tests move by hand. Plain controllers hand each registered message to one shared spy, so its
 * calls tell where a tap has led. Both windows are registered once and reused by the tests, which
 * open them through two helpers that also play 500 ms of frames before anything is read. A fresh
 * platform and an emptied spy precede each test; afterwards the views are closed before the
 * platform is restored.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { LeaderInfoWin } from '#common/LeaderInfoWin';
import { SocialInfoWin } from '#common/SocialInfoWin';
import { ChallengeType } from '#consts/ChallengeType';
import { CharType } from '#consts/CharType';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { ManualPlatform } from '#engine/ManualPlatform';
import { stage } from '#engine/Stage';
import { App } from '#framework/App';
import { EasyTip } from '#framework/EasyTip';
import { LayerManager } from '#framework/LayerManager';
import type { CharRecord } from '#model/CharRecord';
import { JoinerInfo } from '#model/JoinerInfo';
import { UserInfo } from '#model/UserInfo';
import { UserinfoUtils } from '#rules/UserinfoUtils';
import { readyPlayers } from '#standin/server/Player';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';
import { PlainController } from '#test/PlainController';
import { ServerClient } from '#test/ServerClient';
import { tap } from '#test/tap';
import type { ComponentMap } from '#ui/ComponentMap.gen';

// The windows are constructed further down at module level, so the screens have to be loaded
// before execution gets there.
await useGameScreens();
useGameTables();
const { CommonLeaderInfo, CommonSocialInfo } = ViewConst;
const sent = vi.fn();
const receiver = (key: number, ...messages: number[]): PlainController => {
  const controller = new PlainController();
  // The handler puts the message id before the arguments, so one spy serves three controllers: a
  // tapped skill is recorded as [COMMON_SKILL_INFO, 's303001'].
  for (const message of messages) controller.registerFunc(message, (...args: unknown[]) => sent(message, ...args));
  App.ControllerManager.register(key, controller);
  return controller;
};
const common = receiver(ControllerConst.Common, GameConst.COMMON_SHOW_SKILLS, GameConst.COMMON_SKILL_INFO);
receiver(ControllerConst.Chat, GameConst.CHAT_FRIEND, GameConst.CHAT_UNFRIEND);
receiver(
  ControllerConst.Dispatch,
  GameConst.DISPATCH_SHOW_ACCESSORY_INFO,
  GameConst.DISPATCH_SHOW_CHAR_DESP,
  GameConst.DISPATCH_SHOW_CHALLENGE_INIT,
);
App.ViewManager.register(CommonLeaderInfo, new LeaderInfoWin(common, LayerManager.UI_Main));
App.ViewManager.register(CommonSocialInfo, new SocialInfoWin(common, LayerManager.UI_Main));

let machine: ManualPlatform;
let restore: () => void;
beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  sent.mockClear();
});
afterEach(() => {
  // Closing comes first, while the manual platform is still installed. Restoring the mocks gives
  // EasyTip its own show method back after the test that replaces it.
  App.ViewManager.closeAll();
  stage.removeChildren();
  vi.restoreAllMocks();
  restore();
});

/**
 * Looks the root up anew at each call. The assertions hold only for a registered window that has a
 * root, so the tests open the window first.
 */
const rootOf = (key: number) => App.ViewManager.getView(key)!.getRootUI()!;
const own = () => rootOf(CommonLeaderInfo) as ComponentMap['cmpLeaderInfo'];
const other = () => rootOf(CommonSocialInfo) as ComponentMap['cmpScoialInfo'];
const skillAt = (info: ComponentMap['profileInfo'], index: number) =>
  info.get('listSkill').cellAt(index) as ComponentMap['cmpItemSkill072'];
const skillsOf = (info: ComponentMap['profileInfo']) =>
  Array.from({ length: info.get('listSkill').count }, (_, index) => {
    const cell = skillAt(info, index);
    // The background frame014 marks a free place. Other cells are told by icon and text, so a
    // place that opens at level 10 reads 'skillLock 10级'.
    return cell.get('loadBg').src === 'frame014' ? 'free' : `${cell.icon} ${cell.get('txtVal').text}`;
  });
const buffsOf = (info: ComponentMap['profileInfo']) => {
  const list = info.get('listBuff');
  // Places without a cell give null and are dropped below, so the result may be shorter than the
  // list. Scrolling to the end first is meant to bring in the last rows.
  list.scrollToEnd();
  return Array.from({ length: list.count }, (_, index) => list.cellAt(index) as ComponentMap['abilityLine'] | null)
    .filter((row) => row !== null)
    .map((row) => row.title + row.get('txtVal').text);
};

function leaderOf(record: CharRecord): UserInfo {
  const userInfo = new UserInfo();
  userInfo.playerName = '云中客';
  // The record is spread last, so a test can override the type and the leader flag as well.
  userInfo.leader = JoinerInfo.createData(new UserInfo(), CharType.CHAR, { type: 'wizard', leader: 1, ...record });
  return userInfo;
}

function open(userInfo: UserInfo, skill = {}, amulet = {}): void {
  App.ViewManager.openWin(CommonLeaderInfo, userInfo, skill, amulet);
  playFrames(machine, 500);
}

/**
 * The id differs from the item id by its 's', which lets a test see which of the two a message
 * carries.
 */
const skill = (itemId: string, cd?: number) => ({ id: `s${itemId}`, itemId, cd, lv: 3, quality: 2 });
const locked = (...levels: number[]) => levels.map((lv) => `skillLock ${lv}级`);

// There are seven places. Level 9 has one open, level 10 two, level 75 all seven. The entry with
// item id -1 takes no place, and the shorter cd comes first: 900 before 2000. With equal cd,
// 303002 precedes 303001 although the record lists it later.
test.each([
  [9, [], ['free', ...locked(10, 20, 30, 40, 50, 60)]],
  [10, [skill('-1'), skill('303001')], ['303001 3级', 'free', ...locked(20, 30, 40, 50, 60)]],
  [
    75,
    [skill('303001', 2000), skill('303002', 2000), skill('303003', 900)],
    ['303003 3级', '303002 3级', '303001 3级', 'free', 'free', 'free', 'free'],
  ],
])('a leader of level %d has his skills, free places and those that open later', (lv, skills, cells) => {
  open(leaderOf({ lv, skills }));
  expect(skillsOf(own().get('cmpInfo'))).toEqual(cells);
});

test('skills lead to what they are, free places to the list; the badge follows both', () => {
  const tips = vi.spyOn(EasyTip.prototype, 'show').mockReturnValue(undefined as never);
  const userInfo = leaderOf({ lv: 20, skills: [skill('301000', 1), skill('303001', 2)] });
  open(userInfo, { fight: 0, lvUp: 0 });
  expect(own().get('btnSkills').get('imgTip').visible).toBe(false);
  // Level 20 opens three places: 301000, 303001 and a free one; the fourth waits for level 30. The
  // four taps yield two messages and one tip, and 301000 sends no message.
  for (const index of [0, 1, 2, 3]) tap(skillAt(own().get('cmpInfo'), index));
  expect([tips.mock.calls.length, sent.mock.calls]).toEqual([
    1,
    [[GameConst.COMMON_SKILL_INFO, 's303001'], [GameConst.COMMON_SHOW_SKILLS]],
  ]);
  // Without the second argument the zero counts given at opening no longer keep the badge hidden.
  (App.ViewManager.getView(CommonLeaderInfo) as LeaderInfoWin).setInfo(userInfo);
  expect(own().get('btnSkills').get('imgTip').visible).toBe(true);
});

test('what the veteran wears and who stands by him leads to their windows; an empty place to nothing', () => {
  const { formation } = new ServerClient(readyPlayers.veteran.account).player;
  const userInfo = new UserInfo();
  UserinfoUtils.refreshUserData(userInfo, { fighter: formation.fighter });
  open(userInfo);
  const slots = own().get('cmpInfo').get('cmpAccesstory');
  // Four taps, two messages: the fourth partner's place and the amulet's place send nothing.
  for (const name of ['cmpWeapon', 'cmpPartner1', 'cmpPartner4', 'cmpAmulet'] as const) tap(slots.get(name));
  expect(sent.mock.calls).toEqual([
    [GameConst.DISPATCH_SHOW_ACCESSORY_INFO, expect.objectContaining({ type: 'equipment' })],
    [GameConst.DISPATCH_SHOW_CHAR_DESP, userInfo.team[0].id],
  ]);
});

test('of the properties only life, attack and defence are raised by percents', () => {
  const userInfo = leaderOf({ lv: 9 });
  Object.assign(userInfo, { propBuffs: { agility: 4, hp: 5 }, actBuffs: { crit: 6 } });
  open(userInfo);
  // The agility bonus of 4 gets no row. Six rows come before the two percentages, which makes the
  // count of 8 below.
  expect(buffsOf(own().get('cmpInfo')).slice(-2)).toEqual(['生命:+5%', '暴击:+6%']);
  expect(own().get('cmpInfo').get('listBuff').count).toBe(8);
});

test('another name shows at once', () => {
  const userInfo = leaderOf({ lv: 9 });
  open(userInfo);
  userInfo.playerName = '山中客';
  // No frames are played after this call, so the new name has to be set synchronously.
  (App.ViewManager.getView(CommonLeaderInfo) as LeaderInfoWin).setInfo(userInfo);
  expect(own().get('cmpInfo').get('txtTitle').text).toBe('山中客');
});

// ---- Others

function meet(profile: object, leader: CharRecord = {}, buffs: object[] = [], id = 'p1'): void {
  // The profile is spread over the defaults, so a test may replace the name. The buffs come in a
  // call of their own once the window is open.
  App.ViewManager.openWin(CommonSocialInfo, id, { name: '白鹿', cultLv: 10, ...profile }, leader, null, []);
  (App.ViewManager.getView(CommonSocialInfo) as SocialInfoWin).loadBuffs(leader, buffs);
  playFrames(machine, 500);
}

// A block outweighs friendship: with both flags at 1 the normal panel shows. The filter also
// catches both panels showing together.
test.each([
  [{ friend: 0, black: 0 }, 'cmpNormalAct'],
  [{ friend: 1, black: 0 }, 'cmpFriendAct'],
  [{ friend: 1, black: 1 }, 'cmpNormalAct'],
] as const)('what one may do about %j is in %s', (relation, panel) => {
  meet(relation);
  expect((['cmpNormalAct', 'cmpFriendAct'] as const).filter((name) => other().get(name).visible)).toEqual([panel]);
});

test('a friend is challenged from his profile, which stays; who is no friend any more has none', () => {
  // Nor do the buttons remember whom he has looked at before.
  meet({ friend: 1 });
  // The second profile opens over the first without a close between them. A button still bound to
  // the first player would send 'p1'.
  meet({ friend: 1, name: '江晚' }, {}, [], 'p2');
  tap(other().get('cmpFriendAct').get('btnChallenge'));
  expect(App.ViewManager.isShow(CommonSocialInfo)).toBe(true);
  tap(other().get('cmpFriendAct').get('btnRm'));
  expect(App.ViewManager.isShow(CommonSocialInfo)).toBe(false);
  expect(sent.mock.calls).toEqual([
    [GameConst.DISPATCH_SHOW_CHALLENGE_INIT, 'p2', '江晚', ChallengeType.FRIEND],
    [GameConst.CHAT_UNFRIEND, 'p2', '江晚'],
  ]);
});

test('nothing of the player before is left, and taps lead nowhere', () => {
  const weapon = { itemId: '71011001', lv: 5, quality: 3, val: 999 };
  meet({}, { lv: 20, exp: 900_000, skills: [skill('303001')], equipment: { weapon } });
  const info = other().get('cmpInfo');
  expect(info.get('progExp').title).not.toBe('');
  expect(info.get('cmpAccesstory').get('cmpWeapon').get('imgTip').visible).toBe(false);
  for (const part of [info.get('cmpAccesstory').get('cmpWeapon'), skillAt(info, 0)]) tap(part);
  expect(sent).not.toHaveBeenCalled();
  // The same window is filled again from a poorer record, so experience, weapon and skills must be
  // reset and not merely left alone.
  meet({}, { lv: 20, exp: 0 });
  expect([info.get('progExp').title, info.get('progExp').value]).toEqual(['', 0]);
  expect(info.get('cmpAccesstory').get('cmpWeapon').icon).toContain('frame001');
  // In another player's profile an empty place counts as locked even when his level has opened it,
  // hence the 0 in front.
  expect(skillsOf(info)).toEqual(locked(0, 10, 20, 30, 40, 50, 60));
  expect(info.get('txtCult').text).toBe('练气•初期•圆满');
});

test('what raises his buildings is not told, the rest in the order of the table', () => {
  // Of four buffs, detheft and the unknown one are dropped, and hp precedes crit although it is
  // passed later. The 12,000 of hp reads 1.2万, as 万 is ten thousand.
  meet({}, { hp: 12_000 }, [
    { itemId: 'crit', val: 5 },
    { itemId: 'hp', val: 10 },
    { itemId: 'detheft', val: 3 },
    { itemId: 'unheard-of', val: 3 },
  ]);
  const rows = buffsOf(other().get('cmpInfo'));
  expect([rows[0], ...rows.slice(6)]).toEqual(['生命:1.2万', '生命:+10%', '暴击:+5%']);
});
