/*
 * Raises the city on the screen and its facilities. The constructor registers handlers with the
 * city controller; their requests leave data changes to book and drawing to show. Answers with
 * offers open the offer window, whose buttons come back here as messages to pick a facility or to
 * fetch other offers. A handler notes the city before it asks and tests owner.shows(city) before
 * it redraws or opens a window, because the player may have moved to another city by the time the
 * answer comes.
 */
import { type Facility, readFacilities } from '#cities/stationRecords';
import type { CoinType } from '#consts/CoinType';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { nameOf } from '#display/texts';
import { App } from '#framework/App';
import { nextLevelAt } from '#framework/levelBar';
import { readList } from '#model/readRecord';
import type { CityController } from '#places/city/CityController';
import type { FacilityLvUpWin } from '#places/city/FacilityLvUpWin';
import { isTrue, type OwnCity } from '#places/city/OwnCity';
import { takeBalances } from '#rules/balances';
import type { NumberLike } from '#rules/toNumber';
import { toNumber } from '#rules/toNumber';

/** A facility and what its next level would bring. */
export interface FacilityOffer {
  type?: string;
  lv?: NumberLike;
  oldVal?: NumberLike;
  newVal?: NumberLike;
}

const NOT_PROSPEROUS = 33004;
const RAISED = 33015;

const offerWin = () => App.ViewManager.getShown<FacilityLvUpWin>(ViewConst.CityFacilityLvUp);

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
    this.owner.ask(
      'city.cityHandler.chkFacilityLvUp',
      { city: city.cityId },
      {
        // The flag arrives as a number or text, so isTrue compares it as a number; without a true
        // flag no window opens, whatever the list holds.
        show: ({ available, factilies }) => {
          if (isTrue(available)) this.showOffers(city, factilies);
        },
        // A refusal passes in silence here. After a refused level the player already has the tip
        // from refuseLevel, and a second one would cover it.
        refuse: () => {},
      },
    );
  }

  private lvUp(): void {
    const { owner } = this;
    const { city } = owner;
    owner.change(
      'lvUp',
      city,
      {},
      {
        // The present level and prosperity serve as fallbacks. The changes go to the city the
        // request was made for, even if another is on the screen by then.
        book: (answer) => {
          const { lv, prosperity, isLvUp } = answer;
          const news = { lv: toNumber(lv, city.lv), prosperity: toNumber(prosperity, city.prosperity) };
          owner.update(city, answer, { ...news, isLvUp: isTrue(isLvUp) });
        },
        show: ({ factilies }) => {
          if (!owner.shows(city)) return;
          owner.view.loadCityInfo();
          owner.view.refreshLvUpTip();
          this.showOffers(city, factilies);
        },
        refuse: ({ code }) => {
          // The tip for the refusal comes first; then the offers still open are asked for again.
          this.refuseLevel(city, code);
          // The player may have closed the offers of the last one.
          this.chkFacilityLvUp();
        },
      },
    );
  }

  /**
   * With code 33004, a prosperity of 120 and a next level at 500 the tip ends in （120/500）; with
   * another code, or none, nothing is added.
   */
  private refuseLevel({ lv, prosperity }: OwnCity, code: number | undefined): void {
    const { view } = this.owner;
    const missing = Number(code) === NOT_PROSPEROUS ? `（${prosperity}/${nextLevelAt(lv)}）` : '';
    view.showTip(`${view.getGameMsg(code)}${missing}`);
  }

  private showOffers(city: OwnCity, offers: FacilityOffer[] | null | undefined): void {
    const known = readList(offers);
    if (known.length && this.owner.shows(city)) App.ViewManager.openWin(ViewConst.CityFacilityLvUp, known);
  }

  /** Other offers, for gold or for an advert. */
  private facilityLvUpInfo(type: CoinType): void {
    // Gold and advert both lead here and differ in the type they send. Without the offer window
    // there is nowhere to show new offers, so no request goes out.
    if (!App.ViewManager.isShow(ViewConst.CityFacilityLvUp)) return;
    const { owner } = this;
    const { city } = owner;
    owner.change(
      'facilityLvUpInfo',
      city,
      { type },
      {
        book: (answer) => takeBalances(owner.userInfo, answer),
        show: ({ factilies }) => {
          // The window may have closed while the request ran; the new offers are then dropped, but
          // the balances stay booked.
          if (owner.shows(city)) offerWin()?.showOffers(readList(factilies));
        },
      },
    );
  }

  private facilityLvUp({ type }: Pick<Facility, 'type'>): void {
    const { owner } = this;
    const { city } = owner;
    owner.change(
      'facilityLvUp',
      city,
      { type },
      {
        // The answer brings the whole list of facilities, and show finds the new level in it, so
        // book has to run first.
        book: (answer) => owner.update(city, answer, { facilities: readFacilities(answer.facilities) }),
        show: () => {
          if (!owner.shows(city)) return;
          const lv = city.facilities.find((facility) => facility.type === type)?.lv;
          // Drawing a row hides its mcLvUp, so the list is refreshed before scrollToFacility
          // starts the effect there.
          owner.view.refreshList();
          owner.view.showTipByCode(RAISED, { name: nameOf(EntityType.FACILITY, type), lv });
          offerWin()?.hide();
          owner.view.scrollToFacility(type);
        },
      },
    );
  }

  private facilityInfo({ type }: Facility): void {
    const { owner } = this;
    const { city } = owner;
    // Called before the request, so that isWanted can tell on the answer whether the window is
    // still wanted.
    const isWanted = App.ViewManager.want(ViewConst.CityFacilityInfo);
    owner.ask(
      'city.cityHandler.facilityInfo',
      { city: city.cityId, type },
      {
        book: (answer) => takeBalances(owner.userInfo, answer),
        show: ({ facility }) => {
          if (facility && isWanted() && owner.shows(city))
            App.ViewManager.openWin(ViewConst.CityFacilityInfo, facility);
        },
        anew: false,
      },
    );
  }
}
