import { ControllerConst } from '#consts/ControllerConst';
import { App } from '#framework/App';

/** Whether a feature does something about the message. */
export function hears(feature: keyof typeof ControllerConst, message: number): boolean {
  return !!App.ControllerManager.getController(ControllerConst[feature])?.answers(message);
}
