/*
 * Plays the gather cave from the finger on the button to the gold in the purse, with the real
 * controller, scene and view on a clock that moves only when a test plays frames. A finished hold
 * leaves an open question, which a test answers, refuses or leaves in silence; the outcome is then
 * read from the stage, the purse texts and the profile. Controllers and scene are registered once
 * and shared by all tests, so the hooks bring a new platform, question list and profile for each.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { SceneConsts } from '#consts/SceneConsts';
import { ManualPlatform } from '#engine/ManualPlatform';
import { stage } from '#engine/Stage';
import { App } from '#framework/App';
import { UserInfo } from '#model/UserInfo';
import type { Answer } from '#net/Answer';
import { GatherController } from '#places/gather/GatherController';
import { GatherScene } from '#places/gather/GatherScene';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';
import { OpenQuestions } from '#test/OpenQuestions';
import { PlainController } from '#test/PlainController';
import { tap } from '#test/tap';
import { touch } from '#test/touch';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import type { UIComponent } from '#ui/UIComponent';
import { uiRoot } from '#ui/uiRoot';

await useGameScreens();
useGameTables();
/**
 * Takes the place of the exploration's controller, so that leaving the cave ends in a mock that
 * records city and flag.
 */
const hub = new PlainController();
const toExplore = vi.fn();
hub.registerFunc(GameConst.DISPATCH_TO_EXPLORE, toExplore);
App.ControllerManager.register(ControllerConst.Dispatch, hub);
const gather = new GatherController();
App.ControllerManager.register(ControllerConst.Gather, gather);
App.SceneManager.register(SceneConsts.Gather, new GatherScene());

let machine: ManualPlatform;
let restore: () => void;
let questions: OpenQuestions;
let userInfo: UserInfo;
beforeEach(() => {
  // The platform has to be installed first: the question list is built on it, and the scene must
  // open with the new client already in place.
  [machine, restore] = ManualPlatform.install();
  questions = new OpenQuestions(machine);
  App.pomelo = questions.client;
  userInfo = new UserInfo();
  App.SceneManager.runScene(SceneConsts.Gather, userInfo, [], 'city003');
});
afterEach(() => {
  App.ViewManager.closeAll();
  stage.removeChildren();
  toExplore.mockClear();
  gather.onServerClient();
  // Comes last, so that the views close and the controller resets while the manual platform is
  // still installed.
  restore();
});

const panel = () => uiRoot.children[0] as ComponentMap['panelGather'];
const bar = () => panel().get('btnCheck').get('progCheck');
/**
 * The last child with that label, thus the topmost one, or undefined if none is on the stage.
 */
const shown = (name: string) => stage.children.findLast(({ label }) => label === name) as UIComponent | undefined;

/**
 * Presses the middle of the button for so long, then lets go and plays another 1500 ms. After a
 * full hold that is enough for the clip to end and the question to go out, so callers can reply at
 * once.
 */
function hold(ms: number): void {
  const { x, y, width, height } = panel().get('btnCheck').stageBox();
  touch('pointerdown', x + width / 2, y + height / 2);
  playFrames(machine, ms);
  touch('pointerup', x + width / 2, y + height / 2);
  playFrames(machine, 1500);
}

test('a button that is let go too soon searches nothing; a full second asks the server once', () => {
  // 900 ms is short of the 1000 ms hold, so letting go cancels it and empties the bar. The next
  // hold starts the search, and the third finds the phase no longer idle, which is why just one
  // question is open.
  hold(900);
  expect([bar().value, bar().visible, questions.list]).toEqual([0, true, []]);
  hold(1100);
  hold(1100);
  const question = { route: 'city.cityHandler.gather', body: { city: 'city003' } };
  expect([bar().visible, questions.list]).toMatchObject([false, [question]]);
});

test('the finds are shown, packs as coins, and lead back to the exploration', () => {
  // Two packs 701008 are worth 2000 of the coin 701001. The first two cells are checked for icon
  // and number, the lottery item through the profile.
  hold(1100);
  questions.reply({
    bonus: [
      { itemId: '701008', val: 2 },
      { itemId: '705101', val: 3, quality: 4 },
      { itemId: '703002', val: 5 },
    ],
  });
  playFrames(machine, 2500);
  const window = shown('cmpBonusWin') as ComponentMap['cmpBonusWin'];
  const cells = [0, 1].map((index) => window.get('listItem').cellAt(index) as ComponentMap['cmpItemProp088']);
  expect(cells.map((cell) => [cell.icon, cell.get('txtVal').text])).toEqual([
    ['701001', '2000'],
    ['705101', '3'],
  ]);
  const names = window.children.filter(({ label }) => label === 'findName') as UIComponent[];
  expect(names.map(({ title }) => title)).toEqual(['金币', expect.stringMatching(/./), expect.stringMatching(/./)]);
  expect(userInfo.lottery).toBe(5);
  tap(window.get('btnExit'));
  expect(toExplore).toHaveBeenCalledExactlyOnceWith('city003', true);
});

