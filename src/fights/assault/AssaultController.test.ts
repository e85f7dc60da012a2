/*
 * Plays assaults on a trial stage, from the fight through the settlement to the trip that follows.
 * Prepared answers stand in for the server and are given in order. Besides ordinary cities it
 * covers a new player's first battle, which is settled by its own methods, and the choice of
 * defenders for a conquered city.
 */
import { expect, test } from 'vitest';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { AssaultController } from '#fights/assault/AssaultController';
import { AssaultScene } from '#fights/assault/AssaultScene';
import { App } from '#framework/App';
import type { CharRecord } from '#model/CharRecord';
import type { Answer } from '#net/Answer';
import { deadly, lost, ModeTrial, weak } from '#test/modes';
import { tap } from '#test/tap';

const trial = await ModeTrial.create('Assault', AssaultController, AssaultScene);
const fight = (city: string, enemies: CharRecord[]) => trial.fight([city, enemies]);

test('a conquered city can be explored, built up or left; its story is told, its rewards are booked', async () => {
  trial.answers = [{ bonus: [{ itemId: '701001', val: 50 }] }];
  await fight('city003', weak);
  // 100 gold at the start and 50 from the bonus.
  expect([trial.asked, trial.userInfo.gold]).toEqual([[['occupied', { city: 'city003' }]], 150]);
  expect(trial.machine.stored.get('drama')).toContain('city003_assault_end');
  const window = trial.shown('cmpAssaultSWin')!;
  for (const button of ['btnExplore', 'btnBuild', 'btnExit'] as const) tap(window.get(button));
  expect(trial.toHub.mock.calls).toEqual([
    [GameConst.DISPATCH_TO_EXPLORE, 'city003', true],
    [GameConst.DISPATCH_TO_CITY, 'city003'],
    [GameConst.DISPATCH_TO_HOME],
  ]);
});

// The fight is lost here, but without a settlement the window for a defeat stays away and only the
// alert appears.
test.each<[string, Answer]>([
  ['refused', { error: true, code: 10002 }],
  ['lost on its way', lost],
])('a settlement that is %s is not trial.asked for again, and leads home', async (_, answer) => {
  trial.answers = [answer];
  await fight('city003', deadly);
  expect(trial.asked).toEqual([['assaultFail', { city: 'city003' }]]);
  expect(trial.shown('cmpAssaultFWin')).toBeUndefined();
  tap(trial.shown('cmpAlertWin')!.get('btnExcute'));
  expect(trial.toHub.mock.calls).toEqual([[GameConst.DISPATCH_TO_HOME]]);
});

const explore = [GameConst.DISPATCH_TO_EXPLORE, 'city000'];
const settled = { battleId: 'b1', onboardingStage: 30 };

// Each row holds the enemies, the server's answers in order, the methods that must be asked and
// the trip that must follow. Lost answers are followed by the same request again. An error, or an
// answer for another battle than b1, leads to getFirstAssault: if that says the battle is settled,
// the way goes on to exploring; if it brings a battle, that one is fought next.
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
  // The settlement counts only if its battleId is this b1.
  Object.assign(trial.userInfo, { onboardingV2: true, onboardingStage: 20, onboardingBattleId: 'b1' });
  trial.answers = given;
  await fight('city000', enemies);
  expect([trial.asked.map(([method]) => method), trial.toHub.mock.calls]).toEqual([methods, [way]]);
});

test('a first battle that the server no longer knows is not told as a success, and can be asked for again', async () => {
  Object.assign(trial.userInfo, { onboardingV2: true, onboardingStage: 20, onboardingBattleId: 'b1' });
  // Neither answer helps: the first names another battle, the second has neither a settled battle
  // nor a new one.
  trial.answers = [{ code: 200, battleId: 'b9' }, { code: 200 }];
  await fight('city000', weak);
  const alert = trial.shown('cmpAlertWin')!;
  expect([trial.shown('cmpTip')!.get('txtTip').text, alert.get('txtDesp').text]).toEqual(Array(2).fill('未知错误原因'));
  trial.answers = [{ chars: weak, battleId: 'b2' }];
  // The button asks again, and now the answer brings b2, with which the assault starts anew.
  tap(alert.get('btnExcute'));
  expect(trial.toHub.mock.calls).toEqual([[GameConst.DISPATCH_TO_ASSAULT, 'city000', weak, 'b2']]);
});

test('a conquered city gets defenders, also when the link broke while they were being chosen', () => {
  const assault = App.ControllerManager.getController(ControllerConst.Assault)!;
  const stations = [{ id: 'a', itemId: '102010', lv: 3 }];
  trial.enter(['city003', weak]);
  trial.answers = [{ stations }, { stations: [...stations, { id: 'b', itemId: '102011' }] }];
  assault.applyFunc(GameConst.ASSAULT_SHOW_STATION_CITY, 'city003');
  const window = trial.shown('cmpStationCity')!;
  const filled = () => ([1, 2, 3, 4] as const).filter((place) => window.get(`cmpStation${place}`).visible);
  expect(filled()).toEqual([1]);
  // Swallows the callback, so the first tap is never answered, as when the link breaks.
  trial.keep = () => {};
  tap(window.get('btnStation'));
  trial.keep = null;
  // Without this message of a new link the window might still be waiting for the lost answer; the
  // tap after it must fill the second place.
  assault.onServerClient();
  tap(window.get('btnStation'));
  expect(filled()).toEqual([1, 2]);
});
