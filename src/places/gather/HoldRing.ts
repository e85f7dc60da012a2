/*
 * Draws an arc as long as its share, anew with each change, so tweens can drive it.
 */
import { Graphics } from 'pixi.js';

const RADIUS = 88;
const TOP = -Math.PI / 2;

/** Fills clockwise around the button that is held. */
export class HoldRing extends Graphics {
  private filled = 0;

  /** From 0 to 1. */
  get share(): number {
    return this.filled;
  }
  set share(share: number) {
    this.filled = share;
    this.clear();
    if (!share) return;
    // A share of 0.25 ends at angle 0, on the right.
    const end = TOP + 2 * Math.PI * share;
    for (const [width, color, alpha] of [
      [30, 0xffc04a, 0.3],
      [16, 0xffc04a, 1],
      [6, 0xfff3cc, 1],
    ]) {
      this.arc(0, 0, RADIUS, TOP, end).stroke({ width, color, alpha, cap: 'round' });
    }
  }
}
