/*
 * Drives the lottery's windows through real taps on the game's screens and checks what the player
 * sees and which messages go out. One SlotController serves the whole run, while each test gets a
 * fresh machine, whose clock and storage it controls, and a fresh player with 500 gold. Messages
 * that would draw, decide on a piece or ask for the level are caught by the recorder told, so no
 * test waits for a server. compare, openLevel and speedUp open a window and return what the test
 * needs to read or press.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { SpeedUpWin } from '#common/SpeedUpWin';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { ManualPlatform } from '#engine/ManualPlatform';
import { App, type GlobalData } from '#framework/App';
import { LayerManager } from '#framework/LayerManager';
import { SlotController } from '#growth/slot/SlotController';
import type { SlotLvWin } from '#growth/slot/SlotLvWin';
import { AccessoryInfo } from '#model/AccessoryInfo';
import { UserInfo } from '#model/UserInfo';
import { UserinfoUtils } from '#rules/UserinfoUtils';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { PlainController } from '#test/PlainController';
import { tap, tapAt } from '#test/tap';
import type { ComponentMap } from '#ui/ComponentMap.gen';

const { SlotEquipmentNew, SlotEquipmentRep, SlotSellConfirm, SlotUseConfirm, SlotLv, SlotAuto } = ViewConst;
/**
 * The key of a SpeedUpWin that these tests register themselves; its owner merely records
 * COMMON_SPEED_UP, so the real controller does not act on it.
 */
const SPEED_UP = 1;

let machine: ManualPlatform;
let restore: () => void;
let userInfo: UserInfo;
let slot: SlotController;
const guide = new PlainController();
const guided = vi.fn();
const told = vi.fn();
const explore = new PlainController();
/** What the button of automatic drawing says. */
let label = '';

beforeAll(async () => {
  await useGameScreens();
  // The level window compares this setting with 'None' before it offers an advertisement.
  App.GlobalData = { AD: 'None' } as GlobalData;
  guide.registerFunc(GameConst.NEWBIE_TUTORIAL, guided);
  App.ControllerManager.register(ControllerConst.Newbie, guide);
  // userInfo is read when the message comes, so the handler follows the new player that each test
  // installs.
  explore.registerFunc(GameConst.SLOT_SET_AUTO_LABEL, () => (label = userInfo.autoSlot ? 'stop' : 'auto'));
  App.ControllerManager.register(ControllerConst.Explore, explore);
  slot = new SlotController();
  const owner = new PlainController();
  owner.registerFunc(GameConst.COMMON_SPEED_UP, told);
  App.ViewManager.register(SPEED_UP, new SpeedUpWin(owner, LayerManager.UI_Popup));
});
beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  userInfo = Object.assign(new UserInfo(), { gold: 500 });
  slot.applyFunc(GameConst.SLOT_INITED, userInfo);
  // These registrations take the place of the controller's own, so a tap ends in the recorder
  // instead of a draw or a request.
  for (const message of ['SLOT', 'SLOT_USE', 'SLOT_SELL', 'SLOTLV_SHOW', 'SLOTLV_SHOW_SPEEDUP'] as const) {
    slot.registerFunc(GameConst[message], (...args: unknown[]) => told(message, ...args));
  }
  // Comes last, so that calls made while setting up do not count in the test.
  vi.clearAllMocks();
});
afterEach(() => {
  App.ViewManager.closeAll();
  // The closing windows get time to finish on this machine before the former platform returns.
  playFrames(machine, 300);
  restore();
});

const isShow = (key: number) => App.ViewManager.isShow(key);
const wait = () => playFrames(machine, 500);
/**
 * The name serves the type alone: it picks the component's type from ComponentMap and is not used
 * at run time.
 */
const rootOf = <Name extends keyof ComponentMap>(key: number, _name: Name) =>
  App.ViewManager.getView(key)!.getRootUI() as ComponentMap[Name];

// ---- A drawn piece

const leader = { id: 1, hp: 1000, atk: 50, skills: [{ cd: 2000, val: 100, baseVal: 4 }] };
/**
 * The total of 172 is a fixed figure that the tests play off against the worn piece's total, 250
 * unless a case says otherwise.
 */
