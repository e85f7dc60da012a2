/*
 * Keeps the full list of entries and shows the part that belongs to the chosen tab, in a grid
 * padded with empty places. Opening, changing the tab and refreshing all end in `filter`, which
 * derives the visible entries and the number of places from the full list. A tap on a filled place
 * picks one of four detail windows by the kind of entry.
 */
import { EntityType } from '#consts/EntityType';
import { ViewConst } from '#consts/ViewConst';
import { shortNumber } from '#display/texts';
import { UIUtils } from '#display/UIUtils';
import { App } from '#framework/App';
import { BaseWin } from '#framework/BaseWin';
import { type BagEntry, readRow } from '#growth/bag/BagRow';
import { BItemMDetail4UseWin } from '#growth/bag/BItemMDetail4UseWin';
import { readList, readText, readWhole } from '#model/readRecord';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** Places that are seen, also where nothing lies. */
const PLACES = 24;
/**
 * Must agree with the number of cells in a line of the list, since the place count is rounded up
 * to full lines.
 */
const COLUMNS = 4;

/**
 * Closed together before another one opens, so that two details don't lie on top of each other.
 */
const details = [
  ViewConst.BagItemMDetail,
  ViewConst.BagItemSDetail,
  ViewConst.BagItemMDetail4Use,
  ViewConst.BagRecipeInfo,
];

/** What the player has, in four compartments. */
export class BagWin extends BaseWin {
  static readonly BAG_ITEM = 'item';
  static readonly BAG_MATERIAL = 'material';
  static readonly BAG_PILL = 'pill';
  static readonly BAG_RECIPE = 'recipe';

  declare protected _view: ComponentMap['winBag'];
  /**
   * Everything that was handed in, of all tabs. `_items` is derived from it and is replaced by
   * `filter`, so changes belong here.
   */
  private _allItems: BagEntry[] = [];
  private _items: BagEntry[] = [];
  private _bagType = BagWin.BAG_ITEM;

  override initUI(): void {
    super.initUI();
    this._view = createComponent('winBag');
    this._view.get('btnCancel').onTap = () => this.hide();
    const tabs = this._view.get('cmpType');
    tabs.get('btnItem').onTap = () => this.showTab(BagWin.BAG_ITEM);
    tabs.get('btnMaterials').onTap = () => this.showTab(BagWin.BAG_MATERIAL);
    tabs.get('btnPill').onTap = () => this.showTab(BagWin.BAG_PILL);
    tabs.get('btnRecipe').onTap = () => this.showTab(BagWin.BAG_RECIPE);
    const list = this._view.get('listItems');
    // The list has more places than entries. From `_items.length` on, a place gets the empty cell,
    // and drawing and tapping have to check the same limit before they index `_items`.
    list.itemFor = (index) => (index < this._items.length ? 'cmpItemEquip112' : 'bagEmptyPlace');
    list.render = (index, cell) =>
      index < this._items.length && this.renderItem(this._items[index], cell as ComponentMap['cmpItemEquip112']);
    list.onItemTap = (index) => index < this._items.length && this.showDetail(this._items[index]);
  }

  override open(key: number, entries: BagEntry[]): void {
    super.open(key);
    this._allItems = readList(entries);
    // The tab control and the filter are set separately, so both have to be put back when the
    // window opens again.
    this._view.get('cmpType').pages('ctrlType').selectedIndex = 0;
    this.showTab(BagWin.BAG_ITEM);
    this.fadeIn();
  }

  /** After something has left the bag. The player stays where he is in it. */
  refreshItems(entries: BagEntry[]): void {
    this._allItems = readList(entries);
    this.filter();
  }

  /**
   * Scrolls to the top, unlike `refreshItems`, because a position in the former tab means nothing
   * in the new one.
   */
  private showTab(tab: string): void {
    this._bagType = tab;
    this._view.get('listItems').scrollTo(0);
    this.filter();
  }

  private filter(): void {
    // An entry without a `bag`, or with an unknown one, appears in none of the tabs but stays in
    // `_allItems`.
    this._items = this._allItems.filter(({ bag }) => bag === this._bagType);
    const { length } = this._items;
    const list = this._view.get('listItems');
    list.visible = length > 0;
    this._view.get('cmpNull').visible = !length;
    // No entries give 0 places, 5 give 24, and 25 give 28, which is seven full lines of four.
    // `_items` must be set before this, as the list's callbacks read it.
    list.count = length && Math.max(PLACES, Math.ceil(length / COLUMNS) * COLUMNS);
  }

  private renderItem(entry: BagEntry, cell: ComponentMap['cmpItemEquip112']): void {
    cell.icon = readText(entry.itemId);
    cell.get('txtVal').text = shortNumber(entry.val);
    UIUtils.setQualityBg(cell.get('imgBg'), readWhole(entry.quality, 1, 10));
  }

  /**
   * The order of the cases matters: a recipe is recognised by its type first, then items with a
   * pill effect by their id, and only the rest is divided by whether it stacks. The recipe window
   * gets `_allItems`, because the herbs it counts needn't be in the tab that is shown.
   */
  private showDetail(entry: BagEntry): void {
    const row = readRow(entry);
    for (const key of details) App.ViewManager.close(key);
    if (row.type === EntityType.RECIPE) App.ViewManager.openWin(ViewConst.BagRecipeInfo, row, this._allItems);
    else if (BItemMDetail4UseWin.isPillEffectItem(row.itemId))
      App.ViewManager.openWin(ViewConst.BagItemMDetail4Use, row);
    else App.ViewManager.openWin(row.overlap ? ViewConst.BagItemMDetail : ViewConst.BagItemSDetail, row);
  }
}
