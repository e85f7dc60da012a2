/*
 * Asks for reconnection when a timer runs out or the platform reports being online, whichever
 * comes first. Both ways run reconnect, which drops the timer, counts the attempt and passes the
 * request on. It sets no new timer: another wait begins only when scheduleReconnect is called
 * again.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { ResumeType } from '#consts/ResumeType';
import { fitToText } from '#display/fitToText';
import { platform } from '#engine/platform';
import { after, cancelTimer, type TimerId } from '#engine/timers';
import { App } from '#framework/App';
import { BaseWin } from '#framework/BaseWin';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** Waits before the attempts, the last one before all further ones. */
const RECONNECT_DELAYS = [3000, 5000, 8000, 12000, 15000];

/** Shows while the connection is lost: asks for one attempt after another and offers the way back to sign-in. */
export class OfflineWin extends BaseWin {
  declare protected _view: ComponentMap['cmpAlertWin'];
  /** Attempts since the opening. */
  private _reconnectTime = 0;
  private retryTimer: TimerId = 0;
  /**
   * Does nothing until an opening puts the function that ends the online subscription here, so
   * close can call it in any case.
   */
  private stopWaiting = (): void => {};

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpAlertWin');
    this._view.get('txtTitle').text = this.getGameUI('common', 'tips');
    this._view.get('btnExcute').title = this.getGameUI('common', 'reLogin');
  }

  override open(key: number): void {
    super.open(key);
    this._reconnectTime = 0;
    this.showAttempts();
    fitToText(this._view);
    this._view.get('btnExcute').tapOnce(() => this.signOut());
    this.showWin();
    this.stayOnTop();
    this.scheduleReconnect();
    this.stopWaiting = platform.onOnline(() => this.reconnect());
  }

  /** Another attempt, after a wait that grows from one to the next. */
  scheduleReconnect(): void {
    // Drops a wait that is still running, so that there is one timer at most.
    this.pauseReconnect();
    // No attempts yet gives 3000 ms, four give 15000; from five on the list has no entry and its
    // last one is used.
    const delay = RECONNECT_DELAYS[this._reconnectTime] ?? RECONNECT_DELAYS.at(-1);
    this.retryTimer = after(delay, () => this.reconnect());
  }

  pauseReconnect(): void {
    cancelTimer(this.retryTimer);
  }

  override close(...args: unknown[]): void {
    this.pauseReconnect();
    this.stopWaiting();
    super.close(...args);
  }

  private reconnect(): void {
    // When the online report comes first, the pending timer would otherwise start a second attempt
    // soon after.
    this.pauseReconnect();
    this._reconnectTime++;
    this.showAttempts();
    this.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_TO_RECONNECT, ResumeType.DEFAULT);
  }

  private showAttempts(): void {
    const text = this.getGameMsg(1020);
    this._view.get('txtDesp').text = App.StringUtils.replaceParam(text, { time: this._reconnectTime });
  }

  private signOut(): void {
    // Stopped before the fade, so that the timer starts no attempt while the window is vanishing;
    // the logout itself is sent when the fade has ended.
    this.pauseReconnect();
    this.hideWinAlphaTween(this._view, () => {
      this.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_TO_LOGOUT, false);
      this.hide();
    });
  }
}
