/*
 * Ties the warehouse to the clan's controller: it registers the two windows, sets up the loading
 * of the stock, and answers the messages that open the list, open the exchange window and send the
 * exchange. The exchange window opens only over a shown list. A finished exchange is first worked
 * into that list, then the stock is asked for again, so the server's figures have the last word.
 */
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import { readText, readWhole } from '#model/readRecord';
import type { ClanController } from '#social/clan/ClanController';
import type { ClanLoad } from '#social/clan/requests/ClanLoad';
import { ClanRedeemDetailWin } from '#social/clan/warehouse/ClanRedeemDetailWin';
import { ClanWarehouseWin } from '#social/clan/warehouse/ClanWarehouseWin';
import type { RedeemResult, Stock, StockItem } from '#social/clan/warehouse/stock';

/** What members have put up for contribution. */
export class ClanWarehouse {
  readonly stock: ClanLoad<Stock>;

  constructor(private readonly clan: ClanController) {
    clan.addWindow(ViewConst.ClanWarehouse, ClanWarehouseWin);
    clan.addWindow(ViewConst.ClanRedeemDetail, ClanRedeemDetailWin);
    // The clan's own screen shows the balance that comes with it.
    this.stock = clan.load('listWarehouse', { window: ViewConst.ClanWarehouse, isShown: () => clan.isHere });
    clan.registerFunc(GameConst.CLAN_SHOW_WAREHOUSE, () => this.stock.open());
    clan.registerFunc(GameConst.CLAN_SHOW_REDEEM_DETAIL, this.showRedeemDetail, this);
    clan.registerFunc(GameConst.CLAN_REDEEM_WAREHOUSE_ITEM, this.redeemWarehouseItem, this);
  }

  private showRedeemDetail(item: StockItem, balance: number): void {
    if (readWhole(item.quantity) > 0 && App.ViewManager.isShow(ViewConst.ClanWarehouse))
      App.ViewManager.openWin(ViewConst.ClanRedeemDetail, item, balance);
  }

  private redeemWarehouseItem(item: StockItem, count: number): void {
    const itemId = readText(item.itemId);
    const quantity = readWhole(count);
    // An item without an id or a count that reads as 0 is dropped silently, and nothing is sent.
    if (!itemId || !quantity) return;
    this.clan.write<RedeemResult>(
      'redeemWarehouseItem',
      { itemId, quality: readWhole(item.quality, 1), quantity },
      {
        windows: [ViewConst.ClanRedeemDetail],
        done: (result) => {
          // The list may have been closed while waiting; the stock is renewed and the gain shown
          // all the same.
          App.ViewManager.getShown<ClanWarehouseWin>(ViewConst.ClanWarehouse)?.applyMutation(result);
          this.showNews();
          this.clan.showGain(item, quantity);
        },
        reload: () => this.showNews(),
        // Closes the window without renewing the stock, unlike the two callbacks above.
        reveal: () => App.ViewManager.close(ViewConst.ClanRedeemDetail),
      },
    );
  }

  private showNews(): void {
    App.ViewManager.close(ViewConst.ClanRedeemDetail);
    this.stock.renew();
  }
}
