import { platform } from '#engine/platform';
import type { SoundChannel, SoundResource } from '#engine/sound/SoundResource';
import { after } from '#engine/timers';
import { DeviceUtils } from '#framework/DeviceUtils';
import { BaseSound } from '#framework/sound/BaseSound';
import type { ISoundEffect } from '#framework/sound/ISoundEffect';
import type { SoundManager } from '#framework/sound/SoundManager';

/** An effect whose sound arrives later than this, in ms, no longer fits what is seen. */
const LATEST_START = 300;

/** Hears that an effect begins and ends: each play gives one start and one end. */
type PlaybackListener = Pick<SoundManager, 'onEffectPlaybackStart' | 'onEffectPlaybackEnd'>;

/** Plays effects on a few channels; a new effect cuts the oldest when they are all taken. */
export class SoundEffect extends BaseSound implements ISoundEffect {
  /** By hash code, the oldest first. */
  private readonly _channels = new Map<number, SoundChannel>();
  private _maxChannels = 1;
  /** The latest effect that was asked for while its sound was not loaded. */
  private awaited: { key: string; loops: number; time: number } | null = null;

  constructor(private readonly listener: PlaybackListener) {
    super();
  }

  play(key: string, loops = 1): void {
    this.listener.onEffectPlaybackStart();
    this.evict();
    const sound = this.getSound(key);
    this.awaited = sound ? null : { key, loops, time: platform.now() };
    if (!sound) this.listener.onEffectPlaybackEnd();
    else if (DeviceUtils.getSingtonInstance().IsHarmonyOS) after(0, () => this.playSoundNow(sound, loops));
    else this.playSoundNow(sound, loops);
  }

  stop(channel: SoundChannel): void {
    this.destroy(channel);
  }

  stopAll(): void {
    for (const channel of [...this._channels.values()]) this.destroy(channel);
  }

  setVolume(volume: number): void {
    this._volume = volume;
    for (const channel of this._channels.values()) channel.volume = volume;
  }

  setMaxChannels(count: number): void {
    this._maxChannels = Math.min(Math.max(count, 1), 8);
  }

  protected override loadedPlay(key: string): void {
    if (this.awaited?.key !== key) return;
    const { loops, time } = this.awaited;
    this.awaited = null;
    if (platform.now() - time <= LATEST_START) this.play(key, loops);
  }

  private playSoundNow(sound: SoundResource, loops: number): void {
    this.evict();
    const channel = sound.play(0, loops);
    if (!channel) {
      this.listener.onEffectPlaybackEnd();
      return;
    }
    channel.volume = this._volume;
    channel.onComplete = () => this.destroy(channel);
    this._channels.set(channel.hashCode, channel);
  }

  /** Makes room for one more channel. */
  private evict(): void {
    for (const channel of [...this._channels.values()]) {
      if (this._channels.size < this._maxChannels) return;
      this.destroy(channel);
    }
  }

  private destroy(channel: SoundChannel): void {
    if (!this._channels.delete(channel.hashCode)) return;
    channel.stop();
    this.listener.onEffectPlaybackEnd();
  }
}
