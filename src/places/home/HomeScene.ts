/*
 * Leads to the map by naming the Home controller and its HOME_INIT message.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { FeatureScene } from '#framework/FeatureScene';

export class HomeScene extends FeatureScene {
  constructor() {
    super(ControllerConst.Home, GameConst.HOME_INIT);
  }
}
