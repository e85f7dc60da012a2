/*
 * Lists the player's cities with their level, tax rate, wealth and progress. CityTaxes opens the
 * window with its own city objects and calls loadList again after a change, so the rows show the
 * state at the last call. Tax buttons go to the city controller, for one city or for all, while a
 * tap on an emblem asks Dispatch to go to that city.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { GlobalCfg } from '#consts/GlobalCfg';
import { nameOf, shortNumber } from '#display/texts';
import { UIUtils } from '#display/UIUtils';
import { BaseWin } from '#framework/BaseWin';
import { nextLevelAt } from '#framework/levelBar';
import type { UserInfo } from '#model/UserInfo';
import type { OwnCity } from '#places/city/OwnCity';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** All own cities with their taxes. */
export class CityWin extends BaseWin {
  declare protected _view: ComponentMap['winCityInfo'];

  override initUI(): void {
    super.initUI();
    this._view = createComponent('winCityInfo');
    this._view.get('btnTax').onTap = () => this.applyFunc(GameConst.CITY_TAX_ALL);
    this._view.get('btnClose').onTap = () => this.hide();
  }

  override open(key: number, _userInfo: UserInfo, cities: OwnCity[]): void {
    super.open(key);
    this.loadList(cities);
    this.showWin(true);
  }

  /**
   * Takes the full list, so a city that has been lost drops out with the next call.
   */
  loadList(cities: OwnCity[]): void {
    this._view.get('listCity').showRows('cmpCityItemL', cities, (row, city) => this.renderCity(row, city));
  }

  private renderCity(row: ComponentMap['cmpCityItemL'], city: OwnCity): void {
    const { cityId, lv, taxRate, supportRate, prosperity, wealth, stationVal, isLvUp } = city;
    const emblem = row.get('cmpIcon');
    emblem.get('txtName').text = nameOf(EntityType.CITY, cityId);
    emblem.get('imgBg').src = GlobalCfg.PLAYER_UNION_ID;
    // 'city12' becomes 'cityIcon12'.
    emblem.get('loadIcon').src = cityId.replace('city', 'cityIcon');
    emblem.get('imgTip').visible = isLvUp;
    emblem.onTap = () => this.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_TO_CITY, cityId);
    row.get('txtLv').text = `${lv}级`;
    row.get('txtStation').text = stationVal;
    // A rate without a name gives an empty text, so no older one stays in the row.
    row.get('txtTax').text = UIUtils.getTaxLvStr(taxRate) ?? '';
    row.get('txtSupport').text = supportRate;
    row.get('txtWealth').text = shortNumber(wealth);
    const bar = row.get('progExp');
    bar.min = 0;
    // The range comes before the value: with the next level at 500, a prosperity of 120 fills 120
    // of 500.
    bar.max = nextLevelAt(lv);
    bar.value = prosperity;
    // Set with each drawing, so that the tap carries the id of the city now in this row.
    row.get('btnTax').onTap = () => this.applyFunc(GameConst.CITY_TAX, cityId);
  }
}
