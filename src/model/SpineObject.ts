import type { Texture } from 'pixi.js';
import { chores } from '#engine/chores';
import { PictureSource } from '#engine/PictureSource';
import { resources } from '#engine/ResourceStore';
import { loadSkeleton } from '#engine/skeleton/loadSkeleton';
import { Skeleton } from '#engine/skeleton/Skeleton';
import { stopTweens } from '#engine/tween';

const POOL_SIZE = 10;
/** So many kinds stay in memory that nobody shows now. A page of theirs takes more than a megabyte. */
const KEPT_KINDS = 24;

/** The figures that look alike. */
interface Kind {
  path: string;
  /** None until it is loaded. */
  page: Texture | null;
  waiting: SpineObject[];
  lent: number;
}

/** A skeleton that is lent to one sprite at a time, or waits in the pool of its kind. */
export class SpineObject {
  /** The one that was asked for last at the end. */
  private static readonly kinds = new Map<string, Kind>();

  private constructor(
    readonly kind: Kind,
    readonly type: string,
    private id: string,
    readonly skel: Skeleton,
  ) {
    skel.label = id;
  }

  get spineId(): string {
    return this.id;
  }

  /** The size that the figure was drawn for, before its scale. */
  get w(): number {
    return this.skel.data.box.width;
  }

  get h(): number {
    return this.skel.data.box.height;
  }

  /** One of the pool, else a new one; none when its files can't be used. */
  static async create(type: string, spineId: string): Promise<SpineObject | null> {
    const { kinds } = SpineObject;
    const path = pathOf(type, spineId);
    const kind = kinds.get(path) ?? { path, page: null, waiting: [], lent: 0 };
    kinds.delete(path);
    kinds.set(path, kind);
    kind.lent++;
    const pooled = kind.waiting.pop();
    if (pooled) {
      pooled.id = spineId;
      Object.assign(pooled.skel, {
        label: spineId,
        visible: true,
        alpha: 1,
        tint: 0xffffff,
        rotation: 0,
        timeScale: 1,
        shows: null,
        filters: [],
      });
      await pageOf(kind);
      return pooled;
    }
    const files = await loadSkeleton(path);
    if (!files) {
      kind.lent--;
      return null;
    }
    kind.page = files.page;
    await pageOf(kind);
    return chores.addFirst(() => new SpineObject(kind, type, spineId, new Skeleton(files.data, files.page)));
  }

  /** Keeps one ready for whoever asks next. */
  static async prepare(type: string, spineId: string): Promise<void> {
    const figure = await SpineObject.create(type, spineId);
    if (figure) SpineObject.reclaim(figure);
  }

  static reclaim(object: SpineObject): void {
    const { skel, kind } = object;
    if (kind.waiting.includes(object)) return;
    skel.stop();
    stopTweens(skel);
    skel.removeFromParent();
    kind.lent--;
    if (kind.waiting.length < POOL_SIZE) kind.waiting.push(object);
    const unused = [...SpineObject.kinds.values()].filter(({ lent }) => !lent);
    for (const one of unused.slice(0, -KEPT_KINDS)) SpineObject.unload(one);
  }

  /** Forgets every pool. */
  static clearCache(): void {
    SpineObject.kinds.clear();
  }

  private static unload({ path, page, waiting }: Kind): void {
    SpineObject.kinds.delete(path);
    loadSkeleton.forget(path);
    for (const { skel } of waiting) skel.destroy({ children: true });
    page?.destroy(true);
  }
}

/** Ends when the chip has the page. It may have given it up: the screen would have to wait for it. */
async function pageOf({ page }: Kind): Promise<void> {
  if (page?.source instanceof PictureSource) await page.source.expect();
}

/** Many monsters look like others, whose files they share. */
function pathOf(type: string, spineId: string): string {
  const figure = `${type}/${spineId}`;
  const shared = resources.get<Record<string, string>>('sameFigures')?.[figure] ?? figure;
  return `resource/assets/spine/${shared}/${shared.slice(shared.indexOf('/') + 1)}`;
}
