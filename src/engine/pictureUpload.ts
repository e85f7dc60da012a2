import type { WebGLRenderer } from 'pixi.js';
import type { PictureSource } from '#engine/PictureSource';

/** What the graphics chip gets at once: more would make a frame late. */
export const PART = 2 * 2 ** 20;
const BYTES_A_PIXEL = 4;

/** Gives the function that brings the next part of a picture to the chip, and tells whether that was the last one. */
export function pictureUpload({ gl, texture, context }: WebGLRenderer): (picture: PictureSource) => boolean {
  let former: PictureSource | null = null;
  let row = 0;
  return (picture) => {
    const { pixelWidth: width, pixelHeight: height } = picture;
    if (picture !== former || !picture.isOnChip) row = 0;
    former = picture;
    const rows = Math.floor(PART / (width * BYTES_A_PIXEL));
    if (row === 0) {
      const isInParts = rows < height && !picture.isOnChip && context.webGLVersion === 2;
      if (isInParts) picture.uploadMethodId = 'unknown';
      texture.initSource(picture);
      picture.uploadMethodId = 'image';
      if (!isInParts) return true;
    }
    // Bound anew, it is the one that is written to.
    texture.unbind(picture);
    texture.bind(picture);
    const { format, type } = texture.getGlSource(picture);
    gl.pixelStorei(gl.UNPACK_SKIP_ROWS, row);
    const count = Math.min(rows, height - row);
    gl.texSubImage2D(gl.TEXTURE_2D, 0, 0, row, width, count, format, type, picture.resource as ImageBitmap);
    gl.pixelStorei(gl.UNPACK_SKIP_ROWS, 0);
    row += count;
    if (row < height) return false;
    row = 0;
    picture.updateMipmaps();
    return true;
  };
}
