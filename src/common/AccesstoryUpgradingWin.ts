import { type HeldItem, ItemWin } from '#common/ItemWin';
import { GameConst } from '#consts/GameConst';
import { cancelTimer, every, type TimerId } from '#engine/timers';
import { App } from '#framework/App';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** An item whose upgrade is running. */
export class AccesstoryUpgradingWin extends ItemWin {
  declare protected _view: ComponentMap['cmpAccesstoryUpgradingWin'];
  protected item!: HeldItem;
  /** Seconds left. */
  private _duration = 0;
  private _cdIntervalId: TimerId = 0;

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpAccesstoryUpgradingWin');
  }

  override open(key: number, _userInfo: unknown, item: HeldItem, type: string, seconds: number): void {
    super.open(key);
    this.item = item;
    this.info(item, type);
    this._view.get('cmpUpgrading').get('btnSpeedUp').onTap = () =>
      this.tellSession(GameConst.COMMON_SHOW_SPEED_UP, item.id, this._duration, type);
    this.refreshDuration(seconds);
    this.showWin();
  }

  override close(...args: unknown[]): void {
    cancelTimer(this._cdIntervalId);
    super.close(...args);
  }

  /** After the upgrade was sped up; 0 ends it. */
  refreshDuration(seconds: number): void {
    cancelTimer(this._cdIntervalId);
    this._duration = seconds;
    this._view.get('cmpUpgrading').visible = seconds > 0;
    this._view.get('cmpAct').visible = seconds <= 0;
    if (seconds <= 0) return;
    this._cdIntervalId = every(1000, () => this.countDown());
    this.countDown();
  }

  private countDown(): void {
    this._duration--;
    this._view.get('cmpUpgrading').get('txtTime').text = App.DateUtils.getFormatBySecond(this._duration);
    if (this._duration > 0) return;
    cancelTimer(this._cdIntervalId);
    this.finish();
  }

  protected finish(): void {
    this.applyFunc(GameConst.COMMON_UPGRADE_RST);
  }
}
