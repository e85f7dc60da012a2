import { BodyText } from '#battle/effects/BodyText';
import { platform } from '#engine/platform';
import type { SpineSprite } from '#model/SpineSprite';
import { dealtText } from '#social/clan/trial/dealtText';
import { createComponent } from '#ui/screens';

/** Of the beast's height: on its back. */
const LEVEL = 0.52;
const SIZE = { light: 1.7, heavy: 3 };
/** What follows within this time is added, for at most so long. */
const [STAYS_MS, COUNTS_MS] = [620, 1300];

/** What the beast would have lost just now: one number at a time, which a heavy blow makes large. */
export class BlowNumber {
  private text: BodyText | null = null;
  private sum = 0;
  private size = 0;
  private since = 0;

  add(beast: SpineSprite, damage: number, isHeavy: boolean): void {
    const now = platform.now();
    if (!this.text || now - this.since > COUNTS_MS) {
      this.text?.fade();
      this.text = new BodyText(createComponent('cmpActYellowVal'), beast, LEVEL);
      this.sum = this.size = 0;
      this.since = now;
    }
    const { text } = this;
    this.sum += damage;
    this.size = Math.max(this.size, isHeavy ? SIZE.heavy : SIZE.light);
    text.write(dealtText(this.sum), this.size, STAYS_MS, () => {
      if (this.text === text) this.text = null;
    });
  }

  /** The field is left, and its texts with it. */
  clear(): void {
    this.text = null;
  }
}
