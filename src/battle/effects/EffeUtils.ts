import type { Container, PointData } from 'pixi.js';
import { getBezierPoint, getCubicBezierPoint } from '#battle/effects/curves';
import { FloatingText } from '#battle/effects/FloatingText';
import { type FigurePoint, figurePoints } from '#battle/effects/figurePoints';
import { animateAlongBezier, flyCoins, flySoul } from '#battle/effects/flights';
import { showImpact } from '#battle/effects/impact';
import { pinAboveAnchor, pinToTop } from '#battle/effects/pins';
import { hideDebuff, playDebuff, playStatus } from '#battle/effects/statusClips';
import { BuffType } from '#consts/BuffType';
import { EntityType } from '#consts/EntityType';
import { McType } from '#consts/McType';
import { ValColor } from '#consts/ValColor';
import { App } from '#framework/App';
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

const numbers = {
  [ValColor.YELLOW]: 'cmpActYellowVal',
  [ValColor.ORANGE]: 'cmpActOrangeVal',
  [ValColor.GREEN]: 'cmpActGreenVal',
  [ValColor.BLUE]: 'cmpActBlueVal',
} as const;

/** What is seen on combatants and flies from them. Without a figure, or as long as it loads, nothing is. */
export class EffeUtils extends WindowEffects {
  // ---- Numbers and words over the head

  /** A number that ends by shaking something is larger. */
  static showVal(figure: Figure, value: number, color: ValColor, shaken?: Container | null): void {
    if (!figure?.ske?.skel.visible) return;
    const view = createComponent(numbers[color] ?? numbers[ValColor.YELLOW]);
    view.get('txtVal').text = value;
    if (color === ValColor.YELLOW || color === ValColor.ORANGE) showImpact(figure, null, false);
    const { ShockUtils } = App;
    new FloatingText(view, figure, 0.2, shaken ? 3 : 2, () => ShockUtils.shock(ShockUtils.MAP, shaken, 3));
  }

  static showDodge(figure: Figure): void {
    if (!figure?.ske?.skel.visible) return;
    const view = createComponent('cmpActStatus');
    view.get('txtVal').text = LangResService.getGameObj<{ name: string }>(EntityType.BUFF, BuffType.DODGE).name;
    new FloatingText(view, figure, 0.8, 1.2);
  }

  // ---- Status

  static showDizzy(figure: Figure): void {
    EffeUtils.showInstead(figure, BuffType.DIZZINESS, 'head', 99_999);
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

  /** Healing, a rise in level and timed debuffs stay. */
  static clearBuffEffe(figure: Figure): void {
    EffeUtils.hideExhausted(figure);
    EffeUtils.hideDizzy(figure);
    EffeUtils.hidePoison(figure);
    EffeUtils.hideWeak(figure);
  }

  static showDebuffV2(figure: Figure, id: string, ms: number): void {
    if (figure?.ske && DebuffV2Utils.getEffectIds().includes(String(id))) void playDebuff(figure, String(id), ms);
  }

  static hideDebuffV2(figure: Figure, id: string): void {
    if (figure && DebuffV2Utils.getEffectIds().includes(String(id))) hideDebuff(figure, String(id));
  }

  static clearDebuffV2Effe(figure: Figure): void {
    for (const id of DebuffV2Utils.getEffectIds()) EffeUtils.hideDebuffV2(figure, id);
  }

  static showLvUp(figure: Figure): void {
    if (!figure?.ske) return;
    EffeUtils.clearBuffEffe(figure);
    const { x, y } = figurePoints.chest(figure);
    void BaseMc.playByTimes(McType.OTHER, 'lvUp', x, y, 1, 1, 1, figure);
  }

  /** One status takes the place of another. */
  private static showInstead(figure: Figure, key: string, at: FigurePoint, ms: number): void {
    if (!figure?.ske) return;
    EffeUtils.clearBuffEffe(figure);
    void playStatus(figure, key, at, ms);
  }

  // ---- What a fallen enemy leaves. Points are those of the layer.

  /** Calls back for each coin. */
  static showCoin(
    from: PointData,
    layer: Container,
    count: number,
    to: PointData,
    callback?: Callback,
    thisObj?: unknown,
    args: unknown[] = [],
  ): void {
    flyCoins(from, layer, count, to, () => callback?.apply(thisObj, args as never[]));
  }

  static showSoul(
    from: PointData,
    layer: Container,
    to: PointData,
    callback?: Callback,
    thisObj?: unknown,
    args: unknown[] = [],
  ): void {
    void flySoul(from, layer, to, () => callback?.apply(thisObj, args as never[]));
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
