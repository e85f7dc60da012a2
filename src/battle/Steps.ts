import type { PointData } from 'pixi.js';
import type { BaseCombatView } from '#battle/BaseCombatView';
import type { Moment } from '#battle/FightTime';
import { ticker } from '#engine/Ticker';
import type { JoinerInfo } from '#model/JoinerInfo';

interface Walk {
  from: PointData;
  to: PointData;
  start: number;
  ms: number;
  arrival: Moment;
}

/** Where everybody stands, lies or is on his way to. The figures follow. */
export class Steps {
  private readonly places = new WeakMap<JoinerInfo, PointData>();
  private readonly walks = new Map<JoinerInfo, Walk>();

  constructor(private readonly battle: BaseCombatView) {}

  put(joiner: JoinerInfo, at: PointData): void {
    this.halt(joiner);
    this.places.set(joiner, at);
    joiner.spine?.position.copyFrom(at);
  }

  /** Goes straight to the point in this time and then calls. */
  walk(joiner: JoinerInfo, to: PointData, ms: number, onArrival: () => void): void {
    const { time } = this.battle;
    this.halt(joiner);
    const arrival = time.after(ms, () => {
      this.put(joiner, to);
      onArrival();
    });
    this.walks.set(joiner, { from: this.pointOf(joiner), to, start: time.now, ms, arrival });
    ticker.add(this.follow);
  }

  /** Stops where it is. */
  halt(joiner: JoinerInfo): void {
    const walk = this.walks.get(joiner);
    if (!walk) return;
    this.places.set(joiner, this.pointOf(joiner));
    this.battle.time.cancel(walk.arrival);
    this.walks.delete(joiner);
    if (!this.walks.size) ticker.remove(this.follow);
  }

  isWalking(joiner: JoinerInfo): boolean {
    return this.walks.has(joiner);
  }

  pointOf(joiner: JoinerInfo): PointData {
    const walk = this.walks.get(joiner);
    if (!walk) return this.places.get(joiner) ?? { x: 0, y: 0 };
    const { from, to, start, ms } = walk;
    const share = ms ? Math.min(1, (this.battle.time.now - start) / ms) : 1;
    return { x: from.x + (to.x - from.x) * share, y: from.y + (to.y - from.y) * share };
  }

  private readonly follow = (): void => {
    for (const joiner of this.walks.keys()) joiner.spine?.position.copyFrom(this.pointOf(joiner));
  };
}
