/*
 * Plays whole boss fights through the controller and checks what the player is asked to see, what
 * he gains and where he is led. `trial.answers` holds what the server will say, or `trial.keep`
 * catches the callback so that a test can answer late. `fight` then plays the battle, and the
 * expectations read `trial.asked`, `trial.toHub` and the windows shown. Time moves by hand, so
 * countdowns and delays are tested at exact moments.
 */
import { expect, test, vi } from 'vitest';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { arrivedOf } from '#display/onTheWay';
import { pictureMemory } from '#engine/pictureMemory';
import { stage } from '#engine/Stage';
import { BossController } from '#fights/boss/BossController';
import { BossScene } from '#fights/boss/BossScene';
import { App } from '#framework/App';
import type { CharRecord } from '#model/CharRecord';
import { SpineSprite } from '#model/SpineSprite';
import type { Answer, AnswerCallback } from '#net/Answer';
import { createWave } from '#test/battles';
import { playFrames } from '#test/frames';
import { lost, ModeTrial } from '#test/modes';
import { tap } from '#test/tap';
import { UIButton } from '#ui/UIButton';
import type { UIText } from '#ui/UIText';

const trial = await ModeTrial.create('Boss', BossController, BossScene);
/**
 * The list holds the arguments of the controller's `open` after the user: city, layer 10, current
 * layer 4, monsters.
 */
const fight = (monsters: CharRecord[]) => trial.fight(['city003', 10, 4, monsters], 1, 1500);

const boss = (fields: CharRecord) => createWave(1, { leader: 1, ...fields });
/**
 * With one point of life and no defence he falls to the team; `deadly` has far more life and
 * attack than the team can stand against.
 */
const weak = boss({ hp: 1, def: 0, atk: 1 });
const deadly = boss({ hp: 9e9, atk: 9e6 });
/**
 * The first item is counted as gold, the second as lottery: from 100 and 0 the balances go to 400
 * and 5.
 */
const bonus = [
  { itemId: '701001', val: 300 },
  { itemId: '703002', val: 5 },
];

const toast = () => trial.shown('cmpTip')?.get('txtTip').text;
const spoils = () => trial.shown('cmpSpoils');
/**
 * Gives undefined without spoils on the screen, otherwise the amounts written on its item buttons.
 */
const brought = () =>
  spoils()?.children.flatMap((part) => (part instanceof UIButton ? [part.find<UIText>('txtVal')?.text] : []));
const again = [GameConst.DISPATCH_TO_EXPLORE, 'city003', true];

test.each<[string, Answer, string | undefined]>([
  ['is refused', { error: true, code: 10002 }, undefined],
  ['is answered by an unknown code', { code: 1 }, undefined],
  ['is answered by nothing but a success', { code: 200 }, '未知错误原因'],
])('a victory that %s leads straight on, and the player reads why', async (_, given, text) => {
  trial.answers = [given];
  await fight(weak);
  expect(trial.asked).toEqual([['nextLayer', {}]]);
  expect(trial.toHub.mock.calls).toEqual([again]);
  // Where no text is given, '' is contained in any text, so the check asks merely that a tip is
  // there: without one `toast()` is undefined and the check fails.
  expect(toast()).toContain(text ?? '');
  expect([trial.userInfo.gold, trial.userInfo.lottery]).toEqual([100, 0]);
});

test.each([false, true])(
  'the next layer opens, also by a code that is marked as an error (%s), and the player sees what the last one has brought',
  async (error) => {
    // Marked as an error, the answer passes through `refuse` first; the balances below show that
    // the bonus is counted once on both ways.
    trial.answers = [{ error, code: 27001, bonus }];
    await fight(weak);
    expect(trial.toHub.mock.calls).toEqual([again]);
    expect([trial.userInfo.gold, trial.userInfo.lottery]).toEqual([400, 5]);
    // He sees it when he has come there.
    expect(spoils()).toBeUndefined();
    App.SceneManager.clear();
    const arrived = () => [arrivedOf('gold', 400), arrivedOf('lottery', 5)];
    // The balance is 400 already, but the display still holds back what is on its way: 100 and 0
    // until the spoils have flown in.
    expect(arrived()).toEqual([100, 0]);
    playFrames(trial.machine, 800);
    expect(spoils()!.get('txtTitle').text).toBe('已进入下一层');
    expect(brought()).toEqual(['300', '5']);
    // Neither it nor the light stays, whatever comes.
    playFrames(trial.machine, 5000);
    expect([spoils(), stage.getChildByLabel('daylight'), arrived()]).toEqual([undefined, null, [400, 5]]);
  },
);

