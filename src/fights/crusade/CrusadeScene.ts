/*
 * Binds the crusade controller to a scene; leaving it empties the queue of bosses first, so a late
 * call for the next one restarts nothing.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { App } from '#framework/App';
import { FeatureScene } from '#framework/FeatureScene';

export class CrusadeScene extends FeatureScene {
  constructor() {
    super(ControllerConst.Crusade, GameConst.CRUSADE_INIT);
  }

  override onExit(): void {
    App.ControllerManager.applyFunc(ControllerConst.Crusade, GameConst.CRUSADE_CLEAR);
    super.onExit();
  }
}
