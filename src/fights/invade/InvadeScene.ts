/*
 * Hands FeatureScene the key of the Invade controller and its opening message, INVADE_ENTER.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { FeatureScene } from '#framework/FeatureScene';

export class InvadeScene extends FeatureScene {
  constructor() {
    super(ControllerConst.Invade, GameConst.INVADE_ENTER);
  }
}
