import { afterEach, beforeEach, expect, test } from 'vitest';
import { ManualPlatform } from '#engine/ManualPlatform';
import { usePlatform } from '#engine/platform';
import { resources } from '#engine/ResourceStore';
import { pictureFile } from '#test/pictureFile';
import { addPictures, loadPicture, pictureAtHand, pictureNow, preparePictures } from '#ui/pictures';
import { UIImage } from '#ui/UIImage';

let restore: () => void;
let readings: string[];
beforeEach(() => {
  readings = [];
  [, restore] = ManualPlatform.install();
  usePlatform({
    loadImage: async (url) => pictureFile(8, 4, () => readings.push(url)),
  });
  addPictures({ sheets: {}, frames: {}, files: { hill: { file: '', width: 4, height: 2 } } });
  resources.declare('hill', 'image', 'hill.webp');
});
afterEach(() => restore());

test('what is put together for later has its pictures at hand; whoever asks for one next has it read', async () => {
  const image = new UIImage();
  preparePictures(() => {
    image.src = 'hill';
  });
  // The image doesn't hand out a promise for its loading, so a timer turn lets the pending
  // promises settle first.
  await new Promise((done) => setTimeout(done));
  // 8 pixels over 4 declared units give resolution 2, so the picture measures 4 by 2.
  expect([image.width, image.height]).toEqual([4, 2]);
  expect(pictureNow('hill')!.source.resource).toBeNull();
  expect(pictureAtHand('hill')).toBeNull();
  expect((await loadPicture('hill'))!.source.resource).not.toBeNull();
  expect(pictureAtHand('hill')).not.toBeNull();
  // Three askers woke the picture, yet it was read once.
  expect(readings).toEqual(['hill.webp']);
});
