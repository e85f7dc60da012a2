/*
 * Plays challenges against rivals to their end and follows the player from the result to the next
 * screen. ModeStage holds the queued answers, the calls made and the spy on the hub, and is made
 * anew for each test. The type decides what a result leads to: sparring asks the server nothing,
 * while the other kinds tried here settle the fight with a call first.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ChallengeController } from '#challenge/ChallengeController';
import { ChallengeScene } from '#challenge/ChallengeScene';
import { ChallengeType } from '#consts/ChallengeType';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { SceneConsts } from '#consts/SceneConsts';
import { App } from '#framework/App';
import type { CharRecord } from '#model/CharRecord';
import type { Answer } from '#net/Answer';
import type { UIButton } from '#ui/UIButton';
import { useGameScreens } from '../../test/gameScreens';
import { useGameTables } from '../../test/gameTables';
import { ModeStage } from '../../test/ModeStage';
import { tap } from '../../test/tap';

await useGameScreens();
useGameTables();

/**
 * The leader field is 1 - i: 1 for the first rival, 0 for the second. The given fields are spread
 * last, so they win over these values.
 */
const rivals = (fields: CharRecord): CharRecord[] =>
  ['102904', '102010'].map((itemId, i) => ({ id: `r${i}`, itemId, type: 'warrior', lv: 1, leader: 1 - i, ...fields }));
const weak = rivals({ hp: 1, atk: 1, def: 0 });
const deadly = rivals({ hp: 9e9, atk: 9e6, def: 0 });

App.ControllerManager.register(ControllerConst.Challenge, new ChallengeController());
vi.spyOn(console, 'warn').mockReturnValue();

let here: ModeStage;
beforeEach(() => {
  here = new ModeStage();
  App.SceneManager.register(SceneConsts.Challenge, new ChallengeScene());
});
afterEach(() => here.leave());

const { DAILY, FIGHTBACK, CLAN_SPAR } = ChallengeType;
const { DISPATCH_TO_STEAL, DISPATCH_TO_HOME, DISPATCH_TO_CLAN } = GameConst;

async function fight(chars: CharRecord[], type?: ChallengeType, ...answers: Answer[]): Promise<void> {
  here.answers = answers;
  App.SceneManager.runScene(SceneConsts.Challenge, here.userInfo, chars, 'p1', 'Li[b]', type);
  // Sparring makes no call, so waiting for a call alone wouldn't do; either result window ends the
  // wait as well.
  await here.play(() => !!(here.asked.length || here.shown('cmpChallengeSWin') || here.shown('cmpChallengeFWin')));
}

test('a won challenge leads on to the theft; a trip that fails can be made again', async () => {
  await fight(weak, DAILY, { cities: ['city003'] });
  expect(here.asked).toEqual([['challengePass', { id: 'p1' }]]);
  const window = here.shown('cmpChallengeSWin')!;
  // The hub's spy notes the messages, and each tap must send its own: a button that worked just
  // once would strand the player after a failed trip.
  for (const button of ['btnGo', 'btnGo', 'btnExit'] as const) tap(window.get(button));
  const steal = [DISPATCH_TO_STEAL, 'p1', ['city003']];
  expect(here.toHub.mock.calls).toEqual([steal, steal, [DISPATCH_TO_HOME]]);
});

test.each([
  ['won', weak, 'cmpChallengeSWin', 'btnGo'],
  ['lost', deadly, 'cmpChallengeFWin', 'btnExit'],
] as const)('%s sparring is none of the server’s business, and leads back to the clan', async (_, chars, name, way) => {
  await fight(chars, CLAN_SPAR);
  const button = here.shown(name)!.find<UIButton>(way)!;
  expect([here.asked, button.title]).toEqual([[], '返回宗门']);
  tap(button);
  expect(here.toHub.mock.calls).toEqual([[DISPATCH_TO_CLAN]]);
});

test.each<[string, Answer]>([
  ['refused', { error: true, code: 34002 }],
  ['lost on its way', { error: true, code: 500, timeout: true }],
])('a settlement that is %s is not asked for again, and leads home as often as it takes', async (_, answer) => {
  await fight(deadly, FIGHTBACK, answer);
  // Reports both results once more after the settlement has failed; neither may cause a second
  // call.
  for (const result of [GameConst.COMMON_BATTLE_FAIL, GameConst.COMMON_BATTLE_SUCCESS]) {
    App.ControllerManager.applyFunc(ControllerConst.Challenge, result);
  }
  expect(here.asked).toEqual([['challengeFail', { id: 'p1' }]]);
  for (let i = 0; i < 2; i++) {
    // The alert must be there again after the first tap, or a failed trip home would leave no way
    // out.
    tap(here.shown('cmpAlertWin')!.get('btnExcute'));
    await here.pass(600);
  }
  expect(here.toHub.mock.calls).toEqual([[DISPATCH_TO_HOME], [DISPATCH_TO_HOME]]);
});

// The gold comes as text and must be added as a number: 100 and '50' make 150. The code '34001' is
// text too and must still be recognised. Both failures leave the 100 untouched.
test.each<[string, Answer, number, string]>([
  ['brings its gold', { bonus: '50' }, 150, '您从Li［b］的'],
  ['meets a shield', { error: true, code: '34001' as never }, 100, 'Li［b］在'],
  ['fails', { error: true, code: 500 }, 100, '系统异常'],
])('a city that is chosen at once %s, and the player goes home', async (_, answer, gold, text) => {
  // The empty answer settles the fight and the second one is for the chosen city, hence asked[1]
  // below.
  await fight(weak, undefined, {}, answer);
  App.ControllerManager.applyFunc(ControllerConst.Challenge, GameConst.CHALLENGE_SEL_CITY, 'city003');
  expect(here.asked[1]).toEqual(['challengeBonus', { id: 'p1', city: 'city003' }]);
  expect(here.userInfo.gold).toBe(gold);
  // The name's brackets come out full-width, so removing bracketed markup leaves the name whole.
  expect(App.StringUtils.removeBracketsContent(here.shown('cmpTip')!.get('txtTip').text)).toContain(text);
  await here.pass(3000);
  expect(here.toHub.mock.calls).toEqual([[DISPATCH_TO_HOME]]);
});
