/*
 * Drives the windows for exploring, moving, assault and recruiting with simulated touches on a
 * hand-driven platform. The controller is real but its applyFunc is a spy, so the tests read what
 * a window sends without anything being carried out. After a test the windows are closed and the
 * stage must be empty again.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { ManualPlatform } from '#engine/ManualPlatform';
import { stage } from '#engine/Stage';
import { App } from '#framework/App';
import { EasyTip } from '#framework/EasyTip';
import { HomeController } from '#places/home/HomeController';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { tap } from '#test/tap';
import { touch } from '#test/touch';
import type { ComponentMap } from '#ui/ComponentMap.gen';

await useGameScreens();
const home = new HomeController();
const sent = vi.spyOn(home, 'applyFunc').mockReturnValue(undefined);
/**
 * Replaced on the prototype, so it catches tips from whichever instance shows them.
 */
const told = vi.spyOn(EasyTip.prototype, 'show').mockReturnValue();

let machine: ManualPlatform;
let restore: () => void;
beforeEach(() => void ([machine, restore] = ManualPlatform.install()));
// The order matters: windows close while the manual platform is still installed, the frames let
// the closing finish, and then the stage is checked. The platform is restored last.
afterEach(() => {
  App.ViewManager.closeAll();
  playFrames(machine, 300);
  expect(stage.children).toEqual([]);
  vi.clearAllMocks();
  restore();
});

const members = Array.from({ length: 7 }, (_, index) => ({
  id: `c${index}`,
  itemId: `10200${index + 1}`,
  lv: 5,
  hp: 9,
}));

/**
 * The name has no use at run time; it lets the compiler infer the type of the returned screen.
 */
function open<Name extends keyof ComponentMap>(key: number, _name: Name, ...args: unknown[]): ComponentMap[Name] {
  App.ViewManager.openWin(key, ...args);
  playFrames(machine, 500);
  return App.ViewManager.getView(key)!.getRootUI() as ComponentMap[Name];
}

/** Ticks a row, which may lie out of sight. */
function choose(win: ComponentMap['cmpMemberInfoWin'], index: number): void {
  const list = win.get('listMember');
  // Scrolling comes first so that the row exists when cellAt asks for it.
  list.scrollTo(index);
  tap((list.cellAt(index) as ComponentMap['cmpCharListItem']).get('chkAct'));
}

test('one to five people go exploring', () => {
  const win = open(ViewConst.HomeAdvet, 'cmpMemberInfoWin', 'city003', members);
  tap(win.get('btnExcute'));
  for (let index = 0; index < 6; index++) choose(win, index);
  tap(win.get('btnExcute'));
  // One try with nobody chosen and one with six people give two tips, and nothing is sent.
  expect([told.mock.calls.length, sent.mock.calls]).toEqual([2, []]);
  // A second tap unticks the first person, which leaves the five with indexes 1 to 5.
  choose(win, 0);
  tap(win.get('btnExcute'));
  expect(sent).toHaveBeenCalledExactlyOnceWith(GameConst.HOME_TO_ADVE, 'city003', members.slice(1, 6));
  expect(App.ViewManager.isShow(ViewConst.HomeAdvet)).toBe(false);
});

test('people who move are named; a team without anybody says so', () => {
  const win = open(ViewConst.HomeMove, 'cmpMemberInfoWin', members);
  choose(win, 0);
  tap(win.get('btnExcute'));
  // The name is not in the member record passed in; the window adds it.
  const entry = { id: 'c0', itemId: '102001', name: '沈青崖' };
  expect(sent).toHaveBeenCalledExactlyOnceWith(GameConst.HOME_PRE_MOVE, [entry]);
  expect(open(ViewConst.HomeAssault, 'cmpMemberInfoWin', []).get('txtNull').visible).toBe(true);
});

test('a held button adds diamonds until the finger leaves, and each offer keeps its own', () => {
  const odds = { min: 20, max: 80, diamond: 30 };
  const candidates = [
    { itemId: '102001', ...odds },
    { itemId: '102002', ...odds },
  ];
  const win = open(ViewConst.HomeRecruit, 'cmpRecruitWin', candidates);
  const row = win.get('listMember').cellAt(0) as ComponentMap['cmpRecruitListItem'];
  const read = () => [row.get('cmpRecruitVal').get('txtVal').text, row.get('txtPer').text];
  tap(row.get('btnAddVal'));
  // The rate fits an even rise from 20 to 80 over 30 diamonds: 20 + 60 * 1 / 30 = 22.
  expect(read()).toEqual(['1', '成功率：22%']);
  const { x, y } = row.get('btnAddVal').stageBox();
  touch('pointerdown', x + 9, y + 9);
  playFrames(machine, 900);
  touch('pointerup', x + 9, y + 9);
  // Time goes on after the finger has left, to show that the count stays at 10.
  playFrames(machine, 900);
  expect(read()).toEqual(['10', '成功率：40%']);
  tap(win.get('btnExcute'));
  const offers = [
    { charId: '102001', val: 10 },
    { charId: '102002', val: 0 },
  ];
  // The second person's row was never touched, so its offer is still 0.
  expect(sent).toHaveBeenCalledExactlyOnceWith(GameConst.HOME_RECRUIT, offers);
});
