/*
 * Joins the homeland scene to its controller and the message that starts it.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { FeatureScene } from '#framework/FeatureScene';

export class HomelandScene extends FeatureScene {
  constructor() {
    super(ControllerConst.Homeland, GameConst.HOMELAND_INIT);
  }
}
