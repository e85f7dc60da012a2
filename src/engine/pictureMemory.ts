import type { Container, Sprite } from 'pixi.js';
import type { PictureSource } from '#engine/PictureSource';

/** So much of the graphics chip's memory the pictures take, unless what shows needs more. */
const ROOM = 112 * 2 ** 20;
const BYTES_A_PIXEL = 4;
/** What was drawn so long before the last frame is out of use. */
const UNUSED_MS = 1000;
/** So long the former frame stays on the screen for pictures that have to come back. */
const PATIENCE_MS = 300;

/** Brings the next part of a picture to the graphics chip; true when that was the last one. */
type Upload = (picture: PictureSource) => boolean;

let isDrawing = false;
let upload: Upload;
/** The picture of which the chip has only a part. */
let partial: PictureSource | null = null;
const waiting: { picture: PictureSource; onTaken: () => void }[] = [];
const pictures = new Set<PictureSource>();
/** Since when pictures that are about to show have been on their way back. */
let awaitedSince: number | null = null;

/** Brings pictures to the graphics chip, and takes those from it that nothing shows when there are too many. */
export const pictureMemory = {
  /**
   * The chip takes a picture when it first draws it; a part a frame, out of sight, keeps no screen waiting. Ends when the
   * chip has the picture, or at once where nothing is drawn.
   */
  add(picture: PictureSource): Promise<void> {
    return new Promise((onTaken) => {
      // Somebody waits for a figure; what is under way is finished first.
      const place = picture.isPage ? waiting.findIndex((one, i) => i > 0 && !one.picture.isPage) : -1;
      waiting.splice(place < 0 ? waiting.length : place, 0, { picture, onTaken });
      if (!isDrawing) onTaken();
    });
  },

  /** Goes on with the next picture, if there is one. Whoever draws calls this once a frame. */
  take(by: Upload): void {
    isDrawing = true;
    upload = by;
    partial = null;
    const [next] = waiting;
    if (!next) return;
    const { picture, onTaken } = next;
    if (!picture.destroyed && picture.resource) {
      if (!upload(picture)) {
        partial = picture;
        return;
      }
      picture.letGo();
      pictures.add(picture);
      freeUnused();
    }
    waiting.shift();
    onTaken();
  },

  /** Nothing is drawn for a while: nobody waits. */
  rest(): void {
    isDrawing = false;
    for (const { onTaken } of waiting) onTaken();
  },

  /** Whether the screen should stay as it is for a moment, since a picture that is about to show has to be read first. */
  isComingBack(stage: Container, now: number): boolean {
    if (!wakeBelow(stage)) awaitedSince = null;
    else awaitedSince ??= now;
    return awaitedSince !== null && now - awaitedSince < PATIENCE_MS;
  },
};

function freeUnused(): void {
  const onChip: PictureSource[] = [];
  let size = 0;
  let lastFrame = 0;
  for (const picture of pictures) {
    if (picture.destroyed) pictures.delete(picture);
    else if (picture.isOnChip) {
      onChip.push(picture);
      size += sizeOf(picture);
      lastFrame = Math.max(lastFrame, picture._gcLastUsed);
    }
  }
  onChip.sort((one, other) => one._gcLastUsed - other._gcLastUsed);
  for (const picture of onChip) {
    if (size <= ROOM || lastFrame - picture._gcLastUsed < UNUSED_MS) return;
    size -= sizeOf(picture);
    picture.unload();
  }
}

const sizeOf = ({ pixelWidth, pixelHeight }: PictureSource): number => pixelWidth * pixelHeight * BYTES_A_PIXEL;

/** Whether anything that shows there has a picture that sleeps. All of them wake up. */
function wakeBelow(object: Container): boolean {
  if (!object.visible) return false;
  const source = (object as Sprite).texture?.source as PictureSource | undefined;
  if (source && source === partial) while (!upload(source));
  let isWaiting = source?.isAsleep === true;
  if (isWaiting) source!.wake();
  for (const child of object.children) if (wakeBelow(child)) isWaiting = true;
  return isWaiting;
}
