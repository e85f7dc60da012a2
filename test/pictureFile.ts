/*
 * Stands for a picture by its size alone; onRead runs at each read but not when measuring.
 */
import type { PictureFile } from '#engine/platform';

/** An installed picture of that size. */
export function pictureFile(width: number, height: number, onRead: () => void = () => {}): PictureFile {
  const pixels = { width, height, close: () => {} } as ImageBitmap;
  return {
    measure: async () => pixels,
    read: async () => {
      onRead();
      return pixels;
    },
  };
}
