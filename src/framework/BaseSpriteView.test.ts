/*
 * Tests the view base class through a bare subclass on the shared stage. Each test gets a fresh
 * ManualPlatform and view, and moves time on with playFrames; afterwards the stage is emptied and
 * the platform restored. The screens come from useGameScreens and from a small package added here,
 * whose components hold just the parts that the view methods look up.
 */
import { Container } from 'pixi.js';
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { MsgStyle } from '#consts/MsgStyle';
import { ManualPlatform } from '#engine/ManualPlatform';
import { resources } from '#engine/ResourceStore';
import { stage } from '#engine/Stage';
import { BaseSpriteView } from '#framework/BaseSpriteView';
import { LayerManager } from '#framework/LayerManager';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { PlainController } from '#test/PlainController';
import { tap, tapAt } from '#test/tap';
import type { ComponentDef } from '#ui/screenFormat';
import { addScreenPackage, createComponent } from '#ui/screens';
import type { UIComponent } from '#ui/UIComponent';
import { UINode } from '#ui/UINode';
import type { UIProgressBar } from '#ui/UIProgressBar';
import type { UIText } from '#ui/UIText';

class PlainView extends BaseSpriteView {}

let machine: ManualPlatform;
let restore: () => void;
let view: PlainView;

/**
 * All parts start at the origin, so a later x or y shows how far the view has moved them.
 */
const at = { x: 0, y: 0, width: 100, height: 30 };
const withParts = (is: string, ...names: string[]): ComponentDef => ({
  kind: 'component',
  width: 300,
  height: 300,
  children: names.map((name) => ({ is, name, at })),
});

beforeAll(async () => {
  await useGameScreens();
  // The bands include both ends and leave no gaps: 60 is still level 1, 61 is level 2.
  resources.put('lv_json', [
    { lv: 0, min: 0, max: 0 },
    { lv: 1, min: 1, max: 60 },
    { lv: 2, min: 61, max: 240 },
    { lv: 3, min: 241, max: 540 },
  ]);
  const components = {
    chatLine: withParts('text', 'txtName', 'txtMsg', 'cmpDot', 'cmpGlobalType', 'cmpSystemType'),
    amount: withParts('text', 'txtVal'),
    currency: withParts('amount', 'cmpGold', 'cmpDiamond'),
    levelBox: withParts('text', 'txtLv', 'imgLvUp', 'imgExp'),
  };
  addScreenPackage({ components, looks: {}, pictures: { sheets: {}, frames: {}, files: {} } });
});
beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  view = new PlainView(new PlainController(), LayerManager.UI_Main);
});
afterEach(() => {
  stage.removeChildren();
  restore();
});

function nodeOnStage(): UINode {
  const node = stage.addChild(new UINode());
  node.setSize(100, 100);
  node.opaque = true;
  return node;
}

test('a tap outside closes once, as soon as the guard allows it', () => {
  const target = nodeOnStage();
  const close = vi.fn();
  let allowed = false;
  view.enableClickOutsideClose(target, close, () => allowed);
  // The guard refuses this tap but leaves the handler armed. The second tap closes and disarms, so
  // the third finds nothing.
  tap(target);
  allowed = true;
  tap(target);
  tap(target);
  expect(close).toHaveBeenCalledOnce();
});

test('a target off the stage disarms what was armed', () => {
  const target = nodeOnStage();
  const close = vi.fn();
  view.enableClickOutsideClose(target, close);
  // Arming first drops the former target; the new one is off the stage, so nothing is armed in its
  // place.
  view.enableClickOutsideClose(new Container(), close);
  tap(target);
  expect(close).not.toHaveBeenCalled();
});

test('of two windows one above the other only the lower one dims the stage fully, and then the one that is left', () => {
  const other = new PlainView(new PlainController(), LayerManager.UI_Main);
  const shades = () => {
    // Lets the fades end before the alphas are read.
    playFrames(machine, 600);
    return stage.children.filter(({ label }) => label === 'modalWaitPane').map(({ alpha }) => alpha);
  };
  for (const one of [view, other]) one.showModalPanel();
  expect(shades()).toEqual([0.8, 0.65]);
  view.hideModalPanel();
  expect(shades()).toEqual([0.8]);
  // Given a callback, the fading window brightens its shade as well, so the panel shown meanwhile
  // takes the full 0.8. The callback then removes the fading one.
  other.hideWinAlphaTween(new Container(), () => other.hideModalPanel());
  view.showModalPanel();
  expect(shades()).toEqual([0.8]);
  view.hideModalPanel();
  expect(shades()).toEqual([]);
});

