/** An audio context of a mini-game host. */
export interface HostAudio {
  src: string;
  loop: boolean;
  volume: number;
  /** In seconds. */
  startTime: number;
  play(): void;
  pause(): void;
  stop(): void;
  destroy(): void;
  onEnded(listener: () => void): void;
}

export function createHostAudio(src: string): HostAudio {
  const { wx } = globalThis as unknown as { wx: { createInnerAudioContext(): HostAudio } };
  return Object.assign(wx.createInnerAudioContext(), { src });
}
