import { chores } from '#engine/chores';
import { platform } from '#engine/platform';
import { resources } from '#engine/ResourceStore';
import type { SoundResource } from '#engine/sound/SoundResource';
import { loadSound } from '#engine/sound/soundLoader';
import { every } from '#engine/timers';
import { SWEEP_INTERVAL, takeUnused } from '#framework/sound/soundCache';

/** Loads sounds when they are first asked for and keeps them while they are in use. */
export abstract class BaseSound {
  protected _volume = 1;
  private readonly cache = new Map<string, { sound: SoundResource; useTime: number }>();
  private readonly loading = new Set<string>();

  constructor() {
    every(SWEEP_INTERVAL, () => this.sweep());
  }

  /** Gives none while the sound is not loaded; `loadedPlay` follows when it is. */
  protected getSound(key: string): SoundResource | null {
    const cached = this.cache.get(key);
    if (!cached) {
      void this.load(key);
      return null;
    }
    cached.useTime = platform.now();
    return cached.sound;
  }

  protected abstract loadedPlay(key: string): void;

  protected checkCanClear(_key: string): boolean {
    return true;
  }

  private async load(key: string): Promise<void> {
    const url = resources.urlOf(key);
    if (!url || this.loading.has(key)) return;
    this.loading.add(key);
    const sound = await chores.add(() => loadSound(url)).catch(() => null);
    this.loading.delete(key);
    // A missing sound stays silent.
    if (!sound) return;
    this.cache.set(key, { sound, useTime: platform.now() });
    this.loadedPlay(key);
  }

  private sweep(): void {
    for (const cached of this.cache.values()) if (cached.sound.playing) cached.useTime = platform.now();
    for (const { sound } of takeUnused(this.cache, (key) => this.checkCanClear(key))) sound.release();
  }
}
