import type { Container, PointData } from 'pixi.js';
import { BodyText } from '#battle/effects/BodyText';
import { getBezierPoint, getCubicBezierPoint } from '#battle/effects/curves';
import type { FigurePoint } from '#battle/effects/figurePoints';
import { animateAlongBezier, flyCoins, flySoul } from '#battle/effects/flights';
import { pinAboveAnchor, pinToTop } from '#battle/effects/pins';
import { hideStatuses, showLvUp } from '#battle/effects/showLvUp';
import { hideDebuff, playDebuff, playStatus } from '#battle/effects/statusClips';
import { type Fate, FELT_SHARE, Tally } from '#battle/effects/Tally';
import { BuffType } from '#consts/BuffType';
import { EntityType } from '#consts/EntityType';
import { McType } from '#consts/McType';
import type { ValColor } from '#consts/ValColor';
import { DESIGN_WIDTH } from '#engine/Stage';
import { LangResService } from '#framework/LangResService';
import { WindowEffects } from '#framework/WindowEffects';
import { BaseMc } from '#model/BaseMc';
import { McObject } from '#model/McObject';
import type { SpineSprite } from '#model/SpineSprite';
import { DebuffV2Utils } from '#rules/DebuffV2Utils';
import { createComponent } from '#ui/screens';

type Figure = SpineSprite | null | undefined;
type Callback = ((...args: never[]) => void) | null;

/** Such a status lasts until it is hidden. */
const UNTIL_HIDDEN_MS = 9999;
const MOMENT_MS = 300;
const DAZED = 'Dizzy';
/** What somebody rests after. */
const PASSING = ['Hit', DAZED];
const DODGE = { size: 0.62, ms: 200 };
const BESIDE_HEAD = { level: 0.8, out: -0.42 };

/** What is seen on combatants and flies from them. Without a figure, or as long as it loads, nothing is. */
export class EffeUtils extends WindowEffects {
  // ---- Numbers and words

  /**
   * Adds to the number that the figure's body shows, and gives whether there is one now. The share is that of its life: by
   * itself just enough to be seen.
   */
  static showVal(figure: Figure, value: number, color: ValColor, share = FELT_SHARE, fate?: Fate): boolean {
    return isInSight(figure) && Tally.of(figure, color).add(value, share, fate);
  }

  /** Where the word stands, as `BodyText` counts it. */
  static showDodge(figure: Figure, { level, out } = BESIDE_HEAD): void {
    if (!isInSight(figure) || BodyText.isOn(figure) || Tally.isLosing(figure) || !BodyText.makeRoom(figure, 0)) return;
    const { name } = LangResService.getGameObj<{ name: string }>(EntityType.BUFF, BuffType.DODGE);
    const word = new BodyText(createComponent('cmpActStatus'), figure, level, out);
    word.weight = 0;
    word.write(name, DODGE.size, DODGE.ms);
  }

  // ---- Status

  /** People sway under stars of their own. */
  static showDizzy(figure: Figure): void {
    if (figure?.ske?.skel.findAnimation(DAZED)) {
      EffeUtils.clearBuffEffe(figure);
      rest(figure, DAZED);
    } else EffeUtils.showInstead(figure, BuffType.DIZZINESS, 'head', 99_999);
  }

  static showExhausted(figure: Figure): void {
    EffeUtils.showInstead(figure, BuffType.EXHAUSTED, 'chest', UNTIL_HIDDEN_MS);
  }

  static showWeak(figure: Figure): void {
    EffeUtils.showInstead(figure, BuffType.WEAK, 'middle', UNTIL_HIDDEN_MS);
  }

  static showPoison(figure: Figure): void {
    EffeUtils.showInstead(figure, BuffType.POISON, 'middle', UNTIL_HIDDEN_MS);
  }

  static showCure(figure: Figure): void {
    if (figure?.ske) void playStatus(figure, BuffType.CURE, 'middle', MOMENT_MS);
  }

