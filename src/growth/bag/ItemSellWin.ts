/*
 * Lets the player choose a count, shows the total on the sell button, and sends item and count to
 * the controller. The button is disabled by the tap and enabled again from outside through
 * `setSellEnabled`, once the request has ended. Each opening resets count, price and button, and
 * closing stops the stepper.
 */
import { CoinType } from '#consts/CoinType';
import { paces, Stepper } from '#display/Stepper';
import { shortNumber } from '#display/texts';
import { showThing } from '#display/thingHead';
import { BaseWin } from '#framework/BaseWin';
import type { StoreRow } from '#growth/bag/BagView';
import { saleMessages } from '#growth/bag/saleMessages';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** How many of something the player sells, for half of its price. */
export class ItemSellWin extends BaseWin {
  declare protected _view: ComponentMap['cmpBItemSell'];
  private stepper!: Stepper;

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpBItemSell');
    this._view.get('txtTitle').text = this.getGameUI('bag', 'labSellItem');
    this._view.get('btnClose').onTap = () => this.hide();
    this.stepper = Stepper.on(this._view.get('cmpBuyVal'), paces.buy);
  }

  override open(key: number, row: StoreRow): void {
    super.open(key);
    // Rounded up for one piece before it is multiplied: a price of 7 gives 4, so three pieces show
    // 12, not 11.
    const price = Math.ceil(row.price / 2);
    const button = this._view.get('btnSell');
    showThing(this._view, { ...row, quality: 1 });
    this._view.get('txtVal').text = shortNumber(row.val);
    // With a single piece there is nothing to choose.
    this._view.get('cmpBuyVal').visible = row.val > 1;
    button.icon = row.coinType === CoinType.DIAMOND ? 'iconDiamond' : 'iconGold';
    this.stepper.begin({
      most: Math.max(1, row.val),
      show: (count) => (button.get('txtVal').text = shortNumber(count * price)),
    });
    // A former opening may have ended while its button was still disabled.
    this.setSellEnabled(true);
    button.onTap = () => {
      // Disabled before the message goes out, so that a second tap can't send the same sale twice.
      this.setSellEnabled(false);
      this.applyFunc(saleMessages.sell, row.itemId, this.stepper.count);
    };
    this.showWin();
  }

  override close(...args: unknown[]): void {
    this.stepper.stop();
    super.close(...args);
  }

  setSellEnabled(isEnabled: boolean): void {
    this._view.get('btnSell').enabled = isEnabled;
  }
}
