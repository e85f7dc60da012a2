/*
 * Registers two flows on the partner controller: lending an own partner to a friend, and sending a
 * borrowed one home. For a loan, the friend list is fetched and opened together with the partner.
 * A chosen friend then leads to a confirm window, and only its yes sends the application. A return
 * goes to the server as soon as its function is called. The class has no state besides its owner,
 * through which requests and tips go.
 */
import { ConfirmWin } from '#common/ConfirmWin';
import { FriendWin } from '#common/FriendWin';
import { GameConst } from '#consts/GameConst';
import { PartnerActType } from '#consts/PartnerActType';
import { ViewConst } from '#consts/ViewConst';
import { fillMessage } from '#display/texts';
import { App } from '#framework/App';
import { LayerManager } from '#framework/LayerManager';
import { tell } from '#framework/tell';
import type { PartnerController } from '#growth/partner/PartnerController';
import type { JoinerInfo } from '#model/JoinerInfo';
import { readList } from '#model/readRecord';
import type { Answer } from '#net/Answer';

const { CommonAssignFriend, PartnerAssignConfirm, PartnerExternalReturnConfirm } = ViewConst;
const QUESTION = 29027;
const FRIEND_HAS_ONE = 29029;
const ASKED = 29031;
const LONG_MS = 9999;

/** Partners who go to a friend for a day, and those of other players who go home. */
export class Lending {
  constructor(private readonly owner: PartnerController) {
    owner.addWindows([
      [CommonAssignFriend, FriendWin, LayerManager.UI_Main],
      [PartnerAssignConfirm, ConfirmWin, LayerManager.UI_Main],
      [PartnerExternalReturnConfirm, ConfirmWin],
    ]);
    owner.registerFunc(GameConst.DISPATCH_SHOW_ASSIGN_FRIEND_INFO, this.showAssignFriendInfo, this);
    owner.registerFunc(GameConst.COMMON_ASSIGN, this.assign, this);
    owner.registerFunc(GameConst.COMMON_RETURN_EXTERNAL_PARTNER, this.returnExternalPartner, this);
  }

  private showAssignFriendInfo(partner: JoinerInfo): void {
    // Taken before the question is sent, so that a list arriving after the player has moved on
    // opens no window.
    const isWanted = App.ViewManager.want(CommonAssignFriend);
    const show = ({ list }: Answer) => {
      if (isWanted()) App.ViewManager.openWin(CommonAssignFriend, partner, readList(list), PartnerActType.ASSIGN);
    };
    this.owner.ask('social.socialHandler.getFriendlist', {}, { show });
  }

  private assign({ id, name }: JoinerInfo, friendId: string, friendName: string): void {
    const { view } = this.owner;
    // The treated name is used both in the question and later in the tip for a refusal.
    const friend = App.StringUtils.replaceSymbol(friendName);
    const question = fillMessage(QUESTION, { char: name, friend });
    view.showConfirmWin(PartnerAssignConfirm, view.getGameUI('partner', 'assign'), question, () =>
      this.offer(id, friendId, friend),
    );
  }

  /** The friend decides. What comes of it is told by the server. */
  private offer(char: string, friendId: string, friend: string): void {
    const { view } = this.owner;
    const end = () => {
      App.ViewManager.close(PartnerAssignConfirm);
      App.ViewManager.close(CommonAssignFriend);
    };
    // Code 29029 has a gap for the friend's name and stays for LONG_MS; other codes need neither.
    const refuse = ({ code }: Answer) =>
      code === FRIEND_HAS_ONE ? view.showTipByCode(code, { friend }, LONG_MS) : view.showTipByCode(code);
    const show = () => view.showTipByCode(ASKED);
    this.owner.ask('char.charHandler.assignApply', { char, friend: friendId }, { show, refuse, end });
  }

  /** After a refusal, too, the list tells how things are. */
  private returnExternalPartner(id: string): void {
    const { owner } = this;
    App.ViewManager.close(PartnerExternalReturnConfirm);
    App.EasyLoading.showLoading();
    const refresh = () => {
      owner.refreshPartner();
      tell('Common', GameConst.COMMON_REFRESH_FIGHTER);
      tell('Clan', GameConst.CLAN_REFRESH_MARTIAL_ARENA);
    };
    const refuse = ({ code }: Answer) => {
      owner.view.showTipByCode(code);
      owner.refreshPartner();
    };
    const end = () => App.EasyLoading.hideLoading();
    // Success and silence both refresh the partner list, the fighter and the arena, since after
    // silence the partner may be gone already. A refusal refreshes only the list.
    owner.ask('char.charHandler.returnExternalPartner', { id }, { book: refresh, recover: refresh, refuse, end });
  }
}
