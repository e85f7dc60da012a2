/*
 * Drives the slot controller through the messages that scenes and windows send, and checks what
 * comes out: questions to the server, messages, tips, open windows and stored pieces. Storage and
 * clock belong to a machine that the tests move by hand, and a question stays open until a test
 * replies to it. Each test gets a fresh controller, player and connection, while the shared App
 * registries are emptied afterwards. Connecting again in the middle of a test stands for a cut.
 */
import { Container } from 'pixi.js';
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { SceneConsts } from '#consts/SceneConsts';
import { ViewConst } from '#consts/ViewConst';
import { DramaUtils } from '#drama/DramaUtils';
import { ManualPlatform } from '#engine/ManualPlatform';
import { resources } from '#engine/ResourceStore';
import { stage } from '#engine/Stage';
import { App } from '#framework/App';
import { BaseController } from '#framework/BaseController';
import { BaseScene } from '#framework/BaseScene';
import { SlotController } from '#growth/slot/SlotController';
import { AccessoryInfo } from '#model/AccessoryInfo';
import { JoinerInfo } from '#model/JoinerInfo';
import { UserInfo } from '#model/UserInfo';
import type { Answer } from '#net/Answer';
import { useGameScreens } from '#test/gameScreens';
import { OpenQuestions } from '#test/OpenQuestions';

const { SLOT_SET_VAL, SLOT_SHOW_ITEM, SLOT_ENABLE_LOTTERY, SLOT_SET_AUTO_LABEL, COMMON_REFRESH_CURRENCY } = GameConst;

/** What the running scene and the hub have heard. */
let heard: unknown[][] = [];

/**
 * Reads the variable heard at each call, so a test may replace the array to forget what came
 * before.
 */
class Listener extends BaseController {
  override applyFunc(...message: unknown[]): undefined {
    heard.push(message);
    return undefined;
  }
}

/**
 * This piece comes to a total of 170 and goes to the weapon place; the worn totals 90, 169 and 170
 * further down are chosen around that number.
 */
const sword = { id: 71, itemId: '10011001', quality: 3, lv: 4, hp: 50, atk: 20 };
const cloak = { ...sword, id: 72, itemId: '10031001', atk: 0, def: 9 };
/**
 * The given answer is spread last and wins over the defaults, so { prop: undefined } makes an
 * answer without a piece.
 */
const lottery = (answer: Answer = {}) => ({ code: 200, lottery: 7, prop: sword, ...answer });
const failed = { error: true, code: 500 };

let machine: ManualPlatform;
let restore: () => void;
let questions: OpenQuestions;
let userInfo: UserInfo;
let slot: SlotController;
let tips: unknown[];

beforeAll(useGameScreens);
beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  for (const name of ['Explore', 'Dispatch', 'Newbie'] as const) {
    App.ControllerManager.register(ControllerConst[name], new Listener());
  }
  App.SceneManager.register(SceneConsts.Explore, new (class extends BaseScene {})());
  App.SceneManager.runScene(SceneConsts.Explore);
  slot = new SlotController();
  tips = [];
  // Keeps the codes in order instead of showing them, so a test can tell that a tip came and also
  // that none came twice.
  vi.spyOn(slot.view, 'showTipByCode').mockImplementation((code) => void tips.push(code));
  connect();
  userInfo = Object.assign(new UserInfo(), { leader: new JoinerInfo(), lottery: 8, gold: 100 });
  slot.applyFunc(GameConst.SLOT_INITED, userInfo);
  // Drops what the setup itself has sent, so that a test starts with an empty list.
  heard = [];
});
afterEach(() => {
  App.ViewManager.closeAll();
  // Closing alone leaves the views in the manager's private map; emptying it keeps one test's
  // windows from being found by the next.
  (Reflect.get(App.ViewManager, 'views') as Map<number, unknown>).clear();
  App.ControllerManager.clear();
  App.SceneManager.clear();
  restore();
});

/**
 * Replaces both the client and the list of questions, so a later reply can only answer what was
 * asked over the new connection.
 */
function connect(): void {
  questions = new OpenQuestions(machine);
  App.pomelo = questions.client;
}

const draw = () => slot.applyFunc(GameConst.SLOT);
const use = (item: object = { id: 71 }) => slot.applyFunc(GameConst.SLOT_USE, item);
const sell = (item: object = { id: 71 }) => slot.applyFunc(GameConst.SLOT_SELL, item);
/**
 * The index counts the questions still open, oldest first. An answered one leaves the list, while
 * one that has merely timed out stays and can be answered late.
 */
