/*
 * Assembles the installed resource folder in one pass: copies the hand-made files, compiles the
 * screens, packs the pictures, builds figures and fonts, and writes the list by which the game
 * loads them. The compiled screens feed the later steps: their pictures are packed, their
 * components decide what the first screens need, and their text decides which characters the fonts
 * hold. What the first screens need is split off, so that the entrance has a small package and
 * group of its own.
 */
import { cp, mkdir, readdir, readFile, rm, writeFile } from 'node:fs/promises';
import type { ResourceConfig } from '#engine/ResourceStore';
import { entranceTexts, type FirstScreens, firstScreens, splitPackage } from '#tools/build/firstScreens';
import { buildFonts } from '#tools/build/fonts';
import { buildScreens } from '#tools/build/screens';
import { buildFigures } from '#tools/figures/buildFigures';
import { standardPictures } from '#tools/pictures/catalogue';
import { namesOf } from '#tools/pictures/gameObjects';
import { packPictures } from '#tools/pictures/packPictures';
import type { PictureIndex } from '#ui/screenFormat';

/**
 * Serves as the target of the packing, as the prefix of the addresses in the resource list, and as
 * the part of the source that copying leaves out.
 */
const PICTURES = 'assets/pictures';
const TABLES = 'resource/assets/lang/sc';
/** What else the home map shows. Its sheets are loaded while the player signs in. */
const NEXT = ['loading_bg', 'land0', 'land1', 'land2', 'land3', 'hall300002', 'maleMove0', 'avatar102901'];
/** One picture of each sheet that is needed next: for the reward window on the map, and for other windows. */
const SOON = ['winFrame', 'btnSecondary60', 'cell1', '703001', 'rays'];

/** Kinds of the object table whose names stand in titles. */
const TITLED = ['city', 'building', 'facility'];

/** Fills the folder with all that is installed beside the scripts. */
export async function buildResources(folder: string): Promise<void> {
  // Must be finished before anything else is written: copying first deletes the old `assets`, and
  // the pictures, figures, screens and fonts below all go in there.
  await Promise.all(['config', 'assets', 'default.res.json', 'sound.res.json'].map((name) => copy(name, folder)));
  const screens = await buildScreens();
  const first = firstScreens(screens.components);
  const pictures = await packPictures([...standardPictures, ...screens.pictures], `${folder}/${PICTURES}`, first);
  await buildFigures(`${folder}/assets`);
  const { components, looks } = screens;
  await mkdir(`${folder}/assets/ui`, { recursive: true });
  const [entrance, rest] = splitPackage({ components, looks, pictures }, first);
  await writeJson(`${folder}/assets/ui/QorvaneSlg.json`, entrance);
  await writeJson(`${folder}/assets/ui/gameScreens.json`, rest);
  await writeJson(`${folder}/ui.res.json`, pictureResources(pictures, first));
  // Text that may be set in the title font. The sources are searched too, because code can hold
  // titles of its own.
  const titles =
    JSON.stringify(components) +
    (await textOf('src', /\.ts$/)) +
    (await textOf(TABLES, /^gameUI/)) +
    TITLED.flatMap(namesOf).join('');
  const all = titles + (await textOf(TABLES, /json$/));
  await buildFonts(`${folder}/assets/font`, { titles, all, first: await entranceTexts(first, TABLES) });
}

async function copy(name: string, folder: string): Promise<void> {
  // Without this, files since removed from the source would stay behind. `force` lets the first
  // build pass, when there is nothing to delete.
  await rm(`${folder}/${name}`, { recursive: true, force: true });
  // Pictures that stand in for drawn ones are packed, not copied.
  await cp(`resource/${name}`, `${folder}/${name}`, { recursive: true, filter: (path) => !path.includes(PICTURES) });
}

async function textOf(folder: string, names: RegExp): Promise<string> {
  // Names are paths relative to the folder, so `^gameUI` finds files at its top only, while
  // `json$` finds them at any depth.
  const files = (await readdir(folder, { recursive: true })).filter((name) => names.test(name));
  return (await Promise.all(files.map((name) => readFile(`${folder}/${name}`, 'utf8')))).join('');
}

function pictureResources({ sheets, frames, files }: PictureIndex, { entrance, home }: FirstScreens): ResourceConfig {
  const images = [...Object.entries(sheets), ...Object.entries(files)];
  const imagesOf = (names: string[]) => {
    // Names that were not packed are dropped here without an error. A name in a sheet becomes the
    // sheet's key, one with a file of its own stays, and the set makes two pictures of one sheet a
    // single entry.
    const shown = names.filter((name) => name in frames || name in files);
    return [...new Set(shown.map((name) => frames[name]?.sheet ?? name))];
  };
  return {
    groups: {
      ui: ['QorvaneSlg'],
      signIn: imagesOf([...entrance, 'login_bg']),
      loading: imagesOf([...entrance, 'loading_bg']),
      game: ['gameScreens', 'sameFigures'],
      next: imagesOf([...NEXT, ...home]),
      soon: imagesOf(SOON),
    },
    resources: {
      QorvaneSlg: { type: 'json', url: 'assets/ui/QorvaneSlg.json' },
      sameFigures: { type: 'json', url: 'assets/sameFigures.json' },
      gameScreens: { type: 'json', url: 'assets/ui/gameScreens.json' },
      ...Object.fromEntries(images.map(([key, { file }]) => [key, { type: 'image', url: `${PICTURES}/${file}` }])),
    },
  };
}

const writeJson = (path: string, content: unknown) => writeFile(path, JSON.stringify(content));

// Builds only when started as a script with the folder as its argument; an import just gets the
// function.
if (process.argv[1]?.endsWith('resources.ts')) await buildResources(process.argv[2]);
