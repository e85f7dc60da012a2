import { fitToText } from '#display/fitToText';
import { BaseWin } from '#framework/BaseWin';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** A message with one button, which closes the window or calls back. */
export class AlertWin extends BaseWin {
  declare protected _view: ComponentMap['cmpAlertWin'];

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpAlertWin');
  }

  /** With a callback the window stays open, above all others, until its key is closed. */
  override open(key: number, btnTitle: string, text: string, callback?: (() => void) | null, thisObj?: unknown): void {
    super.open(key);
    this._view.get('txtTitle').text = this.getGameUI('common', 'tips');
    this._view.get('txtDesp').text = text;
    fitToText(this._view);
    const button = this._view.get('btnExcute');
    button.title = btnTitle;
    if (callback) button.tapOnce(() => callback.call(thisObj));
    else button.onTap = () => this.hide();
    this.showWin();
    if (callback) this.stayOnTop();
  }
}
