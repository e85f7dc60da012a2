/*
 * Gives the base scene the controller and the opening message that belong to the introduction.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { FeatureScene } from '#framework/FeatureScene';

export class BossInitScene extends FeatureScene {
  constructor() {
    super(ControllerConst.BossInit, GameConst.BOSSINIT_INIT);
  }
}
