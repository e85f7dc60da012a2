/*
 * Ties the raid's controller to its scene, with ROB_INIT as opening message.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { FeatureScene } from '#framework/FeatureScene';

export class RobScene extends FeatureScene {
  constructor() {
    super(ControllerConst.Rob, GameConst.ROB_INIT);
  }
}
