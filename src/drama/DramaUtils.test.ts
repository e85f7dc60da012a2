/*
 * Tells stories on the real screens with a platform whose frames are played by hand, then checks
 * what the panel shows and when callers go on. `tell` starts a story and plays its fade-in, `goOn`
 * taps once, and `shown` reads the panel. Tests add stories of their own to the loaded table.
 * Those stay there for later tests, so each test assigns the ones it uses.
 */
import { Container } from 'pixi.js';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { DramaType } from '#consts/DramaType';
import { Gender } from '#consts/Gender';
import { DramaUtils } from '#drama/DramaUtils';
import { ManualPlatform } from '#engine/ManualPlatform';
import { usePlatform } from '#engine/platform';
import { resources } from '#engine/ResourceStore';
import { stage } from '#engine/Stage';
import { App } from '#framework/App';
import { EasyTip } from '#framework/EasyTip';
import type { DramaLine } from '#framework/LangResService';
import type { JoinerInfo } from '#model/JoinerInfo';
import { UserInfo } from '#model/UserInfo';
import type { Pomelo } from '#net/Pomelo';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';
import { tap, tapAt } from '#test/tap';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';
import type { UINode } from '#ui/UINode';

await useGameScreens();
// Has to come before the next line, which takes the stories out of the tables.
useGameTables();
/**
 * The table that `DramaUtils` reads too: assigning a key adds or replaces a story.
 */
const stories = resources.get<Record<string, Partial<DramaLine>[]>>('gameDrama')!;
/**
 * Somebody with a name but without figure or sound. Tests copy it and change what they are about.
 */
const line = {
  type: DramaType.NORMAL,
  side: 'left',
  avatar: '',
  name: '店家',
  lines: '客官里边请。',
  voice: '',
} as const;

let machine: ManualPlatform;
let restore: () => void;
let parent: Container;
let userInfo: UserInfo;
/**
 * The figures whose files were asked for, in that order.
 */
let figures: string[];
beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  figures = [];
  usePlatform({
    loadText: async (url) => {
      // The folder right before the file is the figure's id: "a/102904/b.json" gives "102904".
      if (url.endsWith('.json')) figures.push(url.split('/').at(-2)!);
      // Every load fails once it is noted; the tests need just the request.
      throw new Error('no figures here');
    },
  });
  App.pomelo = { notify: vi.fn() } as unknown as Pomelo;
  parent = stage.addChild(new Container());
  // Lines without a name take their figure from here.
  const leader = { itemId: '102904' } as JoinerInfo;
  userInfo = Object.assign(new UserInfo(), { playerName: '云中客', gender: Gender.FEMALE, leader });
});
afterEach(() => {
  // Stops the stories still told or waiting under this parent. They are kept in a static list and
  // would otherwise hold up the next test.
  parent.removeFromParent();
  stage.removeChildren();
  restore();
});

function tell(key: string, onEnd?: () => void, params: string | object = ''): void {
  const story = new DramaUtils(parent, key, params, onEnd);
  story.init(userInfo);
  story.show();
  // Also lets the call run that forgets that a story has just ended.
  playFrames(machine, 300);
}

/**
 * A waiting story has a panel too, but it isn't on the stage and doesn't count here.
 */
const panels = () => stage.children.filter(({ label }) => label === 'cmpDrama') as ComponentMap['cmpDrama'][];
/**
 * The spot lies beside the answer buttons, on which the test of choices relies.
 */
const goOn = () => tapAt(320, 300);

/** Who speaks on which side, and what. */
function shown(): string[] {
  const [panel] = panels();
  const sides = (['cmpNameL', 'cmpNameR'] as const).filter((side) => panel.get(side).visible);
  return [...sides.flatMap((side) => [side, panel.get(side).get('txtName').text]), panel.get('txtMsg').text];
}

