import { tween } from '#engine/tween';
import { UIImage } from '#ui/UIImage';
import type { UINode } from '#ui/UINode';

const COUNT = 12;
const SIZE = { width: 80, height: 100 };
/** From the middle of the gate to the foot of a petal, and from there to the picture's lower edge. */
const [RING, BELOW] = [212, 12];
const OPENING_MS = 200;

/** Petals around a gate, which open one after another as something fills. */
export class Petals {
  private readonly petals: UIImage[];
  private opened = 0;

  constructor(middle: UINode) {
    this.petals = Array.from({ length: COUNT }, (_, index) => {
      const petal = Object.assign(new UIImage(), { src: 'petalShut', ...SIZE });
      const foot = RING + SIZE.height - BELOW;
      petal.position.set(-SIZE.width / 2, -foot);
      petal.origin.set(SIZE.width / 2, foot);
      petal.angle = (360 / COUNT) * (index + 0.5);
      middle.addChild(petal);
      return petal;
    });
  }

  /** Shows at once how much was full before. */
  begin(share: number): void {
    this.opened = this.countFor(share);
    for (const [index, petal] of this.petals.entries()) {
      petal.alpha = 1;
      petal.src = index < this.opened ? 'petalOpen' : 'petalShut';
    }
  }

  openTo(share: number, owner: object): void {
    for (const end = this.countFor(share); this.opened < end; this.opened++) {
      const petal = this.petals[this.opened];
      petal.src = 'petalOpen';
      petal.alpha = 0.2;
      tween(petal, owner).to({ alpha: 1 }, OPENING_MS);
    }
  }

  private countFor(share: number): number {
    return Math.floor(COUNT * Math.min(1, share));
  }
}
