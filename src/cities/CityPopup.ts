/*
 * Builds the view that a subclass names in component, wires its close button, and fills in a
 * city's texts and pictures. The view must exist before showCity is called, which also keeps the
 * city's id for the subclass.
 */
import { EntityType } from '#consts/EntityType';
import { BaseWin } from '#framework/BaseWin';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** Base of the windows that a city on the map opens. */
export abstract class CityPopup extends BaseWin {
  declare protected _view: ComponentMap['cityWindow'];
  protected abstract readonly component: 'cmpExploreCity' | 'cmpAssaultCity' | 'cmpStationCity';
  protected city = '';

  override initUI(): void {
    super.initUI();
    this._view = createComponent(this.component);
    this._view.get('btnClose').onTap = () => this.hide();
  }

  protected showCity(city: string, union: string): void {
    this.city = city;
    const { name, desp } = this.getGameObj(EntityType.CITY, city);
    this._view.get('txtTitle').text = name;
    this._view.get('txtDesp').text = desp;
    // The union's id picks the icon, the city's id the picture below.
    this._view.get('loadIcon').src = union;
    this._view.get('loadCity').src = city;
  }
}
