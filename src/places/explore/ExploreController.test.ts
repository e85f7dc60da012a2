/*
 * Plays whole explorations through the real controller and scene, against a scripted server and a
 * clock that moves only when a test moves it. Requests and notifications collect in `asked`, and
 * messages to the neighbouring controllers in `heard`; the tests read both lists, the view and the
 * windows on the stage. A test usually sets `answers`, calls `enter`, lets time pass and then
 * compares. The controller is shared by all tests, while the clock, the lists and the player are
 * made anew before each one.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { GatherBonusWin } from '#common/GatherBonusWin';
import { BattlePos } from '#consts/BattlePos';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { JobStatus } from '#consts/JobStatus';
import { SceneConsts } from '#consts/SceneConsts';
import { ViewConst } from '#consts/ViewConst';
import { ManualPlatform } from '#engine/ManualPlatform';
import { stage } from '#engine/Stage';
import { App } from '#framework/App';
import { BaseScene } from '#framework/BaseScene';
import { LayerManager } from '#framework/LayerManager';
import { ActRst } from '#model/ActRst';
import type { CharRecord } from '#model/CharRecord';
import type { UserInfo } from '#model/UserInfo';
import type { Answer, AnswerCallback } from '#net/Answer';
import { ExploreController } from '#places/explore/ExploreController';
import { ExploreScene } from '#places/explore/ExploreScene';
import { takeStock } from '#rules/balances';
import { createVeteran, createWave, useFigures } from '#test/battles';
import { fakeClient } from '#test/fakeClient';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';
import { PlainController } from '#test/PlainController';
import { tap } from '#test/tap';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import type { UIComponent } from '#ui/UIComponent';
import { uiRoot } from '#ui/uiRoot';

await useGameScreens();
useGameTables();

const { SLOT, SLOT_RESUME, SLOT_REST, SLOT_SHOWN } = GameConst;
const TOKEN = 'a'.repeat(32);
/**
 * These are functions so that each use gets new records. A weak wave falls quickly and hurts
 * nobody much; a deadly one cannot be beaten and wins the fight.
 */
const weak = () => createWave(2, { hp: 1, def: 0, atk: 1 });
const deadly = () => createWave(1, { hp: 9e9, atk: 9e6 });
const failure = { error: true, code: 10002 };
const STRIP = 90;

/** What the hub, the guide and the lottery have heard. */
let heard: unknown[][];
/**
 * They take the places of the real controllers. Their `applyFunc` is replaced before each test, so
 * whatever the exploration sends them is noted and has no further effect.
 */
const neighbours = (['Dispatch', 'Newbie', 'Slot'] as const).map((name) => {
  const controller = new PlainController();
  App.ControllerManager.register(ControllerConst[name], controller);
  return controller;
});
const explore = new ExploreController();
App.ControllerManager.register(ControllerConst.Explore, explore);
App.SceneManager.register(SceneConsts.Explore, new ExploreScene());
vi.spyOn(console, 'warn').mockReturnValue();

/**
 * Time stands still until a test advances this machine, so a wait of twenty seconds costs hardly
 * any real time.
 */
let machine: ManualPlatform;
let restore: () => void;
let userInfo: UserInfo;
/** By method; a list is handed out in turn. With `null` the question waits in `held`. */
let answers: Record<string, Answer | Answer[] | null | undefined>;
/**
 * Callbacks of unanswered questions, in the order of asking. A test calls them by hand to choose
 * when an answer arrives.
 */
let held: AnswerCallback[];
let asked: [method: string, body: object][];

// The spies have to be set again each time, because `afterEach` restores all mocks. All three
// neighbours write to the same list, so `heard` also keeps the order between them.
beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  heard = [];
  for (const controller of neighbours) {
    vi.spyOn(controller, 'applyFunc').mockImplementation((...message) => void heard.push(message));
  }
  [asked, held] = [[], []];
  answers = { nextRound: { monsters: weak() }, boss: { monsters: weak() }, upgradeLotteryLv: { lv: 1, upgrading: 0 } };
  const client = fakeClient((route, body, use) => {
    // The method is the third part of the route, and `answers` and `asked` go by that name alone.
    const method = route.split('.')[2];
    asked.push([method, body]);
    // A method without an entry gets an empty answer, and so does one whose list has run out.
    // Since `shift` empties the list itself, a list meant for two runs has to be copied first.
    const answer = answers[method];
    if (answer === null) held.push(use);
    else use((Array.isArray(answer) ? answer.shift() : answer) ?? {});
  });
  // Notifications go into the same list as requests, so `requests` finds both; nothing answers
  // them.
  const notify = (route: string, body: object) => void asked.push([route.split('.')[2], body]);
  App.pomelo = Object.assign(client, { notify });
  // The 100 gold are the basis of the sums below, such as 125 after a bonus of 25. With the
  // tutorial finished, caves may be offered.
  userInfo = Object.assign(createVeteran(), { tutorial: JobStatus.FINISH, lotteryLv: 1, gold: 100 });
});
afterEach(() => {
  App.SceneManager.clear();
  App.SceneManager.register(SceneConsts.Explore, new ExploreScene());
  App.ViewManager.closeAll();
  stage.removeChildren();
  vi.restoreAllMocks();
  // Restoring all mocks has also brought back the real `console.warn`, which was silenced once for
  // the whole module, so it is silenced again for the next test.
  vi.spyOn(console, 'warn').mockReturnValue();
  restore();
});

