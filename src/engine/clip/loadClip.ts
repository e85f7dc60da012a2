import { Rectangle, Texture } from 'pixi.js';
import { loadPage, loadShared } from '#engine/loadShared';
import type { PictureSource } from '#engine/PictureSource';
import { platform } from '#engine/platform';

/** The file form of a sheet of frame clips. */
interface SheetJson {
  res: Record<string, { x: number; y: number; w: number; h: number }>;
  mc: Record<string, { frameRate?: number; frames: FrameJson[] }>;
}

/** A picture of the sheet, where it stands in the clip and for how many frames; without a picture nothing shows. */
interface FrameJson {
  res?: string;
  x?: number;
  y?: number;
  duration?: number;
}

export interface ClipData {
  frameMs: number;
  /** One for each frame; a picture that stays for several is in here as often. */
  frames: readonly Texture[];
  /** Holds all its pictures. */
  page: PictureSource;
}

/** Gives the clip named like the files, else their first one; none when they can't be used. */
export const loadClip = loadShared(async (path): Promise<ClipData> => {
  const [text, sheet] = await Promise.all([platform.loadText(`${path}.json`), loadPage(`${path}.webp`)]);
  const { res, mc }: SheetJson = JSON.parse(text);
  const key = path.slice(path.lastIndexOf('/') + 1);
  const clip = mc[key] ?? Object.values(mc)[0];
  if (!clip?.frames.length) throw new Error(`MovieClip data is empty: ${key}`);
  const frames = clip.frames.flatMap((frame) => {
    const texture = frame.res ? cutOut(sheet, res[frame.res], frame) : Texture.EMPTY;
    return Array<Texture>(frame.duration ?? 1).fill(texture);
  });
  return { frameMs: 1000 / (clip.frameRate ?? 24), frames, page: sheet.source as PictureSource };
});

function cutOut(sheet: Texture, { x, y, w, h }: SheetJson['res'][string], frame: FrameJson): Texture {
  return new Texture({
    source: sheet.source,
    frame: new Rectangle(x, y, w, h),
    orig: new Rectangle(0, 0, w, h),
    trim: new Rectangle(frame.x ?? 0, frame.y ?? 0, w, h),
  });
}
