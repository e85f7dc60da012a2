/*
 * Gives its base class the clan controller and a battle's opening message, and on exit sends that
 * controller the clearing message first.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { App } from '#framework/App';
import { FeatureScene } from '#framework/FeatureScene';

export class ClanBeastScene extends FeatureScene {
  constructor() {
    super(ControllerConst.Clan, GameConst.CLAN_BEAST_BATTLE_INIT);
  }

  override onExit(): void {
    App.ControllerManager.applyFunc(ControllerConst.Clan, GameConst.CLAN_BEAST_BATTLE_CLEAR);
    super.onExit();
  }
}
