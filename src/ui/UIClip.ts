import { Sprite, Texture } from 'pixi.js';
import { ticker } from '#engine/Ticker';
import { clipPictures, loadPicture, pictureNow } from '#ui/pictures';
import { UINode } from '#ui/UINode';

const FRAME_MS = 1000 / 24;

/** Plays a row of pictures inside a component. */
export class UIClip extends UINode {
  private pictures: string[] = [];
  private sprite = this.addChild(new Sprite(Texture.EMPTY));
  private frame = 0;
  private run: { from: number; to: number; left: number; started: number; onEnd?: () => void } | null = null;
  private step = (now: number) => this.advance(now);

  constructor() {
    super();
    this.on('destroyed', () => this.stop());
  }

  /** Name of the pictures, without their numbers. */
  set frames(name: string) {
    this.pictures = clipPictures(name);
    if (this.pictures[0]) void loadPicture(this.pictures[0]).then(() => this.show(this.frame));
  }

  get frameCount(): number {
    return this.pictures.length;
  }

  get playing(): boolean {
    return this.run !== null;
  }

  /** Plays the frames, 0 times for ever, and stays on the last one. Without pictures it ends at once. */
  play(times = 0, from = 0, to = this.frameCount - 1, onEnd?: () => void): void {
    this.stop();
    if (to < from) {
      onEnd?.();
      return;
    }
    this.run = { from, to, left: times || Number.POSITIVE_INFINITY, started: 0, onEnd };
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
    const passed = Math.floor((now - run.started) / FRAME_MS);
    const isOver = passed >= length * run.left;
    this.show(isOver ? run.to : run.from + (passed % length));
    if (!isOver) return;
    this.stop();
    run.onEnd?.();
  }

  private show(frame: number): void {
    this.frame = frame;
    const texture = this.pictures[frame] && pictureNow(this.pictures[frame]);
    if (!texture || this.destroyed) return;
    this.sprite.texture = texture;
    if (this.width) this.sprite.setSize(this.width, this.height);
  }
}
