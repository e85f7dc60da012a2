/*
 * Opens the robbing of the loser's cities and sends off the player's choice. The constructor
 * registers the view and its result window, then ties two messages to handlers. STEAL_INIT stores
 * the user info and opens the view with the same arguments; STEAL_CITY, which the view sends, goes
 * to the inherited take.
 */
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { LootController } from '#fights/modes/LootController';
import { StealEndWin } from '#fights/steal/StealEndWin';
import { StealView } from '#fights/steal/StealView';
import { App } from '#framework/App';
import { LayerManager } from '#framework/LayerManager';
import type { UserInfo } from '#model/UserInfo';

/** After a won challenge: gold from one of the loser's cities. */
export class StealController extends LootController {
  override readonly view = new StealView(this, LayerManager.UI_Main);

  constructor() {
    super('city.cityHandler.challengeBonus', GameConst.STEAL_TO_HOME);
    App.ViewManager.register(ViewConst.Steal, this.view);
    App.ViewManager.register(ViewConst.StealEndWin, new StealEndWin(this, LayerManager.UI_Main));
    this.registerFunc(GameConst.STEAL_INIT, this.init);
    this.registerFunc(GameConst.STEAL_CITY, this.take);
  }

  private init(userInfo: UserInfo, ...args: unknown[]): void {
    this.userInfo = userInfo;
    App.ViewManager.open(ViewConst.Steal, userInfo, ...args);
  }
}
