import type { JoinerInfo } from '#model/JoinerInfo';

interface Post {
  xPos: number;
  yPos: number;
  place: number;
}

/** Tells apart those who stand in the same cell. */
export class SharedCells {
  private readonly posts = new Map<JoinerInfo, Post>();

  /** From 0. Stays the same until it goes to another cell, whoever comes and goes beside it. */
  placeOf(joiner: JoinerInfo, xPos = joiner.xPos, yPos = joiner.yPos): number {
    const isInCell = (post: Post | undefined) => post?.xPos === xPos && post.yPos === yPos;
    const former = this.posts.get(joiner);
    if (former && isInCell(former)) return former.place;
    this.posts.delete(joiner);
    const taken = new Set([...this.posts.values()].filter(isInCell).map(({ place }) => place));
    let place = 0;
    while (taken.has(place)) place++;
    this.posts.set(joiner, { xPos, yPos, place });
    return place;
  }

  leave(joiner: JoinerInfo): void {
    this.posts.delete(joiner);
  }

  clear(): void {
    this.posts.clear();
  }
}
