/*
 * Ties the scene to its controller: running it passes its arguments on as ADVE_INIT.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { FeatureScene } from '#framework/FeatureScene';

export class AdveScene extends FeatureScene {
  constructor() {
    super(ControllerConst.Adve, GameConst.ADVE_INIT);
  }
}
