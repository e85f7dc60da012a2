/*
 * Makes the shop a scene of its own, entered through the controller's SHOP_INIT.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { FeatureScene } from '#framework/FeatureScene';

export class ShopScene extends FeatureScene {
  constructor() {
    super(ControllerConst.Shop, GameConst.SHOP_INIT);
  }
}
