/*
 * Opens the shared windows from WindowCall records: it checks that the window or its feature is
 * there, asks the server if the call has a request, and turns the answer into the window's
 * arguments. The opponents' list and the city window take paths of their own, since one may be
 * refilled while open and the other is shown by the City controller. Requests leave through the
 * hub's ask.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import type { BaseSpriteView } from '#framework/BaseSpriteView';
import type { Reply } from '#framework/Questions';
import type { Answer } from '#net/Answer';
import type { DispatchController } from '#session/dispatch/DispatchController';
import { listOf, type ServerRequest } from '#session/dispatch/sceneRoutes';
import { NOT_OPEN } from '#session/dispatch/Travel';
import { windowClasses } from '#session/dispatch/windowClasses';
import { type WindowCall, windowRoutes } from '#session/dispatch/windowRoutes';
import { bringUp, features } from '#session/features';

interface ChallengeList extends BaseSpriteView {
  loadList(opponents: object[]): void;
}

/** Makes the shared windows and opens them. */
export class WindowService {
  constructor(private readonly hub: DispatchController) {
    hub.addWindows(windowClasses);
  }

  /**
   * hear gets true after openWin, and false for an unbuilt window, a refusal, an outdated answer
   * or one that args can't use.
   */
  show({ window, feature, closes, request, args, hear }: WindowCall): void {
    const isBuilt = feature ? features[feature] : App.ViewManager.getView(window);
    if (!isBuilt) {
      this.hub.view.showTipByCode(NOT_OPEN);
      hear?.(false);
      return;
    }
    if (closes) App.ViewManager.close(closes);
    // Taken before the request leaves, so that open can tell whether the window is still wanted
    // when the answer comes.
    const isWanted = request && App.ViewManager.want(window);
    const open = (answer: Answer) => {
      if (isWanted && !isWanted()) {
        hear?.(false);
        return;
      }
      const shown = args(this.hub.userInfo, answer);
      if (!shown) {
        // Its code says that all went well.
        this.hub.view.showTipByCode(GameConst.SERVER_ERR);
        hear?.(false);
        return;
      }
      // Only now is it certain that the window opens, so a failed call never brings up the
      // feature.
      if (feature) bringUp(feature);
      App.ViewManager.openWin(window, ...shown);
      hear?.(true);
    };
    if (!request) {
      open({});
      return;
    }
    const refuse = ({ code }: Answer) => {
      this.hub.view.showTipByCode(code);
      hear?.(false);
    };
    this.ask(request, { show: open, refuse });
  }

  /** Tells how the combat power has changed. */
  showTotalChange(former: number): void {
    // Both totals are floored before subtracting: 100.9 to 101.2 shows 1, while 100.1 to 100.9
    // shows nothing.
    const change = Math.floor(this.hub.userInfo.total) - Math.floor(former);
    // The former notice goes even when there is no change to show.
    App.ViewManager.close(ViewConst.CommonTotalChg);
    if (change) this.show({ window: ViewConst.CommonTotalChg, args: () => [change] });
  }

  /** An open list of opponents stays open. */
  refreshChallenges(): void {
    const call = windowRoutes[GameConst.DISPATCH_SHOW_CHALLENGE_WIN]();
    if (!App.ViewManager.isShow(call.window)) this.show(call);
    else {
      // The window is looked up when the answer arrives; if it was closed meanwhile, nothing is
      // loaded.
      const show = ({ chars }: Answer) => App.ViewManager.getShown<ChallengeList>(call.window)?.loadList(listOf(chars));
      this.ask(call.request!, { show });
    }
  }

  showCities(): void {
    if (!features.City) {
      this.hub.view.showTipByCode(NOT_OPEN);
      return;
    }
    // The answer is addressed to the City controller, so the feature is brought up before asking.
    bringUp('City');
    const isWanted = App.ViewManager.want(ViewConst.CityWin);
    const show = ({ cities }: Answer) =>
      isWanted() &&
      this.hub.applyControllerFunc(ControllerConst.City, GameConst.CITY_SHOW, this.hub.userInfo, listOf(cities));
    this.ask(['city.cityHandler.get'], { show });
  }

  private ask([route, body = {}]: ServerRequest, reply: Reply): void {
    this.hub.ask(route, body, reply);
  }
}
