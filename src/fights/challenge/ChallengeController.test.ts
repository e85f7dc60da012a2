/*
 * Plays challenges against prepared server answers and checks what was asked of the server, what
 * the player is shown and where he is sent. The tests share one trial: fight sets its answers
 * before the battle runs, and the recorded requests and trips are read afterwards. Most lists are
 * compared whole, so one request or trip too many fails as well.
 */
import { expect, test } from 'vitest';
import { ChallengeType } from '#consts/ChallengeType';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { ChallengeController } from '#fights/challenge/ChallengeController';
import { ChallengeScene } from '#fights/challenge/ChallengeScene';
import { App } from '#framework/App';
import type { CharRecord } from '#model/CharRecord';
import type { Answer } from '#net/Answer';
import { playFrames } from '#test/frames';
import { deadly, lost, ModeTrial, weak } from '#test/modes';
import { tap } from '#test/tap';
import type { UIButton } from '#ui/UIButton';

const trial = await ModeTrial.create('Challenge', ChallengeController, ChallengeScene);

const { DAILY, FIGHTBACK, CLAN_SPAR } = ChallengeType;
const { DISPATCH_TO_STEAL, DISPATCH_TO_HOME, DISPATCH_TO_CLAN } = GameConst;

/**
 * Answers are listed in the order of the requests: first the one to the settlement, then the one
 * to a chosen city.
 */
async function fight(chars: CharRecord[], type?: ChallengeType, ...answers: Answer[]): Promise<void> {
  trial.answers = answers;
  await trial.fight([chars, 'p1', 'Li[b]', type]);
}

test('a won challenge leads on to the theft; a trip that fails can be made again', async () => {
  await fight(weak, DAILY, { cities: ['city003'] });
  expect(trial.asked).toEqual([['challengePass', { id: 'p1' }]]);
  const window = trial.shown('cmpChallengeSWin')!;
  // The window still works after a trip was asked for: the second tap on btnGo sends the same
  // cities again, and btnExit still leads home.
  for (const button of ['btnGo', 'btnGo', 'btnExit'] as const) tap(window.get(button));
  const steal = [DISPATCH_TO_STEAL, 'p1', ['city003']];
  expect(trial.toHub.mock.calls).toEqual([steal, steal, [DISPATCH_TO_HOME]]);
});

test.each([
  ['won', weak, 'cmpChallengeSWin', 'btnGo'],
  ['lost', deadly, 'cmpChallengeFWin', 'btnExit'],
] as const)('%s sparring is none of the server’s business, and leads back to the clan', async (_, chars, name, way) => {
  // No answer is prepared, since neither result of a sparring may send a request.
  await fight(chars, CLAN_SPAR);
  const button = trial.shown(name)!.find<UIButton>(way)!;
  expect([trial.asked, button.title]).toEqual([[], '返回宗门']);
  tap(button);
  expect(trial.toHub.mock.calls).toEqual([[DISPATCH_TO_CLAN]]);
});

test.each<[string, Answer]>([
  ['refused', { error: true, code: 34002 }],
  ['lost on its way', lost],
])('a settlement that is %s is not asked for again, and leads home as often as it takes', async (_, answer) => {
  await fight(deadly, FIGHTBACK, answer);
  // Both results are sent once more after the settlement has failed. The list of requests must
  // stay at one entry, whichever result comes.
  for (const result of [GameConst.COMMON_BATTLE_FAIL, GameConst.COMMON_BATTLE_SUCCESS]) {
    App.ControllerManager.applyFunc(ControllerConst.Challenge, result);
  }
  expect(trial.asked).toEqual([['challengeFail', { id: 'p1' }]]);
  for (let i = 0; i < 2; i++) {
    tap(trial.shown('cmpAlertWin')!.get('btnExcute'));
    playFrames(trial.machine, 600);
  }
  expect(trial.toHub.mock.calls).toEqual([[DISPATCH_TO_HOME], [DISPATCH_TO_HOME]]);
});

// The gold is 100 before the bonus. The server sends '50' as text, and it has to be added as a
// number: 150, not '10050'.
test.each<[string, Answer, number, string]>([
  ['brings its gold', { bonus: '50' }, 150, '您从Li［b］的'],
  ['meets a shield', { error: true, code: '34001' as never }, 100, 'Li［b］在'],
  ['fails', { error: true, code: 500 }, 100, '系统异常'],
])('a city that is chosen at once %s, and the player goes home', async (_, answer, gold, text) => {
  await fight(weak, undefined, {}, answer);
  App.ControllerManager.applyFunc(ControllerConst.Challenge, GameConst.CHALLENGE_SEL_CITY, 'city003');
  expect(trial.asked[1]).toEqual(['challengeBonus', { id: 'p1', city: 'city003' }]);
  expect(trial.userInfo.gold).toBe(gold);
  // The rival's name 'Li[b]' looks like markup. In the tip its brackets are full-width, so they
  // are still there once removeBracketsContent has taken the real markup out.
  expect(App.StringUtils.removeBracketsContent(trial.shown('cmpTip')!.get('txtTip').text)).toContain(text);
  playFrames(trial.machine, 3000);
  expect(trial.toHub.mock.calls).toEqual([[DISPATCH_TO_HOME]]);
});

// Broken lists of rivals must not stop the battle: each still ends in a win that is settled once.
test.each<[string, unknown[]]>([
  ['nobody who leads', weak.map((rival) => ({ ...rival, leader: 0 }))],
  ['nothing but texts', weak.map((rival) => ({ ...rival, leader: '1', hp: '1', lv: 'x', skills: 'none' }))],
  ['gaps and unknown kinds', [null, { itemId: 'none', hp: 1, def: 0 }, undefined]],
])('a challenge against a list with %s comes to its end', async (_, chars) => {
  await fight(chars as CharRecord[], DAILY, {});
  expect(trial.asked).toEqual([['challengePass', { id: 'p1' }]]);
});
