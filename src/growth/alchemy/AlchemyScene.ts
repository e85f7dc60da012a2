/*
 * Hands entry into the scene to the alchemy controller, whose ALCHEMY_INIT function opens the
 * view.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { FeatureScene } from '#framework/FeatureScene';

export class AlchemyScene extends FeatureScene {
  constructor() {
    super(ControllerConst.Alchemy, GameConst.ALCHEMY_INIT);
  }
}
