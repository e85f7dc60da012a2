import { BaseScene } from '#framework/BaseScene';
import { ControllerManager } from '#framework/ControllerManager';
import { LayerManager } from '#framework/LayerManager';

/** A scene whose controller opens its screen: it gets the start message with what the scene is run with. */
export abstract class FeatureScene extends BaseScene {
  constructor(
    private readonly controller: number,
    private readonly startMessage: number,
  ) {
    super();
  }

  override onEnter(...args: unknown[]): void {
    super.onEnter(...args);
    this.addLayer(LayerManager.UI_Main);
    this.addLayer(LayerManager.UI_Popup);
    ControllerManager.getSingtonInstance().applyFunc(this.controller, this.startMessage, ...args);
  }
}
