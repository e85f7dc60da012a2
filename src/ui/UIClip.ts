import { ticker } from '#engine/Ticker';
import { clipPictures } from '#ui/pictures';
import { UIImage } from '#ui/UIImage';

const FRAME_MS = 1000 / 24;

/** Plays a row of pictures inside a component. */
export class UIClip extends UIImage {
  /** Plays every other round backwards. */
  swings = false;
  /** How long each picture stays. */
  frameMs = FRAME_MS;
  private series = '';
  private pictures: string[] = [];
  private run: { from: number; to: number; times: number; started: number; onEnd?: () => void } | null = null;
  private step = (now: number) => this.advance(now);

  constructor() {
    super();
    this.on('destroyed', () => this.stop());
  }

  /** Name of the pictures, without their numbers. */
  get frames(): string {
    return this.series;
  }
  set frames(name: string) {
    this.series = name;
    this.pictures = clipPictures(name);
    this.show(0);
  }

  get frameCount(): number {
    return this.pictures.length;
  }

  /** True plays all frames for ever. */
  get playing(): boolean {
    return this.run !== null;
  }
  set playing(playing: boolean) {
    if (playing) this.play();
    else this.stop();
  }

  /** Plays the frames, 0 times for ever, and stays on the last one. Without pictures it ends at once. */
  play(times = 0, from = 0, to = this.frameCount - 1, onEnd?: () => void): void {
    this.stop();
    if (!this.frameCount || to < from) {
      onEnd?.();
      return;
    }
    this.run = { from, to, times: times || Number.POSITIVE_INFINITY, started: 0, onEnd };
    this.show(from);
    ticker.add(this.step);
  }

  stop(): void {
    this.run = null;
    ticker.remove(this.step);
  }

  private advance(now: number): void {
    const { run } = this;
    if (!run) return;
    run.started ||= now;
    const length = run.to - run.from + 1;
    const passed = Math.floor((now - run.started) / this.frameMs);
    if (passed >= length * run.times) {
      this.show(run.to);
      this.stop();
      run.onEnd?.();
      return;
    }
    const isBackwards = this.swings && Math.floor(passed / length) % 2 === 1;
    this.show(isBackwards ? run.to - (passed % length) : run.from + (passed % length));
  }

  /** A clip with fewer pictures than were asked for rests on its last one. */
  private show(frame: number): void {
    this.src = this.pictures[Math.min(frame, this.frameCount - 1)];
  }
}
