/*
 * Ties the clan's controller to the message that opens its screen as a scene.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { FeatureScene } from '#framework/FeatureScene';

export class ClanScene extends FeatureScene {
  constructor() {
    super(ControllerConst.Clan, GameConst.CLAN_INIT);
  }
}
