import { HowlerSound } from '#engine/sound/HowlerSound';
import type { SoundResource } from '#engine/sound/SoundResource';

type SoundLoader = (url: string) => Promise<SoundResource>;

let plainAudioElements = false;
let loader: SoundLoader = (url) => HowlerSound.load(url, plainAudioElements);

/** 3 plays through plain audio elements, 0 as the browser does best. Call it before the first sound is loaded. */
export function setAudioBackEnd(kind: 0 | 3): void {
  plainAudioElements = kind === 3;
}

/** Rejects when the sound can't be had. */
export function loadSound(url: string): Promise<SoundResource> {
  return loader(url);
}

/** Puts another maker of sounds in place and returns the function that puts the former one back. */
export function useSoundLoader(other: SoundLoader): () => void {
  const former = loader;
  loader = other;
  return () => {
    loader = former;
  };
}
