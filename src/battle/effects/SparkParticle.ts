/*
 * Moves and fades a spark that can be used again: reset gives it a random way and life, update
 * takes both on, and dead tells when it has gone out, which also holds before the first reset.
 */
import { Sprite, type Texture } from 'pixi.js';
import { chance } from '#battle/effects/chance';

const FASTEST = 200;

/** A spark that flies off and goes out. */
export class SparkParticle extends Sprite {
  private velocity = { x: 0, y: 0 };
  /** In ms. */
  private life = 0;
  private fullLife = 0;

  constructor(texture: Texture) {
    super({ texture, anchor: 0.5, blendMode: 'add' });
  }

  get dead(): boolean {
    return this.life <= 0;
  }

  reset(x: number, y: number): void {
    const anySpeed = () => FASTEST * (2 * chance() - 1);
    this.velocity = { x: anySpeed(), y: anySpeed() };
    this.life = this.fullLife = 200 + 200 * chance();
    this.position.set(x, y);
    this.alpha = 1;
    this.scale.set(0.5 + 0.5 * chance());
  }

  update(seconds: number): void {
    this.x += this.velocity.x * seconds;
    this.y += this.velocity.y * seconds;
    this.life -= 1000 * seconds;
    // With 150 of 300 ms left it is 0.5; the last step may overshoot, hence the floor at 0.
    this.alpha = Math.max(0, this.life / this.fullLife);
  }
}
