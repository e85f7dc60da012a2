/*
 * Draws one city of the player's: header, status, facilities, four places for defenders and the
 * battlefield behind them. switchToCity takes the shared city object and redraws everything from
 * it; the smaller public methods redraw a part after that object has changed, or change its
 * defenders themselves. Taps leave as controller messages. The landscape loads without holding up
 * the rest, so its result is checked against the city shown by then.
 */
import { Landscape } from '#battle/effects/Landscape';
import type { Facility, Stationed } from '#cities/stationRecords';
import { ControllerConst } from '#consts/ControllerConst';
import { EntityType } from '#consts/EntityType';
import { FacilityType } from '#consts/FacilityType';
import { GameConst } from '#consts/GameConst';
import { showPartnerCard } from '#display/partnerCell';
import { nameOf, shortNumber } from '#display/texts';
import { UIUtils } from '#display/UIUtils';
import { pictureMemory } from '#engine/pictureMemory';
import { stage } from '#engine/Stage';
import { BasePanel } from '#framework/BasePanel';
import { WindowEffects } from '#framework/WindowEffects';
import type { UserInfo } from '#model/UserInfo';
import type { OwnCity } from '#places/city/OwnCity';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/**
 * The order matches the order of city.stations when the places are filled, and the length is the
 * number of defenders at which the city counts as full.
 */
const SLOTS = ['cmpStation1', 'cmpStation2', 'cmpStation3', 'cmpStation4'] as const;
/** What a facility yields an hour stands in one of these. */
const yields: Record<string, 'txtWood' | 'txtMithril' | 'txtFood'> = {
  [FacilityType.TIMBER]: 'txtWood',
  [FacilityType.QUARRY]: 'txtMithril',
  [FacilityType.FARM]: 'txtFood',
};
/** From the top of a battlefield to the foot of the stage: its ground then meets the panel's edge. */
const LAND_HEIGHT = 1286;
/** So long the former city stays for the pictures of the next. */
const TURN_MS = 1500;

/** A city of the player's, in the land around it. */
export class CityView extends BasePanel {
  declare protected _view: ComponentMap['panelCity'];
  private city!: OwnCity;
  private landscape: Landscape | null = null;
  private map = '';

