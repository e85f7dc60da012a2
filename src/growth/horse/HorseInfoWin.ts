/*
 * Shows the details of one horse and gives the inherited window the action that sends
 * COMMON_HORSE_FIGHT for it.
 */
import { OwnGearInfoWin } from '#common/OwnGearInfoWin';
import { GameConst } from '#consts/GameConst';
import type { AccessoryInfo } from '#model/AccessoryInfo';
import type { UserInfo } from '#model/UserInfo';
import { createComponent } from '#ui/screens';

export class HorseInfoWin extends OwnGearInfoWin {
  protected override readonly captions = { title: '坐骑详情', use: '骑乘', used: '骑乘中', rise: '升级' };

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpHorseInfo');
    this.prepare(() => this.applyFunc(GameConst.COMMON_HORSE_FIGHT, this.item));
  }

  /**
   * The user info isn't used; it is there because horse comes third in the call.
   */
  override open(key: number, _userInfo: UserInfo, horse: AccessoryInfo): void {
    this.begin(key, horse);
  }
}
