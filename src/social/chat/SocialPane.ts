import { type Person, showPersonRow } from '#display/personRow';
import type { ComponentMap } from '#ui/ComponentMap.gen';

/** A friend or a blocked player, as the server lists him. */
export interface SocialRow extends Person {
  /** Time of the newest message between him and the player. */
  lastChat?: string;
  /** False when a friend has said something that the player hasn't seen. */
  read?: boolean;
}

interface Actions {
  chat: (friend: SocialRow) => void;
  remove: (player: SocialRow) => void;
  meet: (player: SocialRow) => void;
}

/** The list of friends, or that of blocked players. */
export class SocialPane {
  constructor(
    private readonly parts: ComponentMap['cmpSocial'],
    private readonly actions: Actions,
  ) {}

  show(players: SocialRow[], isFriends: boolean): void {
    const list = this.parts.get('listItem');
    if (isFriends)
      list.showRows('cmpFriendBar', players, (row, friend, index) => this.renderFriend(row, friend, index));
    else list.showRows('cmpBlackBar', players, (row, player, index) => this.renderItem(row, player, index));
  }

  private renderFriend(row: ComponentMap['cmpFriendBar'], friend: SocialRow, index: number): void {
    this.renderItem(row, friend, index);
    const isUnread = friend.read === false;
    if (isUnread) row.pages('row').selectedPage = 'unread';
    row.get('imgTip').visible = isUnread;
    row.get('btnChat').onTap = () => this.actions.chat(friend);
    row.get('cmpHead').onTap = () => this.actions.meet(friend);
  }

  private renderItem(row: ComponentMap['cmpBlackBar'], player: SocialRow, index: number): void {
    showPersonRow(row, player, index);
    row.get('btnRm').onTap = () => this.actions.remove(player);
  }
}
