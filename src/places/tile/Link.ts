import type { PathNode } from '#places/tile/PathNode';

/** A step to a neighbour. */
export class Link {
  constructor(
    readonly node: PathNode,
    readonly cost: number,
  ) {}
}
