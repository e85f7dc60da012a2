import { ControllerConst } from '#consts/ControllerConst';
import { App } from '#framework/App';
import type { Handler } from '#framework/Messages';

/** Gives a feature's controller a message, if the player has been there yet. */
export function tell<Id extends number>(
  feature: keyof typeof ControllerConst,
  message: Id,
  ...args: Parameters<Handler<Id>>
): void {
  const key = ControllerConst[feature];
  if (App.ControllerManager.isExists(key)) App.ControllerManager.applyFunc(key, message, ...args);
}
