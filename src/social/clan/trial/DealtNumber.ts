import { DESIGN_WIDTH } from '#engine/Stage';
import { Ease, stopTweens, tween } from '#engine/tween';
import { dealtText } from '#social/clan/trial/dealtText';
import type { UIDigits } from '#ui/UIDigits';

/** It looks like the bar that it fills, and is gold in the end. */
const LOOKS = { growing: 'dealtValue', last: 'hitValue' };
const SIZE = 3;
const SWELL = { heavy: 1.28, light: 1.08 };
const [UP_MS, DOWN_MS] = [70, 200];
/** At the end it comes into the middle. */
const LAST = { size: 6.2, down: 74, ms: 420 };
/** So much of the screen's width it may take. */
const WIDEST = 0.86;

/** All that the beast would have lost in the fight, against the sky. */
export class DealtNumber {
  private total = 0;
  private readonly post: { x: number; y: number };

  constructor(private readonly digits: UIDigits) {
    digits.setAnchor(0.5);
    this.post = { x: digits.x, y: digits.y };
    this.clear();
  }

  add(damage: number, isHeavy: boolean): void {
    const { digits } = this;
    this.total += damage;
    digits.text = dealtText(this.total);
    stopTweens(digits);
    const swell = isHeavy ? SWELL.heavy : SWELL.light;
    tween(digits)
      .to({ scale: SIZE * swell }, UP_MS, Ease.sineOut)
      .to({ scale: SIZE }, DOWN_MS, Ease.sineInOut);
  }

  /** Shows what counts in the end, large. */
  crown(total: number): void {
    const { digits, post } = this;
    this.total = total;
    digits.look = LOOKS.last;
    digits.text = total ? dealtText(total) : '';
    stopTweens(digits);
    const scale = Math.min(LAST.size, (WIDEST * DESIGN_WIDTH) / Math.max(1, digits.textWidth));
    tween(digits).to({ x: DESIGN_WIDTH / 2, y: post.y + LAST.down, scale }, LAST.ms, Ease.backOut);
  }

  clear(): void {
    const { digits, post } = this;
    stopTweens(digits);
    this.total = 0;
    digits.look = LOOKS.growing;
    digits.text = '';
    digits.position.copyFrom(post);
    digits.scale.set(SIZE);
  }
}
