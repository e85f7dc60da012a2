/*
 * Shows a recipe, whether the player owns it, its price and the herbs it takes. Opening fills the
 * shared parts, puts the sold-out button in place of the buy button for an owner, and hands the
 * herbs to HerbTrip. The window's height then follows the length of that list.
 */
import { type HerbNeed, HerbTrip } from '#common/HerbTrip';
import { shortNumber } from '#display/texts';
import { UIUtils } from '#display/UIUtils';
import { GoodsWin } from '#growth/shop/GoodsWin';
import { coinIcons } from '#growth/shop/price';
import { qualityOf, type ShopRow, type ShopTab } from '#growth/shop/ShopRow';
import type { UserInfo } from '#model/UserInfo';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

const HEIGHT = 640;
const LIST_HEIGHT = 250;

/** A recipe with the herbs that it needs, and the way to each of them. */
export class RecipeDetailWin extends GoodsWin {
  declare protected _view: ComponentMap['cmpSRecipeDetail'];
  private herbs!: HerbTrip;

  override initUI(): void {
    super.initUI();
    // Needs the view, which super.initUI has just made.
    this.herbs = new HerbTrip(this, this._view.get('cmpHerbs'));
  }

  protected override create(): ComponentMap['cmpSRecipeDetail'] {
    return createComponent('cmpSRecipeDetail');
  }

  override open(
    key: number,
    row: ShopRow,
    tab: ShopTab,
    userInfo: UserInfo,
    isOwned: boolean,
    herbs: HerbNeed[],
  ): void {
    const { _view } = this;
    this.openGoods(key, row, tab, userInfo, this.getGameUI('common', isOwned ? 'owned' : 'notOwned'));
    _view.get('itemFrame').color = UIUtils.getQualityColor(qualityOf(row))!;
    _view.get('btnBuy').visible = !isOwned;
    _view.get('btnSellOut').visible = isOwned;
    const icon = coinIcons[row.coin] ?? '';
    this.showPrice(icon ? shortNumber(row.price) : row.price, icon);
    // herbs.show fills the list and returns its height. A list of 100 is 150 short of 250, so the
    // window shrinks from 640 to 490; with 250 or more it keeps its full height.
    _view.height = HEIGHT - Math.max(0, LIST_HEIGHT - this.herbs.show(herbs));
    this.showWin();
  }

  override close(...args: unknown[]): void {
    // Clears the herbs before the window goes, so that a way asked for earlier doesn't carry the
    // player off once he has closed it.
    this.herbs.clear();
    super.close(...args);
  }
}
