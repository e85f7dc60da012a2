import { ControllerConst } from '#consts/ControllerConst';
import { SceneConsts } from '#consts/SceneConsts';
import { App } from '#framework/App';
import type { BaseController } from '#framework/BaseController';
import type { BaseScene } from '#framework/BaseScene';
import { BrokenController } from '#session/broken/BrokenController';
import { BrokenScene } from '#session/broken/BrokenScene';

export type FeatureName = keyof typeof ControllerConst;
/** The trial is a second scene of the clan. */
export type SceneName = (FeatureName & keyof typeof SceneConsts) | 'ClanBeast';

interface Feature {
  Controller: new () => BaseController;
  Scene?: new () => BaseScene;
}

export type Features = Partial<Record<FeatureName | SceneName, Feature>>;

/** What is built. All that the sign-in doesn't need comes with `session/game`. */
export const features: Features = {
  Broken: { Controller: BrokenController, Scene: BrokenScene },
};

export const controllerOf = (name: FeatureName | SceneName): number =>
  ControllerConst[name === 'ClanBeast' ? 'Clan' : name];

/** Makes the feature's controller and scene on first use. */
export function bringUp(name: FeatureName | SceneName): void {
  const { Controller, Scene } = features[name]!;
  const { ControllerManager, SceneManager } = App;
  const key = controllerOf(name);
  if (!ControllerManager.isExists(key)) ControllerManager.register(key, new Controller());
  const scene = SceneConsts[name as SceneName];
  if (Scene && !SceneManager.isExists(scene)) SceneManager.register(scene, new Scene());
}

/** Whether the scene of one of these features runs. */
export function isCurrent(...names: (FeatureName | SceneName)[]): boolean {
  const current = App.SceneManager.getCurrScene();
  return names.some((name) => SceneConsts[name as SceneName] === current);
}
