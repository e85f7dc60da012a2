import { ControllerConst } from '#consts/ControllerConst';
import { SceneConsts } from '#consts/SceneConsts';
import { App } from '#framework/App';
import type { BaseController } from '#framework/BaseController';
import type { BaseScene } from '#framework/BaseScene';
import { BrokenController } from '#session/broken/BrokenController';
import { BrokenScene } from '#session/broken/BrokenScene';
import { UpdateController } from '#update/UpdateController';
import { UpdateScene } from '#update/UpdateScene';

export type FeatureName = keyof typeof ControllerConst;
/** The trial is a second scene of the clan. */
export type SceneName = (FeatureName & keyof typeof SceneConsts) | 'ClanBeast';

interface Feature {
  Controller: new () => BaseController;
  Scene?: new () => BaseScene;
}

export type Features = Partial<Record<FeatureName | SceneName, Feature>>;

/** What is built and there. What the sign-in doesn't need comes with `session/game`, the rest with `furtherFeatures`. */
export const features: Features = {
  Broken: { Controller: BrokenController, Scene: BrokenScene },
  Update: { Controller: UpdateController, Scene: UpdateScene },
};

type Load = () => Promise<Features>;

let load: Load | null = null;
const whenComplete: (() => void)[] = [];

/** Names the way to the features that are still to come. */
export function expectFeatures(from: Load): void {
  load = from;
}

export const areFeaturesComing = (): boolean => load !== null;

/** Fetches the features that are still to come. After a failure the next call tries again. */
export async function loadFeatures(): Promise<void> {
  if (!load) return;
  Object.assign(features, await load());
  load = null;
  for (const run of whenComplete.splice(0)) run();
}

/** For what needs a feature that may still come. */
export function onFeaturesComplete(run: () => void): void {
  if (load) whenComplete.push(run);
}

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
