/*
 * Adds the workforce to the building window: the number of workers against the capacity, and
 * buttons that send a request to change it. A progress bar runs from 0 to 60 and is fed from
 * outside through refreshMakeBar.
 */
import { GameConst } from '#consts/GameConst';
import { UIUtils } from '#display/UIUtils';
import type { Building } from '#places/homeland/Building';
import { BuildingWin } from '#places/homeland/BuildingWin';
import { BuildingUtils } from '#rules/BuildingUtils';
import type { ComponentMap } from '#ui/ComponentMap.gen';

const MINUTE = 60;

/** A building whose workers bring something in. */
export class BuildingInfoValWin extends BuildingWin {
  declare protected _view: ComponentMap['cmpBuildingInfoWithVal'];
  protected readonly component = 'cmpBuildingInfoWithVal';
  private second = 0;

  override initUI(): void {
    super.initUI();
    const people = this._view.get('cmpPeople');
    // The type is read at the tap, so the button follows the building shown at that time.
    people.get('btnAdd').onTap = () => this.applyFunc(GameConst.HOMELAND_ADD_EMPLOYEESPEC, this.getType());
    people.get('btnSub').onTap = () => this.applyFunc(GameConst.HOMELAND_SUB_EMPLOYEESPEC, this.getType());
    // Uses the stored second, which may have been set before the view existed.
    Object.assign(this._view.get('progMake'), { min: 0, max: MINUTE, value: this.second });
  }

  override setData(building: Building): void {
    super.setData(building);
    const capacity = BuildingUtils.getBuildingEmployeeCapacity(building);
    UIUtils.showEmloyee(this._view.get('cmpEmployee'), capacity, building.employee);
    this._view.get('cmpPeople').get('txtVal').text = `${building.employee}/${capacity}`;
  }

  /** Also while it is closed: the bar is right from the beginning. */
  refreshMakeBar(second: number): void {
    this.second = second;
    // Before initUI there is no bar to write to, so the value is just kept.
    if (this.isInit) this._view.get('progMake').value = second;
  }
}
