import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { App } from '#framework/App';
import { BaseScene } from '#framework/BaseScene';
import { LayerManager } from '#framework/LayerManager';

export class LoginScene extends BaseScene {
  override onEnter(messageCode?: string): void {
    super.onEnter(messageCode);
    App.SoundManager.stopBg();
    this.addLayer(LayerManager.UI_Main);
    this.addLayer(LayerManager.UI_Popup);
    App.ControllerManager.applyFunc(ControllerConst.Login, GameConst.LOGIN_INIT, messageCode);
  }
}
