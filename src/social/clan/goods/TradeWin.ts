/*
 * Lets the player pick a count of one ware and pay for it with contribution. Opening takes the
 * balance, from which the highest affordable count follows; the picker then runs from 1 to that
 * count and the button shows the total price. Subclasses supply the view, the button, the stock
 * limit and the purchase itself.
 */
import { shortNumber } from '#display/texts';
import { readWhole } from '#model/readRecord';
import type { NumberLike } from '#rules/toNumber';
import { CountPicker } from '#social/clan/goods/CountPicker';
import { GoodsDetailWin } from '#social/clan/goods/GoodsDetailWin';
import type { Goods } from '#social/clan/goods/goods';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import type { UIButton } from '#ui/UIButton';

/** Goods that contribution buys. */
export interface Ware extends Goods {
  unitPrice?: NumberLike;
  /** How many the player has. */
  ownedQuantity?: NumberLike;
}

/** Buys as many of something as the player chooses. */
export abstract class TradeWin<Item extends Ware> extends GoodsDetailWin<Item> {
  declare protected _view: ComponentMap['clanTrade'];
  private balance = 0;
  private picker!: CountPicker;

  override initUI(): void {
    super.initUI();
    this.picker = new CountPicker(this._view.get('cmpVal'));
    this.button.onTap = () => {
      // A tap does nothing while the window is busy or the picked count is 0.
      if (!this.isBusy && this.picker.count) this.buy(this.picker.count);
    };
  }

  override open(key: number, item: Item, balance: number): void {
    // Must precede both the opening and the picker, since the limit is worked out from it.
    this.balance = balance;
    super.open(key, item);
    this.picker.begin(this.most, 1, (count) => {
      // The button carries the total: 3 pieces at 20 each show 60.
      this.button.title = count * this.price;
    });
  }

  override close(...args: unknown[]): void {
    this.picker.stop();
    super.close(...args);
  }

  protected abstract override create(): ComponentMap['clanTrade'];

  protected abstract get button(): UIButton;

  /** How many the player may have, whatever they cost. */
  protected abstract get stock(): number;

  protected abstract buy(count: number): void;

  protected override get have(): unknown {
    return this.data.ownedQuantity;
  }

  protected override draw(): void {
    super.draw();
    const isOffered = this.most > 0;
    this._view.get('txtPrice').text = shortNumber(this.price);
    this._view.get('btnSellOut').visible = !isOffered;
    // Nobody gets his own goods, however much he has.
    this._view.get('btnSellOut').title = this.stock ? '贡献不足' : '不可兑换';
    this.button.visible = isOffered;
    this.button.enabled = this.picker.enabled = isOffered && !this.isBusy;
  }

  private get price(): number {
    return readWhole(this.data.unitPrice);
  }

  private get most(): number {
    // With a balance of 250, a price of 60 and a stock of 10, 250 / 60 rounds down to 4, so 4 is
    // the limit; with a stock of 2 it is 2. A price of 0 gives 0 instead of a division by zero,
    // and the ware then counts as not on offer.
    return this.price ? Math.min(this.stock, Math.floor(this.balance / this.price)) : 0;
  }
}
