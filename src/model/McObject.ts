import type { Container } from 'pixi.js';
import { chores } from '#engine/chores';
import { FrameClip } from '#engine/clip/FrameClip';
import { loadClip } from '#engine/clip/loadClip';
import { after, cancelTimer, type TimerId } from '#engine/timers';
import { Ease, stopTweens, tween } from '#engine/tween';

const POOL_SIZE = 3;

type Callback = ((...args: never[]) => void) | null;

/** One use of a frame clip: from the pool, or from its files, until it is given back. */
export class McObject {
  /** Waiting clips by key. */
  private static readonly cacheDict = new Map<string, FrameClip[]>();
  /** By the clip that is in use. */
  private static readonly uses = new WeakMap<Container, McObject>();

  private _playTimeoutId: TimerId = 0;
  private isReturned = false;
  private whenReturned: (() => void)[] = [];

  private constructor(
    readonly mcKey: string,
    readonly mc: FrameClip,
  ) {
    McObject.uses.set(mc, this);
  }

  /** Gives the clip of that name back at once, if the parent holds one. */
  static remove(parent: Container | null | undefined, key: string): void {
    const clip = parent?.getChildByLabel(key);
    const use = clip && McObject.uses.get(clip);
    if (use) use.giveBack();
  }

  /** Gives back every clip that the parent holds. */
  static removeAll(parent: Container): void {
    for (const child of [...parent.children]) McObject.uses.get(child)?.giveBack();
  }

  /** Lets the clip of that name fade, if the parent holds one. */
  static fade(parent: Container, key: string, fadeMs?: number): void {
    const clip = parent.getChildByLabel(key);
    if (clip) McObject.uses.get(clip)?.reclaim(fadeMs);
  }

  /** Lets every clip fade that the parent holds, perhaps all but those of one name. */
  static fadeAll(parent: Container, fadeMs?: number, except?: string): void {
    for (const child of [...parent.children]) if (child.label !== except) McObject.uses.get(child)?.reclaim(fadeMs);
  }

  /** Gives none when the files can't be used. */
  static async init(type: string, key: string): Promise<McObject | null> {
    const pooled = McObject.cacheDict.get(key)?.pop();
    if (pooled) return new McObject(key, pooled);
    const data = await loadClip(pathOf(type, key));
    return data && new McObject(key, new FrameClip(data));
  }

  /** Loads the clip in one of the next frames, so that it plays at once when it is wanted. */
  static prepare(type: string, key: string): void {
    void chores.addFirst(async () => void (await loadClip(pathOf(type, key)))?.page.expect());
  }

  /** Forgets every pool. */
  static clearCache(): void {
    McObject.cacheDict.clear();
  }

  /** Repeats for the time, fades out and then calls back. */
  playByDuration(ms: number, callback?: Callback, thisObj?: unknown, ...args: unknown[]): void {
    void this.awaitPicture();
    this.mc.play();
    this._playTimeoutId = after(ms, () => this.reclaim(undefined, callback, thisObj, ...args));
  }

  /** Plays that many times, fades out and then calls back. */
  playByTimes(times: number, callback?: Callback, thisObj?: unknown, ...args: unknown[]): void {
    void this.awaitPicture();
    this.mc.play(times, () => this.reclaim(undefined, callback, thisObj, ...args));
  }

  clearPlayTimeoutId(): void {
    cancelTimer(this._playTimeoutId);
  }

  /** Fades the clip out and gives it back; then, or at once when it was back already, calls back. */
  reclaim(fadeMs = 300, callback?: Callback, thisObj?: unknown, ...args: unknown[]): void {
    if (callback) this.whenReturned.push(() => callback.apply(thisObj, args as never[]));
    this.clearPlayTimeoutId();
    stopTweens(this);
    if (this.isReturned) this.callBack();
    else
      tween(this.mc, this)
        .to({ alpha: 0 }, fadeMs, Ease.cubicIn)
        .call(() => this.giveBack());
  }

  /** The game doesn't stand still for a picture that has left the graphics chip: the clip shows as soon as it is back. */
  private async awaitPicture(): Promise<void> {
    const { page } = this.mc.data;
    if (!page.isAsleep) return;
    this.mc.visible = false;
    await page.expect();
    this.mc.visible = true;
  }

  private giveBack(): void {
    const { mc, mcKey } = this;
    if (this.isReturned) return;
    this.isReturned = true;
    this.clearPlayTimeoutId();
    stopTweens(this);
    stopTweens(mc);
    mc.stop();
    mc.removeFromParent();
    Object.assign(mc, { angle: 0, tint: 0xffffff });
    const pool = McObject.cacheDict.get(mcKey) ?? [];
    McObject.cacheDict.set(mcKey, pool);
    if (pool.length < POOL_SIZE && !mc.destroyed) pool.push(mc);
    this.callBack();
  }

  private callBack(): void {
    const calls = this.whenReturned;
    this.whenReturned = [];
    for (const call of calls) call();
  }
}

function pathOf(type: string, key: string): string {
  const folder = `resource/assets/mc/${type}/`;
  return type === 'default' ? folder + key : `${folder}${key}/${key}`;
}
