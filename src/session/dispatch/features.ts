import { ControllerConst } from '#consts/ControllerConst';
import { SceneConsts } from '#consts/SceneConsts';
import { App } from '#framework/App';
import type { BaseController } from '#framework/BaseController';
import type { BaseScene } from '#framework/BaseScene';
import { BrokenController } from '#session/broken/BrokenController';
import { BrokenScene } from '#session/broken/BrokenScene';

export type FeatureName = keyof typeof ControllerConst;
export type SceneName = FeatureName & keyof typeof SceneConsts;

interface Feature {
  Controller: new () => BaseController;
  Scene?: new () => BaseScene;
}

export type Features = Partial<Record<FeatureName, Feature>>;

/** What is built. All that the sign-in doesn't need comes with `session/game`. */
export const features: Features = {
  Broken: { Controller: BrokenController, Scene: BrokenScene },
};

/** Makes the feature's controller and scene on first use. */
export function bringUp(name: FeatureName): void {
  const { Controller, Scene } = features[name]!;
  const { ControllerManager, SceneManager } = App;
  if (!ControllerManager.isExists(ControllerConst[name])) {
    ControllerManager.register(ControllerConst[name], new Controller());
  }
  const scene = SceneConsts[name as SceneName];
  if (Scene && !SceneManager.isExists(scene)) SceneManager.register(scene, new Scene());
}

/** Whether the scene of one of these features runs. */
export function isCurrent(...names: FeatureName[]): boolean {
  const current = App.SceneManager.getCurrScene();
  return names.some((name) => SceneConsts[name as SceneName] === current);
}
