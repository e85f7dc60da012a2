/*
 * Lays out the cells where both sides stand in a battle, keyed by how many combatants there are.
 * Fixed lists serve small groups, while the monsters' places are computed for each count from 1 to
 * 15.
 */
import type { Cell, Formation } from '#rules/formation';

const DUEL_ENTRY_COLUMNS = 5;
const MOST_MONSTERS = 15;

const DUEL_LEADER = cell(7, 4);
/**
 * One partner, then two, then three.
 */
const DUEL_PARTNERS = [[cell(9, 4)], [cell(8, 3), cell(8, 5)], [cell(8, 3), cell(8, 5), cell(9, 4)]];

const LINE_UP = [
  [cell(9, 4)],
  [cell(9, 2), cell(9, 6)],
  [cell(9, 2), cell(9, 4), cell(9, 6)],
  [cell(9, 2), cell(9, 4), cell(9, 6), cell(10, 4)],
  [cell(9, 2), cell(9, 4), cell(9, 6), cell(10, 3), cell(10, 5)],
];

/** Where combatants stand, by side and by their number. */
export function formation(): Formation & Record<'phy' | 'magic', object> {
  // The cells before entry come from the duel cells themselves, so moving a duelist moves both its
  // places.
  return {
    leader: cell(4, 4),
    left: byNumber([
      [cell(2, 4)],
      [cell(2, 3), cell(2, 5)],
      [cell(2, 3), cell(1, 4), cell(2, 5)],
      [cell(2, 2), cell(1, 3), cell(1, 5), cell(2, 6)],
    ]),
    right: byNumber(Array.from({ length: MOST_MONSTERS }, (_, i) => monsterCells(i + 1))),
    assault: { leader: DUEL_LEADER, ...byNumber(DUEL_PARTNERS) },
    preAssault: { leader: beforeEntry(DUEL_LEADER), ...byNumber(DUEL_PARTNERS.map((cells) => cells.map(beforeEntry))) },
    phy: byNumber(LINE_UP),
    magic: byNumber(LINE_UP),
  };
}

function cell(x: number, y: number): Cell {
  return { x, y };
}

/**
 * Shifts the column and keeps the row: the leader at (7, 4) starts from (12, 4).
 */
function beforeEntry({ x, y }: Cell) {
  return cell(x + DUEL_ENTRY_COLUMNS, y);
}

/**
 * The key is the list's length, not its position; of two lists with equal length the later would
 * win.
 */
function byNumber(formations: Cell[][]) {
  return Object.fromEntries(formations.map((cells) => [cells.length, cells]));
}

/** Ranks of three in column 9; the last one or two stand evenly about the middle row. */
function monsterCells(count: number) {
  // Picks the rows of the incomplete rank by remainder: 5 % 3 = 2 gives rows 3 and 5, and a
  // multiple of three adds nothing.
  const lastRank = [[], [4], [3, 5]][count % 3];
  const rows = [...Array.from({ length: Math.floor(count / 3) }, () => [3, 4, 5]).flat(), ...lastRank];
  return rows.map((y) => cell(9, y));
}
