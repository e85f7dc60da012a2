/*
 * Plays thefts from the tap on a lit city to the window that ends them, and the ways home when one
 * fails. Answers are set before the scene is entered, and time moves only as far as a test passes
 * it. Many checks look at the screen at a given moment after the tap, so a change to the length of
 * an animation can break them though the rules still hold.
 */
import { expect, test } from 'vitest';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { stage } from '#engine/Stage';
import { StealController } from '#fights/steal/StealController';
import { StealScene } from '#fights/steal/StealScene';
import { App } from '#framework/App';
import type { Answer } from '#net/Answer';
import { lost, ModeTrial } from '#test/modes';
import { tap } from '#test/tap';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import type { UINode } from '#ui/UINode';
import { uiRoot } from '#ui/uiRoot';

const trial = await ModeTrial.create('Steal', StealController, StealScene);
const loser = { id: 'p1', name: 'Li', lv: '40', exp: 5, total: 9000, itemId: '102904' };
const map = ['city000', 'city003', 'city010'].map((cityId) => ({ cityId, unionId: '300002', neighbor: true }));
const home = [GameConst.DISPATCH_TO_HOME];

/** Opens the map and taps on some of its cities. */
async function steal(cities: string[], taps: string[], ...answers: Answer[]): Promise<void> {
  trial.answers = answers;
  trial.enter([loser, cities, map]);
  await trial.pass(600);
  // No time passes between the taps, so the later ones fall while the first theft is still under
  // way.
  for (const city of taps) tap(uiRoot.getChildByLabel(city, true) as UINode);
  await trial.pass(4000);
}

test('a lit city gives its gold to whoever taps it first, once', async () => {
  await steal(['city003', 'city000'], ['city010', 'city003', 'city000', 'city003'], { bonus: '50' as never });
  // The tap on city010 does nothing, as it isn't lit. The one on city003 starts the theft, and the
  // two after it send no second request.
  expect(trial.asked).toEqual([['challengeBonus', { id: 'p1', city: 'city003' }]]);
  const window = trial.shown('cmpStealSWin')!;
  expect([trial.userInfo.gold, window.get('listItem').count]).toEqual([150, 1]);
  expect(window.get('txtFrom').text).toMatch(/^得自Li的./);
  tap(window.get('btnExit'));
  expect(trial.toHub.mock.calls).toEqual([home]);
});

// The moments are spread over the whole course of the theft. Wherever the player breaks off, the
// 50 must be booked on his 100.
test.each([200, 700, 1500, 2300, 3000])(
  'who leaves %i ms after he has chosen a city keeps its gold and sees no more of it',
  async (ms) => {
    trial.answers = [{ bonus: 50 }];
    trial.enter([loser, ['city003'], map]);
    await trial.pass(600);
    tap(uiRoot.getChildByLabel('city003', true) as UINode);
    await trial.pass(ms);
    App.SceneManager.leave();
    App.ViewManager.closeAll();
    // Long enough for the rest of the theft to have played, so a result window that still came up
    // would be caught here.
    await trial.pass(4000);
    expect([trial.userInfo.gold, trial.shown('cmpStealSWin')]).toEqual([150, undefined]);
  },
);

test.each<[string, number, Answer]>([
  ['the hammer falls', 500, { error: true, code: 34001 }],
  ['the gold flies', 2800, { bonus: 50 }],
])('who leaves while %s and comes back sees nothing of it', async (_, ms, answer) => {
  trial.answers = [answer];
  trial.enter([loser, ['city003'], map]);
  await trial.pass(600);
  tap(uiRoot.getChildByLabel('city003', true) as UINode);
  await trial.pass(ms);
  const flying = () => stage.getChildByLabel('lootGain', true);
  // Makes sure that the moment is the right one: gold is in the air just in the case with a bonus.
  // Without this the checks below could pass for nothing.
  expect(!flying()).toBe(!answer.bonus);
  App.SceneManager.leave();
  App.ViewManager.closeAll();
  trial.enter([loser, ['city003'], map]);
  // Checked at once on his return, before any time passes, and again after the map has opened.
  expect(flying()).toBeNull();
  await trial.pass(600);
  const hint = (uiRoot.children[0] as ComponentMap['panelSteal']).get('cmpHint');
  expect([flying(), hint.title]).toEqual([null, '点选一座亮起的城池，夺取金币']);
});

test('the robbed city lies in the shade before the result covers it', async () => {
  trial.answers = [{ bonus: 50 }];
  trial.enter([loser, ['city003'], map]);
  await trial.pass(600);
  const city = uiRoot.getChildByLabel('city003', true) as ComponentMap['cityMark'];
  tap(city);
  // Waits until the city goes dark instead of for a fixed time, but gives up after 50 steps of 100
  // ms.
  for (let i = 0; i < 50 && city.get('imgSteal').visible; i++) await trial.pass(100);
  await trial.pass(400);
  expect([city.get('imgSteal').visible, trial.shown('cmpStealSWin')]).toEqual([false, undefined]);
});

