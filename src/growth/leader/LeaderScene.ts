/*
 * Hands the base scene the leader's controller and LEADER_INIT; everything else is inherited.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { FeatureScene } from '#framework/FeatureScene';

export class LeaderScene extends FeatureScene {
  constructor() {
    super(ControllerConst.Leader, GameConst.LEADER_INIT);
  }
}
