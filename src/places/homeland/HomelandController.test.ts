/*
 * Plays the homeland screen against a faked server: taps and controller messages go in, prepared
 * answers come back through the request function, and the tests read labels, windows, user data
 * and the log of requests. The controller, the scene and the hub are shared by the whole run,
 * while the platform, the user, the answers and the log are made anew before each test. Game time
 * moves by playFrames, so a delay is written as milliseconds to play. Tests about late or crossed
 * answers put in a client of their own that keeps the callbacks, and call these in the order they
 * need.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { BuildingType } from '#consts/BuildingType';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { SceneConsts } from '#consts/SceneConsts';
import { ViewConst } from '#consts/ViewConst';
import { ManualPlatform } from '#engine/ManualPlatform';
import { stage } from '#engine/Stage';
import { App, type GlobalData } from '#framework/App';
import { WindowEffects } from '#framework/WindowEffects';
import type { BuildingRecord } from '#model/BuildingInfo';
import { JoinerInfo } from '#model/JoinerInfo';
import { SpineSprite } from '#model/SpineSprite';
import { UserInfo } from '#model/UserInfo';
import type { Answer, AnswerCallback } from '#net/Answer';
import { BuildingInfoValWin } from '#places/homeland/BuildingInfoValWin';
import { HomelandController } from '#places/homeland/HomelandController';
import { HomelandScene } from '#places/homeland/HomelandScene';
import { takeBalances } from '#rules/balances';
import { UserinfoUtils } from '#rules/UserinfoUtils';
import { fakeClient } from '#test/fakeClient';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';
import { PlainController } from '#test/PlainController';
import { tap } from '#test/tap';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import type { UIComponent } from '#ui/UIComponent';
import { uiRoot } from '#ui/uiRoot';

// Awaited at the top level, so no test below is registered until the screens are ready.
await useGameScreens();
useGameTables();
App.GlobalData = { AD: 'None' } as GlobalData;
/**
 * Takes the place of the dispatch controller, so that the message about a change of power, sent
 * from the homeland code, ends in the powerChange mock below.
 */
const hub = new PlainController();
App.ControllerManager.register(ControllerConst.Dispatch, hub);
App.ControllerManager.register(ControllerConst.Homeland, new HomelandController());
App.SceneManager.register(SceneConsts.Homeland, new HomelandScene());
const controller = App.ControllerManager.getController<HomelandController>(ControllerConst.Homeland)!;

const { ACADEMY, BANK, HOUSE, SLOT, TOWER, TOWNHALL } = BuildingType;
/**
 * With 5 a building counts down and its end is asked about; with 6 no work is running and the next
 * level can be offered.
 */
const [NORMAL, COMPOSITING] = [6, 5];

let machine: ManualPlatform;
let restore: () => void;
let userInfo: UserInfo;
/**
 * Keyed by the last part of the route. A function is called when the request is made. A missing or
 * undefined entry leaves the request without an answer, which is how the tests play silence.
 */
let answers: Record<string, Answer | (() => Answer) | undefined>;
/**
 * Holds unanswered requests too, since each one is logged before its answer is looked up.
 */
let asked: [method: string, body: object][];
const powerChange = vi.fn();
hub.registerFunc(GameConst.DISPATCH_SHOW_TOTAL_CHG, powerChange);

beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  machine.stored.set('drama', 'homeland_freshman');
  [answers, asked] = [{}, []];
  const request = (route: string, body: object, use: AnswerCallback) => {
    // The third part of a route such as 'player.playerHandler.getCurrency' is the method, here
    // 'getCurrency'. Handlers with equal method names would therefore share one answer.
    const method = route.split('.')[2];
    asked.push([method, body]);
    const answer = answers[method];
    // The answer arrives inside the request call itself, so a test may check the result right
    // after a tap without playing frames.
    if (answer) use(typeof answer === 'function' ? answer() : answer);
  };
  App.pomelo = fakeClient(request);
  // The controller outlives the single test. This tells it of a new link, so that a request left
  // waiting by the test before doesn't block the next one.
  controller.onServerClient();
  userInfo = new UserInfo();
  // Later sums start from these figures: 5000 gold less a cost of 100 gives 4900, and 9000 wood
  // plus 40 prizes of 10 gives 9400.
  Object.assign(userInfo, { gold: 5000, crew: 9, wood: 9000, food: 9000, mithril: 9000 });
  UserinfoUtils.refreshUserData(userInfo, {
    fighter: [{ id: 'c1', leader: 1, type: 'warrior', hp: 1000, atk: 100, def: 50 }],
    ...{ crew: 9, wood: 9000, food: 9000, mithril: 9000 },
  });
  // The tower starts at level 3 and the academy with a bonus of 5; several tests rely on both.
  // There is no bank here, so the test of the treasury has to add one.
  enter([
    { type: TOWER, lv: 3, status: NORMAL, duration: 60, employee: 1, upgrade: [{ itemId: '701001', val: 100 }] },
    { type: ACADEMY, lv: 2, status: NORMAL, duration: 60, buff1: 'atk', buff1Val: 5 },
    { type: HOUSE, lv: 1, status: NORMAL },
    { type: SLOT, lv: 1, status: NORMAL },
  ]);
});
// Windows close while the stage and the manual platform are still in place; the platform goes back
// last. The powerChange mock stays registered for the whole run, so its calls are cleared to keep
// them out of the next test's count.
afterEach(() => {
  App.ViewManager.closeAll();
  stage.removeChildren();
  powerChange.mockClear();
  vi.restoreAllMocks();
  restore();
});

