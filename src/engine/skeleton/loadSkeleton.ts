import type { Texture } from 'pixi.js';
import { chores } from '#engine/chores';
import { loadPage, loadShared } from '#engine/loadShared';
import { platform } from '#engine/platform';
import { readAtlas } from '#engine/skeleton/readAtlas';
import { readSkeleton } from '#engine/skeleton/readSkeleton';
import type { SkeletonData } from '#engine/skeleton/SkeletonData';

/** Gives what lies in the path with ".json", ".atlas" and ".webp" behind it; none when any of them can't be used. */
export const loadSkeleton = loadShared(async (path): Promise<{ data: SkeletonData; page: Texture }> => {
  const [json, atlas, page] = await Promise.all([
    platform.loadText(`${path}.json`),
    platform.loadText(`${path}.atlas`),
    loadPage(`${path}.webp`, true),
  ]);
  const { data, skipped } = await chores.addFirst(() => readSkeleton(JSON.parse(json), readAtlas(atlas)));
  if (skipped.size > 0) console.warn(`[Warn]${path}.json: not shown are ${[...skipped].join(', ')}`);
  return { data, page };
});
