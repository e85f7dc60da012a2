/*
 * Entering the sign-in scene stops the background music, then hands over to the base class, which
 * was given the Login controller's key and LOGIN_INIT.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { App } from '#framework/App';
import { FeatureScene } from '#framework/FeatureScene';

export class LoginScene extends FeatureScene {
  constructor() {
    super(ControllerConst.Login, GameConst.LOGIN_INIT);
  }

  override onEnter(...args: unknown[]): void {
    App.SoundManager.stopBg();
    super.onEnter(...args);
  }
}
