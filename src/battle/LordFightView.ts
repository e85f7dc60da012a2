/*
 * Adds the looks of a lord to a boss fight by hooking into its steps. The leader's attack sets off
 * the onset, each touch lets the lord feel the hit and may start his fury, and a lord's death
 * makes the fury fade. The overrides keep the inherited behaviour and only add to it.
 */
import type { BattleAction } from '#battle/ActionLoop';
import { BossFightView } from '#battle/BossFightView';
import { SkillMc } from '#battle/effects/SkillMc';
import { isLord } from '#battle/isLord';
import { Fury } from '#battle/looks/Fury';
import { LastBlow } from '#battle/looks/LastBlow';
import { LordActing } from '#battle/looks/LordActing';
import { Onset } from '#battle/looks/Onset';
import { Spotlight } from '#battle/looks/Spotlight';
import type { ActRst } from '#model/ActRst';
import type { JoinerInfo } from '#model/JoinerInfo';

/** So long nobody is seen to strike whoever has just got angry. */
const AWE_MS = 900;

/** A boss who towers over the team, and gets angry in the middle of his fight. */
export abstract class LordFightView extends BossFightView {
  override _enableLunges = true;
  override readonly showsSources = true;
  override readonly effectOrder = new LastBlow(this, true);
  override readonly spotlight = new Spotlight(this, true);
  protected readonly lord = new LordActing(this);
  protected readonly onset = new Onset(this);
  protected readonly fury = new Fury(this);

  override initData(): void {
    super.initData();
    // Cleared on opening as well as on closing, so no onset or fury is carried from one fight into
    // the next.
    this.calm();
  }

  override close(...args: unknown[]): void {
    this.calm();
    super.close(...args);
  }

  private calm(): void {
    this.lord.clear();
    this.onset.clear();
    this.fury.clear();
  }

  override leftAtk(joiner: JoinerInfo, action: BattleAction): void {
    super.leftAtk(joiner, action);
    // Asked at each attack of the leader; `Onset` itself lets only one through.
    if (joiner.leader === 1) this.onset.begin();
  }

  override touched(hit: ActRst): void {
    super.touched(hit);
    if (!this.effectOrder.isBrokenOff(hit)) this.lord.feel(hit);
    if (this.fury.isDue(hit.target)) this.enrage(hit.target);
  }

  /** Half of his life is gone. */
  protected enrage(joiner: JoinerInfo): void {
    // Without a figure there is nothing to show, so the wipe, the fury and the spotlight are all
    // left out.
    if (!joiner.spine) return;
    SkillMc.wipe(joiner.spine, this._battleSprite);
    this.fury.begin(joiner.spine);
    this.lord.enrage(joiner);
    this.effectOrder.awe(AWE_MS);
    this.spotlight.behold(joiner.spine);
  }

  override death(hit: ActRst): void {
    // The fury fades before the inherited death begins; the death of anybody else leaves it
    // burning.
    if (isLord(hit.target)) this.fury.fade();
    super.death(hit);
  }
}
