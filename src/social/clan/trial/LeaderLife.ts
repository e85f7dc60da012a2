import { stopTweens, tween } from '#engine/tween';
import { countNumber } from '#framework/countNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';
import type { UIProgressBar } from '#ui/UIProgressBar';

/** The whole life as the bar counts it. */
const WHOLE = 1000;
/** So much of the bar follows life evenly. The rest is for the first wounds: one feels them, too. */
const [EVEN, STEEP] = [0.6, 10];
/** A wound is there at once, and help comes slowly. */
const [LOSES_SECONDS, GAINS_SECONDS] = [0.1, 1.4];
/** So long one sees what a blow has taken. */
const [WOUND_MS, RUNS_OUT_MS] = [600, 220];
/** Of the trough around the bar. */
const RIM = 3;

/** The leader's life as the player sees it: what is struck unseen counts with the next blow that he sees. */
export class LeaderLife {
  private life: ComponentMap['trialLife'] | null = null;

  /** Over the bar that always tells how he is. */
  cover(bar: UIProgressBar): void {
    this.life = bar.addChild(createComponent('trialLife'));
    Object.assign(this.life, { min: 0, max: WHOLE, value: WHOLE });
  }

  /** As a share of all. */
  show(share: number): void {
    const { life } = this;
    if (!life || life.destroyed) return;
    const from = life.value;
    const to = Math.ceil(WHOLE * (EVEN * share + (1 - EVEN) * share ** STEEP));
    if (to < from) this.wound(life, from, to);
    countNumber(life, from, to, to < from ? LOSES_SECONDS : GAINS_SECONDS, (value) => {
      life.value = value;
    });
  }

  private wound(life: ComponentMap['trialLife'], from: number, to: number): void {
    const lost = life.get('imgLost');
    const widthOf = (value: number) => ((life.width - 2 * RIM) * value) / WHOLE;
    stopTweens(lost);
    lost.width = Math.max(lost.width, widthOf(from));
    tween(lost)
      .wait(WOUND_MS)
      .to({ width: widthOf(to) }, RUNS_OUT_MS);
  }
}
