/*
 * Passes its base class the loading controller's key and the message that starts it.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { FeatureScene } from '#framework/FeatureScene';

export class LoadingScene extends FeatureScene {
  constructor() {
    super(ControllerConst.Loading, GameConst.LOADING_INIT);
  }
}
