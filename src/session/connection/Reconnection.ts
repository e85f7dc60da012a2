import type { OfflineWin } from '#common/OfflineWin';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { ResumeType } from '#consts/ResumeType';
import { ViewConst } from '#consts/ViewConst';
import { attempt } from '#engine/attempt';
import { platform } from '#engine/platform';
import { after, cancelTimer, type TimerId } from '#engine/timers';
import { App } from '#framework/App';
import { Log } from '#framework/Log';
import { resetRealmBreakAfterReconnect } from '#framework/sceneRouter';
import { returnToGame } from '#session/connection/enterGame';
import { refreshProfile } from '#session/connection/fillProfile';
import type { Hub } from '#session/connection/Hub';
import { type LoginFailure, readFailure } from '#session/connection/LoginFailure';
import type { LoginAggregate } from '#session/connection/LoginFlowUtils';
import { renewClient } from '#session/connection/renewClient';
import { ServerLogin } from '#session/connection/ServerLogin';
import { isCurrent } from '#session/features';
import type { LoginController } from '#session/login/LoginController';
import { refreshHeader } from '#session/refreshHeader';
import { HotUpdateFlow } from '#update/HotUpdateFlow';

const ATTEMPT_MS = 15_000;
/** A working connection that is younger than this is good enough. */
const FRESH_MS = 3000;

/** Signs the player in again behind the game when the connection is lost, and takes him back to where he was. */
export class Reconnection {
  private _connecting = false;
  private _reconnectStartedAt = 0;
  private timer: TimerId = 0;
  /** When the last one was completed. */
  private _lastEntryAt = Number.NEGATIVE_INFINITY;
  private readonly login = new ServerLogin({ client: (client) => this.hub.connectionWatch.attach(client) });

  constructor(private readonly hub: Hub) {}

  get isRunning(): boolean {
    return this._connecting;
  }

  /** The reward that a video has earned is the server's to give: here it only makes sure of a new connection. */
  reconnect(type: ResumeType = ResumeType.DEFAULT, _reward?: { per: string }): void {
    const { connectionWatch, resumeCheck, signOut, timeSync } = this.hub;
    if (this._connecting || !connectionWatch.isOn || (type === ResumeType.DEFAULT && this.isFresh())) return;
    if (resumeCheck.isPaused) {
      resumeCheck.reconnectLater();
      return;
    }
    timeSync.stop();
    resumeCheck.cancel();
    App.connected = false;
    renewClient();
    if (!platform.storage.getItem('platToken')) {
      signOut.logout();
      return;
    }
    const { CommonOffline, CommonReconnect } = ViewConst;
    // The offline window counts the attempts itself.
    if (!App.ViewManager.isShow(CommonOffline)) App.ViewManager.openWin(CommonReconnect);
    this._connecting = true;
    this._reconnectStartedAt = platform.now();
    this.timer = after(ATTEMPT_MS, () => this.fail());
    void this.run();
  }

  /** Ends an attempt without a word. */
  cancel(): void {
    this.login.cancel();
    cancelTimer(this.timer);
    this._connecting = false;
  }

  /** The connection is lost or dead, or couldn't be restored. */
  fail(): void {
    const duration = Math.round(platform.now() - this._reconnectStartedAt);
    if (this._connecting) Log.warn(`[Reconnect] failed after ${duration}ms`);
    this.cancel();
    App.connected = false;
    renewClient();
    App.EasyLoading.hideLoading();
    this.showOffline();
  }

  /** Lets the player wait for the connection, or leave. */
  private showOffline(): void {
    const { resumeCheck, timeSync } = this.hub;
    const { ViewManager } = App;
    timeSync.stop();
    if (resumeCheck.isPaused) resumeCheck.reconnectLater();
    else if (!isCurrent('Login', 'Broken', 'Update')) {
      ViewManager.close(ViewConst.CommonReconnect);
      const window = ViewManager.getShown<OfflineWin>(ViewConst.CommonOffline);
      if (window) window.scheduleReconnect();
      else ViewManager.openWin(ViewConst.CommonOffline);
    }
  }

  private isFresh(): boolean {
    const isYoung = platform.now() - this._lastEntryAt < FRESH_MS;
    return isYoung && App.connected && !!App.pomelo?.isConnected();
  }

  private async run(): Promise<void> {
    try {
      this.finish(await this.login.run('reconnect', this.hub.userInfo));
    } catch (error) {
      const failure = readFailure(error);
      if (failure?.wantsSignIn) this.signInAgain(failure);
      else this.fail();
    }
  }

  private finish(aggregate: LoginAggregate): void {
    const { building, fighter } = aggregate.userData ?? {};
    if (!building || !fighter) throw new Error('the answers lack buildings or fighters');
    const { hub } = this;
    const { userInfo } = hub;
    const { ViewManager, ControllerManager } = App;
    refreshProfile(userInfo, aggregate);
    for (const message of [GameConst.COMMON_REFRESH_EXP, GameConst.COMMON_REFRESH_CURRENCY]) refreshHeader(message);
    hub.applyControllerFunc(ControllerConst.Newbie, GameConst.NEWBIE_RECONNECT, userInfo);
    App.connected = true;
    resetRealmBreakAfterReconnect();
    this.cancel();
    this._lastEntryAt = platform.now();
    HotUpdateFlow.initAndCheck();
    App.EasyLoading.hideLoading();
    ViewManager.close(ViewConst.CommonReconnect);
    ViewManager.close(ViewConst.CommonOffline);
    // It ends all questions to the former client, and so comes before the first ones to the new one.
    ControllerManager.onServerClient();
    // What goes wrong in the game is no loss of the connection.
    attempt('[Error]return to the game', () => returnToGame(hub, userInfo, aggregate));
    ControllerManager.onReconnect();
    ViewManager.onReconnect();
    hub.timeSync.start();
  }

  /** The token doesn't open the game any more. */
  private signInAgain({ text }: LoginFailure): void {
    const login = App.ControllerManager.getController<LoginController>(ControllerConst.Login)!;
    if (login.platforms.askTaptapAgain()) return;
    this.hub.view.showTip(text);
    login.toLogin();
  }
}
