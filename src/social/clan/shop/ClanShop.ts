/*
 * Ties the clan's shop together: it registers the windows, the load for the stock and the
 * functions by which the windows call back. Opening loads the stock into the shop window; a tap on
 * goods comes back here and opens one of two detail windows. A purchase goes out as a write, its
 * result is applied to the shop window at once, and the stock is then loaded again.
 */
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import { readText, readWhole } from '#model/readRecord';
import type { ClanController } from '#social/clan/ClanController';
import { fullGoodsName } from '#social/clan/goods/goods';
import type { ClanLoad } from '#social/clan/requests/ClanLoad';
import { ClanShopDetailWin } from '#social/clan/shop/ClanShopDetailWin';
import { ClanShopSDetailWin } from '#social/clan/shop/ClanShopSDetailWin';
import { ClanShopWin } from '#social/clan/shop/ClanShopWin';
import { isSpecial, type OfferStatus, type ShopData, type ShopItem } from '#social/clan/shop/wares';

const { ClanShop: SHOP, ClanShopDetail, ClanShopSDetail, ClanShopConfirm } = ViewConst;

/** What the clan itself sells for contribution. */
export class ClanShop {
  private readonly wares: ClanLoad<ShopData>;

  constructor(private readonly clan: ClanController) {
    clan.addWindow(SHOP, ClanShopWin);
    clan.addWindow(ClanShopDetail, ClanShopDetailWin);
    clan.addWindow(ClanShopSDetail, ClanShopSDetailWin);
    clan.addConfirmation(ClanShopConfirm);
    this.wares = clan.load('getClanShop', { window: SHOP });
    clan.registerFunc(GameConst.CLAN_SHOW_SHOP, () => this.wares.open());
    clan.registerFunc(GameConst.CLAN_REFRESH_SHOP, () => this.wares.refresh());
    clan.registerFunc(GameConst.CLAN_SHOW_SHOP_DETAIL, this.showShopDetail, this);
    clan.registerFunc(GameConst.CLAN_SHOW_SHOP_S_DETAIL, this.showShopSDetail, this);
    clan.registerFunc(GameConst.CLAN_CONFIRM_SHOP_ITEM, this.confirmShopItem, this);
    clan.registerFunc(GameConst.CLAN_BUY_SHOP_ITEM, this.buyShopItem, this);
  }

  /**
   * Does nothing once the shop is gone, so that no detail opens without it.
   */
  private showShopDetail(item: ShopItem, balance: number): void {
    if (App.ViewManager.isShow(SHOP)) App.ViewManager.openWin(ClanShopDetail, item, balance);
  }

  /**
   * The status goes along because the detail window doesn't work it out itself.
   */
  private showShopSDetail(item: ShopItem, balance: number, status?: OfferStatus): void {
    if (App.ViewManager.isShow(SHOP)) App.ViewManager.openWin(ClanShopSDetail, item, balance, status);
  }

  private confirmShopItem(item: ShopItem): void {
    if (!isSpecial(item) || !App.ViewManager.isShow(ClanShopSDetail)) return;
    // The price is that of the whole bundle: 400 points for 5 pieces, bought as a count of 1.
    const trade = `您将使用${readWhole(item.totalPrice)}个贡献点兑换${readWhole(item.quantity, 1)}个${fullGoodsName(item)}`;
    const text = `${trade}；特供商品在7天内只能兑换一次，确认兑换吗？`;
    this.clan.confirm(ClanShopConfirm, '兑换', text, () => this.buyShopItem(item, 1));
  }

  private buyShopItem(item: ShopItem, count: number): void {
    const [productKey, version] = [readText(item.productKey), readText(item.version)];
    // An offer goes out as one bundle, whatever count the caller gives. Without a key, a version
    // or a count nothing is sent.
    const quantity = isSpecial(item) ? 1 : readWhole(count);
    if (!productKey || !version || !quantity) return;
    this.clan.write<ShopData>(
      'buyClanShopItem',
      { productKey, channel: readText(item.channel), version, quantity },
      {
        windows: [ClanShopDetail, ClanShopSDetail],
        done: (result) => {
          // Shows balance and cooldown without waiting for the load that follows; skipped if the
          // shop has been closed meanwhile.
          App.ViewManager.getShown<ClanShopWin>(SHOP)?.applyPurchase(result);
          this.showNews();
          // One bundle of 5 gains 5 pieces; of other goods the player gains the count he bought.
          this.clan.showGain(item, isSpecial(item) ? readWhole(item.quantity, 1) : quantity);
        },
        reload: () => this.showNews(),
        reveal: () => this.closeDetails(),
      },
    );
  }

  private showNews(): void {
    // The details go first: they still hold goods with the price and version from before.
    this.closeDetails();
    this.wares.renew();
  }

  private closeDetails(): void {
    App.ViewManager.close(ClanShopDetail);
    App.ViewManager.close(ClanShopSDetail);
  }
}
