import { Texture } from 'pixi.js';
import { PictureSource } from '#engine/PictureSource';

interface SharedLoad<Loaded> {
  (name: string): Promise<Loaded | null>;
  /** The next who asks has it loaded anew. */
  forget(name: string): void;
}

/** Loads each name once, however many ask for it. What can't be had is logged, gives none and may be tried again. */
export function loadShared<Loaded>(load: (name: string) => Promise<Loaded>): SharedLoad<Loaded> {
  const loads = new Map<string, Promise<Loaded | null>>();
  const shared = (name: string) => {
    const started = loads.get(name);
    if (started) return started;
    const loading = load(name).catch((error: Error) => {
      loads.delete(name);
      console.warn(`[Warn]${name} is missing or damaged: ${error.message}`);
      return null;
    });
    loads.set(name, loading);
    return loading;
  };
  return Object.assign(shared, { forget: (name: string) => void loads.delete(name) });
}

/** A page of pictures, once the graphics chip has it. */
export async function loadPage(url: string, isShrunk = false): Promise<Texture> {
  const source = await PictureSource.load(url, true, isShrunk);
  await source.ready;
  return new Texture({ source });
}
