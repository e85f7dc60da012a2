import { Texture, TextureSource } from 'pixi.js';
import { afterEach, expect, test, vi } from 'vitest';
import { resources } from '#engine/ResourceStore';
import { UIImage } from '#ui/UIImage';

afterEach(() => vi.restoreAllMocks());

test('a slow picture never replaces the one that was asked for after it, nor comes back when there is to be none', async () => {
  const arrive = new Map<string, () => void>();
  vi.spyOn(resources, 'tryLoad').mockImplementation(
    (name) => new Promise((resolve) => arrive.set(name, () => resolve(null))),
  );
  const bring = async (name: string, width: number) => {
    resources.put(name, new Texture({ source: new TextureSource({ width, height: 10 }) }));
    arrive.get(name)!();
    await new Promise((resolve) => setImmediate(resolve));
  };

  const image = new UIImage();
  image.src = 'slow';
  image.src = 'quick';
  await bring('quick', 20);
  await bring('slow', 30);
  expect(image.width).toBe(20);

  image.src = 'unwanted';
  image.src = '';
  await bring('unwanted', 40);
  expect(image.children).toEqual([]);
});
