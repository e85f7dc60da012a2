/*
 * Shows the materials handed to open as a list and reports a tapped one, with its kind, through
 * COMPOSITE_SEL_ITEM. It doesn't close itself after a choice; the controller does that when it
 * handles the message.
 */
import { GameConst } from '#consts/GameConst';
import { setQualityBg } from '#display/qualities';
import { BaseWin } from '#framework/BaseWin';
import type { RawItem } from '#growth/composite/CompositeController';
import { readWhole } from '#model/readRecord';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** The stones or books that can go into a fusion. */
export class CompositeRawWin extends BaseWin {
  declare protected _view: ComponentMap['cmpCompositeRaw'];

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpCompositeRaw');
    this._view.get('btnClose').onTap = () => this.hide();
  }

  override open(key: number, items: RawItem[], kind: string): void {
    super.open(key);
    this._view.get('imgNull').visible = !items.length;
    const list = this._view.get('listItem');
    // The index fits because the rows below are made from the same array; sorting or filtering
    // just one of them would pick the wrong material.
    list.onItemTap = (index) => this.applyFunc(GameConst.COMPOSITE_SEL_ITEM, items[index], kind);
    list.showRows('cmpPropItem', items, (cell, { itemId, lv, quality }) => {
      cell.icon = itemId;
      cell.get('txtVal').text = `${lv}级`;
      setQualityBg(cell.get('imgBg'), readWhole(quality, 1, 10));
    });
    this.showWin();
  }
}
