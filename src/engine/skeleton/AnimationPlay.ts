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
  /** It moves on what the lower tracks move, instead of covering it, and is gone at its end. */
  adds?: boolean;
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
  /** Since it passes away, in seconds; null while it doesn't. */
  private passing: number | null = null;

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

  /** Of what is added: nothing is left. */
  get isGone(): boolean {
    return Boolean(this.options.adds) && (this.isOver || (this.passing ?? -1) >= (this.options.mix ?? 0));
  }

  /** What is added goes as softly as it came. */
  passAway(): void {
    this.passing ??= 0;
  }

  /** It may go on, but nobody hears of it any more. */
  silence(): void {
    this.options = { ...this.options, onEvent: undefined, onEnd: undefined };
  }

  advance(seconds: number): void {
    this.mixed += seconds;
    if (this.passing !== null) this.passing += seconds;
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
    const { adds, mix } = this.options;
    if (adds) {
      const share = mix ? Math.min(1, this.mixed / mix) * (1 - (this.passing ?? 0) / mix) : 1;
      pose.add(this.animation.timelines, this.time, share);
      return;
    }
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
