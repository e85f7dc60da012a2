/*
 * Plays the clan's beast trial against a fake server: a test sends the messages that windows and
 * battle would send, answers or loses the requests that follow, and checks request bodies,
 * balance, reward windows, tips and scene. No fight runs, since the battle view's opening and
 * beginning are stubbed and its standing is made up. The helpers build on each other: prepareFight
 * goes from the lobby to the field, fight adds the server's permission, and bringResultHome
 * returns with a result still untold. What a trial has brought is checked after arrive, because
 * rewards and tips wait until the player stands in the clan. Time passes by advancing the machine,
 * which beforeEach sets up anew together with the bench and the collected tips, windows and trips.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ClanRole } from '#consts/ClanRole';
import { GameConst } from '#consts/GameConst';
import { PropId } from '#consts/PropId';
import { SceneConsts } from '#consts/SceneConsts';
import { ViewConst } from '#consts/ViewConst';
import { ManualPlatform } from '#engine/ManualPlatform';
import { stage } from '#engine/Stage';
import { ticker } from '#engine/Ticker';
import { App } from '#framework/App';
import { BaseScene } from '#framework/BaseScene';
import { ClanBeastScene } from '#social/clan/trial/ClanBeastScene';
import type { ClanBeastView } from '#social/clan/trial/ClanBeastView';
import { ClanBench } from '#test/clan';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';
import { tap } from '#test/tap';
import type { ComponentMap } from '#ui/ComponentMap.gen';

// Awaited at the top level, so that no test starts before the screens are there.
await useGameScreens();
useGameTables();
let machine: ManualPlatform;
let restore: () => void;
let bench: ClanBench;
let view: ClanBeastView;
let tips: string[];
/** The reward windows. */
let shown: unknown[];
/** Home. */
let trips: number;

const { CLAN_BEAST_BATTLE_READY: READY, CLAN_BEAST_BATTLE_FINISH: FINISH, CLAN_BEAST_BATTLE_SKIP: SKIP } = GameConst;
const mine = { clan: { name: '青云' }, membership: { joined: true, role: ClanRole.MEMBER } };
/**
 * Five gold on top of the 20,000 that the player starts with make the 20_005 expected below.
 */
const won = { tierKey: 'a', rewards: [{ assetId: PropId.GOLD, quantity: 5, quality: 2 }] };
/**
 * One call that shows rewards, as its list of arguments: the entries, with assetId and quantity
 * turned into itemId and val, then the title.
 */
const shownGold = [[{ itemId: PropId.GOLD, val: 5, quality: 2 }], '宗门试炼奖励'];

// The order matters: the battle view is registered while the bench builds the clan, so it can be
// fetched and spied on only afterwards, and the spies have to stand before the player enters.
beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  bench = new ClanBench();
  view = App.ViewManager.getView<ClanBeastView>(ViewConst.ClanBeastBattle)!;
  App.SceneManager.register(SceneConsts.ClanBeast, new ClanBeastScene());
  // Scenes are really run, so a test can ask where the player is. The handler takes the scene's
  // name and its arguments; a further one, such as 'boss', is dropped.
  bench.hub.registerFunc(GameConst.DISPATCH_TO_SCENE, (scene, args = []) =>
    App.SceneManager.runScene(SceneConsts[scene as 'Clan'], bench.userInfo, ...args),
  );
  [tips, shown, trips] = [[], [], 0];
  bench.hub.registerFunc(GameConst.DISPATCH_TO_HOME, () => void trips++);
  bench.hub.registerFunc(GameConst.DISPATCH_SHOW_BONUS, (...args) => void shown.push(args));
  vi.spyOn(bench.clan.view, 'showTip').mockImplementation((text) => void tips.push(text));
  vi.spyOn(view, 'open').mockReturnValue();
  // As nothing fights here, the tests themselves have to tell that a fight is finished or skipped.
  vi.spyOn(view, 'beginFight').mockReturnValue();
  // Of a fight whose scene has closed nothing is left.
  const damage = () => (App.ViewManager.isShow(ViewConst.ClanBeastBattle) ? 70 : 0);
  // A getter that is worked out at each reading: 70 while the battle is shown, 0 afterwards. A
  // test that finds 70 in a request sent from the clan thus proves that the result was taken
  // before the field closed.
  vi.spyOn(view, 'standing', 'get').mockImplementation(() => ({
    damage: damage(),
    clientElapsedMs: 9000,
    leaderHp: 3,
  }));
  vi.spyOn(view, 'reached', 'get').mockImplementation(damage);
  bench.enter(ClanRole.MEMBER);
});
// The player leaves while the spies and the manual platform still stand; the real platform comes
// back last.
afterEach(() => {
  bench.leave();
  vi.restoreAllMocks();
  restore();
});

