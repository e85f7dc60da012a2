/*
 * Lists the adventurers, one row each, with name, level and city. The rows are filled from the
 * records given to `open`; a tap on a row's button sends only the id, and the controller fetches
 * the details anew.
 */
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { nameOf } from '#display/texts';
import { BasePanel } from '#framework/BasePanel';
import type { Adventurer } from '#growth/venture/Adventurer';
import { readList, readText, readWhole } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

export class VentureView extends BasePanel {
  declare protected _view: ComponentMap['panelVenture'];
  protected override background = 'default_bg';

  override initUI(): void {
    super.initUI();
    this._view = createComponent('panelVenture');
    this._view.get('btnBack').onTap = () => this.applyFunc(GameConst.VENTURE_TO_HOME);
  }

  override open(_userInfo: UserInfo, adventurers: Adventurer[]): void {
    super.open();
    this._view.get('listVenture').showRows('cmpVentureItem', readList(adventurers), (row, one) => this.show(row, one));
    // Comes last, when the rows are already in place.
    this.applyFunc(GameConst.VENTURE_INITED);
  }

  override close(...args: unknown[]): void {
    // Empties the list before the panel closes, so no rows of these adventurers remain for the
    // next opening.
    this._view.get('listVenture').count = 0;
    super.close(...args);
  }

  private show(row: ComponentMap['cmpVentureItem'], { id, itemId, lv, cityId }: Adventurer): void {
    const kind = nameOf(EntityType.PARTNER, readText(itemId));
    // Both labels show the same text, since the record has no name of its own.
    row.get('txtName').text = kind;
    row.get('txtKind').text = kind;
    row.get('txtLv').text = `${readWhole(lv)}级`;
    row.get('txtCity').text = nameOf(EntityType.CITY, readText(cityId));
    row.get('btnInfo').onTap = () => this.applyFunc(GameConst.VENTURE_SHOW_INFO, id);
  }
}
