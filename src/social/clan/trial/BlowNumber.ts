import { BodyText } from '#battle/effects/BodyText';
import type { SpineSprite } from '#model/SpineSprite';
import { dealtText } from '#social/clan/trial/dealtText';
import { createComponent } from '#ui/screens';

/** Of the beast's height: above its back, where nothing else is. */
const PLACE = { level: 1, out: 0.12 };
const SIZE = { light: 2.3, heavy: 3.1 };
const STAYS_MS = 460;

/** What the blow would have taken from the beast. There is never more than one. */
export class BlowNumber {
  private text: BodyText | null = null;

  show(beast: SpineSprite, damage: number, isHeavy: boolean): void {
    this.text ??= new BodyText(createComponent('cmpActYellowVal'), beast, PLACE.level, PLACE.out);
    this.text.write(dealtText(damage), isHeavy ? SIZE.heavy : SIZE.light, STAYS_MS, () => this.clear());
  }

  /** Something greater takes its place. */
  fade(): void {
    this.text?.fade();
  }

  /** The field is left, and its text with it. */
  clear(): void {
    this.text = null;
  }
}
