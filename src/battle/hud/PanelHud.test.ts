import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import type { BaseCombatView } from '#battle/BaseCombatView';
import type { TaskRecord } from '#battle/BattleHud';
import { PanelHud } from '#battle/hud/PanelHud';
import { GameConst } from '#consts/GameConst';
import { MainHeader } from '#display/MainHeader';
import { ManualPlatform } from '#engine/ManualPlatform';
import { stage } from '#engine/Stage';
import type { AccessoryInfo } from '#model/AccessoryInfo';
import { UserInfo } from '#model/UserInfo';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';
import { PlainController } from '#test/PlainController';
import { tap } from '#test/tap';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

let machine: ManualPlatform;
let restore: () => void;
let panel: ComponentMap['panelBattle'];
let hud: PanelHud;
/**
 * Just the members that these tests reach through the HUD; the cast below hides the rest from the
 * compiler, so a test that goes further has to add what it needs.
 */
const battle = {
  _userInfo: new UserInfo(),
  applyFunc: vi.fn(),
  applyControllerFunc: vi.fn(),
  slot: vi.fn(),
  showEquipmentItemWin: vi.fn(),
};

beforeAll(async () => {
  await useGameScreens();
  useGameTables();
});
beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  vi.clearAllMocks();
  // clearAllMocks() forgets calls but not data, so the user info is replaced as well; otherwise
  // gold or an amulet would carry over into the next test.
  battle._userInfo = new UserInfo();
  panel = stage.addChild(createComponent('panelBattle'));
  hud = new PanelHud(
    battle as unknown as BaseCombatView,
    panel,
    new MainHeader(new PlainController(), panel.get('cmpEntry')),
  );
});
afterEach(() => {
  stage.removeChildren();
  restore();
});

/**
 * An enemy task at 3 of 5, neither finished nor fetched. Given fields replace the defaults whole,
 * so a new bonus list isn't merged with this one.
 */
const task = (fields: Partial<TaskRecord> = {}): TaskRecord => ({
  ...{ type: 'DefeatEnemy', taskId: 'kill', id: '7', val: 5, curVal: 3, isFinished: 0, isBonus: 0 },
  bonus: [{ itemId: '702001', val: 20 }],
  ...fields,
});
const bar = () => panel.get('cmpTask');
const item = () => bar().get('cmpTaskItem');
const shown = () => [item().get('txtProg').text, bar().get('imgFinish').visible];

test('fallen enemies bring the task to its end, and one tap fetches the reward', () => {
  hud.initTask(task());
  expect(item().get('txtTask').text).toBe('击败5个敌人');
  expect(shown()).toEqual(['([color=#CC0000]3[/color]/5)', false]);
  // Not finished yet, so this tap must do nothing; the list of calls further down would show it.
  tap(bar());
  // Four fall although two are enough: 3 becomes 4, then 5, and stays there.
  for (let enemy = 0; enemy < 4; enemy++) hud.updateDefeatEnemyTask();
  expect(shown()).toEqual(['([color=#009900]5[/color]/5)', true]);
  tap(bar());
  // The first tap has already hidden the finish mark, so this one, on the inner touch area, must
  // not ask for the reward again.
  tap(item().get('imgTouch'));
  expect(battle.applyFunc.mock.calls).toEqual([[GameConst.COMMON_GET_TASK_BONUS, '7']]);
  expect(shown()[1]).toBe(false);
  // The way out takes 300 ms, so the bar is now at its far left; the next 320 ms cover the 300 ms
  // of the way back.
  playFrames(machine, 300);
  expect(bar().x).toBeCloseTo(-item().width);
  playFrames(machine, 320);
  expect(bar().x).toBe(0);
});

test('what a record leaves out or garbles shows as nothing, not as a word of the machine', () => {
  hud.initTask(task({ bonus: [{ itemId: '702001' } as never] }));
  // The reward has no val, which counts as 0; the same goes for the amulet below, whose level is
  // an object instead of a number.
  expect(item().get('cmpReward1').get('txtVal').text).toBe(' X 0');
  Object.assign(battle._userInfo, { amulet: { itemId: '707006', quality: 1, lv: {}, val: 0 } });
  hud.refreshAmulet();
  expect(panel.get('cmpItemList').get('cmpAmulet').get('txtVal').text).toBe('0级');
});

test("the server's news count for the task that shows, up to its end", () => {
  hud.initTask(task({ type: 'Lottery' }));
  // A lottery task doesn't count enemies, and the news after it belongs to another task id, so 3
  // of 5 has to stay.
  hud.updateDefeatEnemyTask();
  hud.taskPromote('other', 5, 5);
  expect(shown()).toEqual(['([color=#CC0000]3[/color]/5)', false]);
  // 7 of 5 is cut to 5, and as no verdict is handed in, reaching the maximum counts as finished.
  hud.taskPromote('kill', 5, 7);
  expect(shown()).toEqual(['([color=#009900]5[/color]/5)', true]);
  hud.initTask(null);
  expect(shown()[1]).toBe(false);
  // The next task doesn't begin with what the last one has left.
  hud.initTask(task({ curVal: 0 }));
  expect(shown()[0]).toBe('([color=#CC0000]0[/color]/5)');
});

test('an amulet that is put on in battle shows its picture, level and badge', () => {
  hud.setAmulet();
  const slot = panel.get('cmpItemList').get('cmpAmulet');
  const look = () => [slot.icon, slot.get('txtVal').text, slot.get('imgTxtBg').visible, slot.get('imgTip').visible];
  // With nothing worn, the slot shows the empty frame, no level and no badge.
  expect(look()).toEqual(['ui://QorvaneSlg/frame010', '', false, false]);
  battle._userInfo.amulet = { itemId: '707006', quality: 9, lv: 4, val: 1e6 } as AccessoryInfo;
  hud.refreshAmulet();
  expect(look()).toEqual(['ui://QorvaneSlg/707006', '4级', true, true]);
});

// The badge appears as soon as the gold equals the price, one coin less is too little, and a level
// that is just rising hides it.
test.each([
  { gold: 9_999, upgrading: false, tip: false },
  { gold: 10_000, upgrading: false, tip: true },
  { gold: 10_000, upgrading: true, tip: false },
])('with $gold gold the lottery level shows a badge: $tip (while it rises: $upgrading)', ({ gold, upgrading, tip }) => {
  Object.assign(battle._userInfo, { gold, lotteryLv: 1 });
  hud.setLotteryLv(1, upgrading);
  const button = panel.get('btnLotteryLv');
  expect([button.get('imgTip').visible, button.get('imgUpgrding').visible]).toEqual([tip, upgrading]);
});

test('a drawn item rises and opens its window, also without its clip, and the next draw may begin', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  // Without a quality the item is treated as quality 1, both for its background and for the name
  // of its clip.
  const drawn = { itemId: '10014033' } as AccessoryInfo;
  hud.enableLottery(false);
  tap(panel.get('btnLottery'));
  expect(battle.slot).not.toHaveBeenCalled();
  hud.showLotteryRstItem(drawn);
  // Covers 300 ms of growing flame and 300 ms of rising, with a frame to spare.
  playFrames(machine, 620);
  // What follows hangs on a promise as well as on frames, so each try plays a little more and
  // gives pending promises room in between.
  await vi.waitFor(() => {
    playFrames(machine, 20);
    expect(battle.showEquipmentItemWin).toHaveBeenCalledExactlyOnceWith(drawn);
  });
  expect(panel.get('cmpLotteryRst').visible).toBe(false);
  expect(panel.get('btnLottery').touchable).toBe(true);
});
