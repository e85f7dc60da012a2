import type { PointData } from 'pixi.js';
import type { BaseCombatView } from '#battle/BaseCombatView';
import type { Moment } from '#battle/FightTime';
import { stopTweens, tween } from '#engine/tween';
import type { JoinerInfo } from '#model/JoinerInfo';

interface Place {
  from: PointData;
  to: PointData;
  start: number;
  /** 0 for whoever stands. */
  ms: number;
  arrival?: Moment;
}

const standAt = (at: PointData): Place => ({ from: at, to: at, start: 0, ms: 0 });

/** Where everybody stands, lies or is on his way to. The figures follow. */
export class Steps {
  private readonly places = new WeakMap<JoinerInfo, Place>();

  constructor(private readonly battle: BaseCombatView) {}

  put(joiner: JoinerInfo, at: PointData): void {
    this.halt(joiner);
    this.places.set(joiner, standAt(at));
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
    this.places.set(joiner, { from: this.pointOf(joiner), to, start: time.now, ms, arrival });
    if (joiner.spine) tween(joiner.spine).to({ ...to }, ms);
  }

  /** Stops where it is. */
  halt(joiner: JoinerInfo): void {
    const place = this.places.get(joiner);
    if (!place?.arrival) return;
    this.places.set(joiner, standAt(this.pointOf(joiner)));
    this.battle.time.cancel(place.arrival);
    if (joiner.spine) stopTweens(joiner.spine);
  }

  isWalking(joiner: JoinerInfo): boolean {
    return this.places.get(joiner)?.arrival !== undefined;
  }

  pointOf(joiner: JoinerInfo): PointData {
    const { from, to, start, ms } = this.places.get(joiner) ?? standAt({ x: 0, y: 0 });
    if (!ms) return to;
    const share = Math.min(1, (this.battle.time.now - start) / ms);
    return { x: from.x + (to.x - from.x) * share, y: from.y + (to.y - from.y) * share };
  }
}
