import { CommonView } from '#common/CommonView';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { cancelTimer, every, type TimerId } from '#engine/timers';
import { App } from '#framework/App';
import { BaseController } from '#framework/BaseController';
import { LayerManager } from '#framework/LayerManager';
import { tell } from '#framework/tell';
import type { UserInfo } from '#model/UserInfo';
import { CommonProxy } from '#session/common/CommonProxy';
import { autoAtk, chkAssign, chkUpgarding, makeCityRes } from '#session/common/cityReports';
import { type Attack, showLaterAttack } from '#session/common/defence';
import { handlers } from '#session/common/handlers';
import { reloadSkills } from '#session/common/skills';
import { amulets, horses } from '#session/common/WornGear';
import { windows } from '#session/common/windows';

const MINUTE = 60;
const HOUR = 60 * MINUTE;

/** Lives through the whole session, whatever scene runs: it asks the server for news and serves every screen. */
export class CommonController extends BaseController {
  userInfo!: UserInfo;
  /** Never opened: it shows the toasts. */
  readonly view = new CommonView(this, LayerManager.UI_Main);
  /** One that the player hasn't answered yet. */
  attack: Attack | null = null;
  private readonly _proxy = new CommonProxy(this);
  /** Seconds since the ticker's start, from 1. */
  private _makeFlag = 1;
  private _makeInterval: TimerId = 0;

  constructor() {
    super();
    App.ViewManager.register(ViewConst.Common, this.view);
    this.addWindows(windows);
    this.registerFunc(GameConst.COMMON_INITED, this.inited);
    this.registerFunc(GameConst.COMMON_RECONNECT_PROXY, this.reconnectProxy);
    for (const [message, handler] of handlers) {
      this.registerFunc(message, (...args: never[]) => handler(this, ...args));
    }
  }

  /** What the player has asked for on the former connection may have been done. */
  override onServerClient(): void {
    super.onServerClient();
    reloadSkills(this);
    amulets.reload(this);
    horses.reload(this);
  }

  /** To be called at sign-out. */
  stopMakeInterval(): void {
    cancelTimer(this._makeInterval);
    this._makeInterval = 0;
  }

  private inited(userInfo: UserInfo): void {
    this.userInfo = userInfo;
    this.attack = null;
    this.startMakeInterval();
    this._proxy.detectPomeloMsg();
  }

  private reconnectProxy(): void {
    this._proxy.detectPomeloMsg();
  }

  private startMakeInterval(): void {
    this.stopMakeInterval();
    this._makeFlag = 1;
    this._makeInterval = every(1000, () => this.make());
  }

  private make(): void {
    const second = this._makeFlag++;
    tell('Homeland', GameConst.HOMELAND_REFRESH_MAKE_BAR, second % MINUTE);
    // Nobody would answer.
    if (!App.connected) return;
    showLaterAttack(this);
    if (second % HOUR === 0) makeCityRes(this);
    if (second % (2 * MINUTE) === 0) {
      autoAtk(this);
      chkUpgarding(this);
      chkAssign(this);
    }
  }
}
