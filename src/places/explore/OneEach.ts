import { EffectOrder, type EffectRole } from '#battle/EffectOrder';
import { pendingHp } from '#battle/pendingHp';
import { BattlePos } from '#consts/BattlePos';
import { JoinerType } from '#consts/JoinerType';
import type { ActRst } from '#model/ActRst';
import type { JoinerInfo } from '#model/JoinerInfo';

/** Waves fall fast: on whom the strongest effect of a moment shows, no other one does, and none on whoever falls already. */
export class OneEach extends EffectOrder {
  private struck: JoinerInfo | null = null;

  /** A blow at somebody out of reach would seem to miss: a partner who can't leap to him holds his arm. */
  override begin({ actor }: ActRst): boolean {
    const { pos, type, leader } = actor;
    const leaps = pos === BattlePos.LEFT && type === JoinerType.WARRIOR && leader !== 1;
    return !leaps || this.battle.dashes.canLeap(actor);
  }

  override roleOf(hit: ActRst, rank: number): EffectRole {
    if (!pendingHp(hit.target)) return 'leftOut';
    const role = super.roleOf(hit, rank);
    if (role === 'leads') this.struck = hit.target;
    else if (hit.target === this.struck) return 'leftOut';
    return role;
  }
}
