/*
 * Shows a form for a clan's name and description beside its fixed price, and hands both texts as
 * typed to whatever is registered under CLAN_CREATE.
 */
import { GameConst } from '#consts/GameConst';
import { BaseWin } from '#framework/BaseWin';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

const PRICE = 10_000;

/** Founds a clan. The server judges name and description. */
export class CreateClanWin extends BaseWin {
  declare protected _view: ComponentMap['winCreateClan'];

  override initUI(): void {
    super.initUI();
    this._view = createComponent('winCreateClan');
    const create = this._view.get('btnCreate');
    create.get('txtVal').text = PRICE;
    create.onTap = () =>
      this.applyFunc(GameConst.CLAN_CREATE, this._view.get('txtName').text, this._view.get('txtDesp').text);
  }

  override open(key: number): void {
    super.open(key);
    // Both fields are emptied on opening, or a text from an earlier visit could still stand in
    // them.
    this._view.get('txtName').text = '';
    this._view.get('txtDesp').text = '';
    this.showWin(true);
  }
}