/**
 * Hands over userInfo as it is at the time of the call, so a test that changes the team has to do
 * so first. Calling it again within a test puts another set of buildings in place of the former
 * one.
 */
function enter(buildings: BuildingRecord[]): void {
  App.SceneManager.runScene(SceneConsts.Homeland, userInfo, buildings, 3, 10);
}

/** The server says how a building stands. */
function tell(building: BuildingRecord | null): void {
  // Both steps are called directly, data first and screen second, so no request has to be made and
  // no answer prepared.
  controller.book({ building });
  controller.show({ building });
}

/**
 * Tells the controller and the open windows alike that the link is new. A request that never got
 * its answer then no longer blocks the next tap.
 */
function reconnect(): void {
  controller.onServerClient();
  App.ViewManager.onReconnect();
}

/**
 * Looked up anew at each call, because entering the scene again may put another panel there. It
 * counts on the homeland panel being the first child of the root.
 */
const sites = () => (uiRoot.children[0] as ComponentMap['panelHomeland']).get('cmpHomeland');
/**
 * Searches from the end, so of several windows with one label the one added last is found. Gives
 * undefined when there is none.
 */
const shown = (name: string) => stage.children.findLast(({ label }) => label === name) as UIComponent | undefined;
const count = (method: string) => asked.filter(([name]) => name === method).length;

test('the mill turns while the player is in his valley', () => {
  const wheel = sites().getChildByLabel('imgWheel', true)!;
  const turn = () => {
    const { angle } = wheel;
    playFrames(machine, 1000);
    // Adding 360 before the remainder keeps the result right when the angle wraps: from 350 to 35
    // the difference is -315, which becomes 45.
    return (wheel.angle - angle + 360) % 360;
  };
  expect(turn()).toBeCloseTo(45, 0);
  // The wheel is still held here after its screen has closed, so a turn that went on would show in
  // its angle.
  App.ViewManager.closeAll();
  expect(turn()).toBe(0);
});

test('an upgrade runs on its button, and its end is asked about once', () => {
  answers.buildingInfo = { building: { type: TOWER, lv: 3, status: NORMAL, duration: 30 } };
  tap(sites().get('btnTower'));
  playFrames(machine, 600);
  // Set after the window has opened: 30 seconds of work begin with the upgrade message below, not
  // with the tap on the tower.
  answers.upgradeBuilding = { building: { type: TOWER, lv: 3, status: COMPOSITING, duration: 30 }, balances: {} };
  controller.applyFunc(GameConst.HOMELAND_BUILDING_UPGRADE, TOWER);
  const window = shown('cmpBuildingInfoWithVal') as ComponentMap['cmpBuildingInfoWithVal'];
  expect([window.get('cmpUpgrading').visible, sites().get('btnTower').get('cmpDuration').visible]).toEqual([
    true,
    true,
  ]);
  // 29 of the 30 seconds are over, so nothing may have been asked yet. The next 1800 ms pass the
  // end, and the question gets level 4.
  playFrames(machine, 29_000);
  expect(count('buildingUpdated')).toBe(0);
  const cheer = vi.spyOn(BuildingInfoValWin.prototype, 'playLvUpEffe');
  answers.buildingUpdated = { building: { type: TOWER, lv: 4, status: NORMAL, duration: 40 } };
  playFrames(machine, 1800);
  expect(sites().get('btnTower').get('cmpTitle').get('txtLv').text).toBe('4');
  expect([window.get('cmpUpgrade').visible, cheer.mock.calls.length]).toEqual([true, 1]);
  // The building stands at status 6 again, so three more seconds must not bring a second question.
  playFrames(machine, 3000);
  expect(count('buildingUpdated')).toBe(1);
});

