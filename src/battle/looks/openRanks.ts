import { BattlePos } from '#consts/BattlePos';
import { CharType } from '#consts/CharType';
import { DESIGN_WIDTH } from '#engine/Stage';
import type { JoinerInfo } from '#model/JoinerInfo';
import type { Cell } from '#rules/formation';
import { PosUtils } from '#rules/PosUtils';

const COLUMNS = DESIGN_WIDTH / PosUtils.GRID_SIZE;
const LEADER: Cell = { x: 3.85, y: 4 };
/** By the row in which they fight. */
const PARTNERS: Record<number, Cell> = { 3: { x: 2.2, y: 3 }, 4: { x: 2.2, y: 4.35 }, 5: { x: 2.9, y: 5.4 } };

/** So much further back every other row of monsters is seen. */
const STAGGER = 1.7;

/** Where the player sees a combatant: nobody hides a face, and before the leader it is free. */
export function openRanks({ charType, leader, pos, xPos, yPos }: JoinerInfo): Cell {
  if (charType !== CharType.CHAR) return { x: xPos + (yPos % 2 ? STAGGER : 0), y: yPos };
  const cell = leader === 1 ? LEADER : PARTNERS[yPos];
  if (!cell) return { x: xPos, y: yPos };
  return pos === BattlePos.LEFT ? cell : { x: COLUMNS - cell.x, y: cell.y };
}
