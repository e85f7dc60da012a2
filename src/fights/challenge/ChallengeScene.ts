/*
 * Ties the Challenge controller to CHALLENGE_INIT, the message which that controller gives its
 * base too.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { FeatureScene } from '#framework/FeatureScene';

export class ChallengeScene extends FeatureScene {
  constructor() {
    super(ControllerConst.Challenge, GameConst.CHALLENGE_INIT);
  }
}
