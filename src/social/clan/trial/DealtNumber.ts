import { BodyText } from '#battle/effects/BodyText';
import { shortNumber } from '#display/texts';
import { platform } from '#engine/platform';
import type { SpineSprite } from '#model/SpineSprite';
import { createComponent } from '#ui/screens';

/** Of the beast's height: above its mane there is nothing but sky. */
const LEVEL = 1.05;
const SIZE = 2.4;
/** What follows while a number stands is added to it, for at most so long. */
const [STAYS_MS, COUNTS_MS] = [600, 1000];

/** What the beast would have lost, large against the sky. */
export class DealtNumber {
  private value = 0;
  private since = Number.NEGATIVE_INFINITY;
  private text: BodyText | null = null;

  /** Gives whether a new number begins with the blow. */
  add(beast: SpineSprite, damage: number): boolean {
    const now = platform.now();
    const isNew = !this.text || now - this.since > COUNTS_MS;
    if (isNew) Object.assign(this, { value: 0, since: now });
    this.value += damage;
    this.text ??= new BodyText(createComponent('cmpActYellowVal'), beast, LEVEL);
    this.text.write(shortNumber(this.value), SIZE, STAYS_MS, () => {
      this.text = null;
    });
    return isNew;
  }
}
