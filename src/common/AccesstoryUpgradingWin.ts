/*
 * Shows an item together with the time its upgrade still needs. `open` and later calls of
 * `refreshDuration` both restart the one countdown, which writes the time and calls `finish` at
 * its end; `close` stops it.
 */
import { type HeldItem, ItemWin } from '#common/ItemWin';
import { GameConst } from '#consts/GameConst';
import { Countdown } from '#display/Countdown';
import { App } from '#framework/App';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** An item whose upgrade is running. */
export class AccesstoryUpgradingWin extends ItemWin {
  declare protected _view: ComponentMap['cmpAccesstoryUpgradingWin'];
  protected item!: HeldItem;
  private readonly countdown = new Countdown();

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpAccesstoryUpgradingWin');
  }

  override open(key: number, _userInfo: unknown, item: HeldItem, type: string, seconds: number): void {
    super.open(key);
    this.item = item;
    this.info(item, type);
    // The time left is read at the tap, not at opening, so the message carries the current value.
    this._view.get('cmpUpgrading').get('btnSpeedUp').onTap = () =>
      this.tellSession(GameConst.COMMON_SHOW_SPEED_UP, item.id, this.countdown.left, type);
    this.refreshDuration(seconds);
    this.showWin();
  }

  override close(...args: unknown[]): void {
    this.countdown.stop();
    super.close(...args);
  }

  /** After the upgrade was sped up; 0 ends it. */
  refreshDuration(seconds: number): void {
    // A former countdown must end first, also when no time is left, or it would still call
    // `finish`.
    this.countdown.stop();
    // Exactly one of the two parts shows: the countdown above 0, the actions otherwise.
    this._view.get('cmpUpgrading').visible = seconds > 0;
    this._view.get('cmpAct').visible = seconds <= 0;
    if (seconds <= 0) return;
    const time = this._view.get('cmpUpgrading').get('txtTime');
    this.countdown.start(
      // The first one is under way.
      seconds - 1,
      (left) => (time.text = App.DateUtils.getFormatBySecond(left)),
      () => this.finish(),
    );
  }

  protected finish(): void {
    this.applyFunc(GameConst.COMMON_UPGRADE_RST);
  }
}
