/*
 * Lists the opponents whom the player may challenge and passes his choice on to the Dispatch
 * controller. Opening fills one row for each record, and each row wires its own avatar and button.
 * Choosing somebody doesn't close the window, while closing it withdraws the choice. The fields of
 * a record are optional, so they go through reading helpers before they are shown.
 */
import { ChallengeType } from '#consts/ChallengeType';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { type PartnerRecord, showPartnerCell } from '#display/partnerCell';
import { shortNumber } from '#display/texts';
import { UIUtils } from '#display/UIUtils';
import { App } from '#framework/App';
import { BaseWin } from '#framework/BaseWin';
import type { Handler } from '#framework/Messages';
import { type Id, readList, readText, readWhole } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import { type NumberLike, toNumber } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

interface Opponent extends PartnerRecord {
  id?: Id;
  name?: string;
  total?: NumberLike;
  joiners?: PartnerRecord[] | null;
}

/**
 * The places for partners in a row, filled from the first one on; joiners beyond the third aren't
 * shown.
 */
const PARTNERS = ['cmp1', 'cmp2', 'cmp3'] as const;

/** Whom the player may challenge today. */
export class ChallengeWin extends BaseWin {
  /**
   * Only narrows the type. A real field would be set up anew after the base constructor and lose
   * whatever that had put there.
   */
  declare protected _view: ComponentMap['cmpChallengeWin'];

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpChallengeWin');
    this._view.get('btnClose').onTap = () => this.hide();
    this._view.get('btnRefresh').onTap = () => this.dispatch(GameConst.DISPATCH_REFRESH_CHALLENGE_WIN);
  }

  override open(key: number, userInfo: UserInfo, opponents: Opponent[]): void {
    super.open(key);
    this.loadList(opponents);
    this._view.get('cmpTotal').get('txtTotal').text = shortNumber(userInfo.total);
    this.showWin(true);
  }

  /**
   * The new want outdates the check held by whoever is preparing the fight. Its own check is
   * dropped, so nothing here waits for the opponent.
   */
  override hide(): void {
    // Whoever closes the list before the opponent has come doesn't want to fight him any more.
    App.ViewManager.want(ViewConst.ChallengeInit);
    super.hide();
  }

  /**
   * Can be called again while the window is open: the rows, the scroll position and the label for
   * an empty list are all set anew.
   */
  loadList(opponents: Opponent[]): void {
    const list = this._view.get('listItem');
    list.showRows('cmpChallengeItem', readList(opponents), (row, opponent) => this.renderOpponent(row, opponent));
    list.scrollTo(0);
    // Read after showRows, so that the count is that of the new rows.
    this._view.get('labEmpty').visible = !list.count;
  }

  private renderOpponent(row: ComponentMap['cmpChallengeItem'], opponent: Opponent): void {
    const { id, itemId, type, lv, quality, total } = opponent;
    const name = readText(opponent.name);
    row.get('txtName').text = name;
    row.get('cmpTotal').get('txtTotal').text = shortNumber(total);

    const avatar = row.get('cmpAvatar');
    avatar.icon = `avatar${readText(itemId)}`;
    avatar.get('loadJob').src = readText(type);
    avatar.get('txtLv').text = `${readWhole(lv, 1)}级`;
    UIUtils.setQualityBg(avatar.get('loadBg'), toNumber(quality));
    avatar.onTap = () => this.applyControllerFunc(ControllerConst.Common, GameConst.COMMON_SHOW_SOCIAL_INFO, id);

    const joiners = readList(opponent.joiners);
    for (const [index, slot] of PARTNERS.entries()) {
      const cell = row.get(slot);
      // Set both ways, so that a row filled again keeps no partner of another opponent. With two
      // joiners the indices 0 and 1 are below 2, so cmp1 and cmp2 are seen and cmp3 is hidden.
      cell.visible = index < joiners.length;
      // A hidden cell has no record at its index.
      if (cell.visible) showPartnerCell(cell, joiners[index]);
    }
    // The list stays until both sides cover it: it goes with the scene.
    row.get('btnChallenge').onTap = () =>
      this.dispatch(GameConst.DISPATCH_SHOW_CHALLENGE_INIT, id, name, ChallengeType.DAILY);
  }

  /**
   * The arguments are typed by the message's handler, so a wrong one doesn't compile. Within this
   * method Id is the message's number and hides the imported Id of a record.
   */
  private dispatch<Id extends number>(message: Id, ...args: Parameters<Handler<Id>>): void {
    this.applyControllerFunc(ControllerConst.Dispatch, message, ...args);
  }
}
