/*
 * Loads the sign-in calendar from the server, opens it, and signs the day when the window asks for
 * it. The list of days reaches the window as its opening argument at first and through setBonus
 * later. A tap in the window comes back as SIGNIN_SIGN, and the answer is booked, shown and
 * released here. SIGNIN_INIT has to come first, as it sets the userInfo that signing books onto.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { SigninStatus } from '#consts/SigninStatus';
import { ViewConst } from '#consts/ViewConst';
import { after } from '#engine/timers';
import { App } from '#framework/App';
import { BaseController } from '#framework/BaseController';
import { EasyTip } from '#framework/EasyTip';
import { LangResService } from '#framework/LangResService';
import { readList } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import type { Answer } from '#net/Answer';
import { recount, takeRewards } from '#rules/balances';
import type { SigninDay } from '#social/signin/messages';
import { SigninView } from '#social/signin/SigninView';

/**
 * The view's blossom takes 300 ms, so the reward follows about 100 ms after it is open.
 */
const BLOSSOM_MS = 400;

/** The calendar of daily rewards. */
export class SigninController extends BaseController {
  private userInfo!: UserInfo;

  constructor() {
    super();
    this.addWindows([[ViewConst.Signin, SigninView]]);
    this.registerFunc(GameConst.SIGNIN_INIT, this.init);
    this.registerFunc(GameConst.SIGNIN_SIGN, this.sign);
  }

  private get view(): SigninView | null {
    return App.ViewManager.getShown(ViewConst.Signin);
  }

  private init(userInfo: UserInfo): void {
    this.userInfo = userInfo;
    // Asked for before the request and checked when the answer arrives: a calendar that is no
    // longer wanted by then isn't opened.
    const isWanted = App.ViewManager.want(ViewConst.Signin);
    this.load((days) => isWanted() && App.ViewManager.open(ViewConst.Signin, days));
  }

  private load(show: (days: SigninDay[]) => void, anew = false): void {
    const take = ({ bonus }: Answer) => show(readList<SigninDay>(bonus));
    this.ask('player.playerHandler.reqSignin', {}, { show: take, anew });
  }

  /** After silence: is today signed by now? */
  private refresh(): void {
    this.load((days) => {
      this.view?.setBonus(days);
      // An empty list has no day left to sign either, so it hides the badge too.
      if (days.every(({ status }) => status !== SigninStatus.SIGNINING)) this.hideBadge();
    }, true);
  }

  private sign(): void {
    // Kept for the callbacks: an init in the meantime replaces the field, but the answer still
    // belongs to this user.
    const { userInfo } = this;
    this.ask(
      'player.playerHandler.sign',
      {},
      {
        book: (answer) => {
          if (isSigned(answer)) takeRewards(userInfo, answer, [answer.items]);
        },
        recover: () => recount(this, userInfo),
        show: (answer) => this.showSigned(answer),
        reload: () => this.refresh(),
        end: () => this.view?.release(),
      },
    );
  }

  private showSigned(answer: Answer): void {
    if (!isSigned(answer)) {
      new EasyTip(LangResService.getGameMsg(answer.code)).show();
      return;
    }
    this.hideBadge();
    const show = App.SceneManager.whileHere(() =>
      this.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_SHOW_BONUS, readList([answer.items])),
    );
    // First the day's blossom opens.
    after(this.view ? BLOSSOM_MS : 0, show);
    // Runs at once, while the reward waits. Without a list in the answer the calendar stays as it
    // is.
    this.view?.setBonus(answer.list);
  }

  private hideBadge(): void {
    this.applyControllerFunc(ControllerConst.Home, GameConst.HOME_HIDE_SIGNIN_TIP);
  }
}

/** Only an answer that says so has signed the day. */
const isSigned = ({ error }: Answer): boolean => error === false;
