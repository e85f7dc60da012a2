/*
 * Drives the window for a new name or head as a player would and checks what it sends, which tip
 * it shows and whether it stays open. The mock registered for COMMON_CHG_NAME takes the changes
 * and does nothing with them, so a window that has sent one stays open. Each test calls open()
 * first, which shows the window and plays 600 ms of frames on the manual platform.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { Gender } from '#consts/Gender';
import { ViewConst } from '#consts/ViewConst';
import { ManualPlatform } from '#engine/ManualPlatform';
import { stage } from '#engine/Stage';
import { App } from '#framework/App';
import { UserInfo } from '#model/UserInfo';
import { ChgNameWin } from '#social/char/ChgNameWin';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';
import { hearTips } from '#test/hearTips';
import { PlainController } from '#test/PlainController';
import { tap } from '#test/tap';
import type { ComponentMap } from '#ui/ComponentMap.gen';

await useGameScreens();
useGameTables();
const session = new PlainController();
App.ControllerManager.register(ControllerConst.Common, session);
session.addWindows([[ViewConst.CommonChgName, ChgNameWin]]);
const change = vi.fn();
session.registerFunc(GameConst.COMMON_CHG_NAME, change);

let machine: ManualPlatform;
let restore: () => void;
let tips: string[];

beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  tips = hearTips();
});
afterEach(() => {
  App.ViewManager.closeAll();
  stage.removeChildren();
  change.mockClear();
  vi.restoreAllMocks();
  // Closing the views comes before this, while the manual platform is still in place.
  restore();
});

const win = () => App.ViewManager.getView(ViewConst.CommonChgName)!.getRootUI() as ComponentMap['cmpChangeName'];
const headAt = (index: number) => win().get('listHead').cellAt(index) as ComponentMap['headChoice'];

function open(head = '102902'): UserInfo {
  const userInfo = Object.assign(new UserInfo(), { playerName: '云中客', gender: Gender.MALE, head });
  App.ViewManager.openWin(ViewConst.CommonChgName, userInfo);
  playFrames(machine, 600);
  return userInfo;
}

// The heads of this player begin with 102901 and he wears 102902, so index 1 is no change and
// index 2 sends 102903. The last name has nine characters but is refused as longer than 16, since
// a Chinese character counts for more than one.
test.each<[typed: string, head: number | null, sent: object | null, tip: string | null]>([
  ['云海行者', null, { name: '云海行者' }, null],
  ['abc', 2, { name: 'abc', head: '102903' }, null],
  ['  ', 0, { head: '102901' }, null],
  ['', 1, null, null],
  ['云 海', null, null, '不能输入字母和数字以外的字符'],
  ['[b]云海', null, null, '不能输入字母和数字以外的字符'],
  ['ab', null, null, '用户名长度不得少于6个字符'],
  ['云海行者云海行者1', 0, null, '昵称超过最大字数'],
])('"%s" with head %s', (typed, head, sent, tip) => {
  open();
  win().get('txtName').text = typed;
  if (head !== null) tap(headAt(head));
  tap(win().get('btnExcute'));
  expect([change.mock.calls, tips]).toEqual([sent ? [[sent]] : [], tip ? [tip] : []]);
  // Whoever makes the change closes the window; with nothing to change it closes by itself.
  expect(App.ViewManager.isShow(ViewConst.CommonChgName)).toBe(!!(sent || tip));
});

test('each opening begins with what the player has now; one head is marked', () => {
  const marked = () => [0, 1, 2, 3].filter((index) => headAt(index).get('imgSel').visible);
  open();
  expect([win().get('txtCurName').text, marked()]).toEqual(['云中客', [1]]);
  win().get('txtName').text = '云海';
  tap(headAt(3));
  expect(marked()).toEqual([3]);
  // A head that isn't among the choices gives way to the first of them, and the name typed before
  // is gone.
  open('an unknown one');
  expect([win().get('txtName').text, marked()]).toEqual(['', [0]]);
});

test.each([
  ['云中客', true],
  ['云海行者', false],
])('when the profile says %s after a lost connection, the window is still open: %s', (playerName, isOpen) => {
  const userInfo = open();
  win().get('txtName').text = '云海行者';
  tap(win().get('btnExcute'));
  // The change got no answer, so the profile has to tell: a name other than the one shown at the
  // opening means that the change went through.
  userInfo.playerName = playerName;
  App.ViewManager.onReconnect();
  expect(App.ViewManager.isShow(ViewConst.CommonChgName)).toBe(isOpen);
});
