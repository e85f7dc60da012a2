/*
 * Fills a goods window whose kinds, goods and tap action come from a subclass. Opening stores the
 * data and picks the material tab if there is a tab strip; each draw then asks list() for the open
 * tab's goods and keeps them in items. The list's callbacks look goods up in that array by index,
 * so items and the list's count must change together.
 */
import { shortNumber } from '#display/texts';
import { readWhole } from '#model/readRecord';
import type { NumberLike } from '#rules/toNumber';
import { FacilityWin } from '#social/clan/FacilityWin';
import { type Goods, showGoods } from '#social/clan/goods/goods';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import type { PageController } from '#ui/PageController';
import type { UIComponent } from '#ui/UIComponent';

export type GoodsCell = ComponentMap['cmpItemProp112'];

/** Lists some of the clan's goods, under a tab for each kind or without any, with the contribution that the player has. */
export abstract class GoodsListWin<
  Data extends { contributionBalance?: NumberLike },
  Item extends Goods,
> extends FacilityWin<Data> {
  declare protected _view: ComponentMap['clanGoodsList'];
  protected items: Item[] = [];

  override initUI(): void {
    super.initUI();
    this._view = this.create();
    const list = this._view.get('listItems');
    list.render = (index, cell) => this.showItem(cell as GoodsCell, this.items[index]);
    list.onItemTap = (index) => this.choose(this.items[index], index);
    if (this.tabs) this.tabs.onChange = () => this.showTab();
  }

  override open(key: number, data: Data, ...more: unknown[]): void {
    // Set first, so that whatever draws during the opening reads the new balance and not that of
    // the last one.
    this.data = data;
    if (this.tabs) this.tabs.selectedPage = 'material';
    super.open(key, data, ...more);
    this._view.get('listItems').scrollTo(0);
  }

  protected abstract create(): ComponentMap['clanGoodsList'];

  /** What the open tab lists. */
  protected abstract list(): Item[];

  protected abstract choose(item: Item, index: number): void;

  protected get tab(): string {
    // Empty when the view has no tab strip, so a list() that asks for the tab must cope with that.
    return this.tabs?.selectedPage ?? '';
  }

  protected get balance(): number {
    return readWhole(this.data.contributionBalance);
  }

  protected showTab(): void {
    this._view.get('listItems').scrollTo(0);
    this.draw();
  }

  protected draw(): void {
    // Replaced before the count is set, because rendering a row reads this array.
    this.items = this.list();
    const list = this._view.get('listItems');
    list.count = this.items.length;
    list.visible = this.items.length > 0;
    this._view.get('cmpNull').visible = !this.items.length;
    this._view.get('cmpPurse').get('txtVal').text = shortNumber(this.balance);
  }

  protected showItem(cell: GoodsCell, item: Item): void {
    showGoods(cell, item);
  }

  private get tabs(): PageController | undefined {
    return this._view.find<UIComponent>('cmpType')?.pages('ctrlType');
  }
}
