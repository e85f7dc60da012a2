/** A sound that is loaded and ready to play. */
export interface SoundResource {
  /** Starts at the position in seconds. 0 loops repeat without end. Gives none when the sound can't be heard now. */
  play(startPosition: number, loops: number): SoundChannel | null;
  /** Whether any of its channels plays. */
  readonly playing: boolean;
  /** Frees its memory; it can't be played afterwards. */
  release(): void;
}

/** One playing of a sound. */
export interface SoundChannel {
  /** Grows from channel to channel. */
  readonly hashCode: number;
  /** 0 to 1. The channels of one sound share it. */
  volume: number;
  /** In seconds from the start of the sound. */
  readonly position: number;
  /** Loops still due, the running one included; 0 when it repeats without end. */
  readonly loops: number;
  /** Called when the last loop has ended, not when the channel is stopped. */
  onComplete: (() => void) | null;
  stop(): void;
}
