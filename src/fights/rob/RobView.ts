/*
 * Shows the map with the one city that is raided, and then reports to the controller.
 */
import type { CityRecord } from '#cities/WorldMap';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { LootView, type Target } from '#fights/modes/LootView';
import type { UserInfo } from '#model/UserInfo';

/** The attacker's city that is raided. */
export class RobView extends LootView {
  protected override readonly panel = 'panelRob';
  protected override readonly endWin = ViewConst.RobEndWin;

  override open(userInfo: UserInfo, target: Target | undefined, city: string, map: CityRecord[]): void {
    super.open();
    this.showMap(userInfo, target, [city], map, false);
    // Comes last, since the report starts the countdown to the raid, and the map should be up
    // before that.
    this.applyFunc(GameConst.ROB_INITED);
  }
}
