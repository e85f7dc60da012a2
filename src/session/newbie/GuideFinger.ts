import { Rectangle } from 'pixi.js';
import { stage } from '#engine/Stage';
import { ticker } from '#engine/Ticker';
import { Ease, stopTweens, tween } from '#engine/tween';
import { App } from '#framework/App';
import type { UINode } from '#ui/UINode';

const PULSE_MS = 450;
/** What of the picture lies over the control's corner, so that the tip touches it. */
const OVERLAP = 28;
/** A larger control is pointed at near its middle. */
const FAR = 110;

/** A hand that points at a control and stays with it, for as long as the player can tap there. */
export class GuideFinger {
  private readonly bitmap = App.DisplayUtils.createBitmap('guideFinger');
  control: UINode | null = null;
  private readonly follow = () => this.place();

  constructor(private readonly isWithinReach: (control: UINode) => boolean) {
    Object.assign(this.bitmap, { label: 'guideFinger', eventMode: 'none', pivot: OVERLAP });
  }

  pointAt(control: UINode): void {
    this.hide();
    this.control = control;
    this.place();
    stage.addChild(this.bitmap);
    ticker.add(this.follow);
    this.bitmap.scale.set(1);
    tween(this.bitmap).to({ scale: 0.96 }, PULSE_MS, Ease.sineInOut).to({ scale: 1 }, PULSE_MS, Ease.sineInOut).loop();
  }

  hide(): void {
    ticker.remove(this.follow);
    stopTweens(this.bitmap);
    this.bitmap.removeFromParent();
    this.control = null;
  }

  private place(): void {
    const { bitmap, control } = this;
    if (!control) return;
    bitmap.visible = this.isWithinReach(control);
    // What only fades in is nothing to point at yet.
    bitmap.alpha = control.alpha;
    if (bitmap.visible) Object.assign(bitmap, fingerPlacement(middleOf(control.stageBox())));
  }
}

const middleOf = ({ x, y, width, height }: Rectangle) => {
  const [right, down] = [Math.max(0, width - FAR) / 2, Math.max(0, height - FAR) / 2];
  return new Rectangle(x + right, y + down, width - 2 * right, height - 2 * down);
};

/** At the corner of the box that faces the middle of the stage. The picture's finger points to its top left. */
export function fingerPlacement({ x, y, width, height }: Rectangle): { x: number; y: number; angle: number } {
  const across = sideOf(x + width / 2, stage.width / 2);
  const down = sideOf(y + height / 2, stage.height / 2);
  const isRight = (across || down) > 0;
  const isLow = (down || across) > 0;
  return {
    x: isRight ? x : x + width,
    y: isLow ? y : y + height,
    angle: isRight ? (isLow ? 180 : 90) : isLow ? -90 : 0,
  };
}

const sideOf = (value: number, middle: number) => (Math.abs(value - middle) < 1 ? 0 : value - middle);
