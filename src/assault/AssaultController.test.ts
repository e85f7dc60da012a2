/*
 * Plays whole assault fights against a scripted server and checks what is asked of it and where
 * the player is sent afterwards. Each test fills `answers` and runs `fight`; the replaced
 * `App.pomelo` notes every bounded request in `asked` and takes the next answer from the list. The
 * controllers and the alert window are registered once for all tests, while the platform, the
 * player and the scene are made anew before each. Where a battle leads is read from the calls to
 * `hub.applyFunc`, which is mocked, so no other screen opens.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { AssaultController } from '#assault/AssaultController';
import { AssaultScene } from '#assault/AssaultScene';
import { AlertWin } from '#common/AlertWin';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { SceneConsts } from '#consts/SceneConsts';
import { ViewConst } from '#consts/ViewConst';
import { ManualPlatform } from '#engine/ManualPlatform';
import { stage } from '#engine/Stage';
import { App } from '#framework/App';
import { LayerManager } from '#framework/LayerManager';
import type { CharRecord } from '#model/CharRecord';
import type { UserInfo } from '#model/UserInfo';
import type { Answer, AnswerCallback } from '#net/Answer';
import type { Pomelo } from '#net/Pomelo';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createVeteran } from '../../test/battles';
import { playFrames } from '../../test/frames';
import { useGameScreens } from '../../test/gameScreens';
import { useGameTables } from '../../test/gameTables';
import { PlainController } from '../../test/PlainController';
import { tap, tapAt } from '../../test/tap';

await useGameScreens();
useGameTables();

/**
 * `fields` is spread last and so replaces the defaults: `defenders({ hp: 9e9 })` still gives two
 * warriors of level 1, but with that life.
 */
const defenders = (fields: CharRecord): CharRecord[] =>
  ['102010', '102011'].map((itemId) => ({ itemId, type: 'warrior', lv: 1, hp: 1, atk: 1, def: 0, ...fields }));
const weak = defenders({});
const deadly = defenders({ hp: 9e9, atk: 9e6 });
const lost = { error: true, code: 500, timeout: true };

const hub = new PlainController();
App.ControllerManager.register(ControllerConst.Dispatch, hub);
App.ViewManager.register(ViewConst.CommonAlert, new AlertWin(hub, LayerManager.UI_Popup));
App.ControllerManager.register(ControllerConst.Assault, new AssaultController());
vi.spyOn(console, 'warn').mockReturnValue();

let machine: ManualPlatform;
let restore: () => void;
let userInfo: UserInfo;
let toHub: ReturnType<typeof vi.spyOn>;
let answers: Answer[];
let asked: unknown[][];
beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  // Mocked again before each test, so `toHub.mock.calls` holds only the calls of the running one.
  toHub = vi.spyOn(hub, 'applyFunc').mockReturnValue(undefined);
  asked = [];
  App.pomelo = {
    requestBounded: (route: string, body: object, _: number, callback: AnswerCallback) => {
      asked.push([route.split('.')[2], body]);
      // The answer comes within the request itself, in the order of `answers`. Once the list is
      // empty every further request gets an empty object, so a surplus request shows up in `asked`
      // instead of hanging.
      callback(answers.shift() ?? {});
    },
    notify: () => {},
  } as unknown as Pomelo;
  userInfo = Object.assign(createVeteran(), { gold: 100 });
  App.SceneManager.register(SceneConsts.Assault, new AssaultScene());
});
afterEach(() => {
  // The scene and the windows close while the manual platform is still installed; `restore` has to
  // stay last.
  App.SceneManager.clear();
  App.ViewManager.closeAll();
  stage.removeChildren();
  toHub.mockRestore();
  restore();
});

/**
 * Runs the scene until the battle has sent its first request, then gives the windows that follow
 * time to appear. Stories are tapped away before and after it, since they would hold up the rest.
 */
async function fight(city: string, enemies: CharRecord[]): Promise<void> {
  App.SceneManager.runScene(SceneConsts.Assault, userInfo, city, enemies);
  // At most 240 steps of 500 ms, which is 120 seconds of battle. If nothing has been asked by then
  // the loop just ends, and the expectations of the test fail.
  for (let i = 0; i < 240 && !asked.length; i++) {
    // Promises don't move with the manual clock. Ten rounds let chains of them settle before the
    // time goes on.
    for (let j = 0; j < 10; j++) await Promise.resolve();
    machine.advance(500);
    while (shown('cmpDrama')) tapAt(320, 300);
  }
  playFrames(machine, 3000);
  while (shown('cmpDrama')) tapAt(320, 300);
  playFrames(machine, 600);
}