test('what comes in while a window is open pays for the next level, there and on the map', () => {
  const upgradeCosts = [
    { itemId: '701001', val: 6000 },
    { itemId: '703005', val: 10_000 },
  ];
  // The cost is 6000 gold (701001) and 10,000 wood (703005), while the player starts with 5000 and
  // 9000. Both are short at first.
  const building = { type: TOWER, lv: 3, status: NORMAL, upgradeCostVersion: 2, upgradeCosts };
  answers.buildingInfo = { building };
  tap(sites().get('btnTower'));
  playFrames(machine, 600);
  const upgrade = (shown('cmpBuildingInfoWithVal') as ComponentMap['cmpBuildingInfoWithVal']).get('cmpUpgrade');
  const isOffered = () => [
    upgrade.get('btnLvUp').visible,
    sites().get('btnTower').get('cmpTitle').get('imgTip').visible,
  ];
  // Wood now reaches its price but gold is still 1000 short, so neither the button nor the mark on
  // the map may show. Gold at exactly 6000 is then enough.
  userInfo.wood = 10_000;
  controller.applyFunc(GameConst.HOMELAND_REFRESH_WOOD);
  expect(isOffered()).toEqual([false, false]);
  userInfo.gold = 6000;
  controller.applyFunc(GameConst.COMMON_REFRESH_CURRENCY);
  expect(isOffered()).toEqual([true, true]);
});

test('rewards of a prayer that a newer balance holds already count once', () => {
  const held: AnswerCallback[] = [];
  // Keeps the callbacks in the order of the requests: prayer, upgrade, currency. They are taken
  // apart in that order below.
  App.pomelo = fakeClient((_, __, use) => held.push(use));
  controller.onServerClient();
  const costs = [{ itemId: '701001', val: 100 }];
  controller.applyFunc(GameConst.HOMELAND_SLOT);
  controller.applyFunc(GameConst.HOMELAND_BUILDING_UPGRADE, TOWER);
  controller.ask(
    'player.playerHandler.getCurrency',
    {},
    { book: (answer) => takeBalances(userInfo, answer), anew: true },
  );
  const [slot, upgrade, visit] = held;
  // The currency was asked about last but is answered first, so its figures already hold the
  // effects of the other two requests. If the upgrade's cost were taken off again, gold would fall
  // to 4800 instead of staying at 4900.
  visit({ gold: 4900, diamond: 60 });
  slot({ bonus: [{ itemId: '702001', val: 10 }] });
  upgrade({ building: { type: TOWER, lv: 3, status: COMPOSITING, duration: 9 }, cost: costs });
  expect([userInfo.gold, userInfo.diamond]).toEqual([4900, 60]);
});

test('of two rivals whose lists were open in turn the one tapped last is fought', () => {
  const held: [body: object, use: AnswerCallback][] = [];
  App.pomelo = fakeClient((_, body, use) => held.push([body, use]));
  const open = vi.spyOn(App.ViewManager, 'openWin');
  for (const id of ['p1', 'p2']) {
    controller.applyFunc(GameConst.HOMELAND_SHOW_OPPO, 0, 0, 0, 1);
    // Takes out and answers the question for the list just opened. The question for the fighters,
    // sent by the next line, stays, so after the loop the array holds one for p1 and one for p2.
    held.pop()![1]({ oppo: [{ id }] });
    controller.applyFunc(GameConst.HOMELAND_SHOW_ARENA_INIT, id, 10, id);
  }
  // Both sets of fighters arrive, each with the id that was asked for, yet only the rival chosen
  // last may open a window.
  for (const [{ id }, use] of held as [{ id: string }, AnswerCallback][]) use({ chars: [{ id, leader: 1 }] });
  const rivals = open.mock.calls.filter(([key]) => key === ViewConst.HomelandArenaInit).map((args) => args[4]);
  expect(rivals).toEqual(['p2']);
});

test('a building keeps its name while it is raised; its window says what the next level brings', () => {
  const tower = { type: TOWER, lv: 8, status: NORMAL, duration: 30 };
  answers.buildingInfo = { building: tower };
  tap(sites().get('btnTower'));
  playFrames(machine, 600);
  const next = (shown('cmpBuildingInfoWithVal') as ComponentMap['cmpBuildingInfoWithVal']).get('cmpNext');
  // Level 9 is what lets four people work; the tests with a yard of level 9 show the same limit as
  // '/4'.
  expect([next.visible, next.title]).toEqual([true, '下一级：可安排 4 人工作']);
  tell({ ...tower, status: COMPOSITING });
  const work = sites().get('btnTower').get('cmpDuration');
  expect([work.visible, work.get('txtName').text]).toEqual([true, '灵力塔']);
});

