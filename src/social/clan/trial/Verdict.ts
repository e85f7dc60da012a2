import { Ease, stopTweens, tween } from '#engine/tween';
import type { UIText } from '#ui/UIText';

/** What has become of the beast, or of the leader. */
const verdicts = {
  subdued: { text: '降服圣兽', look: 'result' },
  respected: { text: '圣兽认可', look: 'result' },
  beaten: { text: '力竭落败', look: 'resultLost' },
};

/** It comes down like a seal. */
const [LARGE, FALLS_MS] = [2, 170];

/** How the trial has ended, in a word. */
export class Verdict {
  private readonly y: number;

  constructor(private readonly word: UIText) {
    this.y = word.y;
    word.origin.set(word.width / 2, word.height / 2);
    this.clear();
  }

  show(name: keyof typeof verdicts, y = this.y): void {
    const { word } = this;
    Object.assign(word, verdicts[name], { y, alpha: 0 });
    word.scale.set(LARGE);
    tween(word).to({ alpha: 1, scale: 1 }, FALLS_MS, Ease.cubicIn);
  }

  clear(): void {
    stopTweens(this.word);
    this.word.text = '';
  }
}
