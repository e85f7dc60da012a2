import { EffectOrder, type EffectRole } from '#battle/EffectOrder';
import type { ActRst } from '#model/ActRst';

/** An effect has gone when the next one comes. */
const TURN_MS = 780;
/** What the leader hasn't learned, and what has shown last, waits so much longer for others. */
const PATIENCE_MS = 600;

/** On the beast one effect is seen at a time, and lesser ones are left out. */
export class OneByOne extends EffectOrder {
  private since = Number.NEGATIVE_INFINITY;
  private shown: ActRst['skill'] = null;

  override roleOf(hit: ActRst, rank: number): EffectRole {
    const { battle } = this;
    if (!battle.isInvulnerableTarget(hit.target)) return 'leads';
    const { now } = battle.time;
    const isLesser = !rank || hit.skill?.itemId === this.shown?.itemId;
    if (battle._isEnd || now < this.since + TURN_MS + (isLesser ? PATIENCE_MS : 0)) return 'leftOut';
    this.since = now;
    this.shown = hit.skill;
    return 'leads';
  }

  /** Whether the blow that has landed is the one whose effect shows. */
  shows({ skill }: ActRst): boolean {
    return skill === this.shown && this.battle.time.now < this.since + TURN_MS;
  }

  override clear(): void {
    this.since = Number.NEGATIVE_INFINITY;
    this.shown = null;
  }
}
