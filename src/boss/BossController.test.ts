/*
 * Plays whole boss fights through the scene and the controller on a clock moved by hand, and
 * checks what is asked of the server, what the player gains and where he is led. The fake network
 * notes each call in asked and leaves the reply to answer, which a test sets before it fights. A
 * spy on the hub catches the messages that would lead to another screen. Player, scene and notes
 * are made anew for each test, since a fight changes the player's gold.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { BossController } from '#boss/BossController';
import { BossScene } from '#boss/BossScene';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { SceneConsts } from '#consts/SceneConsts';
import { ManualPlatform } from '#engine/ManualPlatform';
import { stage } from '#engine/Stage';
import { App } from '#framework/App';
import type { CharRecord } from '#model/CharRecord';
import type { UserInfo } from '#model/UserInfo';
import type { Answer, AnswerCallback } from '#net/Answer';
import type { Pomelo } from '#net/Pomelo';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createVeteran, createWave } from '../../test/battles';
import { playFrames } from '../../test/frames';
import { useGameScreens } from '../../test/gameScreens';
import { useGameTables } from '../../test/gameTables';
import { PlainController } from '../../test/PlainController';
import { tap } from '../../test/tap';

await useGameScreens();
useGameTables();

const boss = (fields: CharRecord) => createWave(1, { leader: 1, ...fields });
const weak = boss({ hp: 1, def: 0, atk: 1 });
const deadly = boss({ hp: 9e9, atk: 9e6 });
/**
 * The player starts with 100 gold and 1 lottery; 300 and 5 more make the 400 and 6 that the tests
 * expect.
 */
const bonus = [
  { itemId: '701001', val: 300 },
  { itemId: '703002', val: 5 },
];

const hub = new PlainController();
App.ControllerManager.register(ControllerConst.Dispatch, hub);
App.ControllerManager.register(ControllerConst.Boss, new BossController());
vi.spyOn(console, 'warn').mockReturnValue();

let machine: ManualPlatform;
let restore: () => void;
let userInfo: UserInfo;
let toHub: ReturnType<typeof vi.spyOn>;
let answer: (callback: AnswerCallback) => void;
let asked: unknown[][];
beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  toHub = vi.spyOn(hub, 'applyFunc').mockReturnValue(undefined);
  asked = [];
  App.pomelo = {
    requestBounded: (route: string, body: object, _: number, callback: AnswerCallback) => {
      // Only the third part of the route is kept: 'city.cityHandler.station' would be noted as
      // 'station'. Noting comes before answering, so a call made by the reply itself is listed
      // after this one.
      asked.push([route.split('.')[2], body]);
      answer(callback);
    },
    // A notice has no callback, so it is noted but gets no answer.
    notify: (route: string, body: object) => asked.push([route.split('.')[2], body]),
  } as unknown as Pomelo;
  userInfo = Object.assign(createVeteran(), { gold: 100, lottery: 1 });
  App.SceneManager.register(SceneConsts.Boss, new BossScene());
});
afterEach(() => {
  App.SceneManager.clear();
  App.ViewManager.closeAll();
  stage.removeChildren();
  toHub.mockRestore();
  restore();
});

async function fight(monsters: CharRecord[]): Promise<void> {
  App.SceneManager.runScene(SceneConsts.Boss, userInfo, 'city003', 10, 4, monsters);
  // Stops at the first call to the server, or after 120 steps of 500 ms, one minute of game time,
  // so a fight that hangs fails the test instead of blocking it.
  for (let i = 0; i < 120 && !asked.length; i++) {
    // Moving the clock doesn't run promise callbacks; these turns let awaited work go on before
    // time moves again.
    for (let j = 0; j < 10; j++) await Promise.resolve();
    machine.advance(500);
  }
  // What follows the answer, such as a window or a toast, needs frames to appear.
  playFrames(machine, 600);
}

/**
 * With several children of one name, the last is the one on top.
 */
const shown = <Name extends keyof ComponentMap>(name: Name) =>
  stage.children.findLast(({ label }) => label === name) as ComponentMap[Name] | undefined;
const toast = () => shown('cmpTip')?.get('txtTip').text;
const reply = (given: Answer) => (callback: AnswerCallback) => callback(given);
const again = [GameConst.DISPATCH_TO_EXPLORE, 'city003', true];

test.each<[string, Answer, string | undefined]>([
  ['opens the next layer', { code: 27001, bonus }, '已进入下一层'],
  ['is refused', { error: true, code: 10002 }, undefined],
  ['is answered by an unknown code', { code: 1 }, undefined],
])('a victory that %s leads straight on, and the player reads why', async (_, given, text) => {
  answer = reply(given);
  await fight(weak);
  expect(asked).toEqual([['nextLayer', {}]]);
  expect(toHub.mock.calls).toEqual([again]);
  expect(toast()).toContain(text ?? '');
  expect([userInfo.gold, userInfo.lottery]).toEqual(given.bonus ? [400, 6] : [100, 1]);
});

test('the end of a city shows the rewards, then the exploration goes on by itself, once', async () => {
  answer = reply({ code: 27002, bonus });
  await fight(weak);
  const window = shown('cmpBossSWin')!;
  expect([window.get('listItem').count, userInfo.gold]).toEqual([2, 400]);
  // A minute is far more than the countdown takes: a timer that survived the first departure would
  // show as a second call.
  machine.advance(60_000);
  expect(toHub.mock.calls).toEqual([again]);
});

test('a lost fight offers another try or the map; the guide stops the countdown', async () => {
  await fight(deadly);
  const window = shown('cmpBossFWin')!;
  expect(asked).toEqual([['exploreRound', { city: 'city003', isWin: false }]]);
  // Stands for the guide's signal. It takes the number off the title and ends the timer, so the
  // minute that follows brings no departure.
  App.ControllerManager.applyFunc(ControllerConst.Boss, GameConst.COMMON_CD_END);
  expect(window.get('btnRestart').title).toBe('重新探索');
  machine.advance(60_000);
  expect(toHub.mock.calls).toEqual([]);
  tap(window.get('btnExit'));
  tap(window.get('btnRestart'));
  expect(toHub.mock.calls).toEqual([[GameConst.DISPATCH_TO_HOME], again]);
});

test('an answer that comes after the player has gone gives him his rewards and nothing else', async () => {
  let late: AnswerCallback = () => {};
  // Keeps the callback instead of calling it, so that the test can answer once the scene is gone.
  answer = (callback) => (late = callback);
  await fight(weak);
  App.SceneManager.clear();
  late({ code: 27002, bonus });
  expect([userInfo.gold, shown('cmpBossSWin'), toHub.mock.calls]).toEqual([400, undefined, []]);
});

// Lists without a marked leader: with two unmarked enemies, withLeader lets the first one lead.
// The empty list and the unknown kind must reach the call for the next layer too, or the player
// would be stuck in the fight.
test.each<[string, CharRecord[]]>([
  ['nobody marked as leader', createWave(2, { hp: 1, def: 0, atk: 1 })],
  ['nobody at all', []],
  ['only unknown kinds', createWave(1, { itemId: 'none', hp: 1, def: 0 })],
])('a fight against %s comes to its end', async (_, monsters) => {
  answer = reply({ code: 27001 });
  await fight(monsters);
  expect(asked).toEqual([['nextLayer', {}]]);
});
