/*
 * Registers the two settings windows and handles the messages that change sound. SETTING_INIT
 * reads the stored values and hands them to the window as it opens. A slider's change comes back
 * as a percentage, which is stored and applied to the sound manager at once, so the window has no
 * separate step for saving.
 */
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { platform } from '#engine/platform';
import { App } from '#framework/App';
import { BaseController } from '#framework/BaseController';
import { LayerManager } from '#framework/LayerManager';
import { storedVolume } from '#framework/sound/storedSound';
import { type SettingConfig, SettingView } from '#setting/SettingView';
import { SwitchView } from '#setting/SwitchView';
import { uiConfig } from '#ui/uiConfig';

export class SettingController extends BaseController {
  constructor() {
    super();
    App.ViewManager.register(ViewConst.Setting, new SettingView(this, LayerManager.UI_Popup));
    App.ViewManager.register(ViewConst.Switch, new SwitchView(this, LayerManager.UI_Popup));
    const { SoundManager } = App;
    // init and the two volume setters can be passed bare because none of them uses `this`.
    this.registerFunc(GameConst.SETTING_INIT, this.init);
    this.registerFunc(GameConst.SETTING_BGMUSIC_ON, () => SoundManager.setBgOn(true));
    this.registerFunc(GameConst.SETTING_BGMUSIC_OFF, () => SoundManager.setBgOn(false));
    this.registerFunc(GameConst.SETTING_EFFECTMUSIC_ON, () => SoundManager.setEffectOn(true));
    this.registerFunc(GameConst.SETTING_EFFECTMUSIC_OFF, () => SoundManager.setEffectOn(false));
    this.registerFunc(GameConst.SETTING_BGMUSIC_VOLUME, this.setMusicVolume);
    this.registerFunc(GameConst.SETTING_EFFECTMUSIC_VOLUME, this.setEffectVolume);
  }

  private init(userInfo: unknown): void {
    // Only a missing key gives the default; an empty string that was stored is kept.
    const stored = (key: string, otherwise: string) => platform.storage.getItem(key) ?? otherwise;
    const config: SettingConfig = {
      bgMusicFlag: stored('bgMusicFlag', '1'),
      effectMusicFlag: stored('effectMusicFlag', '1'),
      musicVolume: storedVolume('musicVolume'),
      effectVolume: storedVolume('effectVolume'),
      lRotate: stored('lRotate', '0'),
    };
    // Storage is read again for each opening, so the window shows changes made since the last one.
    App.ViewManager.openWin(ViewConst.Setting, userInfo, config);
  }

  private setMusicVolume(percent: number): void {
    App.SoundManager.setBgVolume(store('musicVolume', percent));
  }

  private setEffectVolume(percent: number): void {
    const volume = store('effectVolume', percent);
    App.SoundManager.setEffectVolume(volume);
    // Interface sounds take their volume from uiConfig, so it has to change together with the
    // effects.
    uiConfig.soundVolume = volume;
  }
}

/** Keeps the whole percentage and gives it as 0 to 1. */
function store(key: 'musicVolume' | 'effectVolume', percent: number): number {
  // Rounding down comes before both uses, so the volume heard now equals the one read back later:
  // 37.8 is stored as '37' and returned as 0.37.
  const whole = Math.floor(percent);
  platform.storage.setItem(key, String(whole));
  return whole / 100;
}
