/*
 * Connects the clan's commands with the windows for sharing, borrowing and taking back partners.
 * Two loads fetch the lists, one for the arena and one for the player's candidates. The windows
 * never write to the server themselves: they apply a command, which comes here, is put to the
 * player as a question where a partner changes hands, and ends in a write. After a write the list
 * concerned is fetched again, so the windows show what the server says and not a guess.
 */
import { AlertWin } from '#common/AlertWin';
import { GameConst } from '#consts/GameConst';
import type { JoinerType } from '#consts/JoinerType';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import { tell } from '#framework/tell';
import { readText } from '#model/readRecord';
import { ClanCharInfoWin } from '#social/clan/arena/ClanCharInfoWin';
import { ClanMartialArenaWin } from '#social/clan/arena/ClanMartialArenaWin';
import { ClanSharePartnerWin } from '#social/clan/arena/ClanSharePartnerWin';
import { type ArenaData, type Listing, ownedTitle, type ShareData, titleOf } from '#social/clan/arena/listings';
import type { ClanController } from '#social/clan/ClanController';
import type { ClanLoad } from '#social/clan/requests/ClanLoad';

const { ClanMartialArena: ARENA, ClanSharePartner: SHARE, ClanCharInfo: INFO } = ViewConst;
const { ClanMartialConfirm: CONFIRM, ClanMartialAlert: ALERT } = ViewConst;

/** Where members share their partners: everybody may borrow one of the others'. */
export class ClanArena {
  private readonly shared: ClanLoad<ArenaData>;
  private readonly candidates: ClanLoad<ShareData>;

  constructor(private readonly clan: ClanController) {
    clan.addWindow(ARENA, ClanMartialArenaWin);
    clan.addWindow(SHARE, ClanSharePartnerWin);
    clan.addWindow(INFO, ClanCharInfoWin);
    clan.addWindow(ALERT, AlertWin);
    clan.addConfirmation(CONFIRM);
    // The key ties the load to the window that shows its list, so it has to be the one under which
    // that window was added above.
    this.shared = clan.load('listMartialPartners', { window: ARENA });
    this.candidates = clan.load('listShareCandidates', { window: SHARE });
    // Opens without a filter, which agrees with the tab 'all' that PartnerCardsWin selects at each
    // opening.
    clan.registerFunc(GameConst.CLAN_SHOW_MARTIAL_ARENA, () => this.shared.open({ type: '', mine: false }));
    clan.registerFunc(GameConst.CLAN_REFRESH_MARTIAL_ARENA, this.refreshMartialArena, this);
    clan.registerFunc(GameConst.CLAN_SHOW_SHARE_PARTNER, this.showSharePartner, this);
    clan.registerFunc(GameConst.CLAN_SHOW_MARTIAL_INFO, this.showMartialInfo, this);
    clan.registerFunc(GameConst.CLAN_BORROW_MARTIAL_PARTNER, this.confirmBorrow, this);
    clan.registerFunc(GameConst.CLAN_RECYCLE_MARTIAL_PARTNER, this.confirmRecycle, this);
    clan.registerFunc(GameConst.CLAN_SHARE_MARTIAL_PARTNERS, this.share, this);
  }

  /** Without a filter that of the window stays. */
  private refreshMartialArena(type?: JoinerType | '', mine = false): void {
    // News may come while the arena is closed, and must not bring it back.
    if (!App.ViewManager.isShow(ARENA)) return;
    // Only undefined means that no filter was given. The empty string is a filter of its own, for
    // all jobs, so a test for falsiness would break the tabs btnAll and btnMine.
    if (type === undefined) this.shared.refresh();
    else this.shared.turnTo({ type, mine });
  }

  /**
   * The tabs of the open window pass isShown as true and merely change the filter. Anyone else
   * leaves it out and gets a fresh opening, which also forgets the partners chosen before.
   */
  private showSharePartner(type: JoinerType | '' = '', isShown = false): void {
    if (isShown) this.candidates.turnTo({ type });
    else this.candidates.open({ type });
  }

  /**
   * For 'alert' only the text counts, and listing may be null. Any other action is handed on to
   * the window, which needs a listing.
   */
  private showMartialInfo(listing: Listing | null, action: string, text = ''): void {
    if (action === 'alert') App.ViewManager.openWin(ALERT, '确定', App.StringUtils.replaceSymbol(text));
    else App.ViewManager.openWin(INFO, this.clan.userInfo, listing, action);
  }

  private confirmBorrow(listing: Listing): void {
    const question = `您想要借用来自${ownedTitle(listing)}，一个玩家一次只能拥有一名来自外部的同伴，确认借用吗？`;
    const welcome = `${titleOf(listing)}来了，可在伙伴中安排参战`;
    this.clan.confirm(CONFIRM, '借用', question, () => this.change('borrowMartialPartner', listing, welcome));
  }

  private confirmRecycle(listing: Listing, question: string): void {
    this.clan.confirm(CONFIRM, '回收', question, () => this.change('recycleMartialPartner', listing));
  }

  /**
   * Both directions differ only in the request's name and the news. The list is renewed after a
   * failure too, because the partner may have been lent or withdrawn in the meantime.
   */
  private change(name: 'borrowMartialPartner' | 'recycleMartialPartner', { listingId }: Listing, news = ''): void {
    const renew = () => this.shared.follow();
    const done = () => {
      // While he waited he may have looked at somebody else, whom he can't borrow now.
      App.ViewManager.close(INFO);
      renew();
      if (news) this.clan.showTip(news);
      // Borrowing or taking back changes whom the player has, so the partner screens are told as
      // well.
      tell('Partner', GameConst.PARTNER_REFRESH_ALL);
    };
    this.clan.write(name, { listingId: readText(listingId) }, { windows: [ARENA], done, failed: renew });
  }

  /**
   * Success closes the window and renews the arena's list. A failure leaves it open and renews the
   * candidates, so that remaining is up to date while the player's choice is kept.
   */
  private share(charIds: string[]): void {
    const done = () => {
      App.ViewManager.close(SHARE);
      this.shared.follow();
      tell('Partner', GameConst.PARTNER_REFRESH_ALL);
    };
    const failed = () => this.candidates.follow();
    this.clan.write('shareMartialPartners', { charIds }, { windows: [SHARE], done, failed });
  }
}
