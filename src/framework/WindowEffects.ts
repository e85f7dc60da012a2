import { countNumber } from '#framework/countNumber';
import { EffectUtils } from '#framework/EffectUtils';
import type { UIClip } from '#ui/UIClip';
import type { UINode } from '#ui/UINode';
import type { UIProgressBar } from '#ui/UIProgressBar';
import type { UIText } from '#ui/UIText';

const LEVEL_UP_FRAMES = 16;

/** Numbers that count, bars that grow and controls that glow. */
export class WindowEffects {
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

  static playNum4Txt(text: UIText, from: number, to: number, format?: (value: number) => string): void {
    WindowEffects.playNum4Text(text, from, to, 1, format);
  }

  static playNum4Prog(bar: UIProgressBar, from: number, to: number, seconds: number): void {
    countNumber(bar, from, to, seconds, (value) => (bar.value = value));
  }

  /** Plays a window's clip once, for a rise in level or a refresh. */
  static showLvUpEffe(clip: UIClip): void {
    clip.visible = true;
    clip.play(1, 0, LEVEL_UP_FRAMES - 1, () => (clip.visible = false));
  }

  static flashCmp(component: UINode): void {
    EffectUtils.getSingtonInstance().startFlash(component, true, 0xcc0000, 1000);
  }

  static stopFlashCmp(component: UINode): void {
    EffectUtils.getSingtonInstance().stopFlash(component);
  }
}
