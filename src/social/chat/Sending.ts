import { ChatMsgType } from '#consts/ChatMsgType';
import { GameConst } from '#consts/GameConst';
import { App } from '#framework/App';
import { ChatUtils } from '#framework/ChatUtils';
import { ChatMsgInfo } from '#model/ChatMsgInfo';
import type { Answer } from '#net/Answer';
import { NOT_IN_CLAN } from '#social/chat/ChannelPages';
import type { ChatController } from '#social/chat/ChatController';
import { dateOf } from '#social/chat/MessageList';

const { GLOBAL, CLAN } = ChatMsgType;
const routes: Record<string, string> = { [GLOBAL]: 'toG', [CLAN]: 'toC' };

interface Line {
  text: string;
  /** Whom he talks to, unless it is for all. */
  friendName: string;
  /** What the channel held before it was sent. */
  before: Set<string>;
}

/** Sends what the player writes, each line once, also when its answer is lost. */
export class Sending {
  /** Lines without an answer, by channel: the next page tells whether the server has them. */
  private readonly unclear = new Map<string, Line>();

  constructor(private readonly chat: ChatController) {}

  forget(): void {
    this.unclear.clear();
  }

  send(channel: string, typed: string): void {
    const text = App.StringUtils.replaceSymbol(ChatUtils.formatChatMsg(typed));
    const { view } = this.chat;
    if (!text) return;
    const pane = view.paneOf(channel);
    const line = { text, friendName: view.friendName, before: view.history.of(channel).captureIds() };
    pane.text = '';
    pane.isSending = true;
    this.unclear.set(channel, line);
    const msg = App.StringUtils.encodeBase64(text);
    const body = routes[channel] ? { msg } : { id: channel, msg };
    this.chat.ask(`chat.chatHandler.${routes[channel] ?? 'toF'}`, body, {
      book: (answer) => this.keep(channel, line, answer),
      // The channel's next page tells.
      recover: () => {},
      refuse: (answer) => this.refuse(channel, line, answer),
      end: () => (pane.isSending = false),
    });
  }

  /** Once the newest page is there: a line that the server has counts as sent, another one may be sent again. */
  settle(channel: string): void {
    const line = this.unclear.get(channel);
    if (!line || this.chat.view.paneOf(channel).isSending) return;
    this.unclear.delete(channel);
    if (!this.chat.view.history.of(channel).hasOwn(line.text, line.before)) this.giveBack(channel, line);
  }

  private keep(channel: string, line: Line, { msg, time }: Answer): void {
    const { view, userInfo, pages, marks } = this.chat;
    const pane = view.paneOf(channel);
    if (this.unclear.get(channel) === line) this.unclear.delete(channel);
    // It was given back too early.
    else if (pane.text === line.text) pane.text = '';
    const record = msg
      ? ChatMsgInfo.createMsg(userInfo, msg)
      : ChatMsgInfo.createSelfMsg(userInfo, channel as ChatMsgType, line.text);
    if (!msg && time) record.sendDate = time;
    view.history.keep(record, channel);
    view.refreshMsgList(channel, true);
    // Whoever has gone on meanwhile knows his own line.
    marks.raise(channel, dateOf(record));
    pages.updateRead(channel);
    this.chat.showInHeader(record);
  }

  private refuse(channel: string, line: Line, { code, timeout }: Answer): void {
    const { view, pages } = this.chat;
    if (timeout) {
      if (view.shows(channel)) this.chat.applyFunc(GameConst.CHAT_REQ_MSG, channel, 0, view.friendName);
      return;
    }
    this.unclear.delete(channel);
    this.giveBack(channel, line);
    if (channel === CLAN && code === NOT_IN_CLAN) pages.closeClan(view.history.of(CLAN).captureIds());
    else this.chat.tell(code, line.friendName);
  }

  /** Unless the player has begun to write something else, or to somebody else. */
  private giveBack(channel: string, { text }: Line): void {
    const { view } = this.chat;
    const pane = view.paneOf(channel);
    if (!pane.text && view.getSelChannel() === channel) pane.text = text;
  }
}
