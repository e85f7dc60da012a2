/*
 * Gives each track an audio context of its own, made in `play` and destroyed in `stop`, which also
 * runs when the track ends by itself. Pause and resume act on that context and do nothing when
 * there is none.
 */
import { resources } from '#engine/ResourceStore';
import { createHostAudio, type HostAudio } from '#engine/sound/HostAudio';
import type { ISoundBg } from '#framework/sound/ISoundBg';

/** The background track in a mini-game host, which plays a track once or without end. */
export class SoundBgWx implements ISoundBg {
  private _currBg = '';
  private _volume = 1;
  private audio: HostAudio | null = null;

  play(key: string, loops = 0): void {
    if (key === this._currBg) return;
    this.stop();
    const url = resources.urlOf(key);
    // The old track has stopped by now, so an unknown key leaves silence and no current key.
    if (!url) return;
    this._currBg = key;
    this.audio = createHostAudio(url);
    // A count of 3 also plays once.
    this.audio.loop = loops === 0;
    this.audio.volume = this._volume;
    this.audio.onEnded(() => this.stop());
    this.audio.play();
  }

  stop(): void {
    this.audio?.destroy();
    this.audio = null;
    this._currBg = '';
  }

  pause(): void {
    this.audio?.pause();
  }

  resume(): void {
    this.audio?.play();
  }

  setVolume(volume: number): void {
    this._volume = volume;
    if (this.audio) this.audio.volume = volume;
  }
}
