/*
 * Shows a plain member two tabs, the events and the members. Each row but the player's own offers
 * a spar and either befriending or unfriending, which go to other controllers. The answer about a
 * friendship comes back through a callback that marks the member in the list and redraws it.
 */
import { ChallengeType } from '#consts/ChallengeType';
import { ClanRole } from '#consts/ClanRole';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import { readText } from '#model/readRecord';
import { toNumber } from '#rules/toNumber';
import { EventTab } from '#social/clan/event/EventTab';
import type { HallTab } from '#social/clan/hall/HallTab';
import { HallWin } from '#social/clan/hall/HallWin';
import { isSelf, showMember } from '#social/clan/hall/members';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** The hall as a plain member sees it: he spars with the others and makes friends. */
export class ClanHallSWin extends HallWin {
  /**
   * Declared ahead of the tabs, whose initialiser reads it; fields are set in the order in which
   * they stand.
   */
  protected override readonly events = new EventTab((message, isFirst) => this.applyFunc(message, isFirst));
  protected override readonly tabs: Record<string, HallTab> = {
    event: this.events,
    member: {
      count: () => this.members.length,
      itemFor: () => 'cmpClanMemberItemS',
      render: (index, row) => this.renderMember(row as ComponentMap['cmpClanMemberItemS'], index),
    },
  };

  override initUI(): void {
    super.initUI();
    this._view = createComponent('winClanHallS');
    // Needs the view from the line before, as it hangs its handlers on the list, the tab strip and
    // the quit button.
    this.prepare();
  }

  override close(...args: unknown[]): void {
    // The question whether to leave mustn't outlive the hall that asked it.
    App.ViewManager.close(ViewConst.ClanQuitConfirm);
    super.close(...args);
  }

  protected override farewell() {
    const { joined, role } = this.membership;
    // Null hides the quit button. That covers a role that has changed under the open hall, until
    // the other hall replaces this one.
    return joined === true && toNumber(role) === ClanRole.MEMBER ? 'leave' : null;
  }

  private renderMember(row: ComponentMap['cmpClanMemberItemS'], index: number): void {
    const member = this.members[index];
    showMember(row, member, index);
    const isOther = !isSelf(member, this.membership);
    const person = [readText(member.playerId), readText(member.playerName)] as const;
    row.get('btnFight').visible = isOther;
    // A missing mark counts as no friend, so exactly one of the two friendship buttons shows for
    // everyone else.
    row.get('btnFriend').visible = isOther && member.isFriend !== true;
    row.get('btnUnFriend').visible = isOther && member.isFriend === true;
    row.get('btnFight').onTap = () =>
      this.applyControllerFunc(
        ControllerConst.Dispatch,
        GameConst.DISPATCH_SHOW_CHALLENGE_INIT,
        ...person,
        ChallengeType.CLAN_SPAR,
      );
    // Builds the tap handler for either message; both share one callback, which learns from its
    // arguments how things now stand.
    const befriend = (message: number) => () =>
      this.applyControllerFunc(ControllerConst.Chat, message, ...person, this.onFriendship);
    row.get('btnFriend').onTap = befriend(GameConst.CHAT_FRIEND);
    row.get('btnUnFriend').onTap = befriend(GameConst.CHAT_UNFRIEND);
  }

  /** An application that was only sent says nothing of a friendship yet. */
  private readonly onFriendship = (isDone: boolean, isFriend?: boolean, id?: string): void => {
    if (isDone !== true || typeof isFriend !== 'boolean') return;
    // Looked up by id in the present list, since it may have been loaded anew between the tap and
    // the answer.
    for (const member of this.members) if (readText(member.playerId) === readText(id)) member.isFriend = isFriend;
    this.redraw('member');
  };
}
