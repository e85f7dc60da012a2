import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { offerHome } from '#fights/modes/offerHome';
import { App } from '#framework/App';
import type { BaseController } from '#framework/BaseController';
import type { BaseSpriteView } from '#framework/BaseSpriteView';
import type { Handler } from '#framework/Messages';

/**
 * Leads the player out of a fight that has no window with a choice: when the trip is refused, he is offered the map.
 * Windows don't need it, since they stay until he has gone.
 */
export class WayOut {
  /** False while he is where he has begun his last trip. */
  private hasLeft = () => true;

  constructor(private readonly owner: BaseController & { readonly view: BaseSpriteView }) {
    owner.registerFunc(GameConst.COMMON_TRIP_REFUSED, this.onRefused, this);
  }

  go<Id extends number>(message: Id, ...args: Parameters<Handler<Id>>): void {
    this.expect();
    this.owner.applyControllerFunc(ControllerConst.Dispatch, message, ...args);
  }

  /** Somebody else leads him out, such as whoever restores the connection. */
  expect(): void {
    this.hasLeft = App.SceneManager.watchVisit();
  }

  private onRefused(text: string): boolean {
    if (this.hasLeft() || App.ViewManager.isShow(ViewConst.CommonAlert)) return false;
    offerHome(this.owner.view, text);
    return true;
  }
}
