/*
 * Passes its base class the guild controller's key and the message that starts it.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { FeatureScene } from '#framework/FeatureScene';

export class GuildScene extends FeatureScene {
  constructor() {
    super(ControllerConst.Guild, GameConst.GUILD_INIT);
  }
}
