import type { Container } from 'pixi.js';
import { BodyText } from '#battle/effects/BodyText';
import { heightOf } from '#battle/effects/figurePoints';
import { isGiant } from '#battle/effects/giants';
import { isLordFigure } from '#battle/effects/isLordFigure';
import { SpineType } from '#consts/SpineType';
import { ValColor } from '#consts/ValColor';
import { platform } from '#engine/platform';
import { tween } from '#engine/tween';
import { App } from '#framework/App';
import { SpineSprite } from '#model/SpineSprite';
import { createComponent } from '#ui/screens';

/** Of a life: less than this waits for more. */
export const FELT_SHARE = 0.05;
/** What follows within this time is added, and then stands for so long: the next blow has a number of its own. */
const [COUNTS_MS, STAYS_MS] = [400, 450];
const RECENT_MS = 1200;
const TEN_THOUSAND = 10_000;

/**
 * Where on the body a number stands, and how large it is: for a scratch, and by how much more for a deep wound. A gain
 * counts only where nothing else is to be read.
 */
const LOSS = { level: 0.28, size: 1, growth: 1, counts: 1 };
const GAIN = { level: 0.2, size: 0.9, growth: 0.45, counts: 0 };
/** A body tells of one at a time: so long a loss stands before a gain takes its place. */
const TURN_MS = 300;
/** Of the strongest life: a deep wound. A lord has a long one, and whatever strikes him takes less of it. */
const DEEP_SHARE = { giant: 0.06, lord: 0.12, others: 0.25 };
/** What goes deeper than so many deep wounds is no larger. */
const DEEPEST = { lord: 3.2, others: 1.25 };
/** Below 1 what is little can still be read. */
const GROWS = 0.5;
/** The number of a deadly blow goes before all others, is never small, and stands in the middle of the body. */
const DEADLY = { weight: 1.25, depth: 0.8, level: 0.42 };
/** So far above a small monster, and above its bar, is its number: it would cover all of it. */
const OVERHEAD = { up: 54, tallest: 260, apart: 150, high: 15 };
/** Where another one's feet are there, it stands on the monster, so far behind its middle: before it there are people. */
const BEHIND = 46;
/** Before a lord's feet there may be somebody whom it would seem to concern. */
const LORD_LEVEL = 0.44;
/** Below them the field may end. */
const AT_FEET = 0.05;
/**
 * What counts as so many lives is the blow by which a lord falls: no number is larger, or stands for longer. It stands on the
 * ground before him, where one sees him fall.
 */
export const LORD_FALLS = 10;
const LAST = { growth: 1.9, staysMs: 900, level: -0.2, out: 0.24 };

/** Of whom a number tells. */
export interface Fate {
  /** All look at his life: each change of it has its number. */
  leads?: boolean;
  dies?: boolean;
}

const looks = {
  [ValColor.YELLOW]: { component: 'cmpActYellowVal', ...LOSS },
  [ValColor.RED]: { component: 'cmpActRedVal', ...LOSS },
  [ValColor.GREEN]: { component: 'cmpActGreenVal', ...GAIN },
  [ValColor.BLUE]: { component: 'cmpActBlueVal', ...GAIN },
} as const;

const tallies = new WeakMap<SpineSprite, Map<ValColor, Tally>>();
/**
 * On each field: how much is a deep wound for the strongest who has been struck. The greatest amount is the largest, on both
 * sides where people fight people.
 */
const deepest = new WeakMap<Container, Map<string, number>>();

/** What one fighter loses, or gains, by a blow or a short burst of them. */
export class Tally {
  private value = 0;
  private share = 0;
  /** The greatest part of it: many scratches are no deep wound. */
  private part = 0;
  /** When it began. */
  private countsFrom = 0;
  /** Lost without a number since then: if that was a moment ago, the next one tells it too. */
  private untold = 0;
  private untoldSince = 0;
  /** When what counts now was worth a number; none while all that came waits for more. */
  private since: number | null = null;
  private text: BodyText | null = null;
  private waits = false;
  private addedAt = Number.NEGATIVE_INFINITY;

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

  /** Whether the player has just been told of a loss: no word says that he evades then. */
  static isLosing(figure: SpineSprite): boolean {
    const now = platform.now();
    for (const [color, tally] of tallies.get(figure) ?? [])
      if (looks[color].counts && now - tally.addedAt < COUNTS_MS) return true;
    return false;
  }

  /** Without a share it only counts for the next number. Gives whether a number tells of it now. */
  add(value: number, share: number, fate: Fate = {}): boolean {
    const now = platform.now();
    this.addedAt = now;
    if (now - this.untoldSince > RECENT_MS) {
      this.untold = 0;
      this.untoldSince = now;
    }
    if (!share) {
      this.untold += value;
      return false;
    }
    // The next number takes the place of the last one.
    const isOver = this.since !== null && now - this.since > COUNTS_MS;
    // What a lord loses is told to the last bit.
    const isForgotten = this.since === null && !this.isLord && now - this.countsFrom > RECENT_MS;
    if (isOver || isForgotten) this.countAnew();
    if (!this.value) this.countsFrom = now;
    this.measure(value / share);
    this.value += value + this.untold;
    this.part = Math.max(this.part, value);
    this.untold = 0;
    this.share += share;
    if (this.share < FELT_SHARE) return false;
    this.since ??= now;
    return this.tell(fate);
  }

