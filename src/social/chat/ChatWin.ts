/*
 * Draws the chat window and keeps what it shows: the chosen channel, the friends' rows and the
 * message history. Taps change the channel and ask the controller through applyFunc; the results
 * come back through methods that store first and draw only what is in sight. The public channels
 * share one talk pane, while talks with friends use another, inside the page that also holds the
 * social list. Opening places the panel before sliding it in, and closing releases the timer, the
 * resize listener and the tweens.
 */
import { ChatMsgType } from '#consts/ChatMsgType';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { UIUtils } from '#display/UIUtils';
import { stage } from '#engine/Stage';
import { cancelTimer, every, type TimerId } from '#engine/timers';
import { Ease, stopTweens, tween } from '#engine/tween';
import { App } from '#framework/App';
import { BaseSpriteView } from '#framework/BaseSpriteView';
import { ChatUtils } from '#framework/ChatUtils';
import type { ChatMsgInfo } from '#model/ChatMsgInfo';
import type { Id } from '#model/readRecord';
import { UserInfo } from '#model/UserInfo';
import { ChatHistory, publicChannels } from '#social/chat/ChatHistory';
import { deedOf } from '#social/chat/deeds';
import { MessageList } from '#social/chat/MessageList';
import { SocialPane, type SocialRow } from '#social/chat/SocialPane';
import { TalkPane } from '#social/chat/TalkPane';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

const SLIDE_MS = 300;
const { GLOBAL, CLAN, SYSTEM, FRIEND, BLACK } = ChatMsgType;

