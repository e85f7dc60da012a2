/*
 * Runs the world map: it takes the start data, opens the map view and fills it with what the
 * server tells. HOME_INIT keeps the user info and the offline bonus and opens HomeView; the view
 * then sends HOME_INITED, which asks for mail, tasks, challenges and the rest. The answers go
 * straight to methods of the view, so none of them is kept here. The user info is shared with the
 * city popups and the play time limit, so HOME_INIT has to come before HOME_INITED.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { NewbieStepType } from '#consts/NewbieStepType';
import { SceneConsts } from '#consts/SceneConsts';
import { TaskStyle } from '#consts/TaskStyle';
import { ViewConst } from '#consts/ViewConst';
import { loadChatLine } from '#display/loadChatLine';
import { App } from '#framework/App';
import { BaseController } from '#framework/BaseController';
import { LayerManager } from '#framework/LayerManager';
import { tellGuide } from '#framework/tellGuide';
import type { OfflineBonus } from '#model/OfflineBonus';
import type { UserInfo } from '#model/UserInfo';
import type { AnswerCallback } from '#net/Answer';
import { AdvetWin } from '#places/home/AdvetWin';
import { AssaultWin } from '#places/home/AssaultWin';
import { CityPopups } from '#places/home/CityPopups';
import { HomeProxy } from '#places/home/HomeProxy';
import { HomeView } from '#places/home/HomeView';
import { MemberWin } from '#places/home/MemberWin';
import { MoveConfirmWin } from '#places/home/MoveConfirmWin';
import { MoveWin } from '#places/home/MoveWin';
import { PlayTimeLimit } from '#places/home/PlayTimeLimit';
import { RecruitWin } from '#places/home/RecruitWin';
import { loadBalances } from '#rules/balances';
import { toNumber } from '#rules/toNumber';

/** Nothing opens these yet. */
const windows = [
  [ViewConst.HomeAdvet, AdvetWin],
  [ViewConst.HomeAssault, AssaultWin],
  [ViewConst.HomeMember, MemberWin],
  [ViewConst.HomeMove, MoveWin],
  [ViewConst.HomeMoveConfirm, MoveConfirmWin],
  [ViewConst.HomeRecruit, RecruitWin],
] as const;

/** The world map, where the player lands after sign-in and to which every feature returns. */
export class HomeController extends BaseController {
  private readonly _view = new HomeView(this, LayerManager.UI_Main);
  /**
   * Field initializers run in order, so the view has to stand above: the limit takes it at
   * construction.
   */
  private readonly _playTime = new PlayTimeLimit(this._view);
  /**
   * Unset until the first HOME_INIT; `inited` and `welcome` read it without a check.
   */
  private _userInfo!: UserInfo;
  /** Passed on unread. */
  private _offlineBonus: OfflineBonus | undefined;

  constructor() {
    super();
    new HomeProxy(this);
    // The user info goes in as a getter because there is none yet and the next HOME_INIT replaces
    // it; a plain value would stay undefined.
    new CityPopups(this, this._view, () => this._userInfo);
    App.ViewManager.register(ViewConst.Home, this._view);
    this.addWindows(windows);
    this.registerFunc(GameConst.HOME_INIT, this.init);
    this.registerFunc(GameConst.HOME_INITED, this.inited);
    this.registerFunc(GameConst.HOME_TAPTAP_ANTI_SYNC, this.syncTapTapAntiInfo);
    // A method of the view needs the view as its `this`, hence the extra argument, as for
    // COMMON_REFRESH_SHIELD below.
    this.registerFunc(GameConst.HOME_CITY_BETRAY, this._view.showCityBetray, this._view);
    this.registerFunc(GameConst.HOME_TO_EXPLORE, this.toExplore);
    this.registerFunc(GameConst.HOME_TO_ASSAULT, this.toAssault);
    this.registerFunc(GameConst.HOME_REFRESH_UNREAD_MAIL_VAL, this.refreshUnreadMail);
    this.registerFunc(GameConst.HOME_HIDE_SIGNIN_TIP, () => this._view.showEntryTip('btnSignin', false));
    // A finished task lights the tip without a question; COMMON_TASK_STATUS asks the server, whose
    // answer may also put it out.
    this.registerFunc(GameConst.COMMON_TASK_FINISH, () => this._view.showEntryTip('btnTask', true));
    this.registerFunc(GameConst.COMMON_TASK_STATUS, this.refreshTasks);
    this.registerFunc(GameConst.COMMON_REFRESH_SHIELD, this._view.addShields, this._view);
  }

