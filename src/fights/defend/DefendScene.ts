/*
 * Hands FeatureScene the key of the Defend controller and its opening message, DEFEND_INIT.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { FeatureScene } from '#framework/FeatureScene';

export class DefendScene extends FeatureScene {
  constructor() {
    super(ControllerConst.Defend, GameConst.DEFEND_INIT);
  }
}
