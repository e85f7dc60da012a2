/*
 * Reports the horse's id to the session with COMMON_HORSE_UPGRADE_RST when finish is called.
 */
import { AccesstoryUpgradingWin } from '#common/AccesstoryUpgradingWin';
import { GameConst } from '#consts/GameConst';

export class HorseUpgradingWin extends AccesstoryUpgradingWin {
  protected override finish(): void {
    this.tellSession(GameConst.COMMON_HORSE_UPGRADE_RST, this.item.id);
  }
}