test('where one window follows another it stays dark between them', () => {
  const next = new PlainView(new PlainController(), LayerManager.UI_Main);
  // Each child is a shade, or holds one that fades.
  const shades = () => stage.children.filter(({ visible }) => visible);
  // Multiplies what each shade lets through. One full shade of 0.8 leaves 0.2, and two that
  // cross-fade must leave the same at each moment.
  const light = () => shades().reduce((left, { alpha, children: [one] }) => left * (1 - alpha * (one?.alpha ?? 1)), 1);
  view.showModalPanel();
  playFrames(machine, 600);
  view.hideModalPanel();
  next.showModalPanel();
  // Looks before each step, so the very moment of the change is covered too.
  for (let frame = 0; frame < 20; frame++) {
    expect(light()).toBeCloseTo(0.2);
    playFrames(machine, 20);
  }
});

test('only the window on top says how a tap closes it', () => {
  const windows = ['below', 'above'].map(() => {
    const one = new PlainView(new PlainController(), LayerManager.UI_Main);
    const window = new Container();
    const hint = window.addChild(new Container({ label: 'closeHint' }));
    const open = () => {
      one.showModalPanel();
      stage.addChild(window);
    };
    return { one, window, hint, open };
  });
  const [below, above] = windows;
  for (const { open } of windows) open();
  expect(windows.map(({ hint }) => hint.visible)).toEqual([false, true]);
  // The window goes first, since hideModalPanel settles the hints anew and should find just the
  // lower window.
  above.window.removeFromParent();
  above.one.hideModalPanel();
  expect(below.hint.visible).toBe(true);
});

test('the modal panel covers the stage also when that grows, as the phone hides its bars', () => {
  const { height } = stage;
  view.showModalPanel();
  stage.resize(height + 90);
  expect(stage.getChildByLabel('modalWaitPane')!.height).toBe(height + 90);
  // The stage is shared, so later tests need the former height back.
  stage.resize(height);
});

test('the modal panel keeps taps from what lies below until it is hidden', () => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue();
  // No panel has been shown yet, so this logs the warning and returns.
  view.hideModalPanel();
  expect(warn).toHaveBeenCalledWith('[Warn]not found');
  warn.mockRestore();

  const below = nodeOnStage();
  const [tapped, close] = [vi.fn(), vi.fn()];
  below.onTap = tapped;
  view.showModalPanel();
  // The shade takes this tap, and no close handler is armed yet, so neither function is called.
  tap(below);
  view.enableModalPanelClickClose(close);
  tapAt(600, 1100);
  expect([tapped.mock.calls.length, close.mock.calls.length]).toEqual([0, 1]);
  view.hideModalPanel();
  tap(below);
  expect(tapped).toHaveBeenCalledOnce();
});

// The band is that of the level reached: 130 lies in 61 to 240, so level 2. Beyond the last level
// its band stays, though the value exceeds the maximum.
test.each([
  ['within a level', 50, 58, 'x', [1, 60, 58]],
  ['into the next level', 50, 130, '2级', [61, 240, 130]],
  ['through several levels', 1, 500, '3级', [241, 540, 500]],
  ['beyond the last level', 1, 9999, '3级', [241, 540, 9999]],
])('gained experience counts %s', (_, from, to, lvText, band) => {
  const bar = createComponent('barExp') as UIProgressBar;
  const box = createComponent('levelBox');
  const mark = box.find('imgLvUp')!;
  // A text that the method would not write, so that an untouched label can be told from a
  // rewritten one. The mark moves up by 12 only when a level is gained.
  box.get('txtLv').text = 'x';
  view.playNum4LvProg(bar, 1, from, String(to), box.get('txtLv'), mark);
  playFrames(machine, 2000);
  expect([bar.min, bar.max, bar.value]).toEqual(band);
  expect([box.get('txtLv').text, mark.y]).toEqual([lvText, lvText === 'x' ? 0 : -12]);
});

test('a bar shows the experience within its level, and nothing without one', () => {
  const bar = createComponent('barExp');
  view.showLvProgWithShotTitle(bar, 2, 100);
  // Experience 0 counts as missing, so this call leaves the bar as the line before set it.
  view.showLvProg(bar, 3, 0);
  expect([bar.min, bar.max, bar.value, bar.get('title').text]).toEqual([61, 240, 100, '100/240']);
  expect(view.getLvByExp(60, 61)).toEqual({ fromLv: 1, toLv: 2, isLvUp: true });
  expect(view.getLvByExp(70, 80)).toEqual({ fromLv: 2, toLv: 2, isLvUp: false });
});

