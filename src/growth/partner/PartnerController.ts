import { CharInfoWin } from '#common/CharInfoWin';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { NewbieStepType } from '#consts/NewbieStepType';
import { SceneConsts } from '#consts/SceneConsts';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import { BaseController } from '#framework/BaseController';
import { LayerManager } from '#framework/LayerManager';
import { FightWaitingView } from '#growth/partner/FightWaitingView';
import { Inheritance } from '#growth/partner/Inheritance';
import { Lending } from '#growth/partner/Lending';
import { PartnerView } from '#growth/partner/PartnerView';
import type { CharRecord } from '#model/CharRecord';
import { type Id, readText } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import type { Answer } from '#net/Answer';
import { takeBalances } from '#rules/balances';
import { grow } from '#rules/grow';
import { createOwnPartner } from '#rules/ownPartner';
import { type NumberLike, toNumber } from '#rules/toNumber';
import { UserinfoUtils } from '#rules/UserinfoUtils';

const { UI_Main } = LayerManager;
const NOBODY_TO_RAISE = 29012;

/** The player's partners: who fights, who rises, who goes to a friend. */
export class PartnerController extends BaseController {
  userInfo!: UserInfo;
  readonly view = new PartnerView(this, UI_Main);
  /** Whose window the player wants to see. */
  private wanted = '';

  constructor() {
    super();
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
    this.registerFunc(GameConst.COMMON_CHAR_FIGHT, (id) => this.changeTeam('fight', { id }));
    this.registerFunc(GameConst.COMMON_CHAR_UNFIGHT, (id) => this.changeTeam('unfight', { id }));
    this.registerFunc(GameConst.PARTNER_WITHDRAW, this.withdraw);
    this.registerFunc(GameConst.PARTNER_REFRESH, this.refresh);
    this.registerFunc(GameConst.PARTNER_REFRESH_ALL, this.refreshPartner);
  }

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

  private inited(): void {
    this.applyControllerFunc(ControllerConst.Login, GameConst.LOGIN_HIDE_LOGO);
    this.ask('chat.chatHandler.lastMsg', {}, { show: ({ msg }) => this.view.header.showChatMsg(msg) });
    this.ask('player.playerHandler.getCurrency', {}, { book: (answer) => takeBalances(this.userInfo, answer) });
    const { SCENE } = NewbieStepType;
    this.applyControllerFunc(ControllerConst.Newbie, GameConst.NEWBIE_TUTORIAL, SCENE, SCENE, SceneConsts.Partner);
  }

  /** The answer counts only if the player still wants that order. */
  private loadPage(page: number): void {
    const { roster } = this.view;
    const paging = roster.pagingFor(page);
    const show = ({ chars }: Answer) => {
      const { sortBy, order } = roster.pagingFor(page);
      if (sortBy === paging.sortBy && order === paging.order) this.view.showPage(page, chars ?? []);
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
    const first = { page: 0, pageSize: 20, sortBy: 'quality', order: 'DESC' };
    const book = (answer: Answer) => {
      this.takeTeam(answer);
      this.showChange(answer);
    };
    grow(this, 'char.charHandler.getNotLeaderByPage', first, { book });
  }

  /** For an answer after which the list may lack somebody. */
  showChange({ chars, ...rest }: Answer): void {
    if (!this.isHere) return;
    this.view.refreshPartnerByPageRsp(rest);
    this.refresh(chars);
  }

  // ---- Growth

  /** Brings team and badge into the profile. */
  takeTeam({ fighters, hasFight, hasLvUp }: Answer): void {
    if (Array.isArray(fighters)) UserinfoUtils.refreshAllTeamMember(this.userInfo, fighters);
    this.userInfo.charUpdate = Number([hasFight, hasLvUp].some((flag) => toNumber(flag) === 1));
  }

  private autoLvUp(): void {
    const { view } = this;
    const hasRisen = ({ upgrade }: Answer) => Array.isArray(upgrade) && upgrade.length > 0;
    const book = (answer: Answer) => {
      if (hasRisen(answer)) this.takeTeam(answer);
    };
    const show = (answer: Answer) => {
      App.ViewManager.close(ViewConst.CommonAccessoryUpgraded);
      if (!hasRisen(answer)) {
        view.showTipByCode(NOBODY_TO_RAISE);
        return;
      }
      view.refreshPartnerByPageRsp(answer);
      App.ViewManager.openWin(ViewConst.CommonAccessoryUpgraded, answer.upgrade);
    };
    const end = () => view.setBtnLvUp(true);
    grow(this, 'char.charHandler.autoLvUp', view.roster.pagingFor(0), { book, show, end });
  }

  private lvUp(id: string): void {
    const { userInfo, view } = this;
    const windowOf = (partner: string) => {
      const window = App.ViewManager.getShown<CharInfoWin>(ViewConst.PartnerCharInfo);
      return window?.shows(partner) ? window : null;
    };
    const show = (answer: Answer) => {
      const window = windowOf(id);
      window?.playLvUpEffe();
      if (answer.char)
        window?.setInfo(UserinfoUtils.getMember(userInfo, id) ?? createOwnPartner(userInfo, answer.char));
      view.refreshPartnerByPageRsp(answer);
    };
    const end = () => windowOf(id)?.showPieces();
    const body = { id, ...view.roster.pagingFor(0) };
    const book = (answer: Answer) => {
      if (toNumber(answer.char?.isFight) === 1) UserinfoUtils.refreshTeam(userInfo, id, answer.char);
      this.takeTeam(answer);
    };
    grow(this, 'char.charHandler.lvUp', body, { book, show, end });
  }

  private autoFight(): void {
    const { FIGHTPARTNER } = NewbieStepType;
    this.changeTeam('autoFight', {}, () =>
      this.applyControllerFunc(
        ControllerConst.Newbie,
        GameConst.NEWBIE_TUTORIAL,
        FIGHTPARTNER,
        FIGHTPARTNER,
        FIGHTPARTNER,
      ),
    );
  }

  /** Nothing else can be done until the server has answered. */
  private changeTeam(deed: 'fight' | 'unfight' | 'autoFight', whom: { id?: string }, then?: () => void): void {
    const { view } = this;
    App.ViewManager.openWin(ViewConst.PartnerFightWaiting);
    const show = (answer: Answer) => {
      view.refreshPartnerByPageRsp(answer);
      then?.();
    };
    const end = () => {
      App.ViewManager.close(ViewConst.PartnerFightWaiting);
      view.setBtnFight(true);
    };
    const body = { ...whom, ...view.roster.pagingFor(0) };
    grow(this, `char.charHandler.${deed}`, body, { book: (answer) => this.takeTeam(answer), show, end });
  }

  private withdraw(id: string): void {
    const { view } = this;
    const show = ({ chars, hasFight, hasLvUp }: Answer) => view.refreshPartnerByPageRsp({ chars, hasFight, hasLvUp });
    this.ask('char.charHandler.withdraw', { id, ...view.roster.pagingFor(0) }, { show });
  }

  // ---- A partner's window

  private showInfo({ id }: { id?: Id }): void {
    const { userInfo } = this;
    this.wanted = readText(id);
    const show = ({ char, isUpgrade }: Answer) => {
      if (!char || this.wanted !== readText(id)) return;
      if (toNumber(isUpgrade) === 1) UserinfoUtils.refreshAllProp(userInfo);
      App.ViewManager.openWin(ViewConst.PartnerCharInfo, userInfo, createOwnPartner(userInfo, char));
    };
    this.ask('char.charHandler.getCharInfo', { id }, { show });
  }
}
