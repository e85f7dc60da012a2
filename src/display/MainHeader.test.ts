/*
 * Tests the header that main screens share, using the real screens and tables. Each test starts
 * with a fresh controller, header and player on the stage, then sends messages through the
 * controller or taps the stage and reads the parts. The inset for the camera is set once for all
 * tests, before any header is created. Where a tap would lead to another screen, a spy on the
 * controller manager records the message instead.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { ChatMsgType } from '#consts/ChatMsgType';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { MsgStyle } from '#consts/MsgStyle';
import { MainHeader } from '#display/MainHeader';
import { stage } from '#engine/Stage';
import { App } from '#framework/App';
import { UserInfo } from '#model/UserInfo';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';
import { PlainController } from '#test/PlainController';
import { tap, tapAt } from '#test/tap';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';
import { uiConfig } from '#ui/uiConfig';
import { uiRoot } from '#ui/uiRoot';

const CAMERA = 30;

let controller: PlainController;
let parts: ComponentMap['mainHeader'];
let header: MainHeader;
let userInfo: UserInfo;

beforeAll(async () => {
  await useGameScreens();
  useGameTables();
  // The header must stand below the camera, so positions in taps are shifted by this much.
  uiConfig.topInset = CAMERA;
});
beforeEach(() => {
  controller = new PlainController();
  parts = createComponent('mainHeader');
  stage.addChild(uiRoot);
  uiRoot.addPanel(parts);
  // The last argument names the menu entry of the screen this header belongs to.
  header = new MainHeader(controller, parts, 'partner');
  userInfo = Object.assign(new UserInfo(), { playerName: '云中客', gold: 5, leader: { lv: 1, exp: 1 } });
  header.open(userInfo);
});
// The root and the stage outlive a test, so a panel left on them could catch the taps of the next
// one.
afterEach(() => {
  uiRoot.clear();
  stage.removeChildren();
  vi.restoreAllMocks();
});

test("a controller's own answer goes before the header's", () => {
  const own = new PlainController();
  const refresh = vi.fn();
  // Registered before the header is built: the header must not put its own answer over one that is
  // already there.
  own.registerFunc(GameConst.COMMON_REFRESH_CURRENCY, refresh);
  new MainHeader(own, createComponent('mainHeader'), 'partner');
  own.applyFunc(GameConst.COMMON_REFRESH_CURRENCY);
  expect(refresh).toHaveBeenCalledOnce();
});

test.each([
  ['panelBattle', 'cmpSchedual'],
  ['panelCrusade', 'cmpSchedual'],
  ['panelPartner', 'cmpFight1'],
  ['panelShop', 'listItem'],
] as const)('in %s the camera moves header and %s alike', (name, part) => {
  // The inset is set before the panel is created, so each call measures a new panel laid out for
  // it.
  const placesOf = (topInset: number) => {
    uiConfig.topInset = topInset;
    const panel = createComponent(name);
    uiRoot.addPanel(panel);
    return [panel.find('cmpEntry.cmpAvatar')!, panel.find(part)!].map((node) => node.stageBox().y);
  };
  const places = placesOf(0);
  // A part that ignored the inset would slide under the header on a phone with a camera. This call
  // comes last and leaves the inset at CAMERA, which the later tests need.
  expect(placesOf(CAMERA)).toEqual(places.map((y) => y + CAMERA));
});

test('the header answers what any main screen is told', () => {
  const avatar = parts.get('cmpAvatar');
  // Changing the player alone redraws nothing; each message below refreshes its own part. Amounts
  // are shown in units of 万, ten thousand, so 70000 reads 7万 and 20000 reads 2万.
  Object.assign(userInfo, { gold: 70000, total: 20000, skillUpdate: 1 });
  controller.applyFunc(GameConst.COMMON_REFRESH_CURRENCY);
  expect(parts.get('cmpCurrency').get('cmpGold').get('txtVal').text).toBe('7万');
  controller.applyFunc(GameConst.COMMON_REFRESH_TOTAL);
  expect(avatar.get('txtTotal').text).toBe('2万');
  controller.applyFunc(GameConst.COMMON_REFRESH_AVATAR_TIP);
  expect(avatar.get('imgTip').visible).toBe(true);
  // The new name travels with the message; the player object still has the old one.
  controller.applyFunc(GameConst.COMMON_REFRESH_NAME, '新名字');
  expect(avatar.get('txtName').text).toBe('新名字');
  userInfo.leader!.lv = 2;
  controller.applyFunc(GameConst.COMMON_REFRESH_EXP);
  expect(avatar.get('txtLv').text).toBe('2级');
});

test('the menu marks the screen, also after a tap that led nowhere', () => {
  // Returning null without changing the scene plays the part of a tap that leads nowhere.
  const apply = vi.spyOn(App.ControllerManager, 'applyFunc').mockReturnValue(null);
  const menu = parts.get('cmpBottomEntry');
  tap(menu.get('btnShop'));
  expect(apply.mock.calls).toEqual([[ControllerConst.Dispatch, GameConst.DISPATCH_TO_SHOP]]);
  // The button is marked at once, before it is known whether the shop opens.
  expect(menu.get('btnShop').selected).toBe(true);
  // Puts the mark back on the screen's own entry, partner.
  controller.applyFunc(GameConst.COMMON_SET_BOTTOM_ENTRY);
  expect([menu.get('btnShop').selected, menu.get('btnPartner').selected]).toEqual([false, true]);
});

test('the chat line names no channel before there is a message, which takes the room that the name leaves', () => {
  const line = parts.get('cmpChatMsg');
  expect(line.get('cmpGlobalType').visible).toBe(false);
  // A preset message carries a code and its parameters as JSON rather than finished text.
  const body = JSON.stringify({ code: 5053, param: { itemId: '102001', name: '闻笛' } });
  // One character and seven, to see the text give way to a longer name.
  for (const from of ['云', '名字很长的道友']) {
    controller.applyFunc(GameConst.COMMON_SET_SIMPLE_CHATMSG, {
      type: 'system',
      from,
      msg: body,
      style: MsgStyle.PRESET,
    });
    const [name, text] = [line.get('txtName').stageBox(), line.get('txtMsg').stageBox()];
    // The text begins 4 after the name and ends 14 before the edge of the line, whatever the
    // length of the name; so its width has to shrink as the name grows.
    expect(text.x - name.x - name.width).toBe(4);
    expect(text.x + text.width).toBe(line.stageBox().x + line.width - 14);
  }
});

test('the next screen shows the newest message at once, and another account none of it', () => {
  // Builds a second header with a controller of its own, so the message can reach it only through
  // what the headers share.
  const shownIn = (player: UserInfo) => {
    const next = createComponent('mainHeader');
    new MainHeader(new PlainController(), next).open(player);
    return next.get('cmpChatMsg').get('txtMsg').text;
  };
  const message = { type: ChatMsgType.GLOBAL, from: '闻笛', msg: '亥时山门见', style: MsgStyle.RAW };
  controller.applyFunc(GameConst.COMMON_SET_SIMPLE_CHATMSG, message);
  expect(shownIn(userInfo)).toBe('亥时山门见');
  // The kept message belongs to an account: a header opened for another one starts with an empty
  // line.
  expect(shownIn(Object.assign(new UserInfo(), { account: 'another' }))).toBe('');
});

test('a thumb finds each control, below the camera', () => {
  const apply = vi.spyOn(App.ControllerManager, 'applyFunc').mockReturnValue(null);
  // Takes a point as if there were no camera and adds the inset. The first argument of the call,
  // the controller key, is cut off, and undefined means that the tap sent no message.
  const touched = (x: number, y: number) => {
    // Forgets the tap before, so that calls[0] belongs to this one.
    apply.mockClear();
    tapAt(x, y + CAMERA);
    return apply.mock.calls[0]?.slice(1);
  };
  expect(touched(455, 4)).toEqual([GameConst.DISPATCH_TO_SHOP, 'gold']);
  expect(touched(611, 70)).toEqual([GameConst.DISPATCH_TO_SHOP, 'diamond']);
  expect(touched(455, 74)).toEqual([GameConst.CHAT_SHOW]);
  expect(touched(40, 40)).toEqual([GameConst.DISPATCH_TO_LEADER]);
  // A point far below the header must stay free for the screen underneath.
  expect(touched(320, 500)).toBeUndefined();
});
