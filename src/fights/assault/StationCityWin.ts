/*
 * Lists the partners stationed in a city and passes the player's taps on to the assault controller
 * as messages. It changes no station itself: what it shows comes in through `open`.
 */
import { StationedPopup } from '#cities/StationedPopup';
import { readStationed, type Stationed } from '#cities/stationRecords';
import { GameConst } from '#consts/GameConst';
import { GlobalCfg } from '#consts/GlobalCfg';
import type { ComponentMap } from '#ui/ComponentMap.gen';

/** The defenders of a conquered city, who can be chosen here. */
export class StationCityWin extends StationedPopup {
  declare protected _view: ComponentMap['cmpStationCity'];
  protected readonly component = 'cmpStationCity';

  override initUI(): void {
    super.initUI();
    this._view.get('btnStation').onTap = () => this.applyFunc(GameConst.ASSAULT_AUTO_STATION, this.city);
  }

  override open(key: number, city: string, stations: object[]): void {
    super.open(key);
    this.showCity(city, GlobalCfg.PLAYER_UNION_ID);
    // Comes after `showCity`, and the window is shown last, when both city and stations are in
    // place.
    this.loadStations(readStationed(stations));
    this.showWin(true);
  }

  reload(): void {
    // Hides the old list first; the message then asks the server, whose answer opens this window
    // again with fresh stations.
    this.hide();
    this.applyFunc(GameConst.ASSAULT_SHOW_STATION_CITY, this.city);
  }

  protected override tapPartner(partner: Stationed): void {
    this.applyFunc(GameConst.ASSAULT_STATION_INFO, this.city, partner);
  }

  protected override tapEmpty(slot: string): void {
    this.applyFunc(GameConst.ASSAULT_SHOW_STATION_SEL, this.city, slot);
  }
}
