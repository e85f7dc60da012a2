import { platform } from '#engine/platform';

/** How long a cached sound goes without use before it may be released, in ms. */
export const CLEAR_TIME = 180_000;

/** How often the caches look for such sounds, in ms. */
export const SWEEP_INTERVAL = 60_000;

/** Takes the sounds out of the cache that nobody used for `CLEAR_TIME` and gives them back. */
export function takeUnused<T extends { useTime: number }>(
  cache: Map<string, T>,
  mayClear: (key: string) => boolean,
): T[] {
  const latest = platform.now() - CLEAR_TIME;
  const unused = [...cache].filter(([key, sound]) => sound.useTime <= latest && mayClear(key));
  for (const [key] of unused) cache.delete(key);
  return unused.map(([, sound]) => sound);
}