type Lobby = ComponentMap['winClanBeast1'];
const scene = () => App.SceneManager.getCurrScene();
const attempt = { attemptToken: 't', status: 'PREPARED' };

/**
 * Opening the lobby sends a request, and the window is looked up after its answer. The second
 * window replaces the first at the last milestone, so whichever is shown is returned.
 */
function openLobby(data: object): Lobby {
  bench.tell(GameConst.CLAN_SHOW_BEAST);
  bench.answer('getClanBeastLobby', data);
  return (bench.shown('winClanBeast1') ?? bench.shown('winClanBeast2')) as Lobby;
}

/** Both stand, and the server has to let them begin. */
function prepareFight(): void {
  // The handler is called directly with an empty event. Without cappedRewardOnly no confirmation
  // comes in between, so the trial is prepared at once.
  openLobby({ canStart: true }).get('btnStart').onTap!({} as never);
  bench.answer('prepareClanBeastAttempt', attempt);
  bench.tell(READY);
}

/** Into the fight, which the server has let begin. */
function fight(): void {
  prepareFight();
  bench.answer('readyClanBeastAttempt');
  expect(view.beginFight).toHaveBeenCalledOnce();
}

/** Back in the clan. */
function arrive(): void {
  bench.answer('getEntryState', mine);
  // News is put off with callLater when the player arrives, so without this step neither rewards
  // nor tips would have been told yet.
  ticker.step();
  expect(scene()).toBe(SceneConsts.Clan);
}

test('a trial is reported every few seconds and settled once; its rewards show in the clan', () => {
  fight();
  machine.advance(5000);
  const report = { attemptToken: 't', damage: 70, clientElapsedMs: 9000, leaderHp: 3 };
  // The messages of one attempt are numbered: this checkpoint is 1, the end below is 2. A repeated
  // message keeps its number and counts up retries instead.
  expect(bench.open('reportClanBeastCheckpoint')[0].body).toEqual({ ...report, seq: 1, retries: 0 });
  // The end waits for the checkpoint.
  bench.tell(FINISH, 70);
  expect(bench.open('finishClanBeastAttempt')).toEqual([]);
  bench.answer('reportClanBeastCheckpoint');
  bench.lose('finishClanBeastAttempt');
  machine.advance(500);
  expect(bench.open('finishClanBeastAttempt')[0].body).toEqual({ ...report, seq: 2, retries: 1 });
  bench.answer('finishClanBeastAttempt', won);
  // The trial is settled by now, but the player is still on the field, so no window may open.
  expect(shown).toEqual([]);
  arrive();
  expect([shown, bench.userInfo.gold, bench.open('finishClanBeastAttempt')]).toEqual([[shownGold], 20_005, []]);
});

test('a trial that gets another token at its beginning goes on under that one', () => {
  prepareFight();
  // The token 't' came with the preparation; the one in this answer replaces it for all that is
  // sent later.
  bench.answer('readyClanBeastAttempt', { attemptToken: 'u' });
  machine.advance(5000);
  expect(bench.open('reportClanBeastCheckpoint')[0].body.attemptToken).toBe('u');
});

test('a checkpoint may settle the trial, and then nothing else does', () => {
  fight();
  machine.advance(5000);
  bench.tell(FINISH, 70);
  // The two lists differ on purpose: the balance grows by the 8 that were granted, to 20,008,
  // while the window names the 5 of the rewards.
  bench.answer('reportClanBeastCheckpoint', { ...won, granted: [{ itemId: PropId.GOLD, value: 8 }] });
  expect([bench.open('finishClanBeastAttempt'), bench.userInfo.gold]).toEqual([[], 20_008]);
  arrive();
  expect(shown).toEqual([shownGold]);
});

test('a connection that is lost in the fight costs nothing: from the clan the result is sent', () => {
  fight();
  bench.connect();
  // The way back leads into the clan.
  bench.tell(GameConst.CLAN_ENTRY, bench.userInfo);
  arrive();
  // Back in the clan the server is asked first how the trial stands. As it still counts as fought,
  // the end is sent, with number 1 because no checkpoint went out before.
  bench.answer('getClanBeastAttemptStatus', { status: 'FIGHTING' });
  expect(bench.open('finishClanBeastAttempt')[0].body).toMatchObject({ attemptToken: 't', damage: 70, seq: 1 });
  bench.answer('finishClanBeastAttempt', won);
  expect([shown, bench.userInfo.gold]).toEqual([[shownGold], 20_005]);
});

