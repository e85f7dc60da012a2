import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import type { BaseSpriteView } from '#framework/BaseSpriteView';

/** The player reads why it doesn't go on here, and leaves for the map. A trip that fails leaves him this way. */
export function offerHome(view: BaseSpriteView, text: string): void {
  const goHome = () => {
    const askAgain = App.SceneManager.whileHere(() => offerHome(view, text));
    view.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_TO_HOME);
    askAgain();
  };
  view.showAlertWin(ViewConst.CommonAlert, '返回九州', text, goHome);
}
