import { GameData } from '#consts/GameData';
import { Action } from '#places/tile/Action';
import { Component } from '#places/tile/Component';
import { ComponentType } from '#places/tile/ComponentType';
import type { GameObject } from '#places/tile/GameObject';

/** Looks for a target while the entity has nothing to do, and sends the entity to it. */
export class AutoBattleComponent extends Component {
  override readonly dealInterval = 500;

  override update(): void {
    const { entity } = this;
    if (entity.battleObj || entity.action !== Action.Stand) return;
    entity.battleObj = this.findTarget();
    if (entity.battleObj) this.walkTo(entity.battleObj);
  }

  /** The world has no opponents yet. */
  private findTarget(): GameObject | null {
    return null;
  }

  /** To the cell beside the target, on the entity's side. */
  private walkTo(target: GameObject): void {
    const { entity } = this;
    const x = target.x + Math.sign(entity.x - target.x) * GameData.GameCellWidth;
    const y = target.y + Math.sign(entity.y - target.y) * GameData.GameCellHeight;
    entity.getComponent(ComponentType.Control)?.moveTo(x, y);
  }
}
