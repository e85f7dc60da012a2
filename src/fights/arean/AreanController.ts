/*
 * Runs a duel from its opening to its settlement. Opening remembers the opponent's id and shows
 * the fight; settling sends that id to the route for a win or a loss, and the answer opens the
 * result window.
 */
import { GameConst } from '#consts/GameConst';
import { GlobalCfg } from '#consts/GlobalCfg';
import { ViewConst } from '#consts/ViewConst';
import { AreanEndWin } from '#fights/arean/AreanEndWin';
import { AreanView } from '#fights/arean/AreanView';
import { ModeController } from '#fights/modes/ModeController';
import { App } from '#framework/App';
import { LayerManager } from '#framework/LayerManager';
import type { CharRecord } from '#model/CharRecord';
import type { UserInfo } from '#model/UserInfo';

const { Arean, AreanEnd } = ViewConst;

/** The duel for a place in the homeland's arena. */
export class AreanController extends ModeController {
  override readonly view = new AreanView(this, LayerManager.UI_Main);
  /**
   * Kept from open to settle, which is told only whether the duel was won.
   */
  private _targetId: unknown;

  constructor() {
    super(GameConst.AREAN_INIT, GameConst.AREAN_INITED);
    App.ViewManager.register(Arean, this.view);
    App.ViewManager.register(AreanEnd, new AreanEndWin(this, LayerManager.UI_Popup));
  }

  protected override open(userInfo: UserInfo, opponents: CharRecord[], id: unknown, name = ''): void {
    this._targetId = id;
    App.ViewManager.open(Arean, userInfo, GlobalCfg.DUEL_CITY_ID, opponents, name);
  }

  protected override settle(isWon: boolean): void {
    const route = isWon ? 'char.charHandler.areanBonus' : 'char.charHandler.areanFail';
    // The window opens from the answer's callback, and the bonus goes to it together with the
    // outcome.
    this.report(route, { id: this._targetId }, ({ bonus }) => App.ViewManager.openWin(AreanEnd, isWon, bonus));
  }
}
