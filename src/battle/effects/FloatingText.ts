import type { Container, PointData } from 'pixi.js';
import { heightOf } from '#battle/effects/figurePoints';
import { pinToTop } from '#battle/effects/pins';
import { DESIGN_WIDTH } from '#engine/Stage';
import { Ease, tween } from '#engine/tween';
import { SpineSprite } from '#model/SpineSprite';
import type { UIComponent } from '#ui/UIComponent';
import type { UIDigits } from '#ui/UIDigits';

interface Box extends PointData {
  width: number;
  height: number;
}

const GROW_MS = 120;
const RISE_MS = 320;
const FADE_MS = 100;
const RISE = 12;
const GAP = 4;
/** Of a figure's height: where its face is, and how large. */
const FACE = { middle: 0.68, size: 0.36 };
/** A place before a face is worse by so many pixels, one before another number isn't good at all. */
const HIDES_FACE = 90;

/** Where a text may stand, in its own widths and lines. */
const steps = [0, 0.55, -0.55, 1.1, -1.1, 1.65, -1.65].flatMap((across) =>
  [0, -1, -2, -3, -4, 1, 2].map((down) => ({ across, down })),
);

/**
 * A number or word that springs from beside a figure's head, on the side where the others fight. Those that show at the
 * same time keep clear of one another, and of all faces as long as there is room.
 */
export class FloatingText {
  private static readonly shown = new Set<FloatingText>();
  private readonly field: Container;
  private readonly box: Box;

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
    this.box = this.findPlace(figure, textWidth * to + GAP, textHeight * to + GAP);
    const { x, y } = this.box;
    view.setAnchor(0.5);
    view.alpha = 0;
    view.scale.set(from);
    view.position.set(x, y + RISE);
    this.field.addChild(view);
    pinToTop(this.field, view);
    FloatingText.shown.add(this);
    tween(view)
      .to({ scale: to, alpha: 1 }, GROW_MS, Ease.backOut)
      .to({ y }, RISE_MS, Ease.sineOut)
      .to({ scale: 1, alpha: 0 }, FADE_MS)
      .call(() => {
        FloatingText.shown.delete(this);
        view.destroy({ children: true });
        onEnd?.();
      });
  }

  private findPlace(figure: SpineSprite, width: number, height: number): Box {
    const { field } = this;
    const tall = heightOf(figure) * figure.scale.y;
    const inwards = figure.x < DESIGN_WIDTH / 2 ? 1 : -1;
    const start = field === figure ? { x: 0, y: 0 } : figure;
    const wanted = { x: start.x + inwards * (width / 2 + FACE.size * tall * 0.6), y: start.y - 0.85 * tall };
    const others = [...FloatingText.shown].filter((one) => one.field === field && !one.view.destroyed);
    const faces = field.children.flatMap((child) => (child instanceof SpineSprite && child.ske ? faceOf(child) : []));
    let best: Box | null = null;
    let least = Number.POSITIVE_INFINITY;
    for (const { across, down } of steps) {
      const x = Math.max(width / 2, Math.min(DESIGN_WIDTH - width / 2, wanted.x + across * width));
      const way = Math.hypot(x - wanted.x, down * height);
      if (way >= least) continue;
      const box = { x, y: wanted.y + down * height, width, height };
      const cost = way + HIDES_FACE * faces.filter((face) => overlap(face, box)).length;
      if (cost >= least || others.some((one) => overlap(one.box, box))) continue;
      best = box;
      least = cost;
    }
    return best ?? { ...wanted, width, height };
  }
}

function faceOf(figure: SpineSprite): Box {
  const tall = heightOf(figure) * figure.scale.y;
  const size = FACE.size * tall;
  return { x: figure.x, y: figure.y - FACE.middle * tall, width: size, height: size };
}

function overlap(a: Box, b: Box): boolean {
  return Math.abs(a.x - b.x) * 2 < a.width + b.width && Math.abs(a.y - b.y) * 2 < a.height + b.height;
}
