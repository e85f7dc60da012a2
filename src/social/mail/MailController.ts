/*
 * Loads the mailbox and fetches attachments, from one mail or from all together. Opening asks for
 * the list first and shows the window only if it is still wanted when the answer comes. A fetch
 * brings its own callbacks: rewards are booked apart from the window, the window is updated if it
 * is still open, and after silence the list is read again. init must have run before a fetch, as
 * it brings the player whose balances are booked.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import { BaseController } from '#framework/BaseController';
import { readList } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import type { Answer } from '#net/Answer';
import { recount, takeRewards } from '#rules/balances';
import { toNumber } from '#rules/toNumber';
import { MailView } from '#social/mail/MailView';
import type { Mail } from '#social/mail/messages';

/** The mailbox: what lies in the mails goes to the player one by one, or all at once. */
export class MailController extends BaseController {
  private userInfo!: UserInfo;

  constructor() {
    super();
    this.addWindows([[ViewConst.Mail, MailView]]);
    this.registerFunc(GameConst.MAIL_INIT, this.init);
    this.registerFunc(GameConst.MAIL_FETCH_MAIL_ATTACHMENT, this.fetch);
    this.registerFunc(GameConst.MAIL_FETCH_ALL_ATTA, this.fetchAll);
  }

  private get view(): MailView | null {
    return App.ViewManager.getShown(ViewConst.Mail);
  }

  private init(userInfo: UserInfo): void {
    this.userInfo = userInfo;
    // Taken before the question goes out, so that what the player opens while waiting is noticed.
    const isWanted = App.ViewManager.want(ViewConst.Mail);
    this.load((mails) => isWanted() && App.ViewManager.open(ViewConst.Mail, mails));
  }

  private load(show: (mails: Mail[]) => void, anew = false): void {
    const take = ({ mails }: Answer) => show(readList<Mail>(mails));
    this.ask('mail.mailHandler.mail', {}, { show: take, anew });
  }

  /** After silence: what has been taken by now? */
  private refresh(): void {
    this.load((mails) => this.view?.showMails(mails), true);
  }

  private fetch(id: string): void {
    // Held for the callbacks, so that a later init can't move this reward to another UserInfo
    // object.
    const { userInfo } = this;
    this.ask(
      'mail.mailHandler.fetchMailAttachment',
      { id },
      {
        book: (answer) => takeRewards(userInfo, answer),
        recover: () => recount(this, userInfo),
        show: ({ bonus, val }) => {
          this.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_SHOW_BONUS, readList(bonus));
          // This answer isn't read for a list, so the one mail is marked here, and val decides
          // whether the fetch-all button stays.
          this.view?.markFetched(id);
          this.view?.setFetchAllBtn(toNumber(val) > 0);
        },
        reload: () => this.refresh(),
        end: () => this.view?.release(id),
      },
    );
  }

  private fetchAll(): void {
    const { userInfo } = this;
    this.ask(
      'mail.mailHandler.allFetch',
      {},
      {
        book: (answer) => takeRewards(userInfo, answer),
        recover: () => recount(this, userInfo),
        // No reward window opens here; the new list replaces the old one, and the view stamps what
        // has become empty.
        show: ({ mails }) => this.view?.showMails(readList<Mail>(mails)),
        reload: () => this.refresh(),
        end: () => this.view?.releaseAll(),
      },
    );
  }
}
