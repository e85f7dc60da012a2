/*
 * Asks the server for the player's friends and blocked players, sends his changes to either list,
 * and hands the answers to the view. The four changes go through `change`, which gives them one
 * common refusal handler. `showFriends` and `showBlocked` serve both loading and changing, since
 * the answers to `unFriend`, `black` and `unBlack` are read for a list too, and they put an answer
 * to the shared `told` before they draw it. The blocked ids are kept apart from the drawn rows, in
 * `blocks`, where they are loaded as a whole or set one at a time.
 */
import { ChatMsgType } from '#consts/ChatMsgType';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import type { Reply } from '#framework/Questions';
import { blocks } from '#model/Blocks';
import { type Id, readList } from '#model/readRecord';
import type { Answer } from '#net/Answer';
import { Freshness } from '#net/Freshness';
import type { ChatController } from '#social/chat/ChatController';
import type { FriendCallback } from '#social/chat/messages';
import type { SocialRow } from '#social/chat/SocialPane';

const { FRIEND, BLACK } = ChatMsgType;
const [ASKED, UNFRIENDED, BLOCKED, UNBLOCKED] = [5060, 5016, 5011, 5012];

/** Friends and blocked players. */
export class Circle {
  /** What the server has told of both lists. */
  private readonly told = new Freshness();

  constructor(private readonly chat: ChatController) {}

  /** The player hasn't asked for it, so that silence is none of his business. */
  loadBlocks(): void {
    // A falsy result of `load` sends the request again.
    const book = (answer: Answer) => blocks.load(answer) || this.loadBlocks();
    this.chat.ask('social.socialHandler.ids', {}, { book, reload: () => {}, anew: true });
  }

  /** They show in their tab; elsewhere only the tab's dot tells of them. */
  loadFriends(): void {
    const { view } = this.chat;
    this.chat.ask(
      'social.socialHandler.getFriendlist',
      {},
      {
        show: (answer) => this.showFriends(answer),
        refuse: ({ code }) => view.shows(FRIEND) && view.showTipByCode(code),
      },
    );
  }

  loadBlacklist(): void {
    this.chat.ask('social.socialHandler.getBlacklist', {}, { show: (answer) => this.showBlocked(answer) });
  }

  friend(id: Id, name?: string, callback?: FriendCallback, receiver?: unknown): void {
    // Bound at once because it is called only later, when the answer or a refusal has come.
    const tellSender = callback?.bind(receiver);
    const show = () => {
      this.chat.tell(ASKED, name);
      tellSender?.(true, null, id);
    };
    this.change('friendApply', id, name, { show }, tellSender);
  }

  unFriend(id: Id, name?: string, callback?: FriendCallback, receiver?: unknown): void {
    const { view } = this.chat;
    const tellSender = callback?.bind(receiver);
    // Must be taken before the request goes out, as it remembers the channel shown at this moment.
    const isStillThere = this.watchPanel();
    const show = (answer: Answer) => {
      if (isStillThere()) view.setSelChannel(FRIEND, FRIEND);
      else this.chat.tell(UNFRIENDED, answer.name);
      // Asked again rather than taken from `isStillThere`, which is also false when the panel is
      // open on another channel; the list is brought up to date then too.
      if (this.isPanelShown) this.showFriends(answer);
      tellSender?.(true, false, id);
    };
    this.change('unFriend', id, name, { show }, tellSender);
  }

  black(id: Id, name?: string): void {
    const { view } = this.chat;
    const isStillThere = this.watchPanel();
    const show = (answer: Answer) => {
      // The switch comes before `showBlocked`, which draws nothing unless BLACK is the channel
      // shown.
      if (isStillThere()) view.setSelChannel(BLACK, BLACK);
      else this.chat.tell(BLOCKED, name);
      this.showBlocked(answer);
    };
    // `book` sets this one id, while `recover` loads all of them anew.
    this.change('black', id, name, { book: () => blocks.setOwn(id, true), recover: this.recover, show });
  }

  unBlack(id: Id, name?: string): void {
    const show = (answer: Answer) => {
      if (!this.isPanelShown) this.chat.tell(UNBLOCKED, name);
      this.showBlocked(answer);
    };
    this.change('unBlack', id, name, { book: () => blocks.setOwn(id, false), recover: this.recover, show });
  }

  /**
   * An arrow function in a field, so that it keeps `this` when it is handed over bare.
   */
  private readonly recover = (): void => this.loadBlocks();

  private get isPanelShown(): boolean {
    return App.ViewManager.isShow(ViewConst.Chat);
  }

  /** Whether the panel shows what it showed when he asked: an answer leads nobody away from what he reads by then. */
  private watchPanel(): () => boolean {
    const { view } = this.chat;
    // With the panel closed this is undefined, and the returned check then stays false even if the
    // panel is opened before the answer comes.
    const channel = this.isPanelShown ? view.getSelChannel() : undefined;
    return () => channel !== undefined && view.shows(channel);
  }

  private change(method: string, id: Id, name: string | undefined, reply: Reply, tellSender?: FriendCallback): void {
    const refuse = ({ code }: Answer) => {
      this.chat.tell(code, name);
      tellSender?.(false, null, id);
    };
    // `refuse` stands after the spread, so it wins over one that `reply` might bring.
    this.chat.ask(`social.socialHandler.${method}`, { id }, { ...reply, refuse });
  }

  private showFriends(answer: Answer): void {
    if (!this.told.takes(FRIEND, answer)) return;
    const { marks, view } = this.chat;
    // A message may have come since the list was written.
    const isRead = ({ id, lastChat }: SocialRow) =>
      ![lastChat, view.history.of(String(id)).newestDate].some((date) => marks.isNew(String(id), date));
    // The rows are copied, and the `read` worked out here replaces whatever the server sent under
    // that name.
    view.setFriends(readList<SocialRow>(answer.list).map((friend) => ({ ...friend, read: isRead(friend) })));
  }

  private showBlocked(answer: Answer): void {
    const { view } = this.chat;
    // An answer that comes while another tab is shown is dropped before `told` is asked;
    // `showFriends` asks it whatever the tab.
    if (view.shows(BLACK) && this.told.takes(BLACK, answer)) view.showSocialList(readList<SocialRow>(answer.list));
  }
}
