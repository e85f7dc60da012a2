/*
 * Compiles the XML screens into one package, through a cache, and keeps the generated component
 * types in step with it.
 */
import { readdir, readFile, writeFile } from 'node:fs/promises';
import { cachedJson, hash } from '#tools/pictures/cache';
import { hashFiles, PICTURE_SOURCES } from '#tools/pictures/hashFiles';
import { type CompiledScreens, compileScreens } from '#tools/screens/compileScreens';
import { componentTypes } from '#tools/screens/componentTypes';
import { parseXml } from '#tools/screens/xml';

const FOLDER = 'resource/ui';
const TYPES = 'src/ui/ComponentMap.gen.ts';

/** Joins the screen files and writes the types of their components for the code. */
export async function buildScreens(): Promise<CompiledScreens> {
  // The picture sources belong to the key because compiling asks which pictures exist.
  const screens = await cachedJson(hash('screens', hashFiles(FOLDER, ...PICTURE_SOURCES)), compile);
  const types = componentTypes(screens.components);
  // A missing file counts as empty and is written; an unchanged one is left untouched.
  if (types !== (await readFile(TYPES, 'utf8').catch(() => ''))) await writeFile(TYPES, types);
  return screens;
}

async function compile(): Promise<CompiledScreens> {
  // The drawings take a second to load.
  const { drawPicture } = await import('#tools/pictures/catalogue');
  // Sorted, since the order from the file system may differ between machines.
  const names = (await readdir(FOLDER)).filter((name) => name.endsWith('.xml')).sort();
  const files = await Promise.all(
    names.map(async (name) => parseXml(`${FOLDER}/${name}`, await readFile(`${FOLDER}/${name}`, 'utf8'))),
  );
  const known = new Map<string, boolean>();
  const hasPicture = (name: string) => {
    // Asks `has`, not `get`, so that a remembered `false` is not worked out again by drawing.
    if (!known.has(name)) known.set(name, drawPicture(name) !== null);
    return known.get(name)!;
  };
  return compileScreens(files, hasPicture);
}
