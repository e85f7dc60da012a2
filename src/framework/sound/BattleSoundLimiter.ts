import { platform } from '#engine/platform';

/** A play of this priority or more is always admitted. */
const ALWAYS = 3;

/** Keeps a burst of hits from becoming a burst of sounds. */
export class BattleSoundLimiter {
  static readonly ins = new BattleSoundLimiter();

  private _frameTime = 0;
  private _frameCount = 0;
  private _maxPerFrame = 2;
  private _minInterval = 80;
  private _harmonyOsThrottle = false;
  private readonly _lastPlayTime = new Map<string, number>();

  /** Asking uses up the budget when the answer is yes. */
  canPlay(key: string, priority: number): boolean {
    const now = platform.now();
    const cap = this._harmonyOsThrottle ? 1 : this._maxPerFrame;
    const gap = this._harmonyOsThrottle ? Math.max(this._minInterval, 160) : this._minInterval;
    if (now - this._frameTime > 16) {
      this._frameTime = now;
      this._frameCount = 0;
    }
    const fits = this._frameCount < cap && now - (this._lastPlayTime.get(key) ?? -Infinity) >= gap;
    if (!fits && priority < ALWAYS) return false;
    this._frameCount++;
    this._lastPlayTime.set(key, now);
    return true;
  }

  setBattleMode(on: boolean): void {
    this._maxPerFrame = on ? 1 : 3;
    this._minInterval = on ? 120 : 60;
  }

  setHarmonyOsThrottle(on: boolean): void {
    this._harmonyOsThrottle = on;
  }
}
