/*
 * Plays whole defences through DefendController and checks what is reported, which end window
 * shows and which messages reach the hub. The teams weak and deadly decide how a fight ends, and
 * trial.answers holds the replies to the reports. All tests share one trial.
 */
import { expect, test } from 'vitest';
import { GameConst } from '#consts/GameConst';
import { DefendController } from '#fights/defend/DefendController';
import { DefendScene } from '#fights/defend/DefendScene';
import type { CharRecord } from '#model/CharRecord';
import { deadly, ModeTrial, weak } from '#test/modes';
import { tap } from '#test/tap';

const trial = await ModeTrial.create('Defend', DefendController, DefendScene);
const defend = (attackers: CharRecord[]) => trial.fight(['p7', '[b]墨尘', 'city003', attackers]);
const home = [GameConst.DISPATCH_TO_HOME];

test('whoever has defended his city chooses one of the attacker to strike back at', async () => {
  // One level is a string and one entry is null: the window has to cope with both and list two
  // cities.
  const cities = [{ cityId: 'city010', lv: 3 }, { cityId: 'city011', lv: '5' }, null];
  trial.answers = [{ cities }];
  await defend(weak);
  expect(trial.asked).toEqual([['defendPass', { id: 'p7', city: 'city003' }]]);
  const window = trial.shown('cmpDefendSWin')!;
  // Without a chosen city the button only brings up a tip, and nothing goes to the hub.
  tap(window.get('btnExcute'));
  expect(trial.toHub).not.toHaveBeenCalled();
  expect(trial.shown('cmpTip')!.get('txtTip').text).toBe('请选择要还击的城市');
  const list = window.get('listCity');
  expect(list.count).toBe(2);
  // Cells count from 0, so this is city011, the id expected below.
  tap(list.cellAt(1)!);
  tap(window.get('btnExcute'));
  tap(window.get('btnExit'));
  expect(trial.toHub.mock.calls).toEqual([[GameConst.DISPATCH_TO_ROB, 'p7', 'city011'], home]);
});

test('without a city to strike at the way leads home', async () => {
  // No cities are given as an answer here, so there is nothing to strike at and the button stays
  // hidden.
  await defend(weak);
  const window = trial.shown('cmpDefendSWin')!;
  expect(window.get('btnExcute').visible).toBe(false);
  tap(window.get('btnExit'));
  expect(trial.toHub.mock.calls).toEqual([home]);
});

test('a lost city tells what it has cost, whatever the attacker is called', async () => {
  trial.answers = [{ wealth: 12_000 }];
  await defend(deadly);
  expect(trial.asked).toEqual([['defendFail', { id: 'p7', city: 'city003' }]]);
  const window = trial.shown('cmpDefendFWin')!;
  // The square brackets of the name must come out full-width, so that they are not read as markup;
  // 12,000 is shortened to 1.2万.
  expect(window.get('labNotice').text).toMatch(/［b］墨尘.*听松岭.*1\.2万/);
  tap(window.get('btnExit'));
  expect(trial.toHub.mock.calls).toEqual([home]);
});