const drawn = { id: 7, type: 'equipment', itemId: '10011001', quality: 2, lv: 3, hp: 60, atk: 20, total: 172 };

function compare(worn: object, piece: object = {}): ComponentMap['cmpEquipmentReplace'] {
  const old = Object.assign(new AccessoryInfo(), { itemId: '10011002', hp: 50, atk: 30, total: 250 }, worn);
  // The leader must wear the old piece before the window opens, because the shown change of power
  // depends on the leader and not just on the two pieces.
  UserinfoUtils.refreshLeader(userInfo, { ...leader, equipment: { weapon: old } });
  slot.applyFunc(GameConst.SLOT_SHOW_REP_WIN, old, { ...drawn, ...piece });
  wait();
  return rootOf(SlotEquipmentRep, 'cmpEquipmentReplace');
}

test('a piece for an empty place is all gain; only its buttons close the window', () => {
  slot.applyFunc(GameConst.SLOT_SHOW_NEW_WIN, { ...drawn });
  wait();
  expect(guided.mock.calls).toEqual([['slotEquipment', 'lottery', 7]]);
  const win = rootOf(SlotEquipmentNew, 'cmpEquipmentNew');
  expect([win.get('cmpTotal').get('imgUp').visible, win.get('cmpAbility1').get('imgUp').visible]).toEqual([true, true]);
  // A tap beside the window, which would close the level window, must leave this one open, since
  // the piece still needs a decision.
  tapAt(5, 5);
  expect(isShow(SlotEquipmentNew)).toBe(true);
  tap(win.get('btnUse'));
  // Of the whole piece only its id goes out with SLOT_USE.
  expect([isShow(SlotEquipmentNew), told.mock.calls]).toEqual([false, [['SLOT_USE', { id: 7 }]]]);
  expect(guided.mock.lastCall).toEqual(['windowClose', 'windowClose', SlotEquipmentNew]);
});

// The marks stand for hit points, attack and total. In the first case 60 against 50 is up, 20
// against 30 is down and 172 against 250 is down. In the third a difference of 1 in 120000 still
// has to count.
test.each([
  [{}, {}, ['up', 'down', 'down']],
  [{ hp: 60, atk: 20, total: 172 }, {}, ['none', 'none', 'none']],
  [{ total: 120000, hp: 120000 }, { total: 120001, hp: 120001 }, ['up', 'down', 'up']],
  [{ atk: 0, def: 30 }, {}, ['up', 'up', 'down']],
])('beside %o the piece %o is marked by its numbers', (worn, piece, marks) => {
  const card = compare(worn, piece).get('cmpNew');
  const rows = (['cmpAbility1', 'cmpAbility2', 'cmpTotal'] as const).map((row) => card.get(row));
  expect(rows.map((row) => row.pages('change').selectedPage)).toEqual(marks);
});

// The number is the worn piece's total. Beside 100, selling the drawn 172 gives away the better
// piece; beside 900, using it puts on the weaker one.
test.each([
  ['btnSell', 100, SlotSellConfirm, ['SLOT_SELL', { id: 7, total: 172 }, 172]],
  ['btnUse', 900, SlotUseConfirm, ['SLOT_USE', { id: 7 }]],
] as const)('%s is asked about when it loses power', (button, total, confirm, decision) => {
  const card = compare({ total }).get('cmpNew');
  tap(card.get(button));
  wait();
  const question = rootOf(confirm, 'cmpConfirmWin');
  tap(question.get('btnCancel'));
  // Cancelling closes the question alone: the comparison stays open and nothing is sent, so the
  // player can press the same button again.
  expect([isShow(confirm), isShow(SlotEquipmentRep), told.mock.calls]).toEqual([false, true, []]);
  wait();
  tap(card.get(button));
  wait();
  tap(question.get('btnExcute'));
  expect([isShow(confirm), isShow(SlotEquipmentRep), told.mock.calls]).toEqual([false, false, [decision]]);
});

