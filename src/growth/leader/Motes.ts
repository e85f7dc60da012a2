/*
 * Keeps nine images rising in an endless round. They are added to the given node once; start sends
 * each off, and rise calls itself after the fade with new random values. The tweens belong to this
 * object, so stop breaks the round.
 */
import { Ease, stopTweens, tween } from '#engine/tween';
import { UIImage } from '#ui/UIImage';
import type { UINode } from '#ui/UINode';

const COUNT = 9;
const RISE = 300;
/** From the foot of the stage. */
const GROUND = 560;

/** Light that rises slowly around who practises. */
export class Motes {
  private readonly motes: UIImage[];

  constructor(private readonly air: UINode) {
    this.motes = Array.from({ length: COUNT }, () => air.addChild(Object.assign(new UIImage(), { src: 'mote' })));
  }

  start(): void {
    for (const mote of this.motes) this.rise(mote);
  }

  stop(): void {
    stopTweens(this);
  }

  private rise(mote: UIImage): void {
    const ms = 4000 + 4000 * Math.random();
    const y = this.air.height - GROUND - 60 * Math.random();
    const size = 0.5 + Math.random();
    mote.position.set(180 + 260 * Math.random(), y);
    mote.scale.set(size);
    // Unseen at first, so that the jump back down isn't noticed.
    mote.alpha = 0;
    tween(mote, this).to({ y: y - RISE * (0.5 + Math.random() / 2) }, ms, Ease.sineOut);
    tween(mote, this)
      .wait(500 * Math.random())
      .to({ alpha: 0.9 }, ms * 0.3)
      .to({ alpha: 0 }, ms * 0.5)
      .call(() => this.rise(mote));
  }
}