/**
 * Searches from the end, so of several with the same name the topmost counts. Gives undefined if
 * none is on the stage.
 */
const shown = <Name extends keyof ComponentMap>(name: Name) =>
  stage.children.findLast(({ label }) => label === name) as ComponentMap[Name] | undefined;

test('a conquered city can be explored, built up or left; its story is told, its rewards are booked', async () => {
  answers = [{ bonus: [{ itemId: '701001', val: 50 }] }];
  await fight('city003', weak);
  // The player starts with 100 gold and the bonus brings 50, hence 150.
  expect([asked, userInfo.gold]).toEqual([[['occupied', { city: 'city003' }]], 150]);
  expect(machine.stored.get('drama')).toContain('city003_assault_end');
  const window = shown('cmpAssaultSWin')!;
  for (const button of ['btnExplore', 'btnBuild', 'btnExit'] as const) tap(window.get(button));
  expect(toHub.mock.calls).toEqual([
    [GameConst.DISPATCH_TO_EXPLORE, 'city003', true],
    [GameConst.DISPATCH_TO_CITY, 'city003'],
    [GameConst.DISPATCH_TO_HOME],
  ]);
});

test.each<[string, Answer]>([
  ['refused', { error: true, code: 10002 }],
  ['lost on its way', lost],
])('a settlement that is %s is not asked for again, and leads home', async (_, answer) => {
  // Just one answer is given. A second request would get an empty object and make `asked` longer
  // than the one entry expected below.
  answers = [answer];
  await fight('city003', deadly);
  expect(asked).toEqual([['assaultFail', { city: 'city003' }]]);
  // The alert takes the place of the window for a defeat, and its button is the way home.
  expect(shown('cmpAssaultFWin')).toBeUndefined();
  tap(shown('cmpAlertWin')!.get('btnExcute'));
  expect(toHub.mock.calls).toEqual([[GameConst.DISPATCH_TO_HOME]]);
});

const explore = [GameConst.DISPATCH_TO_EXPLORE, 'city000'];
/**
 * Carries the same battle id as the player below. An answer with another id, such as 'b9', doesn't
 * count as the settlement of this battle.
 */
const settled = { battleId: 'b1', onboardingStage: 30 };

// Each row gives the enemies, the answers in order, the methods expected to be asked and the one
// dispatch that must follow. Two lost answers lead to the same request again, up to the third. A
// refusal or a foreign battle id leads to `getFirstAssault`, whose answer either confirms the
// settlement or brings another battle to fight.
test.each<[string, CharRecord[], Answer[], string[], unknown[]]>([
  ['won', weak, [settled], ['settleFirstAssault'], explore],
  ['lost', deadly, [settled], ['settleFirstAssault'], explore],
  ['settled at the third try', weak, [lost, lost, settled], Array(3).fill('settleFirstAssault'), explore],
  [
    'settled before',
    weak,
    [
      { error: true, code: 1 },
      { settled: true, result: { onboardingStage: 30 } },
    ],
    ['settleFirstAssault', 'getFirstAssault'],
    explore,
  ],
  [
    'unknown to the server, which has another one',
    weak,
    [
      { ...settled, battleId: 'b9' },
      { chars: weak, battleId: 'b2' },
    ],
    ['settleFirstAssault', 'getFirstAssault'],
    [GameConst.DISPATCH_TO_ASSAULT, 'city000', weak, 'b2'],
  ],
])("a new player's first battle that is %s leads on", async (_, enemies, given, methods, way) => {
  Object.assign(userInfo, { onboardingV2: true, onboardingStage: 20, onboardingBattleId: 'b1' });
  answers = given;
  await fight('city000', enemies);
  // Wrapping `way` in a list also checks that there is exactly one dispatch, however many requests
  // it took.
  expect([asked.map(([method]) => method), toHub.mock.calls]).toEqual([methods, [way]]);
});