/** Both sides have come when it is over. */
async function enter(monsters: CharRecord[], round = 1, exploreToken = ''): Promise<void> {
  // The 10 comes back as `layer` in `nextRound` and `boss` and as '/10' on the board. The 4 is the
  // current layer there, and the `layer` of `rightBonus`.
  const options = { __exploreInitOptions: true, exploreToken };
  App.SceneManager.runScene(SceneConsts.Explore, userInfo, 'city003', 10, monsters, 4, round, options);
  await settle();
}

/**
 * Lets waiting promises go on without moving the clock. Each turn of the loop allows one more link
 * of a chain, so up to twenty that follow one another are carried through.
 */
async function settle(): Promise<void> {
  for (let i = 0; i < 20; i++) await Promise.resolve();
}

/**
 * Time goes in steps of 500 ms with a `settle` after each, so that whatever an answer sets off can
 * start its timers before the next step. A remainder counts as a full step: 1200 ms become 1500.
 */
async function pass(ms: number): Promise<void> {
  for (let left = ms; left > 0; left -= 500) {
    machine.advance(500);
    await settle();
  }
}

/** Lets the waves come and fall until the server has been asked so often. */
async function passUntil(method: string, times = 1): Promise<void> {
  // Gives up after 60 steps, which is 30 seconds of game time, and does not fail by itself: the
  // expectation after it has to notice. It counts from the last time `asked` was emptied, so a
  // test with several explorations empties the list in between.
  for (let i = 0; i < 60 && requests(method).length < times; i++) await pass(500);
}

const requests = (method: string) => asked.filter(([name]) => name === method).map(([, body]) => body);
const heardOf = (message: number) => heard.filter(([id]) => id === message).map(([, ...args]) => args);
/**
 * Looks only at direct children of the stage and takes the last one of that name, which is the
 * uppermost. Undefined if there is none.
 */
const shown = <Name extends keyof ComponentMap>(name: Name) =>
  stage.children.findLast(({ label }) => label === name) as ComponentMap[Name] | undefined;
const panel = () => explore.view.getRootUI() as ComponentMap['panelBattle'];

// It begins at round 8, so one `nextRound` leads to round 9, and winning that one asks for the
// boss instead of a tenth wave. The guide hears of rounds 8 and 9 only.
test('each won wave brings the next one, round by round, and the tenth its boss', async () => {
  await enter(weak(), 8);
  await passUntil('nextRound');
  expect(requests('exploreRound')).toContainEqual({ city: 'city003', isWin: true });
  expect(requests('nextRound')).toEqual([{ city: 'city003', layer: 10, skipGather: false }]);
  const monsters = weak();
  answers.boss = { monsters };
  await passUntil('boss');
  expect([requests('nextRound').length, requests('boss')]).toEqual([1, [{ city: 'city003', layer: 10 }]]);
  expect(heardOf(GameConst.NEWBIE_TUTORIAL)).toEqual([
    ['explore', 'round', 8],
    ['explore', 'round', 9],
  ]);
  const board = panel().get('cmpSchedual');
  expect([board.get('txtCurLayer').text, board.get('txtLayer').text, board.get('progSchedual').value]).toEqual([
    '4',
    '/10',
    10,
  ]);
});

/** Of the leader's first skill, every 100 ms from the end of the first wave to the second one. */
async function watchMask(monsters: CharRecord[]): Promise<number[]> {
  await enter(monsters);
  await passUntil('exploreRound');
  const mask = panel().get('cmpSkill').get('cmpSkill1').get('imgMask');
  const heights: number[] = [];
  // Goes on until the next wave has been asked for and at least 50 heights are there, which is
  // five seconds. So the samples cover the march, and not only the moment after the victory.
  while (requests('nextRound').length < 1 || heights.length < 50) {
    playFrames(machine, 100);
    await settle();
    heights.push(mask.height);
  }
  return heights;
}

