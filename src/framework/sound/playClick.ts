import { resources } from '#engine/ResourceStore';
import type { SoundResource } from '#engine/sound/SoundResource';
import { loadSound } from '#engine/sound/soundLoader';
import { DeviceUtils } from '#framework/DeviceUtils';

let click: Promise<SoundResource | null> | null = null;

/** The soft tap of a button. It stands apart from the effects, so that it never cuts one off. */
export async function playClick(volume: number): Promise<void> {
  const url = resources.urlOf('click');
  if (!volume || !url || DeviceUtils.getSingtonInstance().IsWebViewAudioSilenced) return;
  click ??= loadSound(url).catch(() => null);
  const channel = (await click)?.play(0, 1);
  if (channel) channel.volume = volume;
}