test('the gold that is found comes into the purse once it lies there', () => {
  const purse = () => panel().get('cmpCurrency').get('cmpGold').get('txtVal').text;
  hold(1100);
  questions.reply({ bonus: [{ itemId: '701008', val: 2 }] });
  playFrames(machine, 600);
  // The answer is booked at once, so the profile has 2000, while the view still holds back the
  // same 2000 and shows 0 until coins arrive.
  expect([purse(), userInfo.gold]).toEqual(['0', 2000]);
  playFrames(machine, 2000);
  expect(purse()).toBe('2000');
});

test('packs of gold fill the purse one after another, and it never loses anything', () => {
  const read = (name: 'cmpGold' | 'cmpDiamond') => Number(panel().get('cmpCurrency').get(name).get('txtVal').text);
  hold(1100);
  questions.reply({
    bonus: [
      { itemId: '701001', val: 900 },
      { itemId: '701001', val: 2700 },
      { itemId: '702001', val: 7 },
    ],
  });
  // The purse is read every 30 ms and noted when it differs from the last note. Coins of one find
  // set out 45 ms apart.
  const seen = [0];
  for (let i = 0; i < 100; i++) {
    playFrames(machine, 30);
    if (read('cmpGold') !== seen.at(-1)) seen.push(read('cmpGold'));
  }
  // Equal to its own sorted copy means that the number never went down.
  expect(seen).toEqual([...seen].sort((a, b) => a - b));
  // Nine coins share each find: 900 comes in steps of 100, so that is the first change, and 900 +
  // 2700 makes 3600 in the end.
  expect([seen[1], seen.at(-1), read('cmpDiamond')]).toEqual([100, 3600, 7]);
});

test.each([0, 1, 2])('whoever taps %i times while the finds fly reads them at once, with all the gold', (taps) => {
  hold(1100);
  questions.reply({
    bonus: [
      { itemId: '701001', val: 900 },
      { itemId: '705101', val: 3, quality: 4 },
    ],
  });
  playFrames(machine, 100);
  for (let i = 0; i < taps; i++) {
    // This spot lies on the panel and not on a button; a press there hurries the altar once a
    // search is under way.
    touch('pointerdown', 40, 500);
    touch('pointerup', 40, 500);
    playFrames(machine, 50);
  }
  playFrames(machine, 200);
  // Some 300 ms after the answer the window is open only for those who tapped. Later there is
  // exactly one in each case, so a second tap must not open another.
  expect(!!shown('cmpBonusWin')).toBe(taps > 0);
  playFrames(machine, 2500);
  expect(stage.children.filter(({ label }) => label === 'cmpBonusWin')).toHaveLength(1);
  expect(panel().get('cmpCurrency').get('cmpGold').get('txtVal').text).toBe('900');
});

/** Until nobody waits for the answer any more. */
const SILENCE_MS = 8000;

test('what a cave has given without a word is in the purse once it has been counted', () => {
  hold(1100);
  playFrames(machine, SILENCE_MS);
  // The silence makes the controller recount the balances, and this answers the question that the
  // recount has put.
  questions.answer('getCurrency', { gold: 500, diamond: 0 });
  expect(panel().get('cmpCurrency').get('cmpGold').get('txtVal').text).toBe('500');
});

test.each([0, 500])('an answer that comes %i ms after the player has begun to search anew ends that', (ms) => {
  const button = panel().get('btnCheck');
  hold(1100);
  playFrames(machine, SILENCE_MS);
  const { x, y, width, height } = button.stageBox();
  // With 0 ms the button is not pressed at all; with 500 ms the late answer comes in the middle of
  // a second hold.
  if (ms) touch('pointerdown', x + width / 2, y + height / 2);
  playFrames(machine, ms);
  questions.answer('gather', { bonus: [{ itemId: '705101', val: 3 }] }, 4000);
  touch('pointerup', x + width / 2, y + height / 2);
  // The second hold must not grow into a question of its own, and the finger that is lifted
  // afterwards must not bring the button back.
  expect([questions.of('gather'), !!shown('cmpBonusWin')]).toEqual([[], true]);
  expect([button.touchable, bar().visible, button.get('title').visible]).toEqual([false, false, false]);
});

