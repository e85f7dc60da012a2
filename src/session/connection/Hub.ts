import type { BaseController } from '#framework/BaseController';
import type { BaseSpriteView } from '#framework/BaseSpriteView';
import type { UserInfo } from '#model/UserInfo';
import type { ConnectionWatch } from '#session/connection/ConnectionWatch';
import type { Reconnection } from '#session/connection/Reconnection';
import type { ResumeCheck } from '#session/connection/ResumeCheck';
import type { SignOut } from '#session/connection/SignOut';
import type { TimeSync } from '#session/connection/TimeSync';

/**
 * The controller that keeps a session alive, as the classes of this folder see it. It makes one of each, `new
 * TimeSync(this)` and so on, and registers their operations:
 *
 * | message | operation |
 * | --- | --- |
 * | `DISPATCH_TO_RECONNECT` | `reconnection.reconnect` |
 * | `DISPATCH_TO_LOGOUT`, `DISPATCH_TO_EXIT` | `signOut.logout`, `signOut.exit` |
 * | `DISPATCH_APP_PAUSE`, `DISPATCH_APP_RESUME` | `resumeCheck.onAppPause`, `resumeCheck.onAppResume` |
 * | `COMMON_START_SYNC_TIME` | `timeSync.start` |
 *
 * On `DISPATCH_INITED` it keeps the profile and calls `connectionWatch.attach`.
 */
export interface Hub extends BaseController {
  readonly userInfo: UserInfo;
  /** For toasts, texts and alerts. */
  readonly view: BaseSpriteView;
  readonly connectionWatch: ConnectionWatch;
  readonly reconnection: Reconnection;
  readonly resumeCheck: ResumeCheck;
  readonly signOut: SignOut;
  readonly timeSync: TimeSync;
}