test.each(['btnSell', 'btnUse'] as const)(
  '%s needs no question between equals, and automatic drawing goes on',
  (button) => {
    userInfo.autoSlot = true;
    tap(compare({ total: 172 }).get('cmpNew').get(button));
    // The decision goes out before the next draw, and with equal totals of 172 no question comes
    // between them.
    expect(told.mock.calls.map(([message]) => message)).toEqual([
      button === 'btnSell' ? 'SLOT_SELL' : 'SLOT_USE',
      'SLOT',
    ]);
    expect(isShow(SlotEquipmentRep)).toBe(false);
  },
);

// The totals are misleading on purpose. In the first case 172 against 200 looks like a loss, yet
// the leader gains 972; in the last 172 against 0 looks like a gain, yet he loses 58. A change of
// 0 still marks btnUse.
test.each([
  [{ hp: 1000, atk: 0, total: 200 }, '+972', 'btnUse'],
  [{ hp: 60, atk: 20 }, '+0', 'btnUse'],
  [{ hp: 60, atk: 21, total: 0 }, '-58', 'btnSell'],
] as const)("beside %o the leader's power changes by %s, and gold marks %s", (worn, change, best) => {
  const win = compare(worn);
  const card = win.get('cmpNew');
  expect(win.get('txtChange').text).toContain(`]${change}[`);
  const golden = (['btnSell', 'btnUse'] as const).filter(
    (name) => card.get(name).pages('rank').selectedPage === 'best',
  );
  expect(golden).toEqual([best]);
  const { total } = userInfo;
  // Puts the piece on in the model itself, so the number in the window is checked against the
  // change of power that really follows.
  userInfo.leader!.resetEquipment(userInfo, drawn);
  expect(userInfo.total - total).toBe(Number(change));
});

test('cards grow with their affixes, and shrink again', () => {
  const effects = { buff1: 'crit', buff2: 'poison', buff3: 'blood', buff4: 'cure' };
  const values = { buff1Val: 5, buff2Val: 5, buff3Val: 5, buff4Val: 5 };
  // The same window is filled three times, without affixes, with four and without again, so a
  // height left over from the second round would show in the third.
  const heights = [{}, { ...effects, ...values }, {}].map((piece) => {
    const win = compare({}, piece);
    expect(win.get('cmpOld').height).toBe(win.get('cmpNew').height);
    const text = win.get('cmpNew').get('txtBuff');
    expect(text.y + text.height).toBeLessThan(win.get('cmpNew').height);
    return win.height;
  });
  expect([heights[0], heights[1] > heights[0]]).toEqual([heights[2], true]);
});

// ---- Level

const rates = [9, 10, [0.125, 0.875], [0.05, 0.95]] as const;

function openLevel(...raise: [status: number, price: number, duration: number]): ComponentMap['cmpLotteryLv'] {
  // Opens the window directly with a ready LevelInfo instead of going through SLOTLV_SHOW, which
  // would need an answer from the server.
  App.ViewManager.openWin(SlotLv, userInfo, ...rates, ...raise);
  wait();
  return rootOf(SlotLv, 'cmpLotteryLv');
}

test.each([
  [499, 'btnLvUp'],
  [500, 'btnLvUpD'],
] as const)('at a price of %d the player with 500 gold sees %s', (price, button) => {
  // Status 6 stands for no raise under way, so the price shows; the tests of the countdown pass 5.
  // The 1800 seconds appear as 00:30:00, and the odds 0.125 and 0.95 as 12.5% and 95%.
  const win = openLevel(6, price, 1800);
  const parts = ['btnLvUp', 'btnLvUpD', 'cmpNeedGold', 'cmpUpgrading'] as const;
  expect(parts.filter((part) => win.get(part).visible)).toEqual([button, 'cmpNeedGold']);
  expect(win.get(button).get('txtTime').text).toBe('00:30:00');
  expect(win.get('cmpSlotOdds').get('txtCurPer1').text).toBe('12.5%');
  expect(win.get('cmpSlotOdds').get('txtNextPer2').text).toBe('95%');
});

