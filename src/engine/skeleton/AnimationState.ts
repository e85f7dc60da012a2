import { AnimationPlay, type PlayOptions } from '#engine/skeleton/AnimationPlay';
import type { Pose } from '#engine/skeleton/Pose';
import type { Animation } from '#engine/skeleton/SkeletonData';

/** What a figure plays: one animation on each track. */
export class AnimationState {
  private tracks: (AnimationPlay | undefined)[] = [];

  play(animation: Animation, options: PlayOptions): void {
    const track = options.track ?? 0;
    const former = this.tracks[track];
    former?.silence();
    this.tracks[track] = new AnimationPlay(animation, options, (!options.adds && options.mix && former) || null);
  }

  /** The animation that was last started on the track, also when it is over. */
  playing(track = 0): Animation | null {
    return this.tracks[track]?.animation ?? null;
  }

  /** Seconds since the animation on the first track began, or began anew. */
  get passed(): number {
    return this.tracks[0]?.passed ?? 0;
  }

  stop(): void {
    for (const play of this.tracks) play?.silence();
    this.tracks = [];
  }

  /** Ends what is on the first track. */
  halt(): void {
    this.tracks[0]?.silence();
    this.tracks[0] = undefined;
  }

  /** What was added on the track passes away. */
  release(track: number): void {
    this.tracks[track]?.passAway();
  }

  advance(seconds: number): void {
    for (let track = 0; track < this.tracks.length; track++) {
      this.tracks[track]?.advance(seconds);
      if (this.tracks[track]?.isGone) this.tracks[track] = undefined;
    }
  }

  /** Every animation has reached its end. */
  get isAtRest(): boolean {
    for (const play of this.tracks) if (play && !play.isAtRest) return false;
    return true;
  }

  apply(pose: Pose): void {
    pose.rest();
    for (const play of this.tracks) play?.apply(pose);
  }
}
