import { Progress } from '#battle/effects/Progress';
import { DESIGN_WIDTH } from '#engine/Stage';
import { Ease, stopTweens, tween } from '#engine/tween';
import { dealtText } from '#social/clan/trial/dealtText';
import type { UIDigits } from '#ui/UIDigits';

const SIZE = 3.5;
const [SMALL, MS] = [0.5, 420];
/** It counts up from such a share. */
const [FIRST, COUNTS_MS] = [0.2, 480];
/** So much of the screen's width it may take. */
const WIDEST = 0.86;

const textOf = (total: number): string => `总伤害 ${dealtText(total)}`;

/** All that the beast would have lost in the fight: large, when it is over. */
export class DealtNumber {
  private readonly y: number;

  constructor(private readonly digits: UIDigits) {
    this.y = digits.y;
    digits.origin.set(digits.width / 2, digits.height / 2);
    this.clear();
  }

  show(total: number, y = this.y): void {
    const { digits } = this;
    if (!total) return;
    digits.y = y;
    digits.text = textOf(total);
    const scale = Math.min(SIZE, (WIDEST * DESIGN_WIDTH) / Math.max(1, digits.textWidth));
    digits.scale.set(SMALL * scale);
    tween(digits).to({ scale }, MS, Ease.backOut);
    const count = new Progress(digits, (share) => {
      digits.text = textOf(Math.round(total * share));
    });
    count.share = FIRST;
    tween(count, digits).to({ share: 1 }, COUNTS_MS, Ease.cubicOut);
  }

  clear(): void {
    stopTweens(this.digits);
    this.digits.text = '';
  }
}
