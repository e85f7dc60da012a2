/*
 * Ties the scene to the Oppoland controller and starts it with OPPOLAND_INIT.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { FeatureScene } from '#framework/FeatureScene';

export class OppolandScene extends FeatureScene {
  constructor() {
    super(ControllerConst.Oppoland, GameConst.OPPOLAND_INIT);
  }
}
