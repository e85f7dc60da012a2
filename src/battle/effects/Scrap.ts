/*
 * Moves one small piece by a manner that gives its shape, speeds and lifetime. Begin draws fresh
 * random values and shows the piece; move then advances it until its time is up and hides it,
 * after which it can begin anew.
 */
import 'pixi.js/graphics';
import { Graphics, type PointData } from 'pixi.js';
import { chance } from '#battle/effects/chance';
import { type ScrapManner, scrapManners } from '#battle/effects/scrapManners';

/** It fades for such a share of its time. */
const FADE_SHARE = 0.3;

/** Something small that flies about, again and again. */
export class Scrap extends Graphics {
  private manner: ScrapManner = scrapManners.dust;
  private age = 0;
  private ground = 0;
  private size = 1;
  private across = 0;
  private up = 0;
  private spin = 0;
  private drift = 0;

  begin(manner: ScrapManner, { x, y }: PointData, side: number, size: number, height: number, drift: number): void {
    const any = () => 2 * chance() - 1;
    this.manner = manner;
    this.drift = drift;
    this.context = manner.shape;
    this.tint = manner.tints[Math.floor(chance() * manner.tints.length)];
    this.age = 0;
    this.ground = y + 10 * size * any();
    this.size = size * manner.size * (0.7 + 0.6 * chance());
    // With a side of 1 the factor lies between -0.1 and 1.4, so a few pieces start slightly
    // backwards; with 0 both directions are equally likely.
    this.across = size * manner.across * (side ? side * (0.15 + chance()) + 0.25 * any() : any());
    this.up = size * manner.up * (0.35 + 0.8 * chance());
    this.spin = manner.spin * 2 * Math.PI * any();
    this.rotation = manner.spin ? Math.PI * any() : 0;
    this.position.set(x + 18 * size * any(), this.ground - height * (0.6 + 0.6 * chance()));
    this.visible = true;
    // Sets scale and alpha at once, so that nothing of the former flight shows.
    this.move(0);
  }

  /** False when it is gone. */
  move(ms: number): boolean {
    if (!this.visible) return false;
    const { manner, size } = this;
    this.age += ms;
    const share = this.age / manner.ms;
    if (share >= 1) {
      this.visible = false;
      return false;
    }
    const seconds = ms / 1000;
    // Air is the share of speed left after a second, whatever the frame rate: 0.25 leaves 0.5
    // after half a second.
    const left = manner.air ** seconds;
    this.across *= left;
    this.up = this.up * left - manner.weight * seconds;
    // Drift is in pixels per ms and isn't slowed by the air.
    this.x += this.across * seconds + this.drift * ms;
    this.y -= this.up * seconds;
    this.rotation += this.spin * seconds;
    // Weightless pieces may pass below the ground.
    if (manner.weight > 0 && this.y > this.ground) {
      this.y = this.ground;
      this.up = Math.abs(this.up) * manner.bounce;
      this.across *= 0.6;
      this.spin *= 0.4;
    }
    this.scale.set(size * (1 + manner.growth * share));
    // Full until 70% of the time has passed, half at 85%.
    this.alpha = Math.min(1, (1 - share) / FADE_SHARE);
    return true;
  }
}