test('what a trial has brought before the connection was lost isn’t counted twice', () => {
  fight();
  bench.tell(SKIP);
  bench.answer('skipClanBeastAttempt', {}, { code: 500, error: true, connection: true });
  bench.connect();
  // The balance already holds the three when the settled trial is heard of. Booking them again
  // would make 6; the rewards are still shown once.
  bench.userInfo.lottery = 3;
  bench.tell(GameConst.CLAN_ENTRY, bench.userInfo);
  arrive();
  const rewards = [{ assetId: PropId.LOTTERY, quantity: 3, quality: 1 }];
  bench.answer('getClanBeastAttemptStatus', { ...won, rewards, status: 'SETTLED' });
  expect([shown.length, bench.userInfo.lottery, bench.open('skipClanBeastAttempt')]).toEqual([1, 3, []]);
});

test('without an answer to a skip the server’s word counts: the fight goes on, or it is over', () => {
  const release = vi.spyOn(view, 'releaseSkipPending').mockReturnValue();
  fight();
  // Four losses, half a second apart, use up the tries for a skip; after that the attempt asks the
  // server for its status.
  const skip = () => {
    bench.tell(SKIP);
    for (let times = 0; times < 4; times++) {
      bench.lose('skipClanBeastAttempt');
      machine.advance(500);
    }
  };
  skip();
  bench.answer('getClanBeastAttemptStatus', { status: 'FIGHTING' });
  expect(release).toHaveBeenCalledOnce();
  // Reports have to go on after a skip that came to nothing, which one open checkpoint five
  // seconds later shows.
  machine.advance(5000);
  expect(bench.open('reportClanBeastCheckpoint')).toHaveLength(1);
  skip();
  bench.answer('getClanBeastAttemptStatus', { ...won, status: 'SETTLED' });
  arrive();
  expect(shown).toEqual([shownGold]);
});

test('a skip from before the fight is asked for once it has begun', () => {
  prepareFight();
  bench.tell(SKIP);
  // The wish is kept back while the permission to fight is still awaited, and sent when that has
  // come.
  expect(bench.open('skipClanBeastAttempt')).toEqual([]);
  bench.answer('readyClanBeastAttempt');
  bench.answer('skipClanBeastAttempt', won);
  arrive();
  expect(shown).toEqual([shownGold]);
});

test('a result that the server hasn’t heard of is told again from the clan', () => {
  bringResultHome();
  expect(bench.open('finishClanBeastAttempt')[0].body).toMatchObject({ damage: 70, seq: 1 });
});

/** The result gets through neither from the field nor, so far, from the clan. */
function bringResultHome(): void {
  // No checkpoint falls into the two seconds that the four tries take, so the end bears number 1.
  // The status 'FIGHTING' then tells that the server knows no result, and the player is led home
  // with it.
  fight();
  bench.tell(FINISH, 70);
  for (let times = 0; times < 4; times++) {
    bench.lose('finishClanBeastAttempt');
    machine.advance(500);
  }
  bench.answer('getClanBeastAttemptStatus', { status: 'FIGHTING' });
  arrive();
}

test('who has gone on to the map hears of his result when he comes back, and not before', () => {
  bringResultHome();
  // An empty scene is enough here: it only has to be another place than the clan.
  App.SceneManager.register(SceneConsts.Home, new (class extends BaseScene {})());
  App.SceneManager.runScene(SceneConsts.Home);
  machine.advance(5000);
  expect(App.EasyLoading.isShown).toBe(false);
  bench.answer('finishClanBeastAttempt', won);
  // Away from the clan the gold is booked at once, but the player isn't led back, nor is any
  // window shown. Both the entry and the rewards wait until he comes by himself.
  expect([scene(), bench.open('getEntryState'), bench.userInfo.gold, shown]).toEqual([
    SceneConsts.Home,
    [],
    20_005,
    [],
  ]);
  bench.tell(GameConst.CLAN_ENTRY, bench.userInfo);
  arrive();
  expect(shown).toEqual([shownGold]);
});

