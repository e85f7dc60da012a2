/*
 * Ends an upgrading by telling the session the id of the amulet concerned.
 */
import { AccesstoryUpgradingWin } from '#common/AccesstoryUpgradingWin';
import { GameConst } from '#consts/GameConst';

export class AmuletUpgradingWin extends AccesstoryUpgradingWin {
  protected override finish(): void {
    this.tellSession(GameConst.COMMON_AMULET_UPGRADE_RST, this.item.id);
  }
}