test('each tap tells a line; after the last one the story is known and its caller goes on, once', () => {
  const order: unknown[] = [];
  // Notes what is stored at the moment of the call, which shows that the story is marked as known
  // before its caller goes on.
  tell('showLotteryLvBtn', () => order.push(DramaUtils.getObj()));
  expect(shown()).toEqual(['cmpNameR', '楚云歌', '您攒下的金币不少了，可以提升召唤等级。']);
  goOn();
  expect(shown()[2]).toBe('等级越高，召唤出的装备品质越好。');
  // The last line shows, but the story is not known until it is tapped away.
  expect([DramaUtils.hasObj('showLotteryLvBtn'), order]).toEqual([false, []]);
  goOn();
  // The story has two lines, so this tap comes after its end and must not call back again.
  goOn();
  expect([order, panels()]).toEqual([[['showLotteryLvBtn']], []]);
  DramaUtils.setObj('showLotteryLvBtn');
  DramaUtils.setObj('newbie_step1');
  expect(machine.stored.get('drama')).toBe('showLotteryLvBtn,newbie_step1');
});

test('a story that follows another at once takes over its shade, a later one fades in', () => {
  // Plays no frames, unlike `tell`, so the tests below see the alpha with which a panel starts.
  const follow = (key: string, next?: () => void) => {
    const story = new DramaUtils(parent, key, '', next);
    story.init(userInfo);
    story.show();
  };
  stories.talk = [line];
  stories.answer = [line];
  tell('talk', () => follow('answer'));
  // Ends the first story, whose callback starts the second before another frame.
  goOn();
  expect(panels().map(({ alpha }) => alpha)).toEqual([1]);
  goOn();
  // After these frames no story counts as just ended, so the next one starts at alpha 0.
  playFrames(machine, 20);
  follow('talk');
  expect(panels().map(({ alpha }) => alpha)).toEqual([0]);
  goOn();
});

test('a story lets the player read what he has just got', () => {
  new EasyTip('得到金币').show();
  tell('showLotteryLvBtn');
  new EasyTip('得到木材').show();
  // The panel lifts the older tip above itself as it appears; the newer one is simply added later.
  expect(stage.children.map(({ label }) => label).slice(-3)).toEqual(['cmpDrama', 'cmpTip', 'cmpTip']);
});

test.each([
  [Gender.MALE, '102805'],
  [Gender.FEMALE, '102905'],
])('the guide of a %s player has a figure of that gender', async (gender, figure) => {
  userInfo.gender = gender;
  tell('newbie_step1');
  // Gives promise callbacks that are already queued their turn before the requests are read.
  await Promise.resolve();
  // A set, as one figure may be asked for several times.
  expect([shown()[1], new Set(figures)]).toEqual(['引灯使', new Set([figure])]);
});

// The lesson goes below a control that starts less than 170 under the top inset, and above any
// other. With no inset, 20 gives `below` and the other three give `above`.
test.each([20, 300, 620, 1000])('a lesson covers nothing of what it is about, %d units down', (y) => {
  const control = stage.addChild(createComponent('btnSecondary72'));
  control.position.set(60, y);
  const story = new DramaUtils(parent, 'newbie_step1', '');
  story.init(userInfo, [control]);
  story.show();
  const [{ children }] = panels();
  // The shade is left out, since it lies over the whole screen.
  const parts = (children as UINode[]).filter(({ visible, label }) => visible && label !== 'imgModal');
  // Without parts the next check would pass for nothing.
  expect(parts.length).toBeGreaterThan(4);
  expect(parts.filter((part) => part.stageBox().intersects(control.stageBox()))).toEqual([]);
});

