/*
 * Shows a raid on a single city: the base class opens the panel first, then the map gets that city
 * as a one-element list, and `ROB_INITED` is applied last, once the map is shown.
 */
import type { CityRecord } from '#common/WorldMap';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import type { UserInfo } from '#model/UserInfo';
import { LootView, type Target } from '#modes/LootView';

/** The attacker's city that is raided. */
export class RobView extends LootView {
  protected override readonly panel = 'panelRob';
  protected override readonly endWin = ViewConst.RobEndWin;

  override open(_userInfo: UserInfo, target: Target | undefined, city: string, map: CityRecord[]): void {
    super.open();
    this.showMap(target, [city], map, false);
    this.applyFunc(GameConst.ROB_INITED);
  }
}
