/*
 * Keeps the wanted track apart from the channel that plays it: the key is set at once, the channel
 * follows when the sound is loaded and no pause holds it. A start asks the base class for the
 * sound; if there is none yet, `loadedPlay` starts the track later, provided its key is still the
 * current one. A pause drops the channel but keeps position and loops, from which the resume opens
 * a new channel.
 */
import type { SoundChannel } from '#engine/sound/SoundResource';
import { BaseSound } from '#framework/sound/BaseSound';
import type { ISoundBg } from '#framework/sound/ISoundBg';

/** Plays one background track at a time. */
export class SoundBg extends BaseSound implements ISoundBg {
  private _currBg = '';
  private _currSoundChannel: SoundChannel | null = null;
  /** In seconds; none while the track is not paused. */
  private _pausePosition: number | null = null;
  /** Loops still due when the track starts or goes on. */
  private loops = 0;

  play(key: string, loops = 0): void {
    // A repeated request neither restarts the track nor ends its pause.
    if (key === this._currBg) return;
    this.stop();
    this._currBg = key;
    this.loops = loops;
    this.start(0);
  }

  stop(): void {
    this.silence();
    this._currBg = '';
    this._pausePosition = null;
  }

  /** A track that is still loading waits at its start. */
  pause(): void {
    if (!this._currBg || this._pausePosition !== null) return;
    this._pausePosition = this._currSoundChannel?.position ?? 0;
    // Read before `silence` drops the channel; a track still loading has none and keeps the count
    // from `play`.
    this.loops = this._currSoundChannel?.loops ?? this.loops;
    this.silence();
  }

  resume(): void {
    if (this._pausePosition === null) return;
    const position = this._pausePosition;
    this._pausePosition = null;
    this.start(position);
  }

  setVolume(volume: number): void {
    this._volume = volume;
    if (this._currSoundChannel) this._currSoundChannel.volume = volume;
  }

  protected override loadedPlay(key: string): void {
    if (key === this._currBg && this._pausePosition === null) this.start(0);
  }

  protected override checkCanClear(key: string): boolean {
    // Protects a paused track, which has no playing channel to keep its use time fresh. Loaded
    // anew, it would start at 0 instead of the kept position.
    return key !== this._currBg;
  }

  private start(position: number): void {
    const channel = this.getSound(this._currBg)?.play(position, this.loops);
    if (!channel) return;
    channel.volume = this._volume;
    channel.onComplete = () => this.stop();
    this._currSoundChannel = channel;
  }

  private silence(): void {
    this._currSoundChannel?.stop();
    this._currSoundChannel = null;
  }
}
