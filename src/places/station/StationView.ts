/*
 * Creates the `panelStation` component as its view and names the background; everything else comes
 * from `BasePanel`.
 */
import { BasePanel } from '#framework/BasePanel';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** An empty screen. */
export class StationView extends BasePanel {
  declare protected _view: ComponentMap['panelStation'];
  protected override background = 'default_bg';

  override initUI(): void {
    super.initUI();
    this._view = createComponent('panelStation');
  }
}
