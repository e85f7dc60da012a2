/*
 * Opens the popup first, then shows the city under PLAYER_UNION_ID, turns the raw stations into
 * records and loads them; showWin comes last, when the content is set.
 */
import { StationedPopup } from '#cities/StationedPopup';
import { readStationed } from '#cities/stationRecords';
import { GlobalCfg } from '#consts/GlobalCfg';

/** Who defends an invaded city. Nothing opens it yet. */
export class StationCityWin extends StationedPopup {
  protected readonly component = 'cmpStationCity';

  override open(key: number, city: string, stations: object[]): void {
    super.open(key);
    this.showCity(city, GlobalCfg.PLAYER_UNION_ID);
    this.loadStations(readStationed(stations));
    this.showWin(true);
  }
}