  override initUI(): void {
    super.initUI();
    this._view = createComponent('panelCity');
    const { _view } = this;
    const acts = [
      ['btnTax', GameConst.CITY_TAX],
      ['btnTaxRate', GameConst.CITY_SHOW_TAX_RATE_WIN],
      ['btnLvUp', GameConst.CITY_LV_UP],
      ['btnStation', GameConst.CITY_AUTO_STATION],
      ['btnLeft', GameConst.CITY_LEFT],
      ['btnRight', GameConst.CITY_RIGHT],
    ] as const;
    // The city is read at the moment of the tap, so handlers set once here also serve cities shown
    // later.
    for (const [button, message] of acts) _view.get(button).onTap = () => this.applyFunc(message, this.city.cityId);
    _view.get('btnBackHome').onTap = () =>
      this.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_TO_HOME);
    const list = _view.get('listFactilies');
    list.render = (index, row) => showFacility(row as ComponentMap['cmpFacilitiesIcon'], this.city.facilities[index]);
    list.onItemTap = (index) => this.applyFunc(GameConst.CITY_FACILITY_INFO, this.city.facilities[index]);
  }

  override open(_userInfo: UserInfo, _cityId: string, city: OwnCity): void {
    super.open();
    this.switchToCity(city);
  }

  override onResize(): void {
    // On a stage 1136 high the landscape starts at -150, so part of its top is cut off and its
    // foot stays in place.
    if (this.landscape) this.landscape.y = stage.height - LAND_HEIGHT;
  }

  /** Shows another city, or the same one anew. */
  switchToCity(city: OwnCity): void {
    // Set before everything else, because the steps below read this.city.
    this.city = city;
    const { _view } = this;
    pictureMemory.open(TURN_MS, [_view.get('btnLeft'), _view.get('btnRight'), _view.get('btnBackHome')]);
    this.showHeader();
    this.loadStations();
    this.loadCityInfo();
    this.refreshList();
    // Not awaited: CITY_INITED goes out even if the landscape is still loading.
    void this.showLand();
    this.applyFunc(GameConst.CITY_INITED);
  }

  // ---- The place

  private showHeader(): void {
    const { _view } = this;
    const { cityId } = this.city;
    // For 'city12' this leaves '12', which gives partCity12, cityIcon12 and cityScene12.
    const digits = cityId.replace('city', '');
    _view.get('txtTitle').text = nameOf(EntityType.CITY, cityId);
    _view.get('loadPart').src = `partCity${digits}`;
    _view.get('loadIcon').src = `cityIcon${digits}`;
    _view.get('loadScene').src = `cityScene${digits}`;
    this.refreshLvUpTip();
    this.refreshStationTip();
  }

  private async showLand(): Promise<void> {
    // Kept to compare after the wait, when this.city may be another one.
    const { city } = this;
    const { map } = this.getGameObj<{ map?: string }>(EntityType.CITY, city.cityId);
    // A city without a map keeps the land that is there, and one with the same map needs no second
    // loading.
    if (!map || (this.landscape && map === this.map)) return;
    const landscape = await pictureMemory.expect(this, Landscape.load(map));
    if (!landscape) return;
    // The player has moved on during the loading. This landscape was never added to the panel, so
    // it has to be destroyed here.
    if (city !== this.city) {
      landscape.destroy({ children: true });
      return;
    }
    // The old land goes only now that the new one is ready, so the background is not empty while
    // loading.
    this.landscape?.destroy({ children: true });
    // Index 0 puts the land behind everything else in the panel.
    this.landscape = this.addChildAt(landscape, 0);
    this.map = map;
    // The new landscape has not been placed yet, and the stage may not change size again for a
    // long time.
    this.onResize();
  }

  // ---- How it is

  loadCityInfo(): void {
    const { lv, taxRate, supportRate, prosperity, wealth } = this.city;
    const status = this._view.get('cmpStatus');
    status.get('txtLv').text = lv;
    const rate = UIUtils.getTaxLvStr(taxRate);
    // A rate without a name leaves the former text standing.
    if (rate) status.get('txtTaxRate').text = rate;
    status.get('txtSupport').text = supportRate;
    status.get('txtProsperity').text = shortNumber(prosperity);
    status.get('txtWealth').text = shortNumber(wealth);
  }

  /** Right after the tax every prosperity point shows. */
  showTaxed(): void {
    this.loadCityInfo();
    // Has to follow loadCityInfo, which writes the short form into the same field. The next
    // loadCityInfo brings the short form back.
    this._view.get('cmpStatus').get('txtProsperity').text = this.city.prosperity;
    this.refreshLvUpTip();
  }

  refreshLvUpTip(): void {
    this._view.get('btnLvUp').get('imgTip').visible = this.city.isLvUp;
  }

  refreshStationTip(): void {
    this._view.get('btnStation').get('imgTip').visible = this.city.isStation;
  }

  // ---- Facilities

  refreshList(): void {
    // The yields come from the same facilities as the rows, so both are refreshed together.
    this.loadRes();
    const list = this._view.get('listFactilies');
    list.count = this.city.facilities.length;
  }

  /** The facility of that kind has risen. */
  scrollToFacility(type: string): void {
    const list = this._view.get('listFactilies');
    const index = this.city.facilities.findIndex((facility) => facility.type === type);
    if (index < 0) return;
    // Scrolls before asking for the cell, as a row out of view may have none; without a cell the
    // effect is left out.
    list.scrollTo(index);
    const row = list.cellAt(index) as ComponentMap['cmpFacilitiesIcon'] | null;
    if (row) WindowEffects.showLvUpEffe(row.get('mcLvUp'));
  }

  private loadRes(): void {
    const res = this._view.get('cmpRes');
    for (const [type, text] of Object.entries(yields)) {
      const facility = this.city.facilities.find((one) => one.type === type);
      // A facility with a val of 300 shows +300; a city without that kind shows +0.
      res.get(text).text = `+${facility?.val ?? 0}`;
    }
  }

  // ---- Defenders

  setStationBtn(slot: string, partner: Stationed): void {
    const { stations } = this.city;
    // After silence the screen may have learned of him already.
    if (stations.some(({ id }) => id === partner.id)) return;
    // Added to the shared city object itself, so others who hold it see the new defender too.
    stations.push(partner);
    // A slot name that is not in SLOTS draws nothing, but the defender still counts in the city.
    if (SLOTS.includes(slot as (typeof SLOTS)[number])) this.fillSlot(slot as (typeof SLOTS)[number], partner);
    // The fourth defender fills the city, so the tip on the button goes out.
    if (stations.length >= SLOTS.length) {
      this.city.isStation = false;
      this.refreshStationTip();
    }
  }

  clearStationById(id: string): void {
    const { city } = this;
    city.stations = city.stations.filter((one) => one.id !== id);
    for (const slot of SLOTS) {
      // Searched by the partner kept in data, not by index: in an empty city a defender put into
      // cmpStation3 is stations[0] yet stands in the third place. isStation stays as it is;
      // setRoom changes it.
      if ((this._view.get(slot).data as Stationed | null)?.id === id) this.clearSlot(slot);
    }
  }

  /**
   * Takes over the whole list, so the defenders stand in its order from the first place on.
   */
  refreshStation(stations: Stationed[]): void {
    this.city.stations = stations;
    WindowEffects.showLvUpEffe(this._view.get('mcRefresh'));
    this.loadStations();
  }

  setRoom(isStation: boolean): void {
    this.city.isStation = isStation;
    this.refreshStationTip();
  }

  private loadStations(): void {
    // Goes through the places, not the defenders, so that those left over from a fuller city are
    // cleared. A fifth defender would not be drawn.
    for (const [index, slot] of SLOTS.entries()) {
      const partner = this.city.stations[index];
      if (partner) this.fillSlot(slot, partner);
      else this.clearSlot(slot);
    }
  }

  private fillSlot(name: (typeof SLOTS)[number], partner: Stationed): void {
    const slot = this._view.get(name);
    showPartnerCard(slot, partner);
    slot.get('imgAdd').visible = false;
    // clearStationById finds the place by this, so it must match the card drawn.
    slot.data = partner;
    slot.onTap = () => this.applyFunc(GameConst.CITY_STATION_INFO, this.city, partner);
  }

  private clearSlot(name: (typeof SLOTS)[number]): void {
    const slot = this._view.get(name);
    showPartnerCard(slot, null);
    slot.get('imgAdd').visible = true;
    slot.get('txtName').text = '可驻守';
    slot.data = null;
    // A free place opens the selection and passes its own name along; a filled one shows its
    // defender instead.
    slot.onTap = () => this.applyFunc(GameConst.CITY_SHOW_STATION_SEL, this.city, name);
  }
}

function showFacility(row: ComponentMap['cmpFacilitiesIcon'], { type, lv }: Facility): void {
  const { name, shot } = UIUtils.getGameObjProp<{ name: string; shot: string }>(EntityType.FACILITY, type);
  row.get('icon').src = `${type}${lv}`;
  row.get('txtName').text = name;
  row.get('txtLv').text = `${lv}级`;
  row.get('txtDesp').text = shot;
  // The effect stays hidden until scrollToFacility starts it for the row that has risen.
  row.get('mcLvUp').visible = false;
}