test('gold that comes while the window is open counts', () => {
  const win = openLevel(6, 500, 1800);
  // One more than the price of 500, and so the first amount that is enough.
  userInfo.gold = 501;
  slot.applyFunc(GameConst.COMMON_REFRESH_CURRENCY);
  expect([win.get('btnLvUp').visible, win.get('btnLvUpD').visible]).toEqual([true, false]);
  App.ViewManager.getView<SlotLvWin>(SlotLv)!.showUpgrading(3);
  // The gold would still suffice, but while a raise runs the refresh must not bring btnLvUp back.
  slot.applyFunc(GameConst.COMMON_REFRESH_CURRENCY);
  expect([win.get('btnLvUp').visible, win.get('cmpUpgrading').visible]).toEqual([false, true]);
});

test('from level 10 on nobody knows the next odds', () => {
  // Odds for the next level are passed in, yet the window has to show the question marks in their
  // place.
  App.ViewManager.openWin(SlotLv, userInfo, 10, 11, [1], [1], 6, 1, 1);
  expect(rootOf(SlotLv, 'cmpLotteryLv').get('cmpSlotOdds').get('txtNextPer1').text).toBe('??');
});

test('a raise counts down once, and asks for the level at its end', () => {
  const win = openLevel(5, 1, 60);
  // Replaces the countdown of 60 seconds. After 2 of the new 3 seconds 1 is left, which is also
  // what the button sends on; the end is then reported a single time.
  App.ViewManager.getView<SlotLvWin>(SlotLv)!.showUpgrading(3);
  machine.advance(2000);
  const button = win.get('cmpUpgrading').get('btnSpeedUp');
  expect([button.get('txtTime').text, told.mock.calls]).toEqual(['00:00:01', []]);
  tap(button);
  machine.advance(5000);
  expect(told.mock.calls).toEqual([['SLOTLV_SHOW_SPEEDUP', 1], ['SLOTLV_SHOW']]);
  // Opened anew with 60 seconds and closed by a tap beside it: 100 seconds later the number of
  // messages is still 2, because closing has stopped the countdown.
  openLevel(5, 1, 60);
  tapAt(5, 5);
  machine.advance(100_000);
  expect([isShow(SlotLv), told.mock.calls.length]).toEqual([false, 2]);
});

test('a raise goes on while the game sleeps', () => {
  const win = openLevel(5, 1, 700);
  // The clock jumps by 600 seconds without any timer running, as in sleep. With the second that
  // follows, 601 of 700 seconds are gone and 99 remain, shown as 00:01:39.
  machine.time += 600_000;
  machine.advance(1000);
  expect(win.get('cmpUpgrading').get('btnSpeedUp').get('txtTime').text).toBe('00:01:39');
});

// ---- Speeding up

function speedUp(...args: unknown[]): (button?: 'btnSub' | 'btnAdd' | 'btnMin' | 'btnMax' | 'btnUse') => string[] {
  App.ViewManager.openWin(SPEED_UP, ...args);
  wait();
  const win = rootOf(SPEED_UP, 'cmpSpeedUp');
  // The tip is replaced by a stub, so its code can be read without a tip appearing on the screen.
  const tips = vi.spyOn(App.ViewManager.getView(SPEED_UP)!, 'showTipByCode').mockReturnValue();
  return (button) => {
    // Cleared before the tap, so a code in the result belongs to this press. Called without a
    // button, the function just reads the count and the time.
    tips.mockClear();
    if (button) tap(button === 'btnUse' ? win.get(button) : win.get('cmpUseVal').get(button));
    const tip = tips.mock.lastCall?.[0];
    const shown = [win.get('cmpUseVal').get('txtVal').text, win.get('cmpNotice').get('txtTime').text];
    return tip ? [...shown, String(tip)] : shown;
  };
}

// A ticket is worth 300 seconds, so 301 seconds need two. With 5 tickets a third is refused with
// 28011; with 1 the count stays at 1 without a tip; with none both buttons give 28012.
test.each([
  [5, ['2', '600秒'], ['2', '600秒', '28011']],
  [1, ['1', '300秒'], ['1', '300秒']],
  [0, ['0', '0秒', '28012'], ['0', '0秒', '28012']],
])('of %d tickets a wait of 301 seconds takes as many as it needs', (owned, atMost, beyond) => {
  const press = speedUp(owned, 301, 'b1', 'slot');
  expect([press(), press('btnMax'), press('btnAdd')]).toEqual([['0', '0秒'], atMost, beyond]);
  press('btnUse');
  // The count goes out together with the two values the window was opened with. Without a ticket
  // nothing is sent and the window stays open.
  expect(told.mock.calls).toEqual(owned ? [[Number(atMost[0]), 'b1', 'slot']] : []);
  expect(isShow(SPEED_UP)).toBe(!owned);
});