test('a count over several levels stays on the one it reaches', () => {
  const bar = createComponent('barExp');
  const box = createComponent('levelBox');
  // From 50 in level 1 to 300 in level 3: the bar uses the band 241 to 540, and the last argument
  // puts "LV." before the level.
  view.showLvProgPlus(bar, 1, 50, 300, box.get('txtLv'), box.get('imgExp'), box.get('imgLvUp'), true);
  playFrames(machine, 3000);
  expect([bar.min, bar.max, bar.value, box.get('txtLv').text]).toEqual([241, 540, 300, 'LV.3']);
  expect([box.get('imgExp').alpha, box.get('imgLvUp').alpha]).toEqual([0, 1]);
});

test('currency counts to its newest amount, and a large one stands at once', () => {
  const bar: UIComponent = createComponent('currency');
  const gold: UIText = bar.get('cmpGold').get('txtVal');
  const shownAfter = (amount: number, ms: number) => {
    view.refreshCurrencyEffe(bar, amount, 5);
    playFrames(machine, ms);
    return gold.text;
  };
  // The count takes 500 ms from an empty text, read as 0: after 260 ms, 1000 × 0.52 = 520.
  expect(shownAfter(1000, 260)).toBe('520');
  // The same amount again doesn't restart the count: 380 of 500 ms give 760.
  expect(shownAfter(1000, 120)).toBe('760');
  // A new amount starts from what is shown: 760 − 600 × 0.52 = 448.
  expect(shownAfter(160, 260)).toBe('448');
  expect(shownAfter(160, 500)).toBe('160');
  shownAfter(9999, 100);
  // At 10000 counting stops and the short form is written at once. The frames after it prove that
  // the broken-off count to 9999 doesn't write over it.
  expect(shownAfter(10000, 0)).toBe('1万');
  playFrames(machine, 500);
  expect(gold.text).toBe('1万');
});

test('a chat line names the sender and marks the channel', () => {
  const line = createComponent('chatLine');
  const [name, text] = [line.get('txtName'), line.get('txtMsg')];
  const marks = () => [line.find('cmpGlobalType')!.visible, line.find('cmpSystemType')!.visible];
  // A preset message carries a code and parameters as JSON; lv 3 ends up in the text looked up for
  // the code.
  view.showSimpleMsg(line, { type: 2, from: 'Admin', msg: '{"code":5048,"param":{"lv":3}}', style: MsgStyle.PRESET });
  expect([name.text, text.text]).toEqual(['管理员:', '宝箱升级到3级。']);
  expect(text.x).toBeGreaterThanOrEqual(name.x + name.width);
  expect(marks()).toEqual([false, true]);
  // Type 4 has neither of the two marks, and a null message gives an empty text rather than
  // "null".
  view.showSimpleMsg(line, { type: 4, from: '闻笛', msg: null, style: MsgStyle.RAW });
  expect([...marks(), text.text]).toEqual([false, false, '']);
  view.showSimpleMsg(line, { type: 2, msg: '宝箱已开', style: MsgStyle.RAW });
  expect([name.text, text.text]).toEqual(['', '宝箱已开']);
});

// Nine digits and the colon make the name 10 units. The bold tags must not count, or the 44
// letters would also be over the limit.
test.each([
  [44, false],
  [45, true],
])('a chat text of %i units behind a name of 10 has the more mark: %s', (length, marked) => {
  const line = createComponent('chatLine');
  view.showSimpleMsg(line, {
    type: 'global',
    from: '123456789',
    msg: `[b]${'a'.repeat(length)}[/b]`,
    style: MsgStyle.RAW,
  });
  expect(line.find('cmpDot')!.visible).toBe(marked);
});

test('a skill is explained within the stage until the next tap', () => {
  const button = nodeOnStage();
  // Far enough towards the lower right that the card would overrun the stage, so it is pushed back
  // until it ends at both edges.
  button.position.set(600, 1100);
  button.data = '301001';
  button.onTap = (event) => view.showDesp(event);
  tapAt(620, 1120);
  const card = stage.children.at(-1) as UIComponent;
  expect(card.get('txtName').text).toBe('惑心扇');
  expect([card.x + card.width, card.y + card.height]).toEqual([stage.width, stage.height]);
  // Far from both button and card: the stage's capturing listener removes the card wherever the
  // tap lands.
  tapAt(10, 10);
  expect(stage.children).toEqual([button]);
});
