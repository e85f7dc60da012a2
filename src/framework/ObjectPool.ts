/** Keeps used objects of a class for the next one who needs such an object. */
export class ObjectPool {
  private static readonly pools = new Map<unknown, object[]>();

  /** A returned object as it was left, or a new one: the caller sets all of its fields. */
  static pop<T extends object>(type: new () => T): T {
    return (ObjectPool.pools.get(type)?.pop() as T | undefined) ?? new type();
  }

  static push(object: object): void {
    const pool = ObjectPool.pools.get(object.constructor);
    if (pool) pool.push(object);
    else ObjectPool.pools.set(object.constructor, [object]);
  }
}