  /**
   * The next player must not inherit a running limit or another's tips. The map is cleared only
   * once it is built, because clearNews reaches into components that initUI creates.
   */
  override onAccountChange(): void {
    super.onAccountChange();
    this._playTime.stop();
    if (this._view.isInit) this._view.clearNews();
  }

  private init(userInfo: UserInfo, ...startData: unknown[]): void {
    this._userInfo = userInfo;
    // Index 5 is the sixth value after the user info. A start without it overwrites the last bonus
    // with undefined, so an old one isn't passed on again. HomeView.open reads the first three:
    // cities, position and charUpdate.
    this._offlineBonus = startData[5] as OfflineBonus | undefined;
    App.ViewManager.open(ViewConst.Home, userInfo, ...startData);
  }

  /** At every entry, and when a lost connection is back, so that the map's news are up to date. */
  private inited(isEntry = true): void {
    loadChatLine(this);
    this.refreshUnreadMail();
    // Strictly false: while isRecruit is undefined, nothing is asked and the sign-in tip stays as
    // it was.
    if (this._userInfo.isRecruit === false) this.refreshSignin();
    this.refreshTasks();
    this.refreshChallenges();
    this.applyControllerFunc(ControllerConst.Common, GameConst.COMMON_AMULET_CHK_UPGRADE);
    loadBalances(this, this._userInfo);
    // An entry gets its cities through HomeView.open, so they are asked for here only after a
    // reconnect, as they may have changed hands meanwhile.
    if (isEntry) this.welcome();
    else this.refreshCities();
    tellGuide(NewbieStepType.SCENE, SceneConsts.Home);
  }

  private welcome(): void {
    this.applyControllerFunc(ControllerConst.Login, GameConst.LOGIN_HIDE_LOGO);
    // This runs at each entry, so a limit may be running already; without a second argument, start
    // lets it go on and grants no new time.
    this._playTime.start(this._userInfo);
    this.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_SHOW_OFFLINE_BONUS, this._offlineBonus);
  }

  /** Also before the map has been seen. */
  private syncTapTapAntiInfo(userInfo: UserInfo): void {
    // With `true` the given time replaces a running limit: 600 seconds told at second 600 move the
    // exit to second 1200.
    this._playTime.start(userInfo, true);
  }

  // ---- What the server tells of

  private refreshUnreadMail(): void {
    this.load('mail.mailHandler.unreadMail', {}, ({ val }) => this._view.showEntryTip('btnMail', toNumber(val) > 0));
  }

  private refreshSignin(): void {
    // Anything but a plain `true` hides the tip, a missing field included.
    this.loadQuietly('player.playerHandler.chkSignin', ({ signin }) =>
      this._view.showEntryTip('btnSignin', signin === true),
    );
  }

  private refreshTasks(): void {
    this.load('task.taskHandler.getUnfetched', { style: TaskStyle.CYCLICAL }, ({ val }) =>
      this._view.showEntryTip('btnTask', toNumber(val) > 0),
    );
  }

  private refreshChallenges(): void {
    // One answer feeds two displays. The challenge number also decides what a tap on the button
    // does: at 0 or less it shows a tip instead of the window.
    this.loadQuietly('city.cityHandler.dailyChallengeInfo', ({ challenge, shield }) => {
      this._view.showChallenges(toNumber(challenge));
      this._view.showShields(toNumber(shield));
    });
  }

  /** Whose the cities are by now. */
  private refreshCities(): void {
    // An answer without cities leaves the map as it is, since showCities ignores undefined.
    this.loadQuietly('city.cityHandler.getInfo', ({ cities }) => this._view.showCities(cities));
  }

  /** A refusal is told; after silence the next entry asks again. */
  private load(route: string, body: object, show: AnswerCallback): void {
    this.ask(route, body, { show, reload: () => {}, anew: true });
  }

  /** Nobody is told of a failure. */
  private loadQuietly(route: string, show: AnswerCallback): void {
    this.ask(route, {}, { show, refuse: () => {}, anew: true });
  }

  // ---- From a city to its features

  private toExplore(city: string): void {
    this.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_TO_EXPLORE, city, true);
  }

  private toAssault(city: string, enemies: object[]): void {
    this.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_TO_ASSAULT, city, enemies);
  }
}
