import { type DestroyOptions, Sprite } from 'pixi.js';
import type { ClipData } from '#engine/clip/loadClip';
import { platform } from '#engine/platform';
import { ticker } from '#engine/Ticker';

/** Shows pictures one after another. */
export class FrameClip extends Sprite {
  private times = 0;
  private started = 0;
  private onEnd: (() => void) | undefined;

  constructor(readonly data: ClipData) {
    super(data.frames[0]);
  }

  /** How far down its pictures reach, before its scale. */
  get bottom(): number {
    return Math.max(...this.data.frames.map(({ trim }) => (trim ? trim.y + trim.height : 0)));
  }

  /** Plays from a frame on, 0 times without end; after the last time it stays on the last frame. */
  play(times = 0, onEnd?: () => void, from = 0): void {
    this.times = times;
    this.onEnd = onEnd;
    const now = platform.now();
    this.started = now - from * this.data.frameMs;
    ticker.add(this.step);
    this.step(now);
  }

  stop(): void {
    ticker.remove(this.step);
  }

  override destroy(options?: DestroyOptions): void {
    this.stop();
    super.destroy(options);
  }

  private readonly step = (now: number): void => {
    const { frames, frameMs } = this.data;
    const passed = Math.floor((now - this.started) / frameMs);
    const isOver = this.times > 0 && passed >= frames.length * this.times;
    this.texture = frames[isOver ? frames.length - 1 : passed % frames.length];
    if (!isOver) return;
    this.stop();
    this.onEnd?.();
  };
}
