import type { ChatMsgType } from '#consts/ChatMsgType';
import { JobStatus } from '#consts/JobStatus';
import { MsgStyle } from '#consts/MsgStyle';
import { SysBool } from '#consts/SysBool';
import { UIUtils } from '#display/UIUtils';
import { platform } from '#engine/platform';
import { App } from '#framework/App';
import { ChatUtils } from '#framework/ChatUtils';
import type { UserInfo } from '#model/UserInfo';

/** A chat message as the server sends it. */
export interface ServerChatMsg {
  id: number | string;
  from: string;
  fromId: number | string;
  sendDate: string;
  msg: string;
  /** The server's number for the channel. */
  type: number | string;
  style: MsgStyle;
  status?: JobStatus | null;
  head: number | string;
  lv: number;
}

/** One line of the chat. */
export class ChatMsgInfo {
  /** None while the message is pending. */
  id?: number | string;
  from = '';
  fromId: number | string = '';
  /** Local time as "yyyyMMddhhmmss". */
  sendDate = '';
  /** The text; for a preset or action message the body that `ChatUtils.getPreSetMsg` reads. */
  msg = '';
  /** None for a channel that the game doesn't know. */
  type?: ChatMsgType;
  isMe: SysBool = SysBool.FALSE;
  style: MsgStyle = MsgStyle.RAW;
  /** Done once the player has taken the message's action. */
  status: JobStatus = JobStatus.INIT;
  head: number | string = '';
  lv = 0;
  /** The player's own line, shown until the server's copy of it arrives. */
  pending = false;

  static createMsg(userInfo: UserInfo, message: ServerChatMsg): ChatMsgInfo {
    const { id, from, fromId, sendDate, msg, type, style, status, head, lv } = message;
    return Object.assign(new ChatMsgInfo(), {
      id,
      from,
      fromId,
      sendDate,
      msg,
      type: ChatUtils.getClientType(type),
      isMe: String(fromId) === String(userInfo.id) ? SysBool.TRUE : SysBool.FALSE,
      style,
      status: status ?? JobStatus.INIT,
      head,
      lv,
    });
  }

  /** The text must be the one that was sent: by it the server's copy is recognised. */
  static createSelfMsg(userInfo: UserInfo, channel: ChatMsgType, text: string): ChatMsgInfo {
    return Object.assign(new ChatMsgInfo(), {
      from: userInfo.playerName,
      fromId: userInfo.id,
      sendDate: App.DateUtils.format(new Date(platform.wallClock()), 'yyyyMMddhhmmss'),
      msg: text,
      type: channel,
      isMe: SysBool.TRUE,
      head: UIUtils.getEffectivePlayerHead(userInfo),
      lv: userInfo.leader?.lv ?? 0,
      pending: true,
    });
  }
}