test('the skills recover on the way to the next wave, and go on evenly when it comes', async () => {
  // Enough life that the leader has to use his skill, so there is something to recover from when
  // the wave ends.
  const heights = await watchMask(createWave(2, { hp: 8e5, atk: 1 }));
  // Each entry is how much the mask has shrunk in 100 ms: `slice(5)` makes `i` 0 stand for sample
  // 5, which is taken from sample 4. Heights of 70 and 66 would give 4. No step may be negative,
  // which would be a relapse, nor reach 10, which would be a jump. The last check makes sure that
  // there was still a mask to shrink.
  const steps = heights.slice(5).map((height, i) => heights[i + 4] - height);
  expect([Math.min(...steps) >= 0, Math.max(...steps) < 10, heights[5] > 60]).toEqual([true, true, true]);
});

test('a skill that a wave has left unused stays lit until the leader needs it', async () => {
  expect(new Set(await watchMask(weak()))).toEqual(new Set([0]));
  expect(panel().get('cmpSkill').get('cmpSkill1').get('mcReady').visible).toBe(true);
});

test('monsters never walk one inside the other', async () => {
  await enter(createWave(9, { hp: 9e9, atk: 1 }));
  const seen = new Set<string>();
  const crowds: string[] = [];
  for (let time = 0; time < 8000; time += 100) {
    playFrames(machine, 100);
    const figures = explore.view.ranks.of(BattlePos.RIGHT).map(({ spine }) => spine!);
    for (const [i, a] of figures.entries()) {
      // Whoever is still beyond the right edge cannot be seen, and is not compared with those
      // after it.
      if (a.x > stage.width) continue;
      seen.add(a.label);
      const isInside = (b: typeof a) => Math.abs(a.x - b.x) < 50 && Math.abs(a.y - b.y) < 50;
      // Only later figures are compared, so each pair counts once. The text names both and the
      // time, which a failing expectation then prints.
      crowds.push(...figures.slice(i + 1).flatMap((b) => (isInside(b) ? `${a.label} in ${b.label} at ${time}` : [])));
    }
  }
  // Without the first check the test would also pass if no monsters came at all.
  expect([seen.size > 2, crowds]).toEqual([true, []]);
});

// Both begin with an ordinary wave and meet the boss right after it, without any `nextRound`. A
// beginning at 10 is kept, while one at 12 is counted as 9.
test.each([
  [10, 10],
  [12, 9],
])(
  'an exploration that the server begins at round %i goes on as %i, and then meets the boss',
  async (round, counted) => {
    await enter(weak(), round);
    await passUntil('boss');
    expect(heardOf(GameConst.NEWBIE_TUTORIAL)).toEqual([['explore', 'round', counted]]);
    expect([requests('exploreRound').length, requests('nextRound')]).toEqual([1, []]);
  },
);

test('the team runs on until shortly before its first blow, however slowly the monsters come', async () => {
  const { view } = explore;
  const waits: number[] = [];
  let stoppedAt: number | null = null;
  // From the stop to the first blow after it is one wait; clearing `stoppedAt` keeps later blows
  // of the same fight out. The time is that of the battle, not of the machine.
  vi.spyOn(view, 'leftStopMove').mockImplementation(() => void (stoppedAt = view.time.now));
  vi.spyOn(view, 'leftAtk').mockImplementation(function (this: typeof view, ...blow) {
    if (stoppedAt !== null) waits.push(view.time.now - stoppedAt);
    stoppedAt = null;
    view.strikes.performLeft(...blow);
  });
  // With the wave of `enter` this makes four fights, and therefore four waits.
  answers.nextRound = [1, 2, 4].map((count) => ({ monsters: createWave(count, { hp: 1, def: 0, atk: 1 }) }));
  await enter(weak());
  for (let i = 0; i < 800; i++) {
    machine.advance(50);
    await settle();
  }
  expect(waits.length).toBeGreaterThanOrEqual(4);
  // `Encounter` stops the team 500 ms before the expected blow, but not before 600 ms have passed.
  // A blow expected at 2300 ms gives a stop at 1800 and a wait of 500; one expected at 1000 gives
  // a stop at 600 and a wait of 400.
  for (const wait of waits) expect(wait).toSatisfy((ms: number) => ms >= 400 && ms <= 800);
});

