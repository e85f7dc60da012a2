/*
 * Creates its component when the interface is set up and shows it on opening, without filling in
 * any text of its own.
 */
import { BaseWin } from '#framework/BaseWin';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** Words about an item. Nothing makes this window. */
export class ItemDespWin extends BaseWin {
  declare protected _view: ComponentMap['cmpItemDesp'];

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpItemDesp');
  }

  override open(key: number): void {
    super.open(key);
    this.showWin(true);
  }
}
