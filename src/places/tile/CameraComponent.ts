import { stage } from '#engine/Stage';
import { Component } from '#places/tile/Component';

/** Keeps the entity in the middle of the stage, as far as the map reaches. */
export class CameraComponent extends Component {
  /** Where the entity was in the latest frame. */
  private last: { x: number; y: number; col: number; row: number } | null = null;

  override start(): void {
    super.start();
    this.last = null;
  }

  override update(): void {
    const { last } = this;
    const { x, y, col, row, gameView } = this.entity;
    const background = gameView.getBackground();
    if (x !== last?.x || y !== last.y) {
      const left = offset(x, stage.width, background.mapWidth);
      const top = offset(y, stage.height, background.mapHeight);
      for (const layer of [gameView.getGameEffectLayer(), gameView.getGameObjcetLayer(), background]) {
        layer.position.set(-left, -top);
      }
    }
    if (col !== last?.col || row !== last.row) background.updateCameraPos(x, y);
    this.last = { x, y, col, row };
  }
}

/** A map smaller than the stage gets a negative one. */
function offset(centre: number, stageSize: number, mapSize: number): number {
  return Math.min(Math.max(centre - stageSize / 2, 0), mapSize - stageSize);
}
