import { BattlePos } from '#consts/BattlePos';
import { DESIGN_WIDTH } from '#engine/Stage';
import type { JoinerInfo } from '#model/JoinerInfo';
import type { Cell } from '#rules/formation';
import { PosUtils } from '#rules/PosUtils';

const COLUMNS = DESIGN_WIDTH / PosUtils.GRID_SIZE;
const CHAMPION: Cell = { x: 3.2, y: 3.05 };
/** By the row in which they fight. */
const PARTNERS: Record<number, Cell> = { 3: { x: 1.62, y: 4 }, 4: { x: 3.2, y: 4.8 }, 5: { x: 1.6, y: 5.9 } };

/** Nearer to their champion they stand once a side has only one left, by such a share of the way. */
const CLOSER = 0.3;

/**
 * Where the player sees a team in a duel: its champion before all others, face to face with the other one, and each with a
 * row to himself, so that nobody covers another, nor does whoever leaps to the hindmost.
 */
export function duelRanks({ pos, xPos, yPos }: JoinerInfo, isChampion: boolean, isClose = false): Cell {
  const post = isChampion ? CHAMPION : PARTNERS[yPos];
  if (!post) return { x: xPos, y: yPos };
  const share = isClose ? CLOSER : 0;
  const cell = { x: post.x + share * (CHAMPION.x - post.x), y: post.y + share * (CHAMPION.y - post.y) };
  return pos === BattlePos.LEFT ? cell : { x: COLUMNS - cell.x, y: cell.y };
}
