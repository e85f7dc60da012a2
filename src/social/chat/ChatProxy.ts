/*
 * Turns five server pushes into calls of registered functions, handing each payload on unchanged;
 * ChatController holds the handlers.
 */
import { GameConst } from '#consts/GameConst';
import { BaseProxy } from '#framework/BaseProxy';
import type { ServerChatMsg } from '#model/ChatMsgInfo';
import type { FromPlayer } from '#social/chat/messages';

/** Hands on what others say, and what they do about friendship. */
export class ChatProxy extends BaseProxy {
  /**
   * These are fields, not arrows written inside detectPomeloMsg, so that repeated calls give
   * listen the same function objects.
   */
  private readonly onChat = (message: ServerChatMsg) => this.applyFunc(GameConst.CHAT_GET_MSG, message);
  private readonly onFriended = (push: FromPlayer) => this.applyFunc(GameConst.CHAT_FRIENDED, push);
  private readonly onUnFriended = (push: FromPlayer) => this.applyFunc(GameConst.CHAT_UNFRIENDED, push);
  private readonly onBlacked = (push: FromPlayer) => this.applyFunc(GameConst.CHAT_BLACKED, push);
  private readonly onUnBlacked = (push: FromPlayer) => this.applyFunc(GameConst.CHAT_UNBLACKED, push);

  /**
   * Runs more than once in a session, so it should do nothing but listen.
   */
  override detectPomeloMsg(): void {
    this.listen('onChat', this.onChat);
    this.listen('onFriended', this.onFriended);
    this.listen('onUnFriended', this.onUnFriended);
    this.listen('onBlacked', this.onBlacked);
    this.listen('onUnBlacked', this.onUnBlacked);
  }
}