const reply = (answer: Answer, index = 0) => questions.reply(answer, index);
const routes = () => questions.methods;
/**
 * Gives null when nothing is stored, but also when two pieces are, because a list has no id of its
 * own.
 */
const kept = () => JSON.parse(machine.stored.get('lottery') ?? 'null')?.id ?? null;
/**
 * Empties the list as it reads, so each call gives only what came since the last one. shown() goes
 * through it and uses up the other messages too.
 */
const messages = () => heard.splice(0).map(([message]) => message);
const shown = () => messages().filter((message) => message === SLOT_SHOW_ITEM).length;

const isOpen = (name: keyof typeof ViewConst) => App.ViewManager.isShow(ViewConst[name]);

/** The scene has let the piece appear and offers it. */
const offer = () => slot.applyFunc(GameConst.SLOT_SHOWN);

function drawSword(): void {
  draw();
  reply(lottery());
  offer();
  heard = [];
}

// ---- Drawing

test('the window of a piece never covers a story', () => {
  resources.put('gameDrama', { talk: [{ type: 1, side: 'left', avatar: '', name: '', lines: '…', voice: '' }] });
  const scene = stage.addChild(new Container());
  const story = new DramaUtils(scene, 'talk', '');
  story.init(userInfo);
  story.show();
  drawSword();
  expect(isOpen('SlotEquipmentNew')).toBe(false);
  // The offer was put off, not dropped: when the story's scene leaves the stage the window opens
  // without a second SLOT_SHOWN.
  scene.removeFromParent();
  expect(isOpen('SlotEquipmentNew')).toBe(true);
});

test('a drawn piece is kept, counted and shown with its power', () => {
  draw();
  reply(lottery());
  expect(heard).toEqual([
    [SLOT_SET_VAL, 7],
    [SLOT_SHOW_ITEM, { ...sword, type: 'equipment', total: 170 }],
  ]);
  // A single piece is stored as a plain object, equal to the one sent to the scene, its computed
  // total included.
  expect([userInfo.lottery, JSON.parse(machine.stored.get('lottery')!)]).toEqual([7, heard[1][1]]);
});

test('there is one piece at a time, however often the player asks', () => {
  draw();
  draw();
  expect(routes()).toEqual(['lottery']);
  reply(lottery());
  draw();
  expect([shown(), routes()]).toEqual([1, []]);
  offer();
  draw();
  // The offer has ended the appearing, so this draw shows the same piece again. The 1 is a new
  // showing, since the count before it emptied the list.
  expect([shown(), routes()]).toEqual([1, []]);
});

test('whoever leaves before his piece has appeared gets it when he is back, and nothing is done about it meanwhile', () => {
  userInfo.autoSlot = true;
  draw();
  reply(lottery());
  slot.applyFunc(GameConst.SLOT_REST);
  offer();
  draw();
  // The one showing dates from the answer before the rest. While resting, the offer returns early
  // and the draw only enables the button, so even automatic drawing decides nothing.
  expect([shown(), routes()]).toEqual([1, []]);
  slot.applyFunc(GameConst.SLOT_RESUME);
  expect([shown(), routes()]).toEqual([1, []]);
});

test('a draw that is answered after a defeat waits for the next exploration', () => {
  draw();
  slot.applyFunc(GameConst.SLOT_REST);
  reply(lottery());
  // The answer is still booked during the rest, so the piece is kept, but show returns early and
  // the scene hears nothing of it.
  expect([shown(), kept()]).toEqual([0, 71]);
  slot.applyFunc(GameConst.SLOT_RESUME);
  expect(shown()).toBe(1);
});

test.each<[string, number, boolean, string[]]>([
  ['with a piece that waits', 71, false, []],
  ['with automatic drawing', 0, true, ['lottery']],
  ['with neither', 0, false, []],
])('an exploration that begins %s', (_, id, autoSlot, asked) => {
  if (id) machine.stored.set('lottery', JSON.stringify(sword));
  userInfo.autoSlot = autoSlot;
  slot.applyFunc(GameConst.SLOT_RESUME);
  // Automatic drawing resumes through draw, which asks only if no piece is kept. By hand, a kept
  // piece is shown and nothing is asked.
  expect([shown(), routes()]).toEqual([id ? 1 : 0, asked]);
});

