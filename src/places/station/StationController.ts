/*
 * Creates its view on the `UI_Main` layer with itself as the controller, and keeps the user info
 * from `viewInit`, null until then.
 */
import { BaseController } from '#framework/BaseController';
import { LayerManager } from '#framework/LayerManager';
import type { UserInfo } from '#model/UserInfo';
import { StationView } from '#places/station/StationView';

/** Nothing opens its screen yet. */
export class StationController extends BaseController {
  readonly view = new StationView(this, LayerManager.UI_Main);
  userInfo: UserInfo | null = null;

  viewInit(userInfo: UserInfo): void {
    this.userInfo = userInfo;
  }

  inited(): void {}
}
