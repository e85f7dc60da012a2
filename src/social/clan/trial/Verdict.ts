import { Progress } from '#battle/effects/Progress';
import { DESIGN_WIDTH } from '#engine/Stage';
import { Ease, stopTweens, tween } from '#engine/tween';
import { dealtText } from '#social/clan/trial/dealtText';
import type { UIDigits } from '#ui/UIDigits';
import type { UIText } from '#ui/UIText';

/** What has become of the beast, or of the leader. */
const verdicts = {
  subdued: { text: '降服圣兽', look: 'result' },
  respected: { text: '圣兽认可', look: 'result' },
  beaten: { text: '力竭落败', look: 'resultLost' },
};
export type Outcome = keyof typeof verdicts;

/** The word comes down like a seal. */
const [LARGE, FALLS_MS] = [2, 170];
/** The total springs up, and takes so much of the screen's width at the most. */
const TOTAL = { size: 3.5, from: 0.5, ms: 420, widest: 0.86 };
/** It counts up from such a share. */
const COUNT = { from: 0.2, ms: 480 };

const textOf = (damage: number): string => `总伤害 ${dealtText(damage)}`;

/** How the trial has ended: a word, and all that the beast would have lost. */
export class Verdict {
  /** Where both stand, unless somebody lies there. */
  private readonly places: { word: number; total: number };

  constructor(
    private readonly word: UIText,
    private readonly total: UIDigits,
  ) {
    this.places = { word: word.y, total: total.y };
    for (const part of [word, total]) part.origin.set(part.width / 2, part.height / 2);
    this.clear();
  }

  show(outcome: Outcome, damage: number, places = this.places): void {
    const { word, total } = this;
    Object.assign(word, verdicts[outcome], { y: places.word, alpha: 0 });
    word.scale.set(LARGE);
    tween(word).to({ alpha: 1, scale: 1 }, FALLS_MS, Ease.cubicIn);
    total.y = places.total;
    if (damage) this.countTo(damage);
  }

  private countTo(damage: number): void {
    const { total } = this;
    total.text = textOf(damage);
    const scale = Math.min(TOTAL.size, (TOTAL.widest * DESIGN_WIDTH) / Math.max(1, total.textWidth));
    total.scale.set(TOTAL.from * scale);
    tween(total).to({ scale }, TOTAL.ms, Ease.backOut);
    const count = new Progress(total, (share) => {
      total.text = textOf(Math.round(damage * share));
    });
    count.share = COUNT.from;
    tween(count, total).to({ share: 1 }, COUNT.ms, Ease.cubicOut);
  }

  clear(): void {
    for (const part of [this.word, this.total]) {
      stopTweens(part);
      part.text = '';
    }
  }
}
