/*
 * Checks how the entry object treats pause and resume, during loading and after it. Resource
 * loading is replaced by a promise that a test settles itself, and the page by small stubs.
 * Putting a Main on the stage sets the lifecycle hooks and begins the start, so the tests then
 * simply call those hooks.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { lifecycle } from '#engine/engine';
import { ManualPlatform } from '#engine/ManualPlatform';
import { stage } from '#engine/Stage';
import { App, type GlobalData } from '#framework/App';
import { SafeAreaUtils } from '#framework/SafeAreaUtils';
import { Main } from '#shell/Main';
import { PlainController } from '#test/PlainController';

/** Ends the loading of what is installed. */
let finishLoading: () => void;
vi.mock('#shell/loadGame', () => ({
  PACKAGE: 'screens',
  addPackage: () => {},
  loadConfigs: async () => {},
  // Stays pending until a test calls finishLoading(), which holds the start in the middle of
  // loading.
  loadResources: () => new Promise<void>((done) => (finishLoading = done)),
}));

const repair = vi.fn();
const { SoundManager } = App;
let machine: ManualPlatform;
let restore: () => void;

beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  // There is no page here: the start ends where it needs one, the rest has to stand it.
  vi.spyOn(console, 'error').mockReturnValue();
  vi.spyOn(SafeAreaUtils, 'followCamera').mockReturnValue();
  vi.spyOn(App, 'Init').mockReturnValue();
  vi.stubGlobal('pageStatus', { fail: vi.fn() });
  vi.stubGlobal('window', { dispatchEvent: repair });
  stage.addChild(new Main());
});
afterEach(() => {
  stage.removeChildren();
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
  restore();
});

test('an app that is away is silent, and comes back as it was', async () => {
  SoundManager.setEffectVolume(0.7);
  lifecycle.onPause();
  // The second pause finds the volume already at 0 and must not save that over the 0.7.
  lifecycle.onPause();
  expect(SoundManager.getEffectVolume()).toBe(0);
  lifecycle.onResume();
  expect(SoundManager.getEffectVolume()).toBe(0.7);
  // Nothing is saved any more, so the volume stays, and the repair already scheduled is not
  // scheduled twice.
  lifecycle.onResume();
  machine.advance(300);
  // The repair awaits a load before it sends its event, so pending promises need a turn first.
  await new Promise((done) => setImmediate(done));
  expect(repair).toHaveBeenCalledOnce();
});

test('who leaves before the game has loaded hears nothing of it, and afterwards plays at his own volume', async () => {
  App.GlobalData = { musicVolume: '50', effectVolume: '50' } as GlobalData;
  machine.stored.set('effectVolume', '80');
  // The start asks for this once loading is done, and silences the game again if it is set.
  machine.hidden = true;
  lifecycle.onPause();
  finishLoading();
  await new Promise((done) => setImmediate(done));
  // The start has read 0.8 from the stored '80', saved it for the return and set the volume to 0.
  expect(SoundManager.getEffectVolume()).toBe(0);
  lifecycle.onResume();
  expect(SoundManager.getEffectVolume()).toBe(0.8);
});

test('the hub hears of both, once there is one', () => {
  const hub = new PlainController();
  const [pause, resume] = [vi.fn(), vi.fn()];
  hub.registerFunc(GameConst.DISPATCH_APP_PAUSE, pause);
  hub.registerFunc(GameConst.DISPATCH_APP_RESUME, resume);
  App.ControllerManager.register(ControllerConst.Dispatch, hub);
  lifecycle.onPause();
  lifecycle.onResume();
  // One call each, without arguments. With no hub registered the messages are skipped, as in the
  // tests above.
  expect([pause.mock.calls, resume.mock.calls]).toEqual([[[]], [[]]]);
});