// Only 26001 sets the count to 0; the other two leave it at 8. For a draw 26006 is an ordinary
// failure, although it lies in the range that settles a use or sale.
test.each([
  [26001, 0],
  [500, 8],
  [26006, 8],
])('a draw that fails with %d ends automatic drawing and says why', (code, draws) => {
  userInfo.autoSlot = true;
  draw();
  reply({ error: true, code });
  expect([tips, userInfo.autoSlot, userInfo.lottery]).toEqual([[code], false, draws]);
  // Setting the count to 0 sends SLOT_SET_VAL first; the two messages that follow come from stop
  // in all three cases.
  expect(messages()).toEqual([...(draws ? [] : [SLOT_SET_VAL]), SLOT_SET_AUTO_LABEL, SLOT_ENABLE_LOTTERY]);
});

test('after a silence the player draws again; of two pieces that come after all he gets both, one by one', () => {
  draw();
  machine.advance(8000);
  // The timeout reports 500, ends automatic drawing and asks for the stock. The unanswered draw
  // stays at index 0, which is why the replies that follow use index 1.
  expect([tips, messages()]).toEqual([[500], [SLOT_SET_AUTO_LABEL, SLOT_ENABLE_LOTTERY]]);
  // It may have cost a soul.
  reply({ val: 7 }, 1);
  expect(userInfo.lottery).toBe(7);
  draw();
  reply(lottery({ lottery: 6, prop: cloak }), 1);
  offer();
  heard = [];
  reply(lottery());
  // The late answer is booked without being shown, and its older count of 7 does not replace the 6
  // of the later draw.
  expect([shown(), userInfo.lottery]).toEqual([0, 6]);
  expect(JSON.parse(machine.stored.get('lottery')!)).toMatchObject([{ id: 72 }, { id: 71 }]);
  sell({ id: 72 });
  reply({ code: 200, gold: 1 });
  draw();
  // With the cloak sold, the sword is the only piece left, so the draw shows it instead of asking
  // the server.
  expect([shown(), kept(), routes()]).toEqual([1, 71, []]);
});

test('a piece that the server tells of twice counts once', () => {
  draw();
  machine.advance(8000);
  reply({ val: 7 }, 1);
  draw();
  reply(lottery(), 1);
  offer();
  use();
  reply({ code: 200 }, 1);
  expect([shown(), kept()]).toEqual([1, null]);
  // The first draw answers late with piece 71, whose id is now the settled one. takeDraw therefore
  // does not keep it, or the player could decide about it a second time.
  reply(lottery());
  expect([shown(), kept(), routes()]).toEqual([0, null, []]);
});

test.each<[string, Answer, unknown]>([
  ['no piece', { prop: undefined }, null],
  ['a piece without an id', { prop: { itemId: '10011001' } }, null],
  ['a text in place of a piece', { prop: '71' }, null],
  ['an unknown piece', { prop: { id: 'x', itemId: '999' } }, 'x'],
  ['no count', { lottery: 'x' }, 71],
  ['texts for numbers', { lottery: '6', prop: { ...sword, hp: '50', atk: 'much' } }, 71],
])('a draw that brings %s leaves the player a way on', (_, answer, id) => {
  draw();
  reply(lottery(answer));
  expect([kept(), tips, userInfo.lottery > 0]).toEqual([id, id ? [] : [500], true]);
  if (id) offer();
  draw();
  // With a piece, one showing follows the answer and another the second draw, and no question is
  // open. Without one, the second draw asks the server again.
  expect([routes().length, shown()]).toEqual(id ? [0, 2] : [1, 0]);
});

// None of these texts yields a piece with an id, whether they fail to parse or parse to something
// else, so the draw asks the server instead of stopping.
test.each(['', '{', '[]', 'null', '5', '{"id":null}', '{"name":"x"}'])('the stored text %o is no piece', (text) => {
  machine.stored.set('lottery', text);
  draw();
  expect(routes()).toEqual(['lottery']);
});

// ---- What becomes of a piece that has appeared

const filterOf = (quality: number, buff = '') => slot.applyFunc(GameConst.SLOT_SET_AUTO, quality, buff);

