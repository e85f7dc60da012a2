import { Texture, TextureSource } from 'pixi.js';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { resources } from '#engine/ResourceStore';
import { UIComponent } from '#ui/UIComponent';
import { UIImage } from '#ui/UIImage';

/** Lets a picture come that somebody waits for. */
const arrive = new Map<string, () => void>();
async function bring(name: string, width: number): Promise<void> {
  resources.put(name, new Texture({ source: new TextureSource({ width, height: 10 }) }));
  arrive.get(name)!();
  await new Promise((resolve) => setImmediate(resolve));
}

beforeEach(() => {
  vi.spyOn(resources, 'tryLoad').mockImplementation(
    (name) => new Promise((resolve) => arrive.set(name, () => resolve(null))),
  );
});
afterEach(() => vi.restoreAllMocks());

test('a slow picture never replaces the one that was asked for after it, nor comes back when there is to be none', async () => {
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

test('what has been moved before its picture comes stays there', async () => {
  const knob = Object.assign(new UIImage(), { placement: { x: 0, y: 0, width: 36, height: 36 } });
  const slider = new UIComponent();
  slider.addChild(knob);
  slider.setSize(300, 36);
  knob.place(300, 36);
  knob.src = 'knob';
  knob.x = 120;
  await bring('knob', 50);
  expect(knob.x).toBe(120);
});
