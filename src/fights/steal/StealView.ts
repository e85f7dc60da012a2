/*
 * Shows the loser's cities on the map and sends the chosen one to the controller as STEAL_CITY. If
 * showMap gives back no cities, the hint stays hidden and the player is offered the way home.
 */
import type { CityRecord } from '#cities/WorldMap';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { LootView, type Target } from '#fights/modes/LootView';
import { offerHome } from '#fights/modes/offerHome';
import type { UserInfo } from '#model/UserInfo';

/** The player chooses which of the loser's cities he robs. */
export class StealView extends LootView {
  protected override readonly panel = 'panelSteal';
  protected override readonly endWin = ViewConst.StealEndWin;
  private target: Target | undefined;

  override open(userInfo: UserInfo, target: Target | undefined, cities: string[], map: CityRecord[]): void {
    super.open();
    // Kept for choose, which is given the city alone but must send the target's id too.
    this.target = target;
    const open = this.showMap(userInfo, target, cities, map, true);
    this._view.get('cmpHint').visible = open.length > 0;
    this.applyFunc(GameConst.STEAL_INITED);
    if (!open.length) offerHome(this, '对方没有可以夺取的城池。');
  }

  protected override choose(city: string): void {
    this.applyFunc(GameConst.STEAL_CITY, this.target?.id, city);
  }
}
