/*
 * Gives PlayerActWin the cmpBlackAct screen and makes its removal lift the block on the player.
 */
import { GameConst } from '#consts/GameConst';
import type { Id } from '#model/readRecord';
import { PlayerActWin } from '#social/chat/PlayerActWin';

export class BlackActWin extends PlayerActWin {
  protected readonly component = 'cmpBlackAct';

  protected remove(id: Id): void {
    this.applyFunc(GameConst.CHAT_UNBLACK, id);
  }
}
