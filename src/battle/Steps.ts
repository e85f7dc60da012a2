import type { PointData } from 'pixi.js';
import type { BaseCombatView } from '#battle/BaseCombatView';
import type { Moment } from '#battle/FightTime';
import { stopTweens, tween } from '#engine/tween';
import type { JoinerInfo } from '#model/JoinerInfo';

interface Walk {
  from: PointData;
  to: PointData;
  start: number;
  ms: number;
  arrival?: Moment;
}

/** Where everybody stands, and who is on his way. The figures follow. */
export class Steps {
  private readonly walks = new Map<JoinerInfo, Walk>();

  constructor(private readonly battle: BaseCombatView) {}

  put(joiner: JoinerInfo, at: PointData): void {
    this.halt(joiner);
    this.walks.set(joiner, { from: at, to: at, start: 0, ms: 0 });
    joiner.spine?.position.copyFrom(at);
  }

  /** Goes straight to the point in this time and then calls. */
  walk(joiner: JoinerInfo, to: PointData, ms: number, onArrival: () => void): void {
    const from = this.pointOf(joiner);
    this.halt(joiner);
    const { time } = this.battle;
    const arrival = time.after(ms, () => {
      this.put(joiner, to);
      onArrival();
    });
    this.walks.set(joiner, { from, to, start: time.now, ms, arrival });
    if (joiner.spine) tween(joiner.spine).to({ ...to }, ms);
  }

  /** Stops where it is. */
  halt(joiner: JoinerInfo): void {
    const walk = this.walks.get(joiner);
    if (!walk?.arrival) return;
    const at = this.pointOf(joiner);
    this.battle.time.cancel(walk.arrival);
    this.walks.set(joiner, { from: at, to: at, start: 0, ms: 0 });
    if (joiner.spine) stopTweens(joiner.spine);
  }

  isWalking(joiner: JoinerInfo): boolean {
    return this.walks.get(joiner)?.arrival !== undefined;
  }

  pointOf(joiner: JoinerInfo): PointData {
    const { from, to, start, ms } = this.walks.get(joiner) ?? { from: joiner.spine ?? { x: 0, y: 0 }, ms: 0 };
    if (!ms || !to) return { x: from.x, y: from.y };
    const share = Math.min(1, (this.battle.time.now - start!) / ms);
    return { x: from.x + (to.x - from.x) * share, y: from.y + (to.y - from.y) * share };
  }

  forget(joiner: JoinerInfo): void {
    this.halt(joiner);
    this.walks.delete(joiner);
  }

  clear(): void {
    for (const joiner of [...this.walks.keys()]) this.forget(joiner);
  }
}
