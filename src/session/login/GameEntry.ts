/*
 * Runs a login from the server connection to the start of the session, and decides what a failure
 * leads to. enter awaits the login and the game's script, then handleLoginReady starts the
 * session. Failures go either back to the login controller or to the loading screen with a retry.
 * The counter entries marks the latest attempt, so an older one that finishes late can't start a
 * session.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { SceneConsts } from '#consts/SceneConsts';
import { App } from '#framework/App';
import type { UserInfo } from '#model/UserInfo';
import { LoginConnectPolicy } from '#session/connection/LoginConnectPolicy';
import { LoginFailure, type LoginMessage, loginText, readFailure } from '#session/connection/LoginFailure';
import type { LoginAggregate } from '#session/connection/LoginFlowUtils';
import { type LoginWay, ServerLogin } from '#session/connection/ServerLogin';
import { isCurrent } from '#session/features';
import { LoadingController } from '#session/loading/LoadingController';
import { LoadingScene } from '#session/loading/LoadingScene';
import type { LoginController } from '#session/login/LoginController';
import { type Game, loadGame } from '#session/login/loadGame';

/** Brings a player who has signed in through the loading screen into the game. */
export class GameEntry {
  private readonly loading = new LoadingController();
  private readonly login = new ServerLogin({
    progress: (percent, message) => {
      // The first progress report may come while the login form is still up, so the loading screen
      // opens on demand.
      if (!isCurrent('Loading')) this.openLoading();
      this.showProgress(percent, message);
    },
  });
  /**
   * Set anew by each failure; it makes the next retry authenticate again on the open connection.
   */
  private _loginLoadingNeedReauth = false;
  private entries = 0;

  constructor(
    private readonly controller: LoginController,
    private readonly userInfo: UserInfo,
  ) {
    App.ControllerManager.register(ControllerConst.Loading, this.loading);
    App.SceneManager.register(SceneConsts.Loading, new LoadingScene());
  }

  cancel(): void {
    // Raising the count makes a running enter drop its result, even if it is already past the
    // login and waiting for the script.
    this.entries++;
    this.login.cancel();
  }

  async enter(way: LoginWay): Promise<void> {
    // A platform may bring a player while another one is on his way.
    if (way === 'signIn' && !isCurrent('Login')) this.openLoading();
    const entry = ++this.entries;
    try {
      const aggregate = await this.login.run(way, this.userInfo);
      const game = await loadGame();
      // Checked after the last await, as from here to the end of handleLoginReady nothing gives
      // way to another attempt.
      if (entry !== this.entries) return;
      // The game's script may have taken long, and nobody has watched the connection.
      if (!this.login.isConnected) throw new LoginFailure(LoginFailure.LOAD, LoginConnectPolicy.FAILURE_TRANSPORT);
      this.handleLoginReady(game, aggregate);
    } catch (error) {
      this.onFailure(readFailure(error));
    }
  }

  showProgress(percent: number, message?: LoginMessage): void {
    this.loading.onLoadingProgress({ percent, msg: loginText(message, 'loginLoading') });
  }

  private handleLoginReady({ startSession, fillProfile, enterGame }: Game, aggregate: LoginAggregate): void {
    // It ends all questions to the former client, and so comes before the first ones to the new one.
    App.ControllerManager.onServerClient();
    // The session must exist and the profile be filled before enterGame uses them; the time sync
    // starts last.
    startSession(this.userInfo);
    fillProfile(this.userInfo, aggregate);
    App.connected = true;
    enterGame(this.controller, this.userInfo, aggregate);
    App.ControllerManager.applyFunc(ControllerConst.Dispatch, GameConst.COMMON_START_SYNC_TIME);
  }

  private openLoading(): void {
    // The arguments after the scene match LOADING_INIT: the user, a plan that is ignored, and the
    // retry.
    App.SceneManager.runScene(SceneConsts.Loading, this.userInfo, [], () => this.retryLoginLoading());
  }

  private retryLoginLoading(): void {
    // Goes back no further than needed: a lost connection is built up again, a lapsed login
    // authenticates again, and otherwise just the loading is repeated.
    if (!this.login.isConnected) void this.enter('reconnect');
    else if (!this._loginLoadingNeedReauth) void this.enter('load');
    else {
      this.showProgress(0, { messageCode: 'loginReauthenticating' });
      void this.enter('authenticate');
    }
  }

  private onFailure(failure: LoginFailure | null): void {
    this._loginLoadingNeedReauth = !!failure?.wantsAuthentication;
    // A retry button helps only where the loading screen is up and a new sign-in isn't needed;
    // other known failures go to the controller. A null failure gets the general text.
    if (failure && (failure.wantsSignIn || !isCurrent('Loading'))) this.controller.onRefused(failure);
    else this.loading.offerRetry(failure?.loadingText ?? loginText(), () => this.retryLoginLoading());
  }
}
