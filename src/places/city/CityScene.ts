/*
 * Hands FeatureScene the City controller key and the CITY_INIT message, and adds nothing else.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { FeatureScene } from '#framework/FeatureScene';

export class CityScene extends FeatureScene {
  constructor() {
    super(ControllerConst.City, GameConst.CITY_INIT);
  }
}
