import { ControllerConst } from '#consts/ControllerConst';
import { App } from '#framework/App';

/** Gives a feature's controller a message, if the player has been there yet. */
export function tell(feature: keyof typeof ControllerConst, message: number, ...args: unknown[]): void {
  const key = ControllerConst[feature];
  if (App.ControllerManager.isExists(key)) App.ControllerManager.applyFunc(key, message, ...args);
}