test('an end that the server sees a little later comes a second after, with light but without a word', () => {
  const toast = vi.spyOn(controller.view, 'showTipByCode').mockReturnValue();
  const light = vi.spyOn(WindowEffects, 'showLvUpEffe');
  answers.buildingUpdated = { error: true, code: 28003 };
  tell({ type: TOWER, lv: 3, status: COMPOSITING, duration: 2 });
  // The work ends after 2 seconds and the first question is refused. The repeat about a second
  // later falls into the next 1000 ms and finds level 4, so the early refusal stays unmentioned.
  playFrames(machine, 2500);
  answers.buildingUpdated = { building: { type: TOWER, lv: 4, status: NORMAL, duration: 40 } };
  playFrames(machine, 1000);
  expect(sites().get('btnTower').get('cmpTitle').get('txtLv').text).toBe('4');
  expect(toast).not.toHaveBeenCalled();
  // No window is open, so the light plays on the map, and just once.
  expect(light.mock.calls).toEqual([[sites().get('mcLvUp')]]);
});

test('an end that goes on failing is told, and asked about now and then', () => {
  const toast = vi.spyOn(controller.view, 'showTipByCode').mockReturnValue();
  answers.buildingUpdated = { error: true, code: 28003 };
  tell({ type: TOWER, lv: 3, status: COMPOSITING, duration: 2 });
  playFrames(machine, 9000);
  // The first refusal passes in silence, and the second, about a second later, is told. After that
  // the questions become rare: at most two more in the following nine seconds.
  expect([count('buildingUpdated'), toast.mock.calls.length]).toEqual([2, 1]);
  playFrames(machine, 9000);
  expect(count('buildingUpdated')).toBeLessThanOrEqual(4);
});

test('a countdown goes on while the app is hidden', () => {
  tell({ type: TOWER, lv: 3, status: COMPOSITING, duration: 100 });
  // Moves the clock without playing a frame, as happens when the app is hidden. 100 - 70 - 1
  // leaves 29 seconds, which a countdown that merely counted its own ticks would miss.
  machine.time += 70_000;
  playFrames(machine, 1000);
  expect(sites().get('btnTower').get('cmpDuration').get('txtDuration').text).toBe('00:00:29');
});

test('only a building that strengthens the player changes his power, and only when it has risen', () => {
  tell({ type: TOWER, lv: 9, buff1: 'atk', buff1Val: 50 });
  // Read after the tower's record, whose bonus must not count. The academy then goes from 5 to 10,
  // which is told once with the former total; the same record again raises nothing and is not
  // told.
  const former = userInfo.total;
  tell({ type: ACADEMY, lv: 3, buff1: 'atk', buff1Val: 10 });
  tell({ type: ACADEMY, lv: 3, buff1: 'atk', buff1Val: 10 });
  expect(powerChange.mock.calls).toEqual([[former]]);
  expect(userInfo.total).toBeGreaterThan(former);
});

test.each([
  ['shown', 'buildingInfo', GameConst.HOMELAND_SHOW_BUILDING_INFO, TOWER, '灵力塔'],
  ['given a worker', 'addEmployeeSpec', GameConst.HOMELAND_ADD_EMPLOYEESPEC, TOWER, '灵力塔'],
  ['prayed in', 'slot', GameConst.HOMELAND_SLOT, false, '祭祀神殿'],
] as const)("a building that can't be %s now is named", (_, method, message, argument, name) => {
  const toast = vi.spyOn(controller.view, 'showTipByCode').mockReturnValue();
  // The refusal doesn't say which building it means, so the name has to come from the request; a
  // prayer belongs to the temple.
  answers[method] = { error: true, code: 28003 };
  controller.applyFunc<number>(message, argument);
  expect(toast.mock.calls).toEqual([[28003, { name }]]);
});

test('refusals name the building that they are about', () => {
  // Hides the helper of the same name within this test.
  const tell = vi.spyOn(controller.view, 'showTipByCode').mockReturnValue();
  // A type in the refusal goes before the building that was asked for, so the academy is named
  // although the tower was to be raised. Without a type the name falls back to the tower.
  answers.upgradeBuilding = { error: true, code: 28002, type: ACADEMY };
  controller.applyFunc(GameConst.HOMELAND_BUILDING_UPGRADE, TOWER);
  answers.upgradeBuilding = { error: true, code: 28003 };
  controller.applyFunc(GameConst.HOMELAND_BUILDING_UPGRADE, TOWER);
  expect(tell.mock.calls).toEqual([
    [28002, { name: '云麓学院' }],
    [28003, { name: '灵力塔' }],
  ]);
});

