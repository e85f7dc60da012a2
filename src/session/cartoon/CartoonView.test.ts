/*
 * Runs the comic through its real controller and scene, with time moved by hand, and checks the
 * fading, the ways out and what happens with bad data. Login and hub are stubs that only record
 * their calls. The change of scene is recorded too, not carried out, so a test sees where the
 * comic leads without the guild scene starting.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { SceneConsts } from '#consts/SceneConsts';
import { ManualPlatform } from '#engine/ManualPlatform';
import { resources } from '#engine/ResourceStore';
import { App } from '#framework/App';
import { JoinerInfo } from '#model/JoinerInfo';
import { UserInfo } from '#model/UserInfo';
import { CartoonController } from '#session/cartoon/CartoonController';
import { CartoonScene } from '#session/cartoon/CartoonScene';
import { features } from '#session/features';
import { GuildController } from '#session/guild/GuildController';
import { GuildScene } from '#session/guild/GuildScene';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { PlainController } from '#test/PlainController';
import { tap } from '#test/tap';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { uiRoot } from '#ui/uiRoot';

await useGameScreens();
const captions = ['灯亮', '灯灭', '门闭', '余火', '启程'];
const login = new PlainController();
const hub = new PlainController();
App.ControllerManager.register(ControllerConst.Login, login);
App.ControllerManager.register(ControllerConst.Dispatch, hub);
App.ControllerManager.register(ControllerConst.Cartoon, new CartoonController());
App.SceneManager.register(SceneConsts.Cartoon, new CartoonScene());
// The controller really brings up the guild when a player has no leader, so the feature needs its
// classes here.
features.Guild = { Controller: GuildController, Scene: GuildScene };
/**
 * Bound before the spy takes the method's place: `enter` runs the real scene, and its call isn't
 * counted among those that the tests check.
 */
const runScene = App.SceneManager.runScene.bind(App.SceneManager);

let machine: ManualPlatform;
let restore: () => void;
const warn = vi.spyOn(console, 'warn').mockReturnValue();
const hideLogo = vi.fn();
const toHome = vi.fn();
const toScene = vi.spyOn(App.SceneManager, 'runScene');
beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  login.registerFunc(GameConst.LOGIN_HIDE_LOGO, hideLogo);
  hub.registerFunc(GameConst.DISPATCH_TO_HOME, toHome);
  toScene.mockReturnValue();
  resources.put('cartoon', { opening: captions });
});
afterEach(() => {
  // `panel` takes the first child of the root, so no panel of an earlier test may stay there.
  App.ViewManager.closeAll();
  // Clears the recorded calls but not the stubbed behaviour, so `warn` stays silent from test to
  // test.
  vi.clearAllMocks();
  restore();
});

const userInfo = new UserInfo();
const enter = (story = 'opening', player = userInfo) => runScene(SceneConsts.Cartoon, player, story);
const panel = () => uiRoot.children[0] as ComponentMap['panelCartoon'];
const warnings = () => warn.mock.calls.map(([text]) => text);

/** The opacity of each picture and caption in turn, and of the button. */
function opacities(): number[] {
  const comic = panel().get('cmpCartoon');
  // Picture 1, caption 1, picture 2 and so on, in the order of their fading; with the button that
  // makes 11 values.
  const parts = captions.flatMap((_, i) => [comic.find(`img${i + 1}`)!, comic.find(`cmpD${i + 1}`)!]);
  return [...parts, panel().get('btnStart')].map(({ alpha }) => alpha);
}

test('pictures and captions fade in one after another, then the button, which leads to the leader', () => {
  enter();
  expect(opacities().every((alpha) => alpha === 0)).toBe(true);
  playFrames(machine, 2500);
  // Each part takes a second and waits for the one before: after 2.5 s two are done and the third
  // is halfway.
  expect(opacities()).toEqual([1, 1, 0.5, 0, 0, 0, 0, 0, 0, 0, 0]);
  expect(panel().get('cmpCartoon').get('cmpD2').get('txtMsg').text).toBe('灯灭');
  // Together with the 2.5 s before, this makes 11 s, just enough for all 11 parts.
  playFrames(machine, 8500);
  expect(opacities().every((alpha) => alpha === 1)).toBe(true);
  tap(panel().get('btnStart'));
  expect(toScene).toHaveBeenCalledExactlyOnceWith(SceneConsts.Guild, userInfo);
  expect(hideLogo).toHaveBeenCalledOnce();
});

test('a tap leaves at any moment, and the comic begins anew the next time', () => {
  enter();
  playFrames(machine, 2500);
  tap(panel().get('btnStart'));
  expect(toScene).toHaveBeenCalledOnce();
  enter();
  playFrames(machine, 500);
  // Half a second into the second showing only the first picture has begun. Had the old fading
  // gone on, the first parts would already be at 1.
  expect(opacities()).toEqual([0.5, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0]);
});

test('a player who has a leader goes home', () => {
  enter('opening', Object.assign(new UserInfo(), { leader: new JoinerInfo() }));
  tap(panel().get('btnStart'));
  // The 0 covers the guild only: entering the comic goes past the spy.
  expect([toHome.mock.calls.length, toScene.mock.calls.length]).toEqual([1, 0]);
});

test.each([
  ['a story that is missing', 'ending', { opening: captions }],
  ['a table that is missing', 'opening', null],
  ['an empty story', 'opening', { opening: [] }],
])('%s shows the button at once', (_, story, table) => {
  resources.put('cartoon', table);
  enter(story);
  // No frame has been played yet, so the button is there without any fading, and the way on stays
  // open even with nothing to show.
  expect([panel().get('btnStart').alpha, panel().get('cmpCartoon').visible]).toEqual([1, false]);
  expect(warnings()).toEqual(['[Warn]cartoon data missing; showing recoverable continue action']);
  expect(hideLogo).toHaveBeenCalledOnce();
});

// Here the data exists but doesn't fit the panel. Instead of waiting for a tap, the comic moves on
// to the guild, since this player has no leader.
test.each([
  ['more captions than pictures', { opening: [...captions, 'x'] }],
  ['a text in place of captions', { opening: 'x' }],
])('%s: the comic is left by itself', (_, table) => {
  resources.put('cartoon', table);
  enter();
  // The logo is hidden during the opening itself, while the change of scene has to wait until that
  // is over.
  expect([hideLogo.mock.calls.length, toScene.mock.calls.length]).toEqual([1, 0]);
  // A few frames at most are enough for the comic to leave.
  playFrames(machine, 40);
  expect(toScene).toHaveBeenCalledOnce();
  expect(warnings()).toEqual(['[Warn]cartoon resource fallback']);
});
