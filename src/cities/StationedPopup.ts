/*
 * Keeps the defenders by place and draws all four places again after each change. A place shows
 * either its partner or its empty frame, and a subclass decides what a tap on them does.
 */
import { CityPopup } from '#cities/CityPopup';
import type { Stationed } from '#cities/stationRecords';
import { showPartnerCell } from '#display/partnerCell';
import { WindowEffects } from '#framework/WindowEffects';
import type { ComponentMap } from '#ui/ComponentMap.gen';

const PLACES = [1, 2, 3, 4] as const;

/** A city's window with the places of its defenders. */
export abstract class StationedPopup extends CityPopup {
  declare protected _view: ComponentMap['stationedWindow'];
  private stations: (Stationed | undefined)[] = [];

  /** The place is named by its empty frame. */
  setStationBtn(slot: string, partner: Stationed): void {
    // Places count from 1 and the list from 0: 'cmpNull3' gives 3 and so index 2.
    this.stations[Number(slot.replace('cmpNull', '')) - 1] = partner;
    this.showStations();
  }

  clearStationById(id: string): void {
    // Leaves a gap instead of shortening the list, so the other defenders keep their places.
    this.stations = this.stations.map((one) => (one?.id === id ? undefined : one));
    this.showStations();
  }

  refreshStation(stations: Stationed[]): void {
    WindowEffects.showLvUpEffe(this._view.get('mcRefresh'));
    this.loadStations(stations);
  }

  protected loadStations(stations: Stationed[]): void {
    this.stations = stations;
    this.showStations();
  }

  protected tapPartner(_partner: Stationed): void {}

  protected tapEmpty(_slot: string): void {}

  private showStations(): void {
    for (const place of PLACES) {
      const partner = this.stations[place - 1];
      const cell = this._view.get(`cmpStation${place}`);
      const empty = this._view.get(`cmpNull${place}`);
      cell.visible = !!partner;
      empty.visible = !partner;
      if (partner) showPartnerCell(cell, partner);
      // Set anew on each drawing, so that a tap means the partner shown now and not an earlier
      // one.
      cell.onTap = () => partner && this.tapPartner(partner);
      empty.onTap = () => this.tapEmpty(empty.label);
    }
  }
}
