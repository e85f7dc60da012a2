import { mkdir, writeFile } from 'node:fs/promises';
import { dirname } from 'node:path';
import { characters } from '#tools/figures/characters/characters';
import { clipFiles } from '#tools/figures/clips/clipFiles';
import { clips } from '#tools/figures/clips/clips';
import { monsters } from '#tools/figures/monsters/monsters';
import { props } from '#tools/figures/props/props';
import { skeletonFiles } from '#tools/figures/rig/skeletonFiles';
import { copyFromCache } from '#tools/pictures/cache';

/** Files that share a path but for their endings: texts, and a picture's name in the cache. */
interface Files {
  path: string;
  json: string;
  atlas?: string;
  page: string;
}

/** Makes all files of a figure or clip, by names like spine/char/102001 and mc/other/soul. */
const makers: Record<string, () => Promise<Files>> = {};
for (const [type, rigs] of Object.entries({ char: characters, monster: monsters, other: props })) {
  for (const [id, rig] of Object.entries(rigs)) {
    const folder = `spine/${type}/${id}`;
    makers[folder] = async () => ({ path: `${folder}/${id}`, ...(await skeletonFiles(id, rig())) });
  }
}
for (const [name, clip] of Object.entries(clips)) {
  const [type, key] = name.split('/');
  const path = type === 'default' ? `mc/${name}` : `mc/${name}/${key}`;
  makers[`mc/${name}`] = async () => ({ path, ...(await clipFiles(key, clip)) });
}

/** Writes the figures and frame clips to the folder: all, or those of the given names. */
export async function buildFigures(folder: string, names = Object.keys(makers)): Promise<void> {
  await Promise.all(names.map(async (name) => write(folder, await makers[name]())));
}

async function write(folder: string, { path, json, atlas, page }: Files): Promise<void> {
  const file = `${folder}/${path}`;
  await mkdir(dirname(file), { recursive: true });
  await writeFile(`${file}.json`, json);
  if (atlas) await writeFile(`${file}.atlas`, atlas);
  await copyFromCache(page, `${file}.png`);
}
