import 'pixi.js/graphics';
import { Graphics, type PointData } from 'pixi.js';
import { shortNumber } from '#display/texts';
import { DESIGN_WIDTH } from '#engine/Stage';
import { Ease, stopTweens, tween } from '#engine/tween';
import { countNumber } from '#framework/countNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import type { UIImage } from '#ui/UIImage';
import type { UIText } from '#ui/UIText';

/** The bar runs to what a blow has brought. */
const COUNTS_SECONDS = 0.3;
/** What a blow of such a weight does to the bar and to its number, and how long one sees what it has brought. */
const GAINS = {
  light: { bar: 1.01, count: 1.12, glowMs: 250, word: 0.72 },
  heavy: { bar: 1.02, count: 1.4, glowMs: 900, word: 1 },
};
const [UP_MS, DOWN_MS, FADES_MS] = [70, 230, 400];
/** What a blow has brought comes, stays and goes. */
const WORD = { from: 1.7, comesMs: 150, staysMs: 800, goesMs: 220, rise: 14 };
const MARGIN = 12;

/** How much has been reached of what a trial can bring. */
export class PointBar {
  private readonly full: Graphics;
  private readonly gained: Graphics;
  private readonly wordY: number;
  /** What it shows or is about to show. */
  private reached = 0;

  constructor(
    private readonly bar: ComponentMap['trialBar'],
    private readonly word: UIText,
  ) {
    this.full = this.cut(bar.get('imgFull'));
    this.gained = this.cut(bar.get('imgGained'));
    this.wordY = word.y;
    for (const part of [bar, bar.get('title'), word]) part.origin.set(part.width / 2, part.height / 2);
  }

  /** Of a picture that was drawn narrower the round ends would look like more than it shows. */
  private cut(image: UIImage): Graphics {
    const part = this.bar.addChild(new Graphics().rect(0, 0, 1, 1).fill(0xffffff));
    part.position.copyFrom(image.position);
    part.scale.set(0, image.height);
    image.mask = part;
    return part;
  }

  begin(most: number): void {
    Object.assign(this.bar, { min: 0, max: most });
    this.show(0);
  }

  /** What a blow has brought arrives. */
  countTo(points: number, weight: keyof typeof GAINS, isTold = true): void {
    const { bar, gained, reached: from } = this;
    if (points <= from) return;
    this.reached = points;
    const [light, title] = [bar.get('imgGained'), bar.get('title')];
    const { bar: swollen, count, glowMs, word } = GAINS[weight];
    countNumber(bar, bar.value, points, COUNTS_SECONDS, (value) => this.draw(value));
    gained.x = light.x + this.widthOf(from);
    gained.scale.x = this.widthOf(points) - this.widthOf(from);
    for (const part of [light, title, this]) stopTweens(part);
    Object.assign(light, { visible: true, alpha: 1 });
    tween(light)
      .wait(glowMs)
      .to({ alpha: 0 }, FADES_MS)
      .call(() => (light.visible = false));
    tween(bar, this).to({ scale: swollen }, UP_MS, Ease.sineOut).to({ scale: 1 }, DOWN_MS, Ease.sineInOut);
    tween(title).to({ scale: count }, UP_MS, Ease.sineOut).to({ scale: 1 }, DOWN_MS, Ease.sineInOut);
    if (isTold) this.tell(points - from, word);
  }

  /** What the last blow has brought makes room for the number of a greater one. */
  hush(): void {
    stopTweens(this.word);
    this.word.text = '';
  }

  /** The last blow arrives. How the fight has ended is about to be read where the gains have stood. */
  end(points: number): void {
    this.countTo(points, 'heavy', false);
    stopTweens(this.word);
    tween(this.word).to({ alpha: 0 }, WORD.goesMs);
  }

  show(points: number): void {
    this.reached = points;
    this.draw(points);
  }

  private draw(points: number): void {
    const { bar, full } = this;
    Object.assign(bar, { value: points, title: `${shortNumber(Math.floor(points))}/${shortNumber(bar.max)}` });
    full.scale.x = this.widthOf(points);
  }

  clear(): void {
    const { bar, word } = this;
    const [light, title] = [bar.get('imgGained'), bar.get('title')];
    for (const part of [this, bar, light, title, word]) stopTweens(part);
    for (const part of [bar, title]) part.scale.set(1);
    light.visible = false;
    word.text = '';
  }

  /** Where the next points arrive, on the stage. */
  get head(): PointData {
    const { bar, full } = this;
    return bar.toGlobal({ x: full.x + full.scale.x, y: bar.height / 2 });
  }

  private widthOf(points: number): number {
    return (this.bar.get('imgFull').width * points) / Math.max(1, this.bar.max);
  }

  private tell(points: number, size: number): void {
    const { bar, word, wordY } = this;
    stopTweens(word);
    const middle = bar.x + this.gained.x + this.gained.scale.x / 2;
    const x = Math.max(MARGIN, Math.min(DESIGN_WIDTH - MARGIN - word.width, middle - word.width / 2));
    Object.assign(word, { text: `+${shortNumber(points)}`, x, y: wordY, alpha: 0 });
    word.scale.set(WORD.from * size);
    tween(word)
      .to({ alpha: 1, scale: size }, WORD.comesMs, Ease.cubicIn)
      .wait(WORD.staysMs)
      .to({ alpha: 0, y: wordY - WORD.rise }, WORD.goesMs);
  }
}
