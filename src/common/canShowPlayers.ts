import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { App } from '#framework/App';

/** Profiles of other players may not be built. */
export function canShowPlayers(): boolean {
  const common = App.ControllerManager.getController(ControllerConst.Common);
  return !!common?.answers(GameConst.COMMON_SHOW_SOCIAL_INFO);
}
