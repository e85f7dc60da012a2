/*
 * Lists the yards with their workers and lets the player add or take away workers. Opening hands
 * the house to the base window and the yards to loadList, which remembers them. The buttons change
 * nothing here: they send the yard's type on, and new numbers appear when refresh is given changed
 * records.
 */
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { nameOf } from '#display/texts';
import { UIUtils } from '#display/UIUtils';
import type { UserInfo } from '#model/UserInfo';
import type { Building } from '#places/homeland/Building';
import { BuildingWin } from '#places/homeland/BuildingWin';
import { BuildingUtils } from '#rules/BuildingUtils';
import type { ComponentMap } from '#ui/ComponentMap.gen';

/** Where the people live, and where they work. */
export class HouseWin extends BuildingWin {
  declare protected _view: ComponentMap['cmpHouseInfo'];
  protected readonly component = 'cmpHouseInfo';
  private yards: Building[] = [];

  override open(key: number, userInfo: UserInfo, ...[yards, house]: unknown[]): void {
    super.open(key, userInfo, house);
    this.loadList(yards as Building[]);
    // Done on opening only, so that a refresh after a tap doesn't throw the list back to its top.
    this._view.get('listBuilding').scrollTo(0);
  }

  loadList(yards: Building[]): void {
    this.yards = yards;
    this._view.get('listBuilding').showRows('cmpBuildingItem', yards, (row, yard) => this.renderYard(row, yard));
  }

  /** The answer may name only some of them; each keeps its place. */
  refresh(changed: Building[]): void {
    // With timber and food listed and only food in `changed`, timber keeps its old record and food
    // gets the new one. Changed buildings that aren't listed are left out.
    this.loadList(this.yards.map((yard) => changed.find(({ type }) => type === yard.type) ?? yard));
  }

  private renderYard(row: ComponentMap['cmpBuildingItem'], yard: Building): void {
    const { type, lv, employee } = yard;
    // Reckoned from the whole record. It serves both the row of workers and the
    // "employee/capacity" text.
    const capacity = BuildingUtils.getBuildingEmployeeCapacity(yard);
    row.get('loadIcon').src = `icon${type}`;
    row.get('txtLv').text = `${lv}级`;
    row.get('txtName').text = nameOf(EntityType.BUILDING, type);
    UIUtils.showEmloyee(row.get('listEmployee'), capacity, employee);
    row.get('txtEmployee').text = this.getGameUI('building', 'txtEmployee').replace('{val}', String(employee));
    const choice = row.get('cmpEmployee');
    choice.get('txtVal').text = `${employee}/${capacity}`;
    choice.get('btnAdd').onTap = () => this.applyFunc(GameConst.HOMELAND_ADD_EMPLOYEE, type);
    choice.get('btnSub').onTap = () => this.applyFunc(GameConst.HOMELAND_SUB_EMPLOYEE, type);
  }
}