// The second line changes the side but not the figure, so the name moves and the figure stays. The
// third has no figure and clears it, which is why the fourth puts it on the right.
test('the figure stays while the same one speaks, and comes again after a line without one', async () => {
  stories.talk = [
    { ...line, avatar: '102800' },
    { ...line, avatar: '102800', side: 'right' },
    line,
    { ...line, avatar: '102800', side: 'right' },
    { ...line, name: '', lines: '我是{who}。' },
  ];
  tell('talk', undefined, { who: '[b]我[/b]' });
  const [panel] = panels();
  const places = () =>
    (['cmpAvatarL', 'cmpAvatarR', 'cmpNameL', 'cmpNameR'] as const).filter((p) => panel.get(p).visible);
  // The first line shows before any tap; the loop adds the other four.
  const seen = [places()];
  for (let i = 0; i < 4; i++) {
    goOn();
    seen.push(places());
  }
  expect(seen).toEqual([
    ['cmpAvatarL', 'cmpNameL'],
    ['cmpAvatarL', 'cmpNameR'],
    ['cmpNameL'],
    ['cmpAvatarR', 'cmpNameR'],
    ['cmpAvatarL', 'cmpNameL'],
  ]);
  await Promise.resolve();
  // The line without a name is spoken by the player with the leader's figure, and marks inside a
  // parameter are kept.
  expect([shown(), figures.at(-1)]).toEqual([['cmpNameL', '云中客', '我是[b]我[/b]。'], '102904']);
});

test.each([
  ['two', DramaType.DOUBLE, 'cmpBtn2'],
  ['three', DramaType.THREE, 'cmpBtn3'],
] as const)('a line with %s answers goes on with each of them, not with a tap beside', (_, type, name) => {
  const buttons = ['btn1', 'btn2', ...(type === DramaType.THREE ? ['btn3'] : [])];
  for (const button of buttons) {
    stories.choice = [{ ...line, type }, line];
    const end = vi.fn();
    tell('choice', end);
    // This tap falls beside the buttons and must leave the choice open, so `labNext` is still
    // hidden.
    goOn();
    const [panel] = panels();
    expect(panel.get('labNext').visible).toBe(false);
    // The answer leads to the plain second line, which the tap after it ends.
    tap(panel.get(name).find(button)!);
    expect(panel.get('labNext').visible).toBe(true);
    goOn();
    expect(end).toHaveBeenCalledOnce();
  }
});

test.each<[string, Partial<DramaLine>[]]>([
  ['an unknown type, figure, side and voice', [{ ...line, type: 9, avatar: '1', side: 'up' as 'left', voice: 'none' }]],
  ['nothing but an effect', [{ ...line, lines: 'quake' }]],
  ['no lines', []],
])('a story with %s comes to its end', (_, lines) => {
  stories.odd = lines;
  const end = vi.fn();
  tell('odd', end);
  // A story without lines ends within `show` and leaves no panel to tap.
  if (lines.length) goOn();
  expect([end.mock.calls.length, panels()]).toEqual([1, []]);
});

// The second request for `a` stops the first one without calling back and queues behind `b`, which
// then shows. The tap ends `b` and brings up the new `a`, which goes with its parent. So `first`
// is not called at all and `second` once.
test('one story is told at a time, and none outlives the view that asked for it', () => {
  const [first, second] = [vi.fn(), vi.fn()];
  stories.a = [{ ...line, lines: 'a' }];
  stories.b = [{ ...line, lines: 'b' }];
  tell('a', first);
  tell('b', second);
  tell('a', first);
  expect(panels().map((panel) => panel.get('txtMsg').text)).toEqual(['b']);
  goOn();
  expect(shown()[2]).toBe('a');
  parent.removeFromParent();
  expect([panels(), first.mock.calls.length, second.mock.calls.length]).toEqual([[], 0, 1]);
});

test('a caller goes on at once when the story is unknown to the table or known to the player', () => {
  const next = vi.fn();
  DramaUtils.tellOnce(parent, 'city000_explore_open', userInfo, next);
  // Written straight into the storage, as if the story had been told before.
  machine.stored.set('drama', 'showLotteryLvBtn');
  DramaUtils.tellOnce(parent, 'showLotteryLvBtn', userInfo, next);
  expect([next.mock.calls.length, panels()]).toEqual([2, []]);
  DramaUtils.tellOnce(parent, 'newbie_step1', userInfo, next);
  // This story is news, so its caller has to wait for the end.
  expect(next).toHaveBeenCalledTimes(2);
  // Exactly one message also proves that the two skipped stories sent none.
  expect(App.pomelo!.notify).toHaveBeenCalledExactlyOnceWith('player.playerHandler.showDrama', { key: 'newbie_step1' });
});
