/*
 * Binds the scene to the partner controller, with PARTNER_INIT as the function to enter by.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { FeatureScene } from '#framework/FeatureScene';

export class PartnerScene extends FeatureScene {
  constructor() {
    super(ControllerConst.Partner, GameConst.PARTNER_INIT);
  }
}
