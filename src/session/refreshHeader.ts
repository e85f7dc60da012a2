import { GameConst } from '#consts/GameConst';
import { App } from '#framework/App';
import type { Handler } from '#framework/Messages';
import { refreshCurrency, sendApplyFunc } from '#framework/sceneRouter';
import { isCurrent } from '#session/features';

/** Whether the running scene shows what a message is about. */
const isShown: Record<number, () => unknown> = {
  [GameConst.COMMON_REFRESH_EXP]: () => App.SceneManager.traits.hasHeader || isCurrent('Crusade'),
  [GameConst.COMMON_REFRESH_LOTTERY]: () => isCurrent('Explore'),
  [GameConst.COMMON_REFRESH_PILL_TIME]: () => isCurrent('Leader', 'Explore'),
};

/** Lets the running scene redraw what a message is about, if it shows that. */
export function refreshHeader<Id extends number>(message: Id, ...args: Parameters<Handler<Id>>): void {
  if (message === GameConst.COMMON_REFRESH_CURRENCY) refreshCurrency();
  else if (isShown[message]()) sendApplyFunc(message, ...args);
}
