/*
 * Binds the scene to the boss controller's key and to BOSS_INIT, the message that starts it.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { FeatureScene } from '#framework/FeatureScene';

export class BossScene extends FeatureScene {
  constructor() {
    super(ControllerConst.Boss, GameConst.BOSS_INIT);
  }
}
