/*
 * Shows the temple with its buttons for one prayer or for all that are left. Prayers hands it the
 * new record after an answer and rests the buttons in between.
 */
import { GameConst } from '#consts/GameConst';
import type { UserInfo } from '#model/UserInfo';
import type { Building } from '#places/homeland/Building';
import { BuildingWin } from '#places/homeland/BuildingWin';
import { toNumber } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';

/** The temple: the day's prayers. */
export class SlotInfoWin extends BuildingWin {
  declare protected _view: ComponentMap['cmpBuildingSlotInfo'];
  protected readonly component = 'cmpBuildingSlotInfo';

  override initUI(): void {
    super.initUI();
    this._view.get('btnSlot').onTap = () => this.applyFunc(GameConst.HOMELAND_SLOT);
    this._view.get('btnSlotAll').onTap = () => this.applyFunc(GameConst.HOMELAND_SLOT, true);
  }

  override open(key: number, userInfo: UserInfo, ...args: unknown[]): void {
    super.open(key, userInfo, ...args);
    // The last visit may have ended while the buttons were resting.
    this.setSlotBtn(true);
  }

  /** A record that doesn't tell how many prayers are left leaves their number. */
  override setData(building: Building): void {
    // If the window knows of 3 and the new record is silent, 3 stays. `??` lets a told 0 stand,
    // which `||` would skip.
    const remain = building.remain ?? this.building?.remain ?? 0;
    // A copy, so the number filled in here doesn't get into the caller's record.
    super.setData({ ...building, remain });
    const isLeft = toNumber(remain) > 0;
    for (const button of ['btnSlot', 'btnSlotAll'] as const) {
      this._view.get(button).visible = isLeft;
      this._view.get(`${button}D`).visible = !isLeft;
    }
  }

  setSlotBtn(isOn: boolean): void {
    // The buttons don't exist before initUI has run.
    if (!this.isInit) return;
    for (const button of ['btnSlot', 'btnSlotAll'] as const) this._view.get(button).touchable = isOn;
  }
}
