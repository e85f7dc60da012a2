/*
 * Lists the drugs that the player can use and hands the tapped one to the controller by item id
 * and value. Each opening binds the tap to the array it was given, so rows and items share their
 * index. Hiding empties the list.
 */
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { BaseWin } from '#framework/BaseWin';
import { parseRecord } from '#framework/parseRecord';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** A drug that the player has. */
export interface UsableItem {
  itemId: number | string;
  /** How many. */
  val: number;
  /**
   * Goes to the controller together with itemId when the item is used.
   */
  itemVal: number;
  inUse: number;
  coinType: string;
  price: number;
  /** A JSON text with further fields. */
  params: string;
}

export class UseItemWin extends BaseWin {
  declare protected _view: ComponentMap['cmpUseByType'];

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpUseByType');
    this._view.get('btnClose').onTap = () => this.hide();
  }

  override open(key: number, items: UsableItem[]): void {
    super.open(key);
    const list = this._view.get('listItem');
    list.onItemTap = (index) => this.useItem(items[index]);
    // The callback gets the cell first, showItem the item first.
    list.showRows('cmpItemVal', items, (cell, item) => this.showItem(item, cell));
    this.showWin();
  }

  override hide(): void {
    this._view.get('listItem').count = 0;
    super.hide();
  }

  /**
   * params is taken out of the item, so the cell's data holds its parsed fields instead of the raw
   * text. They are spread last and win over fields of the same name: '{"cd":8}' adds cd: 8.
   */
  private showItem({ params, ...item }: UsableItem, cell: ComponentMap['cmpItemVal']): void {
    const { name, desp } = this.getGameObj(EntityType.DRUG, item.itemId);
    cell.icon = this.getPackageRes(String(item.itemId));
    cell.get('txtVal').text = item.val;
    cell.data = { ...item, name, desp, ...parseRecord(params) };
  }

  private useItem({ itemId, itemVal }: UsableItem): void {
    this.applyFunc(GameConst.COMMON_PRE_USE_ITEM, itemId, itemVal);
    this.hide();
  }
}