test('in the lobby a sign turns for who waits for his former result, and keeps no tap away', () => {
  bringResultHome();
  const win = openLobby({ activeAttempt: { ...attempt, status: 'FIGHTING' } });
  playFrames(machine, 1500);
  // The first is the sign in the lobby, the second the loading screen that would keep taps away.
  const signs = () => [stage.children.some(({ label }) => label === 'cmpWait'), App.EasyLoading.isShown];
  expect(signs()).toEqual([false, false]);
  tap(win.get('btnStart'));
  playFrames(machine, 1500);
  // The tap resumes the attempt that is still open instead of making a second one, so one request
  // remains and the sign appears.
  expect([signs(), bench.open('finishClanBeastAttempt').length]).toEqual([[true, false], 1]);
  bench.answer('finishClanBeastAttempt', won);
  expect([signs(), shown]).toEqual([[false, false], [shownGold]]);
});

test('a trial is settled once, though the lobby still shows it as fought', () => {
  bringResultHome();
  const win = openLobby({ activeAttempt: { ...attempt, status: 'FIGHTING' } });
  bench.answer('finishClanBeastAttempt', won);
  // Settling has taken the active attempt out of the lobby's data, and canStart was never told, so
  // this tap finds nothing to do.
  win.get('btnStart').onTap!({} as never);
  expect([bench.open('skipClanBeastAttempt'), shown, bench.userInfo.gold]).toEqual([[], [shownGold], 20_005]);
});

test('a permission to fight that comes when the player has gone begins nothing', () => {
  prepareFight();
  // The player leaves while the permission is still under way; its answer then meets a trial whose
  // field is closed.
  App.SceneManager.runScene(SceneConsts.Clan, bench.userInfo, mine.clan, mine.membership);
  bench.answer('readyClanBeastAttempt');
  machine.advance(5000);
  expect(view.beginFight).not.toHaveBeenCalled();
  expect(bench.open('reportClanBeastCheckpoint')).toEqual([]);
});

test('a trial without rewards names what it has reached, unless it was fought before a restart', () => {
  fight();
  bench.tell(FINISH, 70);
  // Without rewards a tip takes the place of the window. The first trial was fought here and names
  // its 70; the second is known from the lobby's record alone, has reached null and gets the plain
  // text.
  bench.answer('finishClanBeastAttempt', { tierKey: 'a' });
  arrive();
  const win = openLobby({ activeAttempt: { ...attempt, status: 'FIGHTING' } });
  win.get('btnStart').onTap!({} as never);
  bench.answer('skipClanBeastAttempt', { tierKey: 'a' });
  expect(tips).toEqual(['本场试炼获得70点镇压值。', '本场试炼已结算。']);
});

test('a fight that the server doesn’t let begin is given back, and the player returns', () => {
  prepareFight();
  bench.refuse('readyClanBeastAttempt', 39061);
  expect(bench.open('cancelClanBeastAttempt')[0].body.attemptToken).toBe('t');
  // The way back doesn't depend on this answer: the player arrives though it is lost.
  bench.lose('cancelClanBeastAttempt');
  arrive();
  expect([tips, shown]).toEqual([['宗门试炼状态已经变化，请重新进入。'], []]);
});

test('an expelled player goes home after his trial', () => {
  fight();
  bench.push('onClanMembershipChanged', { membership: { joined: false } });
  // The expulsion alone leads nobody out of a running fight; he goes home when the entry state,
  // asked for after the trial, says that he has no clan.
  expect(trips).toBe(0);
  bench.tell(FINISH, 70);
  bench.answer('finishClanBeastAttempt', won);
  bench.answer('getEntryState', { membership: { joined: false }, clans: [] });
  expect([trips, tips]).toEqual([1, ['您尚未加入宗门。']]);
});

test('when the answer to a start is lost, the lobby leads into the trial that was prepared', () => {
  openLobby({ canStart: true }).get('btnStart').onTap!({} as never);
  bench.lose('prepareClanBeastAttempt');
  machine.advance(1000);
  // No tap is needed: after a start with an unknown outcome, a prepared attempt in the lobby's
  // next answer is entered by itself.
  bench.answer('getClanBeastLobby', { activeAttempt: attempt });
  expect(scene()).toBe(SceneConsts.ClanBeast);
});

test('a trial from before a restart is entered, or settled by the server', () => {
  const win = openLobby({
    canStart: false,
    startDisabledReason: 'ATTEMPT_ACTIVE',
    activeAttempt: { ...attempt, status: 'FIGHTING' },
  });
  expect(win.get('btnStart').title).toBe('结算试炼');
  win.get('btnStart').onTap!({} as never);
  bench.answer('skipClanBeastAttempt', won);
  // Settled from the lobby the player is already in his clan, so the rewards show without arrive.
  expect(shown).toEqual([shownGold]);
  machine.advance(1000);
  bench.answer('getClanBeastLobby', { activeAttempt: attempt });
  win.get('btnStart').onTap!({} as never);
  expect(scene()).toBe(SceneConsts.ClanBeast);
});

