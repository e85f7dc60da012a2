/*
 * Runs the hot update's screen between the scene that starts it and the flow that downloads. The
 * start message stores the user info and opens the view, the opened view reports back, and that
 * report starts the download. Progress and failure come in through the two public methods and go
 * straight to the view.
 */
import { GameConst } from '#consts/GameConst';
import { SceneConsts } from '#consts/SceneConsts';
import { ViewConst } from '#consts/ViewConst';
import { sendToNative } from '#engine/nativeBridge';
import { platform } from '#engine/platform';
import { after } from '#engine/timers';
import { App } from '#framework/App';
import { BaseController } from '#framework/BaseController';
import { LayerManager } from '#framework/LayerManager';
import { HotUpdateFlow } from '#update/HotUpdateFlow';
import { UpdateView } from '#update/UpdateView';

/** Time for the shell to start the app anew. */
const RESTART_MS = 3000;

export class UpdateController extends BaseController {
  private _view = new UpdateView(this, LayerManager.UI_Main);
  private _userInfo: unknown = null;

  constructor() {
    super();
    App.ViewManager.register(ViewConst.Update, this._view);
    this.registerFunc(GameConst.UPDATE_INIT, this.viewInit);
    this.registerFunc(GameConst.UPDATE_INITED, this.inited);
    this.registerFunc(GameConst.UPDATE_TO_HOME, this.toHome);
    this.registerFunc(GameConst.UPDATE_RETRY, this.retry);
  }

  onHotUpdateProgress(percent: number): void {
    this._view.showProgress(percent);
  }

  onHotUpdateFailed(): void {
    this._view.showRetry();
  }

  private viewInit(userInfo: unknown, argument: unknown): void {
    // Kept because UPDATE_TO_HOME brings no arguments, while the home scene has to be run with the
    // user info.
    this._userInfo = userInfo;
    App.ViewManager.open(ViewConst.Update, userInfo, argument);
  }

  private inited(): void {
    HotUpdateFlow.syncStateToUpdateView(this._view);
    HotUpdateFlow.startDownload();
  }

  private toHome(): void {
    App.SceneManager.leave();
    App.SceneManager.runScene(SceneConsts.Home, this._userInfo);
  }

  /** A shell that has fallen silent may not hear this either. */
  private retry(): void {
    sendToNative('RestartApp');
    // The message may go unheard, so the page reloads itself if it is still there 3 seconds later.
    after(RESTART_MS, () => platform.reloadPage());
  }
}
