/*
 * Plays the alchemy feature from the touch on the button to the windows, on a clock that is moved
 * by hand and with a client whose questions stay open until a test answers them. A craft test
 * enters the furnace, holds the button, answers the question and then looks at tips, windows, user
 * data and the questions still open. Controller and scene are made once and shared, while clock,
 * client and user are new for each test.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { SceneConsts } from '#consts/SceneConsts';
import { ViewConst } from '#consts/ViewConst';
import { ManualPlatform } from '#engine/ManualPlatform';
import { App } from '#framework/App';
import { AlchemyController } from '#growth/alchemy/AlchemyController';
import { AlchemyScene } from '#growth/alchemy/AlchemyScene';
import { buildMaterialConfirmMessage, type MaterialPlan } from '#growth/alchemy/materialPlan';
import { RecipeWin } from '#growth/alchemy/RecipeWin';
import { UserInfo } from '#model/UserInfo';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { hearTips } from '#test/hearTips';
import { OpenQuestions } from '#test/OpenQuestions';
import { PlainController } from '#test/PlainController';
import { tap } from '#test/tap';
import { touch } from '#test/touch';
import type { ComponentMap } from '#ui/ComponentMap.gen';

beforeAll(useGameScreens);

/**
 * Takes the place of the Dispatch controller, so that going back to the leader shows up as a call
 * of toLeader.
 */
const hub = new PlainController();
const toLeader = vi.fn();
hub.registerFunc(GameConst.DISPATCH_TO_LEADER, toLeader);
App.ControllerManager.register(ControllerConst.Dispatch, hub);
const controller = new AlchemyController();
App.ControllerManager.register(ControllerConst.Alchemy, controller);
App.SceneManager.register(SceneConsts.Alchemy, new AlchemyScene());

let machine: ManualPlatform;
let restore: () => void;
let userInfo: UserInfo;
let open: OpenQuestions;
let tips: string[];

beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  open = new OpenQuestions(machine);
  tips = hearTips();
  App.pomelo = open.client;
  controller.onServerClient();
  // The tests on a grade that must not change compare with these values, 3 and 5.
  userInfo = Object.assign(new UserInfo(), { sense: 400, senseCurrent: 300, alchemyLv: 3, alchemyProgress: 5 });
});
// Scene and views close while the manual clock is still installed; the platform is put back last.
// toLeader outlives the single test, so its calls are cleared here.
afterEach(() => {
  App.SceneManager.leave();
  App.ViewManager.closeAll();
  vi.restoreAllMocks();
  toLeader.mockClear();
  restore();
});

const { AlchemyBonus, AlchemyMaterialConfirm } = ViewConst;
/**
 * The name is there for the compiler only: it picks the component type, and nothing checks it at
 * run time.
 */
const root = <Name extends keyof ComponentMap>(key: number, _name: Name) =>
  App.ViewManager.getView(key)!.getRootUI() as ComponentMap[Name];
const panel = () => root(ViewConst.Alchemy, 'panelAlchemy');
const button = () => panel().get('btnAlchemy');
const ring = () => button().get('progCheck').value;
const isAsked = () => App.ViewManager.isShow(AlchemyMaterialConfirm);
/**
 * The consent tokens of the crafts that still wait for an answer. An empty string is a craft sent
 * without consent, an empty list means that no craft is open.
 */
const crafts = () => open.of('alchemy').map(({ materialPlanToken }) => materialPlanToken);

const plan: MaterialPlan = {
  isMixed: true,
  token: 'first',
  maxPillId: '708002',
  qualityTotals: [
    { quality: 1, val: 5 },
    { quality: 2, val: 3 },
  ],
};

function enter(preview: object = {}): void {
  App.SceneManager.runScene(SceneConsts.Alchemy, userInfo, { itemId: '706001', preview });
  playFrames(machine, 500);
}

function press(): void {
  const { x, y, width, height } = button().stageBox();
  touch('pointerdown', x + width / 2, y + height / 2);
}
/**
 * Lifts the finger near the corner of the stage instead of on the button, so the hold has to end
 * on pointerupoutside as well.
 */
const release = () => touch('pointerup', 5, 5);

/** Holds the button until the craft is asked for. */
function brew(): void {
  // The ring needs 1000 ms and its flash some more before the question goes out; 1500 ms cover
  // both.
  press();
  playFrames(machine, 1500);
  release();
}

/**
 * Time enough after an answer for the furnace to finish, so that the result window is there when
 * the test looks.
 */
const BREWING_MS = 2500;
const pill = { itemId: '708002', val: 1, quality: 3 };

/** Answers the question that has covered everything. */
function decide(name: 'btnExcute' | 'btnCancel'): void {
  playFrames(machine, 500);
  tap(root(AlchemyMaterialConfirm, 'cmpConfirmWin').get(name));
  playFrames(machine, 500);
}