test('the wait after a wave stands still with the battle', async () => {
  await enter(weak());
  await passUntil('exploreRound');
  explore.applyFunc(GameConst.EXPLORE_PAUSE);
  await pass(20_000);
  expect(requests('nextRound')).toEqual([]);
  explore.applyFunc(GameConst.EXPLORE_RESUME);
  await pass(5000);
  expect(requests('nextRound').length).toBe(1);
});

test('when a window has held the team back after a wave, nobody rejoices before the next monsters', async () => {
  useFigures();
  await enter(weak());
  await pass(2000);
  const { view } = explore;
  const team = () => view.ranks.of(BattlePos.LEFT).map(({ spine }) => spine!.ske!.skel);
  // Each skeleton gets a `Joy` that is a copy of its idle animation under another name. The map is
  // replaced by a new one instead of being added to, so the old map stays as it was.
  for (const { data } of team()) {
    const idle = data.animations.get('idle')!;
    Object.assign(data, { animations: new Map([...data.animations, ['Joy', { ...idle, name: 'Joy' }]]) });
  }
  const playUntil = async (isTrue: () => boolean) => {
    while (!isTrue()) {
      playFrames(machine, 20);
      await settle();
    }
    return team().map(({ playing }) => playing);
  };
  await playUntil(() => view._isEnd);
  // Measured by the machine's clock, which runs on while the battle is held. That way the pause
  // lasts from about 1100 to 3800 ms after the end, whatever the battle's own time says.
  const end = machine.time;
  expect(await playUntil(() => machine.time > end + 1100)).toContain('Joy');
  explore.applyFunc(GameConst.EXPLORE_PAUSE);
  await playUntil(() => machine.time > end + 3800);
  explore.applyFunc(GameConst.EXPLORE_RESUME);
  expect(await playUntil(() => !view._isEnd)).not.toContain('Joy');
});

test('nobody marches on while the battle is held, also when the last enemy dies of his wounds then', async () => {
  await enter(createWave(1, { hp: 9e9, atk: 1 }));
  await pass(6000);
  const { view } = explore;
  const [enemy] = view.ranks.of(BattlePos.RIGHT);
  explore.applyFunc(GameConst.EXPLORE_PAUSE);
  // The enemy is killed by hand during the pause. The victory is reported to the server at once,
  // but the next wave is asked for only after the battle goes on.
  enemy.dead(new ActRst(view._leader!, enemy, null));
  await pass(20_000);
  expect([requests('exploreRound').length, requests('nextRound').length]).toEqual([1, 0]);
  explore.applyFunc(GameConst.EXPLORE_RESUME);
  await passUntil('nextRound');
  expect(requests('nextRound').length).toBe(1);
});

test('who is held up at the very beginning still comes to the field, and fights afterwards', async () => {
  await enter(weak());
  // Pausing right after `enter` catches the team before it has reached its posts. Being held must
  // not stop that walk, only the fight after it.
  explore.applyFunc(GameConst.EXPLORE_PAUSE);
  await pass(20_000);
  const { view } = explore;
  const places = view.ranks.of(BattlePos.LEFT).map((joiner) => view.entry.isAtPost(joiner));
  expect([places.length > 0, places.every(Boolean), view.hasEnemies()]).toEqual([true, true, true]);
  explore.applyFunc(GameConst.EXPLORE_RESUME);
  await passUntil('exploreRound');
  expect(requests('exploreRound')).toEqual([{ city: 'city003', isWin: true }]);
});

test('on the way and in a fight each of the team stands apart from the others, also after a pause', async () => {
  await enter(createWave(1, { hp: 9e9, atk: 1 }));
  const { view } = explore;
  // Takes the smallest distance between any two of the team, and how far to the right its foremost
  // member stands.
  const gap = () => {
    const points = view.ranks.of(BattlePos.LEFT).map((joiner) => view.steps.seenOf(joiner));
    const gaps = points.flatMap((a, i) => points.slice(i + 1).map((b) => Math.hypot(a.x - b.x, a.y - b.y)));
    return { least: Math.min(...gaps), foremost: Math.max(...points.map(({ x }) => x)) };
  };
  await pass(1500);
  const onWay = gap();
  explore.applyFunc(GameConst.EXPLORE_PAUSE);
  await pass(5000);
  explore.applyFunc(GameConst.EXPLORE_RESUME);
  await pass(2000);
  const inFight = gap();
  expect([onWay.least > 100, inFight.least > 100]).toEqual([true, true]);
  // On the way the foremost member is further to the right than in the fight, so the team must
  // have changed its formation in between, and not simply stayed apart by standing still.
  expect(onWay.foremost - inFight.foremost).toBeGreaterThan(100);
});

