import { Container, type DestroyOptions, Matrix, type PointData, Rectangle, type Texture } from 'pixi.js';
import { platform } from '#engine/platform';
import { isOnStage } from '#engine/Stage';
import type { PlayOptions } from '#engine/skeleton/AnimationPlay';
import { AnimationState } from '#engine/skeleton/AnimationState';
import { Pose } from '#engine/skeleton/Pose';
import { placeBones } from '#engine/skeleton/placeBones';
import type { Animation, SkeletonData, Skin } from '#engine/skeleton/SkeletonData';
import { SkeletonDrawing } from '#engine/skeleton/SkeletonDrawing';
import { ticker } from '#engine/Ticker';

const JOINT = { x: 0, y: 0 };

/** An animated figure. It moves while it is on the stage; its origin is that of its skeleton, mostly between the feet. */
export class Skeleton extends Container {
  /** 0 freezes the figure. */
  timeScale = 1;
  private readonly state = new AnimationState();
  private readonly pose: Pose;
  private readonly bones: Matrix[];
  private readonly drawing: SkeletonDrawing;
  private skin: Skin | undefined;
  private lastStep = 0;
  private held = { until: 0, pace: 1 };
  /** Seconds that it still has to make up for. */
  private lag = 0;

  constructor(
    readonly data: SkeletonData,
    page: Texture,
  ) {
    super();
    const { x, y, width, height } = data.box;
    this.boundsArea = new Rectangle(x, -y - height, width, height);
    this.pose = new Pose(data);
    this.bones = data.bones.map(() => new Matrix());
    this.drawing = this.addChild(new SkeletonDrawing(data, page));
    this.show();
  }

  /** The name of the animation on the first track, also when it is over. */
  get playing(): string | null {
    return this.state.playing()?.name ?? null;
  }

  /** Which slots are drawn, by their names; null for all. */
  get shows(): ((slot: string) => boolean) | null {
    return this.drawing.shows;
  }
  set shows(shows: ((slot: string) => boolean) | null) {
    this.drawing.shows = shows;
    this.show();
  }

  /** By what each slot's colours are multiplied, by its name; null for nothing. */
  set dyes(dyes: ((slot: string) => number) | null) {
    this.drawing.dyes = dyes;
    this.show();
  }

  findAnimation(name: string): Animation | null {
    return this.data.animations.get(name) ?? null;
  }

  /** Starts the animation in place of the one on its track; false when there is none of that name. */
  play(name: string, options: PlayOptions = {}): boolean {
    const animation = this.findAnimation(name);
    if (!animation) return false;
    // What comes on another track takes no time from what plays already.
    const goesOn = options.track && !this.state.isAtRest;
    this.state.play(animation, options);
    if (!goesOn) {
      this.lag = 0;
      this.lastStep = platform.now();
    }
    ticker.add(this.step);
    this.show();
    return true;
  }

  /** Moves at another pace for a while, by itself not at all, and then makes up for it. Another animation owes nothing. */
  hold(ms: number, pace = 0): void {
    this.held = { until: platform.now() + ms, pace };
  }

  /** Has just begun what the other one plays, and goes on from where that one is. */
  takeOver(other: Skeleton): void {
    this.state.advance(other.state.passed);
    this.show();
  }

  /** Is at once where it should be at this very moment, between two frames. */
  catchUp(): void {
    this.step(platform.now());
  }

  /** Ends every animation without a call; the figure stands as at rest. */
  stop(): void {
    this.state.stop();
    ticker.remove(this.step);
    this.show();
  }

  /** Like `stop`, but what was added on other tracks goes on. */
  halt(): void {
    this.state.halt();
    this.show();
  }

  /** What was added on the track goes as softly as it came. */
  release(track: number): void {
    this.state.release(track);
  }

  /** Dresses the figure; what the skin lacks comes from the one named "default". False when there is none of that name. */
  setSkin(name: string): boolean {
    const skin = this.data.skins.get(name);
    if (!skin) return false;
    this.skin = skin;
    this.show();
    return true;
  }

  /**
   * Where the bone is now, or a point that it carries, in the skeleton's own directions: y counts upwards. Whoever asks in
   * each frame brings the point.
   */
  bonePosition(name: string, point = { x: 0, y: 0 }, carried: PointData = JOINT): PointData | null {
    const { bones } = this.data;
    for (let i = 0; i < bones.length; i++) {
      if (bones[i].name !== name) continue;
      const { a, b, c, d, tx, ty } = this.bones[i];
      point.x = tx + a * carried.x + c * carried.y;
      point.y = ty + b * carried.x + d * carried.y;
      return point;
    }
    return null;
  }

  override destroy(options?: DestroyOptions): void {
    this.state.stop();
    ticker.remove(this.step);
    super.destroy(options);
  }

  private readonly step = (now: number): void => {
    // It may have caught up already in the midst of this frame.
    if (now <= this.lastStep) return;
    const seconds = this.paced(((now - this.lastStep) / 1000) * this.timeScale, now);
    this.lastStep = now;
    if (seconds === 0 || !isOnStage(this)) return;
    this.state.advance(seconds);
    // Whoever was told of an event may have put the figure away.
    if (this.destroyed) return;
    this.show();
    if (this.state.isAtRest) ticker.remove(this.step);
  };

  private paced(seconds: number, now: number): number {
    const { until, pace } = this.held;
    const passed = now < until ? seconds * pace : seconds + Math.min(seconds, this.lag);
    this.lag += seconds - passed;
    return passed;
  }

  private show(): void {
    this.state.apply(this.pose);
    placeBones(this.data.bones, this.pose.numbers, this.bones);
    this.drawing.draw(this.pose, this.bones, this.skin);
  }
}