// The drawn piece has quality 3, total 170 and the affix crit. Automatic drawing needs a strictly
// higher total than the worn one: 169 leads to use, 170 to a sale.
test.each<[string, { auto?: boolean; worn?: number; filter?: [quality: number, buff?: string] }, string]>([
  ['by hand into a free place', {}, 'SlotEquipmentNew'],
  ['by hand beside a worn one', { worn: 90 }, 'SlotEquipmentRep'],
  ['by itself into a free place', { auto: true }, 'useLottery'],
  ['by itself, better', { auto: true, worn: 169 }, 'useLottery'],
  ['by itself, as good', { auto: true, worn: 170 }, 'sellLottery'],
  ['by itself, of too low a quality', { auto: true, filter: [4] }, 'sellLottery'],
  ['by itself, with a wanted affix', { auto: true, filter: [1, 'crit'] }, 'useLottery'],
  ['by itself, without one', { auto: true, filter: [1, 'blood'] }, 'sellLottery'],
])('a piece that is drawn %s', (_, { auto = false, worn, filter }, result) => {
  if (worn) userInfo.leader!.equipments.weapon = Object.assign(new AccessoryInfo(), sword, { total: worn });
  userInfo.autoSlot = auto;
  draw();
  reply(lottery({ prop: { ...sword, buff1: 'crit' } }));
  // What was chosen last counts.
  filterOf(9, 'cure');
  filterOf(...(filter ?? [1]));
  offer();
  const windows = (['SlotEquipmentNew', 'SlotEquipmentRep'] as const).filter(isOpen);
  // Windows and questions are joined into one list, so a case fails if it both opens a window and
  // decides by itself.
  expect([...windows, ...routes()]).toEqual([result]);
  if (!auto) return;
  reply({ code: 200, gold: 1 });
  // offer asked for the next draw while the decision was still open; it goes out only now that the
  // decision is answered.
  expect(routes()).toEqual(['lottery']);
});

test('a tap in the moment before the exploration has begun leaves the button alive', () => {
  slot.applyFunc(GameConst.SLOT_REST);
  draw();
  expect([routes(), heard]).toEqual([[], [[SLOT_ENABLE_LOTTERY, true]]]);
});

test('a defeat closes the windows of a drawn piece', () => {
  drawSword();
  expect(isOpen('SlotEquipmentNew')).toBe(true);
  slot.applyFunc(GameConst.SLOT_REST);
  // Only the window goes; the piece stays undecided in the store and can be offered again.
  expect([isOpen('SlotEquipmentNew'), kept()]).toEqual([false, 71]);
});

// ---- Use and sale

test('a worn piece takes its place on the leader, and its power counts', () => {
  drawSword();
  use();
  expect(questions.of('useLottery')).toEqual([{ id: 71 }]);
  reply({ code: 200, prop: sword, gold: '250' });
  expect([kept(), userInfo.gold, userInfo.leader!.equipments.weapon.atk, userInfo.total]).toEqual([null, 250, 20, 170]);
  // wear runs before takeBalances, so the currency message comes last. The 0 is the power before
  // the sword was put on.
  expect(heard).toEqual([
    [GameConst.SLOT_WORN, sword],
    [GameConst.COMMON_REFRESH_TOTAL],
    [GameConst.DISPATCH_SHOW_TOTAL_CHG, 0],
    [COMMON_REFRESH_CURRENCY],
  ]);
});

test('a piece that is worn once the player has left shows in the power of the next screen', () => {
  drawSword();
  use();
  App.ControllerManager.register(ControllerConst.Home, new Listener());
  App.SceneManager.register(SceneConsts.Home, new (class extends BaseScene {})());
  App.SceneManager.runScene(SceneConsts.Home);
  reply({ code: 200, prop: sword });
  // The question was asked in one scene and answered in another: the power is booked all the same,
  // and the message reaches the screen that runs when the answer comes.
  expect(heard).toContainEqual([GameConst.COMMON_REFRESH_TOTAL]);
});

test('a sale brings gold; an answer without it changes none', () => {
  drawSword();
  sell();
  reply({ code: 200, gold: 130 });
  expect([kept(), userInfo.gold, messages()]).toEqual([null, 130, [COMMON_REFRESH_CURRENCY]]);
  draw();
  reply(lottery({ prop: cloak }));
  use({ id: 72 });
  reply({ code: 200, prop: cloak });
  // The second answer has no gold, so the 130 of the sale stands, and the cloak goes to armor and
  // not to the sword's place.
  expect([userInfo.gold, userInfo.leader!.equipments.armor.def]).toEqual([130, 9]);
});

