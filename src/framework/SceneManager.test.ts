/*
 * Runs recording scenes through a `SceneManager` and compares the order in which they are entered
 * and left. A scene writes into the shared `calls` and asks the shared `scenes` for the current
 * key during its entry, so both are set anew before each test. The manual platform keeps what the
 * manager stores, which lets a test read the saved key. The two layers outlive the tests and go to
 * whichever scene runs.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { SceneConsts } from '#consts/SceneConsts';
import { ManualPlatform } from '#engine/ManualPlatform';
import { stage } from '#engine/Stage';
import { BaseScene } from '#framework/BaseScene';
import { BaseSpriteLayer } from '#framework/BaseSpriteLayer';
import { BaseSpriteView } from '#framework/BaseSpriteView';
import { SceneManager } from '#framework/SceneManager';
import { ViewManager } from '#framework/ViewManager';
import { PlainController } from '#test/PlainController';

class PlainView extends BaseSpriteView {}

const main = new BaseSpriteLayer('main');
const popup = new BaseSpriteLayer('popup');

let calls: string[];
let scenes: SceneManager;
let machine: ManualPlatform;
let restore: () => void;

beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  calls = [];
  scenes = new SceneManager();
});
afterEach(() => restore());

/** Writes down what happens to it, and which scene is current meanwhile. */
class RecordingScene extends BaseScene {
  constructor(
    private readonly name: string,
    private readonly entered = () => {},
  ) {
    super();
  }

  override onEnter(...args: unknown[]): void {
    super.onEnter(...args);
    this.addLayer(main);
    this.addLayer(popup);
    // `join` gives an empty text when there are no arguments, hence the two spaces in 'home in
    // after 3'. The key at the end is still that of the former scene, or null at the first entry.
    calls.push(`${this.name} in ${args.join()} after ${scenes.getCurrScene()}`);
    // Comes last, so that a scene run from here is written down after this one, and views opened
    // from here find both layers in place.
    this.entered();
  }

  override onExit(): void {
    calls.push(`${this.name} out`);
    super.onExit();
  }
}

// `runScene` doesn't compare keys, so the second Home run exits and enters the same object. Home's
// key, 3, is still current during both later entries, as a new key is set only after `onEnter` has
// returned.
test('the former scene is left first, also when it is run again, and counts as current until then', () => {
  scenes.register(SceneConsts.Home, new RecordingScene('home'));
  scenes.register(SceneConsts.Shop, new RecordingScene('shop'));
  scenes.runScene(SceneConsts.Home, 1, 2);
  scenes.runScene(SceneConsts.Home);
  scenes.runScene(SceneConsts.Shop);
  expect(calls).toEqual(['home in 1,2 after null', 'home out', 'home in  after 3', 'home out', 'shop in  after 3']);
  expect(scenes.getCurrScene()).toBe(SceneConsts.Shop);
});

// The inner `runScene` finds Home already set as running and exits it while the current key is
// still null. It then makes Shop current and stores it. Back in the outer call the running scene
// is no longer Home, so that call returns and overwrites neither.
test('a scene that runs another one on its entry is left for it, and that one is current', () => {
  scenes.register(SceneConsts.Shop, new RecordingScene('shop'));
  scenes.register(SceneConsts.Home, new RecordingScene('home', () => scenes.runScene(SceneConsts.Shop)));
  scenes.runScene(SceneConsts.Home);
  expect(calls).toEqual(['home in  after null', 'home out', 'shop in  after null']);
  expect(scenes.getCurrScene()).toBe(SceneConsts.Shop);
  expect(machine.stored.get('currScene')).toBe(String(SceneConsts.Shop));
});

test('the last scene registered under a key runs, and an unknown key changes nothing', () => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue();
  scenes.register(SceneConsts.Home, new RecordingScene('first'));
  scenes.register(SceneConsts.Home, new RecordingScene('last'));
  scenes.runScene(SceneConsts.Home);
  // Shop isn't registered here, so the call returns before it touches the running scene, and no
  // 'last out' follows. The 5 in the warning is Shop's key.
  scenes.runScene(SceneConsts.Shop);
  expect(calls).toEqual(['last in  after null']);
  expect(scenes.getCurrScene()).toBe(SceneConsts.Home);
  expect(warn).toHaveBeenCalledWith('[Warn]Sence5 not exist');
  warn.mockRestore();
});

test('the scenes around a session are not returned to', () => {
  // Home goes first to leave a stored key, which the passing scenes after it must not replace.
  // Update goes last because it gives way to no other scene.
  for (const key of [SceneConsts.Home, SceneConsts.Resume, SceneConsts.Login, SceneConsts.Broken, SceneConsts.Update]) {
    scenes.register(key, new RecordingScene('any'));
    scenes.runScene(key);
    expect(machine.stored.get('currScene')).toBe(String(SceneConsts.Home));
  }
});

test('no other scene replaces the update screen; it ends by its own ways', () => {
  vi.spyOn(console, 'warn').mockReturnValue();
  for (const key of [SceneConsts.Update, SceneConsts.Home]) scenes.register(key, new RecordingScene('any'));
  scenes.runScene(SceneConsts.Update);
  scenes.runScene(SceneConsts.Home);
  expect(scenes.getCurrScene()).toBe(SceneConsts.Update);
  // Doesn't ask whether the scene holds. It sets the current key to null, and with that the trait
  // that refused Home is gone.
  scenes.leave();
  scenes.runScene(SceneConsts.Home);
  expect(scenes.getCurrScene()).toBe(SceneConsts.Home);
});

test('a scene takes its layers and the views on them along', () => {
  const views = ViewManager.getSingtonInstance();
  const kept = stage.addChild(new BaseSpriteLayer('kept'));
  // `entries` yields 0, 1 and 2, which become the keys of the views on `main`, `popup` and `kept`.
  for (const [key, layer] of [main, popup, kept].entries())
    views.register(key, new PlainView(new PlainController(), layer));
  scenes.register(SceneConsts.Home, new RecordingScene('home', () => [0, 1, 2].forEach((key) => void views.open(key))));
  scenes.register(SceneConsts.Shop, new RecordingScene('shop'));
  scenes.runScene(SceneConsts.Home);
  expect(stage.children.slice(-2)).toEqual([main, popup]);
  scenes.runScene(SceneConsts.Shop);
  // Leaving Home closes views 0 and 1 with its layers. The test itself put `kept` on the stage, so
  // view 2 stays open.
  expect([0, 1, 2].map((key) => views.isShow(key))).toEqual([false, false, true]);
  scenes.clear();
  expect([main.parent, popup.parent, scenes.getCurrScene()]).toEqual([null, null, null]);
});
