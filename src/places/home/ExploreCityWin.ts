/*
 * Fills one window with the state of a city, its bonus and the partners stationed there, and leads
 * on to exploring it or walking into it. The city is remembered on opening, and the later taps,
 * the reload and the test for which city is shown all use it. A reload goes back through
 * HOME_MAP_ACT, so it takes the same way as a tap on the map.
 */
import { StationedPopup } from '#cities/StationedPopup';
import { readStationed, type Stationed } from '#cities/stationRecords';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { GlobalCfg } from '#consts/GlobalCfg';
import { ViewConst } from '#consts/ViewConst';
import { showRewardCells } from '#display/rewardList';
import { shortNumber } from '#display/texts';
import { UIUtils } from '#display/UIUtils';
import { App } from '#framework/App';
import type { BonusItem } from '#model/BonusItem';
import { type NumberLike, toNumber } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { loadPicture } from '#ui/pictures';

/** How a city stands. */
interface CityStatus {
  lv?: NumberLike;
  taxRate?: NumberLike;
  supportRate?: NumberLike;
  prosperity?: NumberLike;
  wealth?: NumberLike;
}

/** A city of the player's union: how it is, and the ways into it. */
export class ExploreCityWin extends StationedPopup {
  declare protected _view: ComponentMap['cmpExploreCity'];
  protected readonly component = 'cmpExploreCity';

  override initUI(): void {
    super.initUI();
    this._view.get('btnExplore').onTap = () => this.applyFunc(GameConst.HOME_TO_EXPLORE, this.city);
    this._view.get('btnCity').onTap = () =>
      this.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_TO_CITY, this.city);
  }

  override open(
    key: number,
    city: string,
    union: string,
    bonus: BonusItem[],
    stations: object[],
    status: CityStatus | null,
  ): void {
    super.open(key);
    this.showCity(city, union);
    showRewardCells(this._view.get('listBonus'), bonus);
    this.loadStations(readStationed(stations));
    const info = this._view.get('cmpInfo');
    // An answer without a status still opens the window: the level then reads 1, support 0, and
    // the remaining texts are made from missing values.
    const { lv, taxRate, supportRate, prosperity } = status ?? {};
    info.get('txtLv').text = toNumber(lv, 1);
    // A rate that has no word of its own leaves the text empty.
    info.get('txtTaxRate').text = UIUtils.getTaxLvStr(toNumber(taxRate)) ?? '';
    info.get('txtSupport').text = toNumber(supportRate);
    info.get('txtProsperity').text = shortNumber(prosperity);
    // Goes through the same method as later news, so both are shortened alike.
    this.refreshWealth(status?.wealth);
    // The next tap may lead there.
    void loadPicture(city.replace('city', 'cityScene'));
    this.showWin(true);
  }

  shows(city: string): boolean {
    // Both parts are needed, because the city stays in its field after the window has closed.
    return App.ViewManager.isShow(ViewConst.HomeExploreCity) && this.city === city;
  }

  reload(): void {
    // The window hides first and comes back only when the new answer is accepted, so nobody acts
    // on the old places meanwhile. The player's union id picks the explore branch again.
    this.hide();
    this.applyFunc(GameConst.HOME_MAP_ACT, this.city, GlobalCfg.PLAYER_UNION_ID);
  }

  refreshWealth(wealth: NumberLike | undefined): void {
    this._view.get('cmpInfo').get('txtWealth').text = shortNumber(wealth);
  }

  protected override tapPartner(partner: Stationed): void {
    this.applyFunc(GameConst.HOME_STATION_INFO, this.city, partner);
  }
}
