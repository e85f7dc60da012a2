import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { App } from '#framework/App';
import { BaseScene } from '#framework/BaseScene';
import { LayerManager } from '#framework/LayerManager';

export class UpdateScene extends BaseScene {
  override onEnter(userInfo?: unknown, argument?: unknown): void {
    super.onEnter(userInfo, argument);
    this.addLayer(LayerManager.UI_Main);
    this.addLayer(LayerManager.UI_Popup);
    App.ControllerManager.applyFunc(ControllerConst.Update, GameConst.UPDATE_INIT, userInfo, argument);
  }
}
