import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import { BaseController } from '#framework/BaseController';
import { LayerManager } from '#framework/LayerManager';
import { AgeConfirmWin } from '#session/login/AgeConfirmWin';
import { LoginView } from '#session/login/LoginView';

export class LoginController extends BaseController {
  private _view = new LoginView(this, LayerManager.UI_Main);

  constructor() {
    super();
    App.ViewManager.register(ViewConst.Login, this._view);
    App.ViewManager.register(ViewConst.LoginAgeConfrim, new AgeConfirmWin(this, LayerManager.UI_Main));
    this.registerFunc(GameConst.LOGIN_INIT, this.loginInit);
    this.registerFunc(GameConst.LOGIN_AGE_CONFIRM, this.showAgeConfirm);
  }

  private loginInit(messageCode?: string): void {
    App.ViewManager.open(ViewConst.Login);
    if (messageCode) this._view.showTipByCode(messageCode);
  }

  private showAgeConfirm(): void {
    App.ViewManager.open(ViewConst.LoginAgeConfrim, ViewConst.LoginAgeConfrim);
  }
}
