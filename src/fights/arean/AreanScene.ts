/*
 * Ties the duel's controller to the message that starts it, AREAN_INIT.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { FeatureScene } from '#framework/FeatureScene';

export class AreanScene extends FeatureScene {
  constructor() {
    super(ControllerConst.Arean, GameConst.AREAN_INIT);
  }
}