test('one prayer at a time, until the link is lost; its rewards count once and are uncovered by a tap', () => {
  const building = { type: SLOT, lv: 1, status: NORMAL };
  Object.assign(answers, { buildingInfo: { building }, getSlot: { building, val: 5 } });
  tap(sites().get('btnSlot'));
  playFrames(machine, 600);
  const window = shown('cmpBuildingSlotInfo') as ComponentMap['cmpBuildingSlotInfo'];
  // No answer is prepared for the prayer, so the first tap leaves it waiting and the second must
  // send nothing.
  tap(window.get('btnSlotAll'));
  tap(window.get('btnSlotAll'));
  expect(count('slot')).toBe(1);
  reconnect();
  const bonus = [
    { itemId: '701001', val: 300, quality: 1 },
    { itemId: '703003', val: 2, quality: 1 },
    ...Array.from({ length: 40 }, () => ({ itemId: '703005', val: 10, quality: 5 })),
  ];
  // Gold and crew come as new stocks and are taken as told, so the 300 gold among the prizes is
  // not added to 5000. Wood has no stock in the answer and is summed from the prizes: 9000 + 40 ×
  // 10 = 9400.
  answers.slot = { val: 0, gold: 5000, crew: 11, bonus };
  tap(window.get('btnSlotAll'));
  expect([userInfo.gold, userInfo.crew, userInfo.wood, window.get('btnSlotAllD').visible]).toEqual([
    5000,
    11,
    9400,
    true,
  ]);
  playFrames(machine, 400);
  const result = shown('cmpSlotTreeRst') as ComponentMap['cmpSlotTreeRst'];
  // The first tap uncovers the prizes and leaves the window open; the second one closes it.
  tap(result);
  expect(result.get('listItem').cellAt(5)!.visible).toBe(true);
  expect(App.ViewManager.isShow(ViewConst.HomelandSlotRst)).toBe(true);
  tap(result);
  expect(App.ViewManager.isShow(ViewConst.HomelandSlotRst)).toBe(false);
});

test('two taps on two rivals fetch one of them; without fighters the choice is free again', () => {
  Object.assign(answers, {
    arenaInfo: { ranklist: [{ id: 'p1', name: '甲' }], medal: 3, total: 10, rank: 120, ticket: 2 },
    getOppo: {
      oppo: [
        { id: 'p1', name: '甲' },
        { id: 'p2', name: '[b]乙' },
      ],
    },
  });
  tap(sites().get('btnArena'));
  playFrames(machine, 600);
  const ranking = shown('cmpArenaRank') as ComponentMap['cmpArenaRank'];
  // A rank of 120 is too long for its place and is shown as '99+'.
  expect(ranking.get('cmpMyRank').get('txtRank').text).toBe('99+');
  tap(ranking.get('btnVs'));
  playFrames(machine, 600);
  // The same method answers for the list and for the fighters.
  answers.getOppo = undefined;
  // Starts the log afresh, so that it holds only the requests made by the taps on the two rivals.
  asked = [];
  const rows = [0, 1].map((index) => {
    const list = (shown('cmpArenaOppo') as ComponentMap['cmpArenaOppo']).get('listItem');
    return list.cellAt(index) as ComponentMap['cmpArenaRival'];
  });
  for (const row of rows) tap(row.get('btnVs'));
  // The second tap is dropped while the first rival's fighters are awaited.
  expect(asked).toEqual([['getOppo', { id: 'p1' }]]);
  reconnect();
  // An empty list of fighters ends the choice at once, so both rows can be tapped in turn without
  // another reconnect. With the request from before, that makes three.
  answers.getOppo = { chars: [] };
  for (const [index, id] of ['p1', 'p2'].entries()) {
    tap(rows[index].get('btnVs'));
    expect(asked.at(-1)).toEqual(['getOppo', { id }]);
  }
  expect(asked).toHaveLength(3);
});

test('of several buildings that were tapped only the last one opens, however late the answers come', () => {
  const held: Record<string, AnswerCallback> = {};
  App.pomelo = fakeClient((route, _, use) => {
    // Keeps one callback for each method, so a later request of the same kind replaces the earlier
    // one.
    held[route.split('.')[2]] = use;
  });
  const windows = ['HomelandArena', 'HomelandSlotInfo', 'HomelandBuildingValInfo'] as const;
  const opened = () => windows.filter((key) => App.ViewManager.isShow(ViewConst[key]));
  const tower = { building: { type: TOWER, lv: 3, status: NORMAL } };
  tap(sites().get('btnSlot'));
  // The temple needs two answers, buildingInfo and then getSlot. The tower is tapped between them,
  // so the second comes too late to open anything.
  held.buildingInfo({});
  tap(sites().get('btnTower'));
  held.getSlot({ val: 5 });
  expect(opened()).toEqual([]);
  tap(sites().get('btnArena'));
  held.buildingInfo(tower);
  expect(opened()).toEqual([]);
  tap(sites().get('btnTower'));
  held.arenaInfo({ ranklist: [] });
  // The same record as before, but now the tower is the building tapped last, so its window opens
  // while the arena's answer is passed over.
  held.buildingInfo(tower);
  expect(opened()).toEqual(['HomelandBuildingValInfo']);
});

