import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { App } from '#framework/App';
import { BaseScene } from '#framework/BaseScene';
import { LayerManager } from '#framework/LayerManager';
import type { UserInfo } from '#model/UserInfo';

export class CartoonScene extends BaseScene {
  override onEnter(userInfo: UserInfo, story: string): void {
    super.onEnter();
    this.addLayer(LayerManager.UI_Main);
    this.addLayer(LayerManager.UI_Popup);
    App.ControllerManager.applyFunc(ControllerConst.Cartoon, GameConst.CARTOON_INIT, userInfo, story);
  }
}
