import { Stationing } from '#cities/Stationing';
import type { Stationed } from '#cities/stationRecords';
import { ControllerConst } from '#consts/ControllerConst';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { NewbieStepType } from '#consts/NewbieStepType';
import { SceneConsts } from '#consts/SceneConsts';
import { ViewConst } from '#consts/ViewConst';
import { nameOf } from '#display/texts';
import { App } from '#framework/App';
import { BaseController } from '#framework/BaseController';
import { LayerManager } from '#framework/LayerManager';
import type { Change, Showing } from '#framework/Questions';
import { tellGuide } from '#framework/tellGuide';
import { type Id, readList, readText } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import type { Answer } from '#net/Answer';
import { Freshness } from '#net/Freshness';
import { CityLevel } from '#places/city/CityLevel';
import { CityTaxes } from '#places/city/CityTaxes';
import { CityView } from '#places/city/CityView';
import { CityWin } from '#places/city/CityWin';
import { FacilityInfoWin } from '#places/city/FacilityInfoWin';
import { FacilityLvUpWin } from '#places/city/FacilityLvUpWin';
import { type CityRecord, isTrue, type OwnCity, readCity } from '#places/city/OwnCity';
import { TaxRateConfirmWin } from '#places/city/TaxRateConfirmWin';
import { TaxRateWin } from '#places/city/TaxRateWin';
import { loadBalances } from '#rules/balances';
import { toNumber } from '#rules/toNumber';

/** What cities have brought in an hour. */
export type CityYield = [city: Id, changes: Record<string, unknown>[]];

const windows = [
  [ViewConst.CityWin, CityWin],
  [ViewConst.CityFacilityLvUp, FacilityLvUpWin],
  [ViewConst.CityTaxRate, TaxRateWin],
  [ViewConst.CityFacilityInfo, FacilityInfoWin],
  [ViewConst.CityTaxRateConfirm, TaxRateConfirmWin],
] as const;
const stationWindows = { info: ViewConst.CityStationInfo, sel: ViewConst.CityStationSel };

/** The player's own cities: one on a screen of its own, all of them in a list. */
export class CityController extends BaseController {
  userInfo!: UserInfo;
  /** The one on the screen. */
  city: OwnCity = readCity(null);
  readonly view = new CityView(this, LayerManager.UI_Main);
  private cities: string[] = [];
  private readonly freshness = new Freshness();
  /** The city that the player is on his way to. */
  private awaited = '';

  constructor() {
    super();
    App.ViewManager.register(ViewConst.City, this.view);
    this.addWindows(windows);
    const stationing = new Stationing(
      this,
      stationWindows,
      (city) => this.slotsOf(city),
      () => this.userInfo,
    );
    this.registerFunc(GameConst.CITY_INIT, this.viewInit);
    this.registerFunc(GameConst.CITY_INITED, this.inited);
    this.registerFunc(GameConst.CITY_TO_HOME, this.toHome);
    this.registerFunc(GameConst.CITY_LEFT, (city: string) => this.switchCityByOffset(city, -1));
    this.registerFunc(GameConst.CITY_RIGHT, (city: string) => this.switchCityByOffset(city, 1));
    this.registerFunc(GameConst.CITY_REFRESH_CITY_RES, this.refreshCityRes);
    this.registerFunc(GameConst.CITY_ADD_WEALTH, this.addWealth);
    // The screen shows no currency.
    this.registerFunc(GameConst.COMMON_REFRESH_CURRENCY, () => {});
    this.registerFunc(GameConst.CITY_STATION_INFO, stationing.showInfo, stationing);
    this.registerFunc(GameConst.CITY_SHOW_STATION_SEL, stationing.showCandidates, stationing);
    this.registerFunc(GameConst.CITY_AUTO_STATION, stationing.fill, stationing);
    new CityTaxes(this);
    this.level = new CityLevel(this);
  }

  private readonly level: CityLevel;

  /** Changes something in a city. After silence the screen shows how it stands. */
  change(method: string, city: OwnCity, body: object, reply: Showing & Pick<Change, 'book'>): void {
    const { recover } = this;
    const reload = () => this.reload(city);
    this.ask(`city.cityHandler.${method}`, { city: city.cityId, ...body }, { reload, ...reply, recover });
  }

  /** It may have cost or brought gold. */
  readonly recover = (): void => loadBalances(this, this.userInfo);

  /** Some of these messages name the city. */
  tellRefusal(cityId: string, code: number | undefined): void {
    this.view.showTipByCode(code, { city: nameOf(EntityType.CITY, cityId) });
  }

