import { shortNumber } from '#display/texts';
import { DESIGN_WIDTH } from '#engine/Stage';
import { Ease, stopTweens, tween } from '#engine/tween';
import { countNumber } from '#framework/countNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';
import type { UIText } from '#ui/UIText';

/** It is full after so many steps, each of which needs more than the one before: so the first blows are seen to fill it. */
const [STEPS, BEND] = [5, 0.5];
/** Inside its edge. */
const RIM = 3;
/** The bar runs to what a blow has brought. */
const COUNTS_SECONDS = 0.3;
/** A mark lights up so large, and the word beside it comes, stays and goes. */
const LIT = { scale: 2.6, ms: 320 };
const WORD = { from: 1.7, comesMs: 150, staysMs: 900, goesMs: 220, rise: 14 };
const MARGIN = 12;

/** How much has been reached of what a trial can bring, with a mark at the end of each step. */
export class PointBar {
  private readonly marks: ComponentMap['trialMark'][] = [];
  private readonly wordY: number;
  private passed = 0;

  constructor(
    private readonly bar: ComponentMap['trialBar'],
    private readonly word: UIText,
    private readonly onMark: () => void,
  ) {
    this.wordY = word.y;
    bar.bend = BEND;
    for (let step = 1; step < STEPS; step++) {
      const mark = createComponent('trialMark');
      mark.setAnchor(0.5);
      mark.position.set(RIM + (step / STEPS) * (bar.width - 2 * RIM), bar.height - RIM / 2);
      this.marks.push(bar.addChild(mark));
    }
    word.origin.set(word.width / 2, word.height / 2);
  }

  begin(most: number): void {
    Object.assign(this.bar, { min: 0, max: most });
    this.show(0);
  }

  countTo(points: number): void {
    countNumber(this.bar, this.bar.value, points, COUNTS_SECONDS, (value) => this.show(value));
  }

  show(points: number): void {
    const { bar } = this;
    Object.assign(bar, { value: points, title: `${shortNumber(Math.floor(points))}/${shortNumber(bar.max)}` });
    while (this.passed < this.marks.length && points >= this.pointsAt(this.passed + 1)) this.pass(++this.passed);
  }

  clear(): void {
    this.passed = 0;
    for (const mark of this.marks) {
      const lit = mark.get('imgPassed');
      stopTweens(mark);
      mark.scale.set(1);
      lit.alpha = 0;
    }
    stopTweens(this.word);
    this.word.text = '';
  }

  private pointsAt(step: number): number {
    return Math.round(this.bar.max * (step / STEPS) ** (1 / BEND));
  }

  private pass(step: number): void {
    const { word, wordY } = this;
    const mark = this.marks[step - 1];
    mark.get('imgPassed').alpha = 1;
    mark.scale.set(LIT.scale);
    tween(mark).to({ scale: 1 }, LIT.ms, Ease.backOut);
    stopTweens(word);
    const half = word.width / 2;
    const middle = this.bar.x + mark.x;
    const x = Math.max(MARGIN, Math.min(DESIGN_WIDTH - MARGIN - word.width, middle - half));
    Object.assign(word, { text: `突破${shortNumber(this.pointsAt(step))}`, x, y: wordY, alpha: 0 });
    word.scale.set(WORD.from);
    tween(word)
      .to({ alpha: 1, scale: 1 }, WORD.comesMs, Ease.cubicIn)
      .wait(WORD.staysMs)
      .to({ alpha: 0, y: wordY - WORD.rise }, WORD.goesMs);
    this.onMark();
  }
}
