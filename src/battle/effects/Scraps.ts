import { Container, type PointData } from 'pixi.js';
import { Scrap } from '#battle/effects/Scrap';
import { type ScrapKind, scrapManners } from '#battle/effects/scrapManners';
import { ticker } from '#engine/Ticker';

/** So many are on the way at the most: what comes then takes the place of the oldest. */
const MOST = 64;

interface Throw {
  /** -1 to the left, 1 to the right, 0 to both sides. */
  side?: number;
  size?: number;
  /** How high above the ground it begins. */
  height?: number;
  /** Pixels that the ground takes it along in a ms. */
  drift?: number;
  /** In place of those of its kind. */
  tint?: number;
}

/** Small things that fly about on the field and come down on it. */
export class Scraps extends Container {
  private readonly pieces: Scrap[] = [];
  private next = 0;
  private lastStep = 0;
  private isRunning = false;

  constructor(zIndex: number) {
    super({ label: 'scraps', zIndex, eventMode: 'none' });
  }

  /** The point lies on the ground. */
  throw(
    kind: ScrapKind,
    count: number,
    at: PointData,
    { side = 0, size = 1, height = 0, drift = 0, tint }: Throw = {},
  ): void {
    // Whoever still burns when the field is left throws nothing more.
    if (this.destroyed) return;
    for (let i = 0; i < count; i++) {
      this.next = (this.next + 1) % MOST;
      this.pieces[this.next] ??= this.addChild(new Scrap());
      this.pieces[this.next].begin(scrapManners[kind], at, side, size, height, drift);
      if (tint !== undefined) this.pieces[this.next].tint = tint;
    }
    if (this.isRunning) return;
    this.isRunning = true;
    this.lastStep = 0;
    ticker.add(this.step);
  }

  /** With all pieces: their shapes would hold on to them for ever. */
  override destroy(): void {
    ticker.remove(this.step);
    super.destroy({ children: true });
  }

  private readonly step = (now: number): void => {
    // In this very frame.
    if (this.destroyed) return;
    const ms = this.lastStep ? Math.min(100, now - this.lastStep) : 0;
    this.lastStep = now;
    let flying = 0;
    for (let i = 0; i < this.pieces.length; i++) if (this.pieces[i]?.move(ms)) flying++;
    if (flying) return;
    this.isRunning = false;
    ticker.remove(this.step);
  };
}
