import type { Container, PointData } from 'pixi.js';
import { figurePoints } from '#battle/effects/figurePoints';
import { pinToTop } from '#battle/effects/pins';
import { DESIGN_WIDTH } from '#engine/Stage';
import { Ease, tween } from '#engine/tween';
import type { SpineSprite } from '#model/SpineSprite';
import type { UIComponent } from '#ui/UIComponent';
import type { UIDigits } from '#ui/UIDigits';

const GROW_MS = 400;
const FADE_MS = 100;
const GAP = 4;
/** Clear of the HP bar. */
const RISE = 10;

/** Where else a text may stand, in its own widths and lines, the best first. */
const steps = [0, 0.55, -0.55, 1.1, -1.1, 1.65, -1.65]
  .flatMap((across) => [0, -1, -2, -3, -4, 1].map((down) => ({ across, down })))
  .sort((a, b) => farness(a) - farness(b));

/** Further down it would stand on the figure's face. */
function farness({ across, down }: { across: number; down: number }): number {
  return Math.hypot(across * 2, down > 0 ? 3 * down : down);
}

/** A number or word that springs from a figure's head. Those that show at the same time keep clear of one another. */
export class FloatingText {
  private static readonly shown = new Set<FloatingText>();
  private readonly field: Container;
  private readonly width: number;
  private readonly height: number;
  private readonly at: PointData;

  constructor(
    private readonly view: UIComponent<{ txtVal: UIDigits }>,
    figure: SpineSprite,
    from: number,
    to: number,
    onEnd?: () => void,
  ) {
    // On the field nobody who stands in front covers it, and it outlasts whoever dies of the blow.
    this.field = figure.parent ?? figure;
    const { textWidth, textHeight } = view.get('txtVal');
    this.width = textWidth * to + GAP;
    this.height = textHeight * to + GAP;
    const head = figurePoints.aboveHead(figure);
    const size = figure.scale.y;
    const origin = figure.parent ? { x: figure.x + head.x * size, y: figure.y + head.y * size } : head;
    this.at = this.findPlace(origin);
    view.setAnchor(0.5);
    view.alpha = 0;
    view.scale.set(from);
    view.position.copyFrom(origin);
    this.field.addChild(view);
    pinToTop(this.field, view);
    FloatingText.shown.add(this);
    tween(view)
      .to({ ...this.at, scale: to, alpha: 1 }, GROW_MS, Ease.cubicOut)
      .to({ scale: 1, alpha: 0 }, FADE_MS)
      .call(() => {
        FloatingText.shown.delete(this);
        view.destroy({ children: true });
        onEnd?.();
      });
  }

  private findPlace({ x, y }: PointData): PointData {
    const { width, height, field } = this;
    const others = [...FloatingText.shown].filter((one) => one.field === field && !one.view.destroyed);
    const places = steps.map(({ across, down }) => ({
      x: Math.max(width / 2, Math.min(DESIGN_WIDTH - width / 2, x + across * width)),
      y: y - RISE + down * height,
    }));
    return places.find((place) => !others.some((one) => one.covers(place, width, height))) ?? places[0];
  }

  private covers({ x, y }: PointData, width: number, height: number): boolean {
    return Math.abs(x - this.at.x) * 2 < width + this.width && Math.abs(y - this.at.y) * 2 < height + this.height;
  }
}
