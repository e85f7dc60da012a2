/*
 * Shows one pack with its name, limit, price and contents. initUI builds the view and wires the
 * close button; open then fills it for the pack at hand and shows it last. Buying isn't done here:
 * a tap sends a message with the window's key, the tab and the pack's id.
 */
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { showRewardCells } from '#display/rewardList';
import { nameOf, shortNumber } from '#display/texts';
import { BaseWin } from '#framework/BaseWin';
import { limitText } from '#growth/shop/price';
import type { ShopRow, ShopTab } from '#growth/shop/ShopRow';
import type { BonusItem } from '#model/BonusItem';
import type { UserInfo } from '#model/UserInfo';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** A pack and what is in it. Nothing opens it yet. */
export class GiftDetailWin extends BaseWin {
  declare protected _view: ComponentMap['cmpSGiftDetail'];

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpSGiftDetail');
    this._view.get('btnClose').onTap = () => this.hide();
  }

  /**
   * The contents come as a list of their own and aren't read from the pack's row.
   */
  override open(key: number, _userInfo: UserInfo, tab: ShopTab, pack: ShopRow, contents: BonusItem[]): void {
    super.open(key);
    const button = this._view.get('btnBuy');
    this._view.get('txtName').text = nameOf(EntityType.GIFT, pack.itemId);
    this._view.get('txtLimit').text = limitText(pack);
    button.icon = 'iconDiamond';
    button.title = shortNumber(pack.price);
    // Set at each opening, because the handler holds on to the tab and pack it was made with. If
    // it were set once in initUI, there would be no pack yet to order.
    button.onTap = () => this.applyFunc(GameConst.SHOP_BUY_ITEM, this._key, tab, EntityType.GIFT, pack.itemId, 1);
    showRewardCells(this._view.get('listItem'), contents);
    this.showWin();
  }
}
