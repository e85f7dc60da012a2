import { readFile } from 'node:fs/promises';
import { Texture } from 'pixi.js';
import { resources } from '#engine/ResourceStore';
import { buildScreens } from '#tools/build/screens';
import { addScreenPackage } from '#ui/screens';

/** Puts the game's own screens and texts in place, with a blank for every picture. */
export async function useGameScreens(): Promise<void> {
  const { components, looks, pictures } = await buildScreens();
  addScreenPackage({ components, looks, pictures: { sheets: {}, frames: {}, files: {} } });
  for (const picture of pictures) resources.put(picture, Texture.WHITE);
  for (const table of ['gameMsg', 'gameUI', 'gameObj']) {
    resources.put(table, JSON.parse(await readFile(`resource/assets/lang/sc/${table}_sc.json`, 'utf8')));
  }
}
