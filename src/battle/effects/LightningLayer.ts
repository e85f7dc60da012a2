/*
 * Draws a jagged bolt from the top edge to the bottom one, with a flash, sparks and a shake of the
 * parent. A strike computes its points first, then draws through them, while tweens fade bolt and
 * flash. Sparks and shake advance with the ticker instead, so destroying the layer has to take
 * both off it. The shake moves the parent, so without one it is left out.
 */
import 'pixi.js/graphics';
import { BlurFilter, Container, type DestroyOptions, Graphics, type PointData, Sprite, Texture } from 'pixi.js';
import { GlowFilter } from 'pixi-filters/glow';
import { chance } from '#battle/effects/chance';
import { SparkParticle } from '#battle/effects/SparkParticle';
import { stage } from '#engine/Stage';
import { ticker } from '#engine/Ticker';
import { stopTweens, tween } from '#engine/tween';

const COLOR = 0x99ddff;
/** A bolt's straight parts are no longer than what so small a bend allows. */
const SMALLEST_BEND = 8;
const SPARK_CHANCE = 0.1;
const STEP_SECONDS = 1 / 60;
const STEP_MS = 16;

/** Lightning that strikes through the whole screen. */
export class LightningLayer extends Container {
  private readonly bolt = new Graphics({ blendMode: 'add' });
  private readonly flash = new Sprite({ texture: Texture.WHITE, alpha: 0 });
  private sparks: SparkParticle[] = [];
  private endShake = (): void => {};

  constructor(private readonly sparkTexture: Texture) {
    super({ eventMode: 'none' });
    const glow = new GlowFilter({ color: COLOR, alpha: 0.9, distance: 20, outerStrength: 3, quality: 0.1 });
    this.bolt.filters = [glow, new BlurFilter({ strength: 2 })];
    this.flash.setSize(stage.width, stage.height);
    this.addChild(this.bolt, this.flash);
    // Fields are set before this line runs, and the arrow function keeps one identity, by which
    // destroy can remove it.
    ticker.add(this.update);
  }

  strike(): void {
    const { bolt, flash } = this;
    const { width, height } = stage;
    const points: PointData[] = [];
    // With a longer side of 1136 the bend starts at 142 and is halved five times to 4.4, which
    // gives 32 straight parts.
    const bend = Math.max(width, height) / 8;
    this.genLightningPoints(chance() * width, 0, chance() * width, height, bend, SMALLEST_BEND, points);
    bolt.clear().moveTo(points[0].x, points[0].y);
    for (const { x, y } of points.slice(1)) {
      bolt.lineTo(x, y);
      // Inner points are in the list twice, as the end of one part and the start of the next, so
      // each gets two chances: 19% for at least one spark.
      if (chance() < SPARK_CHANCE) this.spawnSpark(x, y);
    }
    bolt.stroke({ width: 6, color: COLOR }).stroke({ width: 2, color: 0xffffff });
    // What still runs from an earlier strike would fade the new bolt and then clear it.
    for (const part of [bolt, flash]) stopTweens(part);
    bolt.alpha = 1;
    tween(bolt)
      .to({ alpha: 0.6 }, 60)
      .to({ alpha: 0 }, 140)
      .call(() => bolt.clear());
    flash.alpha = 0.6;
    tween(flash).to({ alpha: 0 }, 180);
    this.shakeScreen(6, 80);
  }

  /** Bends the way in its middle, then each half by half as much. */
  genLightningPoints(
    x1: number,
    y1: number,
    x2: number,
    y2: number,
    bend: number,
    smallest: number,
    list: PointData[],
  ): void {
    // Has to be above zero, or the halving would never get below it.
    if (bend < smallest) {
      list.push({ x: x1, y: y1 }, { x: x2, y: y2 });
      return;
    }
    const x = (x1 + x2) / 2 + bend * (2 * chance() - 1);
    const y = (y1 + y2) / 2 + bend * (2 * chance() - 1);
    this.genLightningPoints(x1, y1, x, y, bend / 2, smallest, list);
    this.genLightningPoints(x, y, x2, y2, bend / 2, smallest, list);
  }

  spawnSpark(x: number, y: number): void {
    const spark = this.addChild(new SparkParticle(this.sparkTexture));
    spark.reset(x, y);
    this.sparks.push(spark);
  }

  shakeScreen(intensity: number, ms: number): void {
    const { parent } = this;
    if (!parent) return;
    // Puts the parent back before its place is read; otherwise a shake during another would take a
    // shifted place for the resting one.
    this.endShake();
    const { x, y } = parent;
    let passed = 0;
    const shake = () => {
      // Time is counted in calls, 16 ms each: 80 ms give five shifted places, and the sixth call
      // ends the shake.
      passed += STEP_MS;
      const offset = () => intensity * (2 * chance() - 1);
      if (passed > ms) this.endShake();
      else parent.position.set(x + offset(), y + offset());
    };
    this.endShake = () => {
      ticker.remove(shake);
      parent.position.set(x, y);
      // Ending twice does nothing, so a later call can't move the parent back to an old place.
      this.endShake = () => {};
    };
    ticker.add(shake);
  }

  override destroy(options?: DestroyOptions): void {
    ticker.remove(this.update);
    this.endShake();
    for (const part of [this.bolt, this.flash]) stopTweens(part);
    super.destroy(options);
  }

  readonly update = (): void => {
    for (const spark of this.sparks) spark.update(STEP_SECONDS);
    for (const spark of this.sparks.filter(({ dead }) => dead)) spark.destroy();
    this.sparks = this.sparks.filter(({ dead }) => !dead);
  };
}
