/*
 * Holds what the windows about one of the goods share: the view with its buttons, the goods on
 * show and the sending of an order. A subclass supplies the view through create, and its open
 * calls openGoods first, then showPrice and showWin. A tap on the buy button turns it off and
 * sends the order with the window's key, by which the receiver can find the window and turn the
 * button on again.
 */
import { GameConst } from '#consts/GameConst';
import { showThing } from '#display/thingHead';
import { BaseWin } from '#framework/BaseWin';
import { qualityOf, type ShopRow, type ShopTab } from '#growth/shop/ShopRow';
import type { UserInfo } from '#model/UserInfo';
import type { ComponentMap } from '#ui/ComponentMap.gen';

type Parts = ComponentMap['cmpSDiamondDetail'];

/** Base of the windows about one of the goods. The buy button rests from a tap until the answer. */
export abstract class GoodsWin extends BaseWin {
  declare protected _view: Parts;
  protected row!: ShopRow;
  protected userInfo!: UserInfo;
  private tab!: ShopTab;

  override initUI(): void {
    super.initUI();
    // create runs before the rest of a subclass's initUI, so it can't use fields which that sets.
    this._view = this.create();
    this._view.get('btnClose').onTap = () => this.hide();
    this._view.get('btnBuy').onTap = () => this.buy();
  }

  protected abstract create(): Parts;

  protected openGoods(key: number, row: ShopRow, tab: ShopTab, userInfo: UserInfo, have: string): void {
    super.open(key);
    // buy reads these at the tap, so an order is for the goods opened last.
    Object.assign(this, { row, tab, userInfo });
    const { _view } = this;
    const { name = '', desp = '' } = this.getGameObj(row.type, row.itemId);
    showThing(_view, { itemId: row.itemId, name, desp, quality: qualityOf(row) });
    _view.get('txtHave').text = have;
    // The window is used again for other goods, and an order for the former ones may have left the
    // button off.
    this.setBuyEnabled(true);
  }

  setBuyEnabled(isEnabled: boolean): void {
    this._view.get('btnBuy').enabled = isEnabled;
  }

  protected buy(count = 1): void {
    this.setBuyEnabled(false);
    const { type, itemId } = this.row;
    this.applyFunc(GameConst.SHOP_BUY_ITEM, this._key, this.tab, type, itemId, count);
  }

  /** An amount of the game's money, or a price in its own words. */
  protected showPrice(amount: string | number, icon: string): void {
    // Both ways of writing the price are set at each call, one shown and the other hidden, since
    // the last goods may have used the other way.
    const button = this._view.get('btnBuy');
    button.icon = icon;
    button.title = icon ? amount : '';
    button.get('icon').visible = button.get('title').visible = !!icon;
    button.get('txtTitle').visible = !icon;
    button.get('txtTitle').text = icon ? '' : amount;
  }
}
