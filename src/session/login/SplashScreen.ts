import { GlobalCfg } from '#consts/GlobalCfg';
import { sendToNative } from '#engine/nativeBridge';
import { ticker } from '#engine/Ticker';
import { after, cancelTimer, type TimerId } from '#engine/timers';
import { App } from '#framework/App';
import { HotUpdateFlow } from '#update/HotUpdateFlow';

/** The shell's picture over the page, until the game has something to show. */
export class SplashScreen {
  private _startEndSent = false;
  private timer: TimerId = 0;

  /** A new visit of the sign-in screen tells the shell once more. */
  reset(): void {
    this._startEndSent = false;
  }

  /** Takes the picture away when the next frame is drawn, or after a while when none is. */
  hide(): void {
    if (this._startEndSent || !App.DeviceUtils.HasAndroidWebViewBridge) return;
    cancelTimer(this.timer);
    this.timer = after(GlobalCfg.NATIVE_IMG_TIMEOUT, () => this.sendStartEnd());
    ticker.callLater(() => ticker.callLater(() => this.sendStartEnd()));
  }

  private sendStartEnd(): void {
    if (this._startEndSent) return;
    this._startEndSent = true;
    cancelTimer(this.timer);
    sendToNative('StartEnd');
    HotUpdateFlow.initAndCheck();
  }
}
