import { shortNumber } from '#display/texts';
import { UIUtils } from '#display/UIUtils';
import { readText, readWhole } from '#model/readRecord';
import { FacilityWin } from '#social/clan/FacilityWin';
import { describeGoods, type Goods } from '#social/clan/goods/goods';
import type { ComponentMap } from '#ui/ComponentMap.gen';

/** How far its foot stands below the middle of the stage: two rows of the list behind it stay in view. */
const FOOT = 448;

/** Tells what some goods are, over the window that lists them, and offers to do something with them. */
export abstract class GoodsDetailWin<Item extends Goods> extends FacilityWin<Item> {
  declare protected _view: ComponentMap['clanDeal'];
  protected override readonly hidesOnTapBeside = false;
  /** The goods behind it can be read. */
  protected override readonly secondShade = 0.42;

  override initUI(): void {
    super.initUI();
    this._view = this.create();
    this._view.get('btnClose').onTap = () => this.hide();
  }

  override open(key: number, item: Item, ...more: unknown[]): void {
    super.open(key, item, ...more);
    this._view.y += FOOT - this._view.height / 2;
  }

  protected abstract create(): ComponentMap['clanDeal'];

  /** How many there are, beside their name. */
  protected abstract get have(): unknown;

  protected get itemName(): string {
    return describeGoods(this.data).name;
  }

  protected draw(): void {
    const { _view, data } = this;
    const quality = readWhole(data.quality, 1, 10);
    _view.get('imgHead').color = UIUtils.getQualityColor(quality)!;
    UIUtils.setQualityBg(_view.get('itemFrame'), quality);
    _view.get('loadIcon').src = readText(data.itemId);
    _view.get('txtName').text = this.itemName;
    _view.get('txtName').color = UIUtils.getQualityColor(quality)!;
    _view.get('txtDesp').text = describeGoods(data).desp;
    _view.get('txtHave').text = shortNumber(readWhole(this.have));
  }
}
