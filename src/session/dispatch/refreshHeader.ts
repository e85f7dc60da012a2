import { GameConst } from '#consts/GameConst';
import type { Handler } from '#framework/Messages';
import { sendApplyFunc } from '#framework/sceneRouter';
import { isCurrent, type SceneName } from '#session/dispatch/features';

/** The scenes with the full header. */
export const mainScenes: SceneName[] = ['Home', 'Shop', 'Partner', 'Homeland', 'Clan'];

/** The scenes whose header shows what a message is about. */
const hearers: Record<number, SceneName[]> = {
  [GameConst.COMMON_REFRESH_EXP]: mainScenes,
  [GameConst.COMMON_REFRESH_CURRENCY]: [...mainScenes, 'Explore'],
  [GameConst.COMMON_REFRESH_LOTTERY]: ['Explore'],
  [GameConst.COMMON_REFRESH_PILL_TIME]: ['Leader', 'Explore'],
};

/** Lets the running scene redraw what a message is about, if it shows that. */
export function refreshHeader<Id extends number>(message: Id, ...args: Parameters<Handler<Id>>): void {
  if (isCurrent(...hearers[message])) sendApplyFunc(message, ...args);
}
