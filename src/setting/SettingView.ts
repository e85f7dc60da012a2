/*
 * Shows the volumes and the version, and turns what the player does into messages. Sliders and the
 * logout button are wired once, when the window is built, while the slider values are set at every
 * opening from the config the controller passes. The window itself neither stores nor applies a
 * volume.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { App } from '#framework/App';
import { BaseWin } from '#framework/BaseWin';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** The stored settings, or their defaults. Volumes are percentages. */
export interface SettingConfig {
  bgMusicFlag: string;
  effectMusicFlag: string;
  /**
   * On the sliders' scale: 37 here is 0.37 for the sound manager.
   */
  musicVolume: number;
  effectVolume: number;
  lRotate: string;
}

/** The settings window. Its messages name their controller: the hub may have made the window. */
export class SettingView extends BaseWin {
  declare protected _view: ComponentMap['cmpSetting'];

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpSetting');
    const { Setting, Dispatch } = ControllerConst;
    this._view.get('slidMusic').onChange = (value) =>
      this.applyControllerFunc(Setting, GameConst.SETTING_BGMUSIC_VOLUME, value);
    this._view.get('slidEffect').onChange = (value) =>
      this.applyControllerFunc(Setting, GameConst.SETTING_EFFECTMUSIC_VOLUME, value);
    this._view.get('btnLogout').onTap = () => this.applyControllerFunc(Dispatch, GameConst.DISPATCH_TO_LOGOUT);
    // Read once, so the global data must be loaded before the window is built.
    this._view.get('txtVer').text = App.GlobalData.version;
  }

  override open(key: number, _userInfo: unknown, config: SettingConfig): void {
    super.open(key);
    this._view.get('slidMusic').value = config.musicVolume;
    this._view.get('slidEffect').value = config.effectVolume;
    this.showWin(true);
  }

  override hide(): void {
    // super.hide is handed over as the callback of the fade, with `this` so that it keeps its
    // object. Calling it directly would skip the fade.
    this.hideWinAlphaTween(this._view, super.hide, this);
  }
}
