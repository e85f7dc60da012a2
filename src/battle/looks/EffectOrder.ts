import type { BaseCombatView } from '#battle/BaseCombatView';
import type { ActRst } from '#model/ActRst';
import type { JoinerInfo } from '#model/JoinerInfo';

/** How an effect is shown: in full, smaller and fainter beside another one, only what flies and thinly, or not at all. */
export type EffectRole = 'leads' | 'aside' | 'hinted' | 'leftOut';
/**
 * How a blow is felt: as heavy whatever it takes, by what it takes, as a scratch without a number, or not at all: then the
 * next number tells what it has taken.
 */
export type Volume = 'loud' | 'usual' | 'hushed' | 'unseen';

const LEAD_MS = 750;

/** The strongest effect of a moment is shown in full. */
export class EffectOrder {
  private lead = { rank: 0, until: Number.NEGATIVE_INFINITY };

  constructor(protected readonly battle: BaseCombatView) {}

  /** The blow lands after the time. Gives whether the player sees how somebody draws back his arm for it. */
  begin(_hit: ActRst, _ms: number): boolean {
    return true;
  }

  /** Whether he is seen to strike it with the great gesture for what he has learned. */
  isGrand(_hit: ActRst): boolean {
    return true;
  }

  /** Whom the player sees the blow strike. */
  aimOf({ target }: ActRst): JoinerInfo {
    return target;
  }

  /** The blow has killed its target. */
  fell(_hit: ActRst): void {}

  /** The player sees what the blow has done. */
  told(_hit: ActRst): void {}

  /** The blow has hit nobody. */
  missed(_hit: ActRst): void {}

  /** Of the effect that begins now. */
  roleOf(_hit: ActRst, rank: number): EffectRole {
    if (this.isLed && rank <= this.lead.rank) return 'aside';
    this.lead = { rank, until: this.battle.time.now + LEAD_MS };
    return 'leads';
  }

  /** Whether an effect is shown in full now. */
  protected get isLed(): boolean {
    return this.battle.time.now < this.lead.until;
  }

  /** So much longer he stands before whom he has leapt to. */
  lingersMs(_hit: ActRst): number {
    return 0;
  }

  volumeOf(_hit: ActRst): Volume {
    return 'usual';
  }

  clear(): void {
    this.lead = { rank: 0, until: Number.NEGATIVE_INFINITY };
  }
}
