/*
 * Shows a window with three choices and a close button. Each choice sends its own type to the
 * Setting controller in SETTING_SWITCH_ACCOUNT, and the close button fades the window out.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { SwitchType } from '#consts/SwitchType';
import { BaseWin } from '#framework/BaseWin';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/**
 * `as const` keeps the button names literal, which lets get() below check them against the
 * component.
 */
const choices = [
  ['btnHigh', SwitchType.HIGH],
  ['btnMiddle', SwitchType.MIDDLE],
  ['btnLow', SwitchType.LOW],
] as const;

/** Offers three accounts to go on with. */
export class SwitchView extends BaseWin {
  declare protected _view: ComponentMap['cmpSwitch'];

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpSwitch');
    this._view.get('btnClose').onTap = () => this.hide();
    for (const [name, type] of choices) {
      // Sends the type and leaves the window open; only btnClose hides it here.
      this._view.get(name).onTap = () =>
        this.applyControllerFunc(ControllerConst.Setting, GameConst.SETTING_SWITCH_ACCOUNT, type);
    }
  }

  override open(key: number): void {
    super.open(key);
    this.showWin();
  }

  override hide(): void {
    this.hideWinAlphaTween(this._view, super.hide, this);
  }
}
