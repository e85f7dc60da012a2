/*
 * Shows one facility with its picture, level, description and effect. CityLevel opens it with the
 * facility as the answer gave it, so open reads the type and level itself and fills the fields
 * before the window appears.
 */
import { EntityType } from '#consts/EntityType';
import { BaseWin } from '#framework/BaseWin';
import { readText, readWhole } from '#model/readRecord';
import type { FacilityOffer } from '#places/city/CityLevel';
import { facilityText } from '#places/city/facilityText';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** What a facility is for. */
export class FacilityInfoWin extends BaseWin {
  declare protected _view: ComponentMap['cmpFacilityInfo'];

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpFacilityInfo');
    this._view.get('btnClose').onTap = () => this.hide();
  }

  override open(key: number, facility: FacilityOffer): void {
    super.open(key);
    // A missing level counts as 1, which also keeps the picture name whole: type 'x' without a
    // level loads 'x1'.
    const [type, lv] = [readText(facility.type), readWhole(facility.lv, 1)];
    const { name, desp } = this.getGameObj(EntityType.FACILITY, type);
    this._view.get('loadIcon').src = `${type}${lv}`;
    this._view.get('txtName').text = name;
    this._view.get('txtLv').text = `${lv}级`;
    this._view.get('txtDesp').text = desp;
    this._view.get('txtBuff').text = facilityText(facility);
    this.showWin(true);
  }
}
