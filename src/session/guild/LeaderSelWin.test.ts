/*
 * Opens the leader window on a hand-driven platform with one made-up archer, then checks the
 * texts, the bar and the skill list. A spy stands in the controller under GUILD_LEADER_SEL, so the
 * tap on the button shows what the window passes on.
 */
import { expect, test, vi } from 'vitest';
import { CharType } from '#consts/CharType';
import { GameConst } from '#consts/GameConst';
import { JoinerType } from '#consts/JoinerType';
import { ManualPlatform } from '#engine/ManualPlatform';
import { stage } from '#engine/Stage';
import { LayerManager } from '#framework/LayerManager';
import { JoinerInfo } from '#model/JoinerInfo';
import { UserInfo } from '#model/UserInfo';
import { LeaderSelWin } from '#session/guild/LeaderSelWin';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { PlainController } from '#test/PlainController';
import { tap } from '#test/tap';
import type { ComponentMap } from '#ui/ComponentMap.gen';

await useGameScreens();

test('the window shows the character and hands on the job that it was opened with', () => {
  const [machine, restore] = ManualPlatform.install();
  const controller = new PlainController();
  const select = vi.fn();
  controller.registerFunc(GameConst.GUILD_LEADER_SEL, select);
  const window = new LeaderSelWin(controller, LayerManager.UI_Popup);
  // The 12345 in hp must read 1.23万, as 12345 / 10000 is 1.2345 and two decimals stay. The 4 in
  // val becomes the bar's value, and the single skill makes a list of one.
  const record = { itemId: '102001', lv: 3, quality: 2, val: 4, hp: 12345, skills: [{ itemId: 301001 }] };
  window.initUI();
  window.open(1, JoinerInfo.createData(new UserInfo(), CharType.CHAR, record), JoinerType.ARCHER);
  playFrames(machine, 500);
  const shown = stage.children.at(-1) as ComponentMap['cmpLeaderSel'];
  expect([shown.get('txtLv').text, shown.get('hp').get('txtVal').text]).toEqual(['3 级', '1.23万']);
  expect([shown.get('progLv').value, shown.get('listSkill').count]).toEqual([4, 1]);
  tap(shown.get('btnSelect'));
  // The match is exact: one call with the job alone and no gender.
  expect(select).toHaveBeenCalledExactlyOnceWith(JoinerType.ARCHER);
  window.close();
  restore();
});
