import type { Pose } from '#engine/skeleton/Pose';
import type { Animation } from '#engine/skeleton/SkeletonData';

export interface PlayOptions {
  /** 0 repeats without end. */
  times?: number;
  /** So many seconds of it are over when it begins. */
  from?: number;
  /** 1 as it was drawn. */
  speed?: number;
  /** Seconds of passing over from what the track played before. */
  mix?: number;
  /** A higher track covers what it moves of the lower ones. */
  track?: number;
  onEvent?: (name: string) => void;
  /** After the last time; not when something else takes the track before. */
  onEnd?: () => void;
}

/** One animation while it plays on a track. At its end it holds its last moment. */
export class AnimationPlay {
  private time: number;
  private rounds = 0;
  private nextEvent = 0;
  private mixed = 0;
  private isOver = false;

  constructor(
    readonly animation: Animation,
    private options: PlayOptions,
    private former: AnimationPlay | null,
  ) {
    this.time = options.from ?? 0;
  }

  /** Nothing moves any more. */
  get isAtRest(): boolean {
    return this.isOver && !this.former;
  }

  /** Seconds since it began, or began anew. */
  get passed(): number {
    return this.time;
  }

  /** It may go on, but nobody hears of it any more. */
  silence(): void {
    this.options = { ...this.options, onEvent: undefined, onEnd: undefined };
  }

  advance(seconds: number): void {
    this.mixed += seconds;
    if (this.mixed >= (this.options.mix ?? 0)) this.former = null;
    this.former?.advance(seconds);

    const { duration } = this.animation;
    let left = seconds * (this.options.speed ?? 1);
    while (!this.isOver) {
      const reached = Math.min(this.time + left, duration);
      left -= reached - this.time;
      this.time = reached;
      this.fireEvents();
      if (reached < duration || (duration === 0 && !this.options.times)) return;
      if (++this.rounds === this.options.times) this.end();
      else this.time = this.nextEvent = 0;
    }
  }

  apply(pose: Pose): void {
    if (!this.former) {
      this.move(pose);
      return;
    }
    const goal = pose.copy();
    this.move(goal);
    this.former.apply(pose);
    pose.approach(goal, this.mixed / this.options.mix!);
  }

  private move(pose: Pose): void {
    const { time, animation } = this;
    const { timelines } = animation;
    for (let i = 0; i < timelines.length; i++) timelines[i](pose, time);
  }

  private fireEvents(): void {
    const { events } = this.animation;
    while (events[this.nextEvent]?.time <= this.time) {
      const { name } = events[this.nextEvent++];
      this.options.onEvent?.(name);
    }
  }

  private end(): void {
    this.isOver = true;
    this.options.onEnd?.();
  }
}
