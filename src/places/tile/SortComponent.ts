import { Component } from '#places/tile/Component';

/** Draws what stands lower on the screen in front. */
export class SortComponent extends Component {
  override readonly dealInterval = 500;

  override update(): void {
    const layer = this.entity.gameView.getGameObjcetLayer();
    for (const body of layer.children) body.zIndex = body.y;
    layer.sortChildren();
  }
}
