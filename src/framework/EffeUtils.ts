import { countNumber } from '#framework/countNumber';
import type { UIProgressBar } from '#ui/UIProgressBar';
import type { UIText } from '#ui/UIText';

export class EffeUtils {
  /** Counts a text from one whole number to another; `format` makes the text of each. */
  static playNum4Text(
    text: UIText,
    from: number,
    to: number,
    seconds: number,
    format: (value: number) => string = String,
  ): void {
    countNumber(text, from, to, seconds, (value) => (text.text = format(value)));
  }

  static playNum4Prog(bar: UIProgressBar, from: number, to: number, seconds: number): void {
    countNumber(bar, from, to, seconds, (value) => (bar.value = value));
  }
}
