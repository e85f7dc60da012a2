/*
 * Gives each chat message a typed signature by merging its GameConst key into the framework's
 * `Messages` interface. Wishes about friends take an optional callback for the outcome, while the
 * pushes about another player carry no more than his id. Nothing here exists at run time.
 */
import type { GameConst } from '#consts/GameConst';
import type { ServerChatMsg } from '#model/ChatMsgInfo';
import type { Id } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';

/** Hears what has come of a wish about a friendship; `isFriend` is null while it hasn't changed. */
export type FriendCallback = (isDone: boolean, isFriend: boolean | null, id: Id) => void;

/** What the button of a message is about. */
export interface Deed {
  /**
   * Not typed, so it has to be checked before it is used; the other fields may be missing too.
   */
  code?: unknown;
  id?: Id;
  name?: string;
  charId?: Id;
}

/** The push about somebody who has done something. */
export interface FromPlayer {
  from: Id;
}

/**
 * Declaration merging: a key declared again elsewhere must have the identical type, or the
 * compiler rejects it.
 */
declare module '#framework/Messages' {
  interface Messages {
    [GameConst.CHAT_INIT]: (userInfo: UserInfo) => void;
    [GameConst.CHAT_INITED]: (channel: string | undefined, friendName: string) => void;
    [GameConst.CHAT_SHOW]: () => void;
    [GameConst.CHAT_REQ_MSG]: (channel: string, page: number, friendName?: string) => void;
    [GameConst.CHAT_REQ_FRIENDLIST]: (page?: number) => void;
    [GameConst.CHAT_REQ_BLACKLIST]: () => void;
    [GameConst.CHAT_SNED_MSG]: (channel: string, text: string) => void;
    [GameConst.CHAT_GET_MSG]: (message: ServerChatMsg) => void;
    /**
     * `receiver` travels beside the callback, apart from it; whoever needs no outcome gives just
     * the id.
     */
    [GameConst.CHAT_FRIEND]: (id: Id, name?: string, callback?: FriendCallback, receiver?: unknown) => void;
    [GameConst.CHAT_UNFRIEND]: (id: Id, name?: string, callback?: FriendCallback, receiver?: unknown) => void;
    [GameConst.CHAT_BLACK]: (id: Id, name?: string) => void;
    [GameConst.CHAT_UNBLACK]: (id: Id, name?: string) => void;
    [GameConst.CHAT_SHOW_FRIEND_ACT]: (player: { id: Id }) => void;
    [GameConst.CHAT_SHOW_BLACK_ACT]: (player: { id: Id }) => void;
    [GameConst.CHAT_FRIENDED]: (push: FromPlayer) => void;
    [GameConst.CHAT_UNFRIENDED]: (push: FromPlayer) => void;
    [GameConst.CHAT_BLACKED]: (push: FromPlayer) => void;
    [GameConst.CHAT_UNBLACKED]: (push: FromPlayer) => void;
    [GameConst.CHAT_RECONNECT_PROXY]: () => void;
    /**
     * The message's own `id` may be missing, but `data` may not.
     */
    [GameConst.CHAT_GO]: (message: { id?: number | string; data: Deed }) => void;
  }
}
