/** A back end for the background track. */
export interface ISoundBg {
  /** No loop count, or 0, repeats without end. */
  play(key: string, loops?: number): void;
  stop(): void;
  pause(): void;
  resume(): void;
  setVolume(volume: number): void;
}
