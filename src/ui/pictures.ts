import { Rectangle, Texture } from 'pixi.js';
import { PictureSource } from '#engine/PictureSource';
import { resources } from '#engine/ResourceStore';
import type { PictureIndex } from '#ui/screenFormat';

const index: PictureIndex = { sheets: {}, frames: {}, files: {} };
const textures = new Map<string, Texture>();
let isPreparing = false;

/** Makes the pictures known; their sheets are loaded when the first picture of each is asked for. */
export function addPictures(pictures: PictureIndex): void {
  for (const part of ['sheets', 'frames', 'files'] as const) Object.assign(index[part], pictures[part]);
}

function hasPicture(name: string): boolean {
  return name in index.frames || name in index.files;
}

/** The names of the pictures that make up a clip, in order: `name` with 0, 1, 2 … behind it. */
export function clipPictures(name: string): string[] {
  const names: string[] = [];
  while (hasPicture(`${name}${names.length}`)) names.push(`${name}${names.length}`);
  return names;
}

/** The picture if it can be shown at once. */
export function pictureNow(name: string): Texture | null {
  const texture = pictureOf(name);
  if (!isPreparing) wake(texture);
  return texture;
}

/** The same, but none while it is read again: nothing waits for it. */
export function pictureAtHand(name: string): Texture | null {
  const texture = pictureNow(name);
  return isAsleep(texture) ? null : texture;
}

const pictureOf = (name: string): Texture | null => textures.get(name) ?? makeTexture(name);

const isAsleep = (texture: Texture | null): texture is Texture<PictureSource> =>
  texture?.source instanceof PictureSource && texture.source.isAsleep;

function wake(texture: Texture | null): void {
  if (isAsleep(texture)) texture.source.wake();
}

/** Ends when the picture can be drawn without a wait. */
async function arrival(texture: Texture | null): Promise<void> {
  if (texture?.source instanceof PictureSource) await texture.source.expect();
}

function makeTexture(name: string): Texture | null {
  const frame = index.frames[name];
  if (!frame) return wholePicture(name);
  const sheet = resources.get<Texture>(frame.sheet);
  if (!sheet) return null;
  const { scale } = index.sheets[frame.sheet];
  sheet.source.resolution = scale;
  const [x, y, width, height] = frame.box.map((pixels) => pixels / scale);
  const [left, top] = frame.offset ?? [0, 0];
  const texture = new Texture({
    source: sheet.source,
    frame: new Rectangle(x, y, width, height),
    orig: new Rectangle(0, 0, ...frame.size),
    trim: frame.offset && new Rectangle(left, top, width, height),
    defaultBorders: frame.slice && {
      left: frame.slice[0],
      top: frame.slice[1],
      right: frame.slice[2],
      bottom: frame.slice[3],
    },
  });
  textures.set(name, texture);
  return texture;
}

/** A picture that is a file of its own, measured in units. */
function wholePicture(name: string): Texture | null {
  const source = resources.get<Texture>(name)?.source;
  if (!source) return null;
  const width = index.files[name]?.width;
  if (width) source.resolution = source.pixelWidth / width;
  const texture = new Texture({ source });
  textures.set(name, texture);
  return texture;
}

/** The picture as soon as it can be drawn without a wait; none when it can't be had. */
export async function loadPicture(name: string): Promise<Texture | null> {
  const isWanted = !isPreparing;
  await resources.tryLoad(index.frames[name]?.sheet ?? name, isWanted);
  const texture = pictureOf(name);
  if (isWanted) await arrival(texture);
  return texture;
}

/**
 * For what the player may look at soon: the pictures that `ask` loads take no room before they show, and are complete in
 * the first frame that shows them.
 */
export function preparePictures(ask: () => void): void {
  isPreparing = true;
  try {
    ask();
  } finally {
    isPreparing = false;
  }
}