test('gold that comes while the player already asks anew is in the purse, though he sees no finds', () => {
  hold(1100);
  playFrames(machine, SILENCE_MS);
  hold(1100);
  // Two questions are open here. The answer to the first is booked though its finds aren't shown,
  // and the refusal of the second redraws the purse, which then reads 70.
  questions.answer('gather', { bonus: [{ itemId: '701001', val: 70 }] });
  questions.refuse('gather', 37001);
  expect(panel().get('cmpCurrency').get('cmpGold').get('txtVal').text).toBe('70');
});

// Five is the most that the view shows at once.
test.each([3, 5])('the window opens around %i finds where they lie, and never covers one with its title', (count) => {
  hold(1100);
  questions.reply({ bonus: Array.from({ length: count }, () => ({ itemId: '705101', val: 5 })) });
  const lying = () => stage.children.filter(({ label }) => label === 'cmpItemProp088') as UIComponent[];
  // Waits at most 80 times 50 ms, that is 4 seconds, until finds are children of the stage itself.
  for (let i = 0; i < 80 && !lying().length; i++) playFrames(machine, 50);
  const finds = lying();
  const boxes = finds.map((find) => find.stageBox());
  const window = shown('cmpBonusWin') as ComponentMap['cmpBonusWin'];
  // For as long as the finds lie there, the title of the opening window has to stay above them and
  // none may move.
  while (lying().length) {
    const title = window.get('txtTitle').stageBox();
    for (const { y } of boxes) expect(y).toBeGreaterThan(title.y + title.height);
    expect(finds.map((find) => find.stageBox())).toEqual(boxes);
    playFrames(machine, 20);
  }
  // The finds are gone now, and the cells of the window have taken their places, fully opaque.
  const places = boxes.map((_, index) => window.get('listItem').cellAt(index)!);
  expect([boxes.length, places.every(({ alpha }) => alpha === 1)]).toEqual([count, true]);
  for (const [index, place] of places.entries()) {
    const { x, y, width } = place.stageBox();
    // Offsets across, down and in width together stay under one unit, so the change from find to
    // cell can't be seen as a jump.
    expect(
      Math.abs(x - boxes[index].x) + Math.abs(y - boxes[index].y) + Math.abs(width - boxes[index].width),
    ).toBeLessThan(1);
  }
});

// The last column counts the questions after a second hold: a used cave stays shut and asks
// nothing, a barren one lets the player ask again. The code may also come as text.
test.each<[string, Answer, string, number]>([
  ['used', { error: true, code: 37001 }, '本次采集机会已使用。', 0],
  ['used, in text', { error: true, code: '37001' as unknown as number }, '本次采集机会已使用。', 0],
  ['barren', { error: true, code: 37002 }, '当前城市无法采集。', 1],
])('a cave that is %s says so, and one can always leave it', (_, answer, text, again) => {
  hold(1100);
  questions.reply(answer);
  expect(shown('cmpTip')?.find('txtTip')).toMatchObject({ text });
  hold(1100);
  expect(questions.list.length).toBe(again);
  tap(panel().get('btnExit'));
  expect(toExplore).toHaveBeenCalledExactlyOnceWith('city003', true);
});

test.each([
  ['before the answer', (leave: () => void, answer: () => void) => [leave(), answer()]],
  [
    'while the finds leap out',
    (leave: () => void, answer: () => void) => [answer(), playFrames(machine, 300), leave()],
  ],
])('what a cave holds belongs to the player, also when he has left %s', (_, run) => {
  hold(1100);
  // Running the scene for another city is how the player leaves here. The reward must reach the
  // same profile, but no window may open over the new cave.
  run(
    () => App.SceneManager.runScene(SceneConsts.Gather, userInfo, [], 'city004'),
    () => questions.reply({ bonus: [{ itemId: '703002', val: 5 }] }),
  );
  playFrames(machine, 2000);
  expect([shown('cmpBonusWin'), userInfo.lottery]).toEqual([undefined, 5]);
});
