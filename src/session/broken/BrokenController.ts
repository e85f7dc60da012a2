import { GameConst } from '#consts/GameConst';
import { GlobalCfg } from '#consts/GlobalCfg';
import { ViewConst } from '#consts/ViewConst';
import { sendToNative } from '#engine/nativeBridge';
import { platform } from '#engine/platform';
import { after, cancelTimer, type TimerId } from '#engine/timers';
import { App } from '#framework/App';
import { BaseController } from '#framework/BaseController';
import { FrameDelay } from '#framework/FrameDelay';
import { LayerManager } from '#framework/LayerManager';
import { BrokenView } from '#session/broken/BrokenView';

/** The screen for a sign-in that failed for good: the only way on is a new start. */
export class BrokenController extends BaseController {
  private readonly frameDelay = new FrameDelay();
  private splashTimer: TimerId = 0;

  constructor() {
    super();
    App.ViewManager.register(ViewConst.Broken, new BrokenView(this, LayerManager.UI_Main));
    this.registerFunc(GameConst.BROKEN_INIT, this.brokenInit);
    this.registerFunc(GameConst.BROKEN_INITED, this.brokenInited);
    this.registerFunc(GameConst.BROKEN_RESTART, this.reloadGame);
  }

  private brokenInit(): void {
    App.ViewManager.open(ViewConst.Broken);
  }

  /** Takes the shell's splash away once the screen is drawn, or soon even if it isn't. */
  private brokenInited(): void {
    this.frameDelay.delayCall(2, this.endSplash, this);
    this.splashTimer = after(GlobalCfg.NATIVE_IMG_TIMEOUT, () => this.endSplash());
  }

  private endSplash(): void {
    cancelTimer(this.splashTimer);
    sendToNative('StartEnd');
  }

  private reloadGame(): void {
    sendToNative('StartGame');
    platform.reloadPage();
  }
}
