/*
 * Fills in what the shared trade window leaves open for exchanging contribution for a warehouse
 * item: its screen, its confirming button, the limit on the count, and the controller message that
 * carries item and count away.
 */
import { GameConst } from '#consts/GameConst';
import { TradeWin } from '#social/clan/goods/TradeWin';
import { redeemableOf, type StockItem } from '#social/clan/warehouse/stock';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';
import type { UIButton } from '#ui/UIButton';

/** Gives contribution for what members have put up. */
export class ClanRedeemDetailWin extends TradeWin<StockItem> {
  declare protected _view: ComponentMap['winClanRedeemDetail'];

  protected override create(): ComponentMap['winClanRedeemDetail'] {
    return createComponent('winClanRedeemDetail');
  }

  protected override get button(): UIButton {
    return this._view.get('btnRedeem');
  }

  protected override get stock(): number {
    // This can be 0 while pieces lie in stock, as a given redeemableQuantity of 0 beats the
    // quantity.
    return redeemableOf(this.data);
  }

  protected override buy(count: number): void {
    this.applyFunc(GameConst.CLAN_REDEEM_WAREHOUSE_ITEM, this.data, count);
  }
}
