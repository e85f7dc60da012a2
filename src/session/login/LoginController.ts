import { AlertWin } from '#common/AlertWin';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { PlayerChannel } from '#consts/PlayerChannel';
import { SceneConsts } from '#consts/SceneConsts';
import { ViewConst } from '#consts/ViewConst';
import { platform } from '#engine/platform';
import { resources } from '#engine/ResourceStore';
import { App } from '#framework/App';
import { BaseController } from '#framework/BaseController';
import { LayerManager } from '#framework/LayerManager';
import { emptyProfile } from '#model/emptyProfile';
import { UserInfo } from '#model/UserInfo';
import type { Answer } from '#net/Answer';
import { toNumber } from '#rules/toNumber';
import { refusesToken } from '#session/connection/askAccountServer';
import type { Hub } from '#session/connection/Hub';
import { type LoginFailure, refusalText } from '#session/connection/LoginFailure';
import { renewClient } from '#session/connection/renewClient';
import { bringUp, isCurrent } from '#session/features';
import { AgeConfirmWin } from '#session/login/AgeConfirmWin';
import { GameEntry } from '#session/login/GameEntry';
import { LoginProxy } from '#session/login/LoginProxy';
import { LoginView } from '#session/login/LoginView';
import { PlatformSignIn } from '#session/login/PlatformSignIn';
import { rememberAccount } from '#session/login/rememberAccount';
import { rememberedSignIn } from '#session/login/rememberedSignIn';
import type { SignInRecord } from '#session/login/SignInRecord';
import { SplashScreen } from '#session/login/SplashScreen';
import { HotUpdateFlow } from '#update/HotUpdateFlow';

const { PLAT, TAPTAP } = PlayerChannel;

const NOT_ACCEPTED = '2003';
const CODE_SENT = '2009';
const NO_NETWORK = '2020';

const tokenNames = ['platToken', 'plat_token', 'loginToken', 'login_token', 'secStr', 'ticket', 'token'];

/** Finds out who the player is and brings him into the game. The profile that it makes serves every controller. */
export class LoginController extends BaseController {
  private readonly _userInfo = new UserInfo();
  readonly view = new LoginView(this, LayerManager.UI_Main);
  readonly platforms = new PlatformSignIn(this, this._userInfo);
  private readonly _proxy = new LoginProxy(this);
  private readonly _splash = new SplashScreen();
  private readonly _entry = new GameEntry(this, this._userInfo);

  constructor() {
    super();
    const { ViewManager } = App;
    const { platforms } = this;
    ViewManager.register(ViewConst.Login, this.view);
    ViewManager.register(ViewConst.LoginAgeConfrim, new AgeConfirmWin(this, LayerManager.UI_Main));
    ViewManager.register(ViewConst.CommonPayFailed, new AlertWin(this, LayerManager.UI_Popup));

    this.registerFunc(GameConst.LOGIN_INIT, this.loginInit);
    this.registerFunc(GameConst.LOGIN_INITED, this.hideSplash);
    this.registerFunc(GameConst.LOGIN_HIDE_LOGO, this.hideSplash);
    this.registerFunc(GameConst.LOGIN_REQ_CODE_C2S, this.requestCode);
    this.registerFunc(GameConst.LOGIN_CHK_CODE_C2S, this.checkCode);
    this.registerFunc(GameConst.LOGIN_CHK_CODE_S2C, this.codeChecked);
    this.registerFunc(GameConst.LOGIN_S2C, this.loginResult);
    this.registerFunc(GameConst.LOGIN_THIRD_CONNECT, platforms.connect, platforms);
    this.registerFunc(GameConst.LOGIN_THIRD_LOGOUT, platforms.logout, platforms);
    this.registerFunc(GameConst.LOGIN_AGE_CONFIRM, this.showAgeConfirm);
    HotUpdateFlow.beforeScreen = () => {
      bringUp('Update');
      this.endSession();
    };
  }

