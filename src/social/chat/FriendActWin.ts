/*
 * Gives the one-button window its friend component and turns a tap into the CHAT_UNFRIEND function
 * with the player's id.
 */
import { GameConst } from '#consts/GameConst';
import type { Id } from '#model/readRecord';
import { PlayerActWin } from '#social/chat/PlayerActWin';

export class FriendActWin extends PlayerActWin {
  protected readonly component = 'cmpFriendAct';

  protected remove(id: Id): void {
    this.applyFunc(GameConst.CHAT_UNFRIEND, id);
  }
}
