/*
 * Shows a pack of diamonds with its price in real money, and leaves the view's wiring and the
 * order to GoodsWin. Opening fills the shared parts, then the price, and shows the window last. No
 * count is chosen here, so the inherited buy orders one.
 */
import { shortNumber } from '#display/texts';
import { GoodsWin } from '#growth/shop/GoodsWin';
import { realPrice } from '#growth/shop/price';
import type { ShopRow, ShopTab } from '#growth/shop/ShopRow';
import type { UserInfo } from '#model/UserInfo';
import type { NumberLike } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** A pack of diamonds, which costs real money. */
export class DiamondDetailWin extends GoodsWin {
  declare protected _view: ComponentMap['cmpSDiamondDetail'];

  protected override create(): ComponentMap['cmpSDiamondDetail'] {
    return createComponent('cmpSDiamondDetail');
  }

  override open(key: number, row: ShopRow, tab: ShopTab, userInfo: UserInfo, diamonds: NumberLike): void {
    this.openGoods(key, row, tab, userInfo, shortNumber(diamonds));
    this.showPrice(realPrice(row.price, ' '), '');
    this.showWin();
  }
}