  private tell({ leads = false, dies = false }: Fate): boolean {
    const { component, level, size, growth, counts } = looks[this.color];
    const isLast = this.share >= LORD_FALLS;
    const rank = isLast ? this.share : counts * (dies ? Math.max(DEADLY.weight, this.depth) : this.depth);
    const depth = dies ? Math.max(DEADLY.depth, this.depth) : this.depth;
    if (!this.text && !BodyText.takeTurns(this.figure, this.color, counts ? 0 : TURN_MS)) {
      if (!counts) this.tellLater({ leads, dies });
      return false;
    }
    if (!this.text && !leads && !BodyText.makeRoom(this.figure, rank, this.color)) return false;
    if (counts) BodyText.hush(this.figure);
    this.text ??= new BodyText(createComponent(component), this.figure, ...this.placeAt(level));
    if (isLast) this.text.standAt(LAST.level, LAST.out);
    else if (dies && !this.isSmall) this.text.standAt(DEADLY.level);
    Object.assign(this.text, { weight: rank, kind: this.color, isVital: leads });
    const scale =
      size + growth * (isLast ? LAST.growth : Math.min(DEEPEST[this.isLord ? 'lord' : 'others'], depth) ** GROWS);
    this.text.write(textOf(this.value), scale, isLast ? LAST.staysMs : STAYS_MS, () => {
      this.text = null;
      if (this.since !== null) this.countAnew();
    });
    return true;
  }

  /** When the loss has been read. */
  private tellLater(fate: Fate): void {
    if (this.waits) return;
    this.waits = true;
    tween({ parent: this.figure })
      .wait(TURN_MS)
      .call(() => {
        this.waits = false;
        if (!this.text && this.value) this.tell(fate);
      });
  }

  private placeAt(level: number): [level: number, out?: number] {
    const { figure } = this;
    const tall = heightOf(figure) * figure.scale.y;
    if (figure.ske?.type !== SpineType.MONSTER) return this.facesLord ? [AT_FEET, 0] : [level];
    if (this.isLord) return [Math.max(level, LORD_LEVEL)];
    if (!this.isSmall) return [level];
    return this.isBelowAnother ? [level, BEHIND / tall] : [1 + OVERHEAD.up / tall, 0];
  }

  private get isSmall(): boolean {
    const { figure } = this;
    const isMonster = figure.ske?.type === SpineType.MONSTER && !this.isLord;
    return isMonster && heightOf(figure) * figure.scale.y < OVERHEAD.tallest;
  }

  private get isLord(): boolean {
    return isLordFigure(this.figure);
  }

  /** He comes down on his victim: what that one loses can only be read before its feet. */
  private get facesLord(): boolean {
    return !!this.figure.parent?.children.some(
      (one) => one instanceof SpineSprite && !one.isDead && isLordFigure(one) && !isGiant(one),
    );
  }

  /** There the number would seem to be the other one's. */
  private get isBelowAnother(): boolean {
    const { figure } = this;
    const top = figure.y - heightOf(figure) * figure.scale.y - OVERHEAD.up - OVERHEAD.high;
    return !!figure.parent?.children.some(
      (one) =>
        one instanceof SpineSprite && one.y < figure.y && one.y > top && Math.abs(one.x - figure.x) < OVERHEAD.apart,
    );
  }

  /** Whoever has so much life takes part: by the strongest one sees what is much. */
  measure(life: number): void {
    const { parent } = this.figure;
    if (!parent) return;
    const own = deepest.get(parent) ?? new Map<string, number>();
    deepest.set(parent, own);
    const deep = life * DEEP_SHARE[isGiant(this.figure) ? 'giant' : this.isLord ? 'lord' : 'others'];
    own.set(this.measuredBy, Math.max(own.get(this.measuredBy) ?? 0, deep));
  }

  private get measuredBy(): string {
    return `${looks[this.color].counts}${this.figure.ske?.type}`;
  }

  /** How much it is beside a deep wound. */
  private get depth(): number {
    const { parent } = this.figure;
    const deep = (parent && deepest.get(parent)?.get(this.measuredBy)) || this.part;
    return this.part / deep;
  }

  private countAnew(): void {
    this.value = this.share = this.part = 0;
    this.since = null;
  }
}

/** Short from ten thousand on, with two digits at least. */
function textOf(value: number): string {
  const unit = value < TEN_THOUSAND ? 1 : value < 10 * TEN_THOUSAND ? TEN_THOUSAND / 10 : TEN_THOUSAND;
  return App.NumberUtils.getCnShort(value - (value % unit));
}