  // ---- The sign-in screen

  private loginInit(messageCode?: string): void {
    this._splash.reset();
    if (this.signInAsRemembered()) return;
    App.EasyLoading.hideLoading();
    App.ViewManager.open(ViewConst.Login);
    if (messageCode) this.view.showTip(refusalText(messageCode));
  }

  /** False when nobody can say whether the remembered player may still come in. */
  private signInAsRemembered(): boolean {
    const remembered = rememberedSignIn();
    if (!remembered) return false;
    const { account, channel, platToken } = remembered;
    if (channel === PLAT) this._proxy.login(account, platToken, GameConst.LOGIN_BY_PLATTOKEN);
    else if (!this.platforms.check(channel)) return false;
    void this.showLoading();
    return true;
  }

  /** The first question is on its way while the pictures are still read. */
  private async showLoading(): Promise<void> {
    await resources.loadGroup('loading');
    const isOver = [ViewConst.Login, ViewConst.Broken].some((key) => App.ViewManager.isShow(key));
    if (!isCurrent('Login') || isOver) return;
    App.ViewManager.open(ViewConst.Loading);
    this._entry.showProgress(0);
  }

  /** Ends a sign-in that has come to nothing. In the game there is no sign-in screen to return to. */
  showForm(): void {
    this.platforms.stopWaiting();
    App.EasyLoading.hideLoading();
    if (!isCurrent('Login')) return;
    App.ViewManager.close(ViewConst.Loading);
    if (!App.ViewManager.isShow(ViewConst.Login)) App.ViewManager.open(ViewConst.Login);
    this.view.enableLogin(true);
  }

  /** The token stays: it may do the next time. */
  private showFailed(messageCode: string): void {
    this.showForm();
    this.view.showTipByCode(messageCode);
  }

  /** Sign-ins count on the way into the game. Once the session runs, and on the update screen, nobody waits for one. */
  get isAwaited(): boolean {
    const hub = App.ControllerManager.getController<Hub>(ControllerConst.Dispatch);
    return isCurrent('Login', 'Loading') && !hub?.connectionWatch.isOn;
  }

  /** Ends the session, if there is one, forgets the token and shows the sign-in screen. */
  toLogin(messageCode?: string): void {
    this.platforms.logout();
    platform.storage.setItem('platToken', '');
    this.leave(messageCode);
  }

  /** Shows the sign-in screen. A token that is still there opens the game with the next tap on its button. */
  leave(messageCode?: string): void {
    this.endSession();
    platform.storage.setItem('channel', '');
    platform.storage.removeItem('bossResume');
    App.SceneManager.runScene(SceneConsts.Login, messageCode);
  }

  private endSession(): void {
    this._entry.cancel();
    const hub = App.ControllerManager.getController<Hub>(ControllerConst.Dispatch);
    if (hub) hub.signOut.endSession();
    else renewClient();
  }

  private showAgeConfirm(): void {
    App.ViewManager.openWin(ViewConst.LoginAgeConfrim);
  }

  private hideSplash(): void {
    this._splash.hide();
  }

  // ---- Phone number and code

  private async requestCode(tel: string): Promise<void> {
    this.view.showTipByCode(CODE_SENT);
    this.view.enableCode(false);
    const answer = await this._proxy.requestCode(tel);
    this.view.enableCode(true);
    if (!isGood(answer) && this.isAwaited) this.view.showTipByCode(answer?.code ?? NO_NETWORK);
  }

  /** Without a code the remembered token has to do. */
  private checkCode(tel: string, code: string): void {
    App.EasyLoading.showLoading();
    this.view.enableLogin(false);
    if (code) this._proxy.checkCode(tel, code);
    else this._proxy.login(tel, platform.storage.getItem('platToken') ?? '', GameConst.LOGIN_BY_PLATTOKEN);
  }

