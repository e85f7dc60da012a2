/*
 * Shows the rivals to choose from, with the player's total and tickets, and lets one challenge
 * through at a time. The first tap on a challenge button locks the buttons of all rows and sends
 * the rival on. They stay locked until release is called from outside or the window is opened
 * again.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { shortNumber } from '#display/texts';
import { BaseWin } from '#framework/BaseWin';
import type { UserInfo } from '#model/UserInfo';
import { type Rival, showFace } from '#places/homeland/ArenaWin';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** Whom the player may challenge in the arena. */
export class OppoWin extends BaseWin {
  declare protected _view: ComponentMap['cmpArenaOppo'];
  /** One has been chosen. */
  private _enteringArena = false;

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpArenaOppo');
    this._view.get('btnClose').onTap = () => this.hide();
    this._view.get('btnRefresh').onTap = () => this.applyFunc(GameConst.HOMELAND_REFRESH_OPPO);
  }

  /**
   * The parameters with an underscore aren't used, but they hold the places of those after them.
   */
  override open(
    key: number,
    _userInfo: UserInfo,
    rivals: Rival[],
    _medal: number,
    total: number,
    _rank: number,
    ticket: number,
  ): void {
    super.open(key);
    // The window may have been left with a choice still pending; its buttons would then do nothing
    // on this visit.
    this.release();
    this._view.get('txtTotal').text = shortNumber(total);
    this._view.get('txtTicket').text = shortNumber(ticket);
    this.loadList(rivals);
    this.showWin(true);
  }

  loadList(rivals: Rival[]): void {
    this._view.get('listItem').showRows('cmpArenaRival', rivals, (row, rival) => this.renderRival(row, rival));
    this._view.get('listItem').scrollTo(0);
  }

  /** The server has answered, or won't. */
  release(): void {
    this._enteringArena = false;
  }

  private renderRival(row: ComponentMap['cmpArenaRival'], rival: Rival): void {
    const { id, total, name } = rival;
    showFace(row, rival);
    row.get('cmpAvatar').onTap = () =>
      this.applyControllerFunc(ControllerConst.Common, GameConst.COMMON_SHOW_SOCIAL_INFO, id);
    row.get('btnVs').onTap = () => {
      if (this._enteringArena) return;
      // Set before the message goes out, so that a release during its handling isn't overwritten
      // afterwards.
      this._enteringArena = true;
      this.applyFunc(GameConst.HOMELAND_SHOW_ARENA_INIT, id, total, name);
    };
  }
}