test('only a button that is held for a second crafts; one that is let go rolls back first', () => {
  enter();
  press();
  playFrames(machine, 600);
  expect(ring()).toBeGreaterThan(50);
  release();
  // This press falls into the rollback, and a hold starts only from idle. The ring therefore goes
  // on sinking, and 200 of its 300 ms later it is between 0 and 40.
  press();
  playFrames(machine, 200);
  expect([ring() > 0, ring() < 40]).toEqual([true, true]);
  release();
  playFrames(machine, 400);
  expect([ring(), crafts()]).toEqual([0, []]);
  press();
  // The ring is full after 1000 ms, yet nothing is asked at 1020 ms, because the flash comes
  // first.
  playFrames(machine, 1020);
  expect([ring(), crafts()]).toEqual([100, []]);
  playFrames(machine, 500);
  expect(crafts()).toEqual(['']);
});

test('a craft shows its pill, the grade and what is left; the next one follows from there', () => {
  enter({ herbs: [{ itemId: '705101', val: 5, has: 9, quality: 2 }], senseCost: 40 });
  brew();
  // A progress of 2.5 is rounded down, so 2 is expected in the user data.
  const alchemist = { after: { lv: 4, progress: 2.5 }, nextRequired: 800 };
  open.answer('alchemy', { success: true, pill, alchemist, senseMax: 400, senseCurrent: 260 }, BREWING_MS);
  expect(userInfo).toMatchObject({ alchemyLv: 4, alchemyProgress: 2, alchemyNextRequired: 800, senseCurrent: 260 });
  const win = root(AlchemyBonus, 'cmpAlchemyBonusWin');
  expect([win.get('labTitle').text, win.get('listItem').count]).toEqual(['中品筑基丹', 1]);
  // A settled craft asks for a new preview. With 4 herbs left of 5 needed, the count turns red.
  open.answer('alchemyInfo', { herbs: [{ itemId: '705101', val: 5, has: 4, quality: 2 }], senseCost: 40 });
  const herb = panel().get('listHerb').cellAt(0) as ComponentMap['alchemyHerb'];
  expect(herb.get('txtVal').text).toBe('[color=#D0402F]4[/color]/5');

  // The first tap starts the repeat and locks both buttons, so the second one must not lead away.
  tap(win.get('btnAgain'));
  tap(win.get('btnExit'));
  expect([crafts(), toLeader.mock.calls]).toEqual([[''], []]);
  // A refused repeat keeps the old result open and frees its buttons.
  open.answer('alchemy', { error: true, code: 38002 }, BREWING_MS);
  expect([tips, win.get('btnAgain').enabled]).toEqual([['炼制材料不足。'], true]);
  expect(App.ViewManager.isShow(AlchemyBonus)).toBe(true);
  tap(win.get('btnAgain'));
  // A craft that fails without an error is a result like any other: the old window closes at once,
  // and the new one comes only after the furnace has finished, here within the 3000 ms below.
  open.answer('alchemy', { success: false }, 100);
  expect(App.ViewManager.isShow(AlchemyBonus)).toBe(false);
  playFrames(machine, 3000);
  expect([win.get('labTitle').text, win.get('listItem').count]).toEqual(['炼制失败', 0]);
  tap(win.get('btnExit'));
  expect(toLeader).toHaveBeenCalledTimes(1);
});

test.each([
  ['a refusal', { error: true, code: 38006 }, '神念不足，无法炼制该丹药。'],
  ['a failure without a code', { error: true }, '网络连接异常，请稍后重试。'],
])('after %s the player can try again', (_, refusal, tip) => {
  enter();
  brew();
  open.answer('alchemy', refusal, BREWING_MS);
  expect([tips, ring(), button().enabled]).toEqual([[tip], 0, true]);
  brew();
  expect(crafts()).toHaveLength(1);
});

test('silence ends a craft too; an answer that still comes brings its pill and what is left of the herbs', () => {
  enter();
  brew();
  // The answer function is kept, so that it can be called long after the craft has been given up.
  const late = open.list[0].answer;
  playFrames(machine, 9000);
  expect([tips.length, button().enabled, open.methods]).toEqual([1, true, ['alchemy', 'alchemyInfo']]);
  // Emptied so that the last check sees only what the late answer sets off.
  open.list.length = 0;
  late({ success: true, pill });
  expect(App.ViewManager.isShow(AlchemyBonus)).toBe(true);
  expect(open.methods).toEqual(['alchemyInfo']);
});

test.each([
  ['nothing', {}],
  ['what is no grade', { after: { lv: 10, progress: -1 }, nextRequired: 'many' }],
  ['a grade of 0', { after: { lv: 0 } }],
])('an answer that says %s of the alchemist leaves his grade', (_, alchemist) => {
  enter();
  brew();
  // Each field is checked by itself: a grade outside 1 to 9, a negative progress, and a missing or
  // unreadable number all leave the old value.
  open.answer('alchemy', { success: true, pill, alchemist }, BREWING_MS);
  expect(userInfo).toMatchObject({ alchemyLv: 3, alchemyProgress: 5 });
});

