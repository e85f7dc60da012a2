import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import type { BaseSpriteView } from '#framework/BaseSpriteView';
import type { UIButton } from '#ui/UIButton';

/**
 * The player reads why it doesn't go on here, and leaves for the map. The change of scene closes the window, so a trip
 * that fails leaves him this way.
 */
export function offerHome(view: BaseSpriteView, text: string): void {
  view.showAlertWin(ViewConst.CommonAlert, '返回九州', text);
  const alert = App.ViewManager.getView(ViewConst.CommonAlert)!.getRootUI()!;
  alert.find<UIButton>('btnExcute')!.onTap = () =>
    view.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_TO_HOME);
}
