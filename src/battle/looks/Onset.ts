import type { BaseCombatView } from '#battle/BaseCombatView';
import { showImpact } from '#battle/effects/impact';
import { showShot } from '#battle/effects/trace';
import { isLord } from '#battle/isLord';
import { pendingHp } from '#battle/pendingHp';
import { isAlive } from '#battle/Ranks';
import { BattlePos } from '#consts/BattlePos';
import { JoinerType } from '#consts/JoinerType';
import { ActRst } from '#model/ActRst';
import type { JoinerInfo } from '#model/JoinerInfo';

const [BLOW_MS, FLIGHT_MS] = [380, 150];
/** The first of them follows the leader's blow, and the others one by one: each is seen to strike. */
const [FIRST_MS, NEXT_MS] = [260, 300];

/**
 * After the leader's first blow the whole team falls upon the lord, though the partners' turns come later. That is only seen:
 * they take nothing from him.
 */
export class Onset {
  private hasBegun = false;

  constructor(private readonly battle: BaseCombatView) {}

  clear(): void {
    this.hasBegun = false;
  }

  begin(): void {
    const { ranks, time, _showsBlows } = this.battle;
    const lord = ranks.aliveOf(BattlePos.RIGHT).find(isLord);
    if (this.hasBegun || !_showsBlows || !lord?.spine) return;
    this.hasBegun = true;
    const partners = ranks.aliveOf(BattlePos.LEFT).filter(({ leader }) => leader !== 1);
    partners.forEach((partner, i) => {
      time.after(FIRST_MS + i * NEXT_MS, () => this.follow(partner, lord));
    });
  }

  /** Unless his own turn has come meanwhile. */
  private follow(partner: JoinerInfo, lord: JoinerInfo): void {
    const { dashes, time } = this.battle;
    if (!partner.spine || partner.spine.isStriking || !isAlive(partner) || !pendingHp(lord)) return;
    partner.spine.strike('Attack', BLOW_MS);
    dashes.begin(new ActRst(partner, lord, null), BLOW_MS, false);
    const isArcher = partner.type === JoinerType.ARCHER;
    if (isArcher) time.after(BLOW_MS, () => showShot(partner.spine, lord.spine, FLIGHT_MS));
    time.after(BLOW_MS + (isArcher ? FLIGHT_MS : 0), () => {
      if (lord.spine) showImpact(lord.spine, partner.spine, 'felt', 0);
    });
  }
}