test('the gold may be kept in another building', () => {
  // The record that has treasury set marks where the gold is kept, so the window must start with
  // the bank chosen.
  tell({ type: BANK, lv: 1, treasury: 1 });
  const set = vi.spyOn(controller, 'applyFunc');
  controller.applyFunc(GameConst.HOMELAND_SHOW_TREASRUY);
  playFrames(machine, 500);
  const window = shown('cmpTreasuryInfo') as ComponentMap['cmpTreasuryInfo'];
  expect(window.get('btnBank').selected).toBe(true);
  tap(window.get('btnTownhall'));
  tap(window.get('btnSet'));
  // The message carries the new place first and the former one second. The spy lets the call
  // through, and the window closes though no answer is prepared.
  expect(set).toHaveBeenLastCalledWith(GameConst.HOMELAND_SET_TREASRUY, TOWNHALL, BANK);
  expect(App.ViewManager.isShow(ViewConst.HomelandTreasuryInfo)).toBe(false);
});

test('a list of buildings tells what each does, and closes by a tap beside it', () => {
  const key = ViewConst.HomelandUpdateItem;
  App.ViewManager.openWin(key, [
    null,
    { type: ACADEMY, lv: 2, buff1: 'atk', buff1Val: 5, buff2: 'wisdom', buff2Val: 0 },
  ]);
  playFrames(machine, 500);
  const list = (shown('cmpBuildingUpgradeList') as ComponentMap['cmpBuildingUpgradeList']).get('listItem');
  const row = list.cellAt(0) as ComponentMap['cmpBuildingItem'];
  // The null in the list gets no row, so the academy comes first and the height is that of a
  // single row. A second bonus of 0 is hidden.
  expect([list.height, row.get('labBuff1').text, row.get('txtBuff1').text, row.get('txtBuff2').visible]).toEqual([
    148,
    '攻击',
    '+5%',
    false,
  ]);
  tap(row);
  expect(App.ViewManager.isShow(key)).toBe(true);
  // It keeps no tap from what lies beside it.
  answers.arenaInfo = { ranklist: [] };
  tap(sites().get('btnArena'));
  expect([App.ViewManager.isShow(key), App.ViewManager.isShow(ViewConst.HomelandArena)]).toEqual([false, true]);
});

test.each<[string, BuildingRecord | null]>([
  ['without fields', { type: TOWER }],
  ['with text for numbers', { type: TOWER, lv: '12', status: 'busy' as never, duration: 'long', employee: '2' }],
  ['of a kind that has no site', { type: 'steel', lv: 3 }],
  ['that is none', null],
])('a building record %s can be taken', (_, record) => {
  tell(record);
  const lv = Number(sites().get('btnTower').get('cmpTitle').get('txtLv').text);
  // A tower without a level counts as level 1, and the text '12' as 12. A record of another kind,
  // or none, leaves the tower at the 3 it had on entering.
  expect(lv).toBe(record?.type === TOWER ? Number(record.lv ?? 1) : 3);
});

test('an old server tells what an upgrade has cost; the workers it has counted itself', () => {
  const cost = [
    { itemId: '701001', val: 100 },
    { itemId: '703003', val: 2 },
  ];
  answers.upgradeBuilding = { building: { type: TOWER, lv: 3, status: COMPOSITING, duration: 9 }, crew: 7, cost };
  controller.applyFunc(GameConst.HOMELAND_BUILDING_UPGRADE, TOWER);
  // Gold has no new stock in the answer, so the cost is taken off: 5000 - 100. The crew is told as
  // 7, which already lacks the 2 workers of the cost; taking these off too would give 5.
  expect([userInfo.gold, userInfo.crew]).toEqual([4900, 7]);
});

test('the regular check brings new prayers and what they left in stock', () => {
  const building = { type: SLOT, lv: 1, status: NORMAL };
  Object.assign(answers, { buildingInfo: { building }, getSlot: { building, val: 0 } });
  tap(sites().get('btnSlot'));
  playFrames(machine, 600);
  const window = shown('cmpBuildingSlotInfo') as ComponentMap['cmpBuildingSlotInfo'];
  expect(window.get('btnSlot').visible).toBe(false);
  controller.onServerClient();
  // The check brings 5 prayers, which make the button appear, and a stock inside the building's
  // record, which replaces the 9000 wood by 77.
  answers.chkBuildingUpgrade = { buildings: [{ ...building, val: 5, balances: { wood: 77 } }] };
  playFrames(machine, 10_000);
  expect([window.get('btnSlot').visible, userInfo.wood]).toEqual([true, 77]);
});

