/*
 * Ties the comic's scene to its controller and to the message that opens it.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { FeatureScene } from '#framework/FeatureScene';

export class CartoonScene extends FeatureScene {
  constructor() {
    super(ControllerConst.Cartoon, GameConst.CARTOON_INIT);
  }
}
