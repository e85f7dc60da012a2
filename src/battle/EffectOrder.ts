import type { BaseCombatView } from '#battle/BaseCombatView';
import type { ActRst } from '#model/ActRst';

/** How an effect is shown: in full, smaller and fainter beside another one, or not at all. */
export type EffectRole = 'leads' | 'aside' | 'leftOut';

const LEAD_MS = 750;

/** The strongest effect of a moment is shown in full. */
export class EffectOrder {
  private lead = { rank: 0, until: Number.NEGATIVE_INFINITY };

  constructor(protected readonly battle: BaseCombatView) {}

  /** Of the effect that begins now. */
  roleOf(_hit: ActRst, rank: number): EffectRole {
    const { now } = this.battle.time;
    if (now < this.lead.until && rank <= this.lead.rank) return 'aside';
    this.lead = { rank, until: now + LEAD_MS };
    return 'leads';
  }
}
