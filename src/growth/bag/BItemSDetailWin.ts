/*
 * Shows a single piece on sale. The inherited setSellInfo runs first, because the page is chosen
 * by the price: without one the offer turns to 'refused'.
 */
import { SaleWin } from '#growth/bag/SaleWin';
import type { Answer } from '#net/Answer';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** A single piece. */
export class BItemSDetailWin extends SaleWin {
  declare protected _view: ComponentMap['cmpBItemSDetail'];

  protected override create(): ComponentMap['cmpBItemSDetail'] {
    return createComponent('cmpBItemSDetail');
  }

  override setSellInfo(offer?: Answer | null): void {
    super.setSellInfo(offer);
    if (!this._price) this._view.pages('offer').selectedPage = 'refused';
  }
}
