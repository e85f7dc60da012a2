import { BodyText } from '#battle/effects/BodyText';
import { shortNumber } from '#display/texts';
import { platform } from '#engine/platform';
import type { SpineSprite } from '#model/SpineSprite';
import { createComponent } from '#ui/screens';

/** Of the beast's height: above its mane there is nothing but sky. */
const LEVEL = 1.05;
const SIZE = 2.4;
/** Longer than the leader rests between two blows. */
const STAYS_MS = 3000;
/** Among quick blows only one in such a time is felt. */
const FELT_MS = 1000;

/** All that the beast would have lost in the fight, large against the sky. */
export class DealtNumber {
  private total = 0;
  private feltAt = Number.NEGATIVE_INFINITY;
  private text: BodyText | null = null;

  /** Gives whether the blow is felt. */
  add(beast: SpineSprite, damage: number): boolean {
    this.total += damage;
    this.text ??= new BodyText(createComponent('cmpActYellowVal'), beast, LEVEL);
    this.text.write(shortNumber(this.total), SIZE, STAYS_MS, () => {
      this.text = null;
    });
    const now = platform.now();
    const isFelt = now - this.feltAt > FELT_MS;
    if (isFelt) this.feltAt = now;
    return isFelt;
  }
}
