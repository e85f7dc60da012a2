import { platform } from '#engine/platform';
import { DeviceUtils } from '#framework/DeviceUtils';
import { Log } from '#framework/Log';
import { SingtonClass } from '#framework/SingtonClass';
import { BattleSoundLimiter } from '#framework/sound/BattleSoundLimiter';
import type { ISoundBg } from '#framework/sound/ISoundBg';
import type { ISoundEffect } from '#framework/sound/ISoundEffect';
import { SoundBg } from '#framework/sound/SoundBg';
import { SoundBgWx } from '#framework/sound/SoundBgWx';
import { SoundEffect } from '#framework/sound/SoundEffect';
import { SoundEffectWx } from '#framework/sound/SoundEffectWx';
import { CLEAR_TIME } from '#framework/sound/soundCache';

/** Plays the background track and the sound effects of every screen. Volumes go from 0 to 1. */
export class SoundManager extends SingtonClass {
  static readonly CLEAR_TIME = CLEAR_TIME;

  readonly LocalStorageKey_Bg = 'bgMusicFlag';
  readonly LocalStorageKey_Effect = 'effectMusicFlag';

  /** Off until the stored switches are read. */
  bgOn = false;
  effectOn = false;
  bgVolume = 0.5;
  effectVolume = 0.5;
  /** The track that was asked for last, also when it doesn't play. */
  currBg = '';
  readonly bg: ISoundBg;
  readonly effect: ISoundEffect;
  /** Effects that now hold the track paused. */
  _effectSerialDepth = 0;

  private readonly device = DeviceUtils.getSingtonInstance();
  /** Between `pauseBg` and `resumeBg`. */
  private bgPaused = false;

  constructor() {
    super();
    this.bg = this.device.IsWxGame ? new SoundBgWx() : new SoundBg();
    this.effect = this.device.IsWxGame ? new SoundEffectWx() : new SoundEffect(this);
    this.bg.setVolume(this.bgVolume);
    this.effect.setVolume(this.effectVolume);
    if (this.device.IsHarmonyOS) BattleSoundLimiter.ins.setHarmonyOsThrottle(true);
  }

  get bgIsOn(): boolean {
    return this.bgOn;
  }

  get effectIsOn(): boolean {
    return this.effectOn;
  }

  /** Without a loop count the track repeats without end. One that plays already goes on. A paused app stays silent. */
  playBg(key: string, loops?: number): void {
    this.currBg = key;
    if (!this.bgOn || this.isSilent()) return;
    this.bg.play(key, loops);
    if (this.bgPaused) this.bg.pause();
  }

  stopBg(): void {
    this.bg.stop();
  }

  pauseBg(): void {
    this.bgPaused = true;
    if (this.bgOn) this.bg.pause();
  }

  resumeBg(): void {
    this.bgPaused = false;
    this.resumeFreeBg();
  }

  /** The limiter comes last: an effect that can't be heard uses none of its budget. */
  playEffect(key: string, loops = 1, priority = 1): void {
    if (this.isSilent() || !this.effectOn) return;
    if (BattleSoundLimiter.ins.canPlay(key, priority)) this.effect.play(key, loops);
  }

  stopEffect(handle: { stop(): void }): void {
    this.effect.stop(handle);
  }

  /** Switched on again, the latest track repeats without end. */
  setBgOn(on: boolean): void {
    this.bgOn = on;
    platform.storage.setItem(this.LocalStorageKey_Bg, on ? '1' : '0');
    if (!on) this.stopBg();
    else if (this.currBg) this.playBg(this.currBg);
  }

  /** Effects that play go on. */
  setEffectOn(on: boolean): void {
    this.effectOn = on;
    platform.storage.setItem(this.LocalStorageKey_Effect, on ? '1' : '0');
  }

  setBgVolume(volume: number): void {
    this.bgVolume = clamp(volume);
    this.bg.setVolume(this.bgVolume);
  }

  setEffectVolume(volume: number): void {
    this.effectVolume = clamp(volume);
    this.effect.setVolume(this.effectVolume);
  }

  getBgVolume(): number {
    return this.bgVolume;
  }

  getEffectVolume(): number {
    return this.effectVolume;
  }

  isAllAudioMuted(): boolean {
    return this.bgVolume <= 0 && this.effectVolume <= 0;
  }

  /** A device that plays one stream only pauses the track while effects play. */
  onEffectPlaybackStart(): void {
    if (!this.device.ShouldHarmonySingleStreamAudio) return;
    if (this._effectSerialDepth === 0 && this.bgOn) this.bg.pause();
    this._effectSerialDepth++;
  }

  onEffectPlaybackEnd(): void {
    if (!this.device.ShouldHarmonySingleStreamAudio) return;
    this._effectSerialDepth = Math.max(this._effectSerialDepth - 1, 0);
    this.resumeFreeBg();
  }

  setMaxEffectChannels(count: number): void {
    this.effect.setMaxChannels?.(count);
  }

  /** Takes over the stored switches; what isn't stored is on. */
  setDefaultSwitchState(): void {
    this.bgOn = isStoredOn(this.LocalStorageKey_Bg);
    this.effectOn = isStoredOn(this.LocalStorageKey_Effect);
    Log.info('背景音乐：', this.bgOn);
    Log.info('音效：', this.effectOn);
  }

  private isSilent(): boolean {
    return this.device.IsWebViewAudioSilenced || this.isAllAudioMuted();
  }

  /** The track goes on when neither the app nor an effect holds it. */
  private resumeFreeBg(): void {
    if (this.bgOn && !this.bgPaused && this._effectSerialDepth === 0) this.bg.resume();
  }
}

function clamp(volume: number): number {
  return Math.min(Math.max(volume, 0), 1);
}

function isStoredOn(key: string): boolean {
  return (platform.storage.getItem(key) ?? '1') === '1';
}
