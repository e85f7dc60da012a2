import { ChatMsgType } from '#consts/ChatMsgType';
import { App } from '#framework/App';
import { expectSoon } from '#framework/expectSoon';
import { waitForAnswer } from '#framework/waitForAnswer';
import { blocks } from '#model/Blocks';
import { ChatMsgInfo, type ServerChatMsg } from '#model/ChatMsgInfo';
import { readList } from '#model/readRecord';
import type { Answer } from '#net/Answer';
import type { ChatController } from '#social/chat/ChatController';
import { press } from '#ui/press';

export const NOT_IN_CLAN = 39013;
const PATIENCE_MS = 8000;
const { GLOBAL, CLAN, SYSTEM, FRIEND } = ChatMsgType;
const routes: Record<string, string> = { [GLOBAL]: 'getG', [CLAN]: 'getC', [SYSTEM]: 'getS' };

/** A question for a page: its number, and what the channel held when the newest page was asked for. */
interface Load {
  channel: string;
  page: number;
  friendName: string;
  former: Set<string> | null;
}

/** Fetches the pages of the channels. An answer counts until the newest page of its channel is asked for again. */
export class ChannelPages {
  private sequence = 0;
  private readonly tokens = new Map<string, number>();
  /** The channels whose newest page is under way. */
  private readonly opening = new Set<string>();

  constructor(private readonly chat: ChatController) {}

  /** No answer that is still under way counts any more. */
  forget(): void {
    this.tokens.clear();
    this.opening.clear();
  }

  load(channel: string, page = 0, friendName = ''): void {
    const { view } = this.chat;
    const route = routes[channel];
    view.setSelChannel(channel, route ? channel : FRIEND);
    if (route) {
      view.hideMsgTip(channel);
      view.setSendNotice(channel === SYSTEM);
    }
    if (page === 0) {
      // Whoever taps again before the answer comes waits for the same one.
      if (press.acting && this.opening.has(channel)) return;
      this.opening.add(channel);
      this.tokens.set(channel, ++this.sequence);
    }
    const token = this.tokens.get(channel);
    const load = { channel, page, friendName, former: page === 0 ? view.history.of(channel).captureIds() : null };
    const body = route ? { page } : { id: channel, page };
    const stopWaiting = press.acting ? waitForAnswer() : () => {};
    const arrive = expectSoon(view);
    // The same page may be asked for again at once: what has been said since then counts.
    App.pomelo!.requestBounded(`chat.chatHandler.${route ?? 'getF'}`, body, PATIENCE_MS, (answer) => {
      stopWaiting();
      arrive();
      if (token === undefined || this.tokens.get(channel) !== token) return;
      if (page === 0) this.opening.delete(channel);
      this.receive(load, answer);
    });
  }

  /** A player without a clan reads nothing there, and is told so in the place of the field. */
  closeClan(former: ReadonlySet<string> | null): void {
    const { view } = this.chat;
    view.refreshChannelMsgList(CLAN, [], former);
    view.history.of(CLAN).nextPage = 0;
    if (view.shows(CLAN)) view.setSendNotice(true, view.getGameUI('chat', 'txtClanUnavailable'));
  }

  /** Marks a channel as read as far as the player sees it, or lights its tab if it holds something new. */
  updateRead(channel: string): void {
    const { view, marks } = this.chat;
    const newest = view.history.of(channel).newestDate;
    if (!view.shows(channel)) {
      if (marks.isNew(channel, newest)) view.showMsgTip(channel);
      return;
    }
    marks.raise(channel, newest);
    if (routes[channel]) view.hideMsgTip(channel);
    else view.markFriend(channel, true);
  }

  private receive(load: Load, answer: Answer): void {
    const { channel, page, friendName, former } = load;
    const { view } = this.chat;
    const isVisible = view.shows(channel);
    if (answer.error) {
      if (isVisible) this.refuse(load, answer);
      return;
    }
    if (!Array.isArray(answer.msgs)) return;
    const records = this.read(answer.msgs, channel);
    if (page === 0) {
      if (isVisible && !routes[channel]) view.showFriendMsgList(friendName);
      const messages = view.refreshChannelMsgList(channel, records, former);
      if (answer.msgs.length || messages.length) messages.nextPage = 1;
      this.updateRead(channel);
      this.chat.sending.settle(channel);
    } else if (answer.msgs.length) {
      view.pageUp(channel, records);
      view.history.of(channel).nextPage = page + 1;
    }
  }

  private refuse({ channel, page, friendName, former }: Load, { code, connection }: Answer): void {
    const { view } = this.chat;
    if (channel === CLAN && code === NOT_IN_CLAN) {
      this.closeClan(former);
      return;
    }
    // Whoever restores a lost connection tells the player of it.
    if (!connection) this.chat.tell(code, friendName);
    // No talk has opened: its friend is still chosen from the list.
    if (!routes[channel] && page === 0 && !view.isTalkShown) view.setSelChannel(FRIEND, FRIEND);
  }

  private read(messages: (ServerChatMsg | null)[], channel: string): ChatMsgInfo[] {
    const { userInfo } = this.chat;
    const isOpen = channel === GLOBAL || channel === CLAN;
    return readList(messages)
      .map((message) => ChatMsgInfo.createMsg(userInfo, message))
      .filter(({ fromId }) => !isOpen || !blocks.has(fromId))
      .reverse();
  }
}
