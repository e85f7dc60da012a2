import { Graphics } from 'pixi.js';

/** From the floor through plinth and stones to the roots of each plant, in the order in which these come loose. */
// biome-ignore format: a row a way
const ways = [
  [180, 394, 186, 358, 176, 326, 180, 300, 160, 282, 146, 258, 128, 244, 118, 222, 122, 200, 108, 182, 117, 160, 114, 140],
  [180, 394, 186, 358, 176, 326, 180, 300, 202, 284, 212, 260, 234, 246, 240, 220, 236, 198, 250, 180, 243, 158, 246, 140],
  [180, 394, 186, 358, 176, 326, 180, 300, 186, 276, 174, 252, 184, 226, 177, 200, 185, 176, 178, 156, 181, 140],
];
const LOOKS = [
  { width: 16, color: 0xffa03a, alpha: 0.25 },
  { width: 6, color: 0xffc04a, alpha: 0.9 },
  { width: 2.4, color: 0xfff8dc, alpha: 1 },
];

/** Cracks in which light climbs. */
export class LightVeins extends Graphics {
  private shown = 0;

  /** Each share tells how far the light has come on that way. */
  climb(shares: number[]): void {
    const sum = shares.reduce((all, share) => all + share, 0);
    if (sum === this.shown) return;
    this.shown = sum;
    this.clear();
    for (const look of LOOKS) {
      for (const [index, way] of ways.entries()) if (shares[index]) this.draw(way, shares[index]);
      if (sum) this.stroke({ ...look, cap: 'round', join: 'round' });
    }
  }

  private draw(way: number[], share: number): void {
    const steps = share * (way.length / 2 - 1);
    this.moveTo(way[0], way[1]);
    for (let step = 0; step < steps; step++) {
      const [x, y, nextX, nextY] = way.slice(2 * step, 2 * step + 4);
      const part = Math.min(1, steps - step);
      this.lineTo(x + part * (nextX - x), y + part * (nextY - y));
    }
  }
}