  private codeChecked(answer: Answer | null): void {
    const account = answer?.account || answer?.tel;
    const platToken = tokenNames.map((name) => answer?.[name]).find(Boolean);
    if (!answer) this.showFailed(NO_NETWORK);
    else if (!isGood(answer) || !account || !platToken) this.showFailed(NOT_ACCEPTED);
    else {
      rememberAccount(account);
      platform.storage.setItem('platToken', platToken);
      platform.storage.setItem('channel', String(PLAT));
      this._proxy.login(account, platToken, GameConst.LOGIN_BY_PLATTOKEN);
    }
  }

  // ---- What the shell tells of its platforms

  signedOut(): void {
    this.hideSplash();
    if (isCurrent('Login')) this.showForm();
    else this.toLogin();
  }

  alert(messageCode: string): void {
    if (!this.isAwaited) return;
    this.showForm();
    const { view } = this;
    view.showAlertWin(ViewConst.CommonPayFailed, view.getGameUI('common', 'OK'), view.getGameMsg(messageCode));
  }

  // ---- Into the game

  /** Takes what a platform or the account server says of the player; nothing when the latter can't be reached. */
  loginResult(record: SignInRecord | null): void {
    if (!this.isAwaited) return;
    this.platforms.stopWaiting();
    const channel = toNumber(record?.channel) || PLAT;
    if (!record) this.showFailed(NO_NETWORK);
    else if (channel !== PLAT || isComplete(record)) {
      this.takePlayer(record, channel as PlayerChannel);
      this.connectGate();
    } else if (refusesToken(record)) this.toLogin(NOT_ACCEPTED);
    else this.showFailed(NOT_ACCEPTED);
  }

  private takePlayer(record: SignInRecord, channel: PlayerChannel): void {
    const { _userInfo } = this;
    const account = String(record.account);
    if (_userInfo.account && _userInfo.account !== account) {
      emptyProfile(_userInfo);
      App.ControllerManager.onAccountChange();
    }
    const { StringUtils } = App;
    const name = String(record.playerName ?? '');
    Object.assign(_userInfo, {
      account,
      channel,
      curTime: record.timeStamp || record.curTime,
      token: String(record.token || record.platToken),
      age: toNumber(record.age, -1),
      remain: toNumber(record.remain, -1),
      playerName: channel === TAPTAP ? StringUtils.filterSpecialChar4Tap(name) : StringUtils.resetForSpecialStr(name),
    });
    rememberAccount(account);
    if (record.platToken) platform.storage.setItem('platToken', record.platToken);
    platform.storage.setItem('channel', String(channel));
    platform.storage.removeItem('ageAlert');
  }

  /** Whatever connects already gives way. */
  connectGate(): void {
    this._proxy.forget();
    this.endSession();
    void this._entry.enter('signIn');
  }

  /** The server lets nobody in, or not this player. */
  onRefused(failure: LoginFailure): void {
    const { wantsSignIn, answer, text } = failure;
    // The code alone says the same on the sign-in screen.
    if (!wantsSignIn || answer.messageCode) this.view.showTip(text);
    if (wantsSignIn) this.toLogin(String(answer.code));
    else {
      this.endSession();
      if (answer.error) this.showBroken();
      else this.showForm();
    }
  }

  /** The server has refused the player for a reason that another sign-in doesn't mend. */
  private showBroken(): void {
    App.EasyLoading.hideLoading();
    App.ViewManager.closeAll();
    bringUp('Broken');
    this.applyControllerFunc(ControllerConst.Broken, GameConst.BROKEN_INIT);
  }
}

/** Whether the account server has opened the game for the player. */
function isComplete({ code, token, timeStamp, curTime }: SignInRecord): boolean {
  return Number(code) === GameConst.OK && !!token && !!(timeStamp || curTime);
}

function isGood(answer: Answer | null): boolean {
  return Number(answer?.code) === GameConst.OK && !answer?.error;
}
