/*
 * Ties the adventurers' controller to the message that opens their panel on entering.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { FeatureScene } from '#framework/FeatureScene';

export class VentureScene extends FeatureScene {
  constructor() {
    super(ControllerConst.Venture, GameConst.VENTURE_INIT);
  }
}
