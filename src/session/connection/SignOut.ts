import { ControllerConst } from '#consts/ControllerConst';
import { ViewConst } from '#consts/ViewConst';
import { sendToNative } from '#engine/nativeBridge';
import { App } from '#framework/App';
import type { CommonController } from '#session/common/CommonController';
import type { Hub } from '#session/connection/Hub';
import { renewClient } from '#session/connection/renewClient';
import type { LoginController } from '#session/login/LoginController';

/** The ways out of a session. */
export class SignOut {
  constructor(private readonly hub: Hub) {}

  /** Who leaves because the connection is lost needs no new code to come back. */
  logout(isForGood = true): void {
    const login = App.ControllerManager.getController<LoginController>(ControllerConst.Login)!;
    if (isForGood) login.toLogin();
    else login.leave();
  }

  exit(): void {
    this.hub.timeSync.stop();
    sendToNative('ExitGame');
  }

  /** Drops the connection and stops all that lives on it. */
  endSession(): void {
    const { connectionWatch, reconnection, resumeCheck, timeSync } = this.hub;
    App.connected = false;
    connectionWatch.stop();
    timeSync.stop();
    resumeCheck.cancel();
    reconnection.cancel();
    App.ControllerManager.getController<CommonController>(ControllerConst.Common)?.stopMakeInterval();
    renewClient();
    for (const notice of [ViewConst.CommonReconnect, ViewConst.CommonOffline]) App.ViewManager.close(notice);
  }
}
