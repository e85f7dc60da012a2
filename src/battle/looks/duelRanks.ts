import { BattlePos } from '#consts/BattlePos';
import { DESIGN_WIDTH } from '#engine/Stage';
import type { JoinerInfo } from '#model/JoinerInfo';
import type { Cell } from '#rules/formation';
import { PosUtils } from '#rules/PosUtils';

const COLUMNS = DESIGN_WIDTH / PosUtils.GRID_SIZE;
const CHAMPION: Cell = { x: 2.95, y: 3.05 };
/** By the row in which they fight. The foremost of them stands clear of the champion's head. */
const PARTNERS: Record<number, Cell> = { 3: { x: 1.62, y: 4.22 }, 4: { x: 3.2, y: 4.8 }, 5: { x: 1.6, y: 5.9 } };
/** Once a side has only one left. */
const CLOSER: typeof PARTNERS = { ...PARTNERS, 4: { x: 3.2, y: 4.65 }, 5: { x: 1.9, y: 5.45 } };

/**
 * Where the player sees a team in a duel: its champion before all others, face to face with the other one, and each with a
 * row to himself, so that nobody covers another, nor does whoever leaps to the hindmost.
 */
export function duelRanks({ pos, xPos, yPos }: JoinerInfo, isChampion: boolean, isClose = false): Cell {
  const cell = isChampion ? CHAMPION : (isClose ? CLOSER : PARTNERS)[yPos];
  if (!cell) return { x: xPos, y: yPos };
  return pos === BattlePos.LEFT ? cell : { x: COLUMNS - cell.x, y: cell.y };
}
