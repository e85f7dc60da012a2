/*
 * Plays raids through controller, scene and view, with answers set beforehand, and checks the
 * request that goes out, the window at the end and the player's gold. The tests share one trial
 * and move its time on by hand.
 */
import { expect, test } from 'vitest';
import { RobController } from '#fights/rob/RobController';
import { RobScene } from '#fights/rob/RobScene';
import { App } from '#framework/App';
import type { Answer } from '#net/Answer';
import { ModeTrial } from '#test/modes';
import { tap } from '#test/tap';
import type { UINode } from '#ui/UINode';
import { uiRoot } from '#ui/uiRoot';

const trial = await ModeTrial.create('Rob', RobController, RobScene);
const attacker = { id: 'p7', name: 'Li', itemId: '102904' };
const map = [{ cityId: 'city003', unionId: '300002' }];

test.each<[string, string, Answer, 'cmpRobSWin' | 'cmpRobFWin', number]>([
  ['brings gold', 'city003', { bonus: '50' as never }, 'cmpRobSWin', 150],
  ['meets a shield', 'city003', { error: true, code: 34001 }, 'cmpRobFWin', 100],
  ['goes to a city that the map lacks', 'none', { bonus: '50' as never }, 'cmpRobSWin', 150],
])('a raid runs by itself, once, and %s', async (_, city, answer, window, gold) => {
  trial.answers = [answer];
  trial.enter([attacker, city, map]);
  await trial.pass(600);
  tap(uiRoot.getChildByLabel('city003', true) as UINode);
  // The raid waits 1000 ms, so at 600 ms nothing has been asked yet, and the tap on the city must
  // not hurry it.
  expect(trial.asked).toEqual([]);
  await trial.pass(5000);
  expect(trial.asked).toEqual([['defendPassBonus', { id: 'p7', city }]]);
  // The gold starts at 100: a bonus of 50 makes 150, a shield leaves it as it was.
  expect([!!trial.shown(window), trial.userInfo.gold]).toEqual([true, gold]);
});

test('a raid that the player leaves before it begins does not happen', async () => {
  trial.enter([attacker, 'city003', map]);
  await trial.pass(600);
  App.SceneManager.leave();
  await trial.pass(5000);
  expect(trial.asked).toEqual([]);
});
