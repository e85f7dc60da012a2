/*
 * Shows how far a hold has come, as a ring that a sector uncovers. Setting value redraws the
 * sector, moves the spark to its end and passes the share, 0 to 1, to onChange. The flash is a
 * separate effect with its own callback, and stop ends it along with tweens on this object.
 */
import { Graphics } from 'pixi.js';
import { Ease, stopTweens, tween } from '#engine/tween';
import type { ComponentMap } from '#ui/ComponentMap.gen';

const RADIUS = 89;
const FULL = 100;
const FLASH_MS = 350;

/** The ring around the button that is held; it fills from the top. */
export class HoldButton {
  private readonly sector = new Graphics();
  private filled = 0;

  constructor(
    readonly parts: ComponentMap['btnHold'],
    private readonly onChange: (share: number) => void,
  ) {
    const ring = parts.get('progCheck');
    Object.assign(ring, { min: 0, max: FULL });
    this.sector.position.set(ring.width / 2, ring.height / 2);
    ring.addChild(this.sector);
    // The sector is never seen itself: as the mask it decides which part of the fill shows.
    ring.get('imgFill').mask = this.sector;
    const flash = parts.get('mcCheck');
    flash.origin.set(flash.width / 2, flash.height / 2);
  }

  /** 0 to 100. */
  get value(): number {
    return this.filled;
  }
  set value(value: number) {
    this.filled = value;
    const ring = this.parts.get('progCheck');
    ring.value = Math.floor(value);
    const share = value / FULL;
    // The arc starts at the top, -π/2. A value of 25 gives a share of 0.25 and ends at 0, on the
    // right; 100 ends at 1.5π, a full turn.
    const [from, to] = [-Math.PI / 2, (2 * share - 0.5) * Math.PI];
    this.sector
      .clear()
      .moveTo(0, 0)
      .arc(0, 0, ring.width / 2, from, to)
      .closePath()
      .fill();
    const spark = ring.get('imgSpark');
    ring.get('imgFill').visible = spark.visible = value > 0;
    spark.position.set(
      (ring.width - spark.width) / 2 + RADIUS * Math.cos(to),
      (ring.height - spark.height) / 2 + RADIUS * Math.sin(to),
    );
    this.onChange(share);
  }

  /** Tells that it was held long enough. */
  flash(done: () => void): void {
    const flash = this.parts.get('mcCheck');
    Object.assign(flash, { visible: true, alpha: 1 });
    flash.scale.set(0.8);
    tween(flash)
      .to({ alpha: 0, scale: 1.25 }, FLASH_MS, Ease.cubicOut)
      .call(() => {
        flash.visible = false;
        done();
      });
  }

  stop(): void {
    const flash = this.parts.get('mcCheck');
    stopTweens(this);
    stopTweens(flash);
    flash.visible = false;
  }
}