// 26002 and 26007 are the two ends of the refusal range and drop the piece. 26001 lies just below
// it and, like 500 and 501, leaves the piece for another try.
test.each([
  [26002, null, 0],
  [26007, null, 0],
  [26001, 71, 1],
  [500, 71, 1],
  [501, 71, 1],
])('a sale that fails with %d leaves the piece %s', (code, id, again) => {
  drawSword();
  sell();
  reply({ error: true, code });
  expect([kept(), tips, userInfo.gold]).toEqual([id, [code], 100]);
  draw();
  // A piece that is still kept is shown again by the draw; after a refusal the draw asks for a new
  // one, and nothing is shown yet.
  expect(shown()).toBe(again);
});

test('only the piece itself is forgotten', () => {
  drawSword();
  // No kept piece has the id 5, so decide falls back on the item itself. Only that id can be
  // dropped by the answer, and 71 stays.
  sell({ id: 5 });
  reply({ code: 200, gold: 1 });
  expect(kept()).toBe(71);
});

test('a decision is taken once: further taps and late answers change nothing', () => {
  drawSword();
  use();
  sell();
  expect(routes()).toEqual(['useLottery']);
  machine.advance(8000);
  expect(kept()).toBe(71);
  sell();
  // This is the late answer to the use, and it settles the piece. The refusal after it belongs to
  // the sale, whose decision is no longer the current one, so it brings no tip.
  reply({ code: 200, prop: sword });
  reply({ error: true, code: 26002 });
  use();
  expect([kept(), tips, routes(), userInfo.gold]).toEqual([null, [500], [], 100]);
});

test('what the leader has put on unheard is his, though the player wants to sell it afterwards', () => {
  drawSword();
  use();
  machine.advance(8000);
  sell();
  // Index 1 is the sale, as the use is still unanswered at 0. The silence marked the piece as
  // perhaps worn, so this refusal is taken as proof that the use succeeded, and no second tip
  // appears.
  reply({ error: true, code: 26002 }, 1);
  expect([kept(), tips, userInfo.leader!.equipments.weapon?.atk]).toEqual([null, [500], 20]);
});

test('the next draw waits until the piece is worn, and is given up when it is not', () => {
  userInfo.autoSlot = true;
  drawSword();
  // Automatic drawing has already decided at the offer inside drawSword, so this use meets an open
  // decision and changes nothing.
  use();
  draw();
  expect(routes()).toEqual(['useLottery']);
  reply({ code: 200, prop: sword });
  expect(routes()).toEqual(['lottery']);
  reply(lottery({ prop: cloak }));
  sell({ id: 72 });
  draw();
  heard = [];
  reply(failed);
  // The failed sale clears the waiting draw along with automatic drawing, so no question follows
  // and the cloak stays kept.
  expect([routes(), kept(), userInfo.autoSlot]).toEqual([[], 72, false]);
  expect(messages()).toEqual([SLOT_SET_AUTO_LABEL, SLOT_ENABLE_LOTTERY]);
});

// In the second case the sale was done before the cut. The refusal of the repeated question counts
// as settled without a tip, and the extra answer is for the balances that are then asked for.
test.each<[string, Answer[]]>([
  ['has not heard of', [{ code: 200, gold: 130 }]],
  ['has done', [{ error: true, code: 26002 }, { gold: 130 }]],
])('after a cut, a sale that the server %s is settled', (_, answers) => {
  drawSword();
  sell();
  connect();
  slot.onServerClient();
  expect([routes(), questions.of('sellLottery')]).toEqual([['sellLottery'], [{ id: 71 }]]);
  // The scene opens anew and finds the piece still kept.
  slot.applyFunc(GameConst.SLOT_REST);
  // The decision is still open, so resuming does not show the piece again although it is in the
  // store.
  slot.applyFunc(GameConst.SLOT_RESUME);
  for (const answer of answers) reply(answer);
  // Longer than the patience of 8000 ms, so a question left over from either connection would have
  // shown itself by a tip.
  machine.advance(10_000);
  expect([kept(), userInfo.gold, tips, routes(), shown()]).toEqual([null, 130, [], [], 0]);
});

test('after a cut the player draws anew, and hears nothing of the lost draw', () => {
  draw();
  connect();
  slot.onServerClient();
  machine.advance(10_000);
  draw();
  // Unlike a decision, a lost draw is not sent again by itself; it also neither blocks the next
  // draw nor reports a timeout.
  expect([routes(), tips]).toEqual([['lottery'], []]);
});

