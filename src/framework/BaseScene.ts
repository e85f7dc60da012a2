import { stage } from '#engine/Stage';
import { BaseSpriteLayer } from '#framework/BaseSpriteLayer';
import { ViewManager } from '#framework/ViewManager';

/** A place of the game that the player is in, one at a time. */
export abstract class BaseScene {
  private layers: BaseSpriteLayer[] = [];

  onEnter(..._args: unknown[]): void {}

  /** Closes the views on the scene's layers and takes the layers off the stage. */
  onExit(): void {
    const layers = this.layers;
    this.layers = [];
    ViewManager.getSingtonInstance().closeOn(layers);
    for (const layer of layers) layer.removeFromParent();
  }

  /** Shows the layer above all others for as long as the scene runs. What outlasts a scene, such as a toast, stays above. */
  protected addLayer(layer: BaseSpriteLayer): void {
    this.layers.push(layer);
    layer.removeFromParent();
    const isLayer = stage.children.map((child) => child instanceof BaseSpriteLayer);
    stage.addChildAt(layer, isLayer.lastIndexOf(true) + 1);
  }
}
