/*
 * Shows the formation's level, its five effects as percentages and a ring with one ball for each
 * level. Opening starts the clip, drawing fills texts and ring from the loaded state, and closing
 * stops both.
 */
import type { NumberLike } from '#rules/toNumber';
import { toNumber } from '#rules/toNumber';
import { FacilityWin } from '#social/clan/FacilityWin';
import { BallRing } from '#social/clan/formation/BallRing';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

const HIGHEST_LV = 10;

/** What the formation gives, in hundredths of a percent. */
export interface FormationState {
  level?: NumberLike;
  hpBonusBps?: NumberLike;
  atkBonusBps?: NumberLike;
  defBonusBps?: NumberLike;
  clanBeastBossAtkReductionBps?: NumberLike;
  realmBreakThunderAtkReductionBps?: NumberLike;
}

/**
 * Links each text to its sign and field. The signs only tell gains from reductions; the values
 * themselves never read below zero.
 */
const gains = {
  txtHp: ['+', 'hpBonusBps'],
  txtAtk: ['+', 'atkBonusBps'],
  txtDef: ['+', 'defBonusBps'],
  txtBeast: ['-', 'clanBeastBossAtkReductionBps'],
  txtThunder: ['-', 'realmBreakThunderAtkReductionBps'],
} as const;

export class ClanFormationWin extends FacilityWin<FormationState> {
  declare protected _view: ComponentMap['winClanFormation'];
  private ring!: BallRing;

  override initUI(): void {
    super.initUI();
    this._view = createComponent('winClanFormation');
    this.ring = new BallRing(this._view.get('imgBallPos'), this._view.get('mcFormation'), { scale: 0.5, alpha: 0.8 });
  }

  override open(key: number, state: FormationState): void {
    super.open(key, state);
    this._view.get('mcFormation').play();
  }

  override close(...args: unknown[]): void {
    this._view.get('mcFormation').stop();
    // Takes the ring off the ticker and turns away balls still loading. The next drawing then
    // builds it anew.
    this.ring.clear();
    super.close(...args);
  }

  protected override draw(): void {
    // Whole levels from 1 to 10: 3.7 becomes 3, a missing level 1, and 11 becomes 10.
    const level = Math.min(HIGHEST_LV, Math.max(1, Math.floor(toNumber(this.data.level))));
    this._view.get('txtTitle').text = `${level}级护山大阵`;
    for (const [name, [sign, field]] of Object.entries(gains)) {
      this._view.get('cmpBuff').get(name as keyof typeof gains).text = formatBps(this.data[field], sign);
    }
    // Drawing the same level again leaves the turning ring as it is.
    this.ring.show(level);
  }
}

/** Hundredths of a percent as a percentage without needless zeros. */
export function formatBps(value: unknown, sign = '+'): string {
  // Rounded down before the division, so at most two decimals remain: 1234 gives 12.34%, 250 gives
  // 2.5% and -50 gives 0%.
  return `${sign}${Math.max(0, Math.floor(toNumber(value))) / 100}%`;
}
