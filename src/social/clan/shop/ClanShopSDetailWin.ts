/*
 * Shows one special offer and either a button to buy it or one that says why not. Balance and
 * status are handed over on opening, and `draw` decides by them. A tap on the buy button doesn't
 * buy yet: it applies the function that asks for confirmation.
 */
import { GameConst } from '#consts/GameConst';
import { readWhole } from '#model/readRecord';
import { GoodsDetailWin } from '#social/clan/goods/GoodsDetailWin';
import { fullGoodsName } from '#social/clan/goods/goods';
import type { OfferStatus, ShopItem } from '#social/clan/shop/wares';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** A special offer: a bundle, as a whole or not at all. */
export class ClanShopSDetailWin extends GoodsDetailWin<ShopItem> {
  declare protected _view: ComponentMap['winClanShopSDetail'];
  private balance = 0;
  private status: OfferStatus = 'UNAVAILABLE';

  override initUI(): void {
    super.initUI();
    this._view.get('btnBuy').onTap = () => this.applyFunc(GameConst.CLAN_CONFIRM_SHOP_ITEM, this.data);
  }

  override open(key: number, item: ShopItem, balance: number, status: OfferStatus = 'UNAVAILABLE'): void {
    // Set before the base class opens the window, so that a drawing on the way already finds them.
    Object.assign(this, { balance, status });
    super.open(key, item);
  }

  protected override create(): ComponentMap['winClanShopSDetail'] {
    return createComponent('winClanShopSDetail');
  }

  protected override get itemName(): string {
    return fullGoodsName(this.data);
  }

  protected override get have(): unknown {
    return this.data.ownedQuantity;
  }

  protected override draw(): void {
    super.draw();
    const { _view, data, status } = this;
    // A missing price becomes NaN, which no balance reaches: such goods can't be bought.
    const isAffordable = this.balance >= Number(data.totalPrice ?? Number.NaN);
    const isOffered = isAffordable && status === 'ELIGIBLE';
    _view.get('txtVal').text = `×${readWhole(data.quantity, 1)}`;
    _view.get('btnBuy').visible = isOffered;
    _view.get('btnBuy').enabled = !this.isBusy;
    _view.get('btnBuy').title = readWhole(data.totalPrice);
    _view.get('btnSellOut').visible = !isOffered;
    // Lack of points comes first, even if the offer is unavailable as well. Of the other reasons
    // only COOLDOWN has words of its own; TENURE_NOT_MET and UNAVAILABLE share theirs.
    _view.get('btnSellOut').title = isAffordable ? (status === 'COOLDOWN' ? '冷却中' : '暂不可用') : '贡献不足';
  }
}
