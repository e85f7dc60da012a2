import { BinaryHeap } from '#places/tile/BinaryHeap';
import type { Grid } from '#places/tile/Grid';
import type { PathNode } from '#places/tile/PathNode';

/** Searches a way through a grid, from its start node to its end node. */
export class AStar {
  /** The latest path that was found, and the same made straight by `floyd`. Both begin at the start. */
  path: PathNode[] | null = null;
  floydPath: PathNode[] | null = null;

  /** The number of the running search; a node with another number has not been reached by it. */
  private version = 1;

  constructor(private readonly grid: Grid) {}

  findPath(): boolean {
    const { startNode: start, endNode: end } = this.grid;
    if (!start || !end) return false;
    const open = new BinaryHeap<PathNode>((a, b) => a.f < b.f);
    this.version++;
    start.g = 0;
    start.version = this.version;
    let node: PathNode | undefined = start;
    while (node && node !== end) {
      this.reachNeighbours(node, end, open);
      node = open.pop();
    }
    if (node) this.path = pathBetween(start, end);
    return node !== undefined;
  }

  /** Leaves out of the path what a straight line can pass by. */
  floyd(): void {
    if (!this.path) return;
    const path = this.path.filter(
      (node, i, all) => !all[i - 1] || !all[i + 1] || turnsAt(node, all[i - 1], all[i + 1]),
    );
    for (let end = path.length - 1; end > 1; end--) {
      const start = path.findIndex((node, i) => i < end - 1 && this.isClear(node, path[end]));
      if (start < 0) continue;
      path.splice(start + 1, end - start - 1);
      end = start;
    }
    this.floydPath = path;
  }

  private reachNeighbours(node: PathNode, end: PathNode, open: BinaryHeap<PathNode>): void {
    for (const { node: next, cost } of node.links) {
      if (!next.walkable) continue;
      const g = node.g + cost;
      const h = Math.abs(next.x - end.x) + Math.abs(next.y - end.y);
      const f = g + h;
      const isNew = next.version !== this.version;
      if (!isNew && next.f <= f) continue;
      next.f = f;
      next.g = g;
      next.h = h;
      next.parent = node;
      next.version = this.version;
      // An improved node keeps its place in the heap.
      if (isNew) open.ins(next);
    }
  }

  /** Whether the line from one cell to the other touches only walkable ones; the first one may be blocked. */
  private isClear(from: PathNode, to: PathNode): boolean {
    const [dx, dy] = [to.x - from.x, to.y - from.y];
    const steps = Math.max(Math.abs(dx), Math.abs(dy));
    const isDiagonal = Math.abs(dx) === Math.abs(dy);
    const isWalkable = (x: number, y: number) => this.grid.getNode(x, y)!.walkable;
    for (let i = 1; i <= steps; i++) {
      const [x, y] = [from.x + (dx * i) / steps, from.y + (dy * i) / steps];
      if (!isWalkable(Math.floor(x), Math.floor(y)) || !isWalkable(Math.ceil(x), Math.ceil(y))) return false;
      // A diagonal touches the corners of the cells on both sides.
      if (isDiagonal && !(isWalkable(x - dx / steps, y) && isWalkable(x, y - dy / steps))) return false;
    }
    return true;
  }
}

function pathBetween(start: PathNode, end: PathNode): PathNode[] {
  const path = [end];
  for (let node = end; node !== start; ) path.push((node = node.parent!));
  return path.reverse();
}

function turnsAt(node: PathNode, former: PathNode, next: PathNode): boolean {
  return next.x - node.x !== node.x - former.x || next.y - node.y !== node.y - former.y;
}
