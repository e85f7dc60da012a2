/*
 * Sells common goods by the piece: the count is left to the base class, and the purchase to the
 * function registered for it, which gets goods and count.
 */
import { GameConst } from '#consts/GameConst';
import { fullGoodsName } from '#social/clan/goods/goods';
import { TradeWin } from '#social/clan/goods/TradeWin';
import type { ShopItem } from '#social/clan/shop/wares';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';
import type { UIButton } from '#ui/UIButton';

const MOST = 9999;

/** Buys what the clan always sells. */
export class ClanShopDetailWin extends TradeWin<ShopItem> {
  declare protected _view: ComponentMap['winClanShopDetail'];
  /**
   * A fixed ceiling, not one read from the goods. The balance can set a lower one: 500 points at
   * 20 each allow 25.
   */
  protected override readonly stock = MOST;

  protected override create(): ComponentMap['winClanShopDetail'] {
    return createComponent('winClanShopDetail');
  }

  protected override get button(): UIButton {
    return this._view.get('btnBuy');
  }

  protected override get itemName(): string {
    return fullGoodsName(this.data);
  }

  protected override buy(count: number): void {
    this.applyFunc(GameConst.CLAN_BUY_SHOP_ITEM, this.data, count);
  }
}
