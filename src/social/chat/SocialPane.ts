import { type Person, showPersonRow } from '#display/personRow';
import { ticker } from '#engine/Ticker';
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

const HOP = { height: 4, everyMs: 1200, most: 3 };

/** The list of friends, or that of blocked players. */
export class SocialPane {
  constructor(
    private readonly parts: ComponentMap['cmpSocial'],
    private readonly actions: Actions,
  ) {}

  /** The bubbles of friends who have written hop while the player may see them. */
  set isMoving(isMoving: boolean) {
    if (isMoving) ticker.add(this.hop);
    else ticker.remove(this.hop);
  }

  show(players: SocialRow[], isFriends: boolean): void {
    const list = this.parts.get('listItem');
    if (isFriends)
      list.showRows('cmpFriendBar', players, (row, friend, index) => this.renderFriend(row, friend, index));
    else list.showRows('cmpBlackBar', players, (row, player, index) => this.renderItem(row, player, index));
  }

  private readonly hop = (now: number): void => {
    const list = this.parts.get('listItem');
    const { index: top } = list.topRow;
    const lift = HOP.height * Math.max(0, Math.sin((2 * Math.PI * (now % HOP.everyMs)) / HOP.everyMs));
    for (let row = top; row < top + HOP.most; row++) {
      const bubble = list.cellAt(row)?.find('imgTip');
      if (bubble) bubble.y = bubble.placement!.y! - lift;
    }
  };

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