test('another account is not held up by what the former one has left', () => {
  drawSword();
  sell();
  slot.onAccountChange();
  connect();
  slot.onServerClient();
  // PieceDraws resets only its own fields on a change of account, so the test takes the stored
  // piece away itself.
  machine.stored.delete('lottery');
  draw();
  expect(routes()).toEqual(['lottery']);
});

// ---- The level

const rates = { curLv: 3, nextLv: 4, cur: [0.8, 0.18], next: [0.7, 0.24], status: 6, price: 90, duration: 3600 };

test('a raise that is over is told to the exploration, and celebrated where it is seen', () => {
  slot.applyFunc(GameConst.SLOTLV_SHOW);
  reply({ ...rates, up: 1 });
  expect([isOpen('SlotLv'), userInfo.lotteryLv]).toEqual([true, 3]);
  // up is 1 here as well, yet no SLOT_REFRESH_LV is sent. It comes with the second answer, which
  // raises the level from 3 to 4 while the windows are open.
  expect(heard).toEqual([[GameConst.COMMON_REFRESH_LOTTERY_UPGRADE, 3, false]]);
  slot.applyFunc(GameConst.SLOTLV_SHOW_SPEEDUP, 700);
  reply({ val: 3 });
  expect(isOpen('SlotLvSpeedUp')).toBe(true);
  heard = [];
  slot.applyFunc(GameConst.SLOTLV_SHOW);
  reply({ ...rates, curLv: 4, up: 1 });
  expect([isOpen('SlotLvSpeedUp'), userInfo.lotteryLv]).toEqual([false, 4]);
  expect(heard).toEqual([
    [GameConst.COMMON_REFRESH_LOTTERY_UPGRADE, 4, false],
    [GameConst.SLOT_REFRESH_LV, 4],
  ]);
});

test('a raise is bought once; a ticket moves its end', () => {
  slot.applyFunc(GameConst.SLOTLV_SHOW);
  reply(rates);
  heard = [];
  slot.applyFunc(GameConst.SLOTLV_UPGRADE);
  slot.applyFunc(GameConst.SLOTLV_UPGRADE);
  expect(routes()).toEqual(['buyLotteryLv']);
  reply({ gold: 10, duration: 3600 });
  // The price of 90 leaves 10 of the 100 gold, and the server's figure is what is booked.
  expect([userInfo.gold, messages()]).toEqual([
    10,
    [COMMON_REFRESH_CURRENCY, GameConst.COMMON_REFRESH_LOTTERY_UPGRADE],
  ]);
  slot.applyFunc(GameConst.COMMON_SPEED_UP, 2, '', 'slot');
  expect(questions.list[0].body).toEqual({ val: 2 });
  reply({ ...rates, up: 0, status: 5, duration: 3000 });
  const win = App.ViewManager.getView(ViewConst.SlotLv)!.getRootUI()!;
  // The new duration of 3000 seconds replaces the 3600 and reads as 50 minutes, as the clock has
  // not moved meanwhile.
  expect(win.get('cmpUpgrading').get('btnSpeedUp').get('txtTime').text).toBe('00:50:00');
});

test('a level that is told too late opens nothing on another screen', () => {
  slot.applyFunc(GameConst.SLOTLV_SHOW);
  App.SceneManager.register(SceneConsts.Home, new (class extends BaseScene {})());
  App.SceneManager.runScene(SceneConsts.Home);
  reply(rates);
  // The level is booked even so; only the window is held back, because another scene runs when the
  // answer arrives.
  expect([isOpen('SlotLv'), userInfo.lotteryLv]).toEqual([false, 3]);
});

test('the filter of automatic drawing is kept with its defaults', () => {
  slot.applyFunc(GameConst.SLOT_SET_AUTO);
  // Affixes that were not passed are undefined, and JSON.stringify leaves such keys out; empty
  // strings, as in the next call, are stored.
  expect(machine.stored.get('autoLotteryCfg')).toBe('{"equipment":1,"speed":6,"auto":true}');
  slot.applyFunc(GameConst.SLOT_SET_AUTO, 4, 'crit', '', '', 'none', 6, false);
  expect(machine.stored.get('autoLotteryCfg')).toBe(
    '{"equipment":4,"buff1":"crit","buff2":"","buff3":"","buff4":"none","speed":6,"auto":false}',
  );
});
