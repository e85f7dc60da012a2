import type { Texture } from 'pixi.js';

interface FreshPicture {
  picture: Texture;
  onTaken?: () => void;
}

let isDrawing = false;
const waiting: FreshPicture[] = [];

/**
 * Pictures that have just been loaded. The graphics chip takes a picture when it first draws it; one a frame, out of
 * sight, keeps no screen waiting.
 */
export const freshPictures = {
  add(picture: Texture): void {
    waiting.push({ picture });
  },

  /** Ends when the picture's turn has come, or at once where nothing is drawn. */
  taken(picture: Texture): Promise<void> {
    return isDrawing ? new Promise((onTaken) => waiting.push({ picture, onTaken })) : Promise.resolve();
  },

  /** Calls the function with the next picture, if there is one. Whoever draws calls this once a frame. */
  take(draw: (picture: Texture) => void): void {
    isDrawing = true;
    const next = waiting.shift();
    if (next?.picture.source) draw(next.picture);
    next?.onTaken?.();
  },

  /** Nothing is drawn for a while: nobody waits. */
  rest(): void {
    isDrawing = false;
    for (const { onTaken } of waiting) onTaken?.();
  },
};
