/*
 * Sets up the home scene: first the main and popup layers, then the start message to the home
 * controller, so its views find their layers in place.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { App } from '#framework/App';
import { BaseScene } from '#framework/BaseScene';
import { LayerManager } from '#framework/LayerManager';

export class HomeScene extends BaseScene {
  override onEnter(...args: unknown[]): void {
    super.onEnter(...args);
    this.addLayer(LayerManager.UI_Main);
    this.addLayer(LayerManager.UI_Popup);
    App.ControllerManager.applyFunc(ControllerConst.Home, GameConst.HOME_INIT, ...args);
  }
}
