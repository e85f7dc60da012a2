/*
 * Runs a raid: enter the land, choose an action, tap a building, see the result, go home. init
 * stores the target and opens the view, which answers with OPPOLAND_INITED, and that opens the
 * menu. The choice sets _action and marks the targets; a tap on a building then arrives at act,
 * which asks the server through attack. Target and action are shared by these steps, so init must
 * come first.
 */
import { AlertWin } from '#common/AlertWin';
import { ArenaAtk } from '#consts/ArenaAtk';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import { BaseController } from '#framework/BaseController';
import { LayerManager } from '#framework/LayerManager';
import type { BuildingRecord } from '#model/BuildingInfo';
import type { UserInfo } from '#model/UserInfo';
import type { Answer, AnswerCallback } from '#net/Answer';
import { AtkEntryWin } from '#places/oppoland/AtkEntryWin';
import { OppolandView } from '#places/oppoland/OppolandView';

const { Oppoland, OppolandAtkEntry, OppolandStealRst, OppolandDestoryRst } = ViewConst;
const { UI_Main, UI_Popup } = LayerManager;
const NOT_OPEN = 702;

/** A raid on a rival's homeland. Nothing leads there yet. */
export class OppolandController extends BaseController {
  private readonly view = new OppolandView(this, UI_Main);
  private _targetId = '';
  /**
   * Stays null from init until steal or destroy is chosen; act ignores taps as long as it is.
   */
  private _action: ArenaAtk | null = null;
  /**
   * Does nothing until init replaces it with a request for the current target.
   */
  private reload = (): void => {};

  constructor() {
    super();
    App.ViewManager.register(Oppoland, this.view);
    App.ViewManager.register(OppolandAtkEntry, new AtkEntryWin(this, UI_Popup));
    for (const key of [OppolandStealRst, OppolandDestoryRst]) {
      App.ViewManager.register(key, new AlertWin(this, UI_Popup));
    }
    // init and act are handed over without bind although they use this, so registerFunc has to
    // call them on the controller.
    this.registerFunc(GameConst.OPPOLAND_INIT, this.init);
    this.registerFunc(GameConst.OPPOLAND_INITED, () => App.ViewManager.openWin(OppolandAtkEntry));
    this.registerFunc(GameConst.OPPOLAND_START_STEAL, () => {
      this._action = ArenaAtk.STEAL;
      this.view.markTreasuries();
    });
    this.registerFunc(GameConst.OPPOLAND_START_DESTORY, () => {
      this._action = ArenaAtk.DESTORY;
      this.view.markDestructible();
    });
    // A robbery needs a city, and none can be named here.
    this.registerFunc(GameConst.OPPOLAND_START_ROB, () => this.view.showTipByCode(NOT_OPEN));
    this.registerFunc(GameConst.OPPOLAND_ARENA, this.act);
  }

  private init(userInfo: UserInfo, buildings: BuildingRecord[], id: string, name: string): void {
    this._targetId = id;
    this._action = null;
    // The player then chooses anew what he wants there.
    const show = ({ building }: Answer) => this.init(userInfo, building, id, name);
    // Bound to this visit's id and name, so it fetches the land that was entered last. Its answer
    // runs init again, which clears the action and brings the menu back.
    this.reload = () => this.ask('city.cityHandler.enterArena', { id }, { show });
    App.ViewManager.open(Oppoland, userInfo, buildings, id, name);
  }

  private act(type: string): void {
    if (this._action === ArenaAtk.STEAL) {
      this.attack(type, ({ val }) => this.tellResult(OppolandStealRst, `获取金币${val}`));
    } else if (this._action === ArenaAtk.DESTORY) {
      this.attack(type, ({ building }) => {
        // The view takes one level off its own copy, while the message tells the level from the
        // answer.
        this.view.lower(type);
        this.tellResult(OppolandDestoryRst, `降低等级到${building?.lv}`);
      });
    }
  }

  private attack(type: string, show: AnswerCallback): void {
    const body = { id: this._targetId, type };
    // The value of the action is also the name of the server method, so a change of ArenaAtk
    // values changes the route.
    this.ask(`city.cityHandler.${this._action}`, body, { show, reload: this.reload });
  }

  private tellResult(key: number, text: string): void {
    const goHome = () => this.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_TO_HOMELAND);
    this.view.showAlertWin(key, 'OK', text, goHome);
  }
}
