import { ControllerConst } from '#consts/ControllerConst';
import { SceneConsts } from '#consts/SceneConsts';
import { DramaController } from '#drama/DramaController';
import { App } from '#framework/App';
import type { BaseController } from '#framework/BaseController';
import type { BaseScene } from '#framework/BaseScene';
import { HomeController } from '#home/HomeController';
import { HomeScene } from '#home/HomeScene';
import { BrokenController } from '#session/broken/BrokenController';
import { BrokenScene } from '#session/broken/BrokenScene';
import { CartoonController } from '#session/cartoon/CartoonController';
import { CartoonScene } from '#session/cartoon/CartoonScene';
import { GuildController } from '#session/guild/GuildController';
import { GuildScene } from '#session/guild/GuildScene';
import { NewbieController } from '#session/newbie/NewbieController';
import { ResumeController } from '#session/resume/ResumeController';
import { ResumeScene } from '#session/resume/ResumeScene';
import { SettingController } from '#setting/SettingController';
import { UpdateController } from '#update/UpdateController';
import { UpdateScene } from '#update/UpdateScene';

export type FeatureName = keyof typeof ControllerConst;
export type SceneName = FeatureName & keyof typeof SceneConsts;

interface Feature {
  Controller: new () => BaseController;
  Scene?: new () => BaseScene;
}

/** What is built. The hub answers for everything else that it isn't open yet. */
export const features: Partial<Record<FeatureName, Feature>> = {
  Broken: { Controller: BrokenController, Scene: BrokenScene },
  Cartoon: { Controller: CartoonController, Scene: CartoonScene },
  Drama: { Controller: DramaController },
  Guild: { Controller: GuildController, Scene: GuildScene },
  Home: { Controller: HomeController, Scene: HomeScene },
  Newbie: { Controller: NewbieController },
  Resume: { Controller: ResumeController, Scene: ResumeScene },
  Setting: { Controller: SettingController },
  Update: { Controller: UpdateController, Scene: UpdateScene },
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
