/*
 * Binds dispatch messages to the helpers that carry them out: scene changes go through one shared
 * Travel, shared windows through one WindowService, bag and session messages to their own
 * services. The constructor registers all handlers at once, while the user record arrives later
 * with DISPATCH_INITED, so a handler that needs the record must not run before that message. The
 * helpers are given the hub itself; Travel, WindowService and ExploreEntry read userInfo through
 * it at the moment of use, and Travel comes back to it to show a bonus after arrival.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { ResumeType } from '#consts/ResumeType';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import { BaseController } from '#framework/BaseController';
import { LayerManager } from '#framework/LayerManager';
import { NativeTexts } from '#framework/NativeTexts';
import type { OfflineBonus } from '#model/OfflineBonus';
import type { UserInfo } from '#model/UserInfo';
import { ConnectionWatch } from '#session/connection/ConnectionWatch';
import type { Hub } from '#session/connection/Hub';
import { Reconnection } from '#session/connection/Reconnection';
import { ResumeCheck } from '#session/connection/ResumeCheck';
import { SignOut } from '#session/connection/SignOut';
import { TimeSync } from '#session/connection/TimeSync';
import { BagService } from '#session/dispatch/BagService';
import { DispathcView } from '#session/dispatch/DispathcView';
import { ExploreEntry } from '#session/dispatch/ExploreEntry';
import { goToLeader } from '#session/dispatch/goToLeader';
import { takeOfflineBonus } from '#session/dispatch/offlineBonus';
import { popups } from '#session/dispatch/popups';
import { sceneRoutes } from '#session/dispatch/sceneRoutes';
import { Travel } from '#session/dispatch/Travel';
import { WindowService } from '#session/dispatch/WindowService';
import { windowRoutes } from '#session/dispatch/windowRoutes';
import { bringUp, type FeatureName, features, isCurrent } from '#session/features';
import { refreshHeader } from '#session/refreshHeader';
import { HotUpdateFlow } from '#update/HotUpdateFlow';

/**
 * The parameters are never[] so that rows with quite different parameter lists all fit one table
 * type; Row is inferred from what they return.
 */
type Rows<Row> = Record<number, (...args: never[]) => Row>;

/** The hub of a signed-in session: it changes the scenes, opens the shared windows and serves the bag. */
export class DispatchController extends BaseController implements Hub {
  /**
   * Set by inited, not by the constructor: until then it is undefined in spite of its type.
   */
  userInfo!: UserInfo;
  readonly view = new DispathcView(this, LayerManager.UI_Main);
  readonly connectionWatch = new ConnectionWatch(this);
  readonly reconnection = new Reconnection(this);
  readonly resumeCheck = new ResumeCheck(this);
  readonly signOut = new SignOut(this);
  readonly timeSync = new TimeSync(this);
  private readonly travel = new Travel(this);
  /**
   * Its constructor calls addWindows on the hub at once. That works because field initialisers run
   * only after super() has returned.
   */
  private readonly windows = new WindowService(this);

  constructor() {
    super();
    App.ViewManager.register(ViewConst.Dispatch, this.view);
    this.registerFunc(GameConst.DISPATCH_INITED, this.inited);
    this.registerScenes();
    this.registerWindows();
    this.registerBag();
    this.registerSession();
  }

  /**
   * A missing bonus or one without rewards opens no window. Travel calls this after runScene, so
   * the window belongs to the scene just reached.
   */
  showOfflineBonus(bonus?: OfflineBonus | null): void {
    if (!bonus) return;
    const { rewards, messages } = takeOfflineBonus(this.userInfo, bonus);
    if (!rewards.length) return;
    for (const message of messages) refreshHeader(message);
    const title = this.view.getGameUI('common', 'offlineReward');
    this.windows.show(windowRoutes[GameConst.DISPATCH_SHOW_BONUS](rewards, title));
  }

  private inited(userInfo: UserInfo): void {
    this.userInfo = userInfo;
    this.connectionWatch.attach();
    const { VIDEOREWARD, LOTTERYVIDEOREWARD } = ResumeType;
    // The text is compared as a whole, so a longer one that merely begins like this doesn't count
    // as a resume.
    NativeTexts.subscribe('APP_RESUME', (text) => text === 'APP_RESUME' && this.resumeCheck.onAppResume());
    // The value follows the second underscore: 'VIDEO_REWARD_3' splits into VIDEO, REWARD and 3,
    // so per is the string '3'.
    NativeTexts.subscribe('VIDEO_REWARD_', (text) =>
      this.reconnection.reconnect(VIDEOREWARD, { per: text.split('_')[2] }),
    );
    // One more word in front moves the value to index 3.
    NativeTexts.subscribe('LOTTERY_VIDEO_REWARD_', (text) =>
      this.reconnection.reconnect(LOTTERYVIDEOREWARD, { per: text.split('_')[3] }),
    );
    HotUpdateFlow.initAndCheck();
  }

