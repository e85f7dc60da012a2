/*
 * Turns a tap on the map into the window of that city. The union decides which request goes out;
 * its answer passes a check that the player still waits for it, then the city's story is told, and
 * the window opens last. The constructor must run before any of these messages arrive, since it
 * registers both the windows and the handlers. Stationing shares the explore window, which it
 * reaches through a function that yields it for the shown city alone.
 */
import { Stationing } from '#cities/Stationing';
import { ControllerConst } from '#consts/ControllerConst';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { GlobalCfg } from '#consts/GlobalCfg';
import { ViewConst } from '#consts/ViewConst';
import { nameOf } from '#display/texts';
import { DramaUtils } from '#drama/DramaUtils';
import { App } from '#framework/App';
import { LayerManager } from '#framework/LayerManager';
import type { UserInfo } from '#model/UserInfo';
import type { Answer, AnswerCallback } from '#net/Answer';
import { AssaultCityWin } from '#places/home/AssaultCityWin';
import { ExploreCityWin } from '#places/home/ExploreCityWin';
import type { HomeController } from '#places/home/HomeController';
import type { HomeView } from '#places/home/HomeView';

const { UI_Popup } = LayerManager;
const { HomeExploreCity, HomeAssaultCity, HomeStationInfo, HomeStationSel } = ViewConst;

/** What a tap on a city of the map opens, and what leads on from there. */
export class CityPopups {
  /**
   * The city of the latest request, for either kind of window. An answer for a different city is
   * dropped.
   */
  private tapped = '';
  private readonly exploreWin: ExploreCityWin;

  constructor(
    private readonly home: HomeController,
    private readonly view: HomeView,
    private readonly userInfo: () => UserInfo,
  ) {
    this.exploreWin = new ExploreCityWin(home, UI_Popup);
    App.ViewManager.register(HomeExploreCity, this.exploreWin);
    App.ViewManager.register(HomeAssaultCity, new AssaultCityWin(home, UI_Popup));
    // Evaluated when stationing needs the places: it gets null once the window is closed or shows
    // another city, and so can't change the wrong city's places.
    const slots = (city: string) => (this.exploreWin.shows(city) ? this.exploreWin : null);
    const keys = { info: HomeStationInfo, sel: HomeStationSel };
    const stationing = new Stationing(home, keys, slots, userInfo);
    home.registerFunc(GameConst.HOME_MAP_ACT, this.openCity, this);
    home.registerFunc(GameConst.HOME_TO_ASSAULT_INIT, (...fight) =>
      home.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_SHOW_ASSAULT_INIT, ...fight),
    );
    home.registerFunc(GameConst.HOME_STATION_INFO, (city, partner) => stationing.showInfo(city, partner));
    home.registerFunc(GameConst.HOME_SHOW_STATION_SEL, stationing.showCandidates, stationing);
    home.registerFunc(GameConst.HOME_AUTO_STATION, stationing.fill, stationing);
    home.registerFunc(GameConst.COMMON_REFRESH_WEALTH, (wealth) => {
      // With the window closed the news can be dropped, because the next opening brings the wealth
      // in its own answer.
      if (App.ViewManager.isShow(HomeExploreCity)) this.exploreWin.refreshWealth(wealth);
    });
  }

  private openCity(city: string, union: string, isNeighbor?: boolean): void {
    // isNeighbor counts as false unless it is exactly true, so a message without it shows the city
    // as out of reach.
    if (union === GlobalCfg.PLAYER_UNION_ID) this.showExplore(city, union);
    else this.showAssault(city, union, isNeighbor === true);
  }

  private showExplore(city: string, union: string): void {
    this.ask('getExplorerInfo', HomeExploreCity, city, ({ bonus, stations, city: status }) =>
      this.open(`${city}_explore`, HomeExploreCity, city, union, bonus, stations, status),
    );
  }

  private showAssault(city: string, union: string, isNeighbor: boolean): void {
    this.ask('getAssaultInfo', HomeAssaultCity, city, ({ chars, bonus, winRate, toPower }) => {
      const { total } = this.userInfo();
      // This window takes the union before the city, the explore window the city before the union.
      // The arguments pass through unknown[], so the compiler won't notice a swap.
      this.open(`${city}_assault`, HomeAssaultCity, union, city, chars, isNeighbor, bonus, total, winRate, toPower);
    });
  }

  /** A city's story comes before its window. */
  private open(story: string, key: number, ...args: unknown[]): void {
    // Both windows close before the story begins, so neither stays open behind it, whichever kind
    // comes next.
    App.ViewManager.close(HomeExploreCity);
    App.ViewManager.close(HomeAssaultCity);
    DramaUtils.tellOnce(this.view, story, this.userInfo(), () => App.ViewManager.openWin(key, ...args));
  }

  /** Of several cities that were tapped only the last one opens. */
  private ask(method: string, window: number, city: string, show: AnswerCallback): void {
    this.tapped = city;
    const isWanted = App.ViewManager.want(window);
    const showLast: AnswerCallback = (answer) => {
      // Both checks are needed: the first drops city002 after a tap on city004, the second drops
      // an answer when the player has moved on to a different window.
      if (city === this.tapped && isWanted()) show(answer);
    };
    // A refusal skips those checks, so its tip is shown even if another city was tapped since.
    const refuse = ({ code }: Answer) => this.view.showTipByCode(code, { city: nameOf(EntityType.CITY, city) });
    this.home.ask(`city.cityHandler.${method}`, { city }, { show: showLast, refuse });
  }
}
