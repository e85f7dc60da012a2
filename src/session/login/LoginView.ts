/*
 * Shows the phone form, or the platform button alone when the channel is TapTap, and turns taps
 * into messages for the controller. initUI has to run before open and the enable methods, since
 * these reach into the component that it creates. The view only judges whether the input is worth
 * sending; the controller asks the servers and switches the buttons through enableCode and
 * enableLogin.
 */
import type { Sprite } from 'pixi.js';
import { GameConst } from '#consts/GameConst';
import { PlayerChannel } from '#consts/PlayerChannel';
import { hover } from '#display/hover';
import { platform } from '#engine/platform';
import { stopTweens } from '#engine/tween';
import { App } from '#framework/App';
import { BasePanel } from '#framework/BasePanel';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

const PHONE_LENGTH = 11;

export class LoginView extends BasePanel {
  declare protected _view: ComponentMap['panelLogin'];
  protected override background = 'login_bg';
  protected override isPassing = true;

  override initUI(): void {
    super.initUI();
    this._view = createComponent('panelLogin');
    const isTaptap = App.GlobalData.channel === PlayerChannel.TAPTAP;
    this._view.get('cmpTelLogin').visible = !isTaptap;
    this._view.get('btnTaptap').visible = isTaptap;
    this._view.get('txtVersion').text = App.GlobalData.version;
    this._view.get('btnTaptap').onTap = () => this.connectPlatform();
    this._view.get('btnAgeConfirm').onTap = () => this.applyFunc(GameConst.LOGIN_AGE_CONFIRM);
  }

  override open(...args: unknown[]): void {
    super.open(...args);
    const form = this._view.get('cmpTelLogin');
    // A number already in the field stays; only an empty field takes the stored account.
    form.get('txtTel').text ||= platform.storage.getItem('account') ?? '';
    form.get('txtTel').onSubmit = () => form.get('txtCode').focus();
    this.enableCode(true);
    this.enableLogin(true);
    hover(this._view.get('imgHero'), this);
    // Comes last because the controller answers it by taking the splash picture away, and the form
    // should be ready by then.
    this.applyFunc(GameConst.LOGIN_INITED);
  }

  override close(...args: unknown[]): void {
    super.close(...args);
    // The hover that open starts is tied to this view and begins anew with the next open.
    stopTweens(this);
  }

  /** Without their tap actions the buttons keep their look. */
  enableCode(enabled: boolean): void {
    this._view.get('cmpTelLogin').get('btnReqCode').onTap = enabled ? () => this.requestCode() : null;
  }

  enableLogin(enabled: boolean): void {
    const form = this._view.get('cmpTelLogin');
    // The button and the code field share one handler, so switching it off closes both ways of
    // sending.
    const login = enabled ? () => this.login() : null;
    form.get('btnLogin').onTap = login;
    form.get('txtCode').onSubmit = login;
  }

  /** From the top: what is lost on a short screen lies behind the form. */
  protected override fitBackground(bg: Sprite): void {
    super.fitBackground(bg);
    bg.y = 0;
  }

  private connectPlatform(): void {
    App.SoundManager.playEffect('ok');
    this.applyFunc(GameConst.LOGIN_THIRD_CONNECT, App.GlobalData.channel);
  }

  private requestCode(): void {
    const tel = this._view.get('cmpTelLogin').get('txtTel').text;
    // With 10 or 12 characters nothing is sent and no tip appears.
    if (tel.length === PHONE_LENGTH) this.applyFunc(GameConst.LOGIN_REQ_CODE_C2S, tel);
  }

  private login(): void {
    const form = this._view.get('cmpTelLogin');
    const tel = form.get('txtTel').text;
    const code = form.get('txtCode').text;
    if (!tel) this.showTipByCode(2006);
    else if (!code && !isRemembered(tel)) this.showTipByCode(2007);
    else {
      this.applyFunc(GameConst.LOGIN_CHK_CODE_C2S, tel, code);
      // If the code was accepted but the login after it failed, the next tap finds no code here
      // and goes by the token just stored.
      form.get('txtCode').text = '';
    }
  }
}

/** Whether the last sign-in with this number still stands. It may only have failed at a lost connection. */
function isRemembered(tel: string): boolean {
  // Signing out stores an empty token, which counts as none, just like a missing one.
  return tel === platform.storage.getItem('account') && !!platform.storage.getItem('platToken');
}
