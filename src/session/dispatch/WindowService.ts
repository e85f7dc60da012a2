import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import type { BaseSpriteView } from '#framework/BaseSpriteView';
import type { Answer } from '#net/Answer';
import type { DispatchController } from '#session/dispatch/DispatchController';
import { bringUp, features } from '#session/dispatch/features';
import { listOf } from '#session/dispatch/sceneRoutes';
import { NOT_OPEN } from '#session/dispatch/Travel';
import { windowClasses } from '#session/dispatch/windowClasses';
import { type WindowCall, windowRoutes } from '#session/dispatch/windowRoutes';

interface ChallengeList extends BaseSpriteView {
  loadList(opponents: object[]): void;
}

/** Makes the shared windows and opens them. */
export class WindowService {
  constructor(private readonly hub: DispatchController) {
    hub.addWindows(windowClasses);
  }

  show({ window, feature, closes, request, args, hear }: WindowCall): void {
    const isBuilt = feature ? features[feature] : App.ViewManager.getView(window);
    if (!isBuilt) {
      this.hub.view.showTipByCode(NOT_OPEN);
      hear?.(false);
      return;
    }
    if (closes) App.ViewManager.close(closes);
    // In another scene nobody has asked for it.
    const open = App.SceneManager.whileHere((answer: Answer) => {
      const shown = args(this.hub.userInfo, answer);
      if (!shown) {
        this.hub.view.showTipByCode(answer.code);
        hear?.(false);
        return;
      }
      if (feature) bringUp(feature);
      App.ViewManager.openWin(window, ...shown);
      hear?.(true);
    });
    this.hub.inquire(request, open, () => hear?.(false));
  }

  /** Tells how the combat power has changed. */
  showTotalChange(former: number): void {
    const change = Math.floor(this.hub.userInfo.total) - Math.floor(former);
    App.ViewManager.close(ViewConst.CommonTotalChg);
    if (change) this.show({ window: ViewConst.CommonTotalChg, args: () => [change] });
  }

  /** An open list of opponents stays open. */
  refreshChallenges(): void {
    const call = windowRoutes[GameConst.DISPATCH_SHOW_CHALLENGE_WIN]();
    if (!App.ViewManager.isShow(call.window)) this.show(call);
    else {
      this.hub.inquire(call.request, ({ chars }) =>
        App.ViewManager.getView<ChallengeList>(call.window)!.loadList(listOf(chars)),
      );
    }
  }

  showCities(): void {
    if (!features.City) {
      this.hub.view.showTipByCode(NOT_OPEN);
      return;
    }
    bringUp('City');
    this.hub.inquire(['city.cityHandler.get'], ({ cities }) =>
      this.hub.applyControllerFunc(ControllerConst.City, GameConst.CITY_SHOW, this.hub.userInfo, listOf(cities)),
    );
  }
}
