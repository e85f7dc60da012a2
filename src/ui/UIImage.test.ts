/*
 * Holds UIImage to the picture it was asked for last, in whatever order pictures arrive. Loading
 * is replaced by promises that a test settles itself through `bring`, so it decides which picture
 * is slow. Where nobody sets a side, the image takes the picture's, so the width tells which one
 * is shown.
 */
import { type NineSliceSprite, Texture, TextureSource } from 'pixi.js';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { resources } from '#engine/ResourceStore';
import { addPictures } from '#ui/pictures';
import type { PictureFrame } from '#ui/screenFormat';
import { UIComponent } from '#ui/UIComponent';
import { UIImage } from '#ui/UIImage';

/** Lets a picture come that somebody waits for. */
const arrive = new Map<string, () => void>();
async function bring(name: string, width: number): Promise<void> {
  // The texture must be in the store before the promise settles, which itself gives only null. The
  // wait afterwards lets UIImage's own awaits run on.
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
  // By now the address is 'quick', so the late texture is dropped and the width stays 20, not 30.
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
  // Placing sets both sides to 36, so the picture of 50 changes no size. Otherwise the knob would
  // be placed again, with x back at 0.
  knob.place(300, 36);
  knob.src = 'knob';
  knob.x = 120;
  await bring('knob', 50);
  expect(knob.x).toBe(120);
});

test('a picture with borders takes the place of another one, and of a plain one, with its own borders', () => {
  const frameWith = (border: number): PictureFrame => ({
    sheet: 'sheet',
    box: [0, 0, 20, 20],
    size: [20, 20],
    slice: border ? [border, border, border, border] : undefined,
  });
  // The order covers both changes between plain and nine-slice sprites; from 4 to 9 the same
  // sprite stays and needs new borders.
  const borders = { plain: 0, thin: 4, thick: 9, other: 0 };
  const frames = Object.fromEntries(Object.entries(borders).map(([name, border]) => [name, frameWith(border)]));
  addPictures({ sheets: { sheet: { file: '', scale: 1 } }, frames, files: {} });
  resources.put('sheet', new Texture({ source: new TextureSource({ width: 20, height: 20 }) }));
  const image = new UIImage();
  image.setSize(100, 50);
  for (const [name, border] of Object.entries(borders)) {
    image.src = name;
    const [sprite, ...others] = image.children as NineSliceSprite[];
    expect([others.length, sprite.width, sprite.height]).toEqual([0, 100, 50]);
    expect([sprite.leftWidth ?? 0, sprite.bottomHeight ?? 0]).toEqual([border, border]);
  }
});