test('a lost wave begins the layer anew, in the same city or not at all', async () => {
  await enter(deadly(), 5);
  await passUntil('exploreRound');
  expect(requests('exploreRound')).toEqual([{ city: 'city003', isWin: false }]);
  await pass(2000);
  playFrames(machine, 600);
  // Round 5 was lost, and the bar is back at 1.
  expect(panel().get('cmpSchedual').get('progSchedual').value).toBe(1);
  tap(shown('cmpBattleFWin')!.get('btnAgain'));
  expect(heardOf(GameConst.DISPATCH_TO_EXPLORE)).toEqual([['city003', true]]);
  tap(shown('cmpBattleFWin')!.get('btnExit'));
  expect(heardOf(GameConst.DISPATCH_TO_HOME).length).toBe(1);
});

test('a defeat is told in place of a drawn piece, which waits for the next exploration', async () => {
  await enter(deadly());
  // Drops what the entry itself has sent, so that the one `SLOT_REST` counted below belongs to the
  // defeat.
  heard = [];
  await passUntil('exploreRound');
  await pass(2000);
  expect([heardOf(SLOT_REST).length, App.ViewManager.isShow(ViewConst.ExploreEnd)]).toEqual([1, true]);
});

test.each<[string, Answer]>([
  ['refuses', failure],
  ['has no monsters', { code: 200, monsters: [] }],
  ['has nothing at all', {}],
])('when the next wave %s, the player reads it and asks again', async (_, answer) => {
  answers.nextRound = [answer, { monsters: weak() }];
  await enter(weak());
  await passUntil('nextRound');
  playFrames(machine, 600);
  expect([requests('nextRound').length, explore.view.hasEnemies()]).toEqual([1, false]);
  // The second answer has code 200 but no monsters, and the player must not read a message of
  // success there.
  expect(shown('cmpConfirmWin')!.get('txtDesp').text).not.toBe('操作成功');
  tap(shown('cmpConfirmWin')!.get('btnExcute'));
  await settle();
  expect([requests('nextRound').length, explore.view.hasEnemies()]).toEqual([2, true]);
});

test('whoever has had enough of asking leaves for the map; a refused trip gives him the choice again', async () => {
  // A single answer instead of a list is given each time, so the server would refuse however often
  // it was asked.
  answers.nextRound = failure;
  await enter(weak());
  await passUntil('nextRound');
  for (let trip = 1; trip <= 2; trip++) {
    playFrames(machine, 600);
    tap(shown('cmpConfirmWin')!.get('btnCancel'));
    expect(heardOf(GameConst.DISPATCH_TO_HOME)).toHaveLength(trip);
    // A refused trip opens the same choice again, without another question to the server:
    // `nextRound` is still at one after both trips.
    explore.applyFunc(GameConst.COMMON_TRIP_REFUSED, '');
  }
  expect(requests('nextRound')).toHaveLength(1);
});

test('a cave is entered or passed by, by itself after a while; a guided player meets none', async () => {
  answers.nextRound = [{ gather: true, gathers: [{ id: 1 }] }, { monsters: weak() }];
  await enter(weak());
  await passUntil('nextRound');
  playFrames(machine, 600);
  tap(shown('cmpConfirmWin')!.get('btnExcute'));
  expect(heardOf(GameConst.DISPATCH_TO_SCENE)).toEqual([['Gather', [[{ id: 1 }], 'city003']]]);

  asked = [];
  answers.nextRound = [{ gather: true }, { monsters: weak() }];
  await enter(weak());
  await passUntil('nextRound');
  // Nobody taps a button here. Within these seven seconds the offer lapses, and the next wave is
  // asked for with `skipGather`.
  await pass(7000);
  expect(requests('nextRound')[1]).toEqual({ city: 'city003', layer: 10, skipGather: true });

  asked = [];
  // The list of answers is used up by now, which does no harm: only the body of the first question
  // matters.
  userInfo.tutorial = JobStatus.INIT;
  await enter(weak());
  await passUntil('nextRound');
  expect(requests('nextRound')[0]).toMatchObject({ skipGather: true });
});

test("a cave's buttons stay above the strip that the phone uses itself", async () => {
  uiRoot.bottomInset = STRIP;
  answers.nextRound = { gather: true };
  await enter(weak());
  await passUntil('nextRound');
  playFrames(machine, 600);
  const { y, height } = shown('cmpConfirmWin')!.stageBox();
  // Set back before the expectation, because `uiRoot` is shared and a failing check would
  // otherwise leave the strip to the tests that follow.
  uiRoot.bottomInset = 0;
  expect(y + height).toBeLessThan(stage.height - STRIP);
});

