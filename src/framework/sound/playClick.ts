import { resources } from '#engine/ResourceStore';
import type { SoundResource } from '#engine/sound/SoundResource';
import { loadSound } from '#engine/sound/soundLoader';
import { DeviceUtils } from '#framework/DeviceUtils';

let click: Promise<SoundResource | null> | null = null;

/** The soft tap of a button. It stands apart from the effects, so that it never cuts one off. */
export async function playClick(volume: number): Promise<void> {
  if (!volume) return;
  const channel = (await loadClick())?.play(0, 1);
  if (channel) channel.volume = volume;
}

/** To be called before the first tap: the browser takes a while to open the sound device for the first sound. */
export async function loadClick(): Promise<SoundResource | null> {
  const url = resources.urlOf('click');
  if (!url || DeviceUtils.getSingtonInstance().IsWebViewAudioSilenced) return null;
  click ??= loadSound(url).catch(() => null);
  return click;
}
