/*
 * Shows an item with a button that asks the session for the upgrade window. Which of two buttons
 * appears depends on the item's status at opening.
 */
import { type HeldItem, ItemWin } from '#common/ItemWin';
import { EntityStatus } from '#consts/EntityStatus';
import { GameConst } from '#consts/GameConst';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** An item that may be upgraded to a better one. */
export class AccesstoryWin extends ItemWin {
  declare protected _view: ComponentMap['cmpAccesstory'];

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpAccesstory');
  }

  override open(key: number, _userInfo: unknown, item: HeldItem, type: string): void {
    super.open(key);
    this.info(item, type);
    // Any status but NORMAL swaps the button for `btnUpgradeD`, which gets no tap handler here.
    const canUpgrade = item.status === EntityStatus.NORMAL;
    this._view.get('btnUpgrade').visible = canUpgrade;
    this._view.get('btnUpgradeD').visible = !canUpgrade;
    this._view.get('btnUpgrade').onTap = () => this.tellSession(GameConst.COMMON_SHOW_UPGRADE, item, type);
    this.showWin();
  }
}