test.each([
  ['a cave', 1, { nextRound: [{ gather: true }] }, 'ExploreGatherConfirm'],
  ['the boss', 10, {}, 'ExploreArenaInit'],
] as const)('%s waits until the player has decided on a drawn piece, and stays away when he leaves', async (...row) => {
  const [, round, next, name] = row;
  const { ViewManager } = App;
  ViewManager.register(ViewConst.SlotEquipmentNew, new GatherBonusWin(explore, LayerManager.UI_Popup));
  // The rows are used for two explorations each, and an answered question takes its entry out of
  // the list. Copying keeps the cave for the second run.
  Object.assign(answers, structuredClone(next));
  await enter(weak(), round);
  ViewManager.openWin(ViewConst.SlotEquipmentNew, []);
  await passUntil(round === 1 ? 'nextRound' : 'boss');
  await pass(1000);
  expect(ViewManager.isShow(ViewConst[name])).toBe(false);
  // Closing the window of the piece is the decision, and what has been waiting opens at once,
  // without any time passing.
  ViewManager.close(ViewConst.SlotEquipmentNew);
  expect(ViewManager.isShow(ViewConst[name])).toBe(true);

  ViewManager.close(ViewConst[name]);
  Object.assign(answers, structuredClone(next));
  await enter(weak(), round);
  ViewManager.openWin(ViewConst.SlotEquipmentNew, []);
  asked = [];
  await passUntil(round === 1 ? 'nextRound' : 'boss');
  await pass(1000);
  // An empty scene is enough to leave for. The window of the piece was not closed by the test this
  // time, and what waited behind it must not open over the other scene.
  App.SceneManager.register(SceneConsts.Home, new (class extends BaseScene {})());
  App.SceneManager.runScene(SceneConsts.Home);
  expect(ViewManager.isShow(ViewConst[name])).toBe(false);
});

test('a cave that was passed by is not offered again', async () => {
  // The second answer offers a cave again but also brings monsters. After a refusal the monsters
  // count, and the fight goes on.
  answers.nextRound = [{ gather: true }, { gather: true, monsters: weak() }];
  await enter(weak());
  await passUntil('nextRound');
  await pass(7000);
  expect([requests('nextRound').length, explore.view.hasEnemies()]).toEqual([2, true]);
  await passUntil('exploreRound', 2);
  expect(requests('exploreRound')).toHaveLength(2);
});

test('of a large wave, whoever found no room comes forward as soon as somebody falls', async () => {
  await enter(createWave(5, { hp: 9e9, atk: 1 }));
  await pass(5000);
  const { view } = explore;
  // Whoever has no entry in `_targets` has found no room. Of five monsters two are left over, so
  // three are fighting.
  const waiting = () => view.ranks.of(BattlePos.RIGHT).filter(({ id }) => !view._targets.get(id));
  // Taken before anybody falls, since afterwards this one is no longer among the waiting.
  const [next] = waiting();
  expect(waiting()).toHaveLength(2);
  const fallen = view.ranks.of(BattlePos.RIGHT).find((one) => !waiting().includes(one))!;
  fallen.dead(new ActRst(view._leader!, fallen, null));
  expect([waiting().length, view.steps.isWalking(next)]).toEqual([1, true]);
});

test('what a beaten enemy leaves belongs to the player, also when the answer is late', async () => {
  answers.rightBonus = null;
  await enter(deadly());
  const fly = vi.spyOn(explore.view, 'showRightCoin').mockReturnValue();
  explore.applyFunc(GameConst.COMMON_RIGHT_BONUS, 300, 400);
  expect(requests('rightBonus')).toEqual([{ city: 'city003', layer: 4 }]);
  // The amount comes as text and still has to be added as a number: 100 and 25 make 125.
  held[0]({ itemId: '701001', val: '25' });
  expect([userInfo.gold, fly.mock.calls]).toEqual([125, [[300, 400, 3]]]);
  explore.applyFunc(GameConst.COMMON_RIGHT_BONUS, 300, 400);
  // Now the scene is gone before the answer comes. The gold is booked all the same, 125 and 100000
  // making 100125, but no coins fly.
  App.SceneManager.clear();
  held[1]({ itemId: '701001', val: 100_000 });
  expect([userInfo.gold, fly.mock.calls.length]).toEqual([100_125, 1]);
});

