/*
 * Joins the cave's view to the server: it opens the panel for a city, sends the question when the
 * view reports a finished hold, and turns the answer into bookings, finds or a tip. The view
 * reaches it through the registered functions and is called back directly. Rewards are booked
 * apart from being shown, so they count even when nobody sees them.
 */
import { GatherBonusWin } from '#common/GatherBonusWin';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import { BaseController } from '#framework/BaseController';
import { LayerManager } from '#framework/LayerManager';
import type { UserInfo } from '#model/UserInfo';
import { GatherView } from '#places/gather/GatherView';
import { recount, takeRewards } from '#rules/balances';

const ALREADY_USED = 37001;

/** A cave between two waves of an exploration, which is searched once. */
export class GatherController extends BaseController {
  private readonly _view = new GatherView(this, LayerManager.UI_Main);
  private _userInfo!: UserInfo;
  private _city = '';

  constructor() {
    super();
    App.ViewManager.register(ViewConst.Gather, this._view);
    App.ViewManager.register(ViewConst.GatherBonus, new GatherBonusWin(this, LayerManager.UI_Popup));
    this.registerFunc(GameConst.GATHER_INIT, this.viewInit);
    this.registerFunc(GameConst.GATHER_TO_HOME, this.toHome);
    this.registerFunc(GameConst.GATHER_CHECK, this.check);
    this.registerFunc(GameConst.COMMON_REFRESH_CURRENCY, () => this._view.refreshPurse());
  }

  private viewInit(userInfo: UserInfo, gathers: object[], city: string): void {
    this._userInfo = userInfo;
    this._city = city;
    App.ViewManager.open(ViewConst.Gather, userInfo, gathers, city);
  }

  private toHome(): void {
    this.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_TO_HOME);
  }

  private check(city = this._city): void {
    // Taken now, so that a late answer is booked to the profile that asked.
    const { _view, _userInfo } = this;
    this.ask(
      'city.cityHandler.gather',
      { city },
      {
        book: (answer) => takeRewards(_userInfo, answer),
        recover: () => recount(this, _userInfo),
        show: ({ bonus }) => {
          _view.finishCheck(true);
          // The window gets the lying finds themselves, to open around them.
          _view.showFinds(bonus, (finds) => {
            App.ViewManager.openWin(ViewConst.GatherBonus, bonus, undefined, city, finds);
          });
        },
        refuse: ({ code }) => {
          // Has to come before the refresh, which does nothing while the view is still requesting.
          // The code may be text, hence the conversion.
          _view.finishCheck(Number(code) === ALREADY_USED);
          _view.refreshPurse();
          _view.showTipByCode(code);
        },
      },
    );
  }
}
