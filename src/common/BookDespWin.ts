/*
 * Explains a skill book by naming the book, the skill it raises and the level reached. All texts
 * are filled in on each `open`, before the window is shown.
 */
import { EntityType } from '#consts/EntityType';
import { nameOf } from '#display/texts';
import { BaseWin } from '#framework/BaseWin';
import { parseRecord } from '#framework/parseRecord';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

export interface Book {
  itemId: string;
  /** The level to which it raises a skill. */
  lv: number;
  /** A JSON text that names the skill as `itemId`. */
  params: string;
}

const BEST_LV = 3;
const [GREEN, BLUE] = [0x009900, 0x19609e];

/** What a skill book teaches. */
export class BookDespWin extends BaseWin {
  declare protected _view: ComponentMap['cmpBookDesp'];

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpBookDesp');
    this._view.get('txtTitle').text = this.getGameUI('common', 'tips');
  }

  override open(key: number, { itemId, lv, params }: Book): void {
    super.open(key);
    // The record's own `itemId` is the book; the skill is found only inside the JSON of `params`,
    // so the two names are looked up under different entity types.
    const skill = nameOf(EntityType.SKILL, String(parseRecord(params).itemId));
    this._view.get('txtName').text = nameOf(EntityType.BOOK, itemId);
    // Green is for level 3 exactly, blue for any other level.
    this._view.get('txtName').color = lv === BEST_LV ? GREEN : BLUE;
    this._view.get('cmpItem').icon = this.getPackageRes(itemId);
    this._view.get('txtLv').text = `${lv}级`;
    this._view.get('txtDesp').text = `将${skill}提升到${lv}级`;
    this.showWin(true);
  }
}