test.each([true, false])('a soul counts, whether the player is still there (%s) or not', async (isThere) => {
  answers.rightBonus = null;
  await enter(deadly());
  explore.applyFunc(GameConst.COMMON_RIGHT_BONUS, 300, 400);
  const { lottery } = userInfo;
  if (!isThere) App.SceneManager.leave();
  held[0]({ itemId: '703002', val: 1 });
  expect(userInfo.lottery).toBe(lottery + 1);
});

test('a soul counts once, also when a newer answer that holds it comes first', async () => {
  answers.rightBonus = null;
  await enter(deadly());
  explore.applyFunc(GameConst.COMMON_RIGHT_BONUS, 300, 400);
  // This question is asked later and answered at once, with a total of 9 that already includes the
  // soul. The older answer arrives after it and must not add its 1 again, which would make 10.
  App.pomelo!.request('news', {}, (news) => takeStock(userInfo, news, { balances: { lottery: 9 } }));
  held[0]({ itemId: '703002', val: 1 });
  expect(userInfo.lottery).toBe(9);
});

test('the gold counter goes up when the coins arrive', async () => {
  answers.rightBonus = { itemId: '701001', val: 25 };
  await enter(deadly());
  const shownGold = () => panel().get('cmpEntry').get('cmpCurrency').get('cmpGold').get('txtVal').text;
  explore.applyFunc(GameConst.COMMON_RIGHT_BONUS, 300, 400);
  // The player owns the 25 as soon as the answer is there, while the counter still shows the old
  // 100 until the coins have arrived.
  await rise(600);
  expect([userInfo.gold, shownGold()]).toEqual([125, '100']);
  // They lie there for a while, unless the wave is won.
  await rise(2500);
  expect(shownGold()).toBe('125');
  // So does the price of the lottery's next level.
  expect(heardOf(GameConst.COMMON_REFRESH_CURRENCY)).not.toEqual([]);
});

test('automatic drawing is switched on and off, by its own button and by a tap on the other', async () => {
  await enter(deadly());
  const label = () => panel().get('btnAutoLottery').get('labAuto').text;
  heard = [];
  explore.view.slotAuto();
  expect([label(), heard]).toEqual(['停止', [[SLOT]]]);
  // While drawing runs by itself, a tap on the ordinary button only stops it: no second `SLOT` is
  // sent, so the length stays 1.
  explore.view.slot();
  expect([label(), userInfo.autoSlot, heard.length]).toEqual(['自动', false, 1]);
});

/**
 * Like `pass`, but it plays frames in steps of 100 ms instead of advancing the machine by 500.
 */
async function rise(ms: number): Promise<void> {
  for (let left = ms; left > 0; left -= 100) {
    playFrames(machine, 100);
    await settle();
  }
}

test('the lottery hears when pieces can be seen: from the entry on, once each has risen, until the exit', async () => {
  await enter(deadly());
  playFrames(machine, 40);
  explore.applyFunc(GameConst.SLOT_SHOW_ITEM, { id: 71, itemId: '10011001' } as never);
  await rise(3000);
  const slotMessages = () =>
    heard.map(([id]) => id).filter((id) => id === SLOT_RESUME || id === SLOT_SHOWN || id === SLOT_REST);
  expect(slotMessages()).toEqual([SLOT_RESUME, SLOT_SHOWN]);
  explore.applyFunc(GameConst.SLOT_SHOW_ITEM, { id: 72, itemId: '10011001' } as never);
  // Too short for the second piece to finish rising. Its `SLOT_SHOWN` must not follow after the
  // scene is cleared, not even three seconds later.
  await rise(500);
  App.SceneManager.clear();
  await rise(3000);
  expect(slotMessages()).toEqual([SLOT_RESUME, SLOT_SHOWN, SLOT_REST]);
});

