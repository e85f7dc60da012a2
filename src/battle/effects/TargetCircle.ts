import 'pixi.js/graphics';
import { Container, Graphics, GraphicsContext, type PointData } from 'pixi.js';
import { pinToBottom } from '#battle/effects/pins';
import { Ease, stopTweens, tween } from '#engine/tween';

/** The ground seen from the side, of a breadth of 100 units to each side. */
const FLAT = 0.36;
const rim = new GraphicsContext()
  .ellipse(0, 0, 100, 100 * FLAT)
  .fill({ color: 0xff3a18, alpha: 0.24 })
  .stroke({ width: 7, color: 0xff4a1e, alpha: 0.95 })
  .ellipse(0, 0, 88, 88 * FLAT)
  .stroke({ width: 2.5, color: 0xffd08a, alpha: 0.9 });
const heat = new GraphicsContext()
  .ellipse(0, 0, 92, 92 * FLAT)
  .fill({ color: 0xff5a1e, alpha: 0.5 })
  .ellipse(0, 0, 66, 66 * FLAT)
  .fill({ color: 0xffa03c, alpha: 0.45 });
const scorch = new GraphicsContext()
  .ellipse(0, 0, 104, 104 * FLAT)
  .fill({ color: 0x2a1410, alpha: 0.4 })
  .ellipse(0, 0, 72, 72 * FLAT)
  .fill({ color: 0x1c0c0a, alpha: 0.45 });

const OPENS = { from: 1.7, ms: 170 };
const FADES_MS = 160;
/** The burnt ground stays for a moment. */
const SCORCH = { staysMs: 420, fadesMs: 480 };

/** Where a great blow will fall: the heat within fills it by then. */
export class TargetCircle extends Container {
  private readonly heat = new Graphics(heat);

  /** When no blow has come so long after its time, it fades by itself. */
  constructor(field: Container, { x, y }: PointData, radius: number, ms: number, patienceMs: number) {
    super({ label: 'targetCircle', eventMode: 'none', x, y, alpha: 0 });
    const size = radius / 100;
    field.addChild(this);
    pinToBottom(field, this);
    this.addChild(new Graphics(rim), this.heat);
    this.scale.set(OPENS.from * size);
    this.heat.scale.set(0);
    tween(this).to({ alpha: 1, scale: size }, OPENS.ms, Ease.cubicOut);
    tween(this.heat, this)
      .to({ scale: 1 }, ms, Ease.sineIn)
      .wait(patienceMs)
      .call(() => this.fade());
  }

  /** The blow is there. */
  burst(): void {
    if (this.destroyed) return;
    stopTweens(this);
    for (const part of this.removeChildren()) part.destroy();
    this.alpha = 1;
    this.addChild(new Graphics(scorch));
    tween(this)
      .wait(SCORCH.staysMs)
      .to({ alpha: 0 }, SCORCH.fadesMs)
      .call(() => this.destroy({ children: true }));
  }

  fade(): void {
    if (this.destroyed) return;
    stopTweens(this);
    tween(this)
      .to({ alpha: 0 }, FADES_MS)
      .call(() => this.destroy({ children: true }));
  }
}
