/*
 * Lets the player choose how many of one thing to buy, and shows the total as he does. Opening
 * fills the shared parts and starts the stepper at 1; the stepper reports each count to showTotal,
 * and buy orders the count it has then. The most he may choose is the smallest of 99, what his
 * money pays for and what the limit leaves. It is worked out anew at each use, as the balance may
 * change while the window is open.
 */
import { CoinType } from '#consts/CoinType';
import { paces, Stepper } from '#display/Stepper';
import { shortNumber } from '#display/texts';
import { GoodsWin } from '#growth/shop/GoodsWin';
import { coinIcons, limitText, realPrice, walletOf } from '#growth/shop/price';
import { isSoldOut, leftOf, type ShopRow, type ShopTab } from '#growth/shop/ShopRow';
import type { UserInfo } from '#model/UserInfo';
import type { NumberLike } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

const MOST = 99;
const TOO_MANY = 8016;
const NO_GOLD = 8003;
const NO_DIAMONDS = 8004;

/** One of the goods, and how many of it the player wants. */
export class ItemDetailWin extends GoodsWin {
  declare protected _view: ComponentMap['cmpSItemDetail'];
  private stepper!: Stepper;

  override initUI(): void {
    super.initUI();
    const buttons = this._view.get('cmpBuyVal');
    this.stepper = Stepper.on(buttons, paces.buy);
    buttons.get('btnMin').onTap = () => this.choose(1);
    buttons.get('btnMax').onTap = () => this.choose(this.most);
  }

  protected override create(): ComponentMap['cmpSItemDetail'] {
    return createComponent('cmpSItemDetail');
  }

  override open(key: number, row: ShopRow, tab: ShopTab, userInfo: UserInfo, have: NumberLike): void {
    this.openGoods(key, row, tab, userInfo, shortNumber(have));
    const isOut = isSoldOut(row);
    this._view.get('txtLimit').text = limitText(row);
    this._view.get('btnBuy').visible = !isOut;
    this._view.get('btnSellOut').visible = isOut;
    // Goods that don't stack are bought one at a time. Without the buttons the count stays at the
    // 1 chosen below.
    this._view.get('cmpBuyVal').visible = row.overlap && !isOut;
    this.choose(1);
    this.showWin();
  }

  override close(...args: unknown[]): void {
    // A held button may still be counting, so the stepper stops before the window goes.
    this.stepper.stop();
    super.close(...args);
  }

  /** How many the player can pay for and may have; 0 when it isn't even one. */
  private get most(): number {
    return Math.min(MOST, this.affordable, leftOf(this.row));
  }

  private get affordable(): number {
    const { coin, price } = this.row;
    // Rounds down: 1000 diamonds at 400 each pay for 2. Without a price only the 99 remains as a
    // bound here.
    return price ? Math.floor(walletOf(this.userInfo, coin) / price) : MOST;
  }

  private choose(count: number): void {
    // The Max button passes a count of 0 when the player can't pay for one. The lower end then
    // drops to 0 so that it can show, while the upper end stays at 1. With 1000 diamonds and a
    // price of 5000, Max shows 0 and Min goes back to 1.
    this.stepper.begin({
      least: Math.min(1, count),
      most: Math.max(1, this.most),
      count,
      show: (chosen) => this.showTotal(chosen),
      exceed: (wanted) => {
        // Gold may have come in since.
        this.stepper.most = Math.max(1, this.most);
        // Capped at 99, so that whoever has money for more gets no tip: a wish for 100 becomes 99,
        // which is not above the most.
        this.explain(Math.min(MOST, wanted));
      },
    });
  }

  /** Says why there can't be so many. */
  private explain(wanted: number): void {
    if (wanted <= this.most) return;
    // When both the limit and the money fall short, the tip names the limit.
    if (wanted > leftOf(this.row)) this.showTipByCode(TOO_MANY);
    else this.showTipByCode(this.row.coin === CoinType.DIAMOND ? NO_DIAMONDS : NO_GOLD);
  }

  private showTotal(count: number): void {
    const { coin, price } = this.row;
    const icon = coinIcons[coin] ?? '';
    this.showPrice(icon ? shortNumber(count * price) : realPrice(count * price), icon);
  }

  protected override buy(): void {
    super.buy(this.stepper.count);
  }
}
