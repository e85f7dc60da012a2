import { loadSkeleton } from '#engine/skeleton/loadSkeleton';
import { Skeleton } from '#engine/skeleton/Skeleton';

const POOL_SIZE = 10;

/** A skeleton that is lent to one sprite at a time, or waits in the pool of its id. */
export class SpineObject {
  private static readonly cacheDict = new Map<string, SpineObject[]>();

  private constructor(
    readonly type: string,
    readonly spineId: string,
    readonly skel: Skeleton,
  ) {
    skel.label = spineId;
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
    const pool = SpineObject.cacheDict.get(spineId) ?? [];
    const index = pool.findLastIndex((one) => one.type === type);
    if (index >= 0) {
      const [pooled] = pool.splice(index, 1);
      Object.assign(pooled.skel, { visible: true, alpha: 1, timeScale: 1 });
      return pooled;
    }
    const files = await loadSkeleton(`resource/assets/spine/${type}/${spineId}/${spineId}`);
    return files && new SpineObject(type, spineId, new Skeleton(files.data, files.page));
  }

  static reclaim(object: SpineObject): void {
    const { skel, spineId } = object;
    skel.stop();
    skel.removeFromParent();
    const pool = SpineObject.cacheDict.get(spineId) ?? [];
    SpineObject.cacheDict.set(spineId, pool);
    if (pool.length < POOL_SIZE && !pool.includes(object)) pool.push(object);
  }

  /** Forgets every pool. */
  static clearCache(): void {
    SpineObject.cacheDict.clear();
  }
}
