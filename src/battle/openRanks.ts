import { BattlePos } from '#consts/BattlePos';
import { DESIGN_WIDTH } from '#engine/Stage';
import type { JoinerInfo } from '#model/JoinerInfo';
import type { Cell } from '#rules/formation';
import { PosUtils } from '#rules/PosUtils';

const COLUMNS = DESIGN_WIDTH / PosUtils.GRID_SIZE;
const LEADER: Cell = { x: 3.85, y: 4 };
/** By the row in which they fight. */
const PARTNERS: Record<number, Cell> = { 3: { x: 2.2, y: 3 }, 4: { x: 1.6, y: 4.3 }, 5: { x: 2.75, y: 5.4 } };

/** Where the player sees a member of a team: nobody hides a face, and before the leader it is free. */
export function openRanks({ leader, pos, xPos, yPos }: JoinerInfo): Cell {
  const cell = leader === 1 ? LEADER : PARTNERS[yPos];
  if (!cell) return { x: xPos, y: yPos };
  return pos === BattlePos.LEFT ? cell : { x: COLUMNS - cell.x, y: cell.y };
}
