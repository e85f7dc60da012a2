/*
 * Checks the path search at three levels: the finder that takes pixels, the search on a grid with
 * its straightening, and the heap by itself. Small text maps are turned into blocks or walkable
 * cells, and paths are compared as text of "column,row" pairs, so a wrong step shows up at a
 * glance.
 */
import { expect, test, vi } from 'vitest';
import { AStar } from '#places/tile/AStar';
import { BinaryHeap } from '#places/tile/BinaryHeap';
import { Grid } from '#places/tile/Grid';
import type { PathNode } from '#places/tile/PathNode';
import { TarvikAstar } from '#places/tile/TarvikAstar';

/** Rows of cells: "#" is blocked, "S" the start, "E" the end. */
const maps = {
  open: ['S..', '...', '..E'],
  wall: ['S.#..', '..#..', '..#E.', '.....'],
  corner: ['S#', '.E'],
  lShape: ['S....', '.....', '.....', '....E'],
  pillar: ['S..', '.#.', '..E'],
  maze: ['S#...', '.#.#.', '...#E'],
  noWay: ['S.#.', '..#E'],
  gap: ['S#', '#E'],
  blockedEnd: ['S.', '.#'],
};

const cellOf = (rows: string[], mark: string) => {
  const row = rows.findIndex((cells) => cells.includes(mark));
  return { col: rows[row].indexOf(mark), row };
};
const blocksOf = (rows: string[]) => rows.map((cells) => [...cells].map((cell) => (cell === '#' ? 0 : 1)));
const textOf = (path: PathNode[] | null) => path?.map(({ x, y }) => `${x},${y}`).join(' ') ?? null;
/**
 * Cells are 32 pixels wide, so cell 2 has its middle at 80 and cell -1 at -16, left of the map.
 */
const middle = (cell: number) => cell * 32 + 16;

function findWay(rows: string[]): string | null {
  const [start, end] = [cellOf(rows, 'S'), cellOf(rows, 'E')];
  const finder = new TarvikAstar(blocksOf(rows));
  return textOf(finder.find(middle(start.col), middle(start.row), middle(end.col), middle(end.row)));
}

test.each([
  ['straight over open ground', maps.open, '0,0 1,1 2,2'],
  ['round the end of a wall, not past its corner', maps.wall, '0,0 1,1 1,2 1,3 2,3 3,3 3,2'],
  ['round a blocked corner', maps.corner, '0,0 0,1 1,1'],
  ['through a maze', maps.maze, '0,0 0,1 0,2 1,2 2,2 2,1 2,0 3,0 4,0 4,1 4,2'],
])('finds the way %s', (_, rows, way) => expect(findWay(rows)).toBe(way));

// The ends are given as numbers because a blocked cell and a point off the map have no "E" to look
// up.
test.each([
  ['behind a wall', maps.noWay, 3, 1],
  ['between two corners that touch', maps.gap, 1, 1],
  ['to a blocked cell', maps.blockedEnd, 1, 1],
  ['to a point left of the map', maps.open, -1, 0],
])('finds none %s, and says so once', (_, rows, col, row) => {
  const log = vi.spyOn(console, 'log').mockReturnValue();
  expect(new TarvikAstar(blocksOf(rows)).find(16, 16, middle(col), middle(row))).toBeNull();
  // The time taken varies, so only the form of the message is compared; the outer list also proves
  // that there was a single call.
  expect(log.mock.calls).toEqual([[expect.stringMatching(/^\[TarvikAstar\]\S+ms 找不到$/)]]);
  log.mockRestore();
});

// Four searches share the same nodes, so marks left by an earlier one must not disturb the next.
test('one finder answers many requests, also within a cell and beyond the far edges', () => {
  const finder = new TarvikAstar(blocksOf(maps.open));
  expect(textOf(finder.find(16, 16, 9999, 16))).toBe('0,0 1,0 2,0');
  expect(textOf(finder.find(80, 16, 80, 9999))).toBe('2,0 2,1 2,2');
  // Both points lie in cell 1, 1, which reaches from 32 up to 64, so the path is that single cell.
  expect(textOf(finder.find(40, 40, 50, 50))).toBe('1,1');
  expect(textOf(finder.find(80, 80, 0, 0))).toBe('2,2 1,1 0,0');
});

test.each([
  ['a straight path to its ends', maps.open, '0,0 2,2'],
  ['a path with a bend that a clear line cuts', maps.lShape, '0,0 4,3'],
  ['no bend round a blocked corner', maps.corner, '0,0 0,1 1,1'],
  ['no bend round a pillar', maps.pillar, '0,0 0,2 2,2'],
])('straightens %s', (_, rows, way) => {
  const grid = new Grid(rows[0].length, rows.length);
  rows.forEach((cells, row) => {
    [...cells].forEach((cell, col) => {
      grid.setWalkable(col, row, cell !== '#');
    });
  });
  // Has to follow the marking of the cells, since links are made only to cells that are walkable
  // at this moment.
  grid.calculateLinks();
  const [start, end] = [cellOf(rows, 'S'), cellOf(rows, 'E')];
  grid.setStartNode(start.col, start.row);
  grid.setEndNode(end.col, end.row);
  const search = new AStar(grid);
  expect(search.findPath()).toBe(true);
  // Works on the path that the search has just found.
  search.floyd();
  expect(textOf(search.floydPath)).toBe(way);
});

test('the heap gives equal items in the order in which they came to the top', () => {
  const heap = new BinaryHeap<{ f: number; name: string }>((a, b) => a.f < b.f);
  for (const [f, name] of [
    [5, 'a'],
    [3, 'b'],
    [3, 'c'],
  ] as const)
    heap.ins({ f, name });
  expect([heap.pop(), heap.pop(), heap.pop(), heap.pop()].map((item) => item?.name)).toEqual([
    'b',
    'c',
    'a',
    undefined,
  ]);
});

test('the heap sorts numbers', () => {
  const heap = new BinaryHeap<number>();
  // As 73 and 101 share no factor, the first 101 numbers are 0 to 100 in mixed order and the other
  // 99 are repeats, so equal numbers are sorted too.
  const numbers = Array.from({ length: 200 }, (_, i) => (i * 73) % 101);
  for (const number of numbers) heap.ins(number);
  expect(numbers.map(() => heap.pop())).toEqual(numbers.toSorted((a, b) => a - b));
});
