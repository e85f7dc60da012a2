/*
 * Connects the partner panel with the server. Functions registered in the constructor are called
 * by scene, panel and other controllers; each sends a request and splits the answer in two:
 * booking it in the profile and showing it on the screen. Growth and team changes go through grow,
 * plain reading through ask. Since answers may overtake each other, freshness decides whether one
 * may still change the roster or the badge. viewInit has to run first, as it brings the profile
 * that the other steps use.
 */
import { CharInfoWin } from '#common/CharInfoWin';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { NewbieStepType } from '#consts/NewbieStepType';
import { SceneConsts } from '#consts/SceneConsts';
import { ViewConst } from '#consts/ViewConst';
import { loadChatLine } from '#display/loadChatLine';
import { App } from '#framework/App';
import { BaseController } from '#framework/BaseController';
import { LayerManager } from '#framework/LayerManager';
import { tellGuide } from '#framework/tellGuide';
import { tellRefusal } from '#framework/tellRefusal';
import { FightWaitingView } from '#growth/partner/FightWaitingView';
import { Inheritance } from '#growth/partner/Inheritance';
import { Lending } from '#growth/partner/Lending';
import { PartnerView } from '#growth/partner/PartnerView';
import type { CharRecord } from '#model/CharRecord';
import type { Id } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import type { Answer } from '#net/Answer';
import { Freshness } from '#net/Freshness';
import { loadBalances } from '#rules/balances';
import { grow } from '#rules/grow';
import { createOwnPartner } from '#rules/ownPartner';
import { takeMember, takeTeam } from '#rules/teamNews';
import { type NumberLike, toNumber } from '#rules/toNumber';
import { UserinfoUtils } from '#rules/UserinfoUtils';

const { UI_Main } = LayerManager;
const NOBODY_TO_RAISE = 29012;
/** What the screen shows of team and list. */
const ROSTER = 'roster';
const BADGE = 'badge';

/** The player's partners: who fights, who rises, who goes to a friend. */
export class PartnerController extends BaseController {
  /**
   * Unset until the first visit, in spite of its type; code that can run earlier has to check it,
   * as refreshPartner does.
   */
  userInfo!: UserInfo;
  readonly view = new PartnerView(this, UI_Main);
  /**
   * Roster and badge are judged apart, so an answer may be too old for one and still count for the
   * other.
   */
  private readonly freshness = new Freshness();

  constructor() {
    super();
    // Field initialisers run right after super, so the view exists by now.
    const { view } = this;
    App.ViewManager.register(ViewConst.Partner, view);
    this.addWindows([
      [ViewConst.PartnerCharInfo, CharInfoWin, UI_Main],
      [ViewConst.PartnerFightWaiting, FightWaitingView, UI_Main],
    ]);
    new Lending(this);
    new Inheritance(this);
    view.onMissing = (page) => this.loadPage(page);

    this.registerFunc(GameConst.PARTNER_INIT, this.viewInit);
    this.registerFunc(GameConst.PARTNER_INITED, this.inited);
    this.registerFunc(GameConst.PARTNER_AUTO_LVUP, this.autoLvUp);
    this.registerFunc(GameConst.COMMON_LVUP, this.lvUp);
    this.registerFunc(GameConst.COMMON_SHOW_CHAR_INFO, this.showInfo);
    this.registerFunc(GameConst.PARTNER_AUTO_FIGHT, this.autoFight);
    // The caller passes a bare id, while changeTeam wants an object that it can spread into the
    // request.
    this.registerFunc(GameConst.COMMON_CHAR_FIGHT, (id) => this.changeTeam('fight', { id }));
    this.registerFunc(GameConst.COMMON_CHAR_UNFIGHT, (id) => this.changeTeam('unfight', { id }));
    this.registerFunc(GameConst.PARTNER_WITHDRAW, this.withdraw);
    this.registerFunc(GameConst.PARTNER_REFRESH, this.refresh);
    this.registerFunc(GameConst.PARTNER_REFRESH_ALL, this.refreshPartner);
  }

  /**
   * Booking goes on with the panel closed; this guards the steps that touch its components.
   */
  get isHere(): boolean {
    return App.ViewManager.isShow(ViewConst.Partner);
  }

  // ---- The scene

  private viewInit(
    userInfo: UserInfo,
    chars: CharRecord[],
    fighters: CharRecord[],
    hasFight: NumberLike,
    hasLvUp: NumberLike,
  ): void {
    this.userInfo = userInfo;
    // What a former visit has asked for knows less.
    this.freshness.outdate(ROSTER);
    // The flags become booleans here: only 1 means yes.
    App.ViewManager.open(
      ViewConst.Partner,
      userInfo,
      chars,
      fighters,
      toNumber(hasFight) === 1,
      toNumber(hasLvUp) === 1,
    );
    this.applyFunc(GameConst.COMMON_REFRESH_AVATAR_TIP);
  }

