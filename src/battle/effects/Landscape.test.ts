/*
 * Counts image requests and freed sources to show how long battle pictures live. Lands are cached
 * per module, so what the first test leaves there is still held during the second.
 */
import { Texture } from 'pixi.js';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Landscape } from '#battle/effects/Landscape';
import { usePlatform } from '#engine/platform';
import { pictureFile } from '#test/pictureFile';

let restore: () => void;
let loaded: string[];
let freed: number;

beforeEach(() => {
  [loaded, freed] = [[], 0];
  restore = usePlatform({
    loadImage: async (url) => {
      loaded.push(url);
      return pictureFile(8, 8);
    },
  });
  const destroy = Texture.prototype.destroy;
  vi.spyOn(Texture.prototype, 'destroy').mockImplementation(function (this: Texture, withSource) {
    // A land's own cuttings are destroyed without their source and don't count here.
    if (withSource) freed++;
    destroy.call(this, withSource);
  });
});
afterEach(() => {
  vi.restoreAllMocks();
  restore();
});

test('pictures are freed when no land shows them and another map has been asked for', async () => {
  const own = await Landscape.load('coast');
  const fights = [await Landscape.load('cliff'), await Landscape.load('coast')];
  // Four strips each for coast and cliff; the second coast takes the pictures already there.
  expect(loaded).toHaveLength(8);
  for (const land of fights) land!.destroy({ children: true });
  await Promise.resolve();
  // Only cliff has lost its last user; own still shows coast.
  expect(freed).toBe(4);
  await Landscape.load('bamboo');
  own!.destroy({ children: true });
  await Promise.resolve();
  expect(freed).toBe(8);
});

// Marsh takes over as the last one while lake still loads; lake's user, counted before the wait,
// keeps its pictures.
test('a land that is asked for while another one loads comes too', async () => {
  const lands = await Promise.all(['lake', 'marsh'].map((map) => Landscape.load(map)));
  expect(lands.every(Boolean)).toBe(true);
});