test('a building that this player lacks shows nothing of the one who came before', () => {
  tell({ type: TOWER, lv: 9, status: COMPOSITING, duration: 1 });
  // Entered while the tower's one second of work is still running. The three seconds played next
  // would pass its end, and neither that countdown nor a tap on the missing tower may send a
  // request.
  enter([]);
  playFrames(machine, 3000);
  const tower = sites().get('btnTower');
  tap(tower);
  expect([tower.get('cmpTitle').get('txtLv').text, tower.get('cmpDuration').visible]).toEqual(['', false]);
  expect([count('buildingUpdated'), count('buildingInfo')]).toEqual([0, 0]);
});

test('the window of a yard shows from the beginning how much of the minute has passed', () => {
  controller.applyFunc(GameConst.HOMELAND_REFRESH_MAKE_BAR, 42);
  answers.buildingInfo = { building: { type: TOWER, lv: 9, status: NORMAL, duration: 30 } };
  tap(sites().get('btnTower'));
  // Read right after the tap without playing a frame, so the value must be there from the window's
  // first moment and not from a later refresh.
  expect((shown('cmpBuildingInfoWithVal') as ComponentMap['cmpBuildingInfoWithVal']).get('progMake').value).toBe(42);
});

test('plus brings a worker, minus takes one away; of quick taps the last one counts', () => {
  const yard = (employee: number) => ({ type: TOWER, lv: 9, status: NORMAL, duration: 30, employee });
  answers.buildingInfo = { building: yard(2) };
  tap(sites().get('btnTower'));
  playFrames(machine, 600);
  const people = (shown('cmpBuildingInfoWithVal') as ComponentMap['cmpBuildingInfoWithVal']).get('cmpPeople');
  const held: (() => void)[] = [];
  let workers = 2;
  App.pomelo = fakeClient((route, { type }: { type?: string }, use) => {
    // Any other request makes the number NaN, which spoils the label and so fails the test.
    workers += route.endsWith('.addEmployeeSpec') ? 1 : route.endsWith('.subEmployeeSpec') ? -1 : Number.NaN;
    const building = { ...yard(workers), type };
    held.push(() => use({ building }));
  });
  const read = () => people.get('txtVal').text;
  tap(people.get('btnAdd'));
  held.pop()!();
  expect(read()).toBe('3/4');
  for (let taps = 0; taps < 2; taps++) tap(people.get('btnSub'));
  // Two taps take 3 workers to 2 and then to 1. Reversed, the answer with 1 comes first and the
  // older one with 2 after it, which must not overwrite it.
  for (const answer of held.reverse()) answer();
  expect(read()).toBe('1/4');
});

test.each([
  [{}, 503],
  [{ code: 200 }, 503],
  [{ code: 28005 }, 28005],
  [{ error: true, code: 28004 }, 28004],
])('a worker who does not come is no success: %j', (answer, code) => {
  const toast = vi.spyOn(controller.view, 'showTipByCode').mockReturnValue();
  answers.addEmployeeSpec = answer;
  controller.applyFunc(GameConst.HOMELAND_ADD_EMPLOYEESPEC, TOWER);
  // An answer without a building is told as 503, even when it is empty or carries code 200. A code
  // of its own is passed on, with or without the error flag.
  expect(toast.mock.calls).toEqual([[code]]);
});

test('from the house too a yard gets workers and gives them away', () => {
  const yard = (employee: number) => ({ type: TOWER, lv: 9, status: NORMAL, employee });
  answers.buildingInfo = { buildings: [yard(2), { type: HOUSE, lv: 1, status: NORMAL }] };
  answers.addEmployee = { building: yard(3) };
  answers.subEmployee = { building: yard(1) };
  controller.applyFunc(GameConst.HOMELAND_SHOW_BUILDING_INFO, HOUSE);
  playFrames(machine, 600);
  const rows = (shown('cmpHouseInfo') as ComponentMap['cmpHouseInfo']).get('listBuilding');
  // The house uses addEmployee and subEmployee, not the methods of the yard's own window. The
  // first row is the yard.
  const people = (rows.cellAt(0) as ComponentMap['cmpBuildingItem']).get('cmpEmployee');
  tap(people.get('btnAdd'));
  expect(people.get('txtVal').text).toBe('3/4');
  tap(people.get('btnSub'));
  expect(people.get('txtVal').text).toBe('1/4');
});

