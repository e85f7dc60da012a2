import { type Facility, readFacilities } from '#cities/stationRecords';
import type { CoinType } from '#consts/CoinType';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { nameOf } from '#display/texts';
import { App } from '#framework/App';
import { readList } from '#model/readRecord';
import type { CityController } from '#places/city/CityController';
import type { FacilityLvUpWin } from '#places/city/FacilityLvUpWin';
import { isTrue, type OwnCity } from '#places/city/OwnCity';
import type { NumberLike } from '#rules/toNumber';
import { toNumber } from '#rules/toNumber';

/** A facility and what its next level would bring. */
export interface FacilityOffer {
  type?: string;
  lv?: NumberLike;
  oldVal?: NumberLike;
  newVal?: NumberLike;
}

const RAISED = 33015;

/** The level of the city on the screen, and with it those of its facilities. */
export class CityLevel {
  constructor(private readonly owner: CityController) {
    owner.registerFunc(GameConst.CITY_LV_UP, this.lvUp, this);
    owner.registerFunc(GameConst.CITY_FACILITY_LV_UP, this.facilityLvUp, this);
    owner.registerFunc(GameConst.CITY_FACILITY_LV_UP_PAY, this.facilityLvUpInfo, this);
    owner.registerFunc(GameConst.CITY_FACILITY_LV_UP_AD, this.facilityLvUpInfo, this);
    owner.registerFunc(GameConst.CITY_FACILITY_INFO, this.facilityInfo, this);
  }

  /** Offers that the player has not decided on wait for him. */
  chkFacilityLvUp(): void {
    const { city } = this.owner;
    this.owner.inquire(
      'city.cityHandler.chkFacilityLvUp',
      { city: city.cityId },
      ({ available, factilies }) => {
        if (isTrue(available)) this.showOffers(city, factilies);
      },
      () => {},
    );
  }

  private lvUp(): void {
    const { owner } = this;
    const { city } = owner;
    owner.inquire('city.cityHandler.lvUp', { city: city.cityId }, ({ lv, prosperity, isLvUp, factilies }) => {
      city.lv = toNumber(lv, city.lv);
      city.prosperity = toNumber(prosperity, city.prosperity);
      city.isLvUp = isTrue(isLvUp);
      if (!owner.shows(city)) return;
      owner.view.loadCityInfo();
      owner.view.refreshLvUpTip();
      this.showOffers(city, factilies);
    });
  }

  private showOffers(city: OwnCity, offers: FacilityOffer[] | null | undefined): void {
    const key = ViewConst.CityFacilityLvUp;
    const known = readList(offers);
    if (known.length && this.owner.shows(city)) App.ViewManager.openWin(key, known);
  }

  /** Other offers, for gold or for an advert. */
  private facilityLvUpInfo(type: CoinType): void {
    if (!App.ViewManager.isShow(ViewConst.CityFacilityLvUp)) return;
    const { owner } = this;
    const { city } = owner;
    owner.inquire('city.cityHandler.facilityLvUpInfo', { city: city.cityId, type }, ({ factilies, gold }) => {
      if (gold !== undefined) owner.takeGold(gold);
      if (!owner.shows(city) || !App.ViewManager.isShow(ViewConst.CityFacilityLvUp)) return;
      App.ViewManager.getView<FacilityLvUpWin>(ViewConst.CityFacilityLvUp)!.showOffers(readList(factilies));
    });
  }

  private facilityLvUp({ type }: Pick<Facility, 'type'>): void {
    const { owner } = this;
    const { city } = owner;
    owner.inquire('city.cityHandler.facilityLvUp', { city: city.cityId, type }, ({ facilities }) => {
      city.facilities = readFacilities(facilities);
      if (!owner.shows(city)) return;
      const lv = city.facilities.find((facility) => facility.type === type)?.lv;
      owner.view.refreshList();
      owner.view.showTipByCode(RAISED, { name: nameOf(EntityType.FACILITY, type), lv });
      App.ViewManager.getView<FacilityLvUpWin>(ViewConst.CityFacilityLvUp)!.hide();
      owner.view.scrollToFacility(type);
    });
  }

  private facilityInfo({ type }: Facility): void {
    const { owner } = this;
    const { city } = owner;
    const key = ViewConst.CityFacilityInfo;
    owner.inquire('city.cityHandler.facilityInfo', { city: city.cityId, type }, ({ facility, gold }) => {
      if (gold !== undefined) owner.takeGold(gold);
      if (facility && owner.shows(city)) App.ViewManager.openWin(key, facility);
    });
  }
}
