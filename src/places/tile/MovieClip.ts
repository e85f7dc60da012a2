import { Sprite, Texture } from 'pixi.js';
import { Dir } from '#consts/Dir';
import { ObjectPool } from '#framework/ObjectPool';
import { Action } from '#places/tile/Action';
import type { McData } from '#places/tile/readMcData';
import { pictureNow } from '#ui/pictures';

const playedOnce: Action[] = [Action.Attack, Action.Attacked, Action.Die];

/** Which row of the drawn directions shows a direction, and its horizontal scale: the left ones are mirrored. */
const rows: Record<Dir, [row: number, scaleX: number]> = {
  [Dir.Top]: [0, 1],
  [Dir.TopRight]: [1, 1],
  [Dir.Right]: [2, 1],
  [Dir.BottomRight]: [3, 1],
  [Dir.Bottom]: [4, 1],
  [Dir.BottomLeft]: [3, -1],
  [Dir.Left]: [2, -1],
  [Dir.TopLeft]: [1, -1],
};

/** Shows an action in one of eight directions. Taken from the pool, and given back by `destroy`. */
export class MovieClip extends Sprite {
  static readonly McFrameTime = 125;

  private mcData: McData | null = null;
  private currAction: Action | null = null;
  private currDir: Dir = Dir.Bottom;
  private currFrame = 0;
  private startFrame = 0;
  private endFrame = 0;
  private currFrameTime = 0;
  /** 0 plays without end. */
  private totalPlayNum = 0;
  private currPlayNum = 0;
  private onComplete: (() => void) | null = null;

  constructor() {
    super({ anchor: { x: 0.5, y: 1 } });
  }

  setBitmap(texture: Texture, scaleX: number): void {
    this.texture = texture;
    this.scale.x = scaleX;
  }

  /** Shows a picture until the first action. */
  setDefault(key: string): void {
    this.setBitmap(pictureNow(key) ?? Texture.EMPTY, 1);
  }

  setMcData(mcData: McData): void {
    this.mcData = mcData;
  }

  /** After an action that is played once, and again with each further frame until another one is shown. */
  setComplateAction(handler: () => void, target: unknown): void {
    this.onComplete = handler.bind(target);
  }

  getCurrAction(): Action | null {
    return this.currAction;
  }

  getCurrDir(): Dir {
    return this.currDir;
  }

  gotoAction(action: Action, dir: Dir, force = false): void {
    const isNew = force || action !== this.currAction;
    if (!this.mcData || (!isNew && dir === this.currDir)) return;
    const isOnce = playedOnce.includes(action);
    const label = this.mcData.labels.get(`${action}_${rows[dir][0]}`);
    if (!label) {
      // Whoever waits for the end of what isn't drawn must not wait for ever.
      if (isOnce) this.onComplete?.();
      return;
    }
    if (isNew) this.currFrameTime = 0;
    this.currFrame = label.frame + (isNew ? 0 : this.currFrame - this.startFrame);
    this.startFrame = label.frame;
    this.endFrame = label.end;
    this.currAction = action;
    this.currDir = dir;
    this.totalPlayNum = isOnce ? 1 : 0;
    this.currPlayNum = 0;
    this.showFrame(this.mcData);
  }

  runAction(elapsedMs: number): void {
    if (!this.mcData || !this.currAction) return;
    this.currFrameTime += elapsedMs;
    if (this.currFrameTime < MovieClip.McFrameTime) return;
    this.currFrameTime = 0;
    this.currFrame++;
    if (this.currFrame > this.endFrame) {
      this.currFrame = this.startFrame;
      this.currPlayNum++;
    }
    if (this.totalPlayNum && this.currPlayNum >= this.totalPlayNum) this.onComplete?.();
    else this.showFrame(this.mcData);
  }

  override destroy(): void {
    this.removeFromParent();
    this.setBitmap(Texture.EMPTY, 1);
    this.mcData = null;
    this.currAction = null;
    this.onComplete = null;
    ObjectPool.push(this);
  }

  private showFrame({ frames }: McData): void {
    this.setBitmap(frames[this.currFrame - 1], rows[this.currDir][1]);
  }
}
