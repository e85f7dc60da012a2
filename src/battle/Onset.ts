/*
 * Lets every partner who is free strike at the first living lord, for show. `begin` uses up its
 * one chance only when blows are shown and a lord with a figure is there; `clear` gives it back.
 * No outcome is queued in anybody's `acts`, so health stays untouched.
 */
import type { BaseCombatView } from '#battle/BaseCombatView';
import { showImpact } from '#battle/effects/impact';
import { showShot } from '#battle/effects/trace';
import { isLord } from '#battle/isLord';
import { BattlePos } from '#consts/BattlePos';
import { JoinerType } from '#consts/JoinerType';
import { ActRst } from '#model/ActRst';

const [BLOW_MS, FLIGHT_MS] = [380, 150];

/**
 * With the leader's first blow the whole team falls upon the lord, though the partners' turns come later. That is only seen:
 * they take nothing from him.
 */
export class Onset {
  private isOver = false;

  constructor(private readonly battle: BaseCombatView) {}

  clear(): void {
    this.isOver = false;
  }

  begin(): void {
    const { ranks, dashes, time, _showsBlows } = this.battle;
    const lord = ranks.aliveOf(BattlePos.RIGHT).find(isLord);
    if (this.isOver || !_showsBlows || !lord?.spine) return;
    this.isOver = true;
    for (const partner of ranks.aliveOf(BattlePos.LEFT)) {
      if (partner.leader === 1 || !partner.spine || partner.spine.isStriking) continue;
      partner.spine.strike('Attack', BLOW_MS);
      dashes.begin(new ActRst(partner, lord, null), BLOW_MS, false);
      const isArcher = partner.type === JoinerType.ARCHER;
      if (isArcher) time.after(BLOW_MS, () => showShot(partner.spine, lord.spine, FLIGHT_MS));
      // An archer's hit shows after 380 + 150 = 530 ms, when his shot arrives; anybody else's
      // after 380.
      time.after(BLOW_MS + (isArcher ? FLIGHT_MS : 0), () => {
        // The figure may be gone by the time the blow falls.
        if (lord.spine) showImpact(lord.spine, partner.spine, 'felt', 0);
      });
    }
  }
}
