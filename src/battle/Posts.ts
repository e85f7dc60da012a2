import type { PointData } from 'pixi.js';
import type { BaseCombatView } from '#battle/BaseCombatView';
import type { JoinerInfo } from '#model/JoinerInfo';
import { PosUtils } from '#rules/PosUtils';

/** Where those stand who share a cell: the first in its middle, the next around it. */
const PLACES: PointData[] = [
  { x: 0, y: 0 },
  { x: 26, y: -14 },
  { x: 22, y: 16 },
  { x: -14, y: -22 },
  { x: -16, y: 24 },
  { x: 30, y: 0 },
  { x: 8, y: -28 },
  { x: 6, y: 28 },
];

interface Post {
  xPos: number;
  yPos: number;
  place: number;
}

/** The points at which combatants have to stand. */
export class Posts {
  private readonly posts = new Map<JoinerInfo, Post>();

  constructor(private readonly battle: BaseCombatView) {}

  pointOf(joiner: JoinerInfo): PointData {
    const { x, y } = PosUtils.getPos(this.battle._battleSprite, joiner.xPos, joiner.yPos);
    const offset = PLACES[this.placeOf(joiner) % PLACES.length];
    return { x: x + offset.x, y: y + offset.y };
  }

  leave(joiner: JoinerInfo): void {
    this.posts.delete(joiner);
  }

  clear(): void {
    this.posts.clear();
  }

  /** Stays the same until it goes to another cell, whoever comes and goes beside it. */
  private placeOf(joiner: JoinerInfo): number {
    const { xPos, yPos } = joiner;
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
}
