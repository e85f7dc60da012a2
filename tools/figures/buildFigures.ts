import { mkdir, writeFile } from 'node:fs/promises';
import { basename, dirname } from 'node:path';
import { battlefields } from '#tools/figures/battlefields/battlefields';
import { layerFile } from '#tools/figures/battlefields/layerFile';
import { layersOf } from '#tools/figures/battlefields/layers';
import { characters } from '#tools/figures/characters/characters';
import { clipFiles } from '#tools/figures/clips/clipFiles';
import { clips } from '#tools/figures/clips/clips';
import { monsters } from '#tools/figures/monsters/monsters';
import { props } from '#tools/figures/props/props';
import { skeletonFiles } from '#tools/figures/rig/skeletonFiles';
import { cachedJson, copyFromCache, hash } from '#tools/pictures/cache';
import { hashFiles } from '#tools/pictures/hashFiles';

/** All that figures, clips and battlefields are made from. */
const SOURCES = ['tools/figures', 'tools/pictures', 'tools/tables', 'resource/assets/lang/sc/gameObj_sc.json'];

/** Texts, and the names that pictures have in the cache, by the path where they go. */
interface Files {
  texts: Record<string, string>;
  pictures: Record<string, string>;
}

/** Makes what belongs together, by names like spine/char/102001, mc/other/soul and battleBg/plain. */
const makers: Record<string, () => Promise<Files>> = {};
for (const [type, rigs] of Object.entries({ char: characters, monster: monsters, other: props })) {
  for (const [id, rig] of Object.entries(rigs)) {
    const path = `spine/${type}/${id}/${id}`;
    makers[dirname(path)] = async () => {
      const { json, atlas, page } = await skeletonFiles(id, rig());
      return { texts: { [`${path}.json`]: json, [`${path}.atlas`]: atlas }, pictures: { [`${path}.webp`]: page } };
    };
  }
}
for (const [name, clip] of Object.entries(clips)) {
  const [type, key] = name.split('/');
  const path = type === 'default' ? `mc/${name}` : `mc/${name}/${key}`;
  makers[`mc/${name}`] = async () => {
    const { json, sheet } = await clipFiles(key, clip);
    return { texts: { [`${path}.json`]: json }, pictures: { [`${path}.webp`]: sheet } };
  };
}
for (const [map, field] of Object.entries(battlefields)) {
  makers[`battleBg/${map}`] = async () => {
    const files = await Promise.all(layersOf(map, field).map(layerFile));
    const paths = files.map((_, i) => `battleBg/${map}/${map}bg${i + 1}.webp`);
    return { texts: {}, pictures: Object.fromEntries(paths.map((path, i) => [path, files[i]])) };
  };
}

/**
 * Writes figures, frame clips and battlefields to the folder: all, or those of the given names. Figures that look and move
 * alike have their files once: `sameFigures.json` tells whose.
 */
export async function buildFigures(folder: string, names = Object.keys(makers)): Promise<void> {
  const state = hashFiles(...SOURCES);
  const made = await Promise.all(names.map((name) => cachedJson(hash(state, name), makers[name])));
  const owners = new Map<string, string>();
  const same: Record<string, string> = {};
  for (const [i, { texts, pictures }] of made.entries()) {
    // The atlas names its page, which is named like the figure.
    const content = hash(Object.values(texts).join().replace(basename(names[i]), ''), ...Object.values(pictures));
    const owner = owners.get(content);
    if (owner && names[i].startsWith('spine/')) same[figureOf(names[i])] = figureOf(owner);
    else owners.set(content, names[i]);
  }
  await mkdir(folder, { recursive: true });
  await writeFile(`${folder}/sameFigures.json`, JSON.stringify(same));
  await Promise.all(
    names.map(async (name, i) => {
      if (figureOf(name) in same) return;
      const { texts, pictures } = made[i];
      const paths = Object.keys(pictures);
      await mkdir(dirname(`${folder}/${paths[0]}`), { recursive: true });
      await Promise.all([
        ...Object.entries(texts).map(([path, text]) => writeFile(`${folder}/${path}`, text)),
        ...paths.map((path) => copyFromCache(pictures[path], `${folder}/${path}`)),
      ]);
    }),
  );
}

const figureOf = (name: string): string => name.replace('spine/', '');
