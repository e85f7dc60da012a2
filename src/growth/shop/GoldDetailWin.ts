import { ItemDetailWin } from '#growth/shop/ItemDetailWin';

/** A pack of gold. There is no end to them. */
export class GoldDetailWin extends ItemDetailWin {
  override initUI(): void {
    super.initUI();
    this._view.get('labLimit').visible = this._view.get('txtLimit').visible = false;
  }
}
