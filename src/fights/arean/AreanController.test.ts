/*
 * Plays whole duels on a trial stage and checks what is asked of the server, which window appears
 * and where its button leads. All tests share one trial, whose prepared answers stand in for the
 * server.
 */
import { expect, test } from 'vitest';
import { BattlePos } from '#consts/BattlePos';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { isTweening } from '#engine/tween';
import { AreanController } from '#fights/arean/AreanController';
import { AreanScene } from '#fights/arean/AreanScene';
import type { AreanView } from '#fights/arean/AreanView';
import { App } from '#framework/App';
import type { CharRecord } from '#model/CharRecord';
import type { Answer, AnswerCallback } from '#net/Answer';
import { useFigures } from '#test/battles';
import { deadly, lost, ModeTrial, weak } from '#test/modes';
import { tap } from '#test/tap';

const trial = await ModeTrial.create('Arean', AreanController, AreanScene);
/**
 * After the user, these are the arguments of the controller's open: opponents, id and name.
 */
const duel = (opponents: CharRecord[]) => trial.fight([opponents, 'p7', '墨尘']);

test('each reward of a won duel is booked, and the way leads back to the homeland', async () => {
  trial.answers = [
    {
      bonus: [
        { itemId: '702001', val: 3 },
        { itemId: '701001', val: 300 },
      ],
    },
  ];
  const { diamond } = trial.userInfo;
  await duel(weak);
  expect(trial.asked).toEqual([['areanBonus', { id: 'p7' }]]);
  // The 300 gold come on top of the 100 that the player has at the start.
  expect([trial.userInfo.gold, trial.userInfo.diamond]).toEqual([400, diamond + 3]);
  const window = trial.shown('cmpArenaSWin')!;
  expect(window.get('listItem').count).toBe(2);
  tap(window.get('btnExit'));
  expect(trial.toHub.mock.calls).toEqual([[GameConst.DISPATCH_TO_HOMELAND]]);
});

test('the result waits until the end of the fight has been seen; who skips the fight has it at once', async () => {
  const view = App.ViewManager.getView<AreanView>(ViewConst.Arean)!;
  const results: boolean[][] = [];
  for (const hasSeenEnough of [false, true]) {
    trial.enter([deadly, 'p7', '墨尘']);
    await trial.pass(3000);
    if (hasSeenEnough) view.skip();
    // The requests of both rounds add up, so the first round waits for one and the second for two.
    while (trial.asked.length <= results.length) await trial.pass(100);
    const isShown = () => trial.shown('cmpArenaFWin') !== undefined;
    // Taken just after the request: without the skip the window is still missing here and stands 2
    // seconds later.
    const atOnce = isShown();
    await trial.pass(2000);
    results.push([atOnce, isShown()]);
    // Otherwise the first round's window would count as shown in the second.
    App.ViewManager.closeAll();
  }
  expect(results).toEqual([
    [false, true],
    [true, true],
  ]);
});

test.each([0, 5000])(
  'nobody cheers on behind the result once it stands, also when the answer takes %i ms',
  async (ms) => {
    useFigures();
    const held: AnswerCallback[] = [];
    // Keeps the callbacks instead of answering, so the test decides when the settlement arrives.
    trial.keep = (answer) => held.push(answer);
    await trial.fight([weak, 'p7', '墨尘'], 1, 0);
    const { ranks } = App.ViewManager.getView<AreanView>(ViewConst.Arean)!;
    // A figure cheers as long as a tween moves its skeleton; only the living on the left side
    // count.
    const cheering = () => ranks.aliveOf(BattlePos.LEFT).filter(({ spine }) => isTweening(spine!.ske!.skel)).length;
    await trial.pass(ms);
    for (const answer of held) answer({});
    while (!trial.shown('cmpArenaSWin')) await trial.pass(100);
    await trial.pass(300);
    expect(cheering()).toBe(0);
  },
);

test('a lost duel is reported as such', async () => {
  await duel(deadly);
  expect(trial.asked).toEqual([['areanFail', { id: 'p7' }]]);
  tap(trial.shown('cmpArenaFWin')!.get('btnExit'));
  expect(trial.toHub.mock.calls).toEqual([[GameConst.DISPATCH_TO_HOMELAND]]);
});

// Neither failure is followed by a second request or changes the gold. The alert's button leads
// home, not to the homeland as after a settled duel.
test.each<[string, Answer]>([
  ['refused', { error: true, code: 10002 }],
  ['lost', lost],
])('a settlement that is %s is asked for once, and the player gets home', async (_, answer) => {
  trial.answers = [answer];
  await duel(weak);
  expect([trial.asked.length, trial.userInfo.gold]).toEqual([1, 100]);
  tap(trial.shown('cmpAlertWin')!.get('btnExcute'));
  expect(trial.toHub.mock.calls).toEqual([[GameConst.DISPATCH_TO_HOME]]);
});

// An answer marked as a connection error brings no alert by itself. It appears only when the
// refusal of the trip back is passed to the controller.
test('when the link broke before the settlement, and the way back is refused, the player gets home', async () => {
  trial.answers = [{ error: true, code: 500, connection: true }];
  await duel(weak);
  expect(trial.shown('cmpAlertWin')).toBeUndefined();
  App.ControllerManager.applyFunc(ControllerConst.Arean, GameConst.COMMON_TRIP_REFUSED, '系统异常');
  tap(trial.shown('cmpAlertWin')!.get('btnExcute'));
  expect(trial.toHub.mock.calls).toEqual([[GameConst.DISPATCH_TO_HOME]]);
});
