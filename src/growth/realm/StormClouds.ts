/*
 * Draws a turning ring of clouds with a bright eye and slanting rain, moved on by the ticker.
 * `closeness` is the shared state: `moveTo` tweens it, and `step` derives opacity, spread, speed
 * and size from it on each tick. `start` has to run before anything shows, since it joins the
 * ticker and loads the pictures the first time.
 */
import { Container, Sprite, type Texture } from 'pixi.js';
import { platform } from '#engine/platform';
import { ticker } from '#engine/Ticker';
import { Ease, stopTweens, tween } from '#engine/tween';
import { loadPicture } from '#ui/pictures';

/**
 * `TINTS` needs one colour for each ring.
 */
const RINGS = 6;
const EYE = { x: 320, y: 262, width: 1.7, height: 0.8, light: 0.5 };
/** From the inmost ring to the outmost one. */
const TINTS = [0x9580d0, 0x7d6cb9, 0x655aa2, 0x4e478b, 0x363574, 0x24255c];
/** How flat a heap is, seen from below. */
const FLAT = 0.74;
const DROPS = 26;
/**
 * Pixels per second: in 0.1 s a drop moves 38 to the left and 90 down.
 */
const FALL = { x: -380, y: 900 };

interface Puff {
  sprite: Sprite;
  ring: number;
  angle: number;
  size: number;
}

/** Clouds that turn round a bright eye, each ring its own way, and rain. How near they are is `closeness`, 0 to 1. */
export class StormClouds extends Container {
  closeness = 0;
  private readonly heaps = this.addChild(new Container());
  private readonly eye = new Sprite();
  private readonly puffs: Puff[] = [];
  private readonly drops: Sprite[] = [];
  private lastStep = 0;
  private isLoaded = false;

  start(): void {
    // Starting from now keeps the first step short; otherwise the time spent stopped would count
    // as one huge step.
    this.lastStep = platform.now();
    ticker.add(this.step);
    if (!this.isLoaded) void this.load();
  }

  stop(): void {
    stopTweens(this);
    ticker.remove(this.step);
  }

  moveTo(closeness: number, ms: number): void {
    // Only one tween may drive `closeness`; the new one starts from the value reached so far.
    stopTweens(this);
    tween(this).to({ closeness }, ms, Ease.sineInOut);
  }

  /** A bolt lights them from within. */
  flash(strength: number): void {
    stopTweens(this.eye);
    this.eye.alpha = 1;
    // A strength of 0.8 doubles the width factor to 3.4 and raises the height to 1.2; both then
    // sink back to their resting values.
    this.eye.scale.set(EYE.width * (1.2 + strength), EYE.height * (1.1 + strength / 2));
    tween(this.eye).to({ scaleX: EYE.width, scaleY: EYE.height, alpha: EYE.light }, 700, Ease.cubicOut);
  }

  private async load(): Promise<void> {
    // Set before the wait, so a second `start` during loading doesn't build the clouds twice. It
    // stays set if a picture is missing, so loading isn't tried again.
    this.isLoaded = true;
    const [puff, eye, rain] = await Promise.all(['stormPuff', 'stormEye', 'stormRain'].map(loadPicture));
    // Without pictures the sky stays empty.
    if (!puff || !eye || !rain || this.destroyed) return;
    this.eye.texture = eye;
    this.eye.anchor.set(0.5);
    this.eye.scale.set(EYE.width, EYE.height);
    this.eye.alpha = EYE.light;
    this.eye.position.set(EYE.x, EYE.y);
    this.eye.blendMode = 'add';
    this.heaps.scale.y = FLAT;
    for (let ring = 0; ring < RINGS; ring++) this.addRing(puff, ring);
    // The order of adding is the order of drawing: the heaps lie lowest, the eye over them, the
    // rain on top.
    this.addChild(this.eye);
    for (let i = 0; i < DROPS; i++) {
      const drop = this.addChild(new Sprite(rain));
      drop.position.set(Math.random() * 900, Math.random() * 1100);
      this.drops.push(drop);
    }
  }

  private addRing(texture: Texture, ring: number): void {
    const count = 11 + ring * 2;
    for (let i = 0; i < count; i++) {
      const sprite = this.heaps.addChild(new Sprite({ texture, anchor: 0.5, tint: TINTS[ring] }));
      // The puffs share the circle evenly, with a little chance in each place, and the ring's own
      // offset keeps the gaps of neighbouring rings from lining up.
      const angle = ((i + ring * 0.43 + Math.random() * 0.3) / count) * 2 * Math.PI;
      this.puffs.push({ sprite, ring, angle, size: ((24 + ring * 13) * (0.86 + Math.random() * 0.32)) / 58 });
    }
  }

  /**
   * An arrow field keeps `this` and is one and the same function for `ticker.add` and
   * `ticker.remove`.
   */
  private readonly step = (now: number): void => {
    const seconds = (now - this.lastStep) / 1000;
    this.lastStep = now;
    const far = 1 - this.closeness;
    // Full opacity is reached halfway: a closeness of 0.35 gives 0.7, and from 0.5 on it is 1.
    this.alpha = Math.min(1, this.closeness * 2);
    for (const puff of this.puffs) this.turn(puff, seconds, far);
    for (const drop of this.drops) this.fall(drop, seconds);
  };

  private turn(puff: Puff, seconds: number, far: number): void {
    const { sprite, ring, size } = puff;
    const width = 76 + ring * 66;
    // Odd rings turn backwards, and distant clouds turn up to six times as fast. The innermost
    // ring moves at 2/76 radians per second when near.
    const speed = ((2 + ring) * (ring % 2 ? -1 : 1) * (1 + 5 * far)) / width;
    puff.angle += speed * seconds;
    // At closeness 0 the innermost ring is 3.4 times as wide and the outermost 2.4 times; at 1
    // both have their own width.
    const spread = 1 + far * (2.4 - ring * 0.2);
    const x = Math.cos(puff.angle) * width * spread;
    const y = Math.sin(puff.angle) * (26 + ring * 23) * spread;
    // The container squeezes y by `FLAT`, so dividing here cancels that for the position, and only
    // the puff's shape is flattened.
    sprite.position.set(EYE.x + x, (EYE.y + y) / FLAT);
    sprite.rotation = Math.atan2(-y * 2.2, -x);
    sprite.scale.set(size * (1 + far * 0.4));
  }

  private fall(drop: Sprite, seconds: number): void {
    drop.x += FALL.x * seconds;
    drop.y += FALL.y * seconds;
    if (drop.y < 1150) return;
    // A drop that has left at the bottom starts again near the top, anywhere across a width that
    // allows for its drift to the left.
    drop.position.set(Math.random() * 1000, 240 - 70 * Math.random());
  }
}