// ---- Herbs of mixed quality

test('the consent that is given on entering serves the first craft only', () => {
  enter({ materialPlan: plan });
  expect(isAsked()).toBe(true);
  decide('btnExcute');
  // Consent on entering closes the question but crafts nothing yet; the token waits for the first
  // hold.
  expect([isAsked(), toLeader.mock.calls]).toEqual([false, []]);
  brew();
  expect(crafts()).toEqual(['first']);
  open.answer('alchemy', { error: true, code: 38002 }, BREWING_MS);
  // Even a refused craft has used up the consent, so the second one goes out with an empty token.
  brew();
  expect(crafts()).toEqual(['']);
});

test('who refuses on entering goes back, and nothing is crafted', () => {
  enter({ materialPlan: plan });
  decide('btnCancel');
  expect([toLeader.mock.calls.length, crafts()]).toEqual([1, []]);
});

test.each([
  ['without a token', { ...plan, token: '' }],
  ['of one quality', { ...plan, isMixed: false }],
])('a plan %s needs no consent', (_, materialPlan) => {
  // The question on entering takes both a mixed plan and a token; each row lacks one of them.
  enter({ materialPlan });
  expect(isAsked()).toBe(false);
});

test('a craft that needs consent goes on with it, or ends with the player leaving', () => {
  enter();
  brew();
  const question = { error: true, code: 38007, confirmationRequired: true, materialPlan: { ...plan, token: 'now' } };
  open.answer('alchemy', question, BREWING_MS);
  expect([isAsked(), tips]).toEqual([true, []]);
  decide('btnExcute');
  // The same craft is asked for again, now with the token that came with the question. The server
  // may ask once more, and this time the player declines.
  expect(crafts()).toEqual(['now']);
  open.answer('alchemy', question, BREWING_MS);
  decide('btnCancel');
  expect([crafts(), toLeader.mock.calls.length, isAsked()]).toEqual([[], 1, false]);
});

test('a question without a token is an ordinary failure', () => {
  enter();
  brew();
  // There is nothing to agree to without a token, so the answer ends the craft and shows the tip
  // of its code.
  open.answer('alchemy', { error: true, code: 38007, confirmationRequired: true, materialPlan: {} }, BREWING_MS);
  expect([isAsked(), tips]).toEqual([false, ['当前材料品质不一致，请确认后再炼制。']]);
});

test('a craft that was left behind keeps nobody from the next one, and still teaches', () => {
  enter();
  brew();
  const late = open.list.splice(0)[0].answer;
  App.SceneManager.leave();
  enter();
  // The answer to the first visit arrives during the second. Its sense and grade are still booked,
  // and the craft after it goes out as usual.
  late({ success: true, pill, senseMax: 400, senseCurrent: 200, alchemist: { after: { lv: 4, progress: 1 } } });
  brew();
  expect([crafts(), userInfo.senseCurrent, userInfo.alchemyLv]).toEqual([[''], 200, 4]);
});

// biome-ignore format: a row a case
test.each<[MaterialPlan, string]>([
  [plan, '炼制筑基丹，当前材料品质不一致，可能会消耗3个中品材料、5个下品材料，最高只能炼出中品筑基丹，是否继续？'],
  [{ materialQualityCap: 3, qualityTotals: [{ quality: 5, val: 2 }, { quality: 1, val: 0.5 }] }, '炼制丹药，当前材料品质不一致，可能会消耗不同品质材料，最高只能炼出上品丹药，是否继续？'],
  [{}, '炼制丹药，当前材料品质不一致，可能会消耗不同品质材料，最高只能炼出下品丹药，是否继续？'],
])('the question names what is at stake', (given, message) => {
  // The totals are named from the best quality down, 3 of quality 2 before 5 of quality 1. Quality
  // 5 and an amount of 0.5 name nothing, and when no total is left the question uses its general
  // wording.
  expect(buildMaterialConfirmMessage(given)).toBe(message);
});

// ---- The recipes

test.each([
  ['an empty bag', [{ itemId: '706001' }], [], 0],
  ['a bag without recipes', [], [{ itemId: '703001' }], 0],
  ['a recipe', [{ itemId: '706001', quality: 9 }], [{ itemId: '706001' }], 1],
])('with %s the list shows what there is', (_, recipes, entries, count) => {
  controller.addWindows([[ViewConst.LeaderRecipe, RecipeWin]]);
  App.ViewManager.openWin(ViewConst.LeaderRecipe, recipes, entries);
  const win = root(ViewConst.LeaderRecipe, 'cmpRecipe');
  // The placeholder shows exactly when the list is empty, also when the bag holds other things
  // than recipes.
  expect([win.get('listItem').count, win.get('cmpNull').visible]).toEqual([count, !count]);
});