  static showBlood(figure: Figure): void {
    if (figure?.ske) void playStatus(figure, BuffType.BLOOD, 'chest', MOMENT_MS);
  }

  static hideDizzy(figure: Figure): void {
    if (figure) McObject.remove(figure, BuffType.DIZZINESS);
    if (figure?.rest === DAZED) rest(figure, 'idle');
  }

  static hideExhausted(figure: Figure): void {
    if (figure) McObject.remove(figure, BuffType.EXHAUSTED);
  }

  static hideWeak(figure: Figure): void {
    if (figure) McObject.remove(figure, BuffType.WEAK);
  }

  static hidePoison(figure: Figure): void {
    if (figure) McObject.remove(figure, BuffType.POISON);
  }

  static clearBuffEffe = hideStatuses;
  static showLvUp = showLvUp;

  static showDebuffV2(figure: Figure, id: string, ms: number): void {
    if (figure?.ske && DebuffV2Utils.getEffectIds().includes(String(id))) void playDebuff(figure, String(id), ms);
  }

  static hideDebuffV2(figure: Figure, id: string): void {
    if (figure && DebuffV2Utils.getEffectIds().includes(String(id))) hideDebuff(figure, String(id));
  }

  static clearDebuffV2Effe(figure: Figure): void {
    for (const id of DebuffV2Utils.getEffectIds()) EffeUtils.hideDebuffV2(figure, id);
  }

  /** One status takes the place of another. */
  private static showInstead(figure: Figure, key: string, at: FigurePoint, ms: number): void {
    if (!figure?.ske) return;
    EffeUtils.clearBuffEffe(figure);
    void playStatus(figure, key, at, ms);
  }

  // ---- What a fallen enemy leaves. Points are those of the layer.

  /** Calls back for each coin. They may fly on another layer than that on which they fall. */
  static showCoin(
    from: PointData,
    layer: Container,
    count: number,
    to: PointData,
    callback?: Callback,
    thisObj?: unknown,
    args: unknown[] = [],
    sky = layer,
    taken = Promise.resolve(),
  ): void {
    flyCoins(from, layer, count, to, () => callback?.apply(thisObj, args as never[]), sky, taken);
  }

  static showSoul(
    from: PointData,
    layer: Container,
    to: PointData,
    callback?: Callback,
    thisObj?: unknown,
    args: unknown[] = [],
    taken = Promise.resolve(),
  ): void {
    void flySoul(from, layer, to, () => callback?.apply(thisObj, args as never[]), taken);
  }

  /** Calls back as soon as it plays. */
  static soulGetEffe(
    { x, y }: PointData,
    parent: Container,
    callback?: Callback,
    thisObj?: unknown,
    args: unknown[] = [],
  ): void {
    void BaseMc.playByTimes(McType.OTHER, 'soulGet', x, y, 1, 1, 1, parent).then(() =>
      callback?.apply(thisObj, args as never[]),
    );
  }

  // ---- Order and ways

  static pinToTop(container: Container, child: Container): void {
    pinToTop(container, child);
  }

  static pinAboveSkeleton(figure: SpineSprite, child: Container): void {
    if (figure.ske) pinAboveAnchor(figure, figure.ske.skel, child);
    else pinToTop(figure, child);
  }

  static pinAboveAnchor(container: Container, anchor: Container, child: Container): void {
    pinAboveAnchor(container, anchor, child);
  }

  static getBezierPoint = getBezierPoint;
  static getCubicBezierPoint = getCubicBezierPoint;
  static animateAlongBezier = animateAlongBezier;
}

/** Does so from now on while it has nothing else to do. */
function rest(figure: SpineSprite, motion: string): void {
  figure.rest = motion;
  if (figure.stands || PASSING.includes(figure.ske?.skel.playing ?? '')) figure.settle();
}

/** Whoever is still on his way to the field shows nothing. */
function isInSight(figure: Figure): figure is SpineSprite {
  return Boolean(figure?.ske?.skel.visible) && figure!.x >= 0 && figure!.x <= DESIGN_WIDTH;
}
