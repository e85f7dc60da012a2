import type { Link } from '#places/tile/Link';

/** A cell of the grid, with what the latest search that reached it has left there. */
export class PathNode {
  walkable = true;
  links: Link[] = [];
  /** The number of that search. */
  version = 1;
  /** The cost from the start, the estimated rest, and both together. */
  g = 0;
  h = 0;
  f = 0;
  parent: PathNode | null = null;

  constructor(
    readonly x: number,
    readonly y: number,
  ) {}

  toString(): string {
    return `x:${this.x} y:${this.y}`;
  }
}
