/*
 * Shows one row from the bag screen with its count, and offers it for sale. The row arrives with
 * each opening, while the component, its title and its close button are set up once in `initUI`.
 */
import { shortNumber } from '#display/texts';
import { showThing } from '#display/thingHead';
import { BaseWin } from '#framework/BaseWin';
import type { StoreRow } from '#growth/bag/BagView';
import { saleMessages } from '#growth/bag/saleMessages';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** Something from the screen of the bag. */
export class ItemDetailWin extends BaseWin {
  declare protected _view: ComponentMap['cmpBItemDetail'];

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpBItemDetail');
    this._view.get('txtTitle').text = this.getGameUI('bag', 'txtItemDetailWinTitle');
    this._view.get('btnClose').onTap = () => this.hide();
  }

  override open(key: number, row: StoreRow): void {
    super.open(key);
    // Rows of this screen carry no declared quality, so a fixed 1 is given, after the spread so
    // that it wins.
    showThing(this._view, { ...row, quality: 1 });
    this._view.get('txtVal').text = shortNumber(row.val);
    // Set anew at each opening, since the handler has to carry the current row.
    this._view.get('btnSell').onTap = () => this.applyFunc(saleMessages.offer, row);
    this.showWin();
  }
}
