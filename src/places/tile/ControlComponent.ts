/*
 * Listens for taps on the game view from `start` to `stop` and turns them into places on the map.
 * A tap also drops the entity's current target.
 */
import type { FederatedPointerEvent } from 'pixi.js';
import { Component } from '#places/tile/Component';
import { TarvikAstar } from '#places/tile/TarvikAstar';

/** Sends the entity where the player taps. */
export class ControlComponent extends Component {
  finder: TarvikAstar | null = null;

  override start(): void {
    super.start();
    const { gameView } = this.entity;
    this.finder = new TarvikAstar(gameView.getBlocksData());
    gameView.eventMode = 'static';
    gameView.on('pointertap', this.onTap, this);
  }

  override stop(): void {
    // The view is reached through the entity, so `super.stop`, which clears it, has to come last.
    const { gameView } = this.entity;
    gameView.off('pointertap', this.onTap, this);
    gameView.eventMode = 'passive';
    this.finder = null;
    super.stop();
  }

  /** Entities don't follow paths yet: the request changes nothing. */
  moveTo(_x: number, _y: number): void {}

  private onTap({ global }: FederatedPointerEvent): void {
    const layer = this.entity.gameView.getGameObjcetLayer();
    // The camera shifts the layer, so its offset is taken off: a tap at 100 with the layer at -300
    // means 400 on the map.
    this.moveTo(global.x - layer.x, global.y - layer.y);
    this.entity.battleObj = null;
  }
}
