import type { OfflineWin } from '#common/OfflineWin';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { platform } from '#engine/platform';
import { after, cancelTimer, type TimerId } from '#engine/timers';
import { App } from '#framework/App';
import type { Hub } from '#session/connection/Hub';
import { renewClient } from '#session/connection/renewClient';
import { isCurrent } from '#session/features';

const SETTLE_MS = 500;
const PROBE_MS = 1200;
const RETRY_MS = 300;
const MAX_PROBES = 2;
/** The engine and the shell both tell of the same resume. */
const REPEAT_MS = 1000;

/** Finds out whether the connection has outlived a pause of the app, and restores it when it hasn't. */
export class ResumeCheck {
  /** The first sign-in may end while the app is away. */
  private _appPaused = platform.isHidden();
  private _disconnectPendingWhilePaused = false;
  private _resumeChecking = false;
  private _resumeCheckSeq = 0;
  private _lastResumeCheckAt = Number.NEGATIVE_INFINITY;
  private timer: TimerId = 0;

  constructor(private readonly hub: Hub) {}

  get isPaused(): boolean {
    return this._appPaused;
  }

  get isRunning(): boolean {
    return this._resumeChecking;
  }

  onAppPause(): void {
    const { reconnection, timeSync } = this.hub;
    this._appPaused = true;
    this.cancel();
    this._lastResumeCheckAt = Number.NEGATIVE_INFINITY;
    timeSync.stop();
    App.ViewManager.getShown<OfflineWin>(ViewConst.CommonOffline)?.pauseReconnect();
    if (reconnection.isRunning) this.reconnectLater();
  }

  onAppResume(): void {
    if (platform.now() - this._lastResumeCheckAt < REPEAT_MS) return;
    this._lastResumeCheckAt = platform.now();
    this._appPaused = false;
    if (this.hub.reconnection.isRunning || isCurrent('Login', 'Update', 'Broken')) return;
    if (this._disconnectPendingWhilePaused) this.giveUp();
    else this.start();
  }

  /** The connection is lost in the background: there is nobody to wait for it. */
  reconnectLater(): void {
    this._disconnectPendingWhilePaused = true;
    this.hub.reconnection.cancel();
    App.connected = false;
    renewClient();
  }

  /** Also forgets a loss in the background. */
  cancel(): void {
    this._resumeCheckSeq++;
    this._resumeChecking = false;
    this._disconnectPendingWhilePaused = false;
    cancelTimer(this.timer);
  }

  /** The connection is dead. */
  giveUp(): void {
    const { hub } = this;
    this.cancel();
    if (!isCurrent('Resume')) {
      hub.applyControllerFunc(ControllerConst.Resume, GameConst.RESUME_INIT, hub.userInfo);
    }
    hub.reconnection.reconnect();
  }

  private start(): void {
    this.cancel();
    this._resumeChecking = true;
    this.timer = after(SETTLE_MS, () => this.probe(1));
  }

  private probe(attempt: number): void {
    const client = App.pomelo!;
    if (!client.isConnected() || !App.connected) {
      this.giveUp();
      return;
    }
    this.timer = after(PROBE_MS, () => {
      if (attempt === MAX_PROBES || !client.isConnected()) this.giveUp();
      else this.timer = after(RETRY_MS, () => this.probe(attempt + 1));
    });
    const { _resumeCheckSeq } = this;
    client.request('player.playerHandler.chk', {}, ({ key }) => {
      // The client itself answers when all its requests are waiting, which is no sign of life.
      if (_resumeCheckSeq === this._resumeCheckSeq && key !== 'REQUEST_CAPACITY') this.finish();
    });
  }

  private finish(): void {
    this.cancel();
    this.hub.timeSync.start();
    if (isCurrent('Resume')) this.hub.applyControllerFunc(ControllerConst.Resume, GameConst.RESUME_END);
  }
}