  /**
   * Called by the view at the end of its open, when header and lists are in place.
   */
  private inited(): void {
    this.applyControllerFunc(ControllerConst.Login, GameConst.LOGIN_HIDE_LOGO);
    loadChatLine(this);
    loadBalances(this, this.userInfo);
    tellGuide(NewbieStepType.SCENE, SceneConsts.Partner);
  }

  /** The answer counts only if the player still wants that order. */
  private loadPage(page: number): void {
    const { view } = this;
    // The order as it is at the time of asking. If page 1 is asked for by total and the player
    // then taps hp, the comparison in show fails and the rows are dropped.
    const paging = view.roster.pagingFor(page);
    const show = (answer: Answer) => {
      const { sortBy, order } = view.roster.pagingFor(page);
      if (sortBy !== paging.sortBy || order !== paging.order) return;
      // The list has changed since: it asks again.
      if (this.freshness.isOld(ROSTER, answer)) view.showList(false);
      else view.showPage(page, Array.isArray(answer.chars) ? answer.chars : []);
    };
    this.ask('char.charHandler.getNotLeaderByPage', paging, { show });
  }

  private refresh(chars?: CharRecord[]): void {
    if (this.isHere && Array.isArray(chars)) this.view.refreshPartnerListOnly(chars);
  }

  /** Somebody has come or gone, maybe out of the team. */
  refreshPartner(): void {
    // He may never have been here.
    if (!this.userInfo) return;
    // Fixed to quality, whatever is chosen on the panel; refreshPartnerListOnly counts on the rows
    // coming in that order.
    const first = { page: 0, pageSize: 20, sortBy: 'quality', order: 'DESC' };
    const book = (answer: Answer) => {
      // The profile is brought up to date even when the panel is closed; showChange then looks
      // whether there is anything to redraw.
      this.takeTeam(answer);
      this.showChange(answer);
    };
    // The empty reload keeps silence from being reported, as the player has not asked for this. No
    // recover is given either: recover is this very method and would ask again and again.
    grow(this, 'char.charHandler.getNotLeaderByPage', first, { book, reload: () => {}, anew: true });
  }

  /** For an answer after which the list may lack somebody. */
  showChange(answer: Answer): void {
    // With the panel closed the answer is not even offered to freshness.
    if (!this.isHere || !this.freshness.takes(ROSTER, answer)) return;
    // The rows are taken out because refreshPartnerByPageRsp would file them as page 0 of the
    // chosen order, whereas they are sorted by quality.
    const { chars, ...rest } = answer;
    this.view.refreshPartnerByPageRsp(rest);
    this.refresh(chars);
  }

  private showPage(answer: Answer): void {
    // An answer that is too old leaves the screen alone, though its booking may have been of use.
    if (this.freshness.takes(ROSTER, answer)) this.view.refreshPartnerByPageRsp(answer);
  }

  /** After silence it may have been done. */
  readonly recover = (): void => this.refreshPartner();

  // ---- Growth

  /** Brings team and badge into the profile. */
  takeTeam(answer: Answer, fighters: unknown = answer.fighters): void {
    const { hasFight, hasLvUp } = answer;
    // This is the imported function, not the method around it.
    takeTeam(this.userInfo, answer, fighters);
    // An answer that mentions neither flag says nothing about the badge and must not clear it.
    const isTold = hasFight !== undefined || hasLvUp !== undefined;
    if (!isTold || !this.freshness.takes(BADGE, answer)) return;
    // One flag is enough: hasFight 0 with hasLvUp 1 gives 1, and only when neither is 1 does it
    // become 0.
    this.userInfo.charUpdate = Number([hasFight, hasLvUp].some((flag) => toNumber(flag) === 1));
  }

  private autoLvUp(): void {
    const { view } = this;
    const hasRisen = ({ upgrade }: Answer) => Array.isArray(upgrade) && upgrade.length > 0;
    const book = (answer: Answer) => {
      // If nobody has risen, the profile stays as it is.
      if (hasRisen(answer)) this.takeTeam(answer);
    };
    const show = (answer: Answer) => {
      // The result of an earlier tap goes first, so that it cannot stay open beside the tip that
      // nobody can rise.
      App.ViewManager.close(ViewConst.CommonAccessoryUpgraded);
      if (!hasRisen(answer)) {
        view.showTipByCode(NOBODY_TO_RAISE);
        return;
      }
      this.showPage(answer);
      view.setLvUpTip(false);
      App.ViewManager.openWin(ViewConst.CommonAccessoryUpgraded, answer.upgrade);
    };
    // Gives back the button that the panel disabled on the tap, whatever the outcome.
    const end = () => view.setBtnLvUp(true);
    // An arrow property, so it can be passed on without losing its this.
    const { recover } = this;
    grow(this, 'char.charHandler.autoLvUp', view.roster.pagingFor(0), { book, show, end, recover });
  }

