/*
 * Joins the screen of a city's layers to the server and the Dispatch controller. ADVE_INIT stores
 * the city and its layers and opens the view; the messages that lead on don't name the city, so
 * the stored state supplies it. The way to the boss asks the server first, the other two lead on
 * at once.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import { BaseController } from '#framework/BaseController';
import { LayerManager } from '#framework/LayerManager';
import type { Handler } from '#framework/Messages';
import type { JoinerInfo } from '#model/JoinerInfo';
import type { UserInfo } from '#model/UserInfo';
import type { Answer } from '#net/Answer';
import { type AdveLayer, AdveView } from '#places/adve/AdveView';

/** The layers of a city, from which the player goes on to explore it or to meet a boss. Nothing leads here yet. */
export class AdveController extends BaseController {
  private readonly _view = new AdveView(this, LayerManager.UI_Main);
  /**
   * Replaced with each ADVE_INIT, which therefore has to come before the messages that lead on.
   */
  private _city = '';
  private _layers: AdveLayer[] = [];

  constructor() {
    super();
    App.ViewManager.register(ViewConst.Adve, this._view);
    this.registerFunc(GameConst.ADVE_INIT, this.adveInit);
    this.registerFunc(GameConst.ADVE_TO_HOME, () => this.goTo(GameConst.DISPATCH_TO_HOME));
    this.registerFunc(GameConst.ADVE_TO_EXPLORE, () => this.goTo(GameConst.DISPATCH_TO_EXPLORE, this._city, true));
    this.registerFunc(GameConst.ADVE_TO_BOSS, this.toBoss);
  }

  private adveInit(userInfo: UserInfo, city: string, party: JoinerInfo[], layers: AdveLayer[]): void {
    this._city = city;
    this._layers = layers;
    App.ViewManager.open(ViewConst.Adve, userInfo, city, party, layers);
  }

  private toBoss(layer: number): void {
    // Read before the question goes out, so that the answer is joined to the city it was asked
    // for.
    const { _city, _layers } = this;
    const show = ({ monsters }: Answer) =>
      this.goTo(GameConst.DISPATCH_TO_SCENE, 'Boss', [_city, _layers.length, layer, monsters], 'boss');
    this.ask('city.cityHandler.boss', { city: _city }, { show });
  }

  /**
   * The id picks the argument types out of Messages, so a wrong argument fails to compile.
   */
  private goTo<Id extends number>(message: Id, ...args: Parameters<Handler<Id>>): void {
    this.applyControllerFunc(ControllerConst.Dispatch, message, ...args);
  }
}
