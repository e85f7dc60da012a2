/*
 * Leads the recruiting: opens the list of partners, fetches the one that was tapped, and sends the
 * tries to win him. The count of tries is kept here and taken over from the server's answers; the
 * view and the window receive only what is left of it. After each answered try the list is loaded
 * again, so the offers shown are the server's and not worked out here.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { GlobalCfg } from '#consts/GlobalCfg';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import { BaseController } from '#framework/BaseController';
import { LayerManager } from '#framework/LayerManager';
import type { Id } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import type { Answer } from '#net/Answer';
import { type Offer, type Recruit, RecruitView } from '#places/recruit/RecruitView';
import { RecruitWin } from '#places/recruit/RecruitWin';
import type { Odds } from '#rules/recruitOdds';
import { type NumberLike, toNumber } from '#rules/toNumber';

const [NO_MORE, UNDECIDED, JOINED] = [22001, 22002, 22003];

/** Wins over new partners, with diamonds if need be. */
export class RecruitController extends BaseController {
  private readonly view = new RecruitView(this, LayerManager.UI_Main);
  private readonly win = new RecruitWin(this, LayerManager.UI_Main);
  private tried = 0;
  /**
   * The id tapped last; showInfo compares a late answer with it.
   */
  private tapped: Id | undefined;

  constructor() {
    super();
    App.ViewManager.register(ViewConst.Recruit, this.view);
    App.ViewManager.register(ViewConst.RecruitCharInfo, this.win);
    this.registerFunc(GameConst.RECRUIT_INIT, this.viewInit);
    // RecruitView.open sends this when its list is filled, and nothing more is to be done then.
    this.registerFunc(GameConst.RECRUIT_INITED, () => {});
    this.registerFunc(GameConst.RECRUIT_TO_HOME, () =>
      this.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_TO_HOME),
    );
    this.registerFunc(GameConst.RECRUIT_SHOW_INFO, this.showInfo);
    this.registerFunc(GameConst.RECRUIT_RECRUIT, this.recruit);
  }

  /**
   * Worked out at each use, so it follows tried: 9999 allowed and 1 used leave 9998.
   */
  private get left(): number {
    return GlobalCfg.MAX_RECRUIT_VAL - this.tried;
  }

  private viewInit(userInfo: UserInfo, offers: Offer[], tried: NumberLike): void {
    this.tried = toNumber(tried);
    App.ViewManager.open(ViewConst.Recruit, userInfo, offers, this.left);
  }

  /** Of several partners that were tapped only the last one shows. */
  private showInfo({ id }: Recruit, odds: Odds): void {
    const key = ViewConst.RecruitCharInfo;
    this.tapped = id;
    const show = ({ char }: Answer) => {
      // If A and then B are tapped, A's answer finds B in tapped and is dropped, even if it comes
      // last.
      if (id !== this.tapped) return;
      if (char) App.ViewManager.openWin(key, char, odds, this.left);
      else this.view.showTipByCode(GameConst.SERVER_ERR);
    };
    this.ask('char.charHandler.getChar', { cid: id }, { show });
  }

  private recruit(id: Id | undefined, name: string, diamonds: number): void {
    this.ask(
      'char.charHandler.recruit',
      { cid: id, val: diamonds },
      {
        show: ({ val, rst }) => {
          // The count is set before the reload, so it is right even while the list is still on its
          // way.
          this.tried = toNumber(val, this.tried);
          // Only a partner who joined closes the window; after an undecided try the player can go
          // on with the same one.
          if (rst === JOINED) App.ViewManager.close(ViewConst.RecruitCharInfo);
          if (rst === NO_MORE) this.view.showTipByCode(rst, { val: GlobalCfg.MAX_RECRUIT_VAL });
          else if (rst === JOINED || rst === UNDECIDED) this.view.showTipByCode(rst, { name1: name, name2: name });
          this.reload();
        },
        // When the outcome is unknown the window closes first, so no diamonds go to a partner who
        // may have joined already. The list then tells.
        reload: () => {
          App.ViewManager.close(ViewConst.RecruitCharInfo);
          this.reload();
        },
      },
    );
  }

  private reload(): void {
    const show = ({ chars, val }: Answer) => {
      this.tried = toNumber(val, this.tried);
      this.view.refresh(chars, this.left);
      // After an undecided try the window is still open and needs the new number too.
      if (App.ViewManager.isShow(ViewConst.RecruitCharInfo)) this.win.showLeft(this.left);
    };
    this.ask('char.charHandler.freeChars', {}, { show });
  }
}