test('the least is no ticket', () => {
  const press = speedUp(5, 700, undefined, 'slot');
  press('btnMax');
  expect(press('btnMin')).toEqual(['0', '0 秒']);
});

test('a ticket that time has made needless stays with the player', () => {
  const press = speedUp(5, 302, undefined, 'slot');
  press('btnMax');
  // 302 seconds needed two tickets; 3 seconds later 299 remain, for which one is enough, so the
  // chosen count drops by itself.
  machine.advance(3000);
  expect(press()).toEqual(['1', '300秒']);
  machine.advance(400_000);
  expect(press()).toEqual(['0', '0秒']);
  expect(rootOf(SPEED_UP, 'cmpSpeedUp').get('txtCostTime').text).toBe('00:00:00');
});

test('a building starts with all that help; without any the button rests', () => {
  // 2000 seconds would take seven tickets, so the window starts with both that the player owns,
  // worth 600 seconds. For a lottery it starts at 0 instead.
  const press = speedUp(2, 2000, 'camp', 'building');
  expect(press()).toEqual(['2', '00:10:00']);
  press('btnMin');
  expect(rootOf(SPEED_UP, 'cmpSpeedUp').get('btnUse').enabled).toBe(false);
});

// ---- Automatic drawing

test('what automatic drawing keeps is chosen from menus, which any tap closes', () => {
  userInfo.autoSlot = true;
  slot.applyFunc(GameConst.SLOT_SHOW_AUTO);
  wait();
  const win = rootOf(SlotAuto, 'cmpAutoLottery');
  // An open menu is a child of the window under its label, so finding null afterwards proves that
  // the choice has closed it.
  const choose = (button: 'btnEquipmentLv' | 'btnBuff2', menu: string, index: number) => {
    tap(win.get(button));
    tap((win.getChildByLabel(menu) as ComponentMap['cmpBuffOptGroup']).get('listItem').cellAt(index)!);
    expect(win.getChildByLabel(menu)).toBeNull();
  };
  // The lists count from 0 but the stored equipment from 1: index 3 is saved as 4, and index 5
  // further down as 6.
  choose('btnEquipmentLv', 'cmpEquimentOptGroup', 3);
  choose('btnBuff2', 'cmpBuffOptGroup', 2);
  expect([win.get('btnEquipmentLv').title, win.get('btnBuff2').title]).toEqual(['稀有及以上', '攻击']);
  tap(win.get('btnSet'));
  // btnSet saves the choice and ends automatic drawing that was on, without starting a draw;
  // btnStart below saves as well, but switches it on and sends SLOT.
  expect([userInfo.autoSlot, label, told.mock.calls]).toEqual([false, 'auto', []]);
  expect(JSON.parse(machine.stored.get('autoLotteryCfg')!)).toMatchObject({ equipment: 4, buff1: '', buff2: 'atk' });
  slot.applyFunc(GameConst.SLOT_SHOW_AUTO);
  wait();
  choose('btnEquipmentLv', 'cmpEquimentOptGroup', 5);
  tap(win.get('btnStart'));
  expect([userInfo.autoSlot, label, told.mock.calls]).toEqual([true, 'stop', [['SLOT']]]);
  // buff2 was not chosen again after the window was asked for a second time, so the earlier choice
  // must have been kept.
  expect(JSON.parse(machine.stored.get('autoLotteryCfg')!)).toMatchObject({ equipment: 6, buff2: 'atk' });
});

// Broken JSON, a value that is no record, and a record whose fields have the wrong types.
// storedFilter merely casts what it has parsed, so the window itself must cope with such fields
// and still open.
test.each(['{', '5', '{"equipment":"x","buff1":{},"auto":1}'])('the stored filter %o does no harm', (text) => {
  machine.stored.set('autoLotteryCfg', text);
  slot.applyFunc(GameConst.SLOT_SHOW_AUTO);
  expect(isShow(SlotAuto)).toBe(true);
});
