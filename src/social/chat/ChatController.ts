/*
 * Runs the chat for the session: it registers the functions that the window and the server's
 * pushes call, and passes the work to helpers for pages, sending, friends and deeds. A push goes
 * from the proxy to getMsg, which drops it, keeps it in the open window's history or hands it to
 * the scene's header. Opening the window comes back here through CHAT_INITED, which picks what to
 * load for the chosen channel. The helpers share userInfo, which viewInit replaces at sign-in, and
 * the global block list. An account change empties what the former player left.
 */
import { ChatMsgType } from '#consts/ChatMsgType';
import { GameConst } from '#consts/GameConst';
import { JobStatus } from '#consts/JobStatus';
import { SysBool } from '#consts/SysBool';
import { ViewConst } from '#consts/ViewConst';
import { UIUtils } from '#display/UIUtils';
import { ticker } from '#engine/Ticker';
import { App } from '#framework/App';
import { BaseController } from '#framework/BaseController';
import { LayerManager } from '#framework/LayerManager';
import { isRecord } from '#framework/parseRecord';
import { blocks } from '#model/Blocks';
import { ChatMsgInfo, type ServerChatMsg } from '#model/ChatMsgInfo';
import { UserInfo } from '#model/UserInfo';
import { ActionMessages } from '#social/chat/ActionMessages';
import { BlackActWin } from '#social/chat/BlackActWin';
import { ChannelPages } from '#social/chat/ChannelPages';
import { ChatProxy } from '#social/chat/ChatProxy';
import { ChatWin } from '#social/chat/ChatWin';
import { Circle } from '#social/chat/Circle';
import { FriendActWin } from '#social/chat/FriendActWin';
import type { FromPlayer } from '#social/chat/messages';
import { ReadMarks } from '#social/chat/ReadMarks';
import { Sending } from '#social/chat/Sending';

const { GLOBAL, CLAN, SYSTEM, FRIEND, BLACK } = ChatMsgType;

/** Lives through the whole session: it hears what others say in every scene, and owns the chat. */
export class ChatController extends BaseController {
  userInfo = new UserInfo();
  /**
   * Field initializers run from top to bottom, so the window gets a controller whose marks, pages
   * and sending don't exist yet. A helper's constructor may keep the reference but mustn't read
   * the fields below its own.
   */
  readonly view = new ChatWin(this, LayerManager.UI_Main);
  /**
   * The id is asked for through a function because viewInit replaces userInfo; a plain value would
   * stay that of the empty UserInfo made above.
   */
  readonly marks = new ReadMarks(() => String(this.userInfo.id));
  readonly pages = new ChannelPages(this);
  readonly sending = new Sending(this);
  private readonly circle = new Circle(this);
  private readonly actionMessages = new ActionMessages(this);
  private readonly proxy = new ChatProxy(this);
  /**
   * Also tells whether a header update is waiting: null means none, so the next message must queue
   * one.
   */
  private newest: ChatMsgInfo | null = null;

  constructor() {
    super();
    const { circle, pages } = this;
    App.ViewManager.register(ViewConst.Chat, this.view);
    this.addWindows([
      [ViewConst.ChatFriendActWin, FriendActWin, LayerManager.UI_Main],
      [ViewConst.ChatBlackActWin, BlackActWin, LayerManager.UI_Main],
    ]);
    this.registerFunc(GameConst.CHAT_INIT, this.viewInit);
    this.registerFunc(GameConst.CHAT_INITED, this.inited);
    this.registerFunc(GameConst.CHAT_SHOW, this.show);
    this.registerFunc(GameConst.CHAT_REQ_MSG, pages.load, pages);
    this.registerFunc(GameConst.CHAT_REQ_FRIENDLIST, circle.loadFriends, circle);
    this.registerFunc(GameConst.CHAT_REQ_BLACKLIST, circle.loadBlacklist, circle);
    this.registerFunc(GameConst.CHAT_SNED_MSG, this.sending.send, this.sending);
    this.registerFunc(GameConst.CHAT_GET_MSG, this.getMsg);
    this.registerFunc(GameConst.CHAT_FRIEND, circle.friend, circle);
    this.registerFunc(GameConst.CHAT_BLACK, circle.black, circle);
    this.registerFunc(GameConst.CHAT_SHOW_FRIEND_ACT, (player) => this.showAct(ViewConst.ChatFriendActWin, player));
    this.registerFunc(GameConst.CHAT_UNFRIEND, circle.unFriend, circle);
    this.registerFunc(GameConst.CHAT_SHOW_BLACK_ACT, (player) => this.showAct(ViewConst.ChatBlackActWin, player));
    this.registerFunc(GameConst.CHAT_UNBLACK, circle.unBlack, circle);
    this.registerFunc(GameConst.CHAT_FRIENDED, this.refreshFriends);
    this.registerFunc(GameConst.CHAT_UNFRIENDED, this.refreshFriends);
    this.registerFunc(GameConst.CHAT_BLACKED, (push) => this.setBlockedBy(push, true));
    this.registerFunc(GameConst.CHAT_UNBLACKED, (push) => this.setBlockedBy(push, false));
    this.registerFunc(GameConst.CHAT_RECONNECT_PROXY, () => this.proxy.detectPomeloMsg());
    this.registerFunc(GameConst.CHAT_GO, this.actionMessages.go, this.actionMessages);
    // Listening starts after the handlers above are registered, so that a push finds its function.
    // Sign-in and CHAT_RECONNECT_PROXY run it again.
    this.proxy.detectPomeloMsg();
    blocks.onChange = () => {
      if (App.SceneManager.traits.showsChat) UIUtils.sendApplyFunc(GameConst.COMMON_SET_SIMPLE_CHATMSG, null);
    };
  }