test('a reward is claimed once, though its answer is lost', () => {
  const win = openLobby({ canClaim: true, claimableGrant: { grantId: 7 } });
  const claim = () => win.get('btnBonus').onTap!({} as never);
  claim();
  // The second tap comes while the first request is still open and must not add another.
  claim();
  const [{ body }] = bench.open('claimClanBeastReward');
  // The grant's number 7 is sent as the text '7'.
  expect([bench.open('claimClanBeastReward').length, body.grantId]).toEqual([1, '7']);
  bench.lose('claimClanBeastReward');
  machine.advance(500);
  expect(bench.open('claimClanBeastReward')[0].body).toEqual(body);
  bench.answer('claimClanBeastReward', won);
  expect([bench.userInfo.gold, shown]).toEqual([20_005, [[shownGold[0], '宗门试炼里程碑奖励']]]);
});

test('a reward that the balance held before its answer came counts once', () => {
  openLobby({ canClaim: true }).get('btnBonus').onTap!({} as never);
  bench.lose('claimClanBeastReward');
  machine.advance(500);
  // The balance is told as 20,005 before the claim's answer, in it and after it. Adding the five
  // gold on top would end at 20,010.
  for (const method of ['getCurrency', 'claimClanBeastReward', 'getCurrency'])
    bench.answer(method, won, { gold: 20_005, code: 200 });
  expect(bench.userInfo.gold).toBe(20_005);
});

// Each row holds the lobby's data, the button's title and the tip for a tap. The date is built in
// local time with month 0 for January, so the text reads the same in each time zone. The last row
// has a reason that nobody knows and gets the general words.
test.each([
  [{ startDisabledReason: 'BOUND_TO_OTHER_CLAN' }, '查看绑定', '本周期已绑定其他宗门，不能重复参与。'],
  [
    { startDisabledReason: 'BOUND_TO_OTHER_CLAN', bindingEndAt: new Date(2027, 0, 2, 3, 4).getTime() },
    '查看绑定',
    '已绑定原宗门本周期试炼，2027年01月02日 03:04后可参加当前宗门试炼。',
  ],
  [{ startDisabledReason: 'TICKET_NOT_ENOUGH' }, '通行卷不足', '宗门试炼通行卷不足。'],
  [{ startDisabledReason: 'SOMETHING' }, '暂不可用', '当前暂不能开始宗门试炼。'],
])('who can’t start because of %o reads %s', (data, title, tip) => {
  const button = openLobby(data).get('btnStartD');
  // These tips come from the lobby's own view, not from the clan's, whose tips are collected
  // above.
  const tell = vi.spyOn(App.ViewManager.getView(ViewConst.ClanBeast)!, 'showTip').mockReturnValue();
  button.onTap!({} as never);
  expect([button.visible, button.title, tell.mock.calls[0][0]]).toEqual([true, title, tip]);
});

test('the lobby shows what there is, with another window at the last milestone', () => {
  const assets = Array.from({ length: 6 }, () => ({ itemId: PropId.GOLD, val: 1 }));
  const data = { canStart: true, rewardTiers: [{ key: 'a' }, { key: 'b' }], currentMilestone: { key: 'b', assets } };
  // Points that come as text and a target of 0 are edge cases: the bar still has to read 1/1. Of
  // six assets the list shows four.
  const win = openLobby({ ...data, totalPoints: '12', targetPoints: 0, startAt: 0 });
  expect([win.get('btnStart').get('txtVal').text, win.get('listBonus1').count]).toEqual(['1', 4]);
  expect([win.get('progExp').title, win.get('txtDesp').text.split('\n').slice(2)]).toEqual([
    '1/1',
    ['3、宗门试炼有2个里程碑，当前处于第2个。', '4、每次试炼消耗1张通行卷，单场最多坚持60秒。'],
  ]);
  bench.tell(GameConst.CLAN_SHOW_BEAST);
  bench.answer('getClanBeastLobby', { ...data, isFinalMilestone: true });
  // At the last milestone the first window has to be gone, and the description is one line
  // shorter: three instead of four.
  expect([
    bench.shown('winClanBeast1'),
    bench.shown<Lobby>('winClanBeast2')!.get('txtDesp').text.split('\n').length,
  ]).toEqual([undefined, 3]);
});
