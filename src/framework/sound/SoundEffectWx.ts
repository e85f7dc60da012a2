/*
 * Makes a host audio context when a key is first played and uses it again for later plays, so two
 * plays of one key share it. Each play renews the use time; a timer set up in the constructor
 * destroys the contexts that went without a play for `CLEAR_TIME`.
 */
import { platform } from '#engine/platform';
import { resources } from '#engine/ResourceStore';
import { createHostAudio, type HostAudio } from '#engine/sound/HostAudio';
import type { ISoundEffect } from '#framework/sound/ISoundEffect';
import { SWEEP_INTERVAL, takeUnused } from '#framework/sound/soundCache';
import { TimerManager } from '#framework/TimerManager';

/** Effects in a mini-game host: one audio context a key. */
export class SoundEffectWx implements ISoundEffect {
  private readonly _cache = new Map<string, { audio: HostAudio; useTime: number }>();
  private _volume = 1;

  constructor() {
    TimerManager.getSingtonInstance().doTimer(SWEEP_INTERVAL, 0, this.sweep, this);
  }

  play(key: string, loops: number): void {
    const audio = this.getAudio(key);
    if (!audio) return;
    // Set at each play because the context is shared: an earlier endless play would otherwise
    // leave this one looping.
    audio.loop = loops === 0;
    audio.volume = this._volume;
    audio.startTime = 0;
    audio.play();
  }

  stop(audio: HostAudio): void {
    audio.stop();
  }

  /** Holds for later plays only. */
  setVolume(volume: number): void {
    this._volume = volume;
  }

  private getAudio(key: string): HostAudio | null {
    let cached = this._cache.get(key);
    if (!cached) {
      const url = resources.urlOf(key);
      if (!url) return null;
      cached = { audio: createHostAudio(url), useTime: 0 };
      this._cache.set(key, cached);
    }
    cached.useTime = platform.now();
    return cached.audio;
  }

  private sweep(): void {
    // These entries have already left the cache, so the next play of such a key makes a new
    // context.
    for (const { audio } of takeUnused(this._cache, () => true)) audio.destroy();
  }
}