  /** Who was blocked while there was no connection? */
  override onServerClient(): void {
    super.onServerClient();
    // Without an id nobody has signed in yet, and viewInit loads the blocks then.
    if (this.userInfo.id) this.circle.loadBlocks();
  }

  override onAccountChange(): void {
    super.onAccountChange();
    blocks.clear();
    this.pages.forget();
    this.sending.forget();
    this.view.forget();
    // An update already queued by showInHeader still runs, finds null and shows nothing of the
    // former player.
    this.newest = null;
  }

  /** However much is said, the running scene shows the newest message once a frame. */
  showInHeader(record: ChatMsgInfo): void {
    // If A, B and C come before the callback runs, A queues it, B and C just replace newest, and C
    // alone is shown.
    if (!this.newest) {
      ticker.callLater(() => {
        // Asked when the callback runs, not when the message came, since the scene may have
        // changed in between.
        const isShown = App.SceneManager.traits.showsChat;
        if (this.newest && isShown) UIUtils.sendApplyFunc(GameConst.COMMON_SET_SIMPLE_CHATMSG, this.newest);
        this.newest = null;
      });
    }
    // Must come after the test above, which takes a set newest for an update already queued.
    this.newest = record;
  }

  /** Tells what has become of a deed with somebody. The friend to whom a partner is offered is the player himself. */
  tell(code: number | string | undefined, name = ''): void {
    const [other, own] = [name, this.userInfo.playerName].map((one) => App.StringUtils.replaceSymbol(one));
    this.view.showTipByCode(code, { name: other, friend: own });
  }

  /** At each sign-in. */
  private viewInit(userInfo: UserInfo): void {
    // Replaced before the requests go out, so that what reads the id, such as marks, gets that of
    // the new player.
    this.userInfo = userInfo;
    this.proxy.detectPomeloMsg();
    this.circle.loadBlocks();
  }

  /**
   * Does nothing while the tutorial stands at JobStatus.INIT or when the chat is already open.
   */
  private show(): void {
    if (this.userInfo.tutorial === JobStatus.INIT || App.ViewManager.isShow(ViewConst.Chat)) return;
    App.ViewManager.openWin(ViewConst.Chat, this.userInfo);
    this.ask(
      'chat.chatHandler.maxTime',
      {},
      {
        // The system tab gets its tip only if marks finds the server's time for that channel new
        // to this player.
        show: ({ system }) => this.marks.isNew(SYSTEM, system) && this.view.showMsgTip(SYSTEM),
      },
    );
    this.circle.loadFriends();
  }

  /**
   * The window passes the channel it had last. It is undefined at the first opening, which gives
   * GLOBAL; a friend's id such as "57" falls to the last branch and loads page 0 of that talk
   * under the friend's name.
   */
  private inited(channel: string = GLOBAL, friendName = ''): void {
    this.pages.forget();
    if (channel === FRIEND) this.circle.loadFriends();
    else if (channel === BLACK) this.circle.loadBlacklist();
    else this.pages.load(channel, 0, friendName);
  }

  /**
   * Messages are kept only while the window is open, since opening it asks again for what the
   * chosen channel holds. The header doesn't depend on that, and it gets the player's own messages
   * too.
   */
  private getMsg(message: ServerChatMsg): void {
    if (!isRecord(message)) return;
    const record = ChatMsgInfo.createMsg(this.userInfo, message);
    const { type, fromId, isMe } = record;
    const isHidden = blocks.has(fromId);
    if (isMe !== SysBool.TRUE && type && App.ViewManager.isShow(ViewConst.Chat)) {
      // A friend's message belongs to the talk named by the sender's id: fromId 57 gives channel
      // "57". Other types are their own channel.
      const channel = type === FRIEND ? String(fromId) : type;
      this.view.showMsgTip(channel);
      // A blocked player's words are left out of GLOBAL and CLAN, while messages of other types
      // are still kept.
      if (!isHidden || (type !== GLOBAL && type !== CLAN)) this.keep(record, channel);
    }
    if (!isHidden) this.showInHeader(record);
  }

  /**
   * The history must have the record before refreshMsgList, which draws from it and does nothing
   * if the channel isn't in sight.
   */
  private keep(record: ChatMsgInfo, channel: string): void {
    const { view } = this;
    view.history.keep(record, channel);
    view.refreshMsgList(channel);
    if (record.type === FRIEND) view.markFriend(channel, false);
    this.pages.updateRead(channel);
  }

  private refreshFriends(): void {
    // With another tab or a talk chosen no reload is needed, because a tap on the friends tab asks
    // for the list anyway.
    if (this.view.getSelChannel() === FRIEND) this.circle.loadFriends();
  }

  private setBlockedBy({ from }: FromPlayer, isBlocked: boolean): void {
    if (this.view.getSelChannel() === BLACK) this.circle.loadBlacklist();
    // Must precede the test below, which asks whether the player still counts as blocked once the
    // other side's block is lifted. If so, the list is loaded again; if not, no request is made.
    blocks.setOther(from, isBlocked);
    // The server's list doesn't tell who has blocked whom.
    if (!isBlocked && blocks.has(from)) this.circle.loadBlocks();
  }

  private showAct(key: number, player: { id: FromPlayer['from'] }): void {
    App.ViewManager.openWin(key, player);
  }
}