test('a tapped city keeps its name until it falls, while the others lose theirs', async () => {
  trial.answers = [{ bonus: 50 }];
  trial.enter([loser, ['city003', 'city010'], map]);
  await trial.pass(600);
  const cities = ['city003', 'city010'].map((id) => uiRoot.getChildByLabel(id, true) as ComponentMap['cityMark']);
  // A title that has faded to nothing counts as gone, even if it is still marked visible.
  const named = () => cities.map((city) => city.get('title').visible && city.get('title').alpha > 0);
  tap(cities[0]);
  await trial.pass(700);
  expect(named()).toEqual([true, false]);
  // This is 2100 ms after the tap, when the struck city has fallen and lost its name too.
  await trial.pass(1400);
  expect(named()).toEqual([false, false]);
});

test('the eyes have time for the ruin before the loss is told', async () => {
  trial.answers = [{ bonus: 50 }];
  trial.enter([loser, ['city003'], map]);
  await trial.pass(600);
  const city = uiRoot.getChildByLabel('city003', true) as ComponentMap['cityMark'];
  const loss = (uiRoot.children[0] as ComponentMap['panelSteal']).get('cmpLoss');
  tap(city);
  for (let i = 0; i < 50 && city.get('imgSteal').visible; i++) await trial.pass(100);
  // Counted from when the city goes dark: at 900 ms the loss is still hidden, at 1500 ms it must
  // be there.
  await trial.pass(900);
  expect(loss.visible).toBe(false);
  await trial.pass(600);
  expect([loss.visible, loss.title]).toEqual([true, '-50']);
});

test.each<[string, Answer, string]>([
  ['gold comes', { bonus: 50 }, 'Li的金币到手了！'],
  ['shield holds', { error: true, code: 34001 }, 'Li的护盾挡住了雷锤'],
])('the map tells whose city is struck, and whose %s', async (_, answer, end) => {
  trial.answers = [answer];
  trial.enter([loser, ['city003'], map]);
  await trial.pass(600);
  const hint = (uiRoot.children[0] as ComponentMap['panelSteal']).get('cmpHint');
  const told = [hint.title];
  tap(uiRoot.getChildByLabel('city003', true) as UINode);
  for (let i = 0; i < 40; i++) {
    // Notes a hint only when it differs from the last one, so the list holds the sequence of texts
    // however long each stays.
    if (told.at(-1) !== hint.title) told.push(hint.title);
    await trial.pass(100);
  }
  expect(told).toEqual(['点选一座亮起的城池，夺取金币', expect.stringMatching(/^雷锤直取Li的./), end]);
});

test('a shield ends the theft without gold', async () => {
  // The code comes as text here and must still count as the shield.
  await steal(['city003'], ['city003'], { error: true, code: '34001' as never });
  expect(trial.userInfo.gold).toBe(100);
  tap(trial.shown('cmpStealFWin')!.get('btnExit'));
  expect(trial.toHub.mock.calls).toEqual([home]);
});

test.each<[string, string[], string[], Answer[]]>([
  ['is refused', ['city003'], ['city003'], [{ error: true, code: 19002 }]],
  ['is lost on its way', ['city003'], ['city003'], [lost]],
  ['has no city to choose', [], [], []],
  ['has only cities that the map lacks', ['city066', 'none'], ['city066'], []],
])('a theft that %s says so and leads home', async (_, cities, taps, answers) => {
  await steal(cities, taps, ...answers);
  // Each answer stands for one request: the first two cases ask once, the two without a city to
  // strike never ask.
  expect(trial.asked).toHaveLength(answers.length);
  tap(trial.shown('cmpAlertWin')!.get('btnExcute'));
  expect(trial.toHub.mock.calls).toEqual([home]);
});

test('the way home is offered until it is gone, and covers no trip that is under way', async () => {
  await steal([], []);
  // The trip home only brings up the busy sign and gets no further, so it counts as under way
  // until the sign is hidden.
  trial.toHub.mockImplementation(() => App.EasyLoading.showLoading());
  const button = trial.shown('cmpAlertWin')!.get('btnExcute');
  tap(button);
  await trial.pass(1000);
  // The last child of the stage is drawn on top, so the busy sign lies over the alert.
  expect(stage.children.at(-1)!.label).toBe('cmpBusy');
  App.EasyLoading.hideLoading();
  // The first trip came to nothing, so the button must work a second time.
  tap(button);
  expect(trial.toHub.mock.calls).toEqual([home, home]);
  // Takes away the sign that the second tap brought up, so that it doesn't stay for the next test.
  App.EasyLoading.hideLoading();
});

test('the card of a loser without experience shows none, whoever stood there before', () => {
  const bar = () => (uiRoot.children[0] as ComponentMap['panelSteal']).get('cmpAvatar').get('progExp');
  // Fills the bar first, so that a value left over from this loser would show with the next one.
  trial.enter([{ ...loser, exp: 1e9 }, ['city003'], map]);
  expect(bar().value).toBeGreaterThan(0);
  trial.enter([{ ...loser, exp: 0 }, ['city003'], map]);
  expect(bar().value).toBeLessThanOrEqual(bar().min);
});

test('when the link broke during the theft, and the way back is refused, the player gets home', async () => {
  await steal(['city003'], ['city003'], { error: true, code: 500, connection: true });
  // The refusal is sent by hand, as if the way back had failed after the broken link. It must
  // bring up the alert whose button leads home.
  App.ControllerManager.applyFunc(ControllerConst.Steal, GameConst.COMMON_TRIP_REFUSED, '系统异常');
  tap(trial.shown('cmpAlertWin')!.get('btnExcute'));
  expect(trial.toHub.mock.calls).toEqual([home]);
});
