import { Link } from '#places/tile/Link';
import { PathNode } from '#places/tile/PathNode';

const STRAIGHT_COST = 1;
const DIAGONAL_COST = Math.SQRT2;

/** The cells that a path can lead through. */
export class Grid {
  startNode: PathNode | null = null;
  endNode: PathNode | null = null;

  private readonly nodes: PathNode[][];
  private type = 0;

  constructor(
    readonly numCols: number,
    readonly numRows: number,
  ) {
    this.nodes = Array.from({ length: numCols }, (_, x) =>
      Array.from({ length: numRows }, (_, y) => new PathNode(x, y)),
    );
  }

  /** None outside the grid. */
  getNode(col: number, row: number): PathNode | null {
    return this.nodes[col]?.[row] ?? null;
  }

  setStartNode(col: number, row: number): void {
    this.startNode = this.getNode(col, row);
  }

  setEndNode(col: number, row: number): void {
    this.endNode = this.getNode(col, row);
  }

  setWalkable(col: number, row: number, walkable: boolean): void {
    this.nodes[col][row].walkable = walkable;
  }

  /** The kind of the links: 0 leads in eight directions. */
  getType(): number {
    return this.type;
  }

  /** Links every cell to its neighbours. A cell that is made walkable later gets no links. */
  calculateLinks(type = 0): void {
    this.type = type;
    for (const node of this.nodes.flat()) node.links = this.linksOf(node);
  }

  private linksOf({ x, y }: PathNode): Link[] {
    const links: Link[] = [];
    for (const col of [x - 1, x, x + 1]) {
      for (const row of [y - 1, y, y + 1]) {
        const node = this.getNode(col, row);
        if (!node?.walkable || (col === x && row === y)) continue;
        if (col === x || row === y) links.push(new Link(node, STRAIGHT_COST));
        // No way leads round a blocked corner.
        else if (this.nodes[x][row].walkable && this.nodes[col][y].walkable) links.push(new Link(node, DIAGONAL_COST));
      }
    }
    return links;
  }
}
