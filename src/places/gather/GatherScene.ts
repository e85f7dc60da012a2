/*
 * Ties the scene to the gather controller, whose init function opens the cave.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { FeatureScene } from '#framework/FeatureScene';

export class GatherScene extends FeatureScene {
  constructor() {
    super(ControllerConst.Gather, GameConst.GATHER_INIT);
  }
}
