import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { App } from '#framework/App';
import type { BaseController } from '#framework/BaseController';
import type { UserInfo } from '#model/UserInfo';
import { CommonController } from '#session/common/CommonController';
import { DispatchController } from '#session/dispatch/DispatchController';
import { type FeatureName, features, onFeaturesComplete } from '#session/features';

type Row = [name: FeatureName, message: number, Controller?: new () => BaseController];

/** The controllers that live through the whole session, in the order in which they hear of a sign-in. */
const controllers: Row[] = [
  ['Common', GameConst.COMMON_INITED, CommonController],
  ['Dispatch', GameConst.DISPATCH_INITED, DispatchController],
  ['Chat', GameConst.CHAT_INIT],
  ['Slot', GameConst.SLOT_INITED],
  ['Drama', GameConst.DRAMA_INITED],
  ['Invade', GameConst.INVADE_INIT],
  ['Newbie', GameConst.NEWBIE_INIT],
];

/** Tells each of them that is built of the player, whose profile they keep and read later. */
export function startSession(userInfo: UserInfo): void {
  for (const row of controllers) {
    if (!start(row, userInfo)) onFeaturesComplete(() => start(row, userInfo));
  }
}

/** False when the feature isn't there. */
function start([name, message, Controller = features[name]?.Controller]: Row, userInfo: UserInfo): boolean {
  if (!Controller) return false;
  const key = ControllerConst[name];
  if (!App.ControllerManager.isExists(key)) App.ControllerManager.register(key, new Controller());
  App.ControllerManager.applyFunc(key, message, userInfo);
  return true;
}
