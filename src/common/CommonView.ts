/*
 * Builds a panel on the default background whose title bar holds a title text and a home button.
 * Tapping the button leaves nothing to this class: it hands the dispatch controller the request to
 * go to the home screen.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { BasePanel } from '#framework/BasePanel';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** An empty screen with a way home. */
export class CommonView extends BasePanel {
  declare protected _view: ComponentMap['panelCommon'];
  protected override background = 'default_bg';

  override initUI(): void {
    super.initUI();
    this._view = createComponent('panelCommon');
    const bar = this._view.get('cmpPanelTitle');
    bar.get('txtTitle').text = this.getGameUI('common', 'txtTitle');
    bar.get('btnBackHome').onTap = () => this.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_TO_HOME);
  }
}
