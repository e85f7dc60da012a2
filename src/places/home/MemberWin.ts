/*
 * Shows people in a plain list with an exit button and no choice to make; the list handling comes
 * from MemberListWin.
 */
import { type Member, MemberListWin, showMember } from '#places/home/MemberListWin';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** The player's people. */
export class MemberWin extends MemberListWin {
  declare protected _view: ComponentMap['cmpMemberWin'];

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpMemberWin');
    this._view.get('btnExit').onTap = () => this.hide();
    // Looks the member up at drawing time, so one renderer serves whatever list `open` brings
    // later.
    this.list.render = (index, row) => showMember(row as ComponentMap['cmpMemberItem'], this.members[index]);
  }

  protected get list() {
    return this._view.get('listMember');
  }

  override open(key: number, members: Member[]): void {
    super.open(key);
    // Fills and sizes the window before it is shown.
    this.showMembers(members);
    this.showWin();
  }
}
