import { GameConst } from '#consts/GameConst';
import { PlayerChannel } from '#consts/PlayerChannel';
import { sendToNative } from '#engine/nativeBridge';
import { platform } from '#engine/platform';
import { after, cancelTimer, type TimerId } from '#engine/timers';
import { App } from '#framework/App';
import { NativeTexts } from '#framework/NativeTexts';
import { tell } from '#framework/tell';
import type { UserInfo } from '#model/UserInfo';
import type { LoginController } from '#session/login/LoginController';
import { type SignInRecord, shellRecords } from '#session/login/SignInRecord';

const { PLAT, TAPTAP, HYKB } = PlayerChannel;

const FAILED = '2019';
const NO_NETWORK = '2020';
const NO_SERVICE = '2022';

/** A shell that says nothing for so long has no sign-in to offer. */
const SHELL_MS = 15_000;
/** Time for the sign-in screen to come up before the platform shows its own. */
const PLATFORM_SIGN_IN_MS = 100;

const commands: Record<number, string | undefined> = { [TAPTAP]: 'TapTap', [HYKB]: 'HYKB' };

/** The sign-in with another platform, which the shell shows and tells of. */
export class PlatformSignIn {
  private timer: TimerId = 0;

  constructor(
    private readonly login: LoginController,
    private readonly userInfo: UserInfo,
  ) {
    this.listenToShell();
  }

  /** Asks whether the player is still signed in there. False when nobody can say. */
  check(channel: number): boolean {
    return !!commands[channel] && this.askShell(`SignStatus|${channel}`);
  }

  connect(channel: number, force = false): void {
    const command = commands[channel];
    if (command && this.askShell(force ? `${command}|force` : command)) {
      App.EasyLoading.showLoading();
      platform.storage.setItem('channel', String(channel));
    } else this.login.view.showTipByCode(NO_SERVICE);
  }

  /** TapTap alone can renew a token that the game has refused. False for everyone else. */
  askTaptapAgain(): boolean {
    if (this.userInfo.channel !== TAPTAP || !App.DeviceUtils.HasAndroidWebViewBridge) return false;
    platform.storage.setItem('platToken', '');
    this.login.leave();
    after(PLATFORM_SIGN_IN_MS, () => this.connect(TAPTAP, true));
    return true;
  }

  logout(): void {
    const { channel } = this.userInfo;
    if (channel !== PLAT && App.DeviceUtils.HasAndroidWebViewBridge) sendToNative(`Signout|${channel}`);
  }

  /** The player is known, or signs in another way. */
  stopWaiting(): void {
    cancelTimer(this.timer);
  }

  /** False without a shell. */
  private askShell(command: string): boolean {
    if (!App.DeviceUtils.HasAndroidWebViewBridge) return false;
    this.stopWaiting();
    this.timer = after(SHELL_MS, () => this.login.showForm());
    sendToNative(command);
    return true;
  }

  private listenToShell(): void {
    const { login } = this;
    for (const [prefix, read] of shellRecords) {
      NativeTexts.subscribe(prefix, (text) => this.receive(read(...text.split('|').slice(1))));
    }
    NativeTexts.subscribe('SIGNOUT', () => login.signedOut());
    NativeTexts.subscribe('ANTIADDICTION', () => login.signedOut());
    NativeTexts.subscribe('TAPTAP_ANTI_INFO|', (text) => this.syncPlayTime(text));
    NativeTexts.subscribe('CANCELLOGIN', () => login.isAwaited && login.showForm());
    NativeTexts.subscribe('NETWORKERROR', () => login.alert(NO_NETWORK));
    NativeTexts.subscribe('LOGINERROR', () => login.alert(FAILED));
  }

  private receive(record: SignInRecord): void {
    if (record.account) this.login.loginResult({ ...record, timeStamp: platform.now() });
    else this.login.alert(FAILED);
  }

  /** How long a minor may still play. A field that is damaged changes nothing. */
  private syncPlayTime(text: string): void {
    const { userInfo } = this;
    const [age, remain] = text
      .split('|')
      .slice(1)
      .map((field) => Number.parseInt(field, 10));
    if (!Number.isNaN(age)) userInfo.age = age;
    if (Number.isNaN(remain)) return;
    userInfo.remain = remain;
    if (App.connected) tell('Home', GameConst.HOME_TAPTAP_ANTI_SYNC, userInfo);
  }
}
