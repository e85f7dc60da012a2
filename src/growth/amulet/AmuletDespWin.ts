/*
 * Shows one amulet without a level bar. open has readGearItem turn the record into a gear item and
 * leaves the rest to the inherited begin; the user info isn't used.
 */
import { GearInfoWin } from '#common/GearInfoWin';
import { EntityType } from '#consts/EntityType';
import type { ItemRecord } from '#model/AccessoryInfo';
import type { UserInfo } from '#model/UserInfo';
import { readGearItem } from '#rules/treasures';
import { createComponent } from '#ui/screens';

/** An amulet to look at, the player's own or another one's. */
export class AmuletDespWin extends GearInfoWin {
  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpAmuletDesp');
    this._view.get('txtTitle').text = this.getGameUI('amulet', 'txtTitle');
    this._view.get('progLv').visible = false;
  }

  override open(key: number, _userInfo: UserInfo, amulet: ItemRecord): void {
    this.begin(key, readGearItem(EntityType.AMULET, amulet));
  }
}