  /** What can't be told is no place to stay. */
  reload(city: OwnCity): void {
    if (this.shows(city)) this.load(city.cityId, () => this.toHome());
  }

  /** Brings news into a city's record, unless something newer is known. */
  update(city: OwnCity, answer: Answer, news: Partial<OwnCity>): void {
    for (const [field, value] of Object.entries(news)) {
      if (this.freshness.takes(`${city.cityId} ${field}`, answer)) Object.assign(city, { [field]: value });
    }
  }

  /** Whether the screen shows that city. */
  shows(city: OwnCity): boolean {
    return city === this.city && App.SceneManager.getCurrScene() === SceneConsts.City;
  }

  // ---- The screen

  private viewInit(userInfo: UserInfo, cityId: string, record: CityRecord, cities: Id[]): void {
    this.userInfo = userInfo;
    this.city = readCity({ cityId, ...record });
    this.takeCities(cities);
    App.ViewManager.open(ViewConst.City, userInfo, cityId, this.city);
  }

  private inited(): void {
    this.level.chkFacilityLvUp();
    tellGuide(NewbieStepType.SCENE, SceneConsts.City);
  }

  private toHome(): void {
    this.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_TO_HOME);
  }

  /** Steps through the own cities, from the last one to the first. */
  private switchCityByOffset(city: string, offset: number): void {
    const { cities } = this;
    const index = cities.indexOf(city);
    if (index < 0) return;
    this.load(cities[(index + offset + cities.length) % cities.length]);
  }

  /** Of several cities the player gets to the one that he has chosen last. */
  private load(cityId: string, giveUp?: () => void): void {
    this.awaited = cityId;
    App.EasyLoading.showLoading();
    const route = 'city.cityHandler.getDetail';
    this.ask(
      route,
      { city: cityId },
      {
        show: ({ city, cities }) => {
          if (cityId !== this.awaited) return;
          this.city = readCity({ cityId, ...city });
          this.takeCities(cities);
          // Those of the former city.
          for (const key of [...windows.map(([key]) => key), ...Object.values(stationWindows)])
            App.ViewManager.close(key);
          this.view.switchToCity(this.city);
        },
        refuse: ({ code }) => {
          if (cityId !== this.awaited) return;
          this.awaited = '';
          this.view.showTipByCode(code);
          giveUp?.();
        },
        end: App.SceneManager.whileHere(() => App.EasyLoading.hideLoading()),
        anew: true,
      },
    );
  }

  private takeCities(cities: Id[] | undefined): void {
    if (Array.isArray(cities)) this.cities = cities.map(readText);
  }

  private slotsOf(cityId: string) {
    const { city, view } = this;
    if (cityId !== city.cityId || !this.shows(city)) return null;
    return {
      setStationBtn: (slot: string, partner: Stationed) => view.setStationBtn(slot, partner),
      clearStationById: (id: string) => view.clearStationById(id),
      refreshStation: (stations: Stationed[]) => view.refreshStation(stations),
      setRoom: (isStation: unknown) => view.setRoom(isTrue(isStation)),
      reload: () => this.reload(city),
    };
  }

  // ---- What comes in by itself

  private refreshCityRes(yields: CityYield[]): void {
    const { city } = this;
    for (const [id, changes] of yields.filter(Array.isArray)) {
      if (readText(id) !== city.cityId) continue;
      for (const { support, wealth } of readList(changes)) {
        if (support !== undefined) city.supportRate = toNumber(support, city.supportRate);
        city.wealth += toNumber(wealth);
      }
    }
    if (this.shows(city)) this.view.loadCityInfo();
  }

  /**
   * Who explores brings wealth home without saying to which city, and an attacker takes some along: the screen asks how its
   * own city stands.
   */
  private addWealth(cityId: string | undefined, amount: number): void {
    const { city } = this;
    if (cityId) {
      if (cityId !== city.cityId) return;
      city.wealth += toNumber(amount);
      if (this.shows(city)) this.view.loadCityInfo();
      return;
    }
    // As a question of this controller it would keep the player from loading the city.
    App.pomelo!.request('city.cityHandler.getDetail', { city: city.cityId }, (answer) => {
      if (answer.error) return;
      const { wealth, supportRate }: CityRecord = answer.city ?? {};
      const news = { wealth: toNumber(wealth, city.wealth), supportRate: toNumber(supportRate, city.supportRate) };
      this.update(city, answer, news);
      if (this.shows(city)) this.view.loadCityInfo();
    });
  }
}
