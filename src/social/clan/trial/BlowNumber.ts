import type { PointData } from 'pixi.js';
import { heightOf } from '#battle/effects/figurePoints';
import { pinToTop } from '#battle/effects/pins';
import { inField } from '#battle/looks/inField';
import { Ease, stopTweens, tween } from '#engine/tween';
import type { SpineSprite } from '#model/SpineSprite';
import { dealtText } from '#social/clan/trial/dealtText';
import type { Wound } from '#social/clan/trial/Exchange';
import { createComponent } from '#ui/screens';
import type { UIComponent } from '#ui/UIComponent';

const SIZE = { light: 3, heavy: 4.2 };
const [BURSTS_MS, SETTLES_MS, STAYS_MS, FADES_MS] = [70, 110, 430, 170];
/** It bursts out so much larger, and rises so far until it goes. */
const [SWELL, RISE] = [1.3, 30];
/** In the free sky over the leader, before the beast's face: so far from its feet, as a share of its height. */
const PLACE = { x: 150, up: 0.82 };
/** The player comes nearer for a heavy one. */
const EDGE = 46;
/**
 * The seal on a heavy one that tops all before it: from the number's middle, in its own units. Above it one reads what it
 * brings.
 */
const SEAL = { x: 6, y: 17, size: 1.1 };

/** What the blow would have taken from the beast bursts out beside it. There is never more than one. */
export class BlowNumber {
  private view: UIComponent | null = null;

  /** `post` is where the beast stands whenever it isn't thrown about. */
  show(beast: SpineSprite, post: PointData, { damage, isHeavy, rank }: Wound): void {
    const { parent, label } = beast;
    if (!parent) return;
    this.remove();
    const view = createComponent('cmpActYellowVal');
    const digits = view.get('txtVal');
    digits.text = dealtText(damage);
    view.setAnchor(0.5);
    const scale = isHeavy ? SIZE.heavy : SIZE.light;
    const half = (digits.textWidth * scale * SWELL) / 2 + EDGE;
    view.position.set(inField(PLACE.x, half), post.y - PLACE.up * heightOf(beast) * beast.scale.y);
    view.label = label;
    if (rank > 1) addSeal(view, scale);
    view.scale.set(scale / 2);
    parent.addChild(view);
    pinToTop(parent, view);
    this.view = view;
    tween(view)
      .to({ scale: scale * SWELL }, BURSTS_MS, Ease.sineOut)
      .to({ scale }, SETTLES_MS, Ease.sineInOut)
      .wait(STAYS_MS)
      .call(() => this.view === view && this.fade());
    tween(view).to({ y: view.y - RISE }, BURSTS_MS + SETTLES_MS + STAYS_MS + FADES_MS, Ease.cubicOut);
  }

  /** The next one bursts out of the same place. */
  private remove(): void {
    const { view } = this;
    if (!view || view.destroyed) return;
    stopTweens(view);
    view.destroy({ children: true });
  }

  /** Something else takes its place. */
  fade(): void {
    const { view } = this;
    this.view = null;
    if (!view || view.destroyed) return;
    stopTweens(view);
    tween(view)
      .to({ alpha: 0, scale: view.scale.x * 0.7 }, FADES_MS)
      .call(() => view.destroy({ children: true }));
  }

  /** The field is left, and its text with it. */
  clear(): void {
    if (this.view) stopTweens(this.view);
    this.view = null;
  }
}

function addSeal(view: UIComponent, scale: number): void {
  const seal = view.addChild(createComponent('trialRecord'));
  seal.setAnchor(0.5);
  seal.position.set(view.width / 2 + SEAL.x, view.height / 2 + SEAL.y);
  seal.scale.set(SEAL.size / scale);
}
