/*
 * A scene without logic of its own: it hands FeatureScene the controller and UPDATE_INIT.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { FeatureScene } from '#framework/FeatureScene';

export class UpdateScene extends FeatureScene {
  constructor() {
    super(ControllerConst.Update, GameConst.UPDATE_INIT);
  }
}
