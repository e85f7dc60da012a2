import type { Container, PointData } from 'pixi.js';
import { JoinerType } from '#consts/JoinerType';
import type { Cell } from '#rules/formation';

/** Cells before a combatant where it waits for its entry. */
const ENTRY_CELLS = 5;

/** From cells of the battle grid to points of the battle area. */
export class PosUtils {
  static readonly GRID_SIZE = 60;

  /** The point of cell 0, 0. How near the player looks on changes nothing in it. */
  static getAreaStartPos(area: Container): PointData {
    return { x: area.x, y: area.height };
  }

  static getPos(area: Container, column: number, row: number): PointData {
    const { x, y } = PosUtils.getAreaStartPos(area);
    return { x: x + PosUtils.GRID_SIZE * column, y: y - PosUtils.GRID_SIZE * row };
  }

  static getLeftPrePos(area: Container, column: number, row: number): PointData {
    return PosUtils.getPos(area, column - ENTRY_CELLS, row);
  }

  static getRightPrePos(area: Container, column: number, row: number): PointData {
    return PosUtils.getPos(area, column + ENTRY_CELLS, row);
  }

  static gridToPoint(column: number, row: number): PointData {
    return { x: PosUtils.GRID_SIZE * column - PosUtils.GRID_SIZE / 2, y: PosUtils.GRID_SIZE * row };
  }

  /** Where attackers line up before a combatant of that job, the best cell first. */
  static getAtkArea(job: string, column: number, row: number): Cell[] {
    const distance = job === JoinerType.ARCHER || job === JoinerType.ENCHANTER ? 4 : 2;
    return [row, row + 1, row - 1].map((y) => ({ x: column + distance, y }));
  }
}
