/*
 * Connects the loading screen to whoever does the loading. Progress and failures come in through
 * public methods and go straight to the view, while the view's own taps come back as messages. The
 * player's data and the retry action are kept from LOADING_INIT, the first for the home scene, the
 * second for the button.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { SceneConsts } from '#consts/SceneConsts';
import { ViewConst } from '#consts/ViewConst';
import { sendToNative } from '#engine/nativeBridge';
import { App } from '#framework/App';
import { BaseController } from '#framework/BaseController';
import { LayerManager } from '#framework/LayerManager';
import type { UserInfo } from '#model/UserInfo';
import { LoadingView } from '#session/loading/LoadingView';

export type Retry = () => void;

/** Shows how the player's data come in, until the first scene takes over. */
export class LoadingController extends BaseController {
  private readonly _view = new LoadingView(this, LayerManager.UI_Main);
  private _userInfo: UserInfo | null = null;
  private _retry: Retry | null = null;

  constructor() {
    super();
    App.ViewManager.register(ViewConst.Loading, this._view);
    this.registerFunc(GameConst.LOADING_INIT, this.loadingInit);
    this.registerFunc(GameConst.LOADING_INITED, this.inited);
    this.registerFunc(GameConst.LOADING_RETRY, this.retry);
    this.registerFunc(GameConst.LOADING_TO_HOME, this.toHome);
  }

  onLoadingProgress({ percent, msg }: { percent: number; msg?: string }): void {
    this._view.showProgress(percent, msg);
  }

  onLoadingFailed(text: string): void {
    this._view.showFailure(text);
  }

  /** From now on the retry button does this. */
  offerRetry(text: string, retry: Retry): void {
    // Stored before the failure shows, so the button already has its action when it appears.
    this._retry = retry;
    this.onLoadingFailed(text);
  }

  private loadingInit(userInfo: UserInfo, _plan: unknown, retry?: Retry): void {
    this._userInfo = userInfo;
    // A start without a retry also drops the one from an earlier visit.
    this._retry = retry ?? null;
    App.ViewManager.open(ViewConst.Loading);
  }

  /** A failure must be seen, so the shell's picture has to go. */
  private inited(): void {
    this.applyControllerFunc(ControllerConst.Login, GameConst.LOGIN_HIDE_LOGO);
  }

  private retry(): void {
    // Hides the failure first; if the retry fails at once, its message then comes after this and
    // stays visible.
    this._view.showProgress(0, this._view.getGameUI('login', 'loginLoading'));
    // With no retry on offer, the button asks the shell to restart the app.
    if (this._retry) this._retry();
    else sendToNative('RestartApp');
  }

  private toHome(): void {
    App.SceneManager.runScene(SceneConsts.Home, this._userInfo);
  }
}