  private registerScenes(): void {
    // It shares the hub's Travel, because trips overtake each other only within one counter.
    const exploreEntry = new ExploreEntry(this, this.travel);
    this.registerRows(sceneRoutes, (visit) => this.travel.go(visit));
    this.registerFunc(GameConst.DISPATCH_TO_EXPLORE, (...way) =>
      this.travel.withFeature('Explore', () => exploreEntry.go(...way)),
    );
    // The gender is read inside the callback, so it is the one valid after any wait for the
    // feature.
    this.registerFunc(GameConst.DISPATCH_TO_LEADER, () =>
      this.travel.withFeature('Leader', () => goToLeader(this.travel, this.userInfo.gender)),
    );
    for (const [message, feature, start] of popups) {
      this.registerFunc(message, () => this.travel.withFeature(feature, () => this.startFeature(feature, start)));
    }
  }

  private registerWindows(): void {
    const { windows } = this;
    // The row runs first, since only the finished call tells whether a feature has to be there. A
    // call without one bypasses Travel.
    this.registerRows(windowRoutes, (call) =>
      call.feature ? this.travel.withFeature(call.feature, () => windows.show(call)) : windows.show(call),
    );
    // The method is passed unbound, so its owner goes along as the third argument.
    this.registerFunc(GameConst.DISPATCH_SHOW_TOTAL_CHG, windows.showTotalChange, windows);
    this.registerFunc(GameConst.DISPATCH_REFRESH_CHALLENGE_WIN, windows.refreshChallenges, windows);
    this.registerFunc(GameConst.DISPATCH_SHOW_CITY, () => this.travel.withFeature('City', () => windows.showCities()));
    this.registerFunc(GameConst.DISPATCH_SHOW_OFFLINE_BONUS, this.showOfflineBonus);
  }

  private registerBag(): void {
    // No field holds the service; the handlers registered here keep it.
    const bag = new BagService(this, this.travel);
    this.registerFunc(GameConst.BAG_REQ_SELL_ITEM, bag.askPrice, bag);
    this.registerFunc(GameConst.BAG_SELL_ITEM, bag.sell, bag);
    this.registerFunc(GameConst.BAG_USE_PILL, bag.usePill, bag);
    this.registerFunc(GameConst.BAG_TO_ALCHEMY, (recipe) =>
      this.travel.withFeature('Alchemy', () => bag.toAlchemy(recipe)),
    );
  }

  private registerSession(): void {
    const { reconnection, resumeCheck, signOut, timeSync } = this;
    this.registerFunc(GameConst.DISPATCH_TO_RECONNECT, reconnection.reconnect, reconnection);
    this.registerFunc(GameConst.DISPATCH_TO_LOGOUT, signOut.logout, signOut);
    this.registerFunc(GameConst.DISPATCH_TO_EXIT, signOut.exit, signOut);
    this.registerFunc(GameConst.DISPATCH_APP_PAUSE, resumeCheck.onAppPause, resumeCheck);
    // The native text APP_RESUME ends in the same method, by way of inited.
    this.registerFunc(GameConst.DISPATCH_APP_RESUME, resumeCheck.onAppResume, resumeCheck);
    this.registerFunc(GameConst.COMMON_START_SYNC_TIME, timeSync.start, timeSync);
  }

  /**
   * Object.entries gives the keys as strings, hence the conversion back to the numeric message.
   */
  private registerRows<Row>(rows: Rows<Row>, run: (row: Row) => void): void {
    for (const [message, row] of Object.entries(rows)) {
      this.registerFunc(Number(message), (...args: never[]) => run(row(...args)));
    }
  }

  /** Hands over to a feature, unless the player is there already. */
  private startFeature(feature: FeatureName, message: number): void {
    if (isCurrent(feature)) {
      this.travel.stay();
      return;
    }
    if (!features[feature]) {
      // Another try runs this whole method again, so both checks are made anew.
      this.travel.turnAway({ again: () => this.startFeature(feature, message) });
      return;
    }
    // This goes first because the next line addresses the feature's controller.
    bringUp(feature);
    this.applyControllerFunc(ControllerConst[feature], message, this.userInfo);
  }
}
