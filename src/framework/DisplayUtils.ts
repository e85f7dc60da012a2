import { type Container, Sprite, Texture } from 'pixi.js';
import { SingtonClass } from '#framework/SingtonClass';
import { loadPicture, pictureNow } from '#ui/pictures';

export class DisplayUtils extends SingtonClass {
  /** The picture of a resource key, or of "sheet#frame". One that isn't loaded yet appears when it is. */
  createBitmap(key: string): Sprite {
    const bitmap = new Sprite(pictureNow(key) ?? Texture.EMPTY);
    if (bitmap.texture === Texture.EMPTY) {
      void loadPicture(key).then((texture) => {
        if (texture && !bitmap.destroyed) bitmap.texture = texture;
      });
    }
    return bitmap;
  }

  removeFromParent(object: Container): void {
    object.removeFromParent();
  }
}
