/*
 * Ties the scene to the Recruit controller and starts it with RECRUIT_INIT.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { FeatureScene } from '#framework/FeatureScene';

export class RecruitScene extends FeatureScene {
  constructor() {
    super(ControllerConst.Recruit, GameConst.RECRUIT_INIT);
  }
}
