/*
 * Checks that preparing the exploration leaves a screen alone that has been opened before. The
 * Explore view is opened first, then Home is made the running scene, and only then is the
 * preparation called.
 */
import { expect, test, vi } from 'vitest';
import { SceneConsts } from '#consts/SceneConsts';
import { ViewConst } from '#consts/ViewConst';
import { ManualPlatform } from '#engine/ManualPlatform';
import { App } from '#framework/App';
import { BaseScene } from '#framework/BaseScene';
import { BaseSpriteView } from '#framework/BaseSpriteView';
import { LayerManager } from '#framework/LayerManager';
import { JoinerInfo } from '#model/JoinerInfo';
import { UserInfo } from '#model/UserInfo';
import { prepareExploration } from '#session/dispatch/prepareExploration';
import { features } from '#session/features';
import { PlainController } from '#test/PlainController';

test('a player who comes from an exploration finds the same screen there again', () => {
  const [, restore] = ManualPlatform.install();
  vi.spyOn(console, 'warn').mockReturnValue();
  // With no Scene in the entry, bringUp registers just a controller.
  features.Explore = features.Boss = { Controller: PlainController };
  const view = new (class extends BaseSpriteView {})(new PlainController(), LayerManager.UI_Main);
  App.ViewManager.register(ViewConst.Explore, view);
  App.ViewManager.open(ViewConst.Explore);
  App.SceneManager.register(SceneConsts.Home, new (class extends BaseScene {})());
  // prepareExploration returns at once unless Home runs and there is a leader.
  App.SceneManager.runScene(SceneConsts.Home);

  // Spied on only after the opening, so that just the calls from the preparation count.
  const make = vi.spyOn(view, 'initUI');
  prepareExploration(Object.assign(new UserInfo(), { leader: new JoinerInfo() }));
  expect(make).not.toHaveBeenCalled();
  vi.restoreAllMocks();
  restore();
});
