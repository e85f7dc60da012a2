/*
 * Puts the main UI layer on the scene and then sends RESUME_INIT to the Resume controller, which
 * opens its view on that layer.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { App } from '#framework/App';
import { BaseScene } from '#framework/BaseScene';
import { LayerManager } from '#framework/LayerManager';

export class ResumeScene extends BaseScene {
  override onEnter(userInfo?: unknown): void {
    super.onEnter(userInfo);
    this.addLayer(LayerManager.UI_Main);
    App.ControllerManager.applyFunc(ControllerConst.Resume, GameConst.RESUME_INIT, userInfo);
  }
}
