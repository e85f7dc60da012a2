/*
 * Ties the scene to the Steal controller's key and its STEAL_INIT message.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { FeatureScene } from '#framework/FeatureScene';

export class StealScene extends FeatureScene {
  constructor() {
    super(ControllerConst.Steal, GameConst.STEAL_INIT);
  }
}