test('after silence an upgrade that has begun shows, before anybody can pay for another one', () => {
  const toast = vi.spyOn(controller.view, 'showTipByCode').mockReturnValue();
  controller.applyFunc(GameConst.HOMELAND_BUILDING_UPGRADE, TOWER);
  playFrames(machine, 8100);
  // After about eight seconds without an answer the state of the buildings is asked for. As that
  // stays unanswered too, the busy sign keeps the player from paying again.
  expect([count('getBuilding'), shown('cmpBusy')?.label]).toEqual([1, 'cmpBusy']);
  controller.onServerClient();
  expect(shown('cmpBusy')).toBeUndefined();
  // Now the question about the buildings is answered and shows the work as begun: the countdown
  // appears, the busy sign is gone, and no error is told.
  answers.getBuilding = { building: [{ type: TOWER, lv: 3, status: COMPOSITING, duration: 30 }] };
  controller.applyFunc(GameConst.HOMELAND_BUILDING_UPGRADE, TOWER);
  playFrames(machine, 8100);
  expect([sites().get('btnTower').get('cmpDuration').visible, shown('cmpBusy')]).toEqual([true, undefined]);
  expect(toast).not.toHaveBeenCalled();
});

test('an answer without a record opens the building as it is known', () => {
  // Neither answer brings a building, so level and name in the title come from the record given on
  // entering.
  Object.assign(answers, { buildingInfo: { code: 200 }, getSlot: { code: 200 } });
  tap(sites().get('btnSlot'));
  playFrames(machine, 600);
  expect((shown('cmpBuildingSlotInfo') as ComponentMap['cmpBuildingSlotInfo']).get('txtTitle').text).toBe(
    '1级祭祀神殿',
  );
});

test('partners stroll between the buildings, and leave with the screen', () => {
  // Has to be set before the scene is entered again, since the partners are placed on entering.
  userInfo.team = ['102001', '102002'].map((itemId) => Object.assign(new JoinerInfo(), { itemId }));
  const strollers = () =>
    (['terrace1', 'terrace2', 'terrace3'] as const).flatMap((name) =>
      sites()
        .get(name)
        .children.filter((child) => child instanceof SpineSprite),
    );
  enter([]);
  const [first, second] = strollers();
  const from = first.y;
  playFrames(machine, 1000);
  // One figure for each partner, and the first has moved 20 units down in one second.
  expect([strollers().length, second.spineId, Math.round(first.y - from)]).toEqual([2, '102002', 20]);
  App.SceneManager.leave();
  expect([first.parent, second.parent]).toEqual([null, null]);
});

test.each([
  ['beside the gold', { gold: 5300, balances: { gold: 5400 } }, 5400],
  ["in the temple's record", { building: { type: SLOT, lv: 1, balances: { gold: 5300 } } }, 5300],
])('after a prayer the stock that is told %s counts', (_, told, gold) => {
  answers.slot = { val: 0, bonus: [{ itemId: '701001', val: 300 }], ...told };
  controller.applyFunc(GameConst.HOMELAND_SLOT);
  // The player has 5000 and wins 300. In the first case the balances go before the plain gold
  // field; in the second 5300 is already the new stock, and adding the prize would give 5600.
  expect(userInfo.gold).toBe(gold);
});

test('a check from before the last prayer brings none back', () => {
  const building = { type: SLOT, lv: 1, status: NORMAL };
  Object.assign(answers, { buildingInfo: { building }, getSlot: { building, val: 5 } });
  tap(sites().get('btnSlot'));
  playFrames(machine, 600);
  const held: Record<string, AnswerCallback> = {};
  App.pomelo = fakeClient((route, _, use) => {
    held[route.split('.')[2]] = use;
  });
  controller.onServerClient();
  // The regular check goes out within these ten seconds and is left waiting, so it is older than
  // the prayer that follows.
  playFrames(machine, 10_000);
  const window = shown('cmpBuildingSlotInfo') as ComponentMap['cmpBuildingSlotInfo'];
  tap(window.get('btnSlotAll'));
  held.slot({ val: 0, bonus: [] });
  // This answer still counts the 5 prayers from before. Taking it would bring the button back
  // after all of them were used.
  held.chkBuildingUpgrade({ buildings: [{ ...building, val: 5 }] });
  expect(window.get('btnSlotAll').visible).toBe(false);
});

test('tickets come too late for a player who looks at another building by then', () => {
  tell({ type: TOWER, lv: 3, status: COMPOSITING, duration: 900 });
  controller.applyFunc(GameConst.HOMELAND_SHOW_BUILDING_INFO, TOWER);
  const held: Record<string, AnswerCallback> = {};
  App.pomelo = fakeClient((route, _, use) => {
    held[route.split('.')[2]] = use;
  });
  controller.applyFunc(GameConst.COMMON_SHOW_SPEED_UP, TOWER, 900, 'building');
  tap(sites().get('btnAcademy'));
  // The academy's answer; the tower's question went to the client before this one. The tickets
  // that were asked for the tower then arrive and must not open a window over the academy.
  held.buildingInfo({});
  held.getSpeedUpInfo({ val: 5 });
  expect(App.ViewManager.isShow(ViewConst.HomelandUpgradeSpeedUp)).toBe(false);
});
