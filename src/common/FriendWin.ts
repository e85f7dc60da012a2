/*
 * Lists friends in rows, or shows a notice when there are none. The kind of act given at opening
 * decides whether the rows can be tapped: only for an assignment does a tap send the partner and
 * the chosen friend onwards.
 */
import { GameConst } from '#consts/GameConst';
import { PartnerActType } from '#consts/PartnerActType';
import { type Person, showPersonRow } from '#display/personRow';
import { BaseWin } from '#framework/BaseWin';
import type { JoinerInfo } from '#model/JoinerInfo';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** The player's friends, to one of whom a partner may go. */
export class FriendWin extends BaseWin {
  declare protected _view: ComponentMap['cmpFriendWin'];

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpFriendWin');
    this._view.get('btnClose').onTap = () => this.hide();
  }

  override open(key: number, partner: JoinerInfo, friends: Person[], act: PartnerActType): void {
    super.open(key);
    const isLent = act === PartnerActType.ASSIGN;
    if (isLent) this._view.get('txtTitle').text = this.getGameUI('partner', 'assign');
    this._view.get('txtNull').visible = !friends.length;
    const list = this._view.get('listFriends');
    // The handler is set to null for other acts, so a row never keeps one from an earlier
    // assignment. The id is sent as a string, and a missing name as an empty one.
    list.showRows('cmpFriendItem', friends, (row, friend, index) => {
      showPersonRow(row, friend, index);
      row.get('btnAct').onTap = isLent
        ? () => this.applyFunc(GameConst.COMMON_ASSIGN, partner, String(friend.id), friend.name ?? '')
        : null;
    });
    list.scrollTo(0);
    this.showWin(true);
  }
}
