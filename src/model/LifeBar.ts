import { isTweening, stopTweens, tween } from '#engine/tween';
import type { UIProgressBar } from '#ui/UIProgressBar';

const TOLD_MS = 100;
/** Of what no number tells the bar doesn't either, until nobody looks for a reason. */
const UNTOLD = { waitMs: 600, ms: 900 };
/** What a blow has taken stays dark for a moment and then runs out. */
const LOSS = { staysMs: 150, runsOutMs: 220 };
/** Whoever has less of his life left is about to fall. */
const NEED_SHARE = 0.25;
const PULSE = { alpha: 0.25, ms: 230 };
/** Of the trough around the bar. */
const RIM = 3;

/** A life as the player is told of it: it moves with the number that stands on the body, and slowly without one. */
export class LifeBar {
  private goal: number;

  constructor(
    private readonly bar: UIProgressBar,
    /** How long one sees what a blow has taken. */
    private readonly lossMs = LOSS.staysMs,
  ) {
    this.goal = bar.value;
    bar.once('destroyed', () => {
      stopTweens(this);
      stopTweens(bar);
    });
  }

  get value(): number {
    return this.bar.value;
  }
  set value(value: number) {
    this.bar.value = value;
  }

  follow(life: number, isTold: boolean): void {
    this.goal = life;
    this.showNeed(isInNeed(life, this.bar.max));
    if (life && !isTold) {
      if (!isTweening(this)) this.sink();
      return;
    }
    stopTweens(this);
    if (this.value === life) return;
    this.showLoss(life);
    // Of whoever dies nothing is left at once.
    if (life) tween(this).to({ value: life }, TOLD_MS).call(this.sink);
    else this.value = 0;
  }

  private showNeed(pulses: boolean): void {
    const rest = this.bar.find('bar');
    if (!rest || pulses === isTweening(rest)) return;
    stopTweens(rest);
    rest.alpha = 1;
    if (pulses) tween(rest, this.bar).to({ alpha: PULSE.alpha }, PULSE.ms).to({ alpha: 1 }, PULSE.ms).loop();
  }

  private readonly sink = (): void => {
    if (this.value !== this.goal) tween(this).wait(UNTOLD.waitMs).to({ value: this.goal }, UNTOLD.ms).call(this.sink);
  };

  private showLoss(life: number): void {
    const { bar } = this;
    const lost = bar.find('imgLost');
    if (!lost) return;
    const widthOf = (value: number) => ((bar.width - 2 * RIM) * value) / bar.max;
    const width = Math.max(lost.width, widthOf(this.value));
    stopTweens(lost);
    lost.width = life < this.value ? width : 0;
    tween(lost)
      .wait(this.lossMs)
      .to({ width: widthOf(Math.min(this.value, life)) }, LOSS.runsOutMs);
  }
}

export const isInNeed = (life: number, whole: number): boolean => life > 0 && life < NEED_SHARE * whole;
