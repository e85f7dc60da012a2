import { BattlePos } from '#consts/BattlePos';
import { DESIGN_WIDTH } from '#engine/Stage';
import type { JoinerInfo } from '#model/JoinerInfo';
import type { Cell } from '#rules/formation';
import { PosUtils } from '#rules/PosUtils';

const COLUMNS = DESIGN_WIDTH / PosUtils.GRID_SIZE;
const LEADER: Cell = { x: 2.25, y: 3.79 };
/** By the row in which they fight. */
const PARTNERS: Record<number, Cell> = { 3: { x: 3, y: 3 }, 4: { x: 3.35, y: 4.38 }, 5: { x: 1.8, y: 5 } };

/**
 * Where the player sees a team in a duel: in two files, each with a row to himself, so that nobody covers another. The
 * middle of the field is free.
 */
export function duelRanks({ leader, pos, xPos, yPos }: JoinerInfo): Cell {
  const cell = leader === 1 ? LEADER : PARTNERS[yPos];
  if (!cell) return { x: xPos, y: yPos };
  return pos === BattlePos.LEFT ? cell : { x: COLUMNS - cell.x, y: cell.y };
}
