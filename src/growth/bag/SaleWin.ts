import { CoinType } from '#consts/CoinType';
import { GameConst } from '#consts/GameConst';
import { shortNumber } from '#display/texts';
import { showThing } from '#display/thingHead';
import { BaseWin } from '#framework/BaseWin';
import type { BagRow } from '#growth/bag/BagRow';
import type { Answer } from '#net/Answer';
import { toNumber } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';

/** Base of the windows about something from the bag, which the player may sell. */
export abstract class SaleWin extends BaseWin {
  declare protected _view: ComponentMap['bagDetail'];
  protected _data!: BagRow;
  /** 0 until there is an offer. */
  protected _price = 0;

  override initUI(): void {
    super.initUI();
    this._view = this.create();
    this._view.get('btnClose').onTap = () => this.hide();
    this._view.get('btnSell').onTap = () => this.sell();
  }

  protected abstract create(): ComponentMap['bagDetail'];

  /** How many the player wants to part with. */
  protected get count(): number {
    return 1;
  }

  override open(key: number, row: BagRow): void {
    super.open(key);
    this._data = row;
    this._price = 0;
    showThing(this._view, { ...row, name: this.nameOf(row) });
    this._view.get('txtVal').text = shortNumber(row.val);
    this._view.pages('offer').selectedPage = 'none';
    this.setSellEnabled(true);
    this.begin();
    this.applyFunc(GameConst.BAG_REQ_SELL_ITEM, row, this);
    this.fadeIn();
  }

  protected nameOf({ name }: BagRow): string {
    return name;
  }

  /** Before the offer is asked for. */
  protected begin(): void {}

  /** The price of one, its coin, and how many can be sold. None, or no price, is for what can't be sold. */
  setSellInfo(offer?: Answer | null): void {
    this._price = Math.max(0, toNumber(offer?.price));
    this._view.pages('offer').selectedPage = this._price ? 'sale' : 'none';
    if (!offer || !this._price) return;
    const icon = toNumber(offer.coin) === CoinType.DIAMOND ? 'iconDiamond' : 'iconGold';
    this._view.get('imgCoin').src = icon;
    this._view.get('txtPrice').text = shortNumber(this._price);
    this._view.get('btnSell').icon = icon;
    this.showTotal();
  }

  protected showTotal(): void {
    this._view.get('btnSell').get('txtVal').text = shortNumber(this.count * this._price);
  }

  /** The button rests from a tap until the answer. */
  setSellEnabled(isEnabled: boolean): void {
    this._view.get('btnSell').enabled = isEnabled;
  }

  protected sell(): void {
    if (this._price <= 0) return;
    this.setSellEnabled(false);
    this.applyFunc(GameConst.BAG_SELL_ITEM, this._data, this.count, this._key);
  }
}
