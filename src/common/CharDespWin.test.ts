/*
 * Checks the partner card through the real view manager: `show` opens the window, frames are
 * played, and the tests then read texts from its component tree or tap its skill slots. Taps end
 * in one mock registered on the common controller. Controllers and the window are registered once
 * for all tests, while the platform, the mock's calls and the open windows are reset around each.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { CharDespWin } from '#common/CharDespWin';
import { CharType } from '#consts/CharType';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { ManualPlatform } from '#engine/ManualPlatform';
import { stage } from '#engine/Stage';
import { App } from '#framework/App';
import { LayerManager } from '#framework/LayerManager';
import type { CharRecord } from '#model/CharRecord';
import { JoinerInfo } from '#model/JoinerInfo';
import { UserInfo } from '#model/UserInfo';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';
import { PlainController } from '#test/PlainController';
import { tap } from '#test/tap';
import type { ComponentMap } from '#ui/ComponentMap.gen';

const KEY = 999;
await useGameScreens();
useGameTables();
const common = new PlainController();
App.ControllerManager.register(ControllerConst.Common, common);
App.ViewManager.register(KEY, new CharDespWin(new PlainController(), LayerManager.UI_Popup));
/**
 * One mock answers both messages, so the arguments tell which way a tap went: a skill and the
 * attack for an enemy, or partner id, skill id and attack for one's own partner.
 */
const explained = vi.fn();
common.registerFunc(GameConst.COMMON_SKILL_DESP, explained);
common.registerFunc(GameConst.COMMON_SHOW_CLIENT_SKILL_DESP, explained);

let machine: ManualPlatform;
let restore: () => void;
beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  explained.mockClear();
});
// Windows are closed and the stage emptied while the manual platform is still installed; it is
// given back last.
afterEach(() => {
  App.ViewManager.closeAll();
  stage.removeChildren();
  restore();
});

/**
 * Looked up afresh at each use, since the view has to be opened by `show` before its root can be
 * read.
 */
const card = () => App.ViewManager.getView(KEY)!.getRootUI() as ComponentMap['cmpCharDesp'];
const slots = () => (['cmpSkill1', 'cmpSkill2', 'cmpSkill3'] as const).map((name) => card().get(name));

function show(partner: JoinerInfo, city?: string): void {
  App.ViewManager.openWin(KEY, new UserInfo(), partner, city);
  playFrames(machine, 500);
}

/**
 * It has no wisdom, which the first test needs for the hidden row, and its `atk` of 100 is the
 * last argument that the taps expect.
 */
const record: CharRecord = { itemId: '102040', type: 'enchanter', quality: 6, lv: 45, atk: 100 };

test('an enemy is shown with the city where he stands, without the wisdom that nobody knows', () => {
  const skill = { id: 's1', itemId: '301001', cd: 2000, lv: 3, quality: 2 };
  show(JoinerInfo.create4AssaultCharInfo(CharType.CHAR, { ...record, skills: [skill] }), 'city000');
  expect(card().get('txtName').text).toBe('[史诗]蓝蝶衣');
  expect(card().get('cmpAbility').get('cmpStation').get('txtVal').text).toBe('青岚城');
  expect(card().get('cmpAbility').get('cmpWisdom').visible).toBe(false);
  expect([slots()[0].get('txtVal').visible, slots()[0].get('txtVal').text]).toEqual([true, '3级']);
  tap(slots()[0]);
  expect(explained.mock.calls).toEqual([[expect.objectContaining({ itemId: '301001' }), 100]]);
});

test('skills stand in the order of their pace, and what is still to come says when', () => {
  // The first two share a pace of 2000 and the third has 3000. The slower one is expected last,
  // and of the equal pair the one listed later comes first.
  const skills = ['301001', '301005', '301000'].map((itemId, index) => ({
    id: `s${index}`,
    itemId,
    cd: index < 2 ? 2000 : 3000,
  }));
  show(JoinerInfo.createData(new UserInfo(), CharType.CHAR, { ...record, id: 'p', skills }));
  expect(slots().map((slot) => slot.get('icon').src.replace(/.*\//, ''))).toEqual(['301005', '301001', '301000']);
  tap(slots()[2]);
  expect(explained).not.toHaveBeenCalled();
  tap(slots()[0]);
  expect(explained.mock.calls).toEqual([['p', '301005', 100]]);

  // Without skills the slots can't be tapped, and each names a level instead: 0, 10 and 20.
  show(JoinerInfo.createData(new UserInfo(), CharType.CHAR, { ...record, skills: [] }));
  expect(slots().map((slot) => [slot.touchable, slot.get('txtVal').text])).toEqual([
    [false, '0级'],
    [false, '10级'],
    [false, '20级'],
  ]);
});

test('the bonus beside the power weighs the single ones', () => {
  const partner = JoinerInfo.createData(new UserInfo(), CharType.CHAR, record);
  // Added up plainly these would make 215, so the expected 140 can only come from weighing them.
  Object.assign(partner, { addHp: 100, addDef: 5, addAtk: 10, addAgility: 1, addWisdom: 99 });
  show(partner);
  expect(card().get('cmpAbility').get('cmpTotal').get('txtAdd').text).toBe('+(140)');
});