  private lvUp(id: string): void {
    const { userInfo, view } = this;
    // Looked up when the answer arrives and not before: by then the window may be closed or show
    // another partner, and both give null.
    const windowOf = (partner: string) => {
      const window = App.ViewManager.getShown<CharInfoWin>(ViewConst.PartnerCharInfo);
      return window?.shows(partner) ? window : null;
    };
    const show = (answer: Answer) => {
      const window = windowOf(id);
      window?.playLvUpEffe();
      // A team member is read from the profile, where book has put the new figures; anybody else
      // is built from the answer.
      if (answer.char)
        window?.setInfo(UserinfoUtils.getMember(userInfo, id) ?? createOwnPartner(userInfo, answer.char));
      this.showPage(answer);
    };
    const end = () => windowOf(id)?.showPieces();
    const { recover } = this;
    // After silence the figures in the window may be out of date, so they are fetched again if it
    // still shows this partner.
    const reload = (silence: Answer) => {
      tellRefusal(silence);
      if (windowOf(id)) this.showInfo({ id });
    };
    // The paging goes along so that the rows in the answer fit page 0 in the order now chosen.
    const body = { id, ...view.roster.pagingFor(0) };
    const book = (answer: Answer) => {
      // The raised partner is booked by id and apart from the team, so his level counts even if a
      // later answer has already settled who fights.
      takeMember(userInfo, answer, id);
      this.takeTeam(answer);
    };
    grow(this, 'char.charHandler.lvUp', body, { book, show, end, recover, reload });
  }

  private autoFight(): void {
    const { FIGHTPARTNER } = NewbieStepType;
    // The guide moves on only after the new team is shown, and not after a refusal.
    this.changeTeam('autoFight', {}, () => tellGuide(FIGHTPARTNER, FIGHTPARTNER));
  }

  /** Nothing else can be done until the server has answered. */
  private changeTeam(deed: 'fight' | 'unfight' | 'autoFight', whom: { id?: string }, then?: () => void): void {
    const { view } = this;
    // Nobody's window is to open over the notice.
    App.ViewManager.want(ViewConst.PartnerCharInfo);
    App.ViewManager.openWin(ViewConst.PartnerFightWaiting);
    const show = (answer: Answer) => {
      this.showPage(answer);
      then?.();
    };
    // Runs after success, refusal and a lost link alike; without it the notice would stay and the
    // button remain dead.
    const end = () => {
      App.ViewManager.close(ViewConst.PartnerFightWaiting);
      view.setBtnFight(true);
    };
    const { recover } = this;
    // whom is empty for autoFight, where the server picks the fighters.
    const body = { ...whom, ...view.roster.pagingFor(0) };
    grow(this, `char.charHandler.${deed}`, body, { book: (answer) => this.takeTeam(answer), show, end, recover });
  }

  private withdraw(id: string): void {
    const { view } = this;
    const show = (answer: Answer) => {
      const { chars, hasFight, hasLvUp } = answer;
      // fighters is left out on purpose of this call: the places of the team are not redrawn, only
      // the rows and the two marks.
      if (this.freshness.takes(ROSTER, answer)) view.refreshPartnerByPageRsp({ chars, hasFight, hasLvUp });
    };
    this.ask('char.charHandler.withdraw', { id, ...view.roster.pagingFor(0) }, { show, recover: this.recover });
  }

  // ---- A partner's window

  private showInfo({ id }: { id?: Id }): void {
    const { userInfo } = this;
    // Each call makes earlier ones void, so of several quick taps only the last opens a window.
    const isWanted = App.ViewManager.want(ViewConst.PartnerCharInfo);
    const show = ({ char, isUpgrade }: Answer) => {
      if (!char || !isWanted()) return;
      // The properties in the profile are refreshed first, because the partner shown is built with
      // that profile.
      if (toNumber(isUpgrade) === 1) UserinfoUtils.refreshAllProp(userInfo);
      App.ViewManager.openWin(ViewConst.PartnerCharInfo, userInfo, createOwnPartner(userInfo, char));
    };
    this.ask('char.charHandler.getCharInfo', { id }, { show });
  }
}
