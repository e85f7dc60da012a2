import { BodyText } from '#battle/effects/BodyText';
import { ValColor } from '#consts/ValColor';
import { platform } from '#engine/platform';
import { App } from '#framework/App';
import type { SpineSprite } from '#model/SpineSprite';
import { createComponent } from '#ui/screens';

/** Of a life: less than this waits for more. */
export const FELT_SHARE = 0.05;
/** What follows within this time is added, and then stands for so long: the next blow has a number of its own. */
const [COUNTS_MS, STAYS_MS] = [400, 450];
const RECENT_MS = 1200;
const TEN_THOUSAND = 10_000;

/**
 * Where on the body a number stands, and how large it is: for a scratch, and by how much more for a deep wound. A loss
 * counts by its share of the life, a gain only where nothing else is to be read.
 */
const LOSS = { level: 0.28, size: 1.25, growth: 0.5, counts: 1 };
const GAIN = { level: 0.04, size: 0.75, growth: 0.2, counts: 0 };
/** Of a life: what goes deeper is no larger. */
const DEEP_SHARE = 0.4;
/** What counts as so many lives is the blow by which a lord falls: no number is larger, or stands for longer. */
export const LORD_FALLS = 10;
const LAST = { growth: 3.6, staysMs: 900 };

const looks = {
  [ValColor.YELLOW]: { component: 'cmpActYellowVal', ...LOSS },
  [ValColor.RED]: { component: 'cmpActRedVal', ...LOSS },
  [ValColor.GREEN]: { component: 'cmpActGreenVal', ...GAIN },
  [ValColor.BLUE]: { component: 'cmpActBlueVal', ...GAIN },
} as const;

const tallies = new WeakMap<SpineSprite, Map<ValColor, Tally>>();

/** What one fighter loses, or gains, by a blow or a short burst of them. */
export class Tally {
  private value = 0;
  private share = 0;
  /** Lost without a number since then: if that was a moment ago, the next one tells it too. */
  private untold = 0;
  private untoldSince = 0;
  /** When what counts now was worth a number; none while all that came waits for more. */
  private since: number | null = null;
  private text: BodyText | null = null;

  private constructor(
    private readonly figure: SpineSprite,
    private readonly color: ValColor,
  ) {}

  static of(figure: SpineSprite, color: ValColor): Tally {
    const own = tallies.get(figure) ?? new Map<ValColor, Tally>();
    tallies.set(figure, own);
    const tally = own.get(color) ?? new Tally(figure, color);
    own.set(color, tally);
    return tally;
  }

  /** Without a share it only counts for the next number. */
  add(value: number, share: number): void {
    const now = platform.now();
    if (now - this.untoldSince > RECENT_MS) {
      this.untold = 0;
      this.untoldSince = now;
    }
    if (!share) {
      this.untold += value;
      return;
    }
    // The next number takes the place of the last one.
    if (this.since !== null && now - this.since > COUNTS_MS) this.countAnew();
    this.value += value + this.untold;
    this.untold = 0;
    this.share += share;
    if (this.share < FELT_SHARE) return;
    this.since ??= now;
    const { component, level, size, growth, counts } = looks[this.color];
    const rank = counts * this.share;
    if (!this.text && !BodyText.makeRoom(this.figure, rank, this.color)) return;
    const isLast = this.share >= LORD_FALLS;
    const weight = isLast ? LAST.growth : Math.sqrt(Math.min(1, this.share / DEEP_SHARE));
    this.text ??= new BodyText(createComponent(component), this.figure, level);
    Object.assign(this.text, { weight: rank, kind: this.color });
    this.text.write(textOf(this.value), size + growth * weight, isLast ? LAST.staysMs : STAYS_MS, () => {
      this.text = null;
      if (this.since !== null) this.countAnew();
    });
  }

  private countAnew(): void {
    this.value = this.share = 0;
    this.since = null;
  }
}

/** Short from ten thousand on, with two digits at least. */
function textOf(value: number): string {
  const unit = value < TEN_THOUSAND ? 1 : value < 10 * TEN_THOUSAND ? TEN_THOUSAND / 10 : TEN_THOUSAND;
  return App.NumberUtils.getCnShort(value - (value % unit));
}
