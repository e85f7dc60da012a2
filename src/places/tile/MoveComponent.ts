import { Action } from '#places/tile/Action';
import { Component } from '#places/tile/Component';
import { GameUtils } from '#places/tile/GameUtils';

const FRAME_MS = 1000 / 60;
/** The first and the last column and row that can't be entered. */
const FIRST_EDGE = 1;
const LAST_EDGE = 31;

/** Moves the entity along its heading, as far as it can walk. */
export class MoveComponent extends Component {
  override update(elapsedMs: number): void {
    const { entity } = this;
    if (entity.action !== Action.Move) return;
    const distance = (entity.speed * elapsedMs) / FRAME_MS;
    const x = entity.x + Math.cos(entity.radian) * distance;
    const y = entity.y + Math.sin(entity.radian) * distance;
    const { x: col, y: row } = GameUtils.convertXYToCell(x, y);
    if (isEdge(col) || isEdge(row) || entity.propertyData.blocks[row]?.[col] === 0) return;
    Object.assign(entity, { x, y, col, row });
  }

  override stop(): void {
    Object.assign(this.entity, { action: Action.Stand, speed: 0, radian: 0 });
    super.stop();
  }
}

const isEdge = (cell: number) => cell <= FIRST_EDGE || cell >= LAST_EDGE;