/** The chat: three channels, the lists of friends and of blocked players, and the talk with a friend. */
export class ChatWin extends BaseSpriteView {
  declare protected _view: ComponentMap['cmpChat'];
  readonly history = new ChatHistory();
  /**
   * The key the manager opened the window with; hide closes by it and shows asks by it.
   */
  private _key = 0;
  private _userInfo = new UserInfo();
  /**
   * GLOBAL, CLAN, SYSTEM, FRIEND, BLACK or a friend's id; undefined until one is chosen. It
   * outlasts closing, so the next opening returns to the same place, and forget resets it.
   */
  private _channel: string | undefined;
  private _friendId = '';
  private _friendName = '';
  private _friends: SocialRow[] = [];
  private _talk!: TalkPane;
  private _friendTalk!: TalkPane;
  private _social!: SocialPane;
  /**
   * The layout's own notice, read in initUI before setSendNotice can overwrite it.
   */
  private _defaultNotice = '';
  private _currencyTimer: TimerId = 0;
  /**
   * Does nothing until open replaces it, so hide and close can call it without a test.
   */
  private _stopResize = (): void => {};

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpChat');
    const people = this._view.get('cmpPeople');
    // Both panes share these actions, which read the channel when they run and not when the panes
    // are built.
    const actions = {
      pull: () => this.pull(this._channel!),
      meet: ({ fromId }: ChatMsgInfo) => this.showPlayer(fromId),
      go: (record: ChatMsgInfo) => this.applyFunc(GameConst.CHAT_GO, { id: record.id, data: deedOf(record) }),
      send: (text: string) => this.applyFunc(GameConst.CHAT_SNED_MSG, this._channel!, text),
    };
    this._talk = new TalkPane(this._view.get('cmpChatMsg'), actions);
    this._friendTalk = new TalkPane(people.get('cmpFriendMsg'), actions);
    this._social = new SocialPane(people.get('cmpSocial'), {
      chat: ({ id, name = '' }) => this.openTalk(String(id), name),
      // One list serves friends and blocked players, so the chosen channel decides which deed the
      // button stands for.
      remove: ({ id, name }) =>
        this.applyFunc(this._channel === BLACK ? GameConst.CHAT_UNBLACK : GameConst.CHAT_UNFRIEND, id, name),
      meet: ({ id }) => this.showPlayer(id),
    });
    this._defaultNotice = this._view.get('cmpChatMsg').get('labNotice').title;
    this._view.get('cmpNull').title = this.getGameUI('chat', 'txtNull');
    this._view.get('btnClose').onTap = () => this.hide();
    this.bindTabs();
  }

  override open(key: number, userInfo: UserInfo): void {
    super.open();
    this._key = key;
    this._userInfo = userInfo;
    this.showModalPanel();
    stage.addChild(this._view);
    this._stopResize = stage.onResize(() => this.onResize());
    // Puts the panel at its resting place now, because the slide below reads y from it.
    this.onResize();
    this.showCurrency();
    this._currencyTimer = every(1000, () => this.showCurrency());
    this._social.isMoving = true;
    this.applyFunc(GameConst.CHAT_INITED, this._channel, this._friendName);
    // The resting y is saved before the panel goes below the stage. With a stage 1000 high and a
    // resting y of 0, it starts at 1000 and reaches 0 after 300 ms.
    const { y } = this._view;
    this._view.y = stage.height;
    tween(this._view).to({ y }, SLIDE_MS, Ease.cubicOut);
  }

  hide(): void {
    // The keyboard that closes changes the stage, which mustn't hold the panel back.
    this._stopResize();
    this.blur();
    // Ends a slide-in that still runs, or two tweens would pull y in opposite directions.
    stopTweens(this._view);
    tween(this._view)
      .to({ y: stage.height }, SLIDE_MS, Ease.cubicIn)
      .call(() => App.ViewManager.close(this._key));
  }

  /**
   * Repeats the blur and the end of resizing from hide, so that a close which didn't come through
   * hide leaves no listener, timer or tween behind.
   */
  override close(): void {
    super.close();
    this.blur();
    this._stopResize();
    cancelTimer(this._currencyTimer);
    this._social.isMoving = false;
    stopTweens(this._view);
    this._view.removeFromParent();
    this.hideModalPanel();
  }

  override onResize(): void {
    // A running slide would go on moving y away from the new place, so a resize ends it and the
    // panel stands at rest at once.
    stopTweens(this._view);
    this._view.placement = { x: 0, right: 0, y: 0, bottom: 0 };
    this._view.place(stage.width, stage.height);
  }

  override onReconnect(): void {
    // Asks as open does, so that what was said during the break is loaded for the same channel.
    this.applyFunc(GameConst.CHAT_INITED, this._channel, this._friendName);
  }

  /** Another player sees nothing of what the former one has read and written. */
  forget(): void {
    this.history.clear();
    this._channel = undefined;
    this._friendName = '';
    this._friends = [];
    // The panes and tabs exist only after initUI, but the history and fields above must be emptied
    // either way.
    if (!this.isInit) return;
    for (const pane of [this._talk, this._friendTalk]) {
      pane.text = '';
      pane.draw(new MessageList(), true);
    }
    this._social.show([], true);
    for (const channel of [...publicChannels, FRIEND]) this.hideMsgTip(channel);
  }

  // ---- What is chosen

  getSelChannel(): string | undefined {
    return this._channel;
  }

  setSelChannel(channel: string, page: string): void {
    this._channel = channel;
    this._view.pages('c1').selectedPage = page;
    // Hidden until the new channel's content is drawn and refreshMsgList or showSocialList decides
    // whether it is empty.
    this._view.get('cmpNull').visible = false;
  }

  /** Whether the player sees the channel. */
  shows(channel: string): boolean {
    // Both tests are needed, because the chosen channel stays set after the window closes.
    return App.ViewManager.isShow(this._key) && this._channel === channel;
  }

  get friendName(): string {
    return this._friendName;
  }

  // ---- Messages

  /** Puts the newest page in the place of what the channel held when it was asked for. */
  refreshChannelMsgList(channel: string, incoming: ChatMsgInfo[], former: ReadonlySet<string> | null): MessageList {
    // The history is reloaded even if the player has gone to another tab meanwhile; only the
    // drawing depends on what is in sight.
    const messages = this.history.of(channel);
    messages.reload(incoming, former);
    this.refreshMsgList(channel, true);
    return messages;
  }

  pageUp(channel: string, older: ChatMsgInfo[]): void {
    // Passed as a function so that a pane in sight adds the older messages as part of its own
    // drawing. Out of sight there is nothing to draw, and the history simply grows.
    const grow = () => this.history.of(channel).add(older);
    if (this.shows(channel)) this.paneOf(channel).drawOlder(grow);
    else grow();
  }

  refreshMsgList(channel: string, toEnd = false): void {
    if (!this.shows(channel)) return;
    const messages = this.history.of(channel);
    this.paneOf(channel).draw(messages, toEnd);
    this._view.get('cmpNull').visible = messages.length === 0;
  }

  /** Draws the messages in sight again, where they are. */
  redraw(): void {
    if (this._channel && this.shows(this._channel)) this.paneOf(this._channel).redraw();
  }

  // ---- Unread messages

  showMsgTip(channel: string): void {
    // With talk "57" chosen, a message from 57 lights nothing, while one from 58 lights the
    // friends tab, which stands for all talks.
    if (channel !== this._channel) this.tipOf(channel).visible = true;
  }

  hideMsgTip(channel: string): void {
    this.tipOf(channel).visible = false;
  }

  markFriend(id: string, isRead: boolean): void {
    // Row ids may be numbers while channels are strings, so they are compared as strings. An id
    // that isn't in the list changes nothing.
    const friend = this._friends.find((one) => String(one.id) === id);
    if (!friend) return;
    friend.read = isRead;
    // Worked out from all rows: with two unread friends, reading one leaves the tip on, and
    // reading the second puts it out.
    this.showFriendTip();
    if (this._channel === FRIEND) this._social.show(this._friends, true);
  }

  // ---- Friends and blocked players

  setFriends(friends: SocialRow[]): void {
    // Kept whichever tab is chosen, since the tip and the next tap on the friends tab read these
    // rows.
    this._friends = friends;
    this.showFriendTip();
    if (this._channel === FRIEND) this.showSocialList(friends);
  }

  showSocialList(rows: SocialRow[]): void {
    // Goes back to the list page first, since a talk may still cover it.
    this.hideFriendMsgList();
    this._social.show(rows, this._channel === FRIEND);
    this._view.get('cmpNull').visible = rows.length === 0;
  }

  get isTalkShown(): boolean {
    return this._view.get('cmpPeople').pages('pane').selectedPage === 'talk';
  }

  showFriendMsgList(name: string): void {
    // Remembered for later requests: pull, a new opening and a reconnect all send it along with
    // the channel.
    this._friendName = name;
    this._view.get('cmpPeople').get('cmpFriendMsg').get('txtName').text = ChatUtils.formatReceived(name);
    this._view.get('cmpPeople').pages('pane').selectedPage = 'talk';
  }

  hideFriendMsgList(): void {
    this._view.get('cmpPeople').pages('pane').selectedPage = 'list';
  }

  // ---- The field to write in

  /** The notice stands in the place of the field. */
  setSendNotice(isShown: boolean, text?: string): void {
    // Only the public pane is touched; the field in the friend's talk stays as it is.
    const parts = this._view.get('cmpChatMsg');
    for (const part of [parts.get('txtMsg'), parts.get('btnSend'), parts.get('imgChatBg')]) part.visible = !isShown;
    const notice = parts.get('labNotice');
    notice.visible = isShown;
    // Without a text the layout's notice comes back, so an earlier special text doesn't linger.
    notice.title = text ?? this._defaultNotice;
    if (text) this._view.get('cmpNull').visible = false;
    // The field has just been hidden, so it mustn't keep the focus.
    if (isShown) this._talk.blur();
  }

  paneOf(channel: string): TalkPane {
    // Anything that isn't a public channel, a friend's id above all, goes to the friend's pane.
    return publicChannels.includes(channel) ? this._talk : this._friendTalk;
  }

  // ---- Behind the buttons

  private bindTabs(): void {
    // Runs first in each tab's tap: showSocialList reads the channel set here to tell friends from
    // blocked players, and shows compares with it when an answer arrives.
    const choose = (channel: string) => {
      this.blur();
      this._channel = channel;
      // Paging starts over, so a pull before the answer comes asks for page 0 and not for an older
      // one.
      this.history.of(channel).nextPage = 0;
      this._view.get('cmpNull').visible = false;
    };
    for (const [name, channel] of [
      ['btnGlobal', GLOBAL],
      ['btnClan', CLAN],
      ['btnSystem', SYSTEM],
    ] as const) {
      this._view.get(name).onTap = () => {
        // The pane is drawn directly, not through refreshMsgList, so an empty channel doesn't show
        // the empty sign while its page is on the way.
        choose(channel);
        // Until the newest page comes, it shows what it has.
        this._talk.draw(this.history.of(channel), true);
        this.applyFunc(GameConst.CHAT_REQ_MSG, channel, 0);
      };
    }
    this._view.get('btnFriendlist').onTap = () => {
      choose(FRIEND);
      this.showSocialList(this._friends);
      this.applyFunc(GameConst.CHAT_REQ_FRIENDLIST);
    };
    this._view.get('btnBlacklist').onTap = () => {
      choose(BLACK);
      this.showSocialList([]);
      // Blocked players aren't kept between taps, so the list starts empty, and showSocialList has
      // just turned the empty sign on. It must wait for the answer.
      this._view.get('cmpNull').visible = false;
      this.applyFunc(GameConst.CHAT_REQ_BLACKLIST);
    };
  }

  /**
   * A draft for friend "57" is still there when the talk with 57 opens again, but is gone once 58
   * is opened.
   */
  private openTalk(id: string, name: string): void {
    this.history.of(id).nextPage = 0;
    // What was begun for one friend isn't for another.
    if (id !== this._friendId) this._friendTalk.text = '';
    this._friendId = id;
    this._friendName = name;
    this.applyFunc(GameConst.CHAT_REQ_MSG, id, 0, name);
  }

  private pull(channel: string): void {
    // For a talk the name goes with the id; nextPage belongs to the channel, so each one pages on
    // its own.
    this.applyFunc(GameConst.CHAT_REQ_MSG, channel, this.history.of(channel).nextPage, this._friendName);
  }

  private tipOf(channel: string) {
    const tabs = { [GLOBAL]: 'btnGlobal', [CLAN]: 'btnClan', [SYSTEM]: 'btnSystem' } as const;
    // A friend's id isn't in the table, so it gives the friends button, as FRIEND itself does.
    return this._view.get(tabs[channel as keyof typeof tabs] ?? 'btnFriendlist').get('imgTip');
  }

  private showFriendTip(): void {
    // Only an explicit false counts as unread; a row without the field lights nothing.
    this.tipOf(FRIEND).visible = this._friends.some(({ read }) => read === false);
  }

  private showPlayer(id: Id): void {
    this.applyControllerFunc(ControllerConst.Common, GameConst.COMMON_SHOW_SOCIAL_INFO, id);
  }

  /** What the battle below earns shows here too. */
  private showCurrency(): void {
    // Read again each second from the UserInfo given to open, so a change to that object shows
    // without an event.
    const { gold, diamond } = this._userInfo;
    UIUtils.setCurrency(this._view.get('cmpCurrency'), gold, diamond);
  }

  private blur(): void {
    this._talk.blur();
    this._friendTalk.blur();
  }
}
