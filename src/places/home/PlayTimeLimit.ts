import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { sendToNative } from '#engine/nativeBridge';
import { platform } from '#engine/platform';
import { after, cancelTimer, every, type TimerId } from '#engine/timers';
import { App } from '#framework/App';
import type { BaseSpriteView } from '#framework/BaseSpriteView';
import { NativeTexts } from '#framework/NativeTexts';
import { UserInfo } from '#model/UserInfo';
import { toNumber } from '#rules/toNumber';

const UNKNOWN = -1;
/** So many seconds or more stand for a player without a limit. */
const UNLIMITED = 9999;
const ASK_AGAIN_MS = 3000;
const ASK_AGAIN_TIMES = 4;

/** The notice for each age class of minors. */
const notices: Record<number, string> = { 0: '1024', 8: '1025', 16: '1026' };
const TIME_IS_UP = '1023';

/** Minors may play only so long a day. The shell knows how long; its timers run on whatever screen shows. */
export class PlayTimeLimit {
  private userInfo = new UserInfo();
  private exitTimer: TimerId = 0;
  /** Whether the profile or the shell has said how much time is left. It holds until one of them says something new. */
  private isTold = false;
  private isUp = false;
  /** Stays after the last question, until the next stop. */
  private askTimer: TimerId = 0;

  constructor(private readonly view: BaseSpriteView) {
    NativeTexts.subscribe('REMAINTIME|', (text) => this.remainTimeAnswered(text));
  }

  /** With news, the profile says anew how much time is left. Otherwise whoever comes back has no more than before. */
  start(userInfo: UserInfo, isNews = false): void {
    this.userInfo = userInfo;
    this.stopAsking();
    const age = toNumber(userInfo.age, UNKNOWN);
    const { remain } = userInfo;
    if (age === UNKNOWN || remain === 0) this.reqRemainTime();
    else {
      this.showAgeAlert(age);
      if (isNews || !this.isTold) this.setRemainTime(remain);
    }
    if (this.isUp) this.showRemainTimeOutAlert();
  }

  stop(): void {
    cancelTimer(this.exitTimer);
    this.stopAsking();
    this.isTold = false;
    this.isUp = false;
  }

  private stopAsking(): void {
    cancelTimer(this.askTimer);
    this.askTimer = 0;
  }

  private reqRemainTime(): void {
    if (App.DeviceUtils.HasAndroidWebViewBridge) sendToNative('RemainTime');
  }

  private remainTimeAnswered(text: string): void {
    const [, , , , age, seconds] = text.split('|');
    const ageClass = toNumber(age, UNKNOWN);
    if (ageClass !== UNKNOWN) {
      this.userInfo.age = ageClass;
      this.showAgeAlert(ageClass);
    }
    this.setRemainTime(toNumber(seconds, UNKNOWN));
  }

  private setRemainTime(seconds: number): void {
    if (seconds === 0) this.askAgain();
    if (!(seconds > 0)) return;
    if (this.isUp) this.view.hideAlertWin(ViewConst.CommonTimeAlert);
    this.stop();
    this.isTold = true;
    if (seconds < UNLIMITED) this.exitTimer = after(seconds * 1000, () => this.showRemainTimeOutAlert());
  }

  private askAgain(): void {
    if (this.askTimer) return;
    let asked = 0;
    this.askTimer = every(ASK_AGAIN_MS, () => {
      this.reqRemainTime();
      if (++asked === ASK_AGAIN_TIMES) cancelTimer(this.askTimer);
    });
  }

  /** Once a day. */
  private showAgeAlert(age: number): void {
    const today = App.DateUtils.format(new Date(platform.wallClock()), 'yyyyMMdd');
    if (!notices[age] || platform.storage.getItem('ageAlert') === today) return;
    const { view } = this;
    view.showAlertWin(ViewConst.CommonAgeAlert, view.getGameUI('common', 'OK'), view.getGameMsg(notices[age]));
    platform.storage.setItem('ageAlert', today);
  }

  private showRemainTimeOutAlert(): void {
    this.stopAsking();
    this.isUp = true;
    const { view } = this;
    const exit = () => view.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_TO_EXIT);
    view.showAlertWin(ViewConst.CommonTimeAlert, view.getGameUI('common', 'exit'), view.getGameMsg(TIME_IS_UP), exit);
  }
}
