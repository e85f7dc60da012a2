import { ChatUtils } from '#framework/ChatUtils';
import { LangResService } from '#framework/LangResService';
import { type Id, readText } from '#model/readRecord';
import type { ComponentMap } from '#ui/ComponentMap.gen';

/** A friend or a blocked player, as the server lists him. */
export interface SocialRow {
  id: Id;
  name?: string;
  head?: Id;
  lv?: number;
  online?: number;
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
  private rows: SocialRow[] = [];
  private isFriends = true;

  constructor(
    private readonly parts: ComponentMap['cmpSocial'],
    private readonly actions: Actions,
  ) {
    const list = parts.get('listItem');
    list.itemFor = () => (this.isFriends ? 'cmpFriendBar' : 'cmpBlackBar');
    list.render = (index, row) => this.renderItem(index, row);
  }

  get count(): number {
    return this.rows.length;
  }

  show(rows: SocialRow[], isFriends: boolean): void {
    this.rows = rows;
    this.isFriends = isFriends;
    this.parts.get('listItem').count = rows.length;
  }

  private renderItem(index: number, row: ComponentMap['cmpBlackBar']): void {
    const player = this.rows[index];
    const isOnline = Number(player.online) === 1;
    const isUnread = this.isFriends && player.read === false;
    row.pages('row').selectedPage = isUnread ? 'unread' : index % 2 ? 'odd' : 'even';
    row.pages('presence').selectedPage = isOnline ? 'online' : 'offline';
    const head = row.get('cmpHead');
    head.get('loadAvatar').src = `avatar${readText(player.head)}`;
    head.greyed = !isOnline;
    head.onTap = this.isFriends ? () => this.actions.meet(player) : null;
    row.get('txtName').text = ChatUtils.formatReceived(player.name);
    row.get('txtLv').text = `${readText(player.lv)}级`;
    row.get('txtOnline').text = LangResService.getGameUI('common', isOnline ? 'online' : 'offline');
    row.get('btnRm').onTap = () => this.actions.remove(player);
    if (row.label !== 'cmpFriendBar') return;
    const friend = row as ComponentMap['cmpFriendBar'];
    friend.get('imgTip').visible = isUnread;
    friend.get('btnChat').onTap = () => this.actions.chat(player);
  }
}
