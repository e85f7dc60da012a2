import { Ease, stopTweens, tween } from '#engine/tween';
import type { UIText } from '#ui/UIText';

/** What has become of the beast, or of the leader. */
const verdicts = {
  subdued: { text: '降服', look: 'result' },
  respected: { text: '认可', look: 'result' },
  beaten: { text: '力竭', look: 'resultLost' },
};

/** It comes down like a seal. */
const [LARGE, SIZE, FALLS_MS] = [2.4, 1.25, 170];

/** How the trial has ended, in a word. */
export class Verdict {
  constructor(private readonly word: UIText) {
    word.origin.set(word.width / 2, word.height / 2);
    this.clear();
  }

  show(name: keyof typeof verdicts): void {
    const { word } = this;
    Object.assign(word, verdicts[name], { alpha: 0 });
    word.scale.set(LARGE);
    tween(word).to({ alpha: 1, scale: SIZE }, FALLS_MS, Ease.cubicIn);
  }

  clear(): void {
    stopTweens(this.word);
    this.word.text = '';
  }
}