test('when the way on from a victory is refused, the player reads why and has the map', async () => {
  const refuse = () => App.ControllerManager.applyFunc(ControllerConst.Boss, GameConst.COMMON_TRIP_REFUSED, '系统异常');
  trial.answers = [{ code: 27001, bonus }];
  await fight(weak);
  // True tells that the controller has a handler for the refusal.
  expect(refuse()).toBe(true);
  const alert = trial.shown('cmpAlertWin')!;
  expect(alert.get('txtDesp').text).toBe('系统异常');
  playFrames(trial.machine, 600);
  tap(alert.get('btnExcute'));
  expect(trial.toHub.mock.calls).toEqual([again, [GameConst.DISPATCH_TO_HOME]]);
});

test('who leaves before the sign of his defeat has come to rest isn’t led back', async () => {
  const play = vi.spyOn(SpineSprite.prototype, 'playAction');
  await fight(deadly);
  // The third argument of `playAction` is what runs when the sign comes to rest. It is caught here
  // to be called after the player has left.
  const onRest = play.mock.calls.find(([name]) => name === 'failure')![2]!;
  play.mockRestore();
  App.SceneManager.leave();
  App.ViewManager.closeAll();
  onRest();
  playFrames(trial.machine, 5000);
  expect(trial.toHub).not.toHaveBeenCalled();
});

test('a defeat waits for the player from when he sees it', async () => {
  const unseen: (() => void)[] = [];
  // Keeps the callbacks back instead of running them, as if the picture had not yet reached the
  // screen.
  const whenSeen = vi.spyOn(pictureMemory, 'whenSeen').mockImplementation((run) => void unseen.push(run));
  await fight(deadly);
  // Longer than the whole countdown of 3 seconds, so a countdown that began too early would show
  // up below.
  await trial.pass(4000);
  whenSeen.mockRestore();
  for (const run of unseen) run();
  // Counted from the moment of seeing, 2800 ms are still short of 3000; the next 600 make 3400,
  // and the way is taken.
  await trial.pass(2800);
  expect(trial.toHub).not.toHaveBeenCalled();
  await trial.pass(600);
  expect(trial.toHub.mock.calls).toEqual([again]);
});

test('the end of a city shows the rewards, then the exploration goes on by itself, once', async () => {
  trial.answers = [{ code: 27002, bonus }];
  await fight(weak);
  const window = trial.shown('cmpBossSWin')!;
  expect([window.get('listItem').count, trial.userInfo.gold]).toEqual([2, 400]);
  await trial.pass(1000);
  // A full minute more, in which a countdown that ran on would lead away a second time.
  trial.machine.advance(60_000);
  expect(trial.toHub.mock.calls).toEqual([again]);
});

test('a lost fight offers another try or the map; the guide stops the countdown', async () => {
  await fight(deadly);
  const window = trial.shown('cmpBossFWin')!;
  expect(trial.asked).toEqual([['exploreRound', { city: 'city003', isWin: false }]]);
  App.ControllerManager.applyFunc(ControllerConst.Boss, GameConst.COMMON_CD_END);
  // The bare title shows that no seconds are counted on the button any more.
  expect(window.get('btnRestart').title).toBe('重新探索');
  trial.machine.advance(60_000);
  expect(trial.toHub.mock.calls).toEqual([]);
  // The stopped countdown leaves both buttons working.
  tap(window.get('btnExit'));
  tap(window.get('btnRestart'));
  expect(trial.toHub.mock.calls).toEqual([[GameConst.DISPATCH_TO_HOME], again]);
});

test('an answer that comes after the player has gone gives him his rewards and nothing else', async () => {
  let late: AnswerCallback = () => {};
  trial.keep = (callback) => {
    late = callback;
  };
  await fight(weak);
  // The player goes between the question and its answer: the gold must still count, while window
  // and way must not follow.
  App.SceneManager.clear();
  late({ code: 27002, bonus });
  expect([trial.userInfo.gold, trial.shown('cmpBossSWin'), trial.toHub.mock.calls]).toEqual([400, undefined, []]);
});

test('what a victory has brought without a word is counted, also when the player has gone', async () => {
  trial.keep = (callback) => {
    App.SceneManager.clear();
    callback(lost);
  };
  // What the server holds by then. The answer itself tells nothing, so the balances can come from
  // here alone.
  trial.stock = { gold: 400, '703002': 5 };
  await fight(weak);
  expect([trial.userInfo.gold, trial.userInfo.lottery]).toEqual([400, 5]);
});

// None of these waves has a leader of a known kind, yet the fight must still be won and reported.
test.each<[string, CharRecord[]]>([
  ['nobody marked as leader', createWave(2, { hp: 1, def: 0, atk: 1 })],
  ['nobody at all', []],
  ['only unknown kinds', createWave(1, { itemId: 'none', hp: 1, def: 0 })],
])('a fight against %s comes to its end', async (_, monsters) => {
  trial.answers = [{ code: 27001 }];
  await fight(monsters);
  expect(trial.asked).toEqual([['nextLayer', {}]]);
});
