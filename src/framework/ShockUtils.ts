import type { Container } from 'pixi.js';
import { SingtonClass } from '#framework/SingtonClass';
import { TimerManager } from '#framework/TimerManager';

const mapPoss = [
  { x: 0, y: 12 },
  { x: 0, y: 0 },
  { x: 0, y: -8 },
];
const spritePoss = [
  { x: 5, y: 0 },
  { x: -5, y: 0 },
  { x: 5, y: 0 },
];

/** Shakes one object at a time, a frame an offset, and puts it back. */
export class ShockUtils extends SingtonClass {
  /** Kinds of shake: up and down, or sideways. */
  readonly MAP: number = 0;
  readonly SPRITE: number = 1;
  /** How often the running shake goes through its offsets. */
  repeatCount = 0;

  private _target: Container | null = null;
  private _type = this.MAP;
  private _shockCount = 0;
  private _rx = 0;
  private _ry = 0;

  /** Does nothing while another shake runs, nor to what is gone. */
  shock(type = this.MAP, target: Container | null = null, cycles = 3): void {
    if (this._target || !target || target.destroyed) return;
    this._target = target;
    this._type = type;
    this._rx = target.x;
    this._ry = target.y;
    this.start(cycles);
  }

  /** Lets the shake that runs begin again. */
  start(cycles = 1): void {
    this.repeatCount = cycles;
    this._shockCount = 0;
    if (this._target) TimerManager.getSingtonInstance().doFrame(1, 0, this.onShockEnter, this);
  }

  stop(): void {
    this.move({ x: 0, y: 0 });
    this._target = null;
    TimerManager.getSingtonInstance().remove(this.onShockEnter, this);
  }

  destroy(): void {
    this.stop();
  }

  onShockEnter(): void {
    const offsets = this._type === this.SPRITE ? spritePoss : mapPoss;
    if (this._shockCount >= offsets.length * this.repeatCount) this.stop();
    else this.move(offsets[this._shockCount++ % offsets.length]);
  }

  /** A map may scroll sideways meanwhile. */
  private move({ x, y }: { x: number; y: number }): void {
    if (!this._target || this._target.destroyed) return;
    if (this._type === this.SPRITE) this._target.x = this._rx + x;
    this._target.y = this._ry + y;
  }
}
