import { EffectOrder, type EffectRole } from '#battle/EffectOrder';
import { pendingHp } from '#battle/pendingHp';
import { BattlePos } from '#consts/BattlePos';
import { JoinerType } from '#consts/JoinerType';
import type { ActRst } from '#model/ActRst';
import type { JoinerInfo } from '#model/JoinerInfo';

/** Waves fall fast: on whom the strongest effect of a moment shows, no other one does, and none on whoever falls already. */
export class OneEach extends EffectOrder {
  private struck: JoinerInfo | null = null;

  /** Whom the leader strikes, and when. */
  private leadersBlow = { target: null as JoinerInfo | null, at: 0 };
  /** By his last blow. */
  private leaderTook = 0;

  /**
   * A blow at somebody out of reach would seem to miss, as would one at whoever has fallen by then: a partner who can't leap
   * to him in time holds his arm.
   */
  override begin({ actor, target }: ActRst, ms: number): boolean {
    const { dashes, time } = this.battle;
    if (actor.pos !== BattlePos.LEFT) return true;
    const at = time.now + ms;
    if (actor.leader === 1) this.leadersBlow = { target, at };
    else if (actor.type === JoinerType.WARRIOR) return !this.isDoomed(target, at) && dashes.canLeap(actor);
    return true;
  }

  override told({ actor, rst }: ActRst): void {
    if (actor.pos === BattlePos.LEFT && actor.leader === 1 && rst) this.leaderTook = rst.atk;
  }

  private isDoomed(target: JoinerInfo, at: number): boolean {
    const { now } = this.battle.time;
    const isNext = this.leadersBlow.target === target && now <= this.leadersBlow.at && this.leadersBlow.at <= at;
    return pendingHp(target) <= (isNext ? this.leaderTook : 0);
  }

  override roleOf(hit: ActRst, rank: number): EffectRole {
    if (!pendingHp(hit.target)) return 'leftOut';
    const role = super.roleOf(hit, rank);
    if (role === 'leads') this.struck = hit.target;
    else if (hit.target === this.struck) return 'leftOut';
    return role;
  }

  override clear(): void {
    super.clear();
    this.leadersBlow = { target: null, at: 0 };
  }
}
