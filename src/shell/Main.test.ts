import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { lifecycle } from '#engine/engine';
import { ManualPlatform } from '#engine/ManualPlatform';
import { stage } from '#engine/Stage';
import { App } from '#framework/App';
import { Main } from '#shell/Main';
import { PlainController } from '#test/PlainController';

const repair = vi.fn();
const { SoundManager } = App;
let machine: ManualPlatform;
let restore: () => void;

beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  // There is no page here: the start ends at once, the rest has to stand it.
  vi.spyOn(console, 'error').mockReturnValue();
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
  lifecycle.onPause();
  expect(SoundManager.getEffectVolume()).toBe(0);
  lifecycle.onResume();
  expect(SoundManager.getEffectVolume()).toBe(0.7);
  lifecycle.onResume();
  machine.advance(300);
  await new Promise((done) => setImmediate(done));
  expect(repair).toHaveBeenCalledOnce();
});

test('the hub hears of both, once there is one', () => {
  const hub = new PlainController();
  const [pause, resume] = [vi.fn(), vi.fn()];
  hub.registerFunc(GameConst.DISPATCH_APP_PAUSE, pause);
  hub.registerFunc(GameConst.DISPATCH_APP_RESUME, resume);
  App.ControllerManager.register(ControllerConst.Dispatch, hub);
  lifecycle.onPause();
  lifecycle.onResume();
  expect([pause.mock.calls, resume.mock.calls]).toEqual([[[]], [[]]]);
});
