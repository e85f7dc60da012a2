import { platform } from '#engine/platform';
import { App } from '#framework/App';
import { Log } from '#framework/Log';
import { uiConfig } from '#ui/uiConfig';

type VolumeKey = 'musicVolume' | 'effectVolume';

/** The volume that the player chose, in percent; the configured one when there is none or it is damaged. */
export function storedVolume(key: VolumeKey): number {
  const stored = platform.storage.getItem(key) ?? App.GlobalData[key];
  const percent = Number.parseFloat(stored);
  if (!Number.isNaN(percent)) return percent;
  Log.warn(`the stored ${key} is damaged: ${stored}`);
  return Number(App.GlobalData[key]);
}

/** Goes on with the switches and volumes of the last run. At first all is on. */
export function restoreSound(): void {
  const isOn = (flag: string) => platform.storage.getItem(flag) !== '0';
  const { SoundManager } = App;

  SoundManager.setBgOn(isOn('bgMusicFlag'));
  if (SoundManager.bgIsOn) SoundManager.setBgVolume(keepVolume('musicVolume'));

  SoundManager.setEffectOn(isOn('effectMusicFlag'));
  uiConfig.soundVolume = SoundManager.effectIsOn ? keepVolume('effectVolume') : 0;
  if (SoundManager.effectIsOn) SoundManager.setEffectVolume(uiConfig.soundVolume);
}

/** Stores the volume, which may be the configured one, and gives it as 0 to 1. */
function keepVolume(key: VolumeKey): number {
  const percent = storedVolume(key);
  platform.storage.setItem(key, String(percent));
  return percent / 100;
}
