/*
 * Lists the herbs or pills on offer under the chosen tab and hands a tapped item on, together with
 * the balance, to the exchange window. After an exchange, applyMutation rewrites the held data
 * from the result, and list filters that data again, so a used-up item drops out without a new
 * load. The tribute button shows how many places are taken.
 */
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { readList, readText, readWhole } from '#model/readRecord';
import { GoodsListWin } from '#social/clan/goods/GoodsListWin';
import {
  isGiven,
  type RedeemResult,
  redeemableOf,
  type Stock,
  type StockItem,
  slotsText,
} from '#social/clan/warehouse/stock';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** What members have put up for contribution: herbs and pills. */
export class ClanWarehouseWin extends GoodsListWin<Stock, StockItem> {
  declare protected _view: ComponentMap['winClanWarehouse'];

  override initUI(): void {
    super.initUI();
    this._view.get('btnTribute').onTap = () => this.applyFunc(GameConst.CLAN_SHOW_TRIBUTE);
  }

  /** What was redeemed is gone at once, before the news comes. */
  applyMutation(result: RedeemResult): void {
    const id = readText(result.itemId);
    if (!id) return;
    const { contributionBalance, slotsUsed, slotCapacity } = result;
    const quality = readWhole(result.quality);
    // The same id can lie here in several qualities, so both must match; reading both sides the
    // same way lets 705101 equal '705101'.
    const items = readList(this.data.items).map((item) =>
      readText(item.itemId) === id && readWhole(item.quality) === quality ? withoutRedeemed(item, result) : item,
    );
    this.setData({ ...this.data, items, contributionBalance, slotsUsed, slotCapacity });
  }

  protected override create(): ComponentMap['winClanWarehouse'] {
    return createComponent('winClanWarehouse');
  }

  protected override list(): StockItem[] {
    // Whatever isn't the pill tab counts as herbs.
    const kind = this.tab === 'pill' ? EntityType.PILL : EntityType.HERB;
    return readList(this.data.items).filter(({ type, quantity }) => type === kind && readWhole(quantity) > 0);
  }

  protected override choose(item: StockItem): void {
    this.applyFunc(GameConst.CLAN_SHOW_REDEEM_DETAIL, item, this.balance);
  }

  protected override draw(): void {
    super.draw();
    this._view.get('btnTribute').title = slotsText(this.data);
  }
}

function withoutRedeemed(item: StockItem, result: RedeemResult): StockItem {
  const left = {
    quantity: readWhole(result.remainingStockQuantity),
    ownedQuantity: readWhole(result.playerItemQuantity),
  };
  // Without an allowance the quantity is the limit, so none is written here and the new quantity
  // goes on limiting.
  if (!isGiven(item.redeemableQuantity)) return { ...item, ...left };
  // An allowance of 7 less 3 redeemed leaves 4; the result stops at 0.
  return { ...item, ...left, redeemableQuantity: Math.max(0, redeemableOf(item) - readWhole(result.quantity)) };
}
