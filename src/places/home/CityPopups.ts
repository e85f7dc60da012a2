import { Stationing } from '#cities/Stationing';
import { ArenaInitWin } from '#common/ArenaInitWin';
import { ArenaType } from '#consts/ArenaType';
import { GameConst } from '#consts/GameConst';
import { GlobalCfg } from '#consts/GlobalCfg';
import { ViewConst } from '#consts/ViewConst';
import { DramaUtils } from '#drama/DramaUtils';
import { App } from '#framework/App';
import { LayerManager } from '#framework/LayerManager';
import type { UserInfo } from '#model/UserInfo';
import type { Answer, AnswerCallback } from '#net/Answer';
import { Errands } from '#net/Errands';
import { AssaultCityWin } from '#places/home/AssaultCityWin';
import { ExploreCityWin } from '#places/home/ExploreCityWin';
import type { HomeController } from '#places/home/HomeController';
import type { HomeView } from '#places/home/HomeView';

const { UI_Popup } = LayerManager;
const { HomeExploreCity, HomeAssaultCity, HomeAssaultInit, HomeStationInfo, HomeStationSel } = ViewConst;

/** What a tap on a city of the map opens, and what leads on from there. */
export class CityPopups {
  private readonly errands = new Errands();
  private readonly stationing: Stationing;
  private readonly exploreWin: ExploreCityWin;

  constructor(
    home: HomeController,
    private readonly view: HomeView,
    private readonly userInfo: () => UserInfo,
  ) {
    this.exploreWin = new ExploreCityWin(home, UI_Popup);
    App.ViewManager.register(HomeExploreCity, this.exploreWin);
    App.ViewManager.register(HomeAssaultCity, new AssaultCityWin(home, UI_Popup));
    App.ViewManager.register(HomeAssaultInit, new ArenaInitWin(home, UI_Popup));
    const slots = (city: string) => (this.exploreWin.shows(city) ? this.exploreWin : null);
    const keys = { info: HomeStationInfo, sel: HomeStationSel };
    this.stationing = new Stationing(home, view, keys, slots, userInfo);
    home.registerFunc(GameConst.HOME_MAP_ACT, this.openCity, this);
    home.registerFunc(GameConst.HOME_TO_ASSAULT_INIT, this.challenge, this);
    home.registerFunc(GameConst.HOME_STATION_INFO, (city, partner) => this.stationing.showInfo(city, partner));
    home.registerFunc(GameConst.HOME_SHOW_STATION_SEL, this.stationing.showCandidates, this.stationing);
    home.registerFunc(GameConst.HOME_AUTO_STATION, this.stationing.fill, this.stationing);
    home.registerFunc(GameConst.COMMON_REFRESH_WEALTH, (wealth) => {
      if (App.ViewManager.isShow(HomeExploreCity)) this.exploreWin.refreshWealth(wealth);
    });
  }

  /** To be called for each new connection. */
  onServerClient(): void {
    this.errands.forget();
    this.stationing.onServerClient();
  }

  private openCity(city: string, union: string, isNeighbor?: boolean): void {
    if (union === GlobalCfg.PLAYER_UNION_ID) this.showExplore(city, union);
    else this.showAssault(city, union, isNeighbor === true);
  }

  private showExplore(city: string, union: string): void {
    this.ask('city.cityHandler.getExplorerInfo', city, ({ bonus, stations, city: status }) =>
      this.open(`${city}_explore`, HomeExploreCity, city, union, bonus, stations, status),
    );
  }

  private showAssault(city: string, union: string, isNeighbor: boolean): void {
    this.ask('city.cityHandler.getAssaultInfo', city, ({ chars, bonus, winRate, toPower }) => {
      const { total } = this.userInfo();
      this.open(`${city}_assault`, HomeAssaultCity, union, city, chars, isNeighbor, bonus, total, winRate, toPower);
    });
  }

  private challenge(city: string, enemies: object[]): void {
    App.ViewManager.openWin(HomeAssaultInit, this.userInfo(), enemies, ArenaType.ASSAULT, city);
  }

  /** A city's story comes before its window. */
  private open(story: string, key: number, ...args: unknown[]): void {
    App.ViewManager.close(HomeExploreCity);
    App.ViewManager.close(HomeAssaultCity);
    DramaUtils.tellOnce(this.view, story, this.userInfo(), () => App.ViewManager.openWin(key, ...args));
  }

  private ask(route: string, city: string, use: AnswerCallback): void {
    const here = App.SceneManager.whileHere((answer: Answer) =>
      answer.error ? this.view.showTipByCode(answer.code) : use(answer),
    );
    this.errands.ask(route, { city }, here);
  }
}
