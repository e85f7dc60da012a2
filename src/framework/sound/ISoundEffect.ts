/** A back end for sound effects. */
export interface ISoundEffect {
  /** 0 loops repeat without end. */
  play(key: string, loops: number): void;
  /** Takes what the back end plays an effect with. */
  stop(handle: { stop(): void }): void;
  setVolume(volume: number): void;
  setMaxChannels?(count: number): void;
}
