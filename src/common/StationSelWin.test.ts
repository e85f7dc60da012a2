/*
 * Opens the window through the view manager with three candidates and three facilities, then reads
 * the texts of its list and of its card. The test plays the server itself by calling setCard.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { StationSelWin } from '#common/StationSelWin';
import { App } from '#framework/App';
import { LayerManager } from '#framework/LayerManager';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';
import { PlainController } from '#test/PlainController';
import { tap } from '#test/tap';
import type { ComponentMap } from '#ui/ComponentMap.gen';

const KEY = 1;

beforeAll(useGameScreens);
beforeAll(useGameTables);
beforeEach(() => void vi.spyOn(console, 'warn').mockReturnValue());

test('the wisest candidate comes first; his card tells what the city adds, and nothing that he had before', () => {
  const window = new StationSelWin(new PlainController(), LayerManager.UI_Popup);
  App.ViewManager.register(KEY, window);
  // They are handed over unsorted, and each level equals the wisdom, so the level texts reveal the
  // order.
  const candidates = [30, 50, 40].map((wisdom) => ({ id: `p${wisdom}`, itemId: '102010', wisdom, lv: wisdom }));
  const facilities = Object.entries({ abatis: 10, barrier: 5, arrow: 3 }).map(([type, val]) => ({ type, val }));
  App.ViewManager.openWin(KEY, 'city003', candidates, 'cmpNull1', facilities);
  const view = Reflect.get(window, '_view') as ComponentMap['cmpStationSel'];
  const list = view.get('listChars');
  const levels = [0, 1, 2].map((index) => (list.cellAt(index) as ComponentMap['cmpItemPartner088']).get('txtLv').text);
  expect(levels).toEqual(['50级', '40级', '30级']);
  // The tap must come first: setCard drops a record whose id is not that of the chosen candidate.
  tap(list.cellAt(0)!);
  window.setCard({ id: 'p50', itemId: '102010', hp: 1000, def: 101, atk: 50, addAtk: 7, addDef: 9 } as never);
  const card = view.get('cmpInfo');
  const texts = (['txtTotal', 'txtAddTotal', 'txtAddHp', 'txtAddDef', 'txtAddAtk'] as const).map(
    (name) => card.get(name).text,
  );
  // Life gains 1000 * 10% = 100, defence 101 * 5% = 5.05, rounded up to 6, and attack 50 * 3% =
  // 1.5, rounded up to 2. The passing 7 and 9 of the record appear nowhere.
  expect(texts).toEqual(['1064', ' +(60)', ' +(100)', ' +(6)', ' +(2)']);
  App.ViewManager.close(KEY);
});
