/*
 * Shows the age notice from its layout; the close button hides the window, and no answer is passed
 * on to a controller.
 */
import { BaseWin } from '#framework/BaseWin';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

export class AgeConfirmWin extends BaseWin {
  declare protected _view: ComponentMap['cmpAgeWin'];

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpAgeWin');
    this._view.get('btnClose').onTap = () => this.hide();
  }

  override open(key: number): void {
    super.open(key);
    this.showWin();
  }
}
