/*
 * Runs the real packing into a fresh temporary folder and checks the index and the written images.
 * `shown` rebuilds a picture from its sheet and `drawn` renders the original, both over the same
 * grey, so that their raw pixels can be compared.
 */
import { mkdir, mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import sharp from 'sharp';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { drawPicture } from '#tools/pictures/catalogue';
import { folders } from '#tools/pictures/folders';
import { packPictures } from '#tools/pictures/packPictures';
import { rasterise, svgFile } from '#tools/pictures/rasterise';
import type { PictureIndex } from '#ui/screenFormat';

let folder: string;

// `folders` is a shared object, so changing it in place sends the cache and the handmade pictures
// to the temporary folder. Neither folder is created here, which is why some tests make `handmade`
// themselves.
beforeEach(async () => {
  folder = await mkdtemp(`${tmpdir()}/pictures-`);
  Object.assign(folders, { cache: `${folder}/cache`, handmade: `${folder}/handmade` });
});
// Returns the promise, so the runner waits until the folder is gone.
afterEach(() => rm(folder, { recursive: true }));

/** What the game shows for the frame: the part of the sheet, put back to its place in the whole picture. */
async function shown({ sheets, frames }: PictureIndex, name: string): Promise<Buffer> {
  // A frame that was not trimmed has no offset, hence the default. The box is in sheet pixels,
  // while size and offset must be multiplied by the scale.
  const { sheet, box, size, offset = [0, 0] } = frames[name];
  const [left, top, width, height] = box;
  const { file, scale } = sheets[sheet];
  const part = await sharp(`${folder}/${file}`).extract({ left, top, width, height }).png().toBuffer();
  const canvas = { width: size[0] * scale, height: size[1] * scale, channels: 3 as const, background: '#808080' };
  return sharp({ create: canvas })
    .composite([{ input: part, left: offset[0] * scale, top: offset[1] * scale }])
    .removeAlpha()
    .raw()
    .toBuffer();
}

/**
 * Renders at scale 2, which has to match the sheet's scale or the buffers differ in length.
 */
async function drawn(name: string): Promise<Buffer> {
  const picture = drawPicture(name)!;
  const image = await rasterise(svgFile(picture, picture.svg), 2);
  return image.flatten({ background: '#808080' }).raw().toBuffer();
}

/**
 * Needs buffers of equal length: a shorter second one would yield NaN.
 */
const meanDifference = (one: Buffer, other: Buffer): number =>
  one.reduce((sum, value, index) => sum + Math.abs(value - other[index]), 0) / one.length;

test('every frame holds its picture and nothing else', async () => {
  const names = [
    'btnPrimary72',
    'btnClose',
    'cell7',
    'signLock',
    'signTalk',
    'starRank1',
    'white',
    'markUp',
    'winFrame',
  ];
  const index = await packPictures(names, folder);
  expect(Object.keys(index.frames).sort()).toEqual(names.sort());
  for (const name of names) {
    const picture = await shown(index, name);
    const original = await drawn(name);
    expect(picture.length, name).toBe(original.length);
    // WebP is lossy, so a small mean difference, out of 255, is allowed.
    expect(meanDifference(picture, original), name).toBeLessThan(4);
    expect(index.frames[name].slice, name).toEqual(drawPicture(name)!.slice);
  }
});

// Boxes are compared without regard to their sheet, so these names must land on one page and none
// may share a picture.
test('frames keep clear of each other', async () => {
  const { frames } = await packPictures(
    ['starRank1', 'badge', 'markUp', 'markDown', 'btnClose', 'btnBack', 'rowOdd'],
    folder,
  );
  const boxes = Object.values(frames).map((frame) => frame.box);
  for (const [index, [x, y, width, height]] of boxes.entries()) {
    for (const [otherX, otherY, otherWidth, otherHeight] of boxes.slice(index + 1)) {
      // The largest of the four gaps, negative when two boxes overlap. A box from x 1 with width
      // 10 and another starting at x 13 are 13 - 11 = 2 apart.
      const apart = Math.max(
        otherX - (x + width),
        x - (otherX + otherWidth),
        otherY - (y + height),
        y - (otherY + otherHeight),
      );
      expect(apart).toBeGreaterThanOrEqual(2);
    }
  }
});

test('a file in the resources goes before the drawing and keeps its insets', async () => {
  await mkdir(folders.handmade);
  const red = sharp({ create: { width: 100, height: 60, channels: 3, background: '#ff0000' } });
  await red.png().toFile(`${folders.handmade}/btnPrimary72.png`);
  const index = await packPictures(['btnPrimary72'], folder);
  // The file's 100 by 60 pixels count as 50 by 30 at scale 2, while the insets still come from the
  // drawing.
  expect(index.frames.btnPrimary72).toMatchObject({ size: [50, 30], slice: drawPicture('btnPrimary72')!.slice });
  const pixels = await shown(index, 'btnPrimary72');
  // The first two bytes are red and green of the top left pixel, with room for compression losses.
  expect(pixels[0]).toBeGreaterThan(240);
  expect(pixels[1]).toBeLessThan(16);
});

test('a file in the resources needs no drawing', async () => {
  await mkdir(folders.handmade);
  const red = sharp({ create: { width: 100, height: 60, channels: 3, background: '#ff0000' } });
  await red.png().toFile(`${folders.handmade}/portal.png`);
  expect(drawPicture('portal')).not.toBeNull();
  const index = await packPictures(['portal'], folder);
  // This picture belongs to no sheet, so it is found under `files`.
  expect(index.files.portal).toMatchObject({ width: 50, height: 30 });
});

test('other names of a picture share its frame', async () => {
  const { frames } = await packPictures(['cell1', 'frame101', 'iconGold', 'sprite#coin', 'office1', 'office3'], folder);
  // Equal frames mean the same sheet and box, so the picture is stored once.
  expect(frames.frame101).toEqual(frames.cell1);
  expect(frames['sprite#coin']).toEqual(frames.iconGold);
  expect(frames.office3).toEqual(frames.office1);
});

test('large pictures are files of their own, unknown names are left out', async () => {
  const index = await packPictures(['loading_bg', 'nothing'], folder);
  expect(index).toMatchObject({ sheets: {}, frames: {}, files: { loading_bg: { width: 640, height: 1480 } } });
  // The index gives 640 by 1480, and the file holds 1.5 times as many pixels each way.
  expect(await sharp(`${folder}/${index.files.loading_bg.file}`).metadata()).toMatchObject({
    width: 960,
    height: 2220,
  });
});
