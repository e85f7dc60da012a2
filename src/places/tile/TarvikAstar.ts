import { platform } from '#engine/platform';
import { AStar } from '#places/tile/AStar';
import { GameUtils } from '#places/tile/GameUtils';
import { Grid } from '#places/tile/Grid';
import type { PathNode } from '#places/tile/PathNode';

/** Finds ways between two points of the tile world. */
export class TarvikAstar {
  /** The number of directions that a step can take. */
  static readonly WorkMode = 8;

  /** The latest path that was found. */
  path: PathNode[] | null = null;

  private readonly grid: Grid;
  private readonly search: AStar;

  /** Takes rows of cells, 1 where one can walk. */
  constructor(blocks: number[][]) {
    this.grid = new Grid(blocks[0].length, blocks.length);
    for (let row = 0; row < this.grid.numRows; row++) {
      for (let col = 0; col < this.grid.numCols; col++) this.grid.setWalkable(col, row, blocks[row][col] === 1);
    }
    this.grid.calculateLinks();
    this.search = new AStar(this.grid);
  }

  /** Gives the cells from the first point to the second, both included; none when there is no way. */
  find(startX: number, startY: number, endX: number, endY: number): PathNode[] | null {
    const { grid, search } = this;
    const start = GameUtils.convertXYToCell(startX, startY);
    grid.setStartNode(start.x, start.y);
    const end = GameUtils.convertXYToCell(endX, endY);
    grid.setEndNode(Math.min(end.x, grid.numCols - 1), Math.min(end.y, grid.numRows - 1));
    const began = platform.now();
    if (search.findPath()) return (this.path = search.path);
    console.log(`[TarvikAstar]${platform.now() - began}ms 找不到`);
    return null;
  }
}
