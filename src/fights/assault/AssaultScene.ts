/*
 * Binds the scene to the assault controller's key and to ASSAULT_INIT, the message that starts it.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { FeatureScene } from '#framework/FeatureScene';

export class AssaultScene extends FeatureScene {
  constructor() {
    super(ControllerConst.Assault, GameConst.ASSAULT_INIT);
  }
}
