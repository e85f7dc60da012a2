import { platform } from '#engine/platform';
import { SoundChannelPool } from '#framework/sound/SoundChannelPool';

/** How far a sound carries. */
const RANGE = 800;

/** Admits what can be heard at the listener's place, each key once a frame. */
export class SoundPriorityCtrl {
  static readonly ins = new SoundPriorityCtrl();

  private x = 0;
  private y = 0;
  private frameTime = 0;
  private readonly played = new Set<string>();

  setCenter(x: number, y: number): void {
    this.x = x;
    this.y = y;
  }

  canPlay(key: string, priority: number, x: number, y: number): boolean {
    const now = platform.now();
    if (now - this.frameTime > 16) {
      this.frameTime = now;
      this.played.clear();
      SoundChannelPool.ins.resetFrame();
    }
    const audible = (x - this.x) ** 2 + (y - this.y) ** 2 < RANGE ** 2;
    if (priority < 3 && (!audible || this.played.has(key))) return false;
    this.played.add(key);
    return true;
  }
}
