import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { MsgStyle } from '#consts/MsgStyle';
import { ViewConst } from '#consts/ViewConst';
import { arrivedOf } from '#display/onTheWay';
import { shortNumber } from '#display/texts';
import { UIUtils } from '#display/UIUtils';
import { App } from '#framework/App';
import type { BaseController } from '#framework/BaseController';
import { type PreviewMessage, showChatPreview } from '#framework/chatPreview';
import type { Handler } from '#framework/Messages';
import { blocks } from '#model/Blocks';
import { UserInfo } from '#model/UserInfo';
import type { ComponentMap } from '#ui/ComponentMap.gen';

const NOTHING: PreviewMessage = { msg: null, style: MsgStyle.RAW };
/** What the player has seen last, on whichever screen. */
const newest = { message: NOTHING, account: '' };

/** The field of the bottom menu that a main screen stands for. */
export type MenuPage = 'explore' | 'partner' | 'clan' | 'home' | 'shop';

/**
 * Avatar, currency, newest chat message and bottom menu of a main screen. It answers the messages that any main screen
 * gets, through the screen's controller, unless that has an answer of its own.
 */
export class MainHeader {
  private userInfo = new UserInfo();

  constructor(
    controller: BaseController,
    private readonly parts: ComponentMap['mainHeader'],
    /** None for a screen that the menu doesn't lead to. */
    private readonly page: MenuPage | null = null,
  ) {
    const answer = <Id extends number>(message: Id, handler: Handler<Id>) => {
      if (!controller.answers(message)) controller.registerFunc(message, handler, this);
    };
    answer(GameConst.COMMON_REFRESH_CURRENCY, this.refreshCurrency);
    answer(GameConst.COMMON_REFRESH_TOTAL, this.refreshTotal);
    answer(GameConst.COMMON_REFRESH_NAME, this.refreshName);
    answer(GameConst.COMMON_REFRESH_EXP, this.refreshExp);
    answer(GameConst.COMMON_REFRESH_AVATAR_TIP, this.refreshAvatarTip);
    answer(GameConst.COMMON_SET_BOTTOM_ENTRY, this.setBottomEntry);
    answer(GameConst.COMMON_SET_SIMPLE_CHATMSG, this.showChatMsg);

    UIUtils.setBottomEntry(parts.get('cmpBottomEntry'));
    parts.get('cmpAvatar').onTap = () =>
      controller.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_TO_LEADER);
    parts.get('cmpChatMsg').onTap = () => controller.applyControllerFunc(ControllerConst.Chat, GameConst.CHAT_SHOW);
  }

  /** At each opening of the screen. */
  open(userInfo: UserInfo): void {
    this.userInfo = userInfo;
    this.refreshExp();
    this.refreshCurrency();
    this.setBottomEntry();
    if (userInfo.account !== newest.account) Object.assign(newest, { message: NOTHING, account: userInfo.account });
    this.showChatMsg(null);
  }

  refreshCurrency(): void {
    const { gold, diamond } = this.userInfo;
    UIUtils.setCurrency(this.parts.get('cmpCurrency'), arrivedOf('gold', gold), arrivedOf('diamond', diamond));
  }

  refreshTotal(): void {
    this.parts.get('cmpAvatar').get('txtTotal').text = shortNumber(this.userInfo.total);
    if (App.ViewManager.isShow(ViewConst.CommonLeaderInfo)) App.ViewManager.close(ViewConst.CommonLeaderInfo);
  }

  /** The profile may not have the new name yet. */
  refreshName(name: string): void {
    this.refreshExp();
    this.parts.get('cmpAvatar').get('txtName').text = name;
  }

  refreshExp(): void {
    UIUtils.setEntryAvatar(this.parts.get('cmpAvatar'), this.userInfo);
  }

  refreshAvatarTip(): void {
    UIUtils.refreshEntryAvatarTip(this.parts.get('cmpAvatar'), this.userInfo);
  }

  /** Marks the screen's own field, whichever was tapped. */
  setBottomEntry(): void {
    this.parts.get('cmpBottomEntry').pages('menu').selectedPage = this.page;
  }

  showPartnerTip(visible: boolean): void {
    this.parts.get('cmpBottomEntry').get('btnPartner').get('imgTip').visible = visible;
  }

  /** Nobody reads a blocked player. Without a message, that is asked of the one that shows. */
  showChatMsg(message: PreviewMessage | null): void {
    newest.message = [message, newest.message].find((one) => one && !blocks.has(one.fromId)) ?? NOTHING;
    showChatPreview(this.parts.get('cmpChatMsg'), newest.message);
  }
}