// The columns after the player are whether the button is there right after the entry, and whether
// a story comes first. Level 5 with 10000 gold brings the story; knowing it already, having raised
// the lottery or raising it now shows the button even with 9 gold.
test.each([
  ['a beginner', { lv: 4, gold: 20_000 }, false, false],
  ['one who can afford it, after a story', { lv: 5, gold: 10_000 }, false, true],
  ['one who knows the story', { lv: 5, gold: 9, knows: true }, true, false],
  ['one who has raised it before', { lv: 1, gold: 9, lotteryLv: 2 }, true, false],
  ['one who raises it now', { lv: 1, gold: 9, upgrading: 1 }, true, false],
])('the way to higher lottery levels shows for %s', async (_, given, isShown, hasStory) => {
  const { lv, gold, knows, lotteryLv = 1, upgrading = 0 } = given as Record<string, number>;
  // Has to be stored before the entry, as the expectation looks at the button right after it.
  if (knows) machine.stored.set('drama', 'showLotteryLvBtn');
  Object.assign(userInfo, { gold, lotteryLv });
  userInfo.leader!.lv = lv;
  answers.upgradeLotteryLv = { lv: lotteryLv, upgrading };
  await enter(deadly());
  expect([panel().get('btnLotteryLv').visible, !!shown('cmpDrama')]).toEqual([isShown, hasStory]);
  if (!hasStory) return;
  await pass(2000);
  expect(explore.view._isBattlePaused).toBe(true);
  // The story has two lines, and each tap takes it one further. After the last one the button
  // appears and the battle goes on.
  for (let line = 0; line < 2; line++) tap(shown('cmpDrama')!.get('txtMsg') as unknown as UIComponent);
  expect([panel().get('btnLotteryLv').visible, explore.view._isBattlePaused]).toEqual([true, false]);
});

test('a player whose lottery has no level yet hears nothing of it', async () => {
  answers.upgradeLotteryLv = failure;
  const tip = vi.spyOn(explore.view, 'showTipByCode');
  await enter(deadly());
  expect([requests('upgradeLotteryLv').length, tip.mock.calls]).toEqual([1, []]);
});

test('a task reward is booked; one that the server refuses can be claimed again', async () => {
  await enter(deadly());
  asked = [];
  answers.bonusSpec = [
    failure,
    {
      bonus: [
        { itemId: '701001', val: 30 },
        { itemId: '703002', val: 2 },
      ],
      task: {},
    },
  ];
  const draws = userInfo.lottery;
  explore.applyFunc(GameConst.COMMON_GET_TASK_BONUS, 't1');
  // The refusal is followed by a question for `main`. The second claim then succeeds, and only its
  // bonus is booked: 30 gold on top of 100, and two draws.
  expect(asked.map(([method]) => method)).toEqual(['bonusSpec', 'main']);
  explore.applyFunc(GameConst.COMMON_GET_TASK_BONUS, 't1');
  expect([userInfo.gold, userInfo.lottery]).toEqual([130, draws + 2]);
});

test('drawn pieces count in the task of the exploration, until it is done', async () => {
  const task = { type: 'Lottery', taskId: 't2', id: 't2', val: 3, curVal: 0, isFinished: 0, isBonus: 0, bonus: [] };
  answers.main = { task };
  await enter(deadly());
  const bar = panel().get('cmpTask');
  // The text holds marks in square brackets, which are cut out so that only the count is compared.
  const progress = () => [
    bar
      .get('cmpTaskItem')
      .get('txtProg')
      .text.replace(/\[.*?\]/g, ''),
    bar.get('imgFinish').visible,
  ];
  explore.applyFunc(GameConst.COMMON_TASK_PROMOTE, { ...task, curVal: 2 });
  // Another task's progress, with a different `taskId`: the bar must stay at 2 of 3.
  explore.applyFunc(GameConst.COMMON_TASK_PROMOTE, { ...task, taskId: 't1', curVal: 3 });
  expect(progress()).toEqual(['(2/3)', false]);
  explore.applyFunc(GameConst.COMMON_TASK_FINISH, { ...task, curVal: 3 });
  expect(progress()).toEqual(['(3/3)', true]);
});

test('until there is a chat message, its line names no channel', async () => {
  await enter(deadly());
  const line = panel().get('cmpEntry').get('cmpChatMsg');
  expect(line.get('cmpGlobalType').visible).toBe(false);
});

test('the server hears of the exploration while it lasts, and until it has taken note of its end', async () => {
  answers.leaveExplore = failure;
  await enter(deadly(), 1, TOKEN);
  // Put in by hand, so that the later check can see it emptied.
  userInfo.pillExploreToken = TOKEN;
  machine.advance(31_000);
  expect(requests('checkpointExplore')).toEqual([{ exploreToken: TOKEN }, { exploreToken: TOKEN }]);
  // Entering without a token ends the first exploration. The player's token is emptied at once,
  // although the server refuses to take note of the end.
  await enter(deadly());
  expect([userInfo.pillExploreToken, requests('leaveExplore').length]).toEqual(['', 1]);
  machine.advance(399);
  expect(requests('leaveExplore').length).toBe(1);
  machine.advance(60_000);
  // The refused farewell has been repeated, making three in all, while the reports of the ended
  // exploration have stopped at two.
  expect([requests('leaveExplore').length, requests('checkpointExplore').length]).toEqual([3, 2]);
});
